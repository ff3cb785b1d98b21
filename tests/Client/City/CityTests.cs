using System.Numerics;
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer's errands in the home city.</summary>
public sealed class CityTests : IDisposable
{
    private const string City = "Main/CityWin/buildPanel/movePanel";
    private const string Bar = $"{City}/buildButtonList/buildButtonGrid";

    private readonly GameDriver driver = GameDriver.InGame();

    public CityTests() => driver.OpenWindow<CityWin>();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void The_city_follows_the_finger_glides_on_and_stays_in_view()
    {
        var panel = driver.Get(City);

        driver.Drag("Main/CityWin/clickBox", new Vector2(-200, 0));
        var let = panel.X;
        driver.Run(0.2);
        Assert.InRange(panel.X, let - 400, let - 1);

        driver.Drag("Main/CityWin/clickBox", new Vector2(-600, 0));
        driver.Drag("Main/CityWin/clickBox", new Vector2(-600, 0));
        driver.Run(3);
        Assert.True(driver.Get($"{City}/particleBox").WorldPosition.X > -667);
    }

    [Fact]
    public void A_building_is_raised_and_opens_the_way_for_the_next()
    {
        driver.Click($"{City}/coreBox/buildBt");
        driver.Run(1);
        driver.Click($"{Bar}/lvUpBt");
        driver.Run(1);
        driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        driver.Run(1);
        Assert.StartsWith("00:00:", driver.Text($"{City}/coreBox/lvUpBox/lvUpTime"));

        driver.Run(30);
        Assert.Contains("[Lv.2]", driver.Text($"{City}/coreBox/buildName"));
        driver.Run(1);
        Assert.True(driver.Get($"{City}/exploreBox/unlockBt").IsShown);
    }

    [Fact]
    public void Without_metal_the_player_is_shown_where_to_get_it()
    {
        driver.Server.Do(world => world.Players.Single().Info.metal = 10);
        driver.Click($"{City}/coreBox/buildBt");
        driver.Run(1);
        driver.Click($"{Bar}/lvUpBt");
        driver.Run(1);
        driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        driver.Run(1);

        Assert.Equal(IncClass.Inter(432), driver.Text("Main/GetResTipsWin/resImg/resLab"));
        Assert.NotEmpty(driver.Get("Main/GetResTipsWin/wayListBox/wayCutBox/wayList").Children);
        Assert.DoesNotContain("[Lv.2]", driver.Text($"{City}/coreBox/buildName"));
    }
}
