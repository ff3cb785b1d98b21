using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One way to get some goods: what its button says, and where it leads.</summary>
/// <param name="Type">One of <see cref="WayKind"/>; <see cref="WayGuide"/> follows it.</param>
/// <param name="Pirates">Those who drop the goods; none for all other ways.</param>
public sealed record GetWay(string Text, int Type, map_res_config? Pirates = null)
{
    /// <summary>All ways to some goods: what gives them, then the pirates who drop them.</summary>
    public static IEnumerable<GetWay> To(Goods goods) => Read(goods._way).Concat(FromPirates(goods));

    /// <summary>Reads "text number,kind of way|…"; leaves out what the player can't do any more, or not yet.</summary>
    public static IEnumerable<GetWay> Read(string ways) =>
        from way in ways.Split('|')
        let parts = way.Split(',')
        where parts.Length >= 2
        let type = int.Parse(parts[1])
        where type switch
        {
            WayKind.FirstPurchase => !Common.userVo.is_frist_pay,
            WayKind.CrystalOffers or WayKind.GiftOffers => Common.userVo.is_frist_pay,
            WayKind.PowerGift => Common.userVo.power_gift > 0,
            _ => true,
        }
        select new GetWay(IncClass.Inter(int.Parse(parts[0])), type);

    /// <summary>Which pirates of the player's part of the galaxy drop some goods.</summary>
    public static IEnumerable<GetWay> FromPirates(Goods goods) =>
        guild_drop_config.OfGoods(goods._goodsSortId, goods._goodsId).SelectMany(drop => drop.Sources())
            .Where(source => SystemsOf(source.Object).Any())
            .Select(source => new GetWay(source.Object.Name, source.League.FindWayType, source.Object));

    /// <summary>Where in the player's part of the galaxy some pirates live.</summary>
    public static IEnumerable<map_area_config> SystemsOf(map_res_config pirates) =>
        map_area_config.GetList().Where(area => area.Civilization_Lv <= Common.civilizationLv && area.Resources.Contains(pirates.Id));
}
