using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The kinds of tower that the city has been told of. All towers of a kind share its level.</summary>
internal static class TowerKinds
{
    /// <summary>Towers that stand or are being made; ruins leave room for new ones.</summary>
    public static int Placed =>
        Common.buildFortressVos.Sum(kind => kind.posi_list.Count(place => place.now_hp >= 1 || place.mission_id > 0));

    public static List<proto_build_info> Sorted() => Common.buildFortressVos = [.. Common.buildFortressVos.OrderBy(kind => kind.build_id)];

    /// <summary>The weapon, which names and pictures the kind.</summary>
    public static Goods GoodsOf(proto_build_info kind) =>
        kind.equip_id_list is [var weapon, ..] ? IncClass.getGoodsVo(GoodsSort.Equip, weapon) : new();

    /// <summary>City defence is still too low for it.</summary>
    public static bool IsLocked(proto_build_info kind) => kind is { id: 0, lv: 0 };

    public static List<EquipEff> EffectsOf(proto_build_info kind, proto_equip_info? weapon) =>
        weapon is null ? [] : IncClass.getEquipInfo(weapon, kind.equip_num);
}
