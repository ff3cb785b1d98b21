using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The view. It keeps the fight in sight by itself until the player drags or zooms it.</summary>
public sealed partial class Battle : IWheelTarget, IDragTarget
{
    public const float defaultMapSize = 1.3f;

    private const float NearestZoom = 1, FarthestZoom = 3.3f;

    /// <summary>How fast the picture follows the wheel, and the view the fight, as powers of e in a second.</summary>
    private const float ZoomPace = 14, FollowPace = 1.5f;

    /// <summary>In units of the screen a second.</summary>
    private const float KeyPace = 900;

    /// <summary>What the plates of both sides take above, and the captains or the line for spectators below.</summary>
    private const float PlatesAbove = 92, PlatesBelow = 126, LineBelow = 64, Margin = 20;

    /// <summary>The row of plunder, or of an invasion's wave, under the clock; and a team's chat and open list of scores.</summary>
    private const float RowAbove = 48, TeamAside = 300;

    /// <summary>Where the guide speaks in its battle.</summary>
    private const float GuideAbove = 150;

    /// <summary>A bar with a name over it.</summary>
    private const float NameRoom = 24;

    /// <summary>A hull reaches so far from its middle, in parts of its picture's width.</summary>
    private const float ReachAcross = 0.42f, ReachUp = 0.4f;

    /// <summary>How often the view looks for a place clear of buttons and chat, and how fast it goes there.</summary>
    private const int StepsBetweenStands = 120, StandsAcross = 5;
    private const float StandPace = 0.9f;

    /// <summary>The zooms at which the view follows the fight.</summary>
    private static readonly float[] FollowSizes =
        [NearestZoom, 1.08f, 1.18f, defaultMapSize, 1.42f, 1.58f, 1.75f, 1.95f, 2.2f, 2.5f, 2.8f, 3.1f, FarthestZoom];

    /// <summary>How much of the view's movement each plane of the sky makes too.</summary>
    private static readonly float[] Depths = [0.99f, 0.95f, 0.9f, 0.85f];

    [Child("eventLayer")] private readonly TouchArea eventLayer = null!;
    [Child("field")] private readonly Node field = null!;
    [Child("field/moveLayer")] private readonly Node moveLayer = null!;
    [Child("bgLayer")] private readonly Node bgLayer = null!;
    [Child("bgLayer/battleMapBg{1..4}")] private readonly Node[] planes = null!;

    private readonly Zooming zooming = new();

    private float shownSize = defaultMapSize;
    private float oldMapSize = defaultMapSize;
    private bool _isMapMoving;
    private bool followsPlace;
    private bool followsSize;

    /// <summary>The point of the screen that stays in place while the player zooms, unless the view follows the fight.</summary>
    private Vector2 zoomedAt;

    private double zoomSettledAt;

    /// <summary>Where the fight stands in the free area, from -1 to 1 each way.</summary>
    private Vector2 stand;
    private Vector2 shownStand;
    private int nextStand;
    private (float Reach, double Seconds, double End) shake;

    /// <summary>How many units of the field a unit of the screen shows.</summary>
    public float nowMapSize { get; private set; } = defaultMapSize;

    /// <summary>The point of the field in the middle of the screen.</summary>
    public Vector2 Centre { get; private set; }

    /// <summary>What the plates leave free of the screen, with y up.</summary>
    internal SKRect FreeArea
    {
        get
        {
            var (half, below) = (Stage.Size / 2, heroPanel.Active ? PlatesBelow : LineBelow);
            var above = PlatesAbove + (battleType == ServerBattleType.Server_NewGuide ? GuideAbove
                : resBox.Active || raidInvadeProgressBox.Active ? RowAbove : 0);
            var aside = IsScoreOpen || chatBox.Node.Active ? TeamAside : 0;
            return new(Margin + aside - half.X, below - half.Y, half.X - Margin, half.Y - above);
        }
    }

    /// <summary>How much of the field is in view.</summary>
    internal Vector2 ViewSize => Stage.Size * shownSize;

    public Vector2 ToScreen(Vector2 point) => ((point - Centre) / shownSize) + field.Position;

    public Vector2 ToField(Vector2 position) => Centre + (position * shownSize);

    /// <summary>Brings a point to the middle of the screen, unless the view is on its way to another.</summary>
    public void mapMoveTo(Vector2 point, float seconds)
    {
        if (!_isMapMoving)
        {
            var start = Centre;
            _isMapMoving = true;
            moveLayer.Tween(Change.Position, seconds, Ease.SineInOut, share => Centre = Vector2.Lerp(start, point, share))
                .Then(() => _isMapMoving = false);
        }
    }

    public void WheelTurned(Vector2 position, float turns) => ZoomTo(nowMapSize * Zooming.Wheel(-turns), position);

    public void Dragged(Drag drag) => LookAt(Centre - (zooming.IsPinching ? default : drag.Delta * shownSize));

    /// <summary>The player puts the view somewhere, and there it stays.</summary>
    internal void LookAt(Vector2 point, float seconds = 0)
    {
        followsPlace = false;
        followsSize = false;
        _isMapMoving = false;
        followBt.Node.Active = true;
        mapMoveTo(point, seconds);
    }

    internal void ShakeCamera(Vector2 place, bool isGreat)
    {
        var seen = Vector2.Abs(ToScreen(place)) / Stage.Size;
        if (MathF.Max(seen.X, seen.Y) < 0.6f && (isGreat || shake.End < Stage.Clock.Now) && IsOn(PrefsName.IsUiShock))
        {
            var (reach, seconds) = isGreat ? (11, 0.8) : (2, 0.5);
            shake = (reach, seconds, Stage.Clock.Now + seconds);
        }
    }

    protected override void OnFrame()
    {
        // Whatever has brought these back, they must not lie over a battle.
        Main.SetShown(WinName.CityWin, false);
        Main.SetShown(WinName.SysWin, false);
        Map.Instance?.closeWin();
        FollowLeadEnemy();
        if (isFirstLoad)
        {
            return;
        }

        var seconds = Stage.Clock.Delta;
        Pinch();
        PanByKeys(seconds);
        Follow(seconds);
        var next = shownSize + ((nowMapSize - shownSize) * (1 - MathF.Exp(-(followsSize ? 2 * FollowPace : ZoomPace) * seconds)));
        next = MathF.Abs(next - nowMapSize) < 0.002f ? nowMapSize : next;
        Centre += followsPlace ? default : zoomedAt * (shownSize - next);
        shownSize = next;
        checkMapMove();
        ShowCounts();
    }

    private void BindCamera()
    {
        eventLayer.OwnBox = SKRect.Create(-1e5f, -1e5f, 2e5f, 2e5f);
        eventLayer.DragTarget = this;
        followBt.Click = _ => FollowFight();
    }

    private void ResetCamera()
    {
        moveLayer.StopTweens();
        nowMapSize = defaultMapSize;
        oldMapSize = defaultMapSize;
        shownSize = defaultMapSize;
        _isMapMoving = false;
        shake = default;
        bgLayer.Active = false;
        FollowFight();
    }

    private void FollowFight()
    {
        followsPlace = true;
        followsSize = true;
        followBt.Node.Active = false;
    }

    /// <summary>The first picture already shows both sides.</summary>
    private void FrameFight()
    {
        zoomSettledAt = double.MinValue;
        stand = default;
        nextStand = 0;
        Follow(seconds: float.PositiveInfinity);
        shownSize = nowMapSize;
    }

    /// <summary>The player's own zoom stays until he asks to follow the fight again.</summary>
    private void ZoomTo(float size, Vector2 around)
    {
        zoomedAt = around;
        nowMapSize = Math.Clamp(size, NearestZoom, FarthestZoom);
        followsSize = false;
        followBt.Node.Active = true;
    }

    private void ShowSky(string name)
    {
        // Without a graphics card each plane costs as much as a hundred ships, and the dust is hardly seen.
        bgLayer.Active = true;
        planes[2].Active = !Stage.IsPlain;
        for (var i = 0; i < planes.Length; i++)
        {
            planes[i].Get<SkyPlane>()?.PictureName = $"{name}_{i + 1}";
            planes[i].Get<Sprite>()?.PictureName = $"{name}_{i + 1}";
        }
    }

    private void checkMapMove()
    {
        var map = new Vector2(mapWidth, mapHeight);

        // By itself the view may leave the field, so that no ship at its edge flies behind the plates.
        var edge = (Vector2.Min(Stage.Size, map) / 2) - (followsPlace ? new Vector2(0, PlatesBelow * nowMapSize) : default);
        Centre = Vector2.Clamp(Centre, edge, map - edge);
        var (now, left) = ((float)Stage.Clock.Now, (float)Math.Max(0, (shake.End - Stage.Clock.Now) / Math.Max(shake.Seconds, 0.1)));
        field.Position = shake.Reach * left * left * new Vector2(MathF.Sin(now * 71), MathF.Cos(now * 53));
        field.Scale = new(1 / shownSize);
        moveLayer.Position = -Centre;
        for (var i = 0; i < planes.Length; i++)
        {
            planes[i].Position = Vector2.Round(((map / 2) - Centre) * (1 - Depths[i]));
        }

        // The planets don't repeat themselves: their plane covers any screen.
        planes[1].Scale = new(MathF.Max(Stage.Size.X / Stage.LeastSize.X, Stage.Size.Y / Stage.LeastSize.Y));
        miniMap.Node.Redraw();
    }

    /// <summary>Keeps all hero ships in view; if they are too far apart, those of the player. Who speaks stays in the middle.</summary>
    private void Follow(float seconds)
    {
        if (!followsPlace || _isMapMoving || Bounds(onlyOwn: false) is not var (middle, size))
        {
            return;
        }

        if (allRigList.Find(static rig => rig.IsTalking) is { } speaker)
        {
            Centre = Vector2.Lerp(Centre, speaker.Position, 1 - MathF.Exp(-FollowPace * seconds));
            return;
        }

        var free = FreeArea;
        var room = new Vector2(free.Width, free.Height - NameRoom);
        var needed = MathF.Max(size.X / room.X, size.Y / room.Y);
        if (followsSize)
        {
            var fitting = FollowSizes[^1];
            foreach (var zoom in FollowSizes)
            {
                fitting = zoom >= needed ? MathF.Min(fitting, zoom) : fitting;
            }

            // Out at once, in only when it has been possible for a while.
            if (fitting >= nowMapSize || Stage.Clock.Now > zoomSettledAt + 2)
            {
                nowMapSize = fitting;
                zoomSettledAt = Stage.Clock.Now;
            }
        }

        if (needed > nowMapSize && Bounds(onlyOwn: true) is var (own, ownSize))
        {
            var play = Vector2.Max(Vector2.Zero, (room * nowMapSize) - ownSize) / 2;
            middle = Vector2.Clamp(middle, own - play, own + play);
        }

        if (Now >= nextStand)
        {
            nextStand = Now + StepsBetweenStands;
            stand = FindStand(middle, size);
        }

        shownStand = Vector2.Lerp(shownStand, stand, 1 - MathF.Exp(-StandPace * seconds));
        Centre = Vector2.Lerp(Centre, ViewOf(middle, size, shownStand), 1 - MathF.Exp(-FollowPace * seconds));
    }

    /// <summary>The middle of the view that has the fight at a place of what the plates leave free.</summary>
    private Vector2 ViewOf(Vector2 middle, Vector2 size, Vector2 place)
    {
        var free = FreeArea;
        var play = Vector2.Max(Vector2.Zero, (new Vector2(free.Width, free.Height - NameRoom) * nowMapSize) - size) / 2;
        return middle - (new Vector2(free.MidX, free.MidY - (NameRoom / 2)) * nowMapSize) - (place * play);
    }

    /// <summary>
    /// Buttons, chat and map reach into the free area: the fight moves within it to where they hide the fewest ships, but not without
    /// need.
    /// </summary>
    private Vector2 FindStand(Vector2 middle, Vector2 size)
    {
        var (best, least) = (stand, float.MaxValue);
        for (var i = 0; i < StandsAcross * StandsAcross; i++)
        {
            var place = (new Vector2(i % StandsAcross, i / StandsAcross) * 2 / (StandsAcross - 1)) - Vector2.One;
            var cost = CountHidden(ViewOf(middle, size, place)) + (0.2f * Vector2.Distance(place, stand)) + (0.4f * place.Length());
            (best, least) = cost < least ? (place, cost) : (best, least);
        }

        return best;
    }

    /// <summary>How many ships or their names would lie behind plates, buttons, chat or map.</summary>
    private int CountHidden(Vector2 centre)
    {
        var (free, buttons, chat, map) = (FreeArea, ButtonArea, ChatArea, MapArea);
        var count = 0;
        foreach (var rig in allRigList)
        {
            if (rig._isHero || rig._isBuild)
            {
                var (place, reach) = ((rig.Position - centre) / nowMapSize, rig.Reach / nowMapSize);
                var box = new SKRect(place.X - reach.X, place.Y - reach.Y, place.X + reach.X, place.Y + reach.Y + NameRoom);
                var isClear = free.Contains(box) && !box.IntersectsWith(buttons) && !box.IntersectsWith(chat) && !box.IntersectsWith(map);
                count += isClear ? 0 : 1;
            }
        }

        return count;
    }

    private (Vector2 Middle, Vector2 Size)? Bounds(bool onlyOwn)
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var rig in allRigList)
        {
            if ((rig._isHero || rig._isBuild) && (rig.IsOwn || !onlyOwn))
            {
                var reach = rig.Size * new Vector2(ReachAcross, ReachUp);
                (least, most) = (Vector2.Min(least, rig.Position - reach), Vector2.Max(most, rig.Position + reach));
            }
        }

        return least.X <= most.X ? ((least + most) / 2, most - least) : null;
    }

    private void PanByKeys(float seconds)
    {
        var input = Stage.Input;
        var way = new Vector2(Held(Key.Right) - Held(Key.Left), Held(Key.Up) - Held(Key.Down));
        if (way != Vector2.Zero && input.Focus is null && IncClass.checkIsAllowScale())
        {
            LookAt(Centre + (way * KeyPace * shownSize * seconds));
        }

        int Held(Key key) => input.IsDown(key) ? 1 : 0;
    }

    /// <summary>Two fingers zoom; meanwhile they move nothing.</summary>
    private void Pinch()
    {
        if (zooming.Pinch(Stage.Input.Pointers) is { } growth)
        {
            ZoomTo(oldMapSize / growth, zooming.Middle);
        }
        else
        {
            oldMapSize = nowMapSize;
        }
    }
}
