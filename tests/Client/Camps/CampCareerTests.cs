/*
 * Plays a camp's event and a wormhole attack with the default world settings apart from the start
 * time, and expects both to be won with modest ships. Begin prepares the city, fleet and camp on
 * the server and then logs in again, so it has to run before anything is clicked. After that the
 * tests go through the windows, and SkipUntil passes the time until the server shows the result.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The camps and the wormhole in the ordinary world, with the ships that a city has when they open.</summary>
public sealed class CampCareerTests : MapErrand
{
    private const int LowHarbour = 3, FirstEvent = 2201, Ambush = 8012, Destroyer = 201;

    [Fact]
    public void The_first_battle_for_a_camp_is_won_and_its_marks_buy_something()
    {
        Begin(cityLevel: 5, shipRank: 1);
        StartOnMap(Driver);
        var thing = OnServer(player => player.World.Module<StarSystems>().Of(LowHarbour).First(thing => thing.ResId == FirstEvent));
        // Fixes the event's task, so that the test meets the same battle whatever the event held
        // before.
        OnServer(_ => thing.TaskId = Ambush);
        Choose(thing);
        Click($"{Ring}/eventBt", "Main/EventWin/goodsBox/getTaskBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        SkipUntil(player => player.Count(GoodsSort.CampMoney1, 0) > 0, "the camp's thanks");
        Windows.Close(WinName.BattleWarningWin);
        Driver.Run(1);

        // Read after the reward has arrived and before the purchase, so the drop below can only
        // come from the shop.
        var marks = OnServer(player => player.Count(GoodsSort.CampMoney1, 0));
        ClickOnOverlay("worldCampBt");
        Driver.Run(1);
        Click("Main/WorldCampWin/AnchorCenter/shopBt");
        Click(Driver.Get("Main/WorldCampWin").AllBelow<ItemWorldCampWinShopList>().First().Node.Find("buyBt")!);
        Assert.True(OnServer(player => player.Count(GoodsSort.CampMoney1, 0)) < marks);
    }

    [Fact]
    public void The_gate_in_the_city_leads_to_a_first_wormhole_attack_that_is_won()
    {
        Begin(cityLevel: 10, shipRank: 2);
        Main.Instance.openScene(WinName.City);
        Driver.Run(6);
        Click("Main/CityWin/buildPanel/movePanel/wormholeBattleBt");
        Driver.Run(1);
        Click("Main/WormholeBattleWin/AnchorCenter/enterBox/warBt", $"{War}/autoRigBt");
        // Single fails if the window shows more than one main button, or none, so the click cannot
        // land on the wrong one.
        Click(Driver.Get(War).AllBelow<Button>().Single(button => button is { Kind: ButtonKind.Main, IsShown: true }).Node);
        Click("Main/WormholeBattleWin/AnchorCenter/cityBox/atkBt");
        Driver.WaitForBattle();
        // Keeps the battle object itself, because its outcome can then still be read if the module
        // drops the finished battle.
        var fight = OnServer(player => player.World.Module<Battles>().Find(Common.battleId)!);
        SkipUntil(_ => fight.Outcome is not null, "the end of the battle");
        Assert.Equal(Side.Attackers, fight.Outcome!.Winner);
    }

    private void Begin(int cityLevel, int shipRank)
    {
        Driver = new GameDriver(settings: new ServerSettings { StartTime = GameDriver.Noon });
        Driver.Enter();
        OnServer(player =>
        {
            var hangar = player.Get<Hangar>();
            // Each round adds one captain and one destroyer and puts the captain in that ship.
            // Both gifts must come before the last line, since ^1 means the newest entry of either
            // list. A hangar with two ships and a fleet size of five would take three rounds.
            while (hangar.Ships.Count < Fleet.Size)
            {
                player.Give(GoodsSort.Hero, Quarters.WhoComes(hangar, hangar.Captains[0].HeroId).Id, 1);
                player.Give(GoodsSort.Rig, rig_config.Of(Destroyer, shipRank)!.Id, 1);
                hangar.Captains[^1].ShipId = hangar.Ships[^1].Id;
            }

            player.World.Module<Buildings>().Fill(player, cityLevel);
            player.World.Module<Cities>().Resettle(player, LowHarbour);
            // Sets the camp directly in the saved state, which spares the test the fight with the
            // warden that otherwise comes before the choice.
            SavedStates.Set(player, "camp", "Camp", (sbyte)1);
            return player.Info.game_money = player.Info.particle = 10_000;
        });

        // After a new login nothing announces what has opened.
        IncClass.returnLoginWin(false);
        Driver.Run(1);
        Driver.Enter();
    }
}
