/*
 * Runs the window of solo raids. Opening or resuming it asks the server for the raids; requestData
 * passes the reply to getRaidInfo, which stores it and calls changeRaid, and this draws the place
 * and ends in doChooseHard for the difficulty. Later changes replace one raid and take the same
 * path. raidIndex and raidHard hold the choice that the other methods read through raidVo and
 * Difficulty, so these work only once a list with a raid has arrived.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Solo raids: four places, five difficulties each, a few tries a day.</summary>
public sealed partial class RaidWin : BattleModeWin, IServerWindow, IResumable
{
    [Child("raidBt{1..4}")] private readonly Button[] raidBts = null!;
    [Child("cutBox/raidBg")] private readonly Sprite raidBg = null!;
    [Child("raidNameLab")] private readonly Label raidNameLab = null!;
    [Child("raidInfoBg")] private readonly Node raidInfoBg = null!;
    [Child("raidInfoBg/raidInfo")] private readonly Label raidInfo = null!;
    [Child("raidInfoBg/rankImg")] private readonly Sprite rankImg = null!;
    [Child("raidInfoBg/difficultName")] private readonly Label difficultName = null!;
    [Child("raidInfoBg/changeDifficultBt")] private readonly Button easierBt = null!;
    [Child("raidInfoBg/changeDifficultBt2")] private readonly Button harderBt = null!;
    [Child("raidInfoBg/userLvTip")] private readonly Node userLvTip = null!;
    [Child("raidInfoBg/bootyListBox/bootyGridBox/bootyList")] private readonly Grid<ItemGoods> bootyList = null!;
    [Child("raidInfoBg/restNum")] private readonly Label restNum = null!;
    [Child("raidInfoBg/buyNumLab")] private readonly Label buyNumLab = null!;
    [Child("raidInfoBg/firePowerLab")] private readonly Label firePowerLab = null!;
    [Child("raidInfoBg/battleRaidBt")] private readonly Button battleRaidBt = null!;
    [Child("raidInfoBg/goBattleBt")] private readonly Button goBattleBt = null!;
    [Child("raidInfoBg/autoBattleBt")] private readonly Button autoBattleBt = null!;
    [Child("raidInfoBg/buyBt")] private readonly Button buyBt = null!;

    /// <summary>
    /// In the order of the buttons, at most one for each. No entry has an empty hard_list:
    /// getRaidInfo filters them out, and refreshRaidInfo keeps the old list when none is sent.
    /// </summary>
    private List<proto_fb_info> raidVos = [];
    /// <summary>
    /// Counts from 1, like the buttons, while raidHard counts from 0; changeRaid and chooseHard
    /// clamp them, so that raidVo and Difficulty stay within their lists.
    /// </summary>
    private int raidIndex = 1;
    private int raidHard;
    /// <summary>
    /// The price of one more try; below 1, no more can be bought today.
    /// </summary>
    private int _buyNeedMoney;

    private proto_fb_info raidVo => raidVos[raidIndex - 1];

    private proto_fb_hard_info Difficulty => raidVo.hard_list[raidHard];

    /// <summary>
    /// Kept for each player and place: for user 57 at place 2 the key ends in 57_2.
    /// </summary>
    private string HardKey => $"{PrefsName.RaidHard_}{Common.userId}_{raidIndex}";

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_fb_list list:
                getRaidInfo(list);
                break;
            case recv_ref_fb_info changed:
                refreshRaidInfo(changed);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>Only the player's own closing ends the raid's hold: after a battle the window comes back.</summary>
    public override void clickCloseWin(Node go)
    {
        base.clickCloseWin(go);
        Common.raidTypeId = 0;
        Common.nowCHooseRaidHard = 0;
    }

    public void Resume() => Net.send(send_get_fb_list.Id);

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var (index, button) in raidBts.Index())
        {
            // index belongs to this turn of the loop, so each button keeps its own number.
            button.Click = _ => changeRaid(index + 1);
        }

        easierBt.Click = _ => chooseHard(raidHard - 1);
        harderBt.Click = _ => chooseHard(raidHard + 1);
        buyBt.Click = _ => confirmBuyTime(then: null);
        battleRaidBt.Click = _ => openWarWin();
        goBattleBt.Click = _ => Main.Instance.EnterBattle(raidVo.battle_id, BattleType.Raid, isIndex: false);
        autoBattleBt.Click = _ => changeAutoBattle();
        BindRecords();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_fb_list.Id);
    }

    private void OpenDispatch() =>
        WarWin.Open(new(BattleType.Raid, fb_type_config.GetObj(Common.raidTypeId).Name) { EnemyPower = Difficulty.power });

    private void getRaidInfo(recv_get_fb_list list)
    {
        raidVos = [.. list.fb_list.Where(kind => kind.hard_list.Count > 0).Take(raidBts.Length)];
        ShowOffer(list.buy_num, list.buy_num_max, list.need_money);
        // Common.raidIndex brings back the place last chosen; changeRaid turns a 0 into 1.
        changeRaid(Common.raidIndex);
    }

    private void refreshRaidInfo(recv_ref_fb_info changed)
    {
        ShowOffer(changed.buy_num, changed.buy_num_max, changed.need_money);
        if (changed.fb_info is { } fresh)
        {
            // Some servers tell only the tries and the battle.
            fresh.hard_list = fresh.hard_list.Count > 0
                ? fresh.hard_list : raidVos.Find(kind => kind.fb_type_id == fresh.fb_type_id)?.hard_list ?? [];
            // Swapped in at the same position, so raidIndex still points to the same place; a raid
            // that isn't listed changes nothing.
            raidVos = raidVos.ConvertAll(kind => kind.fb_type_id == fresh.fb_type_id ? fresh : kind);
            changeRaid(raidIndex);
        }
    }

    private void ShowOffer(int bought, int most, int price)
    {
        _buyNeedMoney = price;
        buyNumLab.Text = Figures.OutOf(most - bought, most);
    }

    /// <param name="number">Of the button, from 1.</param>
    private void changeRaid(int number)
    {
        // With no raids the clamp below would throw, as its upper bound of 0 is under its lower
        // bound of 1.
        if (raidVos.Count == 0)
        {
            return;
        }

        // Set before the loop, because raidVo reads raidIndex to tell which card is chosen.
        Common.raidIndex = raidIndex = Math.Clamp(number, 1, raidVos.Count);
        // Stops at the shorter list, so buttons without a raid are left untouched.
        foreach (var (button, kind) in raidBts.Zip(raidVos))
        {
            var (card, row) = (button.Node, fb_type_config.GetObj(kind.fb_type_id));
            card.Active = true;
            card.Find("chooseImg")!.Active = kind == raidVo;
            card.Find("battleImg")!.Active = kind.battle_id > 0;
            card.Find<Label>("raidNameLab")!.Text = row.Name;
            card.Find<Label>("numLab")!.Text = $"{Math.Max(0, kind.now_num)}";
            card.Find<Sprite>("rigTypeIcon")!.PictureName = row.Pic;
        }

        var chosen = fb_type_config.GetObj(raidVo.fb_type_id);
        raidInfoBg.Active = true;
        raidBg.PictureName = $"BigBg{raidIndex}";
        raidNameLab.Text = chosen.Name;
        raidInfo.Text = chosen.Info;
        Common.raidTypeId = raidVo.fb_type_id;
        restNum.Text = $"{Math.Max(0, raidVo.now_num)}";
        ShowAutoBattle();
        // The saved difficulty may exceed what this raid offers: a saved 4 with three difficulties
        // becomes 2. Only chooseHard saves, so the stored value stays.
        raidHard = Math.Clamp(Stage.Preferences.GetInt(HardKey), 0, raidVo.hard_list.Count - 1);
        doChooseHard();
    }

    private void chooseHard(int index)
    {
        raidHard = Math.Clamp(index, 0, raidVo.hard_list.Count - 1);
        Stage.Preferences.Set(HardKey, raidHard);
        doChooseHard();
    }

    /// <summary>
    /// Draws the difficulty at raidHard. While a battle of this raid runs, the difficulty can't be
    /// changed, and the button to enter that battle takes the place of the one to start.
    /// </summary>
    private void doChooseHard()
    {
        var isFighting = raidVo.battle_id > 0;
        Common.nowCHooseRaidHard = raidHard + 1;
        difficultName.Text = RaidLooks.NameOf(raidHard + 1);
        rankImg.PictureName = RaidLooks.IconOf(raidHard + 1);
        easierBt.Disabled = isFighting || raidHard == 0;
        harderBt.Disabled = isFighting || raidHard == raidVo.hard_list.Count - 1;
        goBattleBt.Node.Active = isFighting;
        battleRaidBt.Node.Active = !isFighting;
        userLvTip.Active = !Difficulty.is_open;
        battleRaidBt.Disabled = !Difficulty.is_open;
        firePowerLab.Text = Figures.Whole(Difficulty.power);
        bootyList.Fill(Difficulty.goods_list, (cell, goods) =>
        {
            cell.initData(goods);
            cell.hideNum();
        });
    }

    private void confirmBuyTime(Action? then)
    {
        if (_buyNeedMoney < 1)
        {
            IncClass.tipTextWin(Say.NoneLeftToBuyToday);
            return;
        }

        // The day may end meanwhile, and bring new tries for nothing.
        var (price, order) = (_buyNeedMoney, new send_buy_fb_num { fb_id = raidVo.fb_type_id });
        // Price and order are fixed before the question, so a change of place meanwhile doesn't
        // alter what is bought. A new price makes the question moot. then runs right after the
        // order is sent, without waiting for the reply.
        IncClass.confirmPay(price, IncClass.Inter(Say.AskBuyRaidTry, price), "@Buy", () =>
        {
            Net.send(order);
            then?.Invoke();
        })?.IsMoot = () => _buyNeedMoney != price;
    }

    private void openWarWin()
    {
        // A battle at any of the places blocks a new one, not just one at the chosen place. With
        // no tries left, the dispatch opens only after the purchase is confirmed.
        if (raidVos.Exists(kind => kind.battle_id > 0))
        {
            IncClass.tipTextWin(Say.RaidStillFought);
        }
        else if (raidVo.now_num > 0)
        {
            OpenDispatch();
        }
        else
        {
            confirmBuyTime(then: OpenDispatch);
        }
    }

    private void changeAutoBattle()
    {
        // Toggle comes first, since ShowAutoBattle reads the state back from AutoBattle.
        AutoBattle.Raid(raidVo.fb_type_id).Toggle();
        ShowAutoBattle();
    }

    private void ShowAutoBattle() => autoBattleBt.PictureName = AutoBattle.Raid(raidVo.fb_type_id).IsOn ? "ChooseBt1" : "ChooseBt0";
}
