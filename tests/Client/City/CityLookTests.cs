/*
 * Measures whether buildings, their names and the merchant's offers can be seen and pressed beside
 * the plates of SysWin. The tests open the city, resize the stage or move the view, and compare
 * rectangles. ExpectNamesInSight is the check for names; OnScreen and Around bring touch areas and
 * the stage into the same coordinates as BoxOnScreen, with the origin in the middle and Y growing
 * downwards.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What the player sees of his city between the plates of the overlay.</summary>
public sealed class CityLookTests
{
    /// <summary>
    /// The shapes matter as much as the sizes: 1024 x 768 is the narrowest at 4:3, and 2560 x 1080
    /// the widest at about 2.37:1.
    /// </summary>
    private static readonly (int Width, int Height)[] Screens = [(1280, 720), (1600, 900), (1024, 768), (2560, 1080), (3840, 2160)];

    [Theory]
    [InlineData(LanguageKey.en, false)]
    [InlineData(LanguageKey.ru, false)]
    [InlineData(LanguageKey.en, true)]
    [InlineData(LanguageKey.ru, true)]
    public void Every_building_is_in_sight_with_its_name_on_every_screen(string language, bool isRich)
    {
        using var driver = new GameDriver(settings: isRich ? ServerSettings.Playground : new(), language: language);
        driver.Enter();
        driver.OpenWindow<CityWin>();
        driver.Run(1);
        foreach (var (width, height) in Screens)
        {
            // One driver goes through the screens in turn, so the city has to adapt to a change of
            // size and not just to the size it started with.
            driver.Stage.Resize(width, height);
            driver.Run(0.5);
            ExpectNamesInSight(driver, $"{width} x {height}");
            var towers = Common.allFortressBuildItemVos.Select(tower => tower.buildBt.Node.BoxOnScreen());
            // Towers only have to lie within the stage; unlike names, they may be covered by
            // plates.
            Assert.All(towers, tower => Assert.True(Around(driver.Stage).Contains(tower)));
        }
    }

    [Fact]
    public void After_a_look_at_one_building_all_are_in_sight_again_unless_the_player_has_moved_the_city()
    {
        using var driver = new GameDriver(settings: ServerSettings.Playground);
        driver.Enter();
        var city = driver.OpenWindow<CityWin>();
        var vault = city.movePanel.Find("specialWarehouseBox")!;
        driver.Run(1);
        // Place and order are noted before the first click, to be compared once the look has
        // ended.
        var home = vault.WorldPosition;
        var order = vault.Order;

        driver.Click(vault.Find("buildBt")!);
        driver.Run(1);
        // During the look the building moves up by more than 50 and is drawn above the shade.
        Assert.True(vault.WorldPosition.Y > home.Y + 50);
        Assert.True(vault.Order > city.movePanel.Find("shade")!.Order);
        driver.Click(vault.Find("buildBt")!);
        driver.Run(1);
        Assert.Equal(order, vault.Order);
        ExpectNamesInSight(driver, "after a look at the vault");

        // From here on the player has moved the city himself, so ending the look must leave the
        // view where it is instead of bringing it back.
        driver.Drag(new Vector2(0, 100), new Vector2(0, 80));
        driver.Run(1);
        driver.Click(vault.Find("buildBt")!);
        driver.Run(1);
        var chosen = vault.WorldPosition;
        driver.Click(vault.Find("buildBt")!);
        driver.Run(1);
        Assert.Equal(chosen, vault.WorldPosition);
    }

    [Fact]
    public void What_the_merchant_offers_can_be_pressed_on_every_screen()
    {
        using var driver = new GameDriver(settings: ServerSettings.Playground);
        driver.Enter();
        var city = driver.OpenWindow<CityWin>();
        foreach (var (width, height) in Screens)
        {
            driver.Stage.Resize(width, height);
            driver.Run(0.5);
            driver.Click(city.movePanel.Find("specialShopBt")!);
            driver.Run(1);
            var offers = city.movePanel.Find("buildButtonList/buildButtonGrid")!.Children.Where(offer => offer.IsShown).ToList();
            // A fixed count, as the loop below would also pass for an empty list.
            Assert.Equal(3, offers.Count);
            var plates = driver.Get("Main/SysWin").AllBelow<TouchArea>().Where(area => area.IsShown).Select(OnScreen).ToList();
            foreach (var box in offers.Select(offer => OnScreen(offer.Get<TouchArea>()!)))
            {
                Assert.True(Around(driver.Stage).Contains(box), $"{width} x {height}");
                Assert.DoesNotContain(plates, plate => plate.IntersectsWith(box));
            }

            // Closes the bar, so that the next size begins with the same click on a closed one.
            city.hideBuildButtonList();
            driver.Run(1);
        }
    }

    private static void ExpectNamesInSight(GameDriver driver, string when)
    {
        var names = Common.allBuildItemVos.Where(build => build.Node.IsShown).Select(build => build.Node.Find("nameBg")!).ToList();
        // Guards against passing because hardly any building is shown.
        Assert.True(names.Count >= 13);
        var works = Common.allBuildItemVos.Select(build => build.Node.Find("lvUpBox")!).ToList();
        // The box of running work is shown on every building, so names must keep clear of it even
        // where nothing is being built. It is switched off again at the end, as the next size uses
        // the same city.
        works.ForEach(work => work.Active = true);
        var plates = driver.Get("Main/SysWin").AllBelow<TouchArea>().Where(area => area.IsShown)
            .Select(area => (area.Node, Box: OnScreen(area))).ToList();
        foreach (var name in names)
        {
            var (box, building) = (name.BoxOnScreen(), name.Parent!);
            var place = $"{building.Name}, {when}";
            Assert.True(name.IsShown && name.Alpha > 0, place);
            Assert.True(Around(driver.Stage).Contains(box), place);
            Assert.DoesNotContain(names.Concat(works), other => other != name && other.BoxOnScreen().IntersectsWith(box));
            // Widens the box to take in the building's own position, so plates may cover neither
            // the name nor the space between. This has to follow the check against other names,
            // which is meant for the name alone.
            box.Union(SKRect.Create(building.WorldPosition.X, -building.WorldPosition.Y, 1, 1));
            Assert.DoesNotContain(plates, plate => plate.Box.IntersectsWith(box));
        }

        works.ForEach(work => work.Active = false);
    }

    private static SKRect OnScreen(TouchArea area)
    {
        // The area's box counts Y downwards and nodes count it upwards, so the sign is turned
        // before ToWorld and again after it. A top of 10 on an unscaled node at the origin becomes
        // -10 in the world and 10 on the screen.
        var (from, to) = (area.Node.ToWorld(new(area.Box.Left, -area.Box.Top)), area.Node.ToWorld(new(area.Box.Right, -area.Box.Bottom)));
        return new(from.X, -from.Y, to.X, -to.Y);
    }

    /// <summary>
    /// A stage of 1280 x 720 units reaches from -640 to 640 and from -360 to 360.
    /// </summary>
    private static SKRect Around(Stage stage) =>
        SKRect.Create(-stage.Size.X / 2, -stage.Size.Y / 2, stage.Size.X, stage.Size.Y);
}
