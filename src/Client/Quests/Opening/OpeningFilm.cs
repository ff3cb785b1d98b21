using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The timeline of the opening film: suns light up across the galaxy, a gate dies before a convoy, the lights go out, a fleet leaves,
/// and dawn breaks at the rim. Every picture follows from the time alone, which stands still while the next shot is not drawn yet: at
/// the very first start none is.
/// </summary>
public sealed class OpeningFilm : Component
{
    public const float ShutterClosed = 34.6f;

    private const float Seconds = 38.5f, FadeSeconds = 1;

    /// <summary>By then the window has its first picture, which drawing for the film would have held up.</summary>
    private const double UntilOpen = 0.2;

    /// <summary>For so long the film waits for the pictures of a shot.</summary>
    private const double Patience = 4;

    private const float GateShot = 10, GateDies = 15.2f, DarkShot = 17.5f, FleetShot = 22.5f, DawnShot = 29.5f;

    [Child("galaxyShot")] private readonly Node galaxyShot = null!;
    [Child("galaxyShot/galaxy")] private readonly FilmGalaxy galaxy = null!;
    [Child("gateShot")] private readonly Node gateShot = null!;
    [Child("gateShot/sky")] private readonly Node gateSky = null!;
    [Child("gateShot/planet")] private readonly Node planet = null!;
    [Child("gateShot/gate")] private readonly Node gate = null!;
    [Child("gateShot/gate/open")] private readonly Node gateOpen = null!;
    [Child("gateShot/gate/light")] private readonly Node gateLight = null!;
    [Child("gateShot/gate/wave")] private readonly Node gateWave = null!;
    [Child("gateShot/freighter{1..4}")] private readonly Node[] freighters = null!;
    [Child("gateShot/freighter4/trail")] private readonly Node lastTrail = null!;
    [Child("fleetShot")] private readonly Node fleetShot = null!;
    [Child("fleetShot/sky")] private readonly Node fleetSky = null!;
    [Child("fleetShot/sun")] private readonly Sprite oldSun = null!;
    [Child("fleetShot/stars")] private readonly Node stars = null!;
    [Child("fleetShot/ships")] private readonly Node fleet = null!;
    [Child("dawnShot")] private readonly Node dawnShot = null!;
    [Child("dawnShot/world")] private readonly Node world = null!;
    [Child("dawnShot/light")] private readonly Node sunrise = null!;
    [Child("dawnShot/ships")] private readonly Node arrivals = null!;
    [Child("dawnShot/logo")] private readonly Node logo = null!;

    private (Sprite Ship, Vector2 Place)[] formation = [];
    private (float Begin, Node Node)[] shots = [];

    /// <summary>How many shots have begun, and until when the next one is waited for.</summary>
    private int begun;
    private double? waitsUntil;

    /// <summary>Seconds of the film.</summary>
    public float Time { get; private set; }

    public bool IsPlaying => Time < Seconds;

    /// <summary>The opacity of something that fades in at one time and is gone at another.</summary>
    public float Between(float begin, float end) =>
        MathF.Min(Since(begin, FadeSeconds / 2), 1 - Since(end - (FadeSeconds / 2), FadeSeconds / 2));

    protected override void OnStart()
    {
        shots = [(0, galaxyShot), (GateShot, gateShot), (FleetShot, fleetShot), (DawnShot, dawnShot)];
        formation = [.. fleet.AllBelow<Sprite>().Select(ship => (ship, ship.Node.Position))];
        Later(UntilOpen, () =>
        {
            Prepare(shots.Take(1));
            waitsUntil = Stage.Clock.Now + Patience;
        });
        OnFrame();
    }

    protected override void OnFrame()
    {
        Time += IsWaiting() ? 0 : Stage.Clock.Delta;
        var cover = Stage.Size / Stage.LeastSize;
        Node.Scale = new(MathF.Max(cover.X, cover.Y));
        Play(galaxyShot, 0, FleetShot, ShowGalaxy);
        Play(gateShot, GateShot, DarkShot, ShowGate);
        Play(fleetShot, FleetShot, DawnShot, ShowFleet);
        Play(dawnShot, DawnShot, Seconds, ShowDawn);

        // The galaxy lies under the gate's shot, and comes back when that fades.
        gateShot.Alpha *= 1 - Since(DarkShot, FadeSeconds);
        galaxyShot.Active &= gateShot is not { Active: true, Alpha: >= 1 };
    }

    private static IEnumerable<string> PicturesOf(Node shot) => shot.AllBelow<Sprite>().Select(sprite => sprite.PictureName);

    /// <summary>What is ordered last is drawn first.</summary>
    private void Prepare(IEnumerable<(float Begin, Node Node)> coming)
    {
        foreach (var name in coming.SelectMany(shot => PicturesOf(shot.Node)).Distinct().Reverse())
        {
            Stage.Pictures.Prepare(name);
        }
    }

    private bool IsWaiting()
    {
        if (begun == shots.Length || Time < shots[begun].Begin)
        {
            return false;
        }

        if (begun == 0 && waitsUntil is null)
        {
            return true;
        }

        waitsUntil ??= Stage.Clock.Now + Patience;
        if (Stage.Clock.Now < waitsUntil && Stage.Pictures.Lacks(PicturesOf(shots[begun].Node)))
        {
            return true;
        }

        if (begun == 0)
        {
            Prepare(shots.Skip(1));
            Stage.Pictures.PrepareAhead([.. ComingPictures.Title, .. ComingPictures.City]);
        }

        begun++;
        waitsUntil = null;
        return false;
    }

    /// <summary>From 0 to 1 over some seconds.</summary>
    private float Since(float begin, float seconds) => Math.Clamp((Time - begin) / seconds, 0, 1);

    /// <summary>A shot fades in over the one before, which stays until it is covered.</summary>
    private void Play(Node shot, float begin, float next, Action show)
    {
        shot.Active = Time >= begin && Time < next + FadeSeconds;
        shot.Alpha = Since(begin, FadeSeconds);
        if (shot.Active)
        {
            show();
        }
    }

    private void ShowGalaxy()
    {
        galaxy.Show(lit: Since(1, 8), dark: Since(DarkShot + 0.5f, 3.5f));
        var drift = Vector2.Lerp(new(140, -50), new(-20, 20), Ease.SineInOut(Since(0, GateShot + 1)));
        galaxy.Node.Position = Vector2.Lerp(drift, new(320, 130), Ease.SineInOut(Since(DarkShot + 1, 5)));
    }

    private void ShowGate()
    {
        const float Speed = 210, Apart = 1.25f, FlickerSeconds = 0.9f;
        var pan = Since(GateShot, DarkShot + FadeSeconds - GateShot);
        gateSky.X = 40 - (80 * pan);
        planet.Position = new(-430 - (70 * pan), -300);
        gate.Position = new(350 - (130 * pan), 30);

        var flicker = Since(GateDies - FlickerSeconds, FlickerSeconds);
        gateOpen.Alpha = Time >= GateDies ? 0 : 1 - (flicker * MathF.Abs(MathF.Sin(flicker * 8)));
        gateLight.Alpha = gateOpen.Alpha * 0.5f;
        var wave = Since(GateDies, 1.6f);
        gateWave.Active = wave > 0;
        gateWave.Alpha = 1 - wave;
        gateWave.Scale = new(0.6f + (4 * Ease.CubicOut(wave)));

        foreach (var (index, ship) in freighters.Index())
        {
            // The last one comes too late, and brakes before the empty ring.
            var isLate = ship == freighters[^1];
            var away = isLate ? 1050 - (720 * Ease.QuadOut(Since(GateShot + 1.5f, 5.8f)))
                : MathF.Max(0, (GateShot + 1.8f + (index * Apart) - Time) * Speed);
            ship.Position = gate.Position + new Vector2(-away, away * (index % 2 == 0 ? 0.14f : -0.12f));
            ship.Turn = index % 2 == 0 ? -8 : 7;
            ship.Scale = new(Math.Clamp(away / 200, 0.1f, 1));
            ship.Alpha = MathF.Min(1, away / 50);
        }

        lastTrail.Alpha = 1 - Since(GateDies + 0.3f, 1.2f);
    }

    private void ShowFleet()
    {
        var flown = Time - FleetShot;
        fleetSky.X = -60 + (flown * 12);
        stars.X = -200 + (flown * 45);
        oldSun.Node.Position = new(380 + (flown * 18), 170);
        var cooled = Since(FleetShot + 1.5f, 5.5f);
        oldSun.Colour = new((byte)(255 - (130 * cooled)), (byte)(255 - (210 * cooled)), (byte)(255 - (210 * cooled)));

        // The larger a ship is seen, the nearer it is and the faster it passes.
        foreach (var (ship, place) in formation)
        {
            ship.Node.Position = place + (new Vector2(-1, -0.2f) * (flown - 1.5f) * (22 + (ship.Width * 0.17f)));
        }
    }

    private void ShowDawn()
    {
        var rise = Ease.CubicOut(Since(DawnShot, 4.5f));
        world.Y = Time < ShutterClosed ? 90 * rise : 0;
        sunrise.Position = new(-285, world.Y - 250);
        sunrise.Alpha = 0.7f * rise * (1 - Since(ShutterClosed, 3));
        var way = Ease.QuadOut(Since(DawnShot, Seconds - DawnShot));
        arrivals.Position = Vector2.Lerp(new(760, 20), new(130, -130), way);
        logo.Active = Time >= ShutterClosed;
    }
}
