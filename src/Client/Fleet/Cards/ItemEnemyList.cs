/*
 * Fills one cell of a list of enemy ships: the ship's id leads to its design, which gives the
 * picture and, through its sort, the name, while count and rank come straight from the record.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A kind of the enemy's ships, and how many there are of it.</summary>
public sealed class ItemEnemyList : Component
{
    [Child("heroShipImg")] private readonly Sprite heroShipImg = null!;
    [Child("num")] private readonly Label num = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("starImg")] private readonly Sprite starImg = null!;

    public void initData(proto_rig_num_info ships, bool isShowName)
    {
        var design = rig_config.GetObj(ships.rig_id);
        heroShipImg.PictureName = design.RigPic;
        num.Text = $"x{ships.num}";
        rigName.Text = rig_sort_config.GetObj(design.RigSortId).StrName;
        // The name is written even when hidden, so no text of an earlier ship stays behind.
        rigName.Node.Active = isShowName;
        IncClass.setStarImg(starImg, ships.rig_rank);
    }
}
