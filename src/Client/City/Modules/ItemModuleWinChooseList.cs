/*
 * Draws one module on offer and passes it to the fit callback when its button is pressed.
 * ModuleWin fills the rows from the server's offer and gives its own Fit method, so the row itself
 * sends nothing.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A module that may go into the chosen socket.</summary>
public sealed class ItemModuleWinChooseList : Component
{
    [Child("moduleImg")] private readonly Sprite moduleImg = null!;
    [Child("moduleImg/lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("effLab")] private readonly Label effLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("changeNumLab")] private readonly Price changeNumLab = null!;
    [Child("installBt")] private readonly Button installBt = null!;
    [Child("changeBt")] private readonly Button changeBt = null!;

    /// <param name="price">Crystals for replacing the module that is there.</param>
    public void initData(proto_goods_info _equipVo, int price, Action<proto_goods_info> fit)
    {
        var goodsVo = IncClass.getGoodsVo(_equipVo.goods_sort_id, _equipVo.goods_id);
        moduleImg.PictureName = goodsVo._bigPic;
        nameLab.Text = goodsVo._name;
        infoLab.Text = goodsVo._info;
        lvNumLab.Text = $"Lv.{_equipVo.lv}";

        // The record has no field for faster reloading; the table has.
        var effect = IncClass.getEquipInfo(_equipVo.now_equip_info ?? new(), 1).FirstOrDefault() ?? goodsVo._effList?.FirstOrDefault();
        effLab.Text = effect is null ? "" : $"{effect.eff_name}  {ModuleDetails.ValueOf(effect)}";
        // The price also picks the button: 50 shows changeBt, and 0, which ModuleWin passes for an
        // empty socket, shows installBt.
        changeNumLab.Amount = price;
        changeBt.Node.Active = price > 0;
        installBt.Node.Active = price == 0;
        // Both buttons share one handler. Setting it on each call ties the click to this module,
        // not to one that the row showed before.
        changeBt.Click = installBt.Click = _ => fit(_equipVo);
    }
}
