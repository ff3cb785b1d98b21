using SkiaSharp;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public class LayoutTests
{
    private readonly Layouts layouts = new(typeof(ArtPictures).Assembly);

    [Fact]
    public void Every_layout_can_be_read_and_holds_what_its_class_binds() =>
        Assert.Empty(layouts.Check());

    /// <summary>Words that the layouts themselves say; what is filled in later has other texts in every game.</summary>
    [Theory]
    [InlineData(LanguageKey.cn)]
    [InlineData(LanguageKey.tc)]
    [InlineData(LanguageKey.en)]
    [InlineData(LanguageKey.jp)]
    [InlineData(LanguageKey.kr)]
    [InlineData(LanguageKey.ru)]
    public void Every_word_has_its_room(string language)
    {
        using var driver = new GameDriver(language: language);
        driver.Enter();
        foreach (var name in driver.Stage.Layouts.Names)
        {
            driver.Stage.Layouts.Create(name, Main.Instance.Node);
        }

        var tight = TightTexts.Below(Main.Instance.Node).ToArray();
        Assert.True(tight.Length == 0, string.Join(Environment.NewLine, tight));
    }

    /// <summary>A word whose English was changed in one place only would be English in all languages.</summary>
    [Fact]
    public void Every_word_of_the_layouts_is_translated()
    {
        using var driver = new GameDriver();
        driver.Enter();
        HashSet<string> words = [];
        driver.Stage.Layouts.Texts = key =>
        {
            words.Add(key);
            return key;
        };
        foreach (var name in driver.Stage.Layouts.Names)
        {
            driver.Stage.Layouts.Create(name, Main.Instance.Node);
        }

        Assert.Equal([], words.Where(word => word[0] == '@' && font_config.Translate($"words_text_{word[1..]}") is not { Length: > 0 }));
    }

    /// <summary>Where it does not reach, neither a click nor Escape puts the box away.</summary>
    [Fact]
    public void What_catches_clicks_beside_a_box_covers_the_screen()
    {
        using var driver = new GameDriver();
        driver.Enter();
        var screen = SKRect.Create(-driver.Stage.Size.X / 2, -driver.Stage.Size.Y / 2, driver.Stage.Size.X, driver.Stage.Size.Y);
        var displaced = driver.Stage.Layouts.Names.Select(name => driver.Stage.Layouts.Create(name, Main.Instance.Node)!)
            .SelectMany(window => window.AllBelow<TouchArea>())
            .Where(area => area.Node.Name == "clickBox" && area.Box.Width >= screen.Width && !Place(area).Contains(screen))
            .Select(area => $"{area.Node}: {Place(area)}");
        Assert.Equal([], displaced);

        static SKRect Place(TouchArea area)
        {
            var (box, middle) = (area.Box, area.Node.WorldPosition);
            box.Offset(middle.X, -middle.Y);
            return box;
        }
    }

    [Fact]
    public void Every_control_that_a_table_names_is_in_its_window()
    {
        var features = unlock_fun_config.GetList().Where(row => row.ControlName.Length > 0)
            .Select(row => $"{row.WinName}/{row.ControlName}");
        var points = button_tip_config.GetList().SelectMany(row => row.button_name.Split('|', StringSplitOptions.RemoveEmptyEntries));

        // Rows and fleets are made as the game runs: the guide's own test reaches those.
        var guided = new_guide_config.GetList()
            .Where(row => row.HasTarget && !row.ControlName.Contains("/Item") && row.WinName != WinName.Map)
            .Select(row => $"{row.WinName}/{row.ControlName}");

        // Windows that are still to come bring their controls with them.
        var missing = features.Concat(points.Select(path => $"{path}/redPoint")).Concat(guided)
            .Where(path => layouts.HasPath(path.Split('/')[0]) && !layouts.HasPath(path));
        Assert.Equal([], missing);
    }
}
