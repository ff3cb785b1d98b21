/*
 * Clears the plan and puts a marker on it for each place of a fortress building that has
 * equipment.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The towers of another commander's city, on a small plan.</summary>
internal static class TowerPlan
{
    /// <param name="markerLayout">Has a picture "buildImg".</param>
    public static void Show(Node plan, List<proto_user_build_convey_info> buildings, string markerLayout, float scale)
    {
        plan.Clear();
        // The check of Count also keeps the index 0 below within the list.
        foreach (var kind in buildings.Where(kind => build_config.GetObj(kind.build_id).BuildSortId == BuildSort.Fortress
            && kind.equip_id_list.Count > 0))
        {
            // The places of one entry share the picture of its first equipment: three places give
            // three equal markers.
            foreach (var place in kind.posi_list)
            {
                var marker = Main.Instance.Stage.Layouts.Create(markerLayout, plan)!;
                marker.Position = new Vector2(place.x, place.y) * scale;
                marker.Find<Sprite>("buildImg")!.PictureName = IncClass.getGoodsVo(GoodsSort.Equip, kind.equip_id_list[0])._bigPic;
            }
        }
    }
}
