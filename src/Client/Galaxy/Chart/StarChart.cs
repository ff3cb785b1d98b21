using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The star systems and their routes, placed as the tables say: the galaxy map, the route chooser and the choice of a camp all show
/// it. Zooming spreads the systems; names and signs keep their size.
/// </summary>
public sealed class StarChart : Component
{
    [Child("territories")] public readonly Territories territories = null!;
    [Child("lineList")] private readonly Node lineList = null!;
    [Child("positionList")] private readonly Node positionList = null!;

    public List<ItemStellar> stellarItemVos { get; } = [];

    public List<ItemStargate> gateItemVos { get; } = [];

    public ItemStellar? findStellar(int id) => stellarItemVos.Find(card => card.mapAreaConfigVo.Id == id);

    public ItemStargate? findLine(long id) => gateItemVos.Find(line => line.planetLineConfigVo.Id == id);

    public void initData(IEnumerable<map_area_config> areas)
    {
        foreach (var area in areas)
        {
            stellarItemVos.Add(Stage.Layouts.Create<ItemStellar>(positionList));
            stellarItemVos[^1].initData(area);
        }

        loadLine();
    }

    /// <summary>Shows who holds the planets and the stargates of some systems.</summary>
    public void showAreas(List<proto_area_info> areas)
    {
        foreach (var area in areas)
        {
            findStellar(area.area_id)?.initData(area);
            area.star_list.ForEach(gate => findLine(gate.id)?.initData(gate));
        }

        territories.Show(stellarItemVos);
    }

    /// <param name="scale">From the galaxy's units to those of the screen.</param>
    /// <param name="starScale">How large the suns are.</param>
    public void Spread(Vector2 scale, float starScale)
    {
        territories.Node.Scale = scale;
        foreach (var card in stellarItemVos)
        {
            card.Node.Position = card.Place * scale;
            card.ScaleStar(starScale);
        }

        gateItemVos.ForEach(line => line.Span());
    }

    private void loadLine()
    {
        foreach (var route in planet_line_config.GetList())
        {
            if (findStellar(route.FromAreaId) is { } from && findStellar(route.ToAreaId) is { } to)
            {
                gateItemVos.Add(Stage.Layouts.Create<ItemStargate>(lineList));
                gateItemVos[^1].initData(route, from, to);
            }
        }
    }
}
