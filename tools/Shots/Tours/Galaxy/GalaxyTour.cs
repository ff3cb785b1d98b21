/*
 * Tours the galaxy map, the panel beside a chosen system, and the exploration window reached from
 * there. Most tours extend a shorter one: Treasure runs Ruins, Planets, Explored, Discoveries and
 * Bosses in turn. Choose presses a system on the chart and needs the map window open.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class GalaxyTour : Tour
{
    private const string Galaxy = "Main/CivilizationMapWin", Panel = $"{Galaxy}/AnchorRight/manorBox";
    private const string Exploration = "Main/StarExplorationWin/AnchorCenter";
    private const int OpenSystem = 8, LockedSystem = 19;

    /// <summary>
    /// Read from the open window at each use, so it must not be touched before Bosses or a tour
    /// built on it has run.
    /// </summary>
    private static StarChart Chart => CivilizationMapWin.Instance!.Layer.Chart;

    public void Bosses() => FromOverlay("worldMapBt");

    public void Leagues()
    {
        Bosses();
        Click($"{Galaxy}/AnchorTop/viewChangeBox/rightBt");
    }

    public void Discoveries()
    {
        Bosses();
        Click($"{Galaxy}/AnchorTop/viewChangeBox/leftBt", $"{Galaxy}/AnchorBottomLeft/iconBox/btBox/openBt");
    }

    public void Near()
    {
        Leagues();
        Show(() => CivilizationMapWin.Instance!.Layer.WheelTurned(new(-300, 60), 6));
        Choose(OpenSystem);
    }

    public void Camps()
    {
        Bosses();
        Choose(CampSystem);
        Click($"{Panel}/campBt");
    }

    public void Explored()
    {
        Discoveries();
        Choose(OpenSystem);
    }

    public void Locked()
    {
        Discoveries();
        Choose(LockedSystem);
    }

    public void Unlock()
    {
        Locked();
        Click($"{Panel}/exploreBox/lockBox/lookBt");
    }

    public void Stargate()
    {
        Leagues();
        // Needs a gate whose record has a guild id above 0; First throws if there is none.
        Show(() => Driver.Click(Chart.gateItemVos.First(line => line.dataVo!.short_guild_info.guild_id > 0).gateBox.Node));
    }

    public void Route()
    {
        Enter();
        // The move comes first because the road below starts from the player's own area.
        MoveTo(CampSystem);
        FromRing(ThingIn(OpenSystem, MapItemSort.NPC), "attackArmyBt");
        Click(Control(WinName.WarWin, "setRoadBt"));
        // Presses the systems along the road in order but leaves out the last: for a road of 3, 5,
        // 8 it presses 3 and 5. A road must exist, as null can't be sliced.
        foreach (var area in Roads.Find(Common.userVo.my_area_id, OpenSystem)![..^1])
        {
            Click(Windows.Find<ChooseRoadWin>()!.Chart.findStellar(area)!.thisPic.Node);
        }
    }

    public void Planets()
    {
        Explored();
        Click($"{Panel}/exploreBox/unlockBox/lookBt");
    }

    public void Reward()
    {
        Planets();
        Click($"{Exploration}/planetBox/areaBox/bigGiftBt");
    }

    public void Ruins()
    {
        Planets();
        Click($"{Exploration}/tuinsBt");
    }

    public void Treasure()
    {
        Ruins();
        // Sent as a message from the client, so no button for using the goods has to be found.
        Show(() => Net.send(new send_use_goods { goods_id = GoodsIdEum.Treasure, num = 1 }), 4);
    }

    private void Choose(int area) => Click(Chart.findStellar(area)!.thisPic.Node);
}
