/*
 * Shows the result of a team raid once the server has reported it. Open is the way in: it ends the
 * battle state, finds or creates the window, stores the room and asks for the report. The answer
 * arrives in requestData and goes to getReportInfo, which fills the cards, the bar and the reward
 * boxes. Resume repeats the request for the stored room.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>How a team raid has ended: the steps that were reached, and each member's share. Closing it leaves board and battle.</summary>
public sealed class RaidEndWin : BaseUI, IServerWindow, IResumable
{
    private const double LightSeconds = 0.8;

    [Child("winImg")] private readonly Node winImg = null!;
    [Child("lostImg")] private readonly Node lostImg = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("barImg/rewardBox{1..3}")] private readonly Sprite[] rewardBoxes = null!;
    [Child("allScoreNumLab")] private readonly Label allScoreNumLab = null!;
    [Child("timeBox/timeLab")] private readonly Label timeLab = null!;
    [Child("playerBox/playerGridBox/playerList")] private readonly Grid<ItemRaidEndWinPlayerList> playerList = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    private long roomId;

    public static void Open(long room)
    {
        Common.battleType = BattleType.None;
        Windows.Close(WinName.RaidInvadeSkillWin, WinName.RaidRewardWin, WinName.RaidHelpWin);
        var window = Windows.Find<RaidEndWin>() ?? Main.Open<RaidEndWin>();
        // The room must be stored before refreshData, which puts roomId into its request.
        window.roomId = room;
        window.refreshData();
    }

    public void refreshData() => Net.send(new send_get_index_fb_over_info { is_index = true, room_id = roomId });

    public void Resume() => refreshData();

    public void requestData(ServerData e)
    {
        var message = Net.recv(e.HeadData, e._data);
        if (message is recv_get_index_fb_over_info report)
        {
            getReportInfo(report);
        }
        else
        {
            IncClass.getResult(message);
        }
    }

    /// <summary>
    /// The confirm button uses this same path. Battle.Instance may be null, and then only the
    /// windows are closed.
    /// </summary>
    public override void clickCloseWin(Node go)
    {
        closeWin();
        Windows.Close(WinName.ChessWin, WinName.BattleReportWin);
        Battle.Instance?.closeWin();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = clickCloseWin;
    }

    private void getReportInfo(recv_get_index_fb_over_info report)
    {
        timeLab.Text = IncClass.secondToTime(report.time);
        playerList.Fill(
            report.user_list.OrderBy(player => player.num_code),
            (card, player) => card.initData(player, report.now_score),
            player => player.user_id);
        // Without a first step there is neither a threshold for winning nor a top for the bar, so
        // a null or empty list stops here, with only the time and the cards filled.
        if (report.fb_score_list is not [var first, ..] steps)
        {
            return;
        }

        var top = steps.Max(step => step.need_score);
        // The first step alone decides the win. With steps at 100, 200 and 300, a score of 150
        // wins, reaches the first box and leaves the other two grey.
        var isWon = report.now_score >= first.need_score;
        winImg.Active = isWon;
        lostImg.Active = !isWon;
        (isWon ? winImg : lostImg).Find<PrizeLight>("lightBox")!.Open(LightSeconds);
        if (isWon)
        {
            SoundAction.PlayUISound(SoundName.Win_GVG);
        }

        // A score above the highest step is held at a full bar.
        barImg.Value = Math.Min(1, Ratio.Of(report.now_score, top));
        allScoreNumLab.Text = Figures.OutOf(report.now_score, top);
        // Zip stops at the shorter side, so a box without a step is left untouched and a fourth
        // step would get no box.
        foreach (var (box, step) in rewardBoxes.Zip(steps))
        {
            box.Node.Active = true;
            box.Colour = report.now_score < step.need_score ? ColorType.WhiteGrayColor : ColorType.NoColor;
            // The box sits where the bar will stand when its step is reached: with a width of 300
            // and a top of 300, a step of 100 lies 100 from the left edge.
            box.Node.Position = box.Node.Position with { X = barImg.Box.Left + (barImg.Width * Ratio.Of(step.need_score, top)) };
            box.Node.Find<Label>("moneyNumLab")!.Text = Figures.Whole(step.raid_money);
        }
    }
}
