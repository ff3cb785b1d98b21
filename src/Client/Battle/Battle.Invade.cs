/*
 * Shows the waves, scores and energy of an invasion and asks the server for them. On the first
 * load startLoad calls BeginInvade, which in a live invasion shows the boxes and sends two
 * requests. Replies and later updates go into invadeUserVos and the round fields, and
 * loadInvadeProgress redraws from these. TakeCourse fills the round fields as well, before
 * BeginInvade runs. ResetInvade, reached through ResetOverlay, hides the boxes and empties that
 * state.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An invasion comes in waves, and several players fight it together for energy and score.</summary>
public sealed partial class Battle
{
    private const float OpenX = 167, ClosedX = -240;

    [Child("BattleWin/TopLeft/raidToolBox")] private readonly Node raidToolBox = null!;
    [Child("BattleWin/TopLeft/raidToolBox/closeBox")] private readonly Node raidCloseBox = null!;
    [Child("BattleWin/TopLeft/raidToolBox/openBox/moveBox")] private readonly Node raidInfoMoveBox = null!;
    [Child("BattleWin/TopLeft/raidToolBox/openBox/moveBox/toolListBox/toolListGridBox/toolList")]
    private readonly Grid<ItemBattleWinRaidToolList> toolList = null!;
    [Child("BattleWin/TopLeft/raidResBox")] private readonly Node raidResBox = null!;
    [Child("BattleWin/TopLeft/raidResBox/energyNumLab")] private readonly Label energyNumLab = null!;
    [Child("BattleWin/TopLeft/raidResBox/etherNumLab")] private readonly Label etherNumLab = null!;
    [Child("BattleWin/Top/raidInvadeProgressBox")] private readonly Node raidInvadeProgressBox = null!;
    [Child("BattleWin/Top/raidInvadeProgressBox/roundLab")] private readonly Label roundLab = null!;
    [Child("BattleWin/Top/raidInvadeProgressBox/timeLab")] private readonly Label roundTimeLab = null!;

    /// <summary>
    /// Replaced as a whole by getInvadeInfo, then kept up to date player by player in
    /// refreshInvadeInfo.
    /// </summary>
    private List<proto_invade_user_info> invadeUserVos = [];
    private int _roundNum;
    private int _roundMaxNum;
    /// <summary>
    /// Seconds to the next wave. It runs on below zero until the server sends a new value.
    /// </summary>
    private int _roundLastTimeNum;

    /// <summary>What it costs to bring a ship back before its time.</summary>
    internal int _reliveNeedMoney { get; private set; }

    /// <summary>
    /// Turns at the start of a slide, since SlideToolBox switches raidCloseBox at once while the
    /// list still moves.
    /// </summary>
    private bool IsScoreOpen => raidToolBox.Active && !raidCloseBox.Active;

    internal void ShowInvade()
    {
        raidToolBox.Active = raidResBox.Active = raidInvadeProgressBox.Active = true;
        SlideToolBox(isOpen: true);
    }

    private void BindInvade()
    {
        Listen(raidCloseBox, "helpBt", () => Main.Open<RaidHelpWin>());
        Listen(raidCloseBox, "openBt", () => SlideToolBox(isOpen: true));
        Listen(raidInfoMoveBox, "raidToolBt", () => SlideToolBox(isOpen: false));
        Listen(raidInfoMoveBox, "skillBt", showInvadeSkillWin);
        Listen(raidInfoMoveBox, "rewardBt", showInvadeRewardWin);

        static void Listen(Node box, string name, Action click) => box.Find<Button>(name)!.Click = _ => click();
    }

    private void ResetInvade()
    {
        raidToolBox.Active = raidResBox.Active = raidInvadeProgressBox.Active = false;
        invadeUserVos = [];
        _reliveNeedMoney = 0;
        _roundNum = 0;
        _roundMaxNum = 0;
        _roundLastTimeNum = 0;
        ShowSteps([]);
    }

    /// <summary>
    /// Replays stop at the condition, so their boxes stay hidden as ResetInvade left them. Heads
    /// with a team id of 0 or less are left out of the request.
    /// </summary>
    private void BeginInvade()
    {
        if (IsLive && Common.battleType == BattleType.Invade)
        {
            ShowInvade();
            Net.send(new send_get_invade_user_list { battle_id = _battleId });
            var teams = myHeroHeadList.Select(head => head._teamId).Where(id => id > 0);
            Net.send(new send_get_invade_army_info { battle_id = _battleId, id_list = [.. teams] });
        }
    }

    private void SlideToolBox(bool isOpen)
    {
        raidCloseBox.Active = !isOpen;
        raidInfoMoveBox.MoveTo(raidInfoMoveBox.Position with { X = isOpen ? OpenX : ClosedX }, 0.5, Ease.QuartOut);
    }

    /// <summary>
    /// ShowEnergy follows the opening because it hands the energy to the window's instance. The
    /// list slides away even if the window was open already.
    /// </summary>
    private void showInvadeSkillWin()
    {
        if (!Windows.IsOpen(WinName.RaidInvadeSkillWin))
        {
            Main.Open<RaidInvadeSkillWin>();
            ShowEnergy();
        }

        SlideToolBox(isOpen: false);
    }

    private void showInvadeRewardWin()
    {
        if (!Windows.IsOpen(WinName.RaidRewardWin))
        {
            Main.Open<RaidRewardWin>().sendInvade();
        }
    }

    /// <summary>
    /// The server's seconds replace the local count, so any drift of the timer ends with each such
    /// message.
    /// </summary>
    private void refreshInvadeCoolTime(recv_ref_battle_army_cooltime wave)
    {
        _roundNum = wave.now_round;
        _roundLastTimeNum = wave.last_cool_time;
        loadInvadeProgress();
    }

    private void getInvadeInfo(recv_get_invade_user_list reply)
    {
        _reliveNeedMoney = reply.revive_need_money;
        invadeUserVos = reply.user_list;
        // The rows have to be filled before loadInvadeProgress, which writes the total score into
        // the rows it finds.
        ShowSteps(reply.fb_score_list);
        loadInvadeProgress();
        RaidRewardWin.Instance?.showRewardBox(reply.user_list, reply.fb_score_list);
    }

    private void ShowSteps(List<proto_fb_score_info> steps) =>
        toolList.Fill(steps.Index(), (row, step) => row.initData(step.Item, step.Index + 1), step => step.Item.need_score);

    private void getInvadeScience(recv_get_battle_skill reply)
    {
        RaidInvadeSkillWin.Instance?.showBuyBuffBox(reply.skill_list);
        ShowEnergy();
    }

    private void refreshInvadeRigInfo(recv_get_invade_army_info reply)
    {
        foreach (var army in reply.army_list)
        {
            // Head and ship are looked up separately: if one is missing, the other still gets its
            // part.
            Array.Find(myHeroHeadList, head => head._teamId == army.id)?.setReliveTime(army.last_revive_time, army.need_met);
            selectRig(army.id)?.addBuff(army.eff_list);
        }
    }

    private void refreshInvadeInfo(recv_ref_invade_user_list changed)
    {
        foreach (var player in changed.user_list)
        {
            // For a known player only energy and score are taken over and his other fields stay.
            // An unknown one is added whole, and whoever is not in the message is left alone.
            if (invadeUserVos.Find(known => known.user_id == player.user_id) is { } known)
            {
                known.now_mp = player.now_mp;
                known.now_score = player.now_score;
            }
            else
            {
                invadeUserVos.Add(player);
            }
        }

        loadInvadeProgress();
    }

    private void loadInvadeProgress()
    {
        // This method runs after many messages. Without the check each would start another timer,
        // and the countdown would lose several seconds at a time.
        if (!IsPending(invadeRoundTimer))
        {
            Repeat(1, invadeRoundTimer);
        }

        roundLab.Text = IncClass.Inter(Say.Round, $"{_roundNum}/{_roundMaxNum}");
        foreach (var row in toolList.Rows)
        {
            // The sum is made in long and then held to the range of int: two scores of
            // 2,000,000,000 give 2,147,483,647, not a negative number. Each row gets the same
            // total.
            row.ShowScore(int.CreateSaturating(invadeUserVos.Sum(player => (long)player.now_score)));
        }

        ShowEnergy();
    }

    /// <summary>
    /// Until the player himself is in the list, the labels keep their last text.
    /// </summary>
    private void ShowEnergy()
    {
        if (invadeUserVos.Find(player => player.user_id == Common.userId) is { } own)
        {
            RaidInvadeSkillWin.Instance?.setMp(own.now_mp);
            energyNumLab.Text = Figures.Whole(own.now_mp);
            etherNumLab.Text = Figures.Whole(own.now_score);
        }
    }

    /// <summary>
    /// The old value is compared and the lowered one is shown: 5 shows 4 seconds, 1 shows 0, and 0
    /// blanks the label.
    /// </summary>
    private void invadeRoundTimer() =>
        roundTimeLab.Text = _roundLastTimeNum-- < 1 ? "" : IncClass.Inter(Say.NextRoundWithin, IncClass.secondToTime(_roundLastTimeNum));
}
