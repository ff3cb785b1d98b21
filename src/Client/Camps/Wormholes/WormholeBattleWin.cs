/*
 * Leads the player through an attack by wormhole, from the entry to the battle. showMain asks for
 * the state and getInfo shows one of three things: the attack, the wait with its price, or that
 * none are left. readyBattle and coolNow both open WarWin for the fleet; once the server has
 * accepted it, chooseTeamBack starts the search, and the found city is shown by matchBack. The two
 * boxes take turns through showBox, which also stops the countdown of the target.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Attacks through a wormhole: the entry tells what is left for today and leads to the choice of a fleet.</summary>
public sealed partial class WormholeBattleWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/enterBox")] private readonly Node enterBox = null!;
    [Child("AnchorCenter/enterBox/closeBt")] private readonly Button closeBt = null!;
    [Child("AnchorCenter/enterBox/dailyNumLab")] private readonly Label dailyNumLab = null!;
    [Child("AnchorCenter/enterBox/needResNumLab")] private readonly Price searchPrice = null!;
    [Child("AnchorCenter/enterBox/warBt")] private readonly Button warBt = null!;
    [Child("AnchorCenter/enterBox/noNumBt")] private readonly Button noNumBt = null!;
    [Child("AnchorCenter/enterBox/quickBox")] private readonly Node quickBox = null!;
    [Child("AnchorCenter/enterBox/quickBox/quickBt")] private readonly Button quickBt = null!;
    [Child("AnchorCenter/enterBox/quickBox/moneyNumLab")] private readonly Price skipPrice = null!;
    [Child("AnchorCenter/enterBox/quickBox/timeLab")] private readonly Countdown timeLab = null!;

    /// <summary>
    /// Set when the choice of a fleet opens and sent only with the attack itself, so it has to last
    /// through the search and any change of target.
    /// </summary>
    private bool _isUseMoney;

    public static WormholeBattleWin? Instance => Windows.Find<WormholeBattleWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_convey_battle_info reply:
                getInfo(reply);
                break;
            case recv_edit_convey_team reply:
                chooseTeamBack(reply);
                break;
            case recv_collect_convey_info reply:
                matchBack(reply.user_info);
                break;
            case recv_open_convey_battle reply:
                goBattleBack(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        // The server is told after the window has closed, whichever way led here.
        base.closeWin();
        Net.send(send_out_convey.Id);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBt.Click = clickCloseWin;
        // Never enabled: it only tells that no attacks are left.
        noNumBt.Disabled = true;
        warBt.Click = _ => readyBattle();
        quickBt.Click = _ => coolNow();
        timeLab.Write = seconds => IncClass.Inter(Say.NextWormholeAttackIn, IncClass.secondToTime(seconds));
        // When the wait ends, the button for the attack takes the place of the paid one without a
        // new request.
        timeLab.Ended = () =>
        {
            quickBox.Active = false;
            warBt.Node.Active = true;
        };
        CreateTargetView();
    }

    protected override void OnStart()
    {
        base.OnStart();
        showMain();
    }

    private void showMain()
    {
        showBox(isEntry: true);
        // All three stay hidden until getInfo knows which one applies.
        quickBox.Active = warBt.Node.Active = noNumBt.Node.Active = false;
        // Leaves a target that may still be held before asking for the state.
        Net.send(send_out_convey.Id);
        Net.send(send_get_convey_battle_info.Id);
    }

    private void showBox(bool isEntry)
    {
        enterBox.Active = isEntry;
        cityBox.Active = !isEntry;
        // Otherwise a countdown left running would start the attack from the entry.
        retimeLab.Until(0);
    }

    private void getInfo(recv_get_convey_battle_info reply)
    {
        // A battle that is already running is entered at once, and nothing else of the reply is
        // used.
        if (reply.battle_id > 0)
        {
            Main.Instance.EnterBattle(reply.battle_id, BattleType.Sneak, isIndex: false);
            closeWin();
            return;
        }

        // With now_num 2 and max_num 5, "3/5" are left: last_time 0 shows warBt, last_time 90
        // shows quickBox. With now_num 5 only noNumBt appears.
        var hasAttacks = reply.now_num < reply.max_num;
        searchPrice.Amount = reply.need_game_money;
        changePrice.Amount = reply.need_game_money;
        skipPrice.Amount = reply.need_money;
        quickBox.Active = hasAttacks && reply.last_time > 0;
        warBt.Node.Active = hasAttacks && reply.last_time < 1;
        noNumBt.Node.Active = !hasAttacks;
        dailyNumLab.Text = IncClass.Inter(Say.WormholeAttacksLeft, $"{reply.max_num - reply.now_num}/{reply.max_num}");
        // Reads the state of quickBox set just above, so it has to come after it.
        timeLab.Until(quickBox.Active ? Common.userVo.system_time + reply.last_time : 0);
    }

    /// <summary>
    /// Serves the first search and each change of target, as getInfo gives both the same price.
    /// </summary>
    private bool CanPaySearch() => IncClass.checkResources(searchPrice.Amount, 0, 0);

    private void readyBattle()
    {
        if (CanPaySearch())
        {
            ChooseTeam(isUseMoney: false);
        }
    }

    /// <summary>
    /// The question becomes moot once quickBox is hidden, since nobody should pay to skip a wait
    /// that is over. There may be no question to mark, hence the null check.
    /// </summary>
    private void coolNow() => IncClass.checkAndConfirmPay(
        skipPrice.Amount, IncClass.Inter(Say.AskAttackWormholeAgain, skipPrice.Amount), "@Open now",
        () => ChooseTeam(isUseMoney: true), PrefsName.IsNoTipCoolWormholeBattleUseMoney_ + Common.userId)
        ?.IsMoot = () => !quickBox.Active;

    private void ChooseTeam(bool isUseMoney)
    {
        // Stored before WarWin opens, because goBattle reads it later.
        _isUseMoney = isUseMoney;
        WarWin.Open(new(BattleType.Sneak));
    }

    /// <summary>The view changes when there is a target to show.</summary>
    private void chooseTeamBack(recv_edit_convey_team reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            // The search starts only after the fleet has been accepted; a refusal goes back to the
            // entry and loads its state again.
            Net.send(send_collect_convey_info.Id);
        }
        else
        {
            showMain();
        }
    }
}
