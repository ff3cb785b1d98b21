/*
 * Follows the window about a city from the vague words before a probe to the exact figures after
 * it, along with the price, the attack button and the shield. The tests on a foreign city begin
 * with OpenStrongest, which picks the city, sets its owner's stores and opens the window. Power
 * and Told ask the server about the same city, so they mean nothing before that call. The readings
 * of the window are then held against them.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Looking into cities.</summary>
public sealed class SpyTests : Errand
{
    private const string Window = "Main/UserInfoWin";
    private const int ProbePrice = 20;

    /// <summary>
    /// An empty thing until OpenStrongest puts the chosen city here.
    /// </summary>
    private MapThing city = new();

    public SpyTests()
    {
        Driver = GameDriver.InGame();
    }

    private int Power => OnServer(city.SeenBy).power;

    private int Towers => Driver.Get($"{Window}/buildBox/spaceBox/fortressBox").Children.Count;

    private IReadOnlyList<string> Stores =>
        [.. ((string[])["userGameMoney", "userMetal", "userParticle"]).Select(name => Driver.Text($"{Window}/resourceBox/{name}"))];

    [Fact]
    public void Each_probe_shows_more_until_the_report_lapses()
    {
        // Two probes are given, so the first two looks are free and the third has to cost
        // ProbePrice.
        Driver.Server.Do(world => world.Players.Single().Give(GoodsSort.Item, GoodsIdEum.Detect, 2));
        var crystals = Common.userVo.money;
        OpenStrongest();
        Assert.Equal("Unknown", Driver.Text($"{Window}/battlePoint"));
        Assert.Equal(["Little", "Some", "Plenty"], Stores);

        Click($"{Window}/spyBt");
        // The first probe tells the power and the exact stores but no towers yet.
        Assert.Equal((Figures.Whole(Power), 0), (Driver.Text($"{Window}/battlePoint"), Towers));
        Assert.Equal([IncClass.conversionResNum(5_000), IncClass.conversionResNum(5_001), IncClass.conversionResNum(31_234)], Stores);

        // The answer about a city that was looked at before comes late.
        Driver.Server.Do(world => world.Players.Single().Push(new recv_map_ui_probe_map_info { id = city.Id + 1 }));
        Driver.Run(0.2);
        Assert.Equal(Figures.Whole(Power), Driver.Text($"{Window}/battlePoint"));

        Click($"{Window}/spyBt");
        Assert.NotEqual(0, Towers);
        // The second probe adds towers and the list of ships, whose kind and power still come as
        // 0. Only the third fills in the power.
        Assert.All(Told().user_list.Single().hero_list, ship => Assert.Equal((0, 0), (ship.rig_id, ship.power)));

        // The third has to be bought.
        Click($"{Window}/spyBt");
        Click(GameDriver.Yes);
        Assert.Equal(crystals - ProbePrice, Common.userVo.money);
        Assert.Contains(Figures.Short(Told().user_list.Single().hero_list[0].power), Driver.Texts($"{Window}/rigBox"));

        // A report holds for thirty minutes, and this goes just past its end.
        Driver.Server.Advance((30 * Calendar.Minute) + 1);
        Assert.Equal((0, 0, 0), (Told().spy_num, Told().fire_power, Told().build_list.Count));
        // The owner still has 31,234 particles. That lies above this range, so a list that went on
        // telling the true amount would fail.
        Assert.All(Told().goods_list, goods => Assert.InRange(goods.num, 0, 20_001));
    }

    [Fact]
    public void Without_a_probe_the_server_names_a_price_before_it_takes_it()
    {
        var crystals = Common.userVo.money;
        OpenStrongest();

        // The request goes out with is_money left false. The server must then take no crystals and
        // count no probe until the question is answered with yes.
        Net.send(new send_map_ui_probe { id = city.Id, map_sort_id = city.Sort });
        Driver.Run(0.5);
        Assert.Equal((crystals, 0), (Common.userVo.money, Told().spy_num));

        Click(GameDriver.Yes);
        Assert.Equal((crystals - ProbePrice, Figures.Whole(Power)), (Common.userVo.money, Driver.Text($"{Window}/battlePoint")));
    }

    [Fact]
    public void The_attack_button_aims_at_the_city_unless_it_is_a_fellows()
    {
        OpenStrongest();
        Common.userVo.my_area_id = city.Area;
        Click($"{Window}/atkBt");
        Assert.Equal((BattleType.Sigle, city.Id, city.OwnerId), (Common.battleType, Common.battleMapId, Common.battleTUserId));
        Assert.True(IncClass.isShown(WinName.WarWin));

        IncClass.closeAllWin();
        Driver.Run(0.5);
        // The client takes on the guild of the city's owner, which makes the two fellows. The
        // window is opened again to show the city under that guild.
        Common.userVo.short_guild_info = OnServer(city.SeenBy).short_guild_info;
        OpenStrongest();
        Assert.Equal((true, false), (Driver.Get($"{Window}/spyBt").IsShown, Driver.Get($"{Window}/atkBt").IsShown));
    }

    [Fact]
    public void The_own_city_hides_nothing_and_follows_its_shield()
    {
        GameDriver.Main.openScene(WinName.Map);
        Driver.WaitUntil(() => Map.Instance?.myCity is not null, "the own city");
        Driver.Run(1);
        Common.nowMapItem = Map.Instance!.myCity;
        Driver.OpenWindow<UserInfoWin>();
        Assert.Equal(Figures.Whole(Common.userVo.fire_power), Driver.Text($"{Window}/battlePoint"));
        Assert.False(Driver.Get($"{Window}/spyBt").IsShown || Driver.Get($"{Window}/atkBt").IsShown
            || Driver.Get($"{Window}/spyBox").IsShown);

        // The shield lasts three seconds. The prefix leaves the last digit open because time has
        // already run on, and four more seconds are sure to outlast it.
        Driver.Server.Do(world => world.Module<Shields>().Protect(world.Module<StarSystems>().CityOf(world.Players.Single())!, 3));
        Driver.Run(0.2);
        Assert.StartsWith("Shield: 00:00:0", Driver.Text($"{Window}/shieldTimeLab"));
        Driver.Run(4);
        Assert.Equal("No shield", Driver.Text($"{Window}/shieldTimeLab"));
    }

    private void OpenStrongest()
    {
        Driver.Server.Do(world =>
        {
            var (owner, systems) = (world.Commanders.MaxBy(commander => commander.Info.fire_power)!, world.Module<StarSystems>());
            // The amounts sit on the border between the words: 5,000 still reads Little, 5,001
            // already Some, and 31,234 is Plenty.
            owner.Info.game_money = 5_000;
            owner.Info.metal = 5_001;
            owner.Info.particle = 31_234;
            systems.Put(city = systems.CityOf(owner)!);
        });
        Common.nowMapVo = OnServer(city.SeenBy);
        Driver.OpenWindow<UserInfoWin>();
    }

    /// <summary>
    /// Asks the server's module directly, past the window and the client. Do hands nothing back, so
    /// the answer leaves through the captured variable.
    /// </summary>
    private recv_map_ui_probe_map_info Told()
    {
        recv_map_ui_probe_map_info told = new();
        Driver.Server.Do(world =>
            told = world.Module<Scouts>()
                .Handle(world.Players.Single(), new send_map_ui_probe_map_info { id = city.Id, map_sort_id = city.Sort }));
        return told;
    }
}
