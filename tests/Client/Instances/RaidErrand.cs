/*
 * Groundwork for tests that raid alone or in a team: it gives the player the ships of an advanced
 * commander, finds or raises commanders of a wanted level, and wraps the clicks that lead into a
 * battle and back out. The constructor prepares the fleet and restarts, so a test begins with both
 * done. The clicking helpers build on one another and expect the window they click in to be open
 * already.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>A player with the ships of a commander of level 9.</summary>
public abstract class RaidErrand : FleetErrand
{
    protected const string TeamButton = "Main/SysWin/AnchorBottomRight/functionBox/functionList/teamBt";
    protected const string Hall = "Main/RaidTeamWin/AnchorCenter";
    private const int Level = 9;
    private const string War = "Main/WarWin/AnchorCenter";

    protected RaidErrand(string window)
        : base(window, Level)
    {
        // LastId has to come along with the ships and captains, or ids given out later could
        // repeat theirs.
        OnServer(me =>
        {
            var (own, model) = (me.Get<Hangar>(), CommandersFrom(me.World, Level).First().Get<Hangar>());
            own.Captains = model.Captains;
            own.Ships = model.Ships;
            own.LastId = model.LastId;
        });
        // The hangar was changed on the server only, so the client starts again to load it.
        Restart();
    }

    /// <summary>Those of a level, and then the further advanced. Some grow to what only the next age allows.</summary>
    protected static IEnumerable<Player> CommandersFrom(World world, int level)
    {
        const int Enough = 5;
        var all = world.Commanders.Select(commander => (Commander: commander, Level: LevelOf(commander))).ToList();
        // With fewer than five at or above the level, the five highest are raised to it, which
        // changes the world for later callers. They are listed with the level asked for, not
        // measured again: for level 9 and commanders of 10, 9, 7, 6, 5 and 3, the first five come
        // back, each counted as 9.
        if (all.Count(one => one.Level >= level) < Enough)
        {
            all = [.. all.OrderByDescending(one => one.Level).Take(Enough).Select(one => (one.Commander, level))];
            all.ForEach(one => Estate.Raise(one.Commander, level));
        }

        return all.Where(one => one.Level >= level).OrderBy(one => one.Level).Select(one => one.Commander);

        int LevelOf(Player commander) =>
            world.Module<Buildings>().Handle(commander, new send_get_build_list()).build_list.Max(building => building.lv);
    }

    /// <summary>Of the level that the raid is made for.</summary>
    protected static Room RoomOfCommanders(World world, fb_config raid, int members)
    {
        var team = CommandersFrom(world, raid.LimitLv).Take(members);
        var room = new Room
        {
            Id = raid.Id, RaidId = raid.Id,
            Members = [.. team.Select((mate, seat) => new RoomMember { Id = mate.Id, Seat = seat + 1, Fleet = Fleets.Strongest(mate) })],
        };
        // The room goes straight into the list without anybody joining, and bears the raid's id,
        // so two rooms for one raid would share an id.
        world.Module<Rooms>().All.Add(room);
        return room;
    }

    protected void OpenHall(sbyte kind)
    {
        Press(TeamButton);
        Driver.Click(Driver.Get(Hall).AllBelow<ItemRaidTeamWinRaidTypeList>().Single(row => row.fbConfigVo.Id == kind).Node);
        Driver.Run(1);
    }

    protected void MakeRoom(sbyte kind)
    {
        OpenHall(kind);
        Press($"{Hall}/createTeamBt", $"{Hall}/createTeamBox/funBox/chooseBt");
        SendFleet();
    }

    protected void Press(params string[] paths)
    {
        // Each click gets 0.6 seconds to take effect, so a path may lie in a window that the click
        // before it opens.
        foreach (var path in paths)
        {
            Driver.Click(path);
            Driver.Run(0.6);
        }
    }

    protected void SendFleet() => Press($"{War}/autoRigBt", $"{War}/cityWarBox/cityGotoWarBt");

    protected void WaitToBeBackIn(string window)
    {
        Driver.WaitUntil(() => Windows.IsOpen(window) && !Driver.IsLoading, window, 120);
        Driver.Run(1);
    }

    protected void CloseReport(string window)
    {
        Driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 200);
        Driver.Run(0.5);
        Press("Main/BattleReportWin/pvpReportPanel/closeBt");
        WaitToBeBackIn(window);
    }

    protected void CutLineInBattle()
    {
        Driver.Server.Cut();
        // The battle has to vanish first, or WaitForBattle could be content with the one still
        // shown from before the cut.
        Driver.WaitUntil(() => !Battle.Instance!.IsShown, "the line to be back", 30);
        Driver.WaitForBattle();
    }
}
