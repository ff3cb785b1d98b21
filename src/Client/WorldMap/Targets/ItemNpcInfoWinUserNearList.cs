/*
 * Shows one ship with its attack, health and repair cost, and sends the order to repair it. The
 * initData overloads build on each other: the longest stores team, owner and kind of place, the
 * next stores the ship, and the one without arguments draws from what is stored. The longest
 * therefore has to come first, after which the shorter ones can renew the row.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship of the fleet at a target. Those of the player's own standing fleet can be repaired out there.</summary>
public sealed class ItemNpcInfoWinUserNearList : Component
{
    [Child("itemRigs")] private readonly ItemRigs itemRigs = null!;
    [Child("atkNum")] private readonly Label atkNum = null!;
    [Child("hpPro")] private readonly ProgressBar hpPro = null!;
    [Child("hpNum")] private readonly Label hpNum = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("rigTypeLab")] private readonly Label rigTypeLab = null!;
    [Child("costBox/costMetal")] private readonly Label costMetal = null!;
    [Child("costBox/costItem")] private readonly Label costItem = null!;
    [Child("costBox")] private readonly Node costBox = null!;
    [Child("repairBt")] private readonly Button repairBt = null!;
    [Child("killTip")] private readonly Node killTip = null!;

    private long _teamId;
    private long _userId;
    private short _mapSortId;
    private Goods itemGoodsVo = new();

    public proto_rig_info dataVo { get; private set; } = new();

    private int NeedMetal => dataVo.repair_info?.need_metal ?? 0;

    private int NeedItems => dataVo.repair_info?.need_num ?? 0;

    public void initData(proto_rig_info ship, long team, long owner, short mapSort)
    {
        _teamId = team;
        _userId = owner;
        _mapSortId = mapSort;
        initData(ship);
    }

    public void initData(proto_rig_info ship)
    {
        dataVo = ship;
        initData();
    }

    /// <summary>Shows the ship again, as what the player has may have changed.</summary>
    public void initData()
    {
        // Fetched again on each call, because the number held colours the cost below and repairRig
        // passes this object on.
        itemGoodsVo = IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.Repair);
        itemRigs.initData(dataVo);
        rigName.Text = itemRigs.rigGoodsVo._name;
        rigTypeLab.Text = itemRigs.rigGoodsVo._rigTypeName;

        var isOwn = _userId == Common.userId;
        // The box needs a cost of either kind; the button needs a cost in metal and a standing
        // fleet as well.
        costBox.Active = isOwn && NeedMetal + NeedItems > 0;
        repairBt.Node.Active = isOwn && _mapSortId == MapItemSort.StandArmy && NeedMetal > 0;
        ShowCost(costMetal, isOwn ? NeedMetal : 0, Common.userVo.metal);
        ShowCost(costItem, isOwn ? NeedItems : 0, itemGoodsVo._nowNum);

        // Keeps the whole at 1 or more when base_info is missing or its max_hp is 0, so that
        // neither the figures nor the bar is measured against zero.
        var most = Math.Max(1, dataVo.base_info?.max_hp ?? 0);
        atkNum.Text = IncClass.Inter(Say.TargetAttack, string.Create(Figures.Signs, $"{dataVo.base_info?.fire ?? 0:0.0}/s"));
        hpNum.Text = Figures.OutOf(dataVo.now_hp, most);
        hpPro.Value = Ratio.Of(dataVo.now_hp, most);
        killTip.Active = dataVo.is_kill;
        hpPro.Node.Active = hpNum.Node.Active = !dataVo.is_kill;
    }

    protected override void OnCreate()
    {
        repairBt.Click = _ => repairRig();
        itemRigs.Node.GetOrAdd<TouchArea>().Click = _ => IncClass.showShipInfoWin(dataVo);
    }

    /// <summary>
    /// A need of 0 hides the label, which is also how the costs of other players' ships disappear.
    /// Holding exactly enough isn't red: with a need of 500, 499 is and 500 is not.
    /// </summary>
    private static void ShowCost(Label label, int need, int held)
    {
        label.Node.Active = need > 0;
        label.Text = Figures.Short(need);
        label.Colour = held < need ? ColorType.RedColor : ColorType.NoColor;
    }

    private void repairRig()
    {
        // The metal is checked first. Only if that passes does useOrBuy see to the items, and the
        // order is sent from its callback.
        if (IncClass.checkResources(0, NeedMetal, 0))
        {
            IncClass.useOrBuy(
                itemGoodsVo, NeedItems, "", () => Net.send(new send_team_repair { team_id = _teamId, user_rig_id = dataVo.user_rig_id }));
        }
    }
}
