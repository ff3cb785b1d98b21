/*
 * Decides what the attack button does for the chosen thing or, without one, for open space.
 * sendCheckAttack handles the general obstacles and the recall of own fleets, then AttackByKind
 * picks a path by the kind and state of the target. Each path ends in a message, another window or
 * WarWin, which receives the details of the dispatch; only a recall sends an order from here,
 * after a confirmation. The methods read the player, the area and the target from Common, so
 * Common.nowMapItem has to be set before the command runs.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The attack button: it looks whether the target may be attacked, says why not, and otherwise prepares the dispatch.</summary>
public sealed partial class MapItemActBox
{
    private void sendCheckAttack()
    {
        Common.battleType = BattleType.None;
        var item = Common.nowMapItem;
        // Without a chosen thing the comparison is also true, so open space needs the permission
        // too; only small planets are exempt.
        if (item?._sortId != MapItemSort.SmallPlanet && !IncClass.checkIsAllowWar(MyArea, Common.mapAreaId))
        {
            return;
        }

        if (item is null)
        {
            TakeStand();
            return;
        }

        var record = item.dataVo;
        // The order matters: shield and shared name stop the attack before anything else, and an
        // own fleet that can be recalled never reaches the attack paths.
        if (CityShields.SecondsLeft(record) > 0)
        {
            IncClass.tipTextWin(Say.CityShielded);
        }
        else if (FindNameShared(record) is { } letter)
        {
            IncClass.tipWin(IncClass.Inter(Say.SameExileSign, letter));
        }
        else if (item.IsOwn && CanRecall(item))
        {
            AskToRecall(record);
        }
        else
        {
            AttackByKind(item, record);
        }
    }

    /// <summary>Calls an own fleet home, once the player has said yes.</summary>
    /// <param name="prefsName">Where the wish not to be asked again is kept; empty to offer none.</param>
    internal static void AskToRecall(proto_map_info fleet, string prefsName = "", Action? then = null)
    {
        // Built before the question is shown, so the answer applies to the fleet that was asked
        // about, whatever is chosen by then.
        var order = new send_re_call { is_index = IncClass.checkIsIndexArea(fleet.map_area_id), mission_id = fleet.id };
        var question = IncClass.Inter(fleet.state == ArmyState.Trading ? Say.AskCallTradeTripBack : Say.AskCallFleetBack);
        IncClass.confirmWin(
            question, "@Recall",
            _ =>
            {
                Net.send(order);
                then?.Invoke();
            },
            prefsName);
    }

    /// <summary>
    /// Either the state or the mission type is enough: a fleet on Battle_Walk can be recalled in
    /// any state.
    /// </summary>
    private static bool CanRecall(MapItem item) =>
        item._state is ArmyState.Stand or ArmyState.Move or ArmyState.AtkArmyTeam or ArmyState.Support or ArmyState.Trading
        || item._missionType is MissionType.Battle_Walk or MissionType.Battle_AtkStar;

    private void TakeStand()
    {
        WarWin.Open(new(BattleType.Stand, IncClass.Inter(Say.OpenSpace)) { Place = new(moveX, moveY), Area = Common.mapAreaId });
    }

    /// <summary>Exiles whose names have the same prefix are on one side and can't attack each other.</summary>
    internal static string? FindNameShared(proto_map_info record)
    {
        // Only the first character counts, and both names need at least two. In an index area,
        // Aron looking at the city of Alba gets "A", while Aron and Bela get null, which means
        // that nothing is shared.
        var (mine, theirs) = (Common.userVo.user_nickname, record.short_user_name.user_nickname);
        return record.sort_id == MapItemSort.City && IncClass.checkIsIndexArea(record.map_area_id)
            && mine.Length >= 2 && theirs.Length >= 2 && mine[0] == theirs[0] ? mine[..1] : null;
    }

    private void AttackByKind(MapItem item, proto_map_info record)
    {
        var isInBattle = record.battle_user_list.Exists(user => user.user_id == Common.userId);
        // The first matching case wins. A boss is handled before the Mine state is looked at, and
        // fleets and standing armies go to Intercept even while they are in a battle.
        switch (item._sortId)
        {
            case MapItemSort.SmallPlanet:
                Explore(item, record);
                break;
            case MapItemSort.Boss when record.battle_id > 0 && isInBattle:
                WatchBattle(item);
                break;
            case MapItemSort.Boss:
                Main.Open<BossWin>();
                break;
            case var _ when item._state == ArmyState.Mine:
                Main.Open<MineWin>();
                break;
            case MapItemSort.ArmyTeam or MapItemSort.StandArmy:
                Intercept(item, record);
                break;
            // A running battle is joined or watched rather than started anew; a league member
            // among its users is enough to count as one.
            case var _ when item._battleId >= 1 || record.battle_user_list.Exists(IsFellow):
                JoinBattle(item, isInBattle);
                break;
            default:
                AttackPlace(item, record);
                break;
        }
    }

    private static bool IsFellow(proto_user_ask_info user) =>
        user.short_guild_info.guild_id == Common.userVo.short_guild_info.guild_id;

    private static void Explore(MapItem item, proto_map_info record)
    {
        if (!IncClass.tipUnlockFun(FunId.isOpenStarExplore))
        {
            return;
        }

        // Only a loaded map that says it is locked leads to the travel window; with no map data
        // the dispatch opens.
        if (Common.mapDataVo is { is_unlock: false })
        {
            Main.Open<CivilizationTravelWin>().initData();
            return;
        }

        WarWin.Open(new(BattleType.Discover, record, item._name) { Place = item.Node.Position, LeastPower = record.power });
    }

    private static void Intercept(MapItem item, proto_map_info record)
    {
        // Only a fleet is tied to the system in view; a standing army passes without this check.
        if (item._sortId == MapItemSort.ArmyTeam && record.map_area_id != Common.mapAreaId)
        {
            IncClass.tipTextWin(Say.OutOfReach);
            return;
        }

        WarWin.Open(new(BattleType.None, record, item._name) { Place = item.Node.Position });
        if (item._sortId == MapItemSort.ArmyTeam)
        {
            IncClass.tipTalkWin(Say.ChooseInterceptors);
        }
    }

    private static void JoinBattle(MapItem item, bool isInBattle)
    {
        // A participant watches the battle. Others are told that a planet or gate is out of reach,
        // or see the list of those who fight elsewhere.
        if (isInBattle)
        {
            WatchBattle(item);
        }
        else if (item._sortId is MapItemSort.Planet or MapItemSort.StarGate)
        {
            IncClass.tipTalkWin(Say.OutOfReach);
        }
        else
        {
            IncClass.showMemberBoxWin(item._battleUserList);
        }
    }

    private void AttackPlace(MapItem item, proto_map_info record)
    {
        var league = Common.userVo.short_guild_info.guild_id;
        var isBody = item._sortId is MapItemSort.Planet or MapItemSort.StarGate;
        // The checks go from the general to the particular and the first hit ends them. The rally
        // comes last before Attack, so that a planet or gate in ReadyBattle gets support instead
        // of a separate attack.
        if (league == 0 && isBody)
        {
            IncClass.tipTalkWin(Say.OnlyLeaguesHoldThis);
        }
        else if (item.IsOwnLeague && item._sortId is not (MapItemSort.Planet or MapItemSort.ManorPortal))
        {
            // Planets and portals of the own league go on to the later checks; its other places,
            // stargates included, stop here.
            IncClass.tipTalkWin(Say.CannotAttackOwnLeague);
        }
        else if (Common.isSafeArea && (isBody || item._sortId == MapItemSort.City))
        {
            IncClass.tipTalkWin(Say.SafeZone);
        }
        else if (item._sortId == MapItemSort.StarGate && planet_line_config.GetObj((int)record.id).LeadsToSafety)
        {
            IncClass.tipTalkWin(Say.SafeZoneGate);
        }
        else if (isBody && record.state == ArmyState.ReadyBattle)
        {
            JoinRally(item, record, league);
        }
        else
        {
            Attack(item, record, league);
        }
    }

    private static void JoinRally(MapItem item, proto_map_info record, long league)
    {
        // Both sides of the rally may send support. If league 7 attacks league 9, members of 7 and
        // 9 get the dispatch window and a member of 8 is turned away.
        if (record.atk_guild_id != league && record.short_guild_info.guild_id != league)
        {
            IncClass.tipTextWin(Say.OtherLeagueRallies);
            return;
        }

        WarWin.Open(new(BattleType.SupportBattle, record, item._name) { Place = item.Node.Position, MissionId = record.mission_id });
    }

    private void Attack(MapItem item, proto_map_info record, long league)
    {
        var area = record.map_area_id;
        // What is left of the truce, positive while it lasts: an end at 1000 and a server time of
        // 940 leave 60.
        var truce = record.last_end_time - Common.userVo.system_time;
        if (record.state == ArmyState.StopBattle && truce > 0 && item._sortId is MapItemSort.Planet or MapItemSort.StarGate)
        {
            if (!item.IsOwnLeague)
            {
                IncClass.tipWin(IncClass.Inter(Say.TruceFor, IncClass.secondToTime(truce)));
                return;
            }
        }
        else if (record.sort_id == MapItemSort.Planet && !MayAttackPlanet(item, record, league))
        {
            // MayAttackPlanet has already told the player why.
            return;
        }
        else if (record.sort_id == MapItemSort.StarGate)
        {
            var route = planet_line_config.GetObj((int)record.id);
            // Refused only if all three hold. A gate whose holder has an id below NpcLeagueId is
            // open to every league, as is one that lists the player's league.
            if (!item.IsOwnLeague && record.short_guild_info.guild_id >= Common.NpcLeagueId && !record.guild_id_list.Contains(league))
            {
                IncClass.tipWin(IncClass.Inter(Say.TakePlanetFirst, LinksToPlanets(route)));
                return;
            }

            // A gate stands in two systems, so the side of the own city is taken. For a route from
            // 3 to 8, a city in 8 gives 8; any other place gives 3.
            area = MyArea == route.ToAreaId ? route.ToAreaId : route.FromAreaId;
        }

        WarWin.Open(new(BattleType.Sigle, record, item._name) { Place = item.Node.Position, Area = area, BattleId = item._battleId });
    }

    /// <summary>Planets of the camps can't be attacked; others only by leagues that hold a route to them.</summary>
    private static bool MayAttackPlanet(MapItem item, proto_map_info record, long league)
    {
        var planet = planet_config.GetObj((int)record.id);
        // BarToWar is itself the number of the text that gives the reason, and zero or less means
        // no bar.
        if (planet.BarToWar > 0)
        {
            IncClass.tipWin(planet.BarToWar);
            return false;
        }

        if (!item.IsOwnLeague && !record.guild_id_list.Contains(league))
        {
            IncClass.tipWin(IncClass.Inter(Say.TakeGateFirst, LinksToRoutes(planet.Map_Area_Id)));
            return false;
        }

        return true;
    }

    /// <summary>
    /// Gives a line for each end of the route that has a planet and is not a camp's system, so the
    /// result may be empty.
    /// </summary>
    internal static string LinksToPlanets(planet_line_config route)
    {
        var links = "";
        foreach (int area in (ReadOnlySpan<int>)[route.FromAreaId, route.ToAreaId])
        {
            if (AreaSortOf(area) != AreaSort.Camp && planet_config.OfArea(area) is { } planet)
            {
                links += Link(MapItemSort.Planet, planet.Id, $"{map_area_config.GetObj(area).Name} - [{planet.Name}]");
            }
        }

        return links;
    }
}
