/*
 * Checks how the store makes, keeps, replaces and gives up pictures, mostly by looking at the
 * colour of single pixels on a drawn stage. Squares supplies plain coloured pictures of 10 by 10
 * and records each one it makes, so a test can tell a new drawing from one taken from memory or
 * disk. With IsPatient a single drawing shows the finished picture; without it, tests advance the
 * stage until Open falls to 0. Its Gate can hold all making back, which lets a test see the state
 * in between.
 */
using System.Reflection;
using SkiaSharp;
using Xunit;

namespace Voidrim.Engine.Tests;

public sealed class PictureStoreTests : IDisposable
{
    /// <summary>
    /// A folder for each test case, so no stored picture from another one can be found.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Names_are_found_in_any_case_and_an_unknown_one_is_seen_and_logged_once()
    {
        // No colour has such a name, and as Log.Written is shared by everything in the process, it
        // also tells this test's lines from those of tests running beside it.
        var name = Guid.NewGuid().ToString();
        var lines = new List<string>();
        void Listen(LogLevel level, string line) => lines.Add(line);
        Log.Written += Listen;
        var store = new PictureStore { IsPatient = true };
        store.Add(new Squares());
        Assert.Same(store.Get("red"), store.Get("RED"));
        Assert.NotEqual(SKColors.Black, Draw(store, name));
        // Drawn a second time so that the single log line below means once per name and not once
        // per drawing.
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
        // The same 10 units cover 10 pixels on the first stage and 20 on the second, so the
        // picture is made once for each.
        Assert.Equal([1, 2], first.Scales);

        // The same version with a new store on the same folder: nothing is made, so the picture
        // came from disk. Another version does not accept what is stored.
        Assert.Equal([], DrawLater("a"));
        Assert.Equal([1], DrawLater("b"));
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            // An unreadable file must lead to a new drawing and not to a failure.
            File.WriteAllText(file, "damaged");
        }

        Assert.Equal([1], DrawLater("a"));

        IEnumerable<float> DrawLater(string version)
        {
            // A new source for each call, so the returned list holds only what this store had
            // made.
            var source = new Squares { Version = version };
            var next = new PictureStore(folder) { IsPatient = true };
            next.Add(source);
            Assert.Equal(SKColors.Red, Draw(next, "red"));
            return source.Scales;
        }
    }

    /// <summary>
    /// The wanted scale is screen times size / 10 times zoom, then adjusted. At zoom 1 a size of 7
    /// keeps 0.7, while 19.5 goes to 20 whole pixels, hence 2. With a zoom, 3.84 goes up to 4, 1.9
    /// to 2 and 0.3 to 0.35355339. The last case would ask for 10000 and is held at 180.
    /// </summary>
    [Theory]
    [InlineData(1, 40, 1, 4)]
    [InlineData(2, 40, 1, 8)]
    [InlineData(1, 7, 1, 0.7)]
    [InlineData(1, 19.5, 1, 2)]
    [InlineData(1, 40, 0.96, 4)]
    [InlineData(1, 10, 1.9, 2)]
    [InlineData(1, 10, 0.3, 0.35355339)]
    [InlineData(1, 1e5, 1, 180)]
    public void A_picture_is_made_for_the_size_at_which_it_is_shown(int screen, float size, float zoom, float made)
    {
        var source = new Squares();
        var store = new PictureStore { IsPatient = true };
        store.Add(source);
        Assert.Equal(SKColors.Red, Draw(store, "red", screen, size, zoom));
        Assert.Contains(made, source.Scales);
        // Besides the fitting scale, only the picture's natural size on this screen may have been
        // made.
        Assert.All(source.Scales, scale => Assert.True(scale == made || scale == screen));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_picture_fades_in_if_it_was_missed_and_stands_in_for_its_other_sizes(bool isMissed)
    {
        var store = new PictureStore();
        store.Add(new Squares());
        var stage = new Stage(store);
        var sprite = new Node("sprite", stage.Root).Add<Sprite>();
        sprite.PictureName = "red";
        // A transparent sprite lacks its picture too, but nobody could see it missing, so its
        // picture is to appear without a fade.
        sprite.Colour = isMissed ? SKColors.White : SKColors.Transparent;
        using var screen = new SKBitmap(1334, 750);
        using var canvas = new SKCanvas(screen);
        // The store is not patient, so the first drawing comes before the picture and leaves the
        // black ground.
        Assert.Equal(0, Red());
        while (store.Open > 0)
        {
            stage.Advance(0.1);
        }

        stage.Advance(0.1);
        sprite.Colour = SKColors.White;
        // Partly red only while fading in; the sprite that was not seen to miss its picture is
        // fully red already.
        Assert.Equal(isMissed, Red() is > 0 and < 255);
        for (var i = 0; i < 3; i++)
        {
            stage.Advance(0.1);
        }

        // The doubled size asks for another scale, and no Advance follows in which it could
        // arrive. Full red shows that the old size stands in, without a new fade.
        sprite.Size *= 2;
        Assert.Equal(255, Red());

        int Red()
        {
            canvas.Clear(SKColors.Black);
            stage.Draw(canvas);
            return screen.GetPixel(667, 375).Red;
        }
    }

    /// <summary>
    /// The large budget never runs short here; the budget of 1 is less than the 400 bytes of a
    /// single square, so pictures on screen must stay right even beyond it.
    /// </summary>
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
            sprites[i].PictureName = names[i];
            sprites[i].Node.X = i * 100;
        }

        using var screen = new SKBitmap(1334, 750);
        using var canvas = new SKCanvas(screen);
        for (var round = 0; round < 60; round++)
        {
            // Each is away for a while, and must come back.
            sprites[round / 10].Node.Active = round % 10 > 5;
            Show();
        }

        // At least one more drawing is made, and the last one comes after the final picture has
        // arrived, so the pixels read below are up to date.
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
            // Gives work in the background a little time between frames.
            Thread.Sleep(2);
            stage.Advance(Clock.Step);
            canvas.Clear();
            stage.Draw(canvas);
        }
    }

    [Fact]
    public void What_is_said_to_come_is_on_disk_when_it_is_seen_and_stands_in_for_a_size_that_must_be_drawn()
    {
        var source = new Squares();
        var store = new PictureStore(folder);
        store.Add(source);
        var stage = new Stage(store);
        using var screen = new SKBitmap(1334, 750);
        using var canvas = new SKCanvas(screen);
        stage.Draw(canvas);
        store.PrepareAhead("red", "blue");
        // The two files can only come from preparing, as no sprite exists yet.
        SpinWait.SpinUntil(() => Advance() && Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Length == 2, 10_000);
        // Prepared ahead means on disk only; the picture is not yet held ready in memory.
        Assert.False(store.Get("red").IsReady);
        Assert.Equal([1, 1], source.Scales);

        // From here on the source can finish nothing, so whatever becomes ready must come from
        // disk.
        source.Gate.Reset();
        var sprite = new Node("sprite", stage.Root).Add<Sprite>();
        sprite.PictureName = "red";
        sprite.Size = new(40);
        stage.Draw(canvas);
        Assert.True(SpinWait.SpinUntil(() => Advance() && store.Get("red").IsReady, 10_000));
        // The sprite of 40 wants scale 4, and that order is still waiting at the gate while the
        // stored scale 1 is shown.
        Assert.Equal(1, store.Open);
        source.Gate.Set();
        Assert.True(SpinWait.SpinUntil(() => Advance() && store.Open == 0, 10_000));
        Assert.Equal([1, 1, 4], source.Scales);

        // Returns true so that it can stand before the real condition and move the stage on with
        // each try.
        bool Advance()
        {
            stage.Advance(Clock.Step);
            return true;
        }
    }

    [Fact]
    public void What_is_missing_on_the_screen_is_made_before_all_that_is_only_prepared()
    {
        const int Seen = 70;
        var source = new Squares();
        var store = new PictureStore();
        store.Add(source);
        var stage = new Stage(store);
        // Shut before the orders are given, so that none is finished before the sprite adds its
        // own wish.
        source.Gate.Reset();
        var prepared = typeof(SKColors).GetFields().Select(colour => colour.Name).Take(140).ToArray();
        Array.ForEach(prepared, store.Prepare);
        var sprite = new Node("sprite", stage.Root).Add<Sprite>();
        sprite.PictureName = prepared[Seen];
        // The native size asks for the same scale as preparing did; otherwise this picture would
        // be made twice and the count below would be one too high.
        sprite.MakeNativeSize();
        using var screen = new SKBitmap(1334, 750);
        using var canvas = new SKCanvas(screen);
        stage.Draw(canvas);
        source.Gate.Set();
        while (store.Open > 0)
        {
            stage.Advance(Clock.Step);
        }

        Assert.Equal(prepared.Length, source.Made.Distinct().Count());
        Assert.Equal(prepared.Length, source.Made.Count);
        // In the order of preparing it would come at 70. It need not be the very first, as others
        // may already have been started and wait at the gate.
        Assert.InRange(source.Made.IndexOf(prepared[Seen]), 0, Seen / 2);
    }

    [Fact]
    public void The_end_of_a_passing_scene_gives_up_its_pictures_before_older_ones()
    {
        // Room for four squares, and for two at rest.
        var store = new PictureStore { Budget = 4 * 10 * 10 * 4, IsPatient = true };
        store.Add(new Squares());
        Draw(store, "lime");
        // Marks what is drawn from now on as belonging to a scene that will not last; lime, drawn
        // before, does not.
        store.IsPassing = true;
        Draw(store, "red");
        Assert.True(store.Get("red").IsReady);

        // One order may come a drawing after the other.
        store.IsPassing = false;
        do
        {
            Draw(store, "blue");
        }
        while (store.Open > 0);
        Draw(store, "blue");
        Draw(store, "blue");
        // By age alone lime would have to go first, but red goes because its scene has ended.
        Assert.Equal((true, false, true), (store.Get("lime").IsReady, store.Get("red").IsReady, store.Get("blue").IsReady));
        // Given up does not mean lost: the picture is made again when needed.
        Assert.Equal(SKColors.Red, Draw(store, "red"));
    }

    /// <summary>The colour in the middle of a stage that shows the picture.</summary>
    private static SKColor Draw(PictureStore store, string name, int scale = 1, float size = 10, float zoom = 1)
    {
        // A new stage for each call, so that only the store carries anything over from one drawing
        // to the next.
        var stage = new Stage(store);
        stage.Resize(1334 * scale, 750 * scale);
        var sprite = new Node("sprite", stage.Root).Add<Sprite>();
        sprite.PictureName = name;
        sprite.Size = new(size);
        sprite.Node.Scale = new(zoom);
        using var bitmap = new SKBitmap(1334 * scale, 750 * scale);
        using var canvas = new SKCanvas(bitmap);
        // Black is no colour the tests expect, so it shows that nothing was drawn.
        canvas.Clear(SKColors.Black);
        stage.Advance(Clock.Step);
        stage.Draw(canvas);
        return bitmap.GetPixel(667 * scale, 375 * scale);
    }

    private sealed class Squares : IPictureSource
    {
        /// <summary>
        /// Part of what decides whether a stored picture may still be used.
        /// </summary>
        public string Version { get; init; } = "a";

        public List<float> Scales { get; } = [];

        public List<string> Made { get; } = [];

        /// <summary>While it is shut, nothing gets done.</summary>
        public ManualResetEventSlim Gate { get; } = new(true);

        public Picture? Find(string name)
        {
            // Ignores case as the store's names do, and gives null for a name that is no colour.
            var colour = typeof(SKColors).GetField(
                name, BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase)?.GetValue(null);
            return colour is null ? null : new PixelPicture(name, 10, 10, scale => Make(name, scale, (SKColor)colour));
        }

        private SKImage Make(string name, float scale, SKColor colour)
        {
            // Waits before anything is recorded, so the lists hold only pictures that have passed
            // the gate.
            Gate.Wait();
            // Pictures can be made on several threads at once; this one lock guards both lists and
            // keeps their entries in step.
            lock (Scales)
            {
                Scales.Add(scale);
                Made.Add(name);
            }

            // Fractions of a pixel are cut off: a scale of 0.35355339 gives 3 by 3.
            using var surface = SKSurface.Create(new SKImageInfo((int)(10 * scale), (int)(10 * scale)));
            surface.Canvas.Clear(colour);
            // The snapshot stays valid after the surface is disposed, and its receiver owns it.
            return surface.Snapshot();
        }
    }
}
