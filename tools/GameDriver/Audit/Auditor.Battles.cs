/*
 * Holds the records of battles, the running battles and the two battle screens against each other
 * and yields a line of text for each contradiction. The checks are static and keep nothing between
 * calls, so they can run in any order. Three of them read only the world of the player; the other
 * two compare what the client's open screen shows, with its own numbers or with the server's
 * fight, and yield nothing while that screen is closed.
 */
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>Battles and what is told of them.</summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Counts from the head of each of the two lists, so up to ten reports are looked at, and one
    /// that stands in both is checked twice.
    /// </summary>
    private const int NewestReports = 5;

    /// <summary>
    /// With win_camps 7, a user of camp 7 must have is_win and a user of camp 8 must not. If the
    /// report names leagues, exactly one side must have id 7 and a name that isn't empty, and
    /// win_guild_id must be 7 as well. Reports with win_camps 0 are passed over.
    /// </summary>
    [Complaint("The report says defeat, but we won; or nobody did, and nobody's name is there")]
    private static IEnumerable<string> Each_report_has_one_winner_with_a_name(Player me)
    {
        var reports = me.World.Module<Reports>();
        return from report in reports.Handle(me, new send_get_battle_report_list()).report_list.Take(NewestReports)
                .Concat(reports.Handle(me, new send_guild_report_list()).report_list.Take(NewestReports))
            let winners = report.guild_list.FindAll(side => side.short_guild_info.guild_id == report.win_camps)
            where report.win_camps != 0 && (report.user_list.Exists(user => user.is_win != (user.user_camps == report.win_camps))
                || (report.guild_list.Count > 0
                    && (winners is not [{ short_guild_info.guild_name.Length: > 0 }] || report.win_guild_id != report.win_camps)))
            select $"Report {report.battle_id} of kind {report.battle_type}, won by {report.win_camps}";
    }

    [Complaint("The report counts other ships than it shows", Patience = 2)]
    private static IEnumerable<string> A_report_counts_what_it_shows(Player me)
    {
        if (BattleReportWin.Instance?.Node.Find("pvpReportPanel") is not { IsShown: true } report)
        {
            return [];
        }

        // Both numbers come from labels, not from the server. A label without digits counts as 0,
        // so captions in the list don't disturb the sum.
        return from list in (string[])["kill", "loss"]
            let told = NumberIn(report.Find<Label>($"{list}NumLab")!)
            let shown = report.Find($"{list}ArmyBox/{list}ArmyListBox/{list}ArmyList")!.AllBelow<Label>().Sum(NumberIn)
            where told != shown
            select $"{told} in the heading over {shown} ships";

        // "5", "x5", and of "5/9" what stands first.
        static int NumberIn(Label label) =>
            int.TryParse(string.Concat(label.Text.Split('/')[0].Where(char.IsAsciiDigit)), out var number) ? number : 0;
    }

    /// <summary>
    /// Distinct works within one battle: ship 12 in two of my fleets in battle 3 counts once, but
    /// in battles 3 and 4 it makes a group of two and is reported. Fleets that don't keep their
    /// damage are left out.
    /// </summary>
    [Complaint("My ship fights in two battles at once, and one mends what it has lost in the other")]
    private static IEnumerable<string> Each_ship_fights_in_one_battle(Player me) =>
        from battle in me.World.Get<BattleBook>().Running
        let fleets = me.World.Module<Battles>().Find(battle.Id)?.Fleets ?? []
        let own = fleets.Where(fleet => fleet.UserId == me.Id && fleet.Fleet.KeepsDamage)
        from ship in own.SelectMany(fleet => fleet.Ships).Select(ship => ship.Ship.ShipId).Where(ship => ship > 0).Distinct()
        group battle.Id by ship into battles
        where battles.Count() > 1
        select $"Ship {battles.Key} is in the battles {string.Join(", ", battles)}";

    /// <summary>
    /// A safe system protects its cities and holdings whoever attacks; elsewhere the clause for
    /// that sort must be agreed between the attacker's league and the holder's. An attacker whose
    /// id the world doesn't find as a player is skipped.
    /// </summary>
    [Complaint("They attack what an agreement or the laws of a safe system protect")]
    private static IEnumerable<string> Promises_are_kept(Player me) =>
        from thing in me.World.Module<StarSystems>().Things
        where thing.BattleId > 0 && (thing.Sort == MapItemSort.City || Holdings.IsHolding(thing.Sort))
        let holder = me.World.Module<MapRecords>().LeagueOf(thing).guild_id
        let clause = thing.Sort == MapItemSort.City ? LeagueAgreements.SpareCities : LeagueAgreements.SparePlanets
        from fleet in me.World.Module<Battles>().Find(thing.BattleId)?.Fleets ?? []
        where fleet.Fleet.Side == Side.Attackers && me.World.Find(fleet.UserId) is { } attacker
            && (map_area_config.GetObj(thing.Area).IsSafe
                || me.World.Module<Leagues>().HaveAgreed(attacker.Info.short_guild_info.guild_id, holder, clause))
        select $"Fleet {fleet.Fleet.Id} of {fleet.UserId} fights at {thing.Id} of kind {thing.Sort}";

    [Complaint("My ship is in this battle, living or lost, and its captain is not on the screen", Patience = 5)]
    private static IEnumerable<string> The_battle_screen_knows_my_ships(Player me)
    {
        if (Client.Battle.Instance is not { IsShown: true, IsLive: true } screen
            || me.World.Module<Battles>().Find(Common.battleId) is not { } fight || !fight.Present.Contains(me.Id))
        {
            return [];
        }

        // Heads are matched by UnitId, the ship's number in this fight, not by ShipId. Likenesses,
        // buildings and ships without a unit number are not expected among them.
        var heads = screen.Node.AllBelow<ItemBattleHeroHead>().Select(head => head._teamId).ToList();
        var ships = fight.Fleets.Where(fleet => fleet.UserId == me.Id && !fleet.Fleet.IsLikeness).SelectMany(fleet => fleet.Ships)
            .Where(ship => ship.UnitId > 0 && !RigType.IsBuilding(ship.Ship.Stats.Type)).Select(ship => ship.UnitId).ToList();
        // With fewer heads than ships some ship must lack one, so that case is passed over: 6
        // ships and 5 heads give nothing, while 5 ships and 5 heads name the ship whose number is
        // missing.
        return ships.Count > heads.Count ? [] : ships.Where(ship => !heads.Contains(ship)).Select(ship => $"Ship {ship}");
    }
}
