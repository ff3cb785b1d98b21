/*
 * Compares what the client's windows, map and overlay hold with the server's state at the same
 * moment. Most rules read the client's shared objects, look up the same thing on the server and
 * yield a text where the two differ. A window that is not there gives no rows and so no complaint.
 * Only The_map_says_what_is keeps something between looks, the ids in excused.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What open windows say is what the server would answer now.</summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Ids of things that differed while isArranged was set. An id stays until the shown record and
    /// the true one agree again; from then on a new difference is reported.
    /// </summary>
    private readonly HashSet<long> excused = [];

    /// <summary>
    /// Rows whose captain the hangar does not know are passed over; only the state of known ones is
    /// compared.
    /// </summary>
    [Complaint("My captain is free, and the window still calls him busy, or the other way round")]
    private static IEnumerable<string> Captains_are_shown_as_they_are(Player me) =>
        from row in HeroWin.Instance?.heroItemVos ?? []
        let captain = me.Get<Hangar>().FindCaptain(row._id)
        where captain is not null && me.Get<Hangar>().StateOf(captain) != row.dataVo.state
        select $"Captain {row._id} is in state {me.Get<Hangar>().StateOf(captain)} and shown in {row.dataVo.state}";

    /// <summary>
    /// Plates that are hidden or have no id, tower places and gates are left out, and so is a plate
    /// whose building is not in the city's list.
    /// </summary>
    [Complaint("A building has another level than its plate says", Patience = 5)]
    private static IEnumerable<string> Buildings_are_shown_at_their_level(Player me) =>
        from shown in Common.allBuildItemVos
        where shown is { IsShown: true, id: > 0, IsTowerPlace: false, IsGate: false }
        let building = me.Get<CityState>().Buildings.Find(building => building.Id == shown.buildId)
        where building is not null && building.Level != shown.lv
        select $"{shown.buildName} has level {building.Level} and is shown at {shown.lv}";

    /// <summary>At their best: how damaged they are is told apart.</summary>
    [Complaint("One window gives my ship another power than the next", Patience = 5)]
    private static IEnumerable<string> Ships_are_shown_with_their_power(Player me) =>
        from shown in ShownShips()
        let ship = me.Get<Hangar>().Ships.Find(ship => ship.Id == shown.Ship?.user_rig_id)
        where ship is not null && shown.Ship?.base_info is { } numbers && numbers.power != Fleets.StatsOf(me, ship).Power
        select $"Ship {ship.Id} has a power of {Fleets.StatsOf(me, ship).Power}, and {shown.Window} says {shown.Ship!.base_info!.power}";

    [Complaint("Two windows say different things of the same ship, captain or place", Patience = 5)]
    private static IEnumerable<string> Windows_agree(Player me) => ShownRecords.Contradictions();

    [Complaint("Enemies come for my city, and the screen does not say so, or says so when nobody comes", Patience = 5)]
    private static IEnumerable<string> A_danger_stays_in_sight(Player me)
    {
        // No point with this id means that nobody comes, the same as a count of 0.
        var count = me.Get<RedPointState>().Shown.Find(point => point.id == RedPointId.Attackers)?.num ?? 0;
        // The comparison with 0 binds first, so the warning must be on exactly when the count is
        // positive. A warning with a count of 0 is reported, as is a count of 2 without one.
        return SysWin.Instance is not { IsShown: true } overlay || overlay.WarnsOfAttackers == count > 0
            ? [] : [$"{count} are bound for the city"];
    }

    [Complaint("The league's window lists somebody who has left, or misses somebody", Patience = 5)]
    private static IEnumerable<string> Members_are_listed(Player me)
    {
        if (LeagueWin.Instance?.myLeagueInfoVo is not { } shown || me.World.Module<Leagues>().Of(me) is not { } league)
        {
            return [];
        }

        var members = me.World.Module<Leagues>().MembersOf(league).Select(member => member.Id).ToHashSet();
        // Leaves the ids that are on one side only. With members 1, 2, 3 and a list of 2, 3, 4, it
        // leaves 1, who is missing, and 4, who has left. The message does not tell which case it
        // is.
        members.SymmetricExceptWith(shown.member_list.Select(member => member.user_id));
        return members.Select(member => $"Member {member} of {league.Name}");
    }

    /// <summary>The map takes in one thing in a frame, the nearest to the view first.</summary>
    [Complaint("The map shows a fleet of mine that is gone, or hides one that is there", Patience = 5)]
    private static IEnumerable<string> My_fleets_are_shown_where_they_are(Player me)
    {
        // A map that holds nothing at all is passed over, or each fleet of the player in this
        // system would count as hidden.
        if (Map.Instance is not { IsShown: true } || Common.allMapItemVos.Count == 0)
        {
            return [];
        }

        var there = me.World.Module<StarSystems>().Of(Common.mapAreaId)
            .Where(thing => thing.OwnerId == me.Id && MapItemSort.IsFleet(thing.Sort)).Select(thing => thing.Id).ToHashSet();
        // Takes away the fleets that both sides know. What is left is either on the server and not
        // shown, or shown and no longer on the server.
        there.SymmetricExceptWith(Common.allMapItemVos
            .Where(item => item.IsOwn && MapItemSort.IsFleet((short)item._sortId)).Select(item => item.dataVo.id));
        // The server decides which case it is: a fleet that it still finds on the map is hidden,
        // any other is gone. The details of the way and the clock help to tell a late message from
        // a lost one.
        return there.Select(id => me.World.Module<FleetFinder>().OnMap(me, id) is { } fleet
            ? $"Fleet {id} in state {fleet.Fleet?.State} at {fleet.X}, {fleet.Y} of system {fleet.Area} is hidden; on its way to "
                + $"{fleet.Way?.TargetId} until {fleet.Way?.Ends}, and the game's clock says {Common.userVo.system_time}"
            : $"Fleet {id} is gone");
    }

    /// <summary>On the map and in the lists that are made of it. What a test has arranged is excused until the map is told of it.</summary>
    [Complaint("The map shows something otherwise than it is", Patience = 5)]
    private IEnumerable<string> The_map_says_what_is(Player me)
    {
        var systems = me.World.Module<StarSystems>();
        // The records are compared only while the server counts the player as watching this
        // system.
        if (Map.Instance is not { IsShown: true } || !systems.IsWatching(me, Common.mapAreaId))
        {
            yield break;
        }

        // Rows of the near list are added to the things on the map, so one thing may be compared
        // twice and reported from both.
        var shown = Common.allMapItemVos.Select(item => item.dataVo)
            .Concat(NearMapWin.Instance?.Node.AllBelow<ItemNearMapWinNearList>().Select(row => row.dataVo) ?? []);
        foreach (var record in shown)
        {
            // Things that the server no longer has are skipped, as there is no truth to compare
            // them with.
            if (systems.Find(Common.mapAreaId, record.id, record.sort_id) is not { } thing)
            {
                continue;
            }

            var truth = me.World.Module<MapRecords>().Of(me, thing);
            // Both sides go through FactsOf, and tuples compare by value, so one differing fact is
            // enough.
            var (said, isSo) = (FactsOf(record), FactsOf(truth));
            if (said == isSo)
            {
                excused.Remove(thing.Id);
            }
            else if (isArranged)
            {
                // If a test raises a level from 3 to 5 while the map shows 3, the thing is excused
                // here. It stays so at later looks, until the map shows 5 and the first branch
                // removes it.
                excused.Add(thing.Id);
            }
            else if (!excused.Contains(thing.Id))
            {
                yield return $"Thing {thing.Id} of sort {thing.Sort} is {isSo}, and shown as {said}";
            }
        }

        // The window on one's own city notes its strength, which the map never tells.
        (int Level, int Power, long Owner, long League, sbyte State) FactsOf(proto_map_info thing) =>
            (thing.lv, thing.sort_id == MapItemSort.City && thing.user_id == me.Id ? 0 : thing.power, thing.user_id,
                thing.short_guild_info.guild_id, thing.state);
    }

    /// <summary>
    /// A user id of 0 marks the fleets that no player owns; for those the name must not be empty.
    /// </summary>
    [Complaint("Outlaws fly past, and the map does not say who they are")]
    private static IEnumerable<string> Fleets_of_the_computer_have_names(Player me) =>
        from item in Map.Instance is { IsShown: true } ? Common.allMapItemVos : []
        where MapItemSort.IsFleet(item._sortId) && item._userId == 0 && item._userName.Length == 0
        select $"Fleet {item._id} has no name";

    [Complaint("I send help, and the window calls my friends the enemy")]
    private static IEnumerable<string> Friends_are_no_enemies(Player me)
    {
        // A league id of 0 means no league. Without the test for a positive id, two commanders
        // without a league would pass for friends.
        var isFriend = Common.battleTUserId == me.Id
            || (Common.battleTLeagueId > 0 && Common.battleTLeagueId == me.Info.short_guild_info.guild_id);
        // Needs the open window and a positive power of the target; without either, nothing is
        // reported, friend or not.
        if (Windows.IsOpen(WinName.WarWin) && Common.battleTargetPower > 0 && isFriend)
        {
            yield return $"{Common.battleTUserName} with a power of {Common.battleTargetPower}";
        }
    }

    /// <summary>What a battle has interrupted waits hidden, but only until it is over.</summary>
    [Complaint("The window that I had open is gone, and its button does nothing", Patience = 5)]
    private static IEnumerable<string> No_window_stays_hidden(Player me) =>
        from child in GameDriver.Main.Node.Children
        where child.Get<BaseUI>() is { IsShown: false } && Windows.IsOpen(child.Name) && IncClass.BelongsToFeature(child.Name)
            && !IncClass.isShown(WinName.Battle) && !IncClass.isShown(WinName.StrongerWin) && !IncClass.isShown(nameof(LoadingWin))
        select child.Name;

    /// <summary>
    /// Each ship carries the name of its window for the message. A captain's row may have no ship;
    /// the null finds no match in the hangar, and Ships_are_shown_with_their_power drops it.
    /// </summary>
    private static IEnumerable<(string Window, proto_rig_info? Ship)> ShownShips() =>
        (HeroWin.Instance?.heroItemVos ?? []).Select(row => (WinName.HeroWin, row.dataVo.user_rig_info))
            .Concat((StrengthenWin.Instance?.Node.AllBelow<ItemRigStrengthenList>() ?? [])
                .Select(row => (WinName.StrengthenWin, (proto_rig_info?)row.dataVo)));
}
