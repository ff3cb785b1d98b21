using SkiaSharp;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Art.Tests;

/// <summary>Goods are told apart by their outlines: colours and badges are lost on small cells, and to some eyes.</summary>
public class GoodsPictureTests
{
    private const int Cell = 48;

    /// <summary>Two silhouettes are one to the eye if they share more of their joint area than this.</summary>
    private const float Alike = 0.91f;

    // Plans and tactics lie on equal sheets and badges; there, the light figure tells them apart.
    private static readonly string[] Prints = ["Blueprint_", "Tactics_"];

    [Fact]
    public void No_two_goods_have_the_same_outline() => Compare(Goods().Where(name => !IsPrint(name)), colour => colour.Alpha > 127);

    [Fact]
    public void No_two_plans_or_tactics_show_the_same_figure() =>
        Compare(Goods().Where(name => IsPrint(name) && !HasStuds(name)),
            colour => colour is { Alpha: > 127, Red: > 128 } && colour.Green > 150);

    [Fact]
    public void Prices_show_money_as_the_table_does()
    {
        foreach (var sort in goods_sort_config.GetList().Where(sort => sort.IsMoney))
        {
            Assert.Equal($"GoodsSort_{sort.Id}", sort.Pic);
        }
    }

    private static bool IsPrint(string name) => Prints.Any(name.StartsWith);

    /// <summary>The levels of a tactic share its sign on purpose, and count their studs.</summary>
    private static bool HasStuds(string name) =>
        name.StartsWith("Tactics_", StringComparison.Ordinal) && !name.EndsWith("_1", StringComparison.Ordinal);

    private static IEnumerable<string> Goods() => new[]
    {
        item_config.GetList().Select(row => row.Icon), material_config.GetList().Select(row => row.Icon),
        goods_config.GetList().Select(row => row.Pic), goods_sort_config.GetList().Select(row => row.Pic),
    }.SelectMany(names => names).Distinct();

    private static void Compare(IEnumerable<string> names, Func<SKColor, bool> isFigure)
    {
        var figures = names.Select(name => (Name: name, Figure: Figure(name, isFigure))).ToArray();
        Assert.NotEmpty(figures);
        var alike = string.Join('\n', from one in figures
                                      from other in figures
                                      where string.CompareOrdinal(one.Name, other.Name) < 0
                                      let share = Shared(one.Figure, other.Figure)
                                      where share > Alike
                                      select $"{one.Name} and {other.Name}: {share:P0}");
        Assert.True(alike.Length == 0, alike);
    }

    /// <summary>The points that belong to the figure, seen from its centre of gravity, so that a shift does not hide a likeness.</summary>
    private static HashSet<(int X, int Y)> Figure(string name, Func<SKColor, bool> isFigure)
    {
        var recipe = Pictures.Find(name)!;
        using var picture = recipe.Draw((float)Cell / recipe.Width);
        using var pixels = SKBitmap.FromImage(picture);
        var points = (from y in Enumerable.Range(0, picture.Height) from x in Enumerable.Range(
            0, picture.Width) where isFigure(pixels.GetPixel(x, y)) select (X: x, Y: y)).ToArray();
        var (left, top) = ((int)Math.Round(points.Average(point => point.X)), (int)Math.Round(points.Average(point => point.Y)));
        return [.. points.Select(point => (point.X - left, point.Y - top))];
    }

    private static float Shared(HashSet<(int X, int Y)> one, HashSet<(int X, int Y)> other)
    {
        var both = one.Count(other.Contains);
        return (float)both / (one.Count + other.Count - both);
    }
}
