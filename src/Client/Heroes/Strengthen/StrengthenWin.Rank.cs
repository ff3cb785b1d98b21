/*
 * Shows what the next star of the chosen ship brings and costs, and asks the server for it.
 * ShowRank fills the gains whenever doShowInfo runs, whichever tab is open, while ShowRankPrice
 * also runs alone when the player's means change. sendUpRig checks the conditions and sends the
 * request; rigLvUp answers success with sound and effect and starts the timer that leads back to
 * the equipment.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tab of stars: what the next rank gives and what it takes.</summary>
public sealed partial class StrengthenWin
{
    private const string Rank = $"{Work}/rigLvUpBox";
    /// <summary>
    /// The way back is shorter than the effect, so the tab changes while the effect still runs on
    /// the big picture, which stands beside all tabs.
    /// </summary>
    private const double EffectSeconds = 4, BackToEquipmentSeconds = 1.7;

    [Child($"{Rank}/starNext")] private readonly Sprite starNext = null!;
    [Child($"{Rank}/powerGain")] private readonly ItemRigQualityList powerGain = null!;
    [Child($"{Rank}/rigQualityBox/rigQualityGridBox/rigQualityList")] private readonly Grid<ItemRigQualityList> rigQualityList = null!;
    [Child($"{Rank}/equipAdd")] private readonly Node equipAdd = null!;
    [Child($"{Rank}/equipAdd/equipImg")] private readonly Sprite newEquipImg = null!;
    [Child($"{Rank}/equipAdd/equipBg")] private readonly Sprite newEquipBg = null!;
    [Child($"{Rank}/equipAdd/equipNameLab")] private readonly Label newEquipName = null!;
    [Child($"{Rank}/equipAdd/equipInfo")] private readonly Label newEquipInfo = null!;
    [Child($"{Rank}/levelCapLab")] private readonly Label levelCapLab = null!;
    [Child($"{Rank}/equipNeedLab")] private readonly Condition equipNeedLab = null!;
    [Child($"{Rank}/itemGoods")] private readonly ItemGoods rankMaterial = null!;
    [Child($"{Rank}/costGameMoney")] private readonly Price costGameMoney = null!;
    [Child($"{Rank}/tips")] private readonly Label rankTips = null!;
    [Child($"{Rank}/rigLvUpBt")] private readonly Button rigLvUpBt = null!;

    private void BindRank() => rigLvUpBt.Click = sendUpRig;

    private void showRigLvUpBox()
    {
        var rig = nowRigItem!;
        // Refused before the tab is chosen, so the player stays on the tab he was on.
        if (rig.IsTopRank)
        {
            IncClass.tipTextWin(Say.ShipHasAllStars, TipKind.News);
            return;
        }

        tabs.Choose(RankTab);
        ShowRankPrice(rig);
        if (!rig._isUpMatAllow)
        {
            IncClass.buttonTip(rankMaterial.Node);
        }
    }

    private void ShowRank(ItemRigStrengthenList rig)
    {
        var ship = rig.dataVo;
        openLvUpBt.Grey = rig.IsTopRank;
        IncClass.setStarImg(starNext, rig._rank + 1);
        powerGain.initData(new(Game.WordsOf("@Power"), ship.power, ship.next_base_info!.power, power => Figures.Whole((long)power)));
        rigQualityList.Reset();
        rigQualityList.Fill(RankGain.Of(ship), (line, gain) => line.initData(gain), gain => gain.Name);
        // The cap after the next star: with a cap of 30 now and 10 levels a rank it would read 40.
        levelCapLab.Text = $"{rig.LevelCap + rig_config.EquipLevelsPerRank}";
        ShowNewSlot(rig._equipListNext);
        ShowRankPrice(rig);
    }

    private void ShowNewSlot(List<proto_goods_info> opened)
    {
        // One new item is shown, the first. The box stays hidden if the star opens nothing or if
        // equip_config does not know the id.
        equipAdd.Active = opened is [var first, ..] && equip_config.Find(first.goods_id) is not null;
        if (equipAdd.Active)
        {
            var goods = IncClass.getGoodsVo(opened[0].goods_sort_id, opened[0].goods_id);
            newEquipImg.PictureName = goods._icon;
            newEquipBg.PictureName = goods._goodsBg;
            newEquipName.Text = goods._name;
            newEquipInfo.Text = goods._info;
        }

        if (opened.Count > 1)
        {
            Log.Warn("战舰升星解锁武器超出一个 (a star opens more than one weapon)");
        }
    }

    private void ShowRankPrice(ItemRigStrengthenList rig)
    {
        costGameMoney.Amount = rig._upGameMoney;
        rankMaterial.Node.Active = rig._matList.Count > 0;
        // The last entry of the list is the one shown; an empty list leaves the tile hidden by the
        // line above.
        if (rig._matList is [.., var need])
        {
            var material = IncClass.getGoodsVo(need.goods_sort_id, need.goods_id);
            material._needNum = need.num;
            rankMaterial.initData(material);
        }

        // Counted over open equipment: with four open slots and three of them at the cap, this
        // reads three out of four.
        var done = Figures.OutOf(rig.OpenEquipment.Count(equip => equip.lv >= rig.LevelCap), rig.OpenEquipment.Count());
        equipNeedLab.Show($"{IncClass.Inter(Say.EquipmentAtLevel, rig.LevelCap)} ({done})", rig._isAllEquipUp);
        // The age limit comes first, because no raising of equipment helps against it. Its text
        // counts one star less than the rank, so a highest rank of 5 is told as 4 stars.
        rankTips.Text = rig.IsAtAgeLimit ? IncClass.Inter(Say.AgeAllowsStars, Common.userVo.civilization_max_rank - 1)
            : rig._isAllEquipUp ? "" : IncClass.Inter(Say.RaiseAllEquipmentFirst);
        // Disabled is kept for the age limit. For other lacks the button is just grey, and
        // sendUpRig tells the player what is missing.
        rigLvUpBt.Disabled = rig.IsAtAgeLimit;
        rigLvUpBt.Grey = !rig._isAllowUp;
    }

    /// <summary>
    /// Checks material, then equipment, then money, and names the first that fails. The age limit
    /// is not among them, as ShowRankPrice disables the button for it.
    /// </summary>
    private void sendUpRig(Node go)
    {
        var rig = nowRigItem!;
        if (!rig._isUpMatAllow)
        {
            IncClass.tipTextWin(Say.NotEnoughMaterials);
            IncClass.buttonTip(rankMaterial.Node);
        }
        else if (!rig._isAllEquipUp)
        {
            IncClass.tipTextWin(Say.RaiseAllEquipmentFirst);
        }
        else if (IncClass.checkResources(rig._upGameMoney, 0, 0))
        {
            Net.send(new send_up_rig_rank { user_rig_id = rig._id });
        }
    }

    /// <summary>The ship's record has come ahead of the reply, and has the new star already.</summary>
    private void rigLvUp(recv_up_rig_rank reply)
    {
        // The result is passed on first, even if the player has folded the ship away since; effect
        // and timer need a chosen ship.
        if (!IncClass.getBackResult(reply.result) || nowRigItem is null)
        {
            return;
        }

        SoundAction.PlayUISound(SoundName.NewRig);
        IncClass.playEffect(rigBigImg.Node, "ItemRigLvUpEff", seconds: EffectSeconds);
        // Two stars in quick succession leave one timer, counted from the later.
        Cancel(showEquipBoxTimer);
        Later(BackToEquipmentSeconds, showEquipBoxTimer);
    }

    /// <summary>Goes back to the equipment, whose levels can be raised again with the new star.</summary>
    private void showEquipBoxTimer()
    {
        // In the meantime the player may have changed the tab or folded the ship away, and is then
        // left where he is.
        if (IsOn(RankTab))
        {
            showEquipInfoBox();
        }
    }
}
