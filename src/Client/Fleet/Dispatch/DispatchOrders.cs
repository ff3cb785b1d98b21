/*
 * Turns the player's choice and the target held in Common into an action that sends the fitting
 * request. Make goes by battleType first; a type without a case of its own goes to ByTarget, which
 * goes by battleMapSortId. Common.SetTarget must therefore have run before, as the target's values
 * are read while the request is built and not when it is sent. The helpers at the end copy a
 * growing share of the choice: Ships, Team, Boosted and Trip each build on the one before, and
 * Attack and Rally both extend Trip. Where nothing fits, the action does nothing.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The one request that sends a fleet, by the kind of battle or else by the kind of target.</summary>
internal static class DispatchOrders
{
    /// <summary>
    /// Follows battleAreaId, which TakeRoadTo can change, so a road has to be taken before Make is
    /// called. The order for BaseBattle uses Common.isIndex instead.
    /// </summary>
    private static bool IsIndex => IncClass.checkIsIndexArea(Common.battleAreaId);

    /// <summary>
    /// Made before the player is asked anything, from what he sees then: what comes in meanwhile must not change what he says yes to.
    /// </summary>
    /// <param name="chosen">All that the player has chosen; each request carries only its share of it.</param>
    /// <returns>Sends the request.</returns>
    public static Action Make(proto_team_atk chosen) => Common.battleType switch
    {
        BattleType.SupportBegin when Common.battleMapSortId == MapItemSort.City =>
            Order(new send_team_atk_set { atk_info = Rally(chosen, 0) }),
        BattleType.SupportBegin => Order(new send_team_atk_map_goods
        {
            atk_info = Rally(chosen, Common.battleMapSortId is MapItemSort.Planet or MapItemSort.StarGate ? 0 : Common.battleMinePosition),
        }),
        BattleType.SupportBattle => Order(new send_team_atk_set_walk { atk_info = Trip(chosen, Common.missionId) }),
        BattleType.Stand => Order(new send_team_garrison
        {
            is_index = IsIndex, atk_info = Trip(chosen, Common.battleMoveX, Common.battleMoveY),
        }),
        BattleType.AttackLocation => Order(new send_team_garrison
        {
            is_index = IsIndex, atk_info = Trip(chosen, Common.battleMoveX, Common.battleMoveY, Common.battleTreasureId),
        }),
        BattleType.Trading => Order(new send_team_atk_cargo { atk_info = Trip(chosen, Common.battleMapId, Common.battleTradingGoodsId) }),
        BattleType.Discover => Order(new send_team_begin_explore { atk_info = Trip(chosen, Common.battleMapId) }),
        BattleType.LeagueBusiness => Order(new send_planet_acc_task
        {
            map_goods_id = Common.battleMapId, posi = Common.battleTaskId, atk_info = Trip(chosen, 0),
        }),
        BattleType.March => Order(new send_team_atk_expedition
        {
            atk_info = Team(chosen, Common.battleMarchPosition, AutoBattle.Expedition.Stored),
        }),
        BattleType.Raid => ToRaid(chosen),
        BattleType.Challenge => Order(new send_team_atk_famous { atk_info = Boosted(chosen, Common.battleChallengeId) }),
        BattleType.Story => Order(new send_team_atk_chapte
        {
            atk_info = Common.battleStoryIsHard
                ? Team(chosen, Common.battleStoryId, 1, AutoBattle.Story.Stored)
                : Team(chosen, Common.battleStoryId),
        }),
        BattleType.ArenaSet => Order(new send_set_arena_server_team
        {
            type = Common.battleArenaType, team_info = Ships(chosen, Common.battleArenaIntervalId),
        }),
        BattleType.BaseBattle => Order(new send_team_atk_battle_fort
        {
            is_index = Common.isIndex, atk_info = Boosted(chosen, Common.battleBaseId),
        }),
        BattleType.LeagueBase => Order(new send_atk_guild_battle_fort { atk_info = Boosted(chosen, Common.battleLeagueBaseId) }),
        BattleType.CityDef => Order(new send_set_city_def { team_info = Ships(chosen) }),
        BattleType.Sneak => Order(new send_edit_convey_team { atk_info = Ships(chosen) }),
        BattleType.RaidTeam => Order(new send_create_room { fb_id = Common.raidId, atk_info = Ships(chosen) }),
        BattleType.RaidTeamEdit when Windows.IsOpen(WinName.RaidRoomWin) =>
            Order(new send_set_user_room_team { fb_id = Common.raidId, room_id = Common.roomId, atk_info = Ships(chosen) }),
        BattleType.RaidTeamEdit => () => { },
        _ => ByTarget(chosen),
    };

    /// <summary>Sends a request when it is called, and not before.</summary>
    public static Action Order<T>(T request)
        where T : IMessage => () => Net.send(request);

    /// <summary>
    /// Reached from Make for battle types that it does not name. The range from Event to
    /// ManorPortal includes both ends, so a sort numbered between them is sent as map goods without
    /// further change here. A sort that is not listed yields an action that sends nothing.
    /// </summary>
    private static Action ByTarget(proto_team_atk chosen) => Common.battleMapSortId switch
    {
        MapItemSort.City => Order(new send_team_atk_city { is_index = IsIndex, atk_info = Trip(chosen, Common.battleMapId) }),
        MapItemSort.Battle => Order(new send_team_add_battle { atk_info = Attack(chosen, Common.battleId) }),
        MapItemSort.ArmyTeam or MapItemSort.StandArmy =>
            Order(new send_team_atk_head_off { is_index = IsIndex, atk_info = Attack(chosen, Common.battleMapId) }),
        MapItemSort.NPC or MapItemSort.Metal or MapItemSort.Particle or MapItemSort.Money or MapItemSort.Planet or MapItemSort.StarGate
            or MapItemSort.Boss or MapItemSort.Box or (>= MapItemSort.Event and <= MapItemSort.ManorPortal) =>
            Order(new send_team_atk_map_goods
            {
                is_index = IsIndex, atk_info = Attack(chosen, Common.battleMapId, Common.battleMinePosition),
            }),
        _ => () => { },
    };

    /// <summary>A player who watches the battle does not come back to the list of raids.</summary>
    private static Action ToRaid(proto_team_atk chosen)
    {
        // Read once, so that the flag in the request and the decision to close the window agree
        // even if the player switches it before the order goes out.
        var auto = AutoBattle.Raid(Common.raidTypeId).Stored;
        var order = new send_team_atk_fb { atk_info = Team(chosen, Common.raidTypeId, Common.nowCHooseRaidHard, auto) };
        return () =>
        {
            // Checked when the action runs, not when it is made: if the raid window has been
            // closed by then, nothing is sent.
            if (!Windows.IsOpen(WinName.RaidWin))
            {
                return;
            }

            Net.send(order);
            // With automatic battle on, the window stays open; at 0 it closes once the request is
            // out.
            if (auto == 0)
            {
                Windows.Close(WinName.RaidWin);
            }
        };
    }

    /// <summary>
    /// The least that a request carries: formation, captains and one number. Fields not set here or
    /// in a later helper keep their defaults, so a request that needs more of the choice must use a
    /// helper that copies it.
    /// </summary>
    private static proto_team_atk Ships(proto_team_atk chosen, long one2 = 0) =>
        new() { formation_id = chosen.formation_id, hero_id_list = chosen.hero_id_list, one2 = one2 };

    /// <summary>
    /// Adds the team and two more numbers, whose sense depends on the request. An expedition puts
    /// the automatic flag in one3; a raid and a hard story put the difficulty in one3 and the flag
    /// in one4. A story that is not hard leaves both at 0.
    /// </summary>
    private static proto_team_atk Team(proto_team_atk chosen, long one2, int one3 = 0, int one4 = 0)
    {
        var order = Ships(chosen, one2);
        order.team_id = chosen.team_id;
        order.one3 = one3;
        order.one4 = one4;
        return order;
    }

    /// <summary>
    /// Adds the item the player has chosen. Challenges and attacks on forts use it directly, as
    /// they carry no route.
    /// </summary>
    private static proto_team_atk Boosted(proto_team_atk chosen, long one2, int one3 = 0, int one4 = 0)
    {
        var order = Team(chosen, one2, one3, one4);
        order.item_id = chosen.item_id;
        return order;
    }

    /// <summary>
    /// Adds the areas of the route. For Stand and AttackLocation the first two numbers are a point:
    /// a move to 120, 45 gives one2 = 120 and one3 = 45, and AttackLocation adds the treasure's id
    /// as one4.
    /// </summary>
    private static proto_team_atk Trip(proto_team_atk chosen, long one2, int one3 = 0, int one4 = 0)
    {
        var order = Boosted(chosen, one2, one3, one4);
        order.map_area_id = chosen.map_area_id;
        order.to_map_area_id_list = chosen.to_map_area_id_list;
        return order;
    }

    /// <summary>
    /// Adds the wish to stay as a garrison. Only orders for map goods pass one3, the position in
    /// the mine; for battles and armies it stays 0.
    /// </summary>
    private static proto_team_atk Attack(proto_team_atk chosen, long target, int one3 = 0)
    {
        var order = Trip(chosen, target, one3);
        order.is_garrison = chosen.is_garrison;
        return order;
    }

    /// <summary>
    /// Adds set_index, and takes the target from battleMapId itself. Make passes 0 as one3 for a
    /// city, planet or star gate, and the position in the mine for other targets. is_garrison is
    /// not copied, so a choice to stay has no effect on a rally.
    /// </summary>
    private static proto_team_atk Rally(proto_team_atk chosen, int one3)
    {
        var order = Trip(chosen, Common.battleMapId, one3);
        order.set_index = chosen.set_index;
        return order;
    }
}
