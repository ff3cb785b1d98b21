using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Moving the own city to the point that was clicked: on its own engines or, for crystals, at once.</summary>
public sealed partial class MapItemActBox
{
    /// <summary>The flight whose price the server has been asked for.</summary>
    private send_move_user_city_paymoney flight = new();

    /// <summary>The way from the own system to the one in view, if they are neighbours.</summary>
    private static planet_line_config? RouteHere => planet_line_config.Between(MyArea, Common.mapAreaId);

    /// <summary>One of the two systems is a safe one, the other is none.</summary>
    private static bool LeavesSafety(int from, int to) => IncClass.checkIsSafeArea(from) != IncClass.checkIsSafeArea(to);

    /// <summary>Moves the city for crystals, if the player agrees to the price.</summary>
    public void AskToPay(int price)
    {
        var order = new send_move_user_city_paymoney { map_area_id = flight.map_area_id, x = flight.x, y = flight.y, is_money = true };
        IncClass.confirmPay(price, IncClass.Inter(Say.AskMoveCityForCrystals, price), "@Move city", () => Net.send(order))
            ?.IsMoot = HasLeft();
    }

    /// <summary>Whether city or player have come to another star system since: "here" is another place then.</summary>
    private static Func<bool> HasLeft()
    {
        var (home, shown) = (MyArea, Common.mapAreaId);
        return () => (home, shown) != (MyArea, Common.mapAreaId);
    }

    /// <summary>Sends the own city on its way to the point, or stops it.</summary>
    private void sendMoveCity()
    {
        var isMoving = Map.Instance?.myCity is { Alive: true, _missionId: > 0 };
        if (!IncClass.checkStarGateIsAllowPass(MyArea, Common.mapAreaId))
        {
            AskToAttackGate();
        }
        else if (MyArea != Common.mapAreaId)
        {
            if (!IncClass.checkIsNearArea(MyArea, Common.mapAreaId))
            {
                IncClass.tipTalkWin(Say.SystemTooFar);
            }
            else if (LeavesSafety(MyArea, Common.mapAreaId))
            {
                IncClass.tipTalkWin(Say.NoMoveAcrossSafeBorder);
            }
            else if (_moveCityNeedParticle == 0 && !isMoving)
            {
                return;
            }
            else if (Common.userVo.particle < _moveCityNeedParticle)
            {
                IncClass.tipTextWin(Say.NotEnoughParticles);
                return;
            }
            else if (IncClass.MayMoveCity(Common.mapAreaId))
            {
                AskToMove();
            }

            hideActBox();
        }
        else if (isMoving)
        {
            Net.send(new send_user_city_move_stop { is_index = IncClass.checkIsIndexArea(MyArea) });
            hideActBox();
        }
        else if (Common.userVo.particle < _moveCityNeedParticle)
        {
            IncClass.tipTextWin(Say.NotEnoughParticles);
        }
        else
        {
            hideActBox();
            if (_moveCityNeedParticle > 0)
            {
                AskToMove();
            }
        }
    }

    /// <summary>To a neighbouring system the city jumps, and its fleets with it. The point is in the middle of the view already.</summary>
    private void AskToMove()
    {
        var warning = MyArea == Common.mapAreaId ? "" : $"\n{Game.WordsOf("@Fleets that are out break off and come along.")}";
        var order = new send_map_ui_move_user_city { x = moveX, y = moveY, map_area_id = Common.mapAreaId };
        IncClass.confirmWin(IncClass.Inter(Say.AskMoveCityHere) + warning, "@Move city", _ =>
        {
            Net.send(order);
            _moveCityNeedParticle = 0;
        }).IsMoot = HasLeft();
    }

    /// <summary>Brings the own city to the point at once; the server asks for crystals.</summary>
    private void sendFlyCity()
    {
        var (from, to) = (AreaSortOf(MyArea), AreaSortOf(Common.mapAreaId));
        var gates = Common.nowAreaGateVos;
        var isOpen = gates.Exists(gate => gate.short_guild_info.IsOwn || !IncClass.checkGateIsNoPass(gate));
        if (from == AreaSort.NewGuide && to == AreaSort.NewGuide)
        {
            IncClass.tipTextWin(Say.NoJumpInStarterSystem);
        }
        else if (from == AreaSort.Exile && to != AreaSort.Exile && !gates.Exists(gate => gate.last_red_pass_time > 0))
        {
            IncClass.tipWin(Say.NoWayOutOfExile);
        }
        else if (!isOpen && MyArea != Common.mapAreaId)
        {
            if (RouteHere is not null)
            {
                AskToAttackGate();
            }
            else
            {
                IncClass.tipWin($"{IncClass.Inter(Say.AskAttackClosedGate)}\n{LinksToRoutes(Common.mapAreaId)}");
            }
        }
        else if (LeavesSafety(MyArea, Common.mapAreaId))
        {
            IncClass.tipTalkWin(Say.NoMoveAcrossSafeBorder);
        }
        else if (IncClass.MayMoveCity(Common.mapAreaId))
        {
            var order = new send_move_user_city_paymoney { map_area_id = Common.mapAreaId, x = moveX, y = moveY };
            IncClass.confirmWin(IncClass.Inter(Say.AskMoveCityToSystem), "@Move city", _ => Net.send(flight = order)).IsMoot = HasLeft();
        }
    }

    /// <summary>It may let the player pass before he has answered.</summary>
    private void AskToAttackGate()
    {
        var hasLeft = HasLeft();
        IncClass.confirmWin(IncClass.Inter(Say.AskAttackClosedGate), "@Attack", _ => changeWarToGate())
            .IsMoot = () => hasLeft() || IncClass.checkStarGateIsAllowPass(MyArea, Common.mapAreaId);
    }

    /// <summary>Attacks the stargate that blocks the route.</summary>
    private void changeWarToGate()
    {
        hideActBox();
        if (RouteHere is not { } route
            || Common.mapDataVo?.map_list.Find(thing => thing.sort_id == MapItemSort.StarGate && thing.id == route.Id) is not { } gate)
        {
            return;
        }

        var (area, x, y) = MyArea != Common.mapAreaId && route.PositionIn(MyArea) is var (ownX, ownY)
            ? (MyArea, ownX, ownY)
            : (gate.map_area_id, gate.x, gate.y);
        WarWin.Open(new(BattleType.Sigle, gate, IncClass.getUserName(gate.short_user_name))
        {
            Place = new(x, y), Area = area, BattleId = gate.battle_id,
        });
    }
}
