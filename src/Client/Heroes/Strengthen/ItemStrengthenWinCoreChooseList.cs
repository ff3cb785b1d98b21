/*
 * Shows one core in the chooser with its picture, name, level and a tip on whether it suits the
 * ship. initData keeps the core in dataVo, from which the window later reads the details and the
 * number to fit.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A core that could be fitted.</summary>
public sealed class ItemStrengthenWinCoreChooseList : Component
{
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("coreImg")] private readonly Sprite coreImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;
    [Child("loadedImg")] private readonly Node loadedImg = null!;

    public proto_magic_info dataVo { get; private set; } = new();

    private int _lv => dataVo.now_magic_info?.lv ?? 0;

    private bool _isAllowUp => IncClass.checkGoodsIsEnough(dataVo.up_goods_list);

    /// <param name="rigType">Of the ship that is to get it.</param>
    public void initData(proto_magic_info core, int rigType)
    {
        dataVo = core;
        var (magicConfigVo, fits) = (magic_config.GetObj(core.magic_id), core.rig_type_id_list.Contains(rigType));
        rankImg.PictureName = $"goodsBg_4_{magicConfigVo.Rank}";
        coreImg.PictureName = magicConfigVo.Pic;
        nameLab.Text = magicConfigVo.Name;
        // Level 0, which also covers a core without level data, leaves the label blank.
        lvLab.Text = _lv >= 1 ? $"Lv.{_lv} " : "";
        // A core with a ship's record is already carried by a ship.
        loadedImg.Active = core.rig_info is not null;
        // The tip appears only when the goods for raising the core suffice, so a core that does
        // not fit and cannot be paid for shows no warning here.
        tipsLab.Node.Active = _isAllowUp;
        tipsLab.Text = IncClass.Inter(fits ? Say.CoreCanBeRaised : Say.CoreDoesNotFit);
        tipsLab.Colour = fits ? ColorType.NoColor : ColorType.RedColor;
    }
}
