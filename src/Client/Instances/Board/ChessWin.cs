/*
 * Draws a raid board shared by up to three players from what the server sends. OnStart asks for
 * the whole board, and requestData decodes each message and passes it to the method for its type.
 * A full reply goes to getChessInfo, which stores boardVo and builds the cells anew; a push goes
 * to refreshGridList, which merges its changes into gridList. Both end in loadGrid, whose order
 * matters: cells, visibility, rims, score, then players, as later steps read what earlier ones
 * left.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The mystery board of a team raid. The server holds the board and decides every move; each push draws it anew.</summary>
public sealed partial class ChessWin : BattleModeWin, IServerWindow, IResumable
{
    private const float PointerHeight = 64;
    private const string FunBox = "AnchorBottomRight/funBox", Schedule = "AnchorTopLeft/scheduleBox";

    [Child("viewBox")] private readonly ChessCamera camera = null!;
    [Child("viewBox/mapBox/pointBox")] private readonly Node pointBox = null!;
    [Child("viewBox/mapBox/playerBox/player{1..3}")] private readonly ItemChessWinPlayer[] playerList = null!;
    [Child(FunBox + "/playerRatioBox{1..3}")] private readonly Button[] playerRatioBoxes = null!;
    [Child(Schedule + "/barImg")] private readonly ProgressBar barImg = null!;
    [Child(Schedule + "/barImg/rewardBox{1..3}")] private readonly Button[] rewardBoxes = null!;
    [Child(Schedule + "/nowScoreNumLab")] private readonly Label nowScoreNumLab = null!;
    [Child("AnchorTopRight/timeBox/numLab")] private readonly Countdown gameTimer = null!;
    [Child("AnchorTopRight/bossBox")] private readonly Node bossBox = null!;
    [Child("AnchorTopRight/closeBt")] private readonly Button closeBt = null!;
    [Child("AnchorBottomLeft/chatBox")] private readonly TeamChatWin chatBox = null!;
    [Child("AnchorCenter/helpBox")] private readonly Node helpBox = null!;

    private readonly Dictionary<int, ItemChessWinPoint> gridList = [];

    /// <summary>The last reply, for what no push changes: prices, steps, the start. Null until it has come.</summary>
    private recv_get_index_fb_mystery_info? boardVo;

    /// <summary>
    /// Null until ShowPlayer meets the player's own user id. A full reply doesn't reset it, so a
    /// refresh doesn't make the camera jump again.
    /// </summary>
    private ItemChessWinPlayer? myItem;
    /// <summary>
    /// The last flag received, kept so that refreshGridList can tell a boss that has just appeared
    /// from one already announced.
    /// </summary>
    private bool _isShowBoss;

    public static ChessWin? Instance => Windows.Find<ChessWin>();

    /// <summary>The opener sets it before the first frame.</summary>
    public long fbToolId { get; set; }

    private proto_mystery_user_info? Me => myItem?.dataVo;

    private IEnumerable<proto_mystery_user_info> Team => playerList.Select(token => token.dataVo).OfType<proto_mystery_user_info>();

    public void refreshData() => Net.send(new send_get_index_fb_mystery_info { tool_id = fbToolId });

    public void Resume() => refreshData();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_index_fb_mystery_info reply:
                getChessInfo(reply);
                break;
            case recv_ref_index_fb_mystery_user_list push:
                refreshGridList(push);
                if (lookBox.Active && targetPlayerItem is { dataVo: not null } token)
                {
                    AskAbout(token);
                }

                break;
            case recv_get_index_fb_mystery_user_info reply:
                lookViewUserInfo(reply);
                break;
            case recv_index_fb_mystery_rum_event reply:
                eventBack(reply);
                break;
            case recv_get_index_fb_mystery_rule reply:
                lookEventBack(reply.hero_list);
                break;
            case recv_index_fb_mystery_use_skill reply:
                useSkillBack(reply);
                break;
            case recv_set_prof reply:
                chooseJobBack(reply.result);
                break;
            case recv_get_prof_info_list reply:
                getJobList(reply.prof_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void showHelp(Node go)
    {
        var hints = help_win_config.GetList().Where(row => row.Win_Name == Name).Select(row => row.Help_Info);
        Write(
            helpBox, "infoListBox/infoListGridBox/infoLab", string.Join("\n\n", hints.Prepend(fb_type_config.GetObj(RaidKind.Board).Info)));
        helpBox.Active = true;
    }

    /// <summary>The run goes on, and the button of the team raids leads back to it.</summary>
    public override void clickCloseWin(Node go)
    {
        base.clickCloseWin(go);
        Common.raidTeamToolId = 0;
    }

    public override void closeWin()
    {
        base.closeWin();
        IncClass.playMusicOfView();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBt.Click = clickCloseWin;
        gameTimer.Ended = () => Write(gameTimer.Node.Parent!, "numLab", Countdown.NoTime);
        Array.ForEach(rewardBoxes, box => box.Click = showReward);
        // Zip pairs token and pointer by seat. The pointer's handler counts on ShowPlayer, which
        // gives the token its data before it activates the pointer.
        foreach (var (token, pointer) in playerList.Zip(playerRatioBoxes))
        {
            token.lookBt.Click = _ => lookView(token);
            pointer.Click = _ => camera.moveTo(token.dataVo!.position);
        }

        BindBoxes();
        BindJobs();
        BindUpkeep();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SoundAction.PlayMusic("battle");
        chatBox.initData();
        refreshData();
    }

    protected override void OnFrame()
    {
        // Worked out every frame because a token glides between cells after its message has come.
        // The angle is that of the line from token to arrow, in whole degrees.
        for (var seat = 0; seat < playerList.Length; seat++)
        {
            var arrow = playerRatioBoxes[seat].Node.Find("arrowImg")!;
            var away = arrow.WorldPosition - playerList[seat].Node.WorldPosition;
            arrow.Turn = MathF.Round(Painter.Degrees(away));
        }
    }

    private static void Write(Node box, string path, string text) => box.Find<Label>(path)!.Text = text;

    private void getChessInfo(recv_get_index_fb_mystery_info reply)
    {
        // Stored first: ShowSteps, through NeededScore, and loadGrid read boardVo, and would
        // otherwise meet the previous reply or null.
        boardVo = reply;
        _isShowBoss = reply.is_show_boss;
        gameTimer.For(reply.last_time);
        ShowElites(reply.now_elite_num, reply.max_elite_num);
        ShowSteps(reply.fb_score_list);
        shipList.Fill(reply.hero_list, (card, captain) => card.initData(captain), captain => captain.user_hero_id);
        ShowRepairPrice(reply.need_repair_met);
        foreach (var cell in gridList.Values)
        {
            cell.Node.DestroyNow();
        }

        gridList.Clear();
        eventBox.Active = false;
        loadGrid(reply.posi_list, reply.user_list, reply.record_posi);
    }

    private void refreshGridList(recv_ref_index_fb_mystery_user_list push)
    {
        // loadGrid takes the start and the score steps from boardVo, which a push can't replace.
        // The first reply builds the board in full, so an earlier push can be dropped.
        if (boardVo is null)
        {
            return;
        }

        ShowHulls(push);
        // Both messages come from comparing the push with the state before it, so this has to run
        // before _isShowBoss is set and loadGrid overwrites the cells. A boss cell that goes from
        // Event to Cleared is reported once: at the next push gridList already has it as Cleared.
        if (push.is_show_boss && !_isShowBoss)
        {
            IncClass.tipTextWin(Say.BoardMasterAppears, TipKind.News);
        }
        else if (push.posi_list.Exists(cell => cell is { rule_id: fb_mystery_rule_config.BossId, state: CellState.Cleared }
            && gridList.GetValueOrDefault(cell.position)?.dataVo.state == CellState.Event))
        {
            // The board closes early, and only a reply tells the time.
            IncClass.tipTextWin(Say.BoardMasterBeaten, TipKind.Success);
            refreshData();
        }

        _isShowBoss = push.is_show_boss;
        ShowElites(push.now_elite_num, push.max_elite_num);
        loadGrid(push.posi_list, push.user_list, push.record_posi);
    }

    private void ShowElites(int left, int all)
    {
        bossBox.Active = left > 0;
        Write(bossBox, "numLab", Figures.OutOf(left, all));
    }

    /// <summary>
    /// The highest step, in whatever order they come. Without steps it is 0, since DefaultIfEmpty
    /// keeps Max from throwing. It can't be read before the first reply.
    /// </summary>
    private int NeededScore => boardVo!.fb_score_list.Select(step => step.need_score).DefaultIfEmpty().Max();

    private void ShowSteps(List<proto_fb_score_info> steps)
    {
        barImg.Node.Active = steps.Count > 0;
        foreach (var (box, step) in rewardBoxes.Zip(steps))
        {
            box.Node.Active = true;
            // The highest step marks the full width: with steps at 100 and 400 points, the first
            // box stands a quarter of the way along the bar and the second at its end.
            box.Node.X = barImg.Box.Left + (barImg.Width * Ratio.Of(step.need_score, NeededScore));
            Write(box.Node, "toolNumLab", Figures.Whole(step.need_score));
            Write(box.Node, "timesNumLab", Figures.Whole(step.raid_money));
        }
    }

    /// <param name="cells">Those that changed; a push may leave out the others.</param>
    private void loadGrid(List<proto_mystery_info> cells, List<proto_mystery_user_info> players, List<int> beacons)
    {
        foreach (var record in cells)
        {
            var cell = gridList.GetValueOrDefault(record.position) ?? AddCell(record.position);
            cell.initData(record, record.position == boardVo!.init_posi);
        }

        // Goes through all cells, not just the changed ones, because the boss's flag can change in
        // a message that leaves its cell out.
        foreach (var cell in gridList.Values)
        {
            cell.Node.Active = _isShowBoss || cell.dataVo.rule_id != fb_mystery_rule_config.BossId;
        }

        // A loop of its own, because a rim depends on whether the neighbours are active; in the
        // loop above, some would still have their old visibility.
        foreach (var cell in gridList.Values)
        {
            cell.ShowRim(IsShownAt);
        }

        ShowScore();
        ShowTeam(players, beacons);
        // A fight comes first, and the boxes below are then left as they are. Neither branch runs
        // until the player's own seat is known.
        if (Me is { battle_id: > 0 } fighter)
        {
            goBattle(fighter.battle_id);
        }
        else if (Me is { } me)
        {
            ShowProfession(me);
            ShowUpkeep(me);
            RefreshEventBox();
        }
    }

    private void ShowScore()
    {
        // Summed over gridList and not over the message, which may hold just the changes. The cast
        // makes the sum a long, so that it has room for many large scores.
        var score = gridList.Values.Where(cell => cell.dataVo.state == CellState.Cleared).Sum(cell => (long)cell.dataVo.score);
        barImg.Value = Math.Min(1, Ratio.Of(score, NeededScore));
        nowScoreNumLab.Text = Figures.OutOf(score, NeededScore);
    }

    /// <summary>Where the players stand, and the cells that are marked or fought for.</summary>
    /// <param name="players">Those who changed; a push may leave out the others.</param>
    private void ShowTeam(List<proto_mystery_user_info> players, List<int> beacons)
    {
        // num_code counts seats from 1 and is used as an index after subtracting 1, so with three
        // seats 1 to 3 pass; other values would fall outside playerList.
        foreach (var player in players.Where(player => player.num_code >= 1 && player.num_code <= playerList.Length))
        {
            ShowPlayer(player);
        }

        // Regroups all seated tokens, as one player's step also changes the rows of those left
        // behind and those joined. GroupBy keeps the order of the seats.
        foreach (var cell in playerList.Where(token => token.dataVo is not null).GroupBy(token => token.dataVo!.position))
        {
            foreach (var (row, token) in cell.Index())
            {
                token.Stand(row, cell.Count());
            }
        }

        // The beacon list counts as complete: a position missing from it loses its mark. A fight
        // is marked at to_position, which can differ from the cell where the player stands.
        foreach (var (position, cell) in gridList)
        {
            cell.ShowMarks(beacons.Contains(position), Team.Any(player => player.battle_id > 0 && player.to_position == position));
        }
    }

    private bool IsShownAt(int position) => gridList.GetValueOrDefault(position) is { Node.Active: true };

    private ItemChessWinPoint AddCell(int position)
    {
        var (cell, place) = (Stage.Layouts.Create<ItemChessWinPoint>(pointBox), ItemChessWinPoint.PlaceOf(position));
        cell.Node.Name = $"cell{position}";
        cell.tileBt.Click = _ => clickGrid(cell);
        // The camera's range grows to take in the new cell. An upper limit of (334, 334) and a
        // cell in column 3, row 1, at (501, 167), give (501, 334).
        camera.Limits = (Vector2.Min(camera.Limits.Least, place), Vector2.Max(camera.Limits.Most, place));
        return gridList[position] = cell;
    }

    private void ShowPlayer(proto_mystery_user_info player)
    {
        var (token, pointer) = (playerList[player.num_code - 1], playerRatioBoxes[player.num_code - 1].Node);
        // Compared before initData replaces the token's data, after which the positions would be
        // equal. An empty seat counts as moved.
        var (isOwn, hasMoved) = (player.user_id == Common.userId, token.dataVo?.position != player.position);
        token.initData(player, IsShownAt);
        pointer.Active = true;
        pointer.Find("myImg")!.Active = isOwn;
        pointer.Find<Sprite>("headImg")!.PictureName = player.head_pic;
        pointer.Y = playerRatioBoxes[0].Node.Y - (PointerHeight * (player.num_code - 1));
        Write(pointer, "scoreLab", Figures.Whole(player.now_score));
        // Finding the player's own token moves the camera there at once; later steps make it
        // follow, and an unchanged position leaves it alone.
        if (isOwn && myItem != token)
        {
            myItem = token;
            camera.moveTo(player.position, atOnce: true);
        }
        else if (isOwn && hasMoved)
        {
            camera.Follow(player.position);
        }
    }

    /// <summary>The overlay opens the board again afterwards.</summary>
    private void goBattle(long battleId)
    {
        // loadGrid comes here at each message while the player's battle_id is set, so a board that
        // isn't shown has to be kept from entering the battle.
        if (IsShown)
        {
            Common.raidTeamToolId = fbToolId;
            Main.Instance.EnterBattle(battleId, BattleType.Chess, isIndex: true);
        }
    }
}
