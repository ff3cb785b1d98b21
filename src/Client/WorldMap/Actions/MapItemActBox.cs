using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What can be done with a thing on the map, or with a point of open space: a row of buttons in a shallow arc below it. It lies on the
/// map and keeps its size.
/// </summary>
public sealed partial class MapItemActBox : Component
{
    private const double AppearSeconds = 0.15;
    private const double BetweenButtons = 0.05;

    [Child("positionBt")] private readonly FunctionButton positionBt = null!;
    [Child("lookArmyBt")] private readonly FunctionButton lookArmyBt = null!;
    [Child("lookBattleBt")] private readonly FunctionButton lookBattleBt = null!;
    [Child("attackArmyBt")] private readonly FunctionButton attackArmyBt = null!;
    [Child("eventBt")] private readonly FunctionButton eventBt = null!;
    [Child("fortressEventBt")] private readonly FunctionButton fortressEventBt = null!;
    [Child("moveBt")] private readonly FunctionButton moveBt = null!;
    [Child("flyBt")] private readonly FunctionButton flyBt = null!;
    [Child("locationBt")] private readonly FunctionButton locationBt = null!;
    [Child("gotoBt")] private readonly FunctionButton gotoBt = null!;
    [Child("stopBt")] private readonly FunctionButton stopBt = null!;
    [Child("buildBt")] private readonly FunctionButton buildBt = null!;
    [Child("destroyBt")] private readonly FunctionButton destroyBt = null!;
    [Child("moveBt/move/costNum")] private readonly Price costNum = null!;
    [Child("actBoxCirle")] private readonly ReachDisc actBoxCirle = null!;
    [Child("siteMark")] private readonly Node siteMark = null!;

    /// <summary>In the order of their places.</summary>
    private FunctionButton[] buildButtonVos = [];

    /// <summary>The point of open space that was clicked.</summary>
    public int moveX;
    public int moveY;

    private int _moveCityNeedParticle;

    /// <summary>How far from the point a building would stand.</summary>
    private Vector2 toSite;

    /// <summary>What the buttons act on; null for the point.</summary>
    private static MapItem? Chosen => Map.Instance?.nowMapItem;

    /// <summary>Offers what fits a thing or, without one, the point at <see cref="moveX"/> and <see cref="moveY"/>.</summary>
    public void show(MapItem? __mapItem)
    {
        Common.nowMapItem = __mapItem;
        foreach (var button in buildButtonVos)
        {
            button.Node.Active = false;
        }

        foreach (var word in attackArmyBt.Node.Children)
        {
            word.Active = false;
        }

        positionBt.Node.Active = locationBt.Node.Active = map_area_config.GetObj(Common.mapAreaId).Area_Sort != AreaSort.NewGuide;
        actBoxCirle.Node.Active = __mapItem is not null;
        siteMark.Active = false;
        if (__mapItem is null)
        {
            OfferPoint();
        }
        else
        {
            OfferThing(__mapItem.dataVo);
            Node.Position = __mapItem.Node.Position;
        }

        LayOut();
        if (!Node.Active)
        {
            Node.Active = true;
            recoverScale();
            StopRoutines();
            Run(doShowButton());
        }
    }

    public void hideActBox()
    {
        Node.Active = false;
        if (Map.Instance?.nowMapItem is { Alive: true } chosen)
        {
            chosen.cancelChoose();
        }
    }

    /// <summary>Sets the buttons on a ring that is wide enough to leave the thing free, however large it is seen.</summary>
    internal void LayOut()
    {
        const float BelowPoint = 55, LeastRadius = 120, HalfButton = 30, Air = 28;
        var top = BelowPoint;
        if (Chosen is { Alive: true } item)
        {
            var radius = MathF.Max(LeastRadius, item.ChosenRadius + Air + HalfButton);
            actBoxCirle.Size = new(2 * radius);
            top = radius - HalfButton + 8;
        }

        siteMark.Position = toSite / Node.Scale;
        FunctionButton.LayOut(buildButtonVos, steepness: 0.35f, top);
    }

    /// <summary>Adds what the buttons and their words cover of the screen, y down.</summary>
    internal void AddCovered(List<SKRect> taken)
    {
        if (!Node.Active)
        {
            return;
        }

        foreach (var button in buildButtonVos.Where(button => button.Node.Active))
        {
            taken.Add(button.Node.BoxOnScreen());
            foreach (var word in button.Node.AllBelow<Label>())
            {
                if (word.Node.IsShown && word.Text.Length > 0)
                {
                    // Room for two lines: most words take one, at the top.
                    var box = word.Node.BoxOnScreen();
                    var text = word.TextSize * (box.Width / word.Width);
                    taken.Add(SKRect.Create(box.MidX - (text.X / 2), box.Top, text.X, text.Y));
                }
            }
        }
    }

    /// <summary>What it takes to move the city to the point.</summary>
    public void showCost(int particle) => _moveCityNeedParticle = costNum.Amount = particle;

    protected override void OnCreate()
    {
        buildButtonVos =
        [
            positionBt, locationBt, lookArmyBt, lookBattleBt, flyBt, moveBt, eventBt, fortressEventBt, gotoBt, attackArmyBt, stopBt,
            buildBt, destroyBt,
        ];
        Node.Add<Panel>().Depth = MapDepth.ActBox;
        ListenToButtons();
    }

    private void OfferPoint()
    {
        OfferAttack("standTeam");
        OfferMove(isStop: Map.Instance?.myCity is { Alive: true, _missionId: > 0 });
        flyBt.Node.Active = true;
        if (Common.mapAreaId == Common.userVo.map_area_id)
        {
            buildBt.Node.Active = true;
            MarkSite();
        }
    }

    /// <summary>Shows the free place that a building would take.</summary>
    private void MarkSite()
    {
        var (point, things) = (new Vector2(moveX, moveY), Common.mapDataVo?.map_list ?? []);
        var standing = things.FindAll(thing => !MapItemSort.IsFleet(thing.sort_id));
        if (BuildingSites.Find(Common.mapAreaId, point, standing.ConvertAll(thing => new Vector2(thing.x, thing.y))) is { } site)
        {
            toSite = site - point;
            siteMark.Active = true;
        }
    }

    private void OfferThing(proto_map_info thing)
    {
        var offer = new ThingOffer(thing);
        lookArmyBt.Node.Active = offer.HasInfo;
        lookBattleBt.Node.Active = offer.HasBattle;
        eventBt.Node.Active = thing.sort_id == MapItemSort.Event;
        fortressEventBt.Node.Active = thing.sort_id == MapItemSort.FortressEvent;
        gotoBt.Node.Active = offer.HasOtherSide;
        stopBt.Node.Active = offer.CanHalt;
        destroyBt.Node.Active = offer.CanDestroy;
        if (offer.CanHaltCity)
        {
            OfferMove(isStop: true);
        }

        if (offer.Attack is { } word)
        {
            // Nobody is at a free field to be attacked: the fleet goes to gather.
            OfferAttack(word, isPeaceful: word == "atkCity" && MapItemSort.IsField(thing.sort_id));
        }
    }

    private void OfferMove(bool isStop)
    {
        moveBt.Node.Active = true;
        moveBt.Node.Find("move")!.Active = !isStop;
        moveBt.Node.Find("stop")!.Active = isStop;
    }

    /// <param name="word">Names the label that says what the button does here.</param>
    private void OfferAttack(string word, bool isPeaceful = false)
    {
        attackArmyBt.Node.Active = true;
        attackArmyBt.IconName = word switch
        {
            "standTeam" => "Icon:FlagVariant",
            "pickMine" => "Icon:Pickaxe",
            _ when isPeaceful => "Icon:Pickaxe",
            "callBack" => "Icon:ArrowULeftTop",
            "discover" => "Icon:Telescope",
            "sendTeam" => "Icon:RocketLaunch",
            _ => "Icon:SwordCross",
        };
        attackArmyBt.Node.Find<Label>("atkCity")!.Text = Game.WordsOf(isPeaceful ? "@Gather" : "@Attack");
        attackArmyBt.Node.Find(word)!.Active = true;
    }

    /// <summary>Resets all buttons to their state before they appear.</summary>
    private void recoverScale()
    {
        foreach (var button in buildButtonVos)
        {
            button.Node.StopTweens();
            button.Node.Alpha = 0;
            button.Node.Scale = Vector2.Zero;
        }
    }

    private IEnumerator<Wait> doShowButton()
    {
        yield return Wait.Seconds(BetweenButtons);
        foreach (var button in buildButtonVos)
        {
            if (button.Node.Active)
            {
                button.Node.FadeTo(1, AppearSeconds);
                button.Node.ScaleTo(1, AppearSeconds, Ease.BackIn);
                yield return Wait.Seconds(BetweenButtons);
            }
        }
    }
}
