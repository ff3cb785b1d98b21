/*
 * Fetches the outcome of a battle and shows it in one of two panels. OnStart sends the request,
 * and requestData passes the reply on: a report of the player's own goes to showMyBattleReport,
 * one of the whole battle to showBattleReport. Until one of them has run, the window waits, asks
 * again if the server has no result yet, and Resume repeats the request. ShowRewards remembers the
 * gains it displays, and closeWin settles them with the main screen after closing the battle.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// How a battle ended: for who fought in it, what it brought and cost; for spectators, leagues and replays, how each side fared.
/// Closing it leaves the battle screen.
/// </summary>
public sealed partial class BattleReportWin : BaseUI, IServerWindow, IResumable
{
    /// <summary>
    /// Pause before asking again, length of the opening movement, and the step from one reward to
    /// the next.
    /// </summary>
    private const double RetrySeconds = 1, EntrySeconds = 0.6, PieceSeconds = 0.12;

    [Child("waitBox")] private readonly Node waitBox = null!;
    [Child("pvpReportPanel")] private readonly Node pvpReportPanel = null!;
    [Child("pvpReportPanel/battleWinImg")] private readonly Node battleWinImg = null!;
    [Child("pvpReportPanel/battleLoseImg")] private readonly Node battleLoseImg = null!;
    [Child("pvpReportPanel/battleLoseImg/titleLab")] private readonly Label loseLab = null!;
    [Child("pvpReportPanel/battleLoseImg/timeLab")] private readonly Label timeLab = null!;
    [Child("pvpReportPanel/rewardGoodsListBox/rewardGoodsListGridBox/rewardGoodsList")]
    private readonly Grid<ItemGoods> rewardGoodsList = null!;
    [Child("pvpReportPanel/heroExpBox/heroExpListGridBox/heroExpList")]
    private readonly Grid<ItemBattleReportWinHeroExpList> heroExpList = null!;
    [Child("pvpReportPanel/killArmyBox/killArmyListBox/killArmyList")]
    private readonly Grid<ItemBattleReportWinKillArmyList> killArmyList = null!;
    [Child("pvpReportPanel/lossArmyBox/lossArmyListBox/lossArmyList")] private readonly Grid<ItemKillArmy> lossArmyList = null!;
    [Child("pvpReportPanel/holdsFullLab")] private readonly Label holdsFullLab = null!;
    [Child("pvpReportPanel/killNumLab")] private readonly Label killNumLab = null!;
    [Child("pvpReportPanel/lossNumLab")] private readonly Label lossNumLab = null!;
    [Child("pvpReportPanel/damageBt")] private readonly Button damageBt = null!;
    [Child("pvpReportPanel/resBt")] private readonly Button resBt = null!;

    /// <summary>Gains that the shell does not let fly in by itself.</summary>
    private readonly List<Goods> _showGoodsVos = [];

    /// <summary>
    /// The goods list shown last, unfiltered. It is empty until a report arrives, so closing early
    /// hands an empty list to ForgetGains.
    /// </summary>
    private List<proto_goods_info> rewards = [];

    public static BattleReportWin? Instance => Windows.Find<BattleReportWin>();

    /// <summary>The live battle that the report is about. Whoever opens the window sets it before the first frame.</summary>
    public long battleId { get; set; }

    /// <summary>
    /// Decides which request is sent, and whether the player's gains, the damage ranking and the
    /// mission statistics come into play.
    /// </summary>
    private static bool IsLive => Common.openBattleType == Battle.Live;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_battle_report reply:
                getBattleReport(reply);
                break;
            case recv_get_video_report reply:
                showBattleReport(reply.report_info);
                break;
            case recv_get_plunder_report reply:
                getResourceInfo(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>The report may have been lost with the line.</summary>
    public void Resume()
    {
        // The waiting box is switched off by both methods that show a report, so while it is
        // active none has been shown.
        if (waitBox.Active)
        {
            getBattleReport();
        }
    }

    public override void closeWin()
    {
        // The pieces kept back are queued after ForgetGains has run, and the list is then cleared
        // so that a second call queues nothing twice.
        base.closeWin();
        Battle.Instance?.closeWin();
        Main.Instance.ForgetGains(rewards);
        Main.Instance.getGoodsMovieList.AddRange(_showGoodsVos);
        _showGoodsVos.Clear();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Each of the three states, waiting, own report and whole battle, has its own close
        // button, and all lead to the same handler.
        foreach (var path in (string[])["waitBox/closeBt", "pvpReportPanel/closeBt", "gvgReportPanel/btList/btBox2/closeBt"])
        {
            Node.Find<Button>(path)!.Click = clickCloseWin;
        }

        rewardGoodsList.EmptyHint = pvpReportPanel.Find("rewardGoodsListNone");
        heroExpList.EmptyHint = pvpReportPanel.Find("heroExpListNone");
        killArmyList.EmptyHint = pvpReportPanel.Find("killArmyListNone");
        lossArmyList.EmptyHint = pvpReportPanel.Find("lossArmyListNone");
        BindTables();
    }

    protected override void OnStart()
    {
        base.OnStart();
        getBattleReport();
    }

    /// <summary>
    /// More would have been there to take. Each of the three resources is told in whole units, so a little room seems left.
    /// </summary>
    private static bool AreHoldsFull(proto_user_report_info own)
    {
        const int Sorts = 3;
        // Only ships that survived can carry anything, and one without base_info adds nothing. The
        // long casts keep large sums from overflowing.
        var room = own.rig_list.Where(ship => !ship.is_kill).Sum(ship => (long)(ship.base_info?.pick_num ?? 0));
        // Rounding down takes less than one unit from each resource, so less than 3 in all. With
        // room for 1000, a plunder of 998 counts as full and 997 does not. Without the check for
        // room, a player with no ship left and no plunder would count as full, since 0 > -3.
        return room > 0 && own.plunder_list.Sum(goods => (long)goods.num) > room - Sorts;
    }

    private static void Celebrate(string sound)
    {
        SoundAction.StopMusic();
        SoundAction.PlayUISound(sound);
    }

    private void getBattleReport()
    {
        // A live battle is named by battleId, a replay by the values in Common. With any other
        // type nothing is sent.
        if (IsLive)
        {
            Net.send(new send_get_battle_report { is_index = Common.isIndex, battle_id = battleId });
        }
        else if (Common.openBattleType == Battle.Replay)
        {
            Net.send(new send_get_video_report
            {
                is_index = Common.isIndex, battle_id = Common.battleId, chapter_level_id = Common.battleStoryLevelId,
                parent_fb_id = Common.raidTypeId, hard = Common.nowCHooseRaidHard,
            });
        }
    }

    private void getBattleReport(recv_get_battle_report reply)
    {
        // A negative id means that there is no report yet. The request is repeated after a second,
        // for as long as such replies come.
        if (reply.battle_id < 0)
        {
            Later(RetrySeconds, getBattleReport);
        }
        else if (reply.user_report_info is { } own)
        {
            // Only a battle for a city offers the table of plunder.
            resBt.Node.Active = (ServerBattleType)reply.battle_type_id == ServerBattleType.Server_MapCity;
            showMyBattleReport(own, ReportTexts.LeavesShipsWhole((ServerBattleType)reply.battle_type_id));
        }
        else
        {
            // Reached when the reply has no report of the player's own.
            showBattleReport(reply.report_info);
        }
    }

    /// <param name="isHarmless">The ships that were beaten are whole again.</param>
    private void showMyBattleReport(proto_user_report_info own, bool isHarmless)
    {
        waitBox.Active = false;
        pvpReportPanel.Active = true;
        // A draw counts as not won even if is_win is set. This call must come before the text of
        // the close button is chosen below, since it may set Common.isTipStronger.
        ShowVerdict(own is { is_win: true, is_draw: false }, own.is_draw);

        // A side that loses its main ship loses all, so only the clock beats ships that still fly.
        timeLab.Node.Active = !own.is_win && own.rig_list.Exists(ship => !ship.is_kill);
        ShowLeader(own);
        ShowRewards(own.goods_list, rewardGoodsList);
        pvpReportPanel.Find<Label>("rewardGoodsListNone")!.Text = ReportTexts.WithoutGains(own);
        holdsFullLab.Text = AreHoldsFull(own) ? Game.WordsOf("@Your holds are full") : "";
        heroExpList.Fill(own.hero_list, (row, captain) => row.initData(captain), captain => captain.hero_pic);
        killArmyList.Fill(own.hit_list, (row, kind) => row.initData(kind), kind => kind.rig_id);
        // Counts the lost ships by kind, leaving out the station: losses of A, A and B give two
        // rows, x2 and x1.
        lossArmyList.Fill(
            own.rig_list.Where(ship => ship.is_kill && ship.rig_id != rig_config.Station).CountBy(ship => ship.rig_id),
            (row, kind) =>
            {
                // ItemKillArmy copies these fields to the screen in its OnStart, so they have to
                // be set while the row is being made.
                row._rigPic = rig_config.GetObj(kind.Key).RigPic;
                row._hitNum = kind.Value;
            },
            kind => kind.Key);
        killNumLab.Text = Figures.Whole(own.kill_rig_num);
        // With no ships of their own in the battle there is no ratio to show, so the label stays
        // empty.
        lossNumLab.Text = own.rig_num > 0 ? Figures.OutOf(own.loss_rig_num, own.rig_num) : "";
        // A single negative amount is enough to change the heading, since it means that goods were
        // taken from the player.
        Head("rewardGoodsList", own.goods_list.Exists(goods => goods.num < 0) ? "@Plundered" : "@Rewards");
        Head("lossArmyList", isHarmless && own.loss_rig_num > 0 ? "@Beaten, but unharmed" : "@Your ships lost");
        // Must follow the fills, because Fold judges each list by the rows it has now.
        Fold(rewardGoodsList.Node, heroExpList.Node, killArmyList.Node, lossArmyList.Node);
        damageBt.Click = _ => showDamageInfo(own);

        // That is what leaving leads to.
        pvpReportPanel.Find<Button>("closeBt")!.Text = Game.WordsOf(!own.is_win && Common.isTipStronger ? "@Grow stronger" : "@Continue");
    }

    /// <summary>A list with nothing in it takes no room.</summary>
    private static void Fold(params Node[] lists) => Array.ForEach(lists, list => list.Parent!.Active = list.Children.Any());

    /// <summary>
    /// Expects a node named after the list with "Title" added, such as rewardGoodsListTitle, with a
    /// label below it; without either, this throws.
    /// </summary>
    private void Head(string list, string words) =>
        pvpReportPanel.Find($"{list}Title")!.AllBelow<Label>().First().Text = Game.WordsOf(words);

    /// <summary>What was won comes piece by piece, so that each is seen.</summary>
    private void ComeIn(Node cell)
    {
        // The cell must already hang in the list, as its place there sets the delay: the third
        // piece has index 2 and waits 0.6 + 2 * 0.12 = 0.84 seconds. Shrinking takes twice as long
        // as fading in, so neighbours overlap.
        var wait = EntrySeconds + (PieceSeconds * cell.Parent!.Children.ToList().IndexOf(cell));
        cell.Alpha = 0;
        cell.Scale = new(1.5f);
        cell.FadeTo(1, PieceSeconds).After(wait);
        cell.ScaleTo(1, PieceSeconds * 2, Ease.QuartOut).After(wait);
    }

    private void ShowVerdict(bool isWin, bool isDraw)
    {
        battleWinImg.Active = isWin;
        // A draw uses the picture of defeat, with its title replaced just below.
        battleLoseImg.Active = !isWin;
        if (isDraw)
        {
            loseLab.Text = IncClass.Inter(Say.Draw);
        }

        if (isWin)
        {
            Celebrate(SoundName.Win_PVP);
        }
        else if (!BattleKind.Current.Has(BattleTrait.MayBeLost))
        {
            // The flag is only raised here and never lowered. It changes the close button to "Grow
            // stronger".
            Common.isTipStronger = true;
        }

        // Replays and other kinds of battle are not counted as missions; a draw is reported as not
        // won.
        if (IsLive && Common.battleType == BattleType.Story)
        {
            Analytics.MissionEnd(Common.battleStoryId, isWin);
        }
    }

    /// <summary>The greatest ship that came home, or that was lost.</summary>
    private void ShowLeader(proto_user_report_info own)
    {
        // false sorts before true, so survivors come first and power decides among them. With a
        // lost ship of 900 and survivors of 300 and 500, the 500 is shown; a lost ship appears
        // only if none survived. An empty list gives null and thus no picture.
        var leader = own.rig_list.OrderBy(ship => ship.is_kill).ThenByDescending(ship => ship.power).FirstOrDefault();
        // Both pictures are prepared, whichever of them ShowVerdict has made visible.
        foreach (var verdict in (Node[])[battleWinImg, battleLoseImg])
        {
            var image = verdict.Find<Sprite>("shipImg")!;
            image.PictureName = leader is null ? "" : rig_config.GetObj(leader.rig_id).BigPic;
            image.Colour = verdict == battleWinImg ? ColorType.NoColor : ColorType.Scorched;
            // Read before the image is shifted, because this is where the movement has to end.
            var place = image.Node.Position;
            image.Node.Position = place + new Vector2(300, 130);
            image.Node.Scale = new(0.6f);
            image.Node.MoveTo(place, EntrySeconds, Ease.QuartOut);
            image.Node.ScaleTo(1, EntrySeconds, Ease.QuartOut);
        }
    }

    private void ShowRewards(List<proto_goods_info> won, Grid<ItemGoods> list)
    {
        // Keeps the full list, including the GoodsSort.Wanted entries that the grid leaves out;
        // SettlePlunder and closeWin get them too.
        rewards = won;
        list.Fill(rewards.Where(goods => goods.goods_sort_id != GoodsSort.Wanted), (cell, goods) =>
        {
            cell.initData(goods);
            cell.showNum();
            ComeIn(cell.Node);
            // Arena score that was won is held back until closeWin queues it; a loss or zero is
            // not. goodsVo is read after initData has filled the cell.
            if (goods is { goods_sort_id: GoodsSort.ArenaScore, num: > 0 })
            {
                _showGoodsVos.Add(cell.goodsVo);
            }
        });
        Battle.Instance?.SettlePlunder(rewards);
    }
}
