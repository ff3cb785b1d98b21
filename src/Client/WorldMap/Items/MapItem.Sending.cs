using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Choosing a thing, and sending an own fleet: hold it, draw a way to a target or to open space, let go.</summary>
public sealed partial class MapItem
{
    private const double HoldSeconds = 0.2, HintSeconds = 4;

    /// <summary>A pointer that moves further than this before the hold ends drags the map instead.</summary>
    private const float HoldReach = 20;

    private Vector2 _ready;
    private FleetAim? aim;

    /// <summary>Chooses it: its actions appear, and the map brings it to the middle.</summary>
    public void showControlPanel(Node go)
    {
        if (_sortId == MapItemSort.Sun || Map.Instance is not { } map)
        {
            return;
        }

        if (map.nowMapItem is { Alive: true } before)
        {
            before.cancelChoose();
        }

        map.nowMapItem = Common.nowMapItem = this;
        map.mapItemActBox.hideActBox();
        map.mapItemActBox.show(this);
        map.moveToXY(_mapX, _mapY);
        chooseBg.Colour = OwnerColour();
        chooseBg.Node.Active = true;
        chooseBg.Node.Scale = Vector2.Zero;
        chooseBg.Node.ScaleTo(1, 0.8, Ease.BounceOut);
        PutPlate();
    }

    private void onPressItem(Node go, bool isPressed)
    {
        if (!isPressed)
        {
            Cancel(setStartDrag);
        }
        else if (IsOwn && (_sortId == MapItemSort.StandArmy
            || (_sortId == MapItemSort.ArmyTeam && _state is not (ArmyState.Trading or ArmyState.BusinessTask))))
        {
            _ready = Stage.Input.Position;
            Later(HoldSeconds, setStartDrag);
            ExplainHolding();
        }
    }

    /// <summary>The finger that holds the fleet aims it from now on.</summary>
    private void setStartDrag()
    {
        var pointers = Stage.Input.Pointers;
        var area = pointers is [{ Phase: not PointerPhase.Ended } held] ? held.Area : null;

        // Under the guide the map stands still, so a hasty drag can only mean the fleet.
        var isGuided = area is not null && area.Node == NewGuideWin.Instance?.clickFrame.Node;
        var isHeld = area?.Node.GetAbove<MapItem>() == this && Vector2.Distance(Stage.Input.Position, _ready) * Common.mapSize <= HoldReach;
        if ((isGuided || isHeld) && Map.Instance is { } map)
        {
            Cancel(HideHint);
            aim = new FleetAim(this, map);
            Stage.Input.Redirect(pointers[0], aim);
        }
    }

    /// <summary>Stays a while, so that it can be read by whoever has dragged too early and moved the map.</summary>
    private void ExplainHolding()
    {
        SysWin.Instance?.showMoveTips(IncClass.Inter(Say.HoldFleetFirst));
        Cancel(HideHint);
        Later(HintSeconds, HideHint);
    }

    private void HideHint() => SysWin.Instance?.showMoveTips("");

    protected override void OnDestroy()
    {
        if (IsPending(HideHint))
        {
            HideHint();
        }
    }

    private void EndSending()
    {
        aim?.Cancel();
        aim = null;
    }

    /// <summary>Lets the fleet go to a target or, without one, to a point.</summary>
    public void doMove(MapItem? target, Vector2 point)
    {
        if (NewGuideWin.Instance is { } guide && !guide.allowDrop(target?._sortId ?? 0))
        {
            return;
        }

        var order = OrderFor(target, point);
        var isAgainstPlayer = target is
        {
            _userId: > 0,
            _sortId: MapItemSort.City or MapItemSort.Battle or MapItemSort.ArmyTeam or MapItemSort.StandArmy,
        };
        if (isAgainstPlayer && CityShields.SecondsLeft(Common.myCityVo) > 0)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskEndOwnShield), "@Attack", _ => order())
                .IsMoot = () => !Alive || target is not { Alive: true };
        }
        else
        {
            order();
        }
    }

    private Action OrderFor(MapItem? target, Vector2 point)
    {
        var order = new proto_team_atk { team_id = _id };
        if (target is null)
        {
            order.one3 = (int)point.X;
            order.one4 = (int)point.Y;
            return DispatchOrders.Order(new send_team_move { is_index = IncClass.checkIsIndexArea(Common.mapAreaId), atk_info = order });
        }

        var record = target.dataVo;
        var isIndex = IncClass.checkIsIndexArea(record.map_area_id);
        order.map_area_id = record.map_area_id;
        order.one2 = record.id;
        order.is_garrison = true;
        switch (record.sort_id)
        {
            case MapItemSort.City:
                order.is_garrison = false;
                return DispatchOrders.Order(new send_team_atk_city { is_index = isIndex, atk_info = order });
            case MapItemSort.Battle:
                order.one2 = record.battle_id;
                return DispatchOrders.Order(new send_team_add_battle { atk_info = order });
            case MapItemSort.ArmyTeam or MapItemSort.StandArmy:
                return DispatchOrders.Order(new send_team_atk_head_off { is_index = isIndex, atk_info = order });
            default:
                return DispatchOrders.Order(new send_team_atk_map_goods { is_index = isIndex, atk_info = order });
        }
    }
}
