using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship that the yard offers, and what stands between the player and building it.</summary>
/// <param name="Ship">As it is built.</param>
/// <param name="Best">At its highest level.</param>
public sealed record ShipDesign(proto_rig_info Ship, proto_rig_info? Best)
{
    /// <summary>The city's ship yard; null until the city has been seen. The server checks its level in any case.</summary>
    public static Build? Yard => Common.allBuildItemVos.Find(build => build.buildSortId == BuildSort.RigFactroy);

    public bool IsLocked => Yard?.lv < Ship.build_lv;

    public bool HasMaterials =>
        Ship.mat_list.TrueForAll(material => IncClass.getGoodsVo(GoodsSort.Material, material.goods_id)._nowNum >= material.num);

    public bool CanBeBuilt =>
        !IsLocked && HasMaterials && Common.userVo.game_money >= Ship.make_game_money && Common.userVo.metal >= Ship.make_metal;

    public Goods Goods => IncClass.getGoodsVo(GoodsSort.Rig, Ship.rig_id);
}
