/*
 * Names the star system of the loaded map, its sort and the league that holds its planet, and
 * destroys itself after 1.8 seconds.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Says for a moment which star system the player has entered, and who holds it.</summary>
public sealed class MapTipWin : BaseUI
{
    private const double Seconds = 1.8;

    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("occupyLab")] private readonly Label occupyLab = null!;
    [Child("areaTipLab")] private readonly Label areaTipLab = null!;

    public void initData()
    {
        if (Common.mapDataVo is { } shown)
        {
            var area = map_area_config.GetObj(shown.map_area_id);
            nameLab.Text = area.Name + IncClass.Inter(Say.SystemSuffix);
            areaTipLab.Text = area_sort_config.GetObj(area.Area_Sort).Name;
            // The first planet in the list speaks for the system. Without a planet, or with a
            // guild_id of 0, it counts as not held.
            occupyLab.Text = shown.map_list.Find(thing => thing.sort_id == MapItemSort.Planet)?.short_guild_info is { guild_id: > 0 } league
                ? IncClass.Inter(Say.PlanetHeldBy, IncClass.getGuildName(league))
                : IncClass.Inter(Say.PlanetNotHeld);
        }

        // Stands outside the condition, so the window also goes away when there is no map data.
        Node.Destroy(Seconds);
    }
}
