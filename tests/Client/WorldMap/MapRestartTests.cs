/*
 * Plays on the star map, ends the whole game with its server, and starts another on the same
 * folder to see what was kept. Start takes the world's time, so a test chooses how long the player
 * was away, and what was read before Dispose is compared with what the second game shows. MapThing
 * values from the first game serve in the second to find the same things.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What a player has begun on the star map is still there the next time, in the ordinary world.</summary>
public sealed class MapRestartTests : MapErrand
{
    [Fact]
    public void A_slot_a_saved_place_and_a_shield_outlast_a_restart()
    {
        Start(GameDriver.Noon);
        Driver.Server.Do(world => world.Module<Buildings>().Fill(world.Players.Single(), 2));

        // The new buildings' introduction would lead into the city.
        Driver.WaitFor("Main/UnlockFunWin").DestroyNow();
        // This place lies in another system than the field below, so the saved entry has to keep
        // its system too.
        var place = OnServer(me => Nearest(me, MapItemSort.Metal, OpenSystem));
        Choose(place);
        Click($"{Ring}/positionBt", "Main/PositionListWin/editPositionBox/confirmBt", "Main/PositionListWin/positionBox/closeBt");
        var field = OnServer(me => Nearest(me, MapItemSort.Metal));
        Choose(field);
        Click($"{Ring}/attackArmyBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        ClickOnOverlay("shieldBt");
        Click(Driver.Get("Main/UseShieldWin/useShieldListBox/useShieldGridBox/useShieldList").Children[0].Find("useBt")!);
        SkipUntil(me => field.SeenBy(me).state == ArmyState.Mine, "the guard to gather");

        // Both are read before the game ends, as neither the clock nor the client's data can be
        // asked afterwards.
        var (now, metal) = (Driver.Server.Clock.Now, Common.userVo.metal);
        Driver.Dispose();
        // Ten seconds pass between the games, and the language changes too, so the name in the
        // list below is compared with the table's name under the new language.
        Start(now + 10, LanguageKey.ru);
        Assert.True(CityShields.SecondsLeft(Common.myCityVo) > 0);
        Click($"{Functions}/collectBt");
        var row = Assert.Single(Driver.Get("Main/PositionListWin").AllBelow<ItemPositionListWinPositionList>());
        Assert.Equal(map_res_config.GetObj(place.ResId).Name, row.Node.Find<Label>("positionNameLab")!.Text);
        Click("Main/PositionListWin/positionBox/closeBt");

        const string Slot = "Main/MineWin/mineListBox/mine1/itemMineTeamList";
        Choose(field);
        Click($"{Ring}/attackArmyBt", Slot, $"{Slot}/actBox/backBt");
        // The fleet began to gather in the first game and is called back in the second, so its
        // yield must have outlived the restart.
        Assert.True(Common.userVo.metal > metal);
    }

    [Fact]
    public void Who_was_away_finds_a_letter_on_why_a_fleet_has_turned_back()
    {
        Start(GameDriver.Noon);
        var outlaw = OnServer(me => Nearest(me, MapItemSort.NPC));
        Choose(outlaw);
        Click($"{Ring}/attackArmyBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        // The target goes while the fleet is under way; the hour up to the next start gives the
        // fleet time to turn back.
        OnServer(me => me.World.Module<StarSystems>().Remove(outlaw, "somebody was faster"));
        var now = Driver.Server.Clock.Now;
        Driver.Dispose();
        Start(now + Calendar.Hour);
        Driver.OpenWindow<BattleReportListWin>();
        Click(Driver.Get("Main/BattleReportListWin").AllBelow<ItemBattleReportListWinMailList>().Last().Node);
        Assert.Contains(Driver.Texts("Main/BattleReportListWin"), text => text.StartsWith(IncClass.Inter(Say.FleetTargetGone)));
    }

    /// <summary>
    /// Folder is the same for both games of a test, which is what lets the second one find the
    /// first one's world.
    /// </summary>
    private void Start(int time, string language = LanguageKey.en)
    {
        Driver = new GameDriver(settings: new ServerSettings { Folder = Folder, StartTime = time }, language: language);
        Driver.Enter();
        StartOnMap(Driver);
    }
}
