using System.Numerics;
using SkiaSharp;
using Voidrim.Art;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;
using Picture = Voidrim.Engine.Picture;

namespace Voidrim.Client;

/// <summary>The hull with its engines: it banks in turns, burns with its throttle, and smokes when it is hurt.</summary>
public sealed partial class Rig
{
    /// <summary>How far a hull reaches from its middle, along and across, in parts of its picture's width.</summary>
    private const float HalfLength = 0.42f, HalfBeam = 0.27f;

    private const int GrowSteps = 27;
    private const float HeadingDegrees = 360f / Pictures.Headings;

    /// <summary>How much narrower a hull looks in a turn.</summary>
    private const float DeepestBank = 0.2f;

    private static readonly SKColor OwnLight = new(0xFF5AC8FF);
    private static readonly SKColor HostileLight = new(0xFFFF7A30);

    /// <summary>The hull as it is lit in each heading, as far as it was needed.</summary>
    private readonly Picture?[] hulls = new Picture?[Pictures.Headings];
    private readonly int bornAt;

    private Vector2 forward = Vector2.UnitX;
    private int shownHull = -1;
    private float bank;
    private float burn;
    private float hullAlpha = 1;
    private float hullGoal = 1;
    private float hullPace = 1;
    private float shakeReach;
    private int shakeEnd;
    private bool isBlinking;

    /// <summary>The colour of its name, its bar and its dot on the mini map.</summary>
    public SKColor Colour { get; internal set; }

    /// <summary>Width of its picture on the field.</summary>
    public float Size => SizeOf(_rigTypeId) * (IsSmall ? 1 : Battle.ShipScale);

    /// <summary>How far its hull reaches from its middle to the sides, and up and down.</summary>
    internal Vector2 Reach => _isBuild ? new(Size * HalfLength) : Size * new Vector2(
        (HalfLength * MathF.Abs(forward.X)) + (HalfBeam * MathF.Abs(forward.Y)),
        (HalfLength * MathF.Abs(forward.Y)) + (HalfBeam * MathF.Abs(forward.X)));

    internal bool IsSmall => _rigTypeId == RigType.None;

    /// <summary>The colour of its engines and guns: cool on the side of the viewer, warm on the others.</summary>
    internal SKColor Light => IsFriend ? OwnLight : HostileLight;

    internal float Opacity => isBlinking ? 0.6f - (0.2f * MathF.Cos(Battle.Now * MathF.PI / Flight.StepsPerSecond)) : hullAlpha;

    internal Picture ShownHull => Hull(Math.Max(0, shownHull));

    /// <summary>Its picture has been made, or will be waited for.</summary>
    internal bool IsPictured => ShownHull.IsReady || Battle.Stage.Pictures.IsPatient;

    /// <summary>The heading that the picture of its hull shows by itself; pictures count theirs clockwise.</summary>
    internal float DrawnHeading => -Math.Max(0, shownHull) * HeadingDegrees;

    private Side Side => IsFriend ? Side.Own : Side.Hostile;

    /// <summary>Reinforcements grow out of their jump.</summary>
    private float ShownSize => Size * MathF.Min(1, (Battle.Now - bornAt + 1f) / GrowSteps);

    /// <summary>The name of an effect in the colours of its side.</summary>
    internal string InOwnLight(string effect) => effect.Length == 0 ? "" : $"{effect}@{Side}";

    /// <summary>The name of its picture in the colours of its side.</summary>
    internal string HullName(int heading) => Pictures.Turned(_rigPic, heading * MathF.Tau / Pictures.Headings, Side);

    internal void Shake(float reach, int steps)
    {
        shakeReach = reach;
        shakeEnd = Battle.Now + steps;
    }

    /// <summary>A faint light in the colour of its side lifts it from the sky, whatever its paint.</summary>
    internal void DrawHalo(in Painter painter, Picture glow)
    {
        if (!IsSmall && !IsUnseen)
        {
            painter.Put(glow, Position, 0, Size * 1.6f, (IsFriend ? Colours.Own : Colours.Hostile).Fade(0.4f * Opacity));
        }
    }

    internal void DrawFlame(in Painter painter, Picture flame)
    {
        if (_isBuild || _rigTypeId == RigType.Giant || isLurking || IsUnseen || flight.CruiseSpeed == 0)
        {
            return;
        }

        var size = ShownSize;
        var length = IsSmall ? size : painter.Growing(size * (0.35f + (0.6f * burn)));
        var flicker = 0.85f + (0.15f * MathF.Sin((Battle.Now * 1.7f) + _id));
        painter.PutExactly(flame, Position - (forward * ((size * 0.34f) + (length / 2))), Heading, length,
            SKColors.White.Fade(flicker * Opacity));
    }

    internal void DrawHull(in Painter painter)
    {
        var (size, colour) = (ShownSize, SKColors.White.Fade(Opacity));
        if (colour.Alpha == 0 || (shownHull >= 0 && !painter.Sees(Position, size)))
        {
            return;
        }

        var hull = ChooseHull(painter);
        var place = Battle.Now < shakeEnd
            ? Position + (shakeReach * new Vector2(MathF.Sin(Battle.Now * 2.1f), MathF.Cos(Battle.Now * 1.7f))) : Position;
        var drawn = DrawnHeading;
        if (MathF.Abs(bank) < 0.05f || !_isHero || painter.IsPlain)
        {
            painter.PutExactly(hull, place, Heading - drawn, size, colour);
            return;
        }

        var banked = Matrix3x2.CreateRotation(float.DegreesToRadians(-drawn)) * Matrix3x2.CreateScale(1, 1 - (DeepestBank * bank * bank))
            * Matrix3x2.CreateRotation(float.DegreesToRadians(Heading)) * Matrix3x2.CreateTranslation(place);
        hull.Draw(painter.At(banked), SKRect.Create(-size / 2, -size / 2, size, size), colour);
    }

    private static float SizeOf(int type) => type switch
    {
        RigType.None => 52,
        RigType.Frigate => 114,
        RigType.Destroyer => 134,
        RigType.Cruiser => 160,
        RigType.Carrier => 196,
        RigType.Battleship => 228,
        RigType.Tower => 116,
        RigType.Giant => 340,
        _ => 260,
    };

    /// <summary>The picture of the nearest heading, so that the light stays at the upper left; until that is made, the last one.</summary>
    private Picture ChooseHull(in Painter painter)
    {
        var turns = !IsSmall && flight.TurnSpeed > 0;
        var wanted = turns ? (Pictures.Headings - (int)MathF.Round(Heading / HeadingDegrees)) % Pictures.Headings : 0;
        if (wanted != shownHull && (shownHull < 0 || Hull(wanted).IsReady || Battle.Stage.Pictures.IsPatient))
        {
            shownHull = wanted;
        }
        else if (wanted != shownHull)
        {
            // Drawn unseen, it is made for the size at which it will be needed.
            Hull(wanted).Draw(painter.At(Position), SKRect.Create(Size, Size), SKColors.Transparent);
        }

        return Hull(shownHull);
    }

    private Picture Hull(int heading) => hulls[heading] ??= Battle.Stage.Pictures.Get(HullName(heading));

    private void FadeHull(float goal, float seconds)
    {
        hullGoal = goal;
        hullPace = MathF.Abs(goal - hullAlpha) / MathF.Max(1, seconds * Flight.StepsPerSecond);
        hullAlpha = seconds > 0 ? hullAlpha : goal;
    }

    private void StepLooks()
    {
        forward = Painter.Way(Heading);
        hullAlpha += Math.Clamp(hullGoal - hullAlpha, -hullPace, hullPace);
        bank += (flight.Turning - bank) * 0.05f;
        var thrust = flight.IsRamming ? 1.8f : Velocity.Length() / MathF.Max(0.1f, flight.CruiseSpeed);
        burn += (MathF.Min(thrust, 1.8f) - burn) * 0.06f;
        StepMarks();
        var (sparks, beat) = (Battle.Sparks, Battle.Now + _id);
        if (IsUnseen || _isHide || !sparks.HasRoom)
        {
            return;
        }

        if (burn > 0.3f && beat % (IsSmall ? 6 : 7) == 0)
        {
            var (wake, life) = IsSmall ? (SparkKind.Streak, 30) : (SparkKind.Glow, 120);
            sparks.Add(wake, Position - (forward * Size * 0.45f), default, IsSmall ? 36 : 56, life, Light.Fade(0.3f),
                turn: IsSmall ? Heading : 0);
        }

        if (!IsSmall && _nowHp < _maxHp / 2f && beat % 10 == 0)
        {
            var leak = Position - (forward * Size * 0.12f) + (Sparks.AnyWay() * Size * 0.08f);
            sparks.Add(SparkKind.Smoke, leak, Sparks.AnyWay() * 0.6f, Size * 0.3f, 100, SKColors.White, 2.4f, beat % 4 * 90);
            if (_nowHp < _maxHp / 4f)
            {
                sparks.Add(SparkKind.Glow, leak, Velocity, Size * 0.36f, 26, Sparks.Fire);
                sparks.Burst(leak, 1, 4, Sparks.Fire);
            }
        }
    }
}
