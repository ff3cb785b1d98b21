using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The one request that sends a fleet, by the kind of battle or else by the kind of target.</summary>
internal static class DispatchOrders
{
    private static bool IsIndex => IncClass.checkIsIndexArea(Common.battleAreaId);

    /// <param name="chosen">All that the player has chosen; each request carries only its share of it.</param>
    public static void Send(proto_team_atk chosen)
    {
        switch (Common.battleType)
        {
            case BattleType.SupportBegin when Common.battleMapSortId == MapItemSort.City:
                Net.send(new send_team_atk_set { atk_info = Rally(chosen, 0) });
                break;
            case BattleType.SupportBegin:
                var isBody = Common.battleMapSortId is MapItemSort.Planet or MapItemSort.StarGate;
                Net.send(new send_team_atk_map_goods { atk_info = Rally(chosen, isBody ? 0 : Common.battleMinePosition) });
                break;
            case BattleType.SupportBattle:
                Net.send(new send_team_atk_set_walk { atk_info = Trip(chosen, Common.missionId) });
                break;
            case BattleType.Stand or BattleType.AttackLocation:
                var treasure = Common.battleType == BattleType.Stand ? 0 : Common.battleTreasureId;
                Net.send(new send_team_garrison
                {
                    is_index = IsIndex, atk_info = Trip(chosen, Common.battleMoveX, Common.battleMoveY, treasure),
                });
                break;
            case BattleType.Trading:
                Net.send(new send_team_atk_cargo { atk_info = Trip(chosen, Common.battleMapId, Common.battleTradingGoodsId) });
                break;
            case BattleType.Discover:
                Net.send(new send_team_begin_explore { atk_info = Trip(chosen, Common.battleMapId) });
                break;
            case BattleType.LeagueBusiness:
                Net.send(new send_planet_acc_task
                {
                    map_goods_id = Common.battleMapId, posi = Common.battleTaskId, atk_info = Trip(chosen, 0),
                });
                break;
            case BattleType.March:
                Net.send(new send_team_atk_expedition
                {
                    atk_info = Team(chosen, Common.battleMarchPosition, AutoBattle.Expedition.Stored),
                });
                break;
            case BattleType.Raid:
                SendToRaid(chosen);
                break;
            case BattleType.Challenge:
                Net.send(new send_team_atk_famous { atk_info = Boosted(chosen, Common.battleChallengeId) });
                break;
            case BattleType.Story:
                var (hard, auto) = Common.battleStoryIsHard ? (1, AutoBattle.Story.Stored) : (0, 0);
                Net.send(new send_team_atk_chapte { atk_info = Team(chosen, Common.battleStoryId, hard, auto) });
                break;
            case BattleType.ArenaSet:
                Net.send(new send_set_arena_server_team
                {
                    type = Common.battleArenaType, team_info = Ships(chosen, Common.battleArenaIntervalId),
                });
                break;
            case BattleType.BaseBattle:
                Net.send(new send_team_atk_battle_fort { is_index = Common.isIndex, atk_info = Boosted(chosen, Common.battleBaseId) });
                break;
            case BattleType.LeagueBase:
                Net.send(new send_atk_guild_battle_fort { atk_info = Boosted(chosen, Common.battleLeagueBaseId) });
                break;
            case BattleType.CityDef:
                Net.send(new send_set_city_def { team_info = Ships(chosen) });
                break;
            case BattleType.Sneak:
                Net.send(new send_edit_convey_team { atk_info = Ships(chosen) });
                break;
            case BattleType.RaidTeam:
                Net.send(new send_create_room { fb_id = Common.raidId, atk_info = Ships(chosen) });
                break;
            case BattleType.RaidTeamEdit when Windows.IsOpen(WinName.RaidRoomWin):
                Net.send(new send_set_user_room_team { fb_id = Common.raidId, room_id = Common.roomId, atk_info = Ships(chosen) });
                break;
            case BattleType.RaidTeamEdit:
                break;
            default:
                SendByTarget(chosen);
                break;
        }
    }

    private static void SendByTarget(proto_team_atk chosen)
    {
        switch (Common.battleMapSortId)
        {
            case MapItemSort.City:
                Net.send(new send_team_atk_city { is_index = IsIndex, atk_info = Trip(chosen, Common.battleMapId) });
                break;
            case MapItemSort.Battle:
                Net.send(new send_team_add_battle { atk_info = Attack(chosen, Common.battleId) });
                break;
            case MapItemSort.ArmyTeam or MapItemSort.StandArmy:
                Net.send(new send_team_atk_head_off { is_index = IsIndex, atk_info = Attack(chosen, Common.battleMapId) });
                break;
            case MapItemSort.NPC or MapItemSort.Metal or MapItemSort.Particle or MapItemSort.Money or MapItemSort.Planet
                or MapItemSort.StarGate or MapItemSort.Boss or MapItemSort.Box or (>= MapItemSort.Event and <= MapItemSort.ManorPortal):
                Net.send(new send_team_atk_map_goods
                {
                    is_index = IsIndex, atk_info = Attack(chosen, Common.battleMapId, Common.battleMinePosition),
                });
                break;
        }
    }

    /// <summary>A player who watches the battle does not come back to the list of raids.</summary>
    private static void SendToRaid(proto_team_atk chosen)
    {
        if (!Windows.IsOpen(WinName.RaidWin))
        {
            return;
        }

        var auto = AutoBattle.Raid(Common.raidTypeId).Stored;
        Net.send(new send_team_atk_fb { atk_info = Team(chosen, Common.raidTypeId, Common.nowCHooseRaidHard, auto) });
        if (auto == 0)
        {
            Windows.Close(WinName.RaidWin);
        }
    }

    private static proto_team_atk Ships(proto_team_atk chosen, long one2 = 0) =>
        new() { formation_id = chosen.formation_id, hero_id_list = chosen.hero_id_list, one2 = one2 };

    private static proto_team_atk Team(proto_team_atk chosen, long one2, int one3 = 0, int one4 = 0)
    {
        var order = Ships(chosen, one2);
        order.team_id = chosen.team_id;
        order.one3 = one3;
        order.one4 = one4;
        return order;
    }

    private static proto_team_atk Boosted(proto_team_atk chosen, long one2, int one3 = 0, int one4 = 0)
    {
        var order = Team(chosen, one2, one3, one4);
        order.item_id = chosen.item_id;
        return order;
    }

    private static proto_team_atk Trip(proto_team_atk chosen, long one2, int one3 = 0, int one4 = 0)
    {
        var order = Boosted(chosen, one2, one3, one4);
        order.map_area_id = chosen.map_area_id;
        order.to_map_area_id_list = chosen.to_map_area_id_list;
        return order;
    }

    private static proto_team_atk Attack(proto_team_atk chosen, long target, int one3 = 0)
    {
        var order = Trip(chosen, target, one3);
        order.is_garrison = chosen.is_garrison;
        return order;
    }

    private static proto_team_atk Rally(proto_team_atk chosen, int one3)
    {
        var order = Trip(chosen, Common.battleMapId, one3);
        order.set_index = chosen.set_index;
        return order;
    }
}
