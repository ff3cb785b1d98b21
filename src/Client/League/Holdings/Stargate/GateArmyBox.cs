/*
 * Lists a stargate's guard ships and asks the server to raise the rank of the chosen one.
 * getArmyInfo opens the list, refreshBuyArmyInfo updates single ships after a change, and Show
 * delivers the gate's record, whose league_money pays for the upgrades. chooseNpcRigItem draws the
 * details; the list calls it through Changed, and Show calls it directly so that new money is
 * reflected at once.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A stargate's guard ships. The lord raises their ranks with the gate's money.</summary>
public sealed class GateArmyBox : Component
{
    [Child("shipListBox/shipListGridBox/shipList")] private readonly Grid<ItemLeagueWinBuyArmyList> shipList = null!;
    [Child("maxTip")] private readonly Node maxTip = null!;
    [Child("buyInfoBox")] private readonly Node buyInfoBox = null!;
    [Child("buyInfoBox/itemLeagueWinBuyArmyList/rigName")] private readonly Label rigName = null!;
    [Child("buyInfoBox/itemLeagueWinBuyArmyList/rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("buyInfoBox/preStarImg")] private readonly Sprite preStarImg = null!;
    [Child("buyInfoBox/nextStarImg")] private readonly Sprite nextStarImg = null!;
    [Child("buyInfoBox/prePowerNumLab")] private readonly Label prePowerNumLab = null!;
    [Child("buyInfoBox/nextPowerNumLab")] private readonly Label nextPowerNumLab = null!;
    [Child("buyInfoBox/costMoneyLab")] private readonly Label costMoneyLab = null!;
    [Child("buyInfoBox/moneyLab")] private readonly Label moneyLab = null!;
    [Child("buyInfoBox/noTipsLab")] private readonly Label noTipsLab = null!;
    [Child("buyInfoBox/buyMoneyBt")] private readonly Button buyMoneyBt = null!;

    private proto_planet_info gate = new();
    /// <summary>
    /// Highest rank open at present. A ship at rank 3 with a limit of 3 gets a note in place of the
    /// button.
    /// </summary>
    private int rankLimit;

    public void Show(proto_planet_info record)
    {
        gate = record;
        // With no row chosen only the record is kept; the next choice draws from it.
        if (shipList.Chosen is { } row)
        {
            chooseNpcRigItem(row);
        }
    }

    public void getArmyInfo(recv_get_stargate_army army)
    {
        // Tested before the box is made active: the list is reset only when the box was closed,
        // not when a reply arrives while it is open.
        if (!Node.Active)
        {
            shipList.Reset();
        }

        Node.Active = true;
        rankLimit = army.limit_rig_rank;
        shipList.Changed = chooseNpcRigItem;
        // Both parts start hidden, and choosing a ship shows one of them. With an empty list
        // neither appears.
        buyInfoBox.Active = maxTip.Active = false;
        buyMoneyBt.Click = _ => sendBuyRig(shipList.Chosen!.dataVo);
        shipList.Fill(army.rig_list, (row, ship) => row.initData(ship), ship => ship.user_rig_id);
    }

    public void refreshBuyArmyInfo(List<proto_rig_info> ships)
    {
        foreach (var ship in ships)
        {
            // News of a ship without a row is skipped; this method never adds rows.
            if (shipList.Rows.FirstOrDefault(row => row.dataVo.user_rig_id == ship.user_rig_id) is not { } changed)
            {
                continue;
            }

            // Compares with the row's old data, so it must come before initData replaces it. A
            // change that doesn't raise the rank updates the row without effect or sound.
            if (changed.dataVo.rig_rank < ship.rig_rank)
            {
                IncClass.playEffect(changed.Node, "ItemCoreDeviceWinUpgradeEff", 1);
                SoundAction.PlayUISound(SoundName.lvUpTip);
            }

            changed.initData(ship);
            // Moves the choice to the changed ship; if the news holds several, the last one with a
            // row ends up chosen.
            shipList.Choose(row => row == changed);
        }
    }

    private void chooseNpcRigItem(ItemLeagueWinBuyArmyList row)
    {
        var ship = row.dataVo;
        // A ship without next_base_info can't rise further, so just one of the two parts is
        // active. The rest of the method needs that next record for the new power.
        buyInfoBox.Active = ship.next_base_info is not null;
        maxTip.Active = ship.next_base_info is null;
        if (ship.next_base_info is not { } next)
        {
            return;
        }

        var goods = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        rigName.Text = goods._name;
        rigBigImg.PictureName = goods._bigPic;
        prePowerNumLab.Text = Figures.Whole(ship.power);
        nextPowerNumLab.Text = Figures.Whole(next.power);
        IncClass.setStarImg(preStarImg, ship.rig_rank);
        IncClass.setStarImg(nextStarImg, ship.rig_rank + 1);
        // The rank limit hides the button, whereas a lack of money only disables it and turns the
        // price red.
        buyMoneyBt.Node.Active = ship.rig_rank < rankLimit;
        noTipsLab.Text = buyMoneyBt.Node.Active ? "" : IncClass.Inter(Say.NextStarNotOpen);
        buyMoneyBt.Disabled = gate.league_money < ship.need_league_money;
        costMoneyLab.Text = Figures.Whole(ship.need_league_money);
        moneyLab.Text = Figures.Whole(gate.league_money);
        costMoneyLab.Colour = buyMoneyBt.Disabled ? ColorType.RedColor : ColorType.NoColor;
    }

    private void sendBuyRig(proto_rig_info ship)
    {
        // Checks the latest record again at the click. Money equal to the price is enough.
        if (gate.league_money < ship.need_league_money)
        {
            IncClass.tipTextWin(Say.StoredMoneyShort);
            return;
        }

        Net.send(new send_stargate_up_army { map_goods_id = gate.id, id = ship.user_rig_id });

        // The next star has another price.
        Stage.Input.PauseSeries();
    }
}

public sealed class ItemLeagueWinBuyArmyList : Component
{
    [Child("itemRigHero")] private readonly ItemRigHero itemRigHero = null!;

    public proto_rig_info dataVo { get; private set; } = new();

    public void initData(proto_rig_info ship)
    {
        dataVo = ship;
        itemRigHero.initData(ship);
        itemRigHero.deleteHero();

        // The ship's picture is a button, which would swallow the click that chooses the row.
        itemRigHero.heroRig.Click = _ => Node.Get<TouchArea>()?.Click?.Invoke(Node);
    }
}
