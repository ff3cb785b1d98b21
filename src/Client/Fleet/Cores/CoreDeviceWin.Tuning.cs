/*
 * Lets the player pick attribute slots of a core, pay to roll them anew, and then keep or drop the
 * result, with the mastery level drawn beside it. BindTuning hooks up the buttons from OnCreate,
 * and ShowTuning draws everything from Core, masterExpList and the chosen positions. A click on a
 * slot changes _choodeAttribVos, and sendWash asks for a roll of those positions. A result waits
 * in new_baptize_list, and while it does, slots cannot be chosen and reformBt is hidden, so
 * sendSaveWash or cancelWash has to answer first.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Rolling a core's extra attributes anew, and the mastery that grows by it.</summary>
public sealed partial class CoreDeviceWin
{
    private const int FirstSlotLevel = 5;
    private const float LockedAlpha = 0.3f;
    private const string Mastery = $"{Showcase}/reformMasterBox", SecondAttr = "coreDevelopBox/coreUpgradeBox/secondAttrBox";

    [Child("coreDevelopBox/reformTypeBt/redPoint")] private readonly Node reformPoint = null!;
    [Child(Mastery)] private readonly Node reformMasterBox = null!;
    [Child($"{Mastery}/masterTipsBt")] private readonly Button masterTipsBt = null!;
    [Child($"{Mastery}/masterTipsLab")] private readonly Label masterTipsLab = null!;
    [Child($"{Mastery}/barImg")] private readonly ProgressBar barImg = null!;
    [Child($"{Mastery}/barNumLab")] private readonly Label barNumLab = null!;
    [Child($"{SecondAttr}/attrList")] private readonly Grid<ItemCoreDeviceWinAttrList> attrList = null!;
    [Child($"{SecondAttr}/goodsList")] private readonly Grid<ItemGoods> washGoodsList = null!;
    [Child($"{SecondAttr}/reformBt")] private readonly Button reformBt = null!;
    [Child($"{SecondAttr}/saveBt")] private readonly Button saveBt = null!;
    [Child($"{SecondAttr}/cancelBt")] private readonly Button cancelBt = null!;
    [Child("masterTipsBox")] private readonly Node masterTipsBox = null!;
    [Child("masterTipsBox/clickBox")] private readonly TouchArea masterClickBox = null!;
    [Child("masterTipsBox/masterTipsListBox/masterTipsGridBox/masterTipsList")]
    private readonly Grid<ItemCoreDeviceWinMasterTipsList> masterTipsList = null!;

    /// <summary>The slots of the next tuning, in the order of choosing.</summary>
    private readonly List<int> _choodeAttribVos = [];

    /// <summary>
    /// Replaced whole by getCoreList with each list from the server. Until then it is empty, and
    /// ShowMastery hides its box.
    /// </summary>
    private List<proto_master_info> masterExpList = [];

    private void BindTuning()
    {
        reformBt.Click = sendWash;
        saveBt.Click = sendSaveWash;
        cancelBt.Click = cancelWash;
        masterTipsBt.Click = showMasterTipBox;
        masterClickBox.Click = IncClass.closeMiniWin;
    }

    private void ShowTuning()
    {
        var (hasLines, isPending, chosen) = (Core.baptize_list.Count > 0, Core.new_baptize_list.Count > 0, _choodeAttribVos.Count);
        var cost = Core.baptize_goods_info ?? new();
        var showsCost = IsTuning && hasLines && chosen > 0;
        if (IsTuning)
        {
            // tipsLab is written only while tuning, so this method leaves it alone otherwise. The
            // hint gives way to the cost or to a waiting result.
            tipsLab.Node.Active = !showsCost && !isPending;
            tipsLab.Text = hasLines ? IncClass.Inter(Say.ChooseLinesToTune) : IncClass.Inter(Say.OpensAtLevel, FirstSlotLevel);
        }

        washGoodsList.Fill(showsCost ? [cost] : [], (cell, one) => ShowCost(cell, one, chosen));
        // The price is per chosen slot: at 20 each, 3 slots light the point from 60 goods on. When
        // no cost is shown, it lights only for a price of 0 or less. A core without lines never
        // lights it.
        reformPoint.Active = hasLines && (showsCost ? IncClass.getGoodsVo(cost)._nowNum >= cost.num * chosen : cost.num <= 0);
        reformBt.Node.Active = showsCost && !isPending;
        saveBt.Node.Active = cancelBt.Node.Active = IsTuning && isPending;
        attrList.Fill(Core.magic_baptize_list.OrderBy(slot => slot.posi), ShowSlot, slot => slot.posi);
        ShowMastery();
    }

    private void ShowSlot(ItemCoreDeviceWinAttrList row, proto_magic_baptize_info slot)
    {
        var now = Core.baptize_list.Find(line => line.posi == slot.posi);
        row.initData(now, Core.new_baptize_list.Find(line => line.posi == slot.posi), slot.lv);
        // A closed slot has no line in baptize_list, so there is nothing to choose and now stays
        // null.
        row.chooseBt.Node.Active = IsTuning && now is not null;
        row.chooseBt.Disabled = Core.new_baptize_list.Count > 0;

        // Locks are set on the ship, and hold while the core is fitted. A slot that was chosen before can still be let go.
        var (isChosen, isLocked) = (_choodeAttribVos.Contains(slot.posi), now is { islock: true } && Core.rig_info is not null);
        row.lockImg.Active = isLocked;
        row.chooseBt.Node.Alpha = isLocked && !isChosen ? LockedAlpha : 1;
        row.chooseBt.PictureName = isChosen ? "ChooseBt_1" : "ChooseBt_0";
        // The handler is set anew at each drawing because it depends on the lock and on the
        // choice. A locked slot that is not chosen only explains itself; one that is chosen still
        // goes to chooseAttrib, which takes it out.
        row.chooseBt.Click = isLocked && !isChosen ? _ => IncClass.tipTextWin(Say.TuningLineLocked) : _ => chooseAttrib(slot.posi);
    }

    private void ShowMastery()
    {
        var exp = Core.master_exp;
        // A level spans min_exp up to but not including max_exp: with levels 0 to 100 and 100 to
        // 300, an exp of 100 is in the second. Exp outside all spans takes the level with the
        // highest min_exp, and an empty list gives null, which hides the box.
        var level = masterExpList.Find(one => one.min_exp <= exp && exp < one.max_exp) ?? masterExpList.MaxBy(one => one.min_exp);
        reformMasterBox.Active = IsTuning && level is not null;
        if (level is not null)
        {
            var row = magic_master_config.GetObj(level.lv);
            masterTipsLab.Text = IncClass.Inter(Say.NameAndValue, row.Name, row.Info);
            // An endless level has only a huge number as its max_exp, so progress towards it would
            // mean nothing.
            barImg.Node.Active = barNumLab.Node.Active = !ItemCoreDeviceWinMasterTipsList.IsEndless(level);
            barImg.Value = Ratio.Of(exp, level.max_exp);
            barNumLab.Text = Figures.OutOf(exp, level.max_exp);
        }
    }

    private void showMasterTipBox(Node go) => masterTipsBox.Active = true;

    private void chooseAttrib(int position)
    {
        // Remove returns false if the position was not chosen, and only then is it added at the
        // end. Clicking 3, 1 and 3 again leaves just 1.
        if (!_choodeAttribVos.Remove(position))
        {
            _choodeAttribVos.Add(position);
        }

        ShowChosen();
    }

    private void sendWash(Node go)
    {
        var cost = Core.baptize_goods_info ?? new();
        // The positions are copied into the request now, so a choice changed before the purchase
        // is settled does not alter what is sent.
        var request = new send_baptize_magic { magic_id = Core.magic_id, posi_list = [.. _choodeAttribVos] };
        IncClass.useOrBuy(
            IncClass.getGoodsVo(cost), cost.num * _choodeAttribVos.Count, PrefsName.IsNoTipBuyWashCoreUseMoney_ + Common.userId,
            () => Net.send(request), Say.AskBuyGoods);
    }

    /// <summary>
    /// Only gives the sound of success; a changed core is taken over by refreshCore.
    /// </summary>
    private static void baptizeBack(recv_baptize_magic reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            SoundAction.PlayUISound(SoundName.GetItemSound);
        }
    }

    private void sendSaveWash(Node go)
    {
        // Hidden before sending, so that a second click cannot answer the same result twice.
        // ShowTuning brings them back if a result still waits.
        saveBt.Node.Active = cancelBt.Node.Active = false;
        Net.send(new send_save_baptize_magic { magic_id = Core.magic_id, is_ok = true });
    }

    private void cancelWash(Node go) => Net.send(new send_save_baptize_magic { magic_id = Core.magic_id, is_ok = false });
}
