/*
 * Follows the choice of a camp in its two ways: after a victory over the gate warden, and at the
 * next login for somebody who got past without one. Both tests end with camp 2 and a city in
 * Longwall. In between they put the window away with Escape and bring it back, as a hesitant
 * player would. Attack carries out the fights, and the second test runs two games in turn on one
 * folder.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class CampChoiceTests : DispatchErrand
{
    private const int Longwall = 4;
    private const string Choice = "Main/ChooseWorldCampWin/AnchorCenter/chooseBox";

    [Fact]
    public void Who_beats_the_warden_chooses_a_camp_and_is_warned_of_battles_from_then_on()
    {
        StartOnMap(GameDriver.InPlayground().SettleInStarterSystem());
        // Sent past the window, since the server itself has to refuse a camp as long as the warden
        // is unbeaten.
        Net.send(new send_new_convey { world_camp_id = 2 });
        Driver.Run(1);
        Assert.Equal(IncClass.Inter(Say.NotReachedYet), Tip);

        Attack(player => player.World.Module<StarSystems>().Of(1).Find(thing => thing.ResId == MapResId.GateWarden)!);
        Driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 400);

        // The warden is back before the player has read the report.
        Driver.Server.Advance(120);
        Driver.Click("Main/BattleReportWin/pvpReportPanel/closeBt");
        Driver.WaitFor(Choice);
        Driver.Run(1);

        // A second click at "Continue" decides nothing.
        Driver.ClickAt(Driver.Stage.Input.Position);
        Driver.Run(1);
        Assert.NotNull(ChooseWorldCampWin.Instance);

        // Put away, the choice waits behind a button that is framed.
        Driver.Press(Engine.Key.Escape);
        Driver.Run(1);
        Assert.Null(ChooseWorldCampWin.Instance);
        Assert.Equal(IncClass.Inter(Say.CampsWait), Tip);
        Click("Main/SysWin/AnchorTopLeft/functionBox/areaTipBt/ClickFrame/clickFrame");
        Driver.WaitFor(Choice);

        // It may also come by itself, just when something is clicked that lies there.
        Driver.ClickAt(Driver.Get($"{Choice}/goBt").WorldPosition);
        // Time for the stray click to take effect if it did; the buttons below are found only if
        // the window is still open.
        Driver.Run(3);
        Driver.Click($"{Choice}/chooseBt2");
        Driver.Click($"{Choice}/goBt");
        // The area changes before the new map is drawn, so the wait asks for the player's living
        // city as well.
        Driver.WaitUntil(
            () => Common.mapDataVo?.map_area_id == Longwall && Map.Instance?.myCity is { Alive: true }, "the city to be in its new home");
        Driver.Run(2);
        // Looks at all the player owns on the map and not just at the city, so that nothing of his
        // is left in the old system.
        Assert.All(
            OnServer(player => player.World.Module<StarSystems>().Things.Where(thing => thing.OwnerId == player.Id).ToList()),
            thing => Assert.Equal(Longwall, thing.Area));

        Attack(player => Nearest(player, MapItemSort.NPC));
        Driver.WaitFor("Main/BattleWarningWin", 200);
    }

    [Fact]
    public void Who_has_got_past_the_warden_without_a_camp_chooses_one_at_the_next_login()
    {
        const int Ashfall = 18;
        // Both games use this folder, and the first must be disposed before the second starts, so
        // that the second finds what the first has saved.
        var settings = new ServerSettings { IsPlayground = true, Folder = Folder };
        Driver = new GameDriver(settings: settings);
        Driver.Enter();
        OnServer(player => player.World.Module<Cities>().Resettle(player, Ashfall));
        // Camp 0 stands for no choice yet; together with a home beyond the warden it makes the
        // next login ask.
        OnServer(player => SavedStates.Set(player, "camp", "Camp", (sbyte)0));
        Driver.Dispose();

        Driver = new GameDriver(settings: settings);
        Driver.Enter();
        StartOnMap(Driver);
        Driver.WaitFor(Choice);
        Driver.Run(1);
        Driver.Press(Engine.Key.Escape);
        Driver.Run(1);
        Assert.Equal(IncClass.Inter(Say.CampsAskAgain), Tip);
        // The same request that was refused in the other test is granted here, because the city
        // already lies past the warden.
        Net.send(new send_new_convey { world_camp_id = 2 });
        Driver.WaitUntil(() => Common.userVo.my_area_id == Longwall, "the city to be in its new home");
    }

    /// <summary>
    /// The target is looked up on the server at the moment of the call, so it is one that exists
    /// now. Aim has to come first, as the buttons clicked here belong to the windows it leads to.
    /// </summary>
    private void Attack(Func<Player, MapThing> find)
    {
        Aim(OnServer(find));
        Driver.Click($"{War}/autoRigBt");
        Driver.Run(0.5);
        Driver.Click($"{Trip}/mapGotoWarBt");
    }
}
