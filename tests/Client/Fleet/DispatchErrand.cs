using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>What the tests of the dispatch window and of the missions panel both do.</summary>
public abstract class DispatchErrand : Errand
{
    protected const string War = "Main/WarWin/AnchorCenter";
    protected const string Trip = $"{War}/mapWarBox";
    protected const string Panel = "Main/BattleListWin/AnchorRight/moveBox";

    protected static IReadOnlyList<ItemBattleListWinBattleList> Missions => BattleListWin.Instance!.itemVos;

    protected static List<ItemWarHeroList> Ships => WarWin.Instance!.allHeroVos;

    /// <summary>The captains in the five slots, 0 for an empty one.</summary>
    protected long[] Team => [.. Enumerable.Range(1, 5).Select(place => Slot(place)._id)];

    protected static MapThing Nearest(Player player, short sort, int area = 0) =>
        player.World.Module<StarSystems>().Of(area == 0 ? player.Info.my_area_id : area)
            .Where(thing => thing.Sort == sort && thing.OwnerId == 0)
            .MinBy(thing => Math.Abs(thing.X - player.Info.my_x) + Math.Abs(thing.Y - player.Info.my_y))!;

    /// <returns>How many the player has now.</returns>
    protected static int Give(Player player, int item)
    {
        player.Give(GoodsSort.Item, item, 1);
        return player.Count(GoodsSort.Item, item);
    }

    protected ItemWarHeroList Slot(int place) => Driver.Get<ItemWarHeroList>($"{War}/shipBox/warShipBox/itemWarHeroList{place}");

    protected void StartOnMap(GameDriver driver)
    {
        Driver = driver;
        GameDriver.Main.openScene(WinName.Map);
        Driver.WaitUntil(() => Map.Instance?.myCity is not null, "the own city to be on the map");
        Driver.Run(1);
    }

    protected void Click(ItemWarHeroList card) => Click(card.Node.Find("heroRig")!);

    /// <summary>Opens the window as the map does, wherever the target is.</summary>
    protected void Aim(MapThing target)
    {
        var seen = OnServer(target.SeenBy);
        WarWin.Open(new(BattleType.Sigle, seen, IncClass.getMapResName(seen)));
        Driver.WaitFor("Main/WarWin");
        Driver.Run(1);
    }

    protected void OpenMissions() => Click("Main/SysWin/AnchorRight/battleListBt");

    /// <summary>Lets minutes pass on the server without drawing them.</summary>
    protected void SkipUntil(Func<Player, bool> isSo, string what)
    {
        for (var step = 0; !OnServer(isSo); step++)
        {
            Driver.Server.Advance(step < 600 ? 3 : throw new DriverException($"Waited in vain for {what}"));
        }
    }
}
