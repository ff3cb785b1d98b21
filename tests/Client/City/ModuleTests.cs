/*
 * Fits modules into the sockets of the city defence, first through the window and then by requests
 * to the server's Sockets module. The window test follows one socket through fitting, raising and
 * replacing, and compares the percentage shown with CityDefence.ForDefenders, which gives the
 * bonus used for the defenders. The second test covers refusals and the opening of a further
 * socket.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ModuleTests() : FleetErrand(WinName.ModuleWin)
{
    private const string Box = "AnchorCenter/upgradeBox";
    private const string FirstOffer = "AnchorCenter/chooseBox/chooseListBox/chooseGridBox/chooseList/ItemModuleWinChooseList";

    [Fact]
    public void A_module_is_fitted_raised_and_replaced_and_counts_in_battle()
    {
        OnServer(me =>
        {
            // Modules start one level below the city, which leaves room for one upgrade; the
            // second must be refused.
            me.World.Module<Buildings>().Fill(me, CityLevel, defences: CityLevel - 1);
            me.Info.particle = 10_000;
            // A replacement costs 20 crystals, so 25 pay for one and leave 5. The next attempt
            // then leads to the purchase window.
            me.Info.money = 25;
        });
        Restart();
        OpenAt(BuildId.CityDef, "moduleBt");
        Click("AnchorCenter/position74");
        Assert.Equal("Needs City defence level 7", Tip);

        Click("AnchorCenter/position71", $"{FirstOffer}/installBt");
        Assert.Equal(("Fire Control", "6.0%", "7.0%"), (Text($"{Box}/nameLab"), Text($"{Box}/effNumLab0"), Text($"{Box}/effNumLab1")));
        Click($"{Box}/upgradeBt");
        Assert.Equal("Lv.5", Text($"{Box}/lvNumLab0"));
        // The 7.0% announced as the next level must be what the server now counts, 0.07 to three
        // decimals.
        OnServer(me => Assert.Equal(0.07f, CityDefence.ForDefenders(me)[Stat.Attack], 3));
        Click($"{Box}/upgradeBt");
        Assert.Equal(IncClass.Inter(Say.RaiseCityDefenceFirst), Tip);

        Click($"{Box}/changeBt", $"{FirstOffer}/changeBt");
        // The level belongs to the socket's progress: the new module shows Lv.5 as the old one
        // did.
        Assert.Equal(("Outer Wall", "Lv.5", 5), (Text($"{Box}/nameLab"), Text($"{Box}/lvNumLab0"), Common.userVo.money));
        Click($"{Box}/changeBt", $"{FirstOffer}/changeBt");
        Assert.True(Windows.IsOpen(WinName.GoBuyRmbWin));

        Restart();
        OpenAt(BuildId.CityDef, "moduleBt");
        Click("AnchorCenter/position72");
        var offers = Driver.Get("Main/ModuleWin").AllBelow<ItemModuleWinChooseList>().ToList();
        // Outer Wall already sits in socket 71, so it may not be offered for 72.
        Assert.DoesNotContain(offers, row => row.Node.Find<Label>("nameLab")!.Text == "Outer Wall");
        Assert.All(offers, row => Assert.NotEmpty(row.Node.Find<Label>("effLab")!.Text));
    }

    [Fact]
    public void A_socket_opens_with_the_city_defence_and_takes_only_spare_modules() => OnServer(me =>
    {
        var (buildings, sockets) = (me.World.Module<Buildings>(), me.World.Module<Sockets>());
        void Fit(int socket, int module) => sockets.Handle(me, new send_lock_fort_equip { build_id = socket, equip_id = module });
        Fit(71, 7105);
        // Refused while the city defence is low: modules that do not suit socket 72 or are not
        // spare, no module at all, socket 74 before its level, and a building that is no socket.
        foreach (var (socket, module) in new[] { (72, 7101), (72, 6101), (72, 0), (74, 7201), (BuildId.Core, 7201) })
        {
            Assert.Throws<Refusal>(() => Fit(socket, module));
        }

        buildings.Fill(me, 6);
        // Takes both buildings from 6 to 7, the level that socket 74 needs, with the core first.
        // Resources are set anew in each round, as the first upgrade has drawn on them.
        foreach (var building in new[] { BuildId.Core, BuildId.CityDef })
        {
            me.Info.game_money = 50_000;
            me.Info.metal = 50_000;
            me.Info.particle = 50_000;
            var work = buildings.Handle(me, new send_build_up { build_id = building });
            me.Give(GoodsSort.Item, 202, 1);
            // The item ends the work that was just begun, named by its mission_id, so no time has
            // to pass before the next step.
            buildings.Handle(me, new send_fast_build_up { mission_id = work.mission_id, item_id = 202, item_num = 1 });
        }

        Fit(74, 7901);
        Assert.True(CityDefence.ForDefenders(me)[Stat.Dodge] > 0);
    });
}
