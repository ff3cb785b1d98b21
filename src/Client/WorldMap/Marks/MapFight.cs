using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// A thing on the map that is in a battle: it fires at its opponent, and hits burst on it. The map knows nothing of the shots that are
/// really fired, so all of this follows from the time alone.
/// </summary>
public sealed class MapFight : Widget
{
    private const int Shots = 5, Bursts = 3;
    private const double ShotSeconds = 0.55, BurstSeconds = 0.9, BeamSeconds = 2.6, AlarmSeconds = 1.8;
    private const float Scatter = 30, Ring = 130;

    /// <summary>Fleets that stand farther apart do not fire at each other.</summary>
    private const float Reach = 420;

    private MapItem item = null!;
    private Film bullet = null!, beam = null!, burst = null!;
    private Vector2? opponent;

    public override SKRect Box => SKRect.Create(-Reach, -Reach, 2 * Reach, 2 * Reach);

    /// <summary>The ring, and the shots on their way: it is drawn in each frame, so nothing around it is drawn with it in vain.</summary>
    protected override SKRect Extent
    {
        get
        {
            const float ShotSize = 44;
            var ring = Ring * Farness;
            var way = opponent ?? default;
            var fire = new SKRect(MathF.Min(way.X, 0), MathF.Min(way.Y, 0), MathF.Max(way.X, 0), MathF.Max(way.Y, 0));
            return SKRect.Union(new SKRect(-ring, -ring, ring, ring), fire.Grow(Scatter + ShotSize));
        }
    }

    /// <summary>Told where its opponent stands, so that its ships can turn there.</summary>
    public Action<Vector2>? Aimed { get; set; }

    /// <summary>From afar, where shots are too small to be seen, the ring alone tells of the fight: it is so much larger there.</summary>
    private float Farness => Math.Clamp(Node.ScreenUnit / 2, 1, Reach / Ring);

    public void Show(MapItem fighter)
    {
        var side = fighter.IsOwn || fighter.IsOwnLeague ? "Own" : "Hostile";
        item = fighter;
        opponent = null;
        bullet = Film($"Bullet_1@{side}");
        beam = Film($"Laser_0@{side}");
        burst = Film("BattleEffect");

        Film Film(string name) => Stage.Pictures.FindFilm(name)!;
    }

    protected override void OnFrame()
    {
        const int FramesBetweenLooks = 30;
        if (Stage.Clock.Frame % FramesBetweenLooks == 0 && (opponent = FindOpponent()) is { } way)
        {
            Aimed?.Invoke(item.Node.Position + way);
        }

        Node.Redraw();
    }

    protected override void Draw(Pen pen)
    {
        var painter = new Painter(pen, Node);
        pen.AddsLight = true;
        var (_, alarm) = Beat(AlarmSeconds, 0);

        var far = Farness;
        painter.Put(Stage.Pictures.Get("Spark_Ring"), default, 0, painter.Growing(far * Ring * (1 + alarm)),
            Colours.Hostile.Fade((far > 1 ? 1 : 0.55f) * (1 - alarm)));
        if (opponent is { } way)
        {
            DrawFire(painter, way);
        }

        for (var i = 0; i < Bursts; i++)
        {
            var (count, share) = Beat(BurstSeconds, (double)i / Bursts);
            painter.Put(Frame(burst, share), Spot((count * Bursts) + i), 0, 40 + (i * 12), SKColors.White);
        }
    }

    /// <summary>A place on the thing, another one for each number.</summary>
    private static Vector2 Spot(int number) => Painter.Way(number * 137.5f % 360) * Scatter * (0.4f + (number % 3 * 0.3f));

    private void DrawFire(in Painter painter, Vector2 way)
    {
        for (var i = 0; i < Shots; i++)
        {
            var (count, share) = Beat(ShotSeconds, (double)i / Shots);
            var (from, to) = (Spot((count * Shots) + i), way + Spot(count + (i * 7)));
            painter.Put(Frame(bullet, 0), Vector2.Lerp(from, to, share), Painter.Degrees(to - from), 44, SKColors.White);
        }

        var (number, lit) = Beat(BeamSeconds, 0);
        if (lit < 0.25f)
        {
            painter.Span(Frame(beam, lit), Spot(number), way + Spot(number + 1), 18, SKColors.White.Fade(MathF.Sin(lit * 4 * MathF.PI)),
                lit * 8);
        }
    }

    private Picture Frame(Film film, float share) => Stage.Pictures.Get(film.Names[(int)(share * film.Names.Count) % film.Names.Count]);

    /// <summary>How often something that repeats has begun, and how far it is; no two things on the map keep the same time.</summary>
    private (int Count, float Share) Beat(double seconds, double offset)
    {
        var beats = (Stage.Clock.Now / seconds) + offset + (Math.Abs(item._id % 7) / 7.0);
        return ((int)beats, (float)(beats % 1));
    }

    /// <summary>The way to the nearest other thing in the same battle; what is attacked comes before fellow fleets.</summary>
    private Vector2? FindOpponent()
    {
        (Vector2? Way, float Distance) best = (null, float.MaxValue);
        foreach (var other in Common.allMapItemVos)
        {
            var way = other.Node.Position - item.Node.Position;
            var distance = way.Length() + (other._sortId == item._sortId ? Reach : 0);
            if (other._battleId == item._battleId && other._userId != item._userId && way.Length() < Reach && distance < best.Distance)
            {
                best = (way, distance);
            }
        }

        return best.Way;
    }
}
