/*
 * Keeps the player's side panel up to date and sends its orders. ShowHulls takes new hull figures
 * into the ship cards and hands the repair price to ShowRepairPrice; ShowUpkeep draws counters,
 * effects and revival, and may start a repair by itself. All repairs end in doSendRepair, which
 * sends the last known price. Revival and beacons ask for confirmation first, and the prices for
 * them come from boardVo.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's own things on the board: ships, repair and revival, beacons, effects and rewards.</summary>
public sealed partial class ChessWin
{
    private const string ShipBox = FunBox + "/shipBox";

    /// <summary>So far above the middle of the screen four rows fit under the plates; over the ship panel there are fewer.</summary>
    private const float UsualLift = 28, LiftOverShips = 74;

    [Child(FunBox + "/changeBt")] private readonly Button changeBt = null!;
    [Child(FunBox + "/buffBt")] private readonly Button buffBt = null!;
    [Child(FunBox + "/skillBox")] private readonly Node skillBox = null!;
    [Child(FunBox + "/skillBox/scoreBt")] private readonly Button scoreBt = null!;
    [Child(FunBox + "/skillBox/beaconBt")] private readonly Button beaconBt = null!;
    [Child(ShipBox)] private readonly Node shipBox = null!;
    [Child(ShipBox + "/shipList")] private readonly Grid<ItemRigHero> shipList = null!;
    [Child(ShipBox + "/repairBt")] private readonly Button autoRepairBt = null!;
    [Child(ShipBox + "/mendBt")] private readonly Button mendBt = null!;
    [Child(ShipBox + "/reliveBt")] private readonly Button reliveBt = null!;
    [Child(ShipBox + "/reliveBt/tipsLab")] private readonly Countdown reliveTimer = null!;
    [Child(EventBox + "/btList/repairBt")] private readonly Button repairBt = null!;
    [Child("AnchorCenter/buffBox")] private readonly Node buffBox = null!;
    [Child("AnchorCenter/buffBox/buffListBox/buffListGridBox/buffList")] private readonly Grid<ItemChessWinBuffList> buffList = null!;

    /// <summary>
    /// Set only by ShowRepairPrice; 0 or less means there is nothing to repair.
    /// </summary>
    private int _repairNeedMetal;

    /// <summary>
    /// The user id is part of the key, so accounts on the same device keep separate settings.
    /// </summary>
    private static string AutoRepairKey => $"{PrefsName.IsAutoRepairInChess_}{Common.userId}";

    private bool RepairsByItself => Stage.Preferences.GetInt(AutoRepairKey) == 1;

    /// <summary>
    /// Also true with no cards at all, because All holds for an empty list: until ships are listed,
    /// the board treats the fleet as down.
    /// </summary>
    private bool _isDead => shipList.Rows.All(card => card._nowHp <= 0);

    private void BindUpkeep()
    {
        showRigBox(false);
        changeBt.Click = _ => showRigBox(!shipBox.Active);
        scoreBt.Click = showReward;
        beaconBt.Click = _ => setBeacon();
        buffBt.Click = _ => showBuffBox();
        autoRepairBt.Click = _ => sendRepair();
        repairBt.Click = mendBt.Click = _ => doSendRepair();
        reliveBt.Click = _ => sendRelive();

        // The server tells when the fleet is back, and the drawing then repairs it if that is wanted.
        reliveTimer.Write = left => IncClass.Inter(Say.BackOnBoardIn, IncClass.secondToTime2(left));
        ShowAutoRepair();
    }

    /// <summary>
    /// The ship panel and the skill box take turns, and the camera's lift must change with them to
    /// keep the board's middle in the free space.
    /// </summary>
    private void showRigBox(bool isShown)
    {
        shipBox.Active = isShown;
        skillBox.Active = !isShown;
        camera.Lift = isShown ? LiftOverShips : UsualLift;
    }

    private void ShowHulls(recv_ref_index_fb_mystery_user_list push)
    {
        foreach (var hull in push.hero_list)
        {
            // Ships are matched by user_hero_id; one without a card or without base numbers is
            // skipped.
            var card = shipList.Rows.FirstOrDefault(one => one.dataVo?.user_hero_id == hull.user_hero_id);
            if (card?.dataVo is { user_rig_info: { base_info: { } numbers } ship } captain)
            {
                ship.now_hp = hull.now_hp;
                numbers.max_hp = hull.max_hp;
                ship.is_kill = hull.is_kill;
                // Worked out from the full power in base_info, not from the last reduced value, so
                // repeated pushes don't shrink it again and again.
                ship.power = FleetPower.Left(numbers.power, hull.now_hp, hull.max_hp);
                card.initDataByHeroVo(captain);
            }
        }

        // A push without ships leaves the old price standing, whatever need_repair_met says.
        if (push.hero_list.Count > 0)
        {
            ShowRepairPrice(push.need_repair_met);
        }
    }

    private void ShowRepairPrice(int metal)
    {
        // One assignment keeps the field and both price labels equal, so the price seen is the one
        // sent.
        _repairNeedMetal = repairBt.Node.Find<Price>("numLab")!.Amount = mendBt.Node.Find<Price>("numLab")!.Amount = metal;
        repairBt.Node.Active = changeBt.Node.Find("redPoint")!.Active = metal > 0;
        mendBt.Disabled = metal <= 0;
    }

    private void ShowUpkeep(proto_mystery_user_info me)
    {
        Write(scoreBt.Node, "numLab", Figures.Whole(me.now_score));
        Write(beaconBt.Node, "numLab", Figures.OutOf(me.now_posi_num, me.max_posi_num));
        buffBt.Node.Active = me.eff_list.Count > 0;
        // An open box is filled again, so it follows effects that came or went.
        if (buffBox.Active)
        {
            showBuffBox();
        }

        var isDown = myItem!.AwaitsRevival;
        // reliveBt still shows the state of the last drawing here, so the panel opens only when
        // the fleet goes down. Setting the button first would lose that; without the test, each
        // update would reopen a panel the player closed.
        if (isDown && !reliveBt.Node.Active)
        {
            showRigBox(true);
        }

        reliveBt.Node.Active = isDown;
        autoRepairBt.Node.Active = !isDown;
        mendBt.Node.Active = !isDown;
        reliveBt.Node.Find<Price>("numLab")!.Amount = boardVo!.revive_need_money;
        reliveTimer.For(myItem.SecondsLeft);
        // Repairs by itself only if the metal covers the whole price: at a price of 300, 299 sends
        // nothing and 300 does.
        if (!isDown && RepairsByItself && _repairNeedMetal > 0 && Common.userVo.metal >= _repairNeedMetal)
        {
            doSendRepair();
        }
    }

    private void ShowAutoRepair() => autoRepairBt.PictureName = $"Common_ChooseBt{(RepairsByItself ? 1 : 0)}";

    private void sendRepair()
    {
        Stage.Preferences.Set(AutoRepairKey, RepairsByItself ? 0 : 1);
        ShowAutoRepair();
        // Reads the setting just written, so switching it on repairs at once and switching it off
        // sends nothing.
        if (RepairsByItself && _repairNeedMetal > 0)
        {
            doSendRepair();
        }
    }

    private void doSendRepair() => Net.send(new send_repair_fb_mystery_rig { tool_id = fbToolId, need_met = _repairNeedMetal });

    private void sendRelive()
    {
        var price = boardVo!.revive_need_money;
        // The question becomes moot when reliveBt is hidden, that is when the fleet returns while
        // the player still thinks. The ?. covers the case that no question came back.
        IncClass.checkAndConfirmPay(
            price, IncClass.Inter(Say.AskReturnToFight, price), "@Revive",
            () => Net.send(new send_mystery_relive_user { tool_id = fbToolId }))
            ?.IsMoot = () => !reliveBt.Node.Active;
    }

    private void setBeacon()
    {
        if (Me is { } me)
        {
            // A beacon in stock costs nothing: with 2 left the price is 0 and is_money false; with
            // 0 left one is bought for posi_need_money.
            var isPaid = me.now_posi_num < 1;
            var price = isPaid ? boardVo!.posi_need_money : 0;
            IncClass.checkAndConfirmPay(
                price, isPaid ? IncClass.Inter(Say.AskBuyBeacon, price) : IncClass.Inter(Say.AskSetBeacon), "@Set a beacon",
                () => Net.send(new send_mystery_record_posi { tool_id = fbToolId, is_money = isPaid }));
        }
    }

    private void showBuffBox()
    {
        buffBox.Active = true;
        // An effect that runs out hides its own row, without waiting for the next update.
        buffList.Fill(Me!.eff_list, (row, buff) => row.initData(buff, ended: () => row.Node.Active = false), buff => buff.eff_id);
    }

    private void showReward(Node go)
    {
        // Needs the board's data for the scores, and doesn't open a second window over one already
        // there.
        if (boardVo is not null && RaidRewardWin.Instance is null)
        {
            Main.Open<RaidRewardWin>().showRewardBox(Team.ToList(), boardVo.fb_score_list);
        }
    }
}
