using System.Reflection;
using SkiaSharp;
using Voidrim.Engine;
using Xunit;

namespace Voidrim.Engine.Tests;

public sealed class PictureStoreTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Names_are_found_in_any_case_and_an_unknown_one_is_seen_and_logged_once()
    {
        var name = Guid.NewGuid().ToString();
        var lines = new List<string>();
        void Listen(LogLevel level, string line) => lines.Add(line);
        Log.Written += Listen;
        var store = new PictureStore { IsPatient = true };
        store.Add(new Squares());
        Assert.Same(store.Get("red"), store.Get("RED"));
        Assert.NotEqual(SKColors.Black, Draw(store, name));
        Assert.NotEqual(SKColors.Black, Draw(store, name));
        Log.Written -= Listen;
        Assert.Single(lines, line => line.Contains(name));
    }

    [Fact]
    public void A_picture_is_drawn_anew_for_each_scale_and_read_from_disk_at_the_next_start()
    {
        var first = new Squares();
        var store = new PictureStore(folder) { IsPatient = true };
        store.Add(first);
        Assert.Equal(SKColors.Red, Draw(store, "red"));
        Assert.Equal(SKColors.Red, Draw(store, "red", scale: 2));
        Assert.Equal([1, 2], first.Scales);

        Assert.Equal([], DrawLater("a"));
        Assert.Equal([1], DrawLater("b"));
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            File.WriteAllText(file, "damaged");
        }

        Assert.Equal([1], DrawLater("a"));

        IEnumerable<float> DrawLater(string version)
        {
            var source = new Squares { Version = version };
            var next = new PictureStore(folder) { IsPatient = true };
            next.Add(source);
            Assert.Equal(SKColors.Red, Draw(next, "red"));
            return source.Scales;
        }
    }

    [Theory]
    [InlineData(1L << 30)]
    [InlineData(1)]
    public void Pictures_stay_right_while_they_are_packed_together_and_when_memory_is_short(long budget)
    {
        var store = new PictureStore { Budget = budget };
        store.Add(new Squares());
        var stage = new Stage(store);
        var names = new[] { "red", "lime", "blue", "yellow", "cyan", "magenta" };
        var sprites = names.Select(name => new Node(name, stage.Root).Add<Sprite>()).ToArray();
        for (var i = 0; i < sprites.Length; i++)
        {
            (sprites[i].PictureName, sprites[i].Node.X) = (names[i], i * 100);
        }

        using var screen = new SKBitmap(1334, 750);
        using var canvas = new SKCanvas(screen);
        for (var round = 0; round < 60; round++)
        {
            // Each is away for a while, and must come back.
            sprites[round / 10].Node.Active = round % 10 > 5;
            Show();
        }

        do
        {
            Show();
        }
        while (store.Open > 0);

        Assert.Equal(
            [SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.Yellow, SKColors.Cyan, SKColors.Magenta],
            names.Select((_, i) => screen.GetPixel(667 + (i * 100), 375)));

        void Show()
        {
            Thread.Sleep(2);
            stage.Advance(Clock.Step);
            canvas.Clear();
            stage.Draw(canvas);
        }
    }

    /// <summary>The colour in the middle of a stage that shows the picture.</summary>
    private static SKColor Draw(PictureStore store, string name, int scale = 1)
    {
        var stage = new Stage(store);
        stage.Resize(1334 * scale, 750 * scale);
        new Node("sprite", stage.Root).Add<Sprite>().PictureName = name;
        using var bitmap = new SKBitmap(1334 * scale, 750 * scale);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        stage.Advance(Clock.Step);
        stage.Draw(canvas);
        return bitmap.GetPixel(667 * scale, 375 * scale);
    }

    private sealed class Squares : IPictureSource
    {
        public string Version { get; init; } = "a";

        public List<float> Scales { get; } = [];

        public Picture? Find(string name)
        {
            var colour = typeof(SKColors).GetField(name, BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase)?.GetValue(null);
            return colour is null ? null : new PixelPicture(name, 10, 10, scale => Make(scale, (SKColor)colour));
        }

        private SKImage Make(float scale, SKColor colour)
        {
            lock (Scales)
            {
                Scales.Add(scale);
            }

            using var surface = SKSurface.Create(new SKImageInfo((int)(10 * scale), (int)(10 * scale)));
            surface.Canvas.Clear(colour);
            return surface.Snapshot();
        }
    }
}
