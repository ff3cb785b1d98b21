/*
 * Shows the star map at different sizes, with fleets under way and with single things on it
 * selected. Choose clicks a wanted item, and PiratesInfo and FleetInfo go on from its menu.
 * FieldInfo and NeighboursFleet work on the client's objects directly instead of clicking. The
 * items come from the static list in Common, so the map is entered before that list is read.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class MapTour : Tour
{
    private const string Look = "Main/Map/mainLayer/mapItemActBox/lookArmyBt";

    public void View() => Enter(WinName.Map);

    public void Newcomer()
    {
        EnterAsNewcomer();
        Enter(WinName.Map);
        Driver.Run(1);
    }

    public void Far()
    {
        View();
        Driver.Run(40);
        Show(() => Common.mapSize = 6);
        Driver.Run(2);
    }

    public void Crowd()
    {
        View();
        Driver.Run(40);
        Show(() => Common.mapSize = 1.9f);
        Driver.Run(2);
    }

    public void UnderWay()
    {
        View();
        OnServer((world, player) =>
        {
            var hangar = player.Get<Hangar>();
            // The queue hands out each captain once, so no captain flies in both fleets. Two
            // targets with three captains each need six ready ones; with fewer, Dequeue throws.
            var captains = new Queue<long>(hangar.Captains.Where(hangar.IsReady).Select(captain => captain.Id));
            foreach (var (x, y) in new[] { (12640, 7460), (11420, 6980) })
            {
                var order = new proto_team_atk
                {
                    hero_id_list = [captains.Dequeue(), captains.Dequeue(), captains.Dequeue()], map_area_id = player.Info.my_area_id,
                    formation_id = 1,
                    one2 = x, one3 = y,
                };
                world.Module<MarchOrders>().Handle(player, new send_team_garrison { atk_info = order });
            }
        });
        Driver.Run(3);
    }

    public void Point()
    {
        View();
        // Pressed and released at the same spot with one frame between, so that the map sees both
        // events and takes them as a click, not a drag.
        Driver.PointerDown(new(-330, 30));
        Driver.Frame();
        Driver.PointerUp(new(-330, 30));
        Driver.Run(1);
    }

    public void Pirates() => Choose(item => item._sortId == MapItemSort.NPC);

    public void City() => Choose(item => item == Map.Instance!.myCity);

    public void Fleet() => Choose(item => item.IsOwn && item._sortId == MapItemSort.StandArmy);

    public void PiratesInfo()
    {
        Pirates();
        Click(Look);
    }

    public void FleetInfo()
    {
        Fleet();
        Click(Look);
    }

    public void FieldInfo()
    {
        Enter(WinName.Map);
        // No click on the map has chosen anything here, so the current item is set by hand before
        // the window opens. First throws if no field of these three sorts is loaded.
        Common.nowMapItem = Common.allMapItemVos.First(item =>
            item._sortId is MapItemSort.Money or MapItemSort.Metal or MapItemSort.Particle);
        Open<NpcInfoWin>();
    }

    public void NeighboursFleet()
    {
        View();
        static MapItem? Find() => Common.allMapItemVos.Find(item => item is { IsOwn: false, _userId: > 0, _sortId: MapItemSort.StandArmy });
        // The fleet is not ordered here but waited for, up to 600 seconds. An owner id above zero
        // keeps out standing fleets that belong to nobody.
        Driver.WaitUntil(() => Find() is not null, "a neighbour's fleet to stand in view", seconds: 600);
        var fleet = Find()!;
        Show(() => fleet.showControlPanel(fleet.Node));
        Driver.Run(1);
    }

    private void Choose(Func<MapItem, bool> isWanted)
    {
        View();
        // Several items may match, so the one nearest the origin is clicked: of two at (30, 40)
        // and (-60, 80), with lengths 50 and 100, the first wins. At least one item has to match.
        Driver.ClickAt(Common.allMapItemVos.Where(isWanted).MinBy(item => item.Node.WorldPosition.Length())!.Node.WorldPosition);
        Driver.Run(1);
    }
}
