/*
 * Runs the drag that sends an own fleet, from taking hold to the order itself. The constructor
 * sets up guide road, marks and tip; Dragged stores the finger's place, and Snap turns it into a
 * destination point and perhaps a target. Follow has to be called once a frame to keep both
 * current and to lay the road. DragEnded checks the target and hands it to the fleet's doMove.
 * Each instance serves a single drag: once isOver is set, nothing clears it.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The line that the player drags from an own fleet to its destination. It snaps to targets near the pointer.</summary>
internal sealed class FleetAim : IDragTarget
{
    /// <summary>
    /// Both reaches are distances on the map, not on the screen. SnapReach picks a target while
    /// dragging, DropReach finds what lies near the point on release.
    /// </summary>
    private const float SnapReach = 80;
    private const float DropReach = 50;

    private readonly MapItem fleet;
    private readonly Map map;
    private readonly ArmyRoad road;
    private readonly Node mine;
    private readonly Node place;
    private Node? mark;
    private MapItem? snapped;
    private Vector2 point;

    /// <summary>Where the finger is on the screen, once it has been told.</summary>
    private Vector2? finger;
    private bool isOver;

    public FleetAim(MapItem fleet, Map map)
    {
        this.fleet = fleet;
        this.map = map;
        point = fleet.Node.Position;
        road = ArmyRoad.Make(map.roadLayer, "GuideRoad");
        road.Node.FadeTo(0.3f, 0.5).PingPong();
        mine = map.Stage.Layouts.Create("ItemMapMarkMyChoose", fleet.Node)!;
        place = map.Stage.Layouts.Create("ItemMapMarkClearingChoose", map.roadLayer)!;
        place.Scale = new(Common.mapSize);

        // The ring snaps shut around the fleet: the hold has taken.
        mine.Scale = place.Scale * 2.5f;
        mine.ScaleTo(Common.mapSize, 0.2, Ease.QuartOut);
        SoundAction.PlayUISound(SoundName.PutDown);
        place.Active = false;
        SysWin.Instance?.showMoveTips(IncClass.Inter(Tip));
    }

    private static int Tip => Platform.IsPhone ? Say.DragToSendByTouch : Say.DragToSendByMouse;

    public void DragStarted(Drag drag) => Dragged(drag);

    public void Dragged(Drag drag)
    {
        if (!isOver)
        {
            finger = drag.Position;
            Snap();
        }
    }

    /// <summary>Once a frame: the fleet and its target may be moving, and the player may think better of it.</summary>
    public void Follow()
    {
        if (map.Stage.Input.Pointers.Count > 1 || map.Stage.Input.IsDown(Key.Escape))
        {
            Cancel();
        }
        else if (!isOver)
        {
            // Snap comes first, as it moves point onto the target; the road would otherwise end
            // where the target was a frame ago.
            Snap();
            road.Lay(fleet.Node.Position, point);
        }
    }

    public void DragEnded(Drag drag)
    {
        if (isOver)
        {
            return;
        }

        Cancel();
        // A live snapped target wins over the search, which covers what does not snap. A foreign
        // planet 60 away only changes the tip, and the fleet goes to the point; at 40 it is found
        // and has to pass IsAllowed.
        var target = snapped is { Alive: true } ? snapped : Common.allMapItemVos.Find(
            item => item.IsShown && item._sortId != MapItemSort.Sun && Vector2.Distance(item.Node.Position, point) <= DropReach);
        if (target is not null && !IsAllowed(target))
        {
            IncClass.tipTextWin(Say.FleetCannotAttackThis);
            return;
        }

        // The count is checked only when the fleet's ship list is there and not empty; otherwise
        // the order goes out without it.
        if (target is not null && fleet.dataVo.team_info?.rig_list is { Count: > 0 } ships
            && ships.Count < FleetSize.LeastAgainst(target._sortId, target.dataVo.res_id))
        {
            IncClass.tipTextWin(Say.FiveShips);
            return;
        }

        fleet.doMove(target, point);
    }

    /// <summary>Cancels the aiming without sending anything.</summary>
    public void Cancel()
    {
        // A second call must not destroy the nodes again. isOver also makes a later DragEnded
        // return before it sends anything.
        if (isOver)
        {
            return;
        }

        isOver = true;
        road.Node.DestroyNow();
        mine.DestroyNow();
        place.DestroyNow();
        mark?.DestroyNow();
        SysWin.Instance?.showMoveTips("");
    }

    private static bool IsBody(MapItem item) => item._sortId is MapItemSort.Planet or MapItemSort.StarGate or MapItemSort.SmallPlanet;

    /// <summary>
    /// A portal, or a thing in the Building state, passes whoever owns it.
    /// </summary>
    private static bool IsAllowed(MapItem item) =>
        item._sortId == MapItemSort.ManorPortal || item._state == ArmyState.Building
        || !(item.IsOwn || item.IsOwnLeague || IsBody(item));

    private void Snap()
    {
        // Starts afresh from the finger, because the last pass may have left point on a target and
        // the line could not come loose from there.
        point = finger is { } onScreen ? map.ToMap(onScreen) : point;
        MapItem? target = null;
        var tip = Tip;
        foreach (var item in Common.allMapItemVos)
        {
            var isFoe = item.IsShown && !item.IsOwn && !item.IsOwnLeague && item._sortId != MapItemSort.Sun;
            if ((isFoe || item._sortId == MapItemSort.ManorPortal) && Vector2.Distance(item.Node.Position, point) < SnapReach)
            {
                // Planets, gates and small planets never become the target; they only change the
                // tip, and the search goes on. The first other match in list order wins, not the
                // nearest.
                if (!IsBody(item))
                {
                    target = item;
                    break;
                }

                tip = Say.PlanetsTakeRally;
            }
        }

        SysWin.Instance?.showMoveTips(IncClass.Inter(tip));
        snapped = target;
        place.Active = target is null;
        place.Position = point;
        if (target is null)
        {
            if (mark is { Alive: true })
            {
                mark.Active = false;
            }

            return;
        }

        point = target.Node.Position;
        Mark(target);
    }

    private void Mark(MapItem target)
    {
        // The mark hangs on the target's node and may no longer be alive, so it is made anew when
        // needed and otherwise moved from target to target.
        if (mark is not { Alive: true })
        {
            mark = map.Stage.Layouts.Create("ItemMapMarkTargetChoose", target.Node)!;
        }
        else if (mark is { Active: true } && mark.Parent == target.Node)
        {
            return;
        }

        mark.SetParent(target.Node);
        mark.Active = true;
        mark.Position = Vector2.Zero;
        mark.Get<ItemMapMarkTargetChoose>()!.initData((int)target.movieTexture.Width, (int)target.movieTexture.Height);
    }
}
