/*
 * Turns an attack into a rally and back, and works out whether the fleet reaches a rally in time.
 * StartRally sets the cancel clicks and the repeating timer, and opens the box at once for a
 * planet or stargate that may be rallied against. Confirming or cancelling there leads to
 * SetRally, which changes the battle type in Common and refreshes the window. The times come from
 * rallyStart or, before a rally is called, from the chosen size; supportTimer shows them and the
 * checks before departure use them.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Turning an attack into a rally of the league, and being in time for one.</summary>
public sealed partial class WarWin
{
    private const string RallyBox = "AnchorCenter/supportBox/";

    [Child(MapBox + "supportBt")] private readonly Button supportBt = null!;
    [Child(MapBox + "supportInfo")] private readonly Label supportInfo = null!;
    [Child(MapBox + "supportTipBox")] private readonly Node supportTipBox = null!;
    [Child(MapBox + "supportTipBox/supportTimeTip")] private readonly Label supportTimeTip = null!;
    [Child("AnchorCenter/supportBox")] private readonly Node supportBox = null!;
    [Child(RallyBox + "member3Bt")] private readonly Button member3Bt = null!;
    [Child(RallyBox + "member5Bt")] private readonly Button member5Bt = null!;
    [Child(RallyBox + "member10Bt")] private readonly Button member10Bt = null!;
    [Child(RallyBox + "supportItemGoods")] private readonly ItemGoods supportItemGoods = null!;
    [Child(RallyBox + "itemNameLab")] private readonly Label itemNameLab = null!;
    [Child(RallyBox + "buyGoodsBt")] private readonly Button buyGoodsBt = null!;
    [Child(RallyBox + "supportBt")] private readonly Button confirmSupportBt = null!;
    [Child(RallyBox + "cancelBt")] private readonly Button cancelSupportBt = null!;
    [Child(RallyBox + "closeBt")] private readonly Button closeSupportBt = null!;

    private Tabs rallySizes = null!;

    /// <summary>When a rally that has been called already attacks, in seconds of the server.</summary>
    private int? rallyStart;

    /// <summary>A planet or a stargate: these fall only to a rally.</summary>
    private static bool IsBody => TargetSort is MapItemSort.Planet or MapItemSort.StarGate;

    private static bool IsRally => Kind.Has(BattleTrait.IsRally);

    private static Goods RallyItem => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.SupportItem);

    /// <summary>
    /// One item pays for a rally. The free one counts only against a planet or stargate, so a city
    /// or boss still needs the item.
    /// </summary>
    private static bool CanPayRally => RallyItem._nowNum > 0 || (Common.isFreeGather && IsBody);

    /// <summary>
    /// The player must be in a league, and the target must belong neither to that league nor to
    /// him.
    /// </summary>
    private static bool MayRally =>
        (IsBody || TargetSort is MapItemSort.City or MapItemSort.Boss) && !Kind.Has(BattleTrait.NeedsNoRally)
        && Common.userVo.short_guild_info.guild_id is > 0 and var league && league != Common.battleTLeagueId
        && Common.battleTUserId != Common.userId && !IncClass.checkIsIndexArea(Common.userVo.my_area_id);

    /// <summary>
    /// Counts from 1, which leaves 0 to mean that no rally is called.
    /// </summary>
    private int supportNumIndex => rallySizes.Index + 1;

    /// <summary>0 unless the fleet is to call a rally.</summary>
    private int RallySizeToCall => Type == BattleType.SupportBegin ? supportNumIndex : 0;

    /// <summary>
    /// The subtraction comes before the ??, so without a rallyStart the whole difference is null
    /// and the waiting time of the chosen size counts. With a start at 1000 and the server at 940
    /// it gives 60; after the start it is negative.
    /// </summary>
    private int SecondsToRally => rallyStart - Common.userVo.system_time ?? RallySize.All[rallySizes.Index].Seconds;

    /// <summary>
    /// With 60 seconds left, a trip of 90 is late and one of 60 is just in time. Without a trip
    /// time nothing is late.
    /// </summary>
    private bool IsLate => IsRally && _battleWalkTime > 0 && SecondsToRally < _battleWalkTime;

    /// <summary>Seconds until the rally starts if the fleet would miss that; else 0.</summary>
    private int _battleStartTime => IsLate ? Math.Max(0, SecondsToRally) : 0;

    private void BindRally()
    {
        // The order must match RallySize.All: buttons and sizes are paired by it, and the index of
        // the tab later picks the size.
        Button[] sizes = [member3Bt, member5Bt, member10Bt];
        rallySizes = new Tabs(sizes);
        foreach (var (button, size) in sizes.Zip(RallySize.All))
        {
            button.Text = IncClass.stringFormat(Game.WordsOf("@{0} fleets, {1} minutes at most"), size.Fleets, size.Seconds / 60);
        }

        supportBt.Click = _ => supportBattle();
        confirmSupportBt.Click = _ => confirmSupport();
        buyGoodsBt.Click = _ => IncClass.buyAndThen(RallyItem, 1, "", () => { });
    }

    private void StartRally()
    {
        closeSupportBt.Click = cancelSupportBt.Click = _ => cancelSupport();
        Repeat(1, supportTimer);
        if (IsBody && MayRally)
        {
            supportBattle();
        }
    }

    private void supportBattle()
    {
        supportBox.Active = true;
        ShowRallyItem();
    }

    private void ShowRallyItem()
    {
        var item = RallyItem;
        // RallyItem fetches the goods at each read, so the local keeps the one whose needed number
        // is set here.
        item._needNum = 1;
        supportItemGoods.initData(item);
        if (Common.isFreeGather && IsBody)
        {
            supportItemGoods.goodsNum!.Text = "0/0";
        }

        itemNameLab.Text = item._name;
        buyGoodsBt.Node.Active = !CanPayRally;
    }

    private void confirmSupport()
    {
        // Without means to pay, the click only offers to buy the item. The type stays, so the
        // player has to confirm again afterwards.
        if (CanPayRally)
        {
            SetRally(BattleType.SupportBegin);
        }
        else
        {
            IncClass.buyAndThen(RallyItem, 1, "", () => { });
        }
    }

    /// <summary>
    /// A planet or stargate has no plain attack to go back to, so the type stays as it is and the
    /// player is told why. Other targets return to Sigle.
    /// </summary>
    private void cancelSupport()
    {
        if (IsBody)
        {
            supportBox.Active = false;
            IncClass.tipTextWin(Say.OnlyByRally);
        }
        else
        {
            SetRally(BattleType.Sigle);
        }
    }

    private void SetRally(BattleType type)
    {
        // Goes first, because the window reads the kind of battle from Common and the steps below
        // depend on it.
        Common.battleType = type;
        supportBox.Active = false;
        supportBt.IconName = IsRally ? ChosenIcon : "";
        initData();
        ShowTimes();
        sendNeedBattleRes();
        if (!HasFleet)
        {
            AskAboutTarget();
        }
    }

    /// <summary>
    /// At most one of the two signs is shown: the tip to hurry if the fleet would miss the start,
    /// or else the time of the start.
    /// </summary>
    private void supportTimer()
    {
        supportTipBox.Active = _battleStartTime > 0;
        warTime.Colour = RedIf(IsLate);
        supportInfo.Node.Active = IsRally && !supportTipBox.Active;
        if (IsRally)
        {
            // For a rally already called the sum stays the same, as in 940 + 60 = 1000. Before the
            // call the wait is fixed, so the time shown moves on with the server's clock.
            supportInfo.Text = IncClass.Inter(Say.StartsAt, IncClass.convertLongToDateTimeStr(Common.userVo.system_time + SecondsToRally));
            supportTimeTip.Text = IncClass.Inter(Say.AskHurryToRally, IncClass.secondToTime(_battleStartTime));
        }
    }
}
