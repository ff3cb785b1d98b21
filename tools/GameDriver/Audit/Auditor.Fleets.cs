/*
 * These rules compare the server's own records of fleets, captains, ships, names and posts with
 * each other, without looking at the screen. Each yields one text for each contradiction, and
 * nothing when all is well. Some look at the given player only and others at everybody in the
 * world, so a complaint may concern another commander than the one who plays.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>Fleets, captains and ships.</summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Captains are counted over all fleets of one player. A count of 2 means that he is listed
    /// twice; a count of 1 in the message means that the hangar does not know him or that he has no
    /// ship.
    /// </summary>
    [Complaint("My captain is with two fleets at once, or with one that he has no ship for")]
    private static IEnumerable<string> Each_captain_is_in_one_place(Player me) =>
        from player in me.World.Everybody
        let hangar = player.Get<Hangar>()
        from same in hangar.Fleets.SelectMany(fleet => fleet.Captains).CountBy(id => id)
        where same.Value > 1 || hangar.FindCaptain(same.Key) is not { } captain || hangar.ShipOf(captain) is null
        select $"Captain {same.Key} of {player.Info.my_user_name} is in {same.Value} fleets";

    /// <summary>
    /// Captains with no positive ShipId are left out first, or those without a ship would be
    /// grouped as the crew of one ship.
    /// </summary>
    [Complaint("Two captains command one ship")]
    private static IEnumerable<string> Each_ship_has_one_captain(Player me) =>
        from captain in me.Get<Hangar>().Captains
        where captain.ShipId > 0
        group captain by captain.ShipId into crew
        where crew.Count() > 1
        select $"Ship {crew.Key} has {crew.Count()} captains";

    /// <summary>
    /// Each module that hosts the fleet counts as one place, and the map as one more: a fleet in
    /// one host and on the map is in 2. A count of 0 passes here, as Each_fleet_is_somewhere looks
    /// for lost fleets.
    /// </summary>
    [Complaint("My fleet is in two places at once")]
    private static IEnumerable<string> No_fleet_is_in_two_places(Player me) =>
        from fleet in me.Get<Hangar>().Fleets
        let places = me.World.Modules.OfType<IFleetHost>().Count(host => host.HasFleet(me, fleet))
            + (me.World.Module<FleetFinder>().OnMap(me, fleet.Id) is null ? 0 : 1)
        where places > 1
        select $"Fleet {fleet.Id} is in {places} places";

    [Complaint("My fleet has vanished, and its captains stay busy for ever")]
    private static IEnumerable<string> Each_fleet_is_somewhere(Player me) =>
        from player in me.World.Everybody
        from fleet in player.Get<Hangar>().Fleets
        where me.World.Module<FleetFinder>().WhereIs(player, fleet).IsLost
        select $"Fleet {fleet.Id} of {player.Info.my_user_name} in state {fleet.State} with {fleet.Journey}";

    /// <summary>
    /// Asks the handler that serves the mission list, so what is tested is the answer itself. An
    /// entry that does not bear the player's id counts as not listed. The handler must return at
    /// least one entry, since the first is read without a check.
    /// </summary>
    [Complaint("My captains are out, and the list of my fleets does not say where")]
    private static IEnumerable<string> Each_fleet_that_is_out_is_listed(Player me) =>
        from fleet in me.Get<Hangar>().Fleets
        where fleet.CaptainState != HeroState.Free
        let listed = me.World.Module<Missions>().Handle(me, new send_ref_mission_list { mission_id = fleet.Id }).mission_list[0]
        where listed.user_id != me.Id
        select $"Fleet {fleet.Id} in state {fleet.State}";

    /// <summary>
    /// Fleets are grouped by owner and id together. One is reported if it stands there twice, if
    /// its owner is not found, or if his hangar has no such fleet. Things without a positive owner
    /// id are left out.
    /// </summary>
    [Complaint("A fleet hangs on the map that nobody can command")]
    private static IEnumerable<string> Each_fleet_on_the_map_has_an_owner(Player me) =>
        from thing in me.World.Module<StarSystems>().Things
        where MapItemSort.IsFleet(thing.Sort) && thing.OwnerId > 0
        group thing by (thing.OwnerId, thing.Id) into same
        where same.Count() > 1 || me.World.Find(same.Key.OwnerId)?.Get<Hangar>().FindFleet(same.Key.Id) is null
        select $"Fleet {same.Key.Id} of {same.Key.OwnerId} is there {same.Count()} times";

    [Complaint("No fleet waits beside my city, though a captain is free and has a ship")]
    private static IEnumerable<string> A_free_captain_means_a_guard(Player me)
    {
        var hangar = me.Get<Hangar>();
        var guards = hangar.Fleets.Count(fleet => fleet is { IsGuard: true, CaptainState: HeroState.Free });
        var free = hangar.Captains.Count(captain => hangar.StateOf(captain) == HeroState.Free && hangar.ShipOf(captain) is not null);
        // One guard is due as soon as one captain is free, however many there are: 3 free captains
        // need 1 guard, and none need 0. A second guard is therefore reported as well as a missing
        // one.
        if (guards != Math.Min(free, 1))
        {
            yield return $"{guards} fleets for {free} free captains";
        }
    }

    /// <summary>
    /// The words "captain" and "core" keep equal ids of the two kinds apart. Counting is done for
    /// each player, so two players may have the same captain.
    /// </summary>
    [Complaint("One of a kind, and somebody has two")]
    private static IEnumerable<string> Nobody_exists_twice(Player me) =>
        from player in me.World.Everybody
        let hangar = player.Get<Hangar>()
        from same in hangar.Captains.CountBy(captain => $"captain {captain.HeroId}").Concat(hangar.Cores.CountBy(core => $"core {core.Id}"))
        where same.Value > 1
        select $"{player.Info.my_user_name} has {same.Value} times the {same.Key}";

    [Complaint("Somebody else bears my name, or that of my league")]
    private static IEnumerable<string> Names_are_borne_once(Player me)
    {
        var leagues = me.World.Module<Leagues>().All;
        // The prefixes let a commander and a league share a name. Empty league codes are left out,
        // or all leagues without one would seem to share it.
        return from same in me.World.Everybody.CountBy(player => $"commander {player.Info.my_user_name}")
                .Concat(leagues.CountBy(league => $"league {league.Name}"))
                .Concat(leagues.Where(league => league.CodeName.Length > 0).CountBy(league => $"league code {league.CodeName}"))
                .Concat(leagues.CountBy(league => $"league emblem {league.Icon}"))
            where same.Value > 1
            select $"{same.Value} times the {same.Key}";
    }

    /// <summary>
    /// Holdings are counted over all leagues together. A lord of 0 is no player, so such places are
    /// not added up as his.
    /// </summary>
    [Complaint("Somebody is the lord of two places")]
    private static IEnumerable<string> Nobody_is_lord_twice(Player me) =>
        from lord in me.World.Module<Leagues>().All.SelectMany(league => league.Holdings).CountBy(holding => holding.Lord)
        where lord is { Key: > 0, Value: > 1 }
        select $"Player {lord.Key} is the lord of {lord.Value}";

    /// <summary>
    /// The head's limit is fixed at 1; that of other posts comes from the table and grows or
    /// shrinks with the league's level. A post that nobody holds is not counted at all.
    /// </summary>
    [Complaint("Our league has two heads, or more officers than seats")]
    private static IEnumerable<string> Nobody_shares_a_post(Player me) =>
        from league in me.World.Module<Leagues>().All
        from post in league.Members.CountBy(member => member.Post)
        where post.Value > (post.Key == LeaguePost.Head ? 1 : guild_post_config.GetObj(post.Key).SeatsAt(league.Level))
        select $"{league.Name} has {post.Value} times the post {post.Key}";
}
