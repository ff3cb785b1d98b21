/*
 * Checks the mystery board, a raid on a grid of cells, by playing it in the client and reading the
 * server's own board next to it. SetOut makes the room and picks a profession; Meet and Arrange
 * then set up a cell or the player's state, and ClickCell acts on it as a player would. Board and
 * Own are the server's live objects, so a test can change them as well as read them. They are
 * found through the current room, so tests that look beyond the end of a board keep them in
 * locals. One test plays a whole board with TakeTurn, the others look at single rules.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class BoardTests : BoardErrand
{
    /// <summary>
    /// Ids of rules in fb_mystery_rule_config, handed to Meet to say which event it puts down.
    /// </summary>
    private const short Picket = 1, Minefield = 6, Foundry = 13;

    [Fact]
    public void A_board_is_played_from_the_profession_to_the_boss_and_the_reward()
    {
        SetOut(Profession.Scout);
        Click($"{Keys}/changeBt", $"{Keys}/shipBox/repairBt", $"{Keys}/changeBt");
        // Held in a local because scores are read from it after the boss has fallen, when the room
        // may no longer lead to it.
        var board = Board;
        // Runs until the boss's cell is cleared. The limit of 400 turns keeps a board that is
        // stuck from running for ever; the checks below then fail.
        for (var turn = 0; turn < 400
            && board.Cells.Single(cell => cell.RuleId == fb_mystery_rule_config.BossId).State != CellState.Cleared; turn++)
        {
            TakeTurn(board);
        }

        var scores = board.Walkers.ConvertAll(walker => walker.Score);
        Assert.Equal(Figures.Whole(scores.Sum()), Text("AnchorTopLeft/scheduleBox/nowScoreNumLab").Split('/')[0]);
        // Nobody may idle or do nearly all the work: of a total of 400 each share must lie between
        // 40 and 300.
        Assert.All(scores, share => Assert.InRange(share, scores.Sum() / 10, scores.Sum() * 3 / 4));
        Driver.WaitFor("Main/RaidEndWin/winImg", 20);
        Driver.Run(5);
        Assert.InRange(Common.userVo.raid_money, 40, 250);
        Press("Main/RaidEndWin/confirmBt");
        Assert.DoesNotContain([WinName.ChessWin, WinName.RaidTeamWin], Windows.IsOpen);
        OnServer(me => Assert.Equal(0, Trips.CaptainsOut(me)));
    }

    [Fact]
    public void Each_profession_has_its_skill_and_a_change_costs_crystals()
    {
        SetOut(Profession.Engineer);
        // Three columns away the event button is disabled, but the engineer's skill works from a
        // distance: the cell is cleared while his position is still the start.
        var foundry = Meet(Foundry, columns: 3);
        Assert.True(Driver.Get<Button>($"Main/ChessWin/{EventBox}/btList/eventBt").Disabled);
        Click($"{EventBox}/btList/skillBt");
        Assert.Equal((CellState.Cleared, Board.Start, "Attack +30.00%. Fights: 2"), (foundry.State, Own.Position, Tip));
        // A second foundry, now next to him, shows that the first use took the energy: the skill
        // answers with a tip.
        Meet(Foundry);
        Click($"{EventBox}/btList/skillBt");
        Assert.Equal(IncClass.Inter(Say.EnergyShort), Tip);
        Click($"{EventBox}/closeBt");

        ChangeTo(Profession.Quartermaster);
        Click("viewBox/mapBox/playerBox/player2/lookBt", "AnchorCenter/lookBox/jobBt");
        Assert.Equal(BoardEffect.Attack, Board.Walkers[1].Buffs.Single().Effect);

        ChangeTo(Profession.Rescuer);
        // Sinks the teammate's whole fleet first, so that a hull of 1 afterwards can only come
        // from the skill.
        Arrange((board, _) => board.Walkers[1].Hulls = board.Walkers[1].Hulls.ToDictionary(ship => ship.Key, _ => 0f));
        Click("viewBox/mapBox/playerBox/player2/lookBt", "AnchorCenter/lookBox/jobBt");
        Assert.Contains(1f, Board.Walkers[1].Hulls.Values);
        Windows.Close(WinName.TalkWin);

        ChangeTo(Profession.Gunner);
        Arrange((board, _) => board.Cells.ForEach(cell => cell.State = cell.RuleId > 0 ? CellState.Event : cell.State));
        var boss = Meet(fb_mystery_rule_config.BossId);
        Click($"{EventBox}/btList/skillBt");
        // The skill takes a fifth off the boss's hull without clearing the cell and uses up the 40
        // energy from ChangeTo. Three changes of profession at 20 crystals each leave 40 of the
        // 100 from SetOut.
        Assert.Equal((CellState.Event, 0.8f, 0, 40), (boss.State, boss.Hulls[0], Own.Energy, Common.userVo.money));
    }

    [Fact]
    public void A_scout_with_the_energy_for_it_lifts_fog_with_each_event()
    {
        SetOut(Profession.Scout);
        Meet(Foundry);
        // Counts the fog more than two cells from the event. What lifts close to the event by
        // itself is left out, so the drop of six is the scout's work.
        int Fog() => Board.Cells.Count(cell => cell.State == CellState.Fog && BoardGrid.Distance(cell.Position, Board.Start + 1) > 2);
        var before = Fog();
        Click($"{EventBox}/btList/eventBt");
        // The energy left equals what the event yields, so what he had before it went into lifting
        // the fog.
        Assert.Equal((before - 6, fb_mystery_rule_config.GetObj(Foundry).Energy), (Fog(), Own.Energy));
    }

    [Fact]
    public void Steps_take_time_beacons_do_not_and_damage_is_repaired_for_metal()
    {
        SetOut(Profession.Rescuer);
        // Adding the width moves by one row, so this is the neighbour in the next row.
        var (start, above) = (Board.Start, Board.Start + BoardGrid.Width);
        Arrange((_, own) => own.FreeBeaconsSet = 3);
        Click($"{Keys}/skillBox/beaconBt");
        Confirm();
        ClickCell(above);
        Assert.Equal(above, Own.Position);
        Click($"{Keys}/skillBox/beaconBt");
        Confirm();
        ClickCell(start);
        Confirm();
        // Both beacons and the jump back cost five crystals together. The jump lands at once,
        // although the fleet has just made a step.
        Assert.Equal((start, 95), (Own.Position, Common.userVo.money));

        // Without beacons a click on the start is an ordinary step again, and it is refused
        // because the fleet has only just moved to the minefield.
        Arrange((_, own) => own.Beacons.Clear());
        Meet(Minefield);
        Click($"{EventBox}/btList/eventBt");
        ClickCell(start);
        Assert.Equal((start + 1, IncClass.Inter(Say.FleetStillMoving)), (Own.Position, Tip));
        // The handler is asked directly for the neighbouring cell, one further off and one outside
        // the board, and must turn down all three.
        OnServer(me => Assert.All(
            [start, above + 5, -1],
            position => Assert.Throws<Refusal>(() =>
                me.World.Module<MysteryBoards>()
                    .Handle(me, new send_index_fb_mystery_go_on_walk { tool_id = Common.roomId, position = position }))));

        var metal = Common.userVo.metal;
        Click($"{Keys}/changeBt");
        var price = Driver.Get<Price>($"Main/ChessWin/{Keys}/shipBox/mendBt/numLab").Amount;
        Click($"{Keys}/shipBox/mendBt");
        // The payment may be up to five below the price read a moment earlier, but not above it,
        // and at least 1.
        Assert.InRange(metal - Common.userVo.metal, Math.Max(1, price - 5), price);
        Assert.False(IsShown($"{Keys}/changeBt/redPoint"));
    }

    [Fact]
    public void A_beaten_fleet_comes_back_for_crystals_or_by_waiting_also_over_a_cut_line_and_a_restart()
    {
        SetOut(Profession.Gunner);
        // Thirty times the power makes sure that the picket beats the fleet.
        Arrange((board, _) => board.Power *= 30);
        Meet(Picket);
        Click($"{EventBox}/btList/eventBt");
        Driver.WaitForBattle();
        CutLineInBattle();
        FightItOut();
        ClickCell(Board.Start + BoardGrid.Width);
        Assert.Equal(IncClass.Inter(Say.AllShipsDown), Tip);
        Click($"{Keys}/shipBox/reliveBt");
        Confirm();
        // Revival costs 10 of the 100 crystals and brings back five ships with whole hulls, 5 x 1.
        Assert.Equal((90, 5f), (Common.userVo.money, Own.Hulls.Values.Sum()));

        ClickCell(Board.Start + 1);
        Click($"{EventBox}/btList/eventBt");
        Driver.WaitForBattle();
        // The restart falls into the second fight; the team button has to lead back into it.
        Restart();
        Press(TeamButton);
        Driver.WaitForBattle();
        FightItOut();
        Driver.WaitUntil(() => !IsShown($"{Keys}/shipBox/reliveBt"), "the fleet to be back", 45);
        // Waiting costs no crystals but gives back half of each hull: 5 x 0.5 = 2.5.
        Assert.Equal((90, 2.5f), (Common.userVo.money, Own.Hulls.Values.Sum()));
    }

    [Fact]
    public void A_battle_elsewhere_calls_the_player_away_and_leads_back_to_the_board()
    {
        SetOut(Profession.Scout);

        // Newcomers are taken into their battles unasked.
        Common.userVo.my_area_id = (short)map_area_config.GetList().First(area => area.Area_Sort != AreaSort.NewGuide).Id;
        Driver.Server.Do(world => world.Module<Battles>().Open(Skirmish.Of("5015 3015", "1511", world.Players.Single().Card())));
        Driver.Run(0.5);
        Press("Main/BattleWarningWin/enterBattleBt");
        Driver.WaitForBattle();
        // This is also the test's check: FightItOut ends by waiting for the board's window, so it
        // fails if the foreign battle leads anywhere else.
        FightItOut();
    }

    [Theory]
    [InlineData("fight")]
    [InlineData("report")]
    [InlineData("no line")]
    public void The_result_shows_wherever_the_end_finds_the_player(string where)
    {
        // The three cases differ in what is on the screen when time runs out: a running fight, the
        // report of a finished one, or the board with its line cut.
        SetOut(Profession.Gunner);
        Meet(Picket);
        if (where == "no line")
        {
            Driver.Server.Cut();
        }
        else
        {
            Click($"{EventBox}/btList/eventBt");
            Driver.WaitForBattle();
        }

        if (where == "report")
        {
            Driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 200);
        }

        // Puts the end into the past; the second that the server advances lets it notice.
        Board.Ends = 0;
        Driver.Server.Advance(1);
        Driver.WaitFor("Main/RaidEndWin/lostImg", 40);
        // A long wait before the button is pressed: whatever else comes up in that minute must not
        // push the result away.
        Driver.Run(60);
        Press("Main/RaidEndWin/confirmBt");
        WaitToBeBackIn(WinName.SysWin);
        Assert.DoesNotContain([WinName.ChessWin, WinName.BattleReportWin], Windows.IsOpen);
    }

    [Fact]
    public void A_fight_is_fought_out_after_the_end_and_counts_but_no_other_begins()
    {
        // A scout spends the energy that the fight brings at once.
        SetOut(Profession.Scout);
        Meet(Picket);
        Click($"{EventBox}/btList/eventBt");
        Driver.WaitForBattle();
        // Kept while the fight is running, because they are needed after the board has ended.
        var (board, own, battle) = (Board, Own, Own.BattleId);
        // The board ends in the middle of the fight. The teammate's try to begin an event must be
        // refused with the text about time, while the running fight goes on.
        board.Ends = Driver.Server.Clock.Now;
        OnServer(me => Assert.Equal(Say.BoardTimeUp, Assert.Throws<Refusal>(() => me.World.Module<MysteryBoards>().Handle(
            me.World.Find(board.Walkers[1].Id)!,
            new send_index_fb_mystery_rum_event { tool_id = board.Id, position = board.Start + 1 })).Text));

        Driver.WaitFor("Main/RaidEndWin/lostImg", 200);
        Driver.Run(1);
        var rule = fb_mystery_rule_config.GetObj(Picket);
        // The whole score is the picket's, so the fight counted although it was won after the end.
        Assert.Equal(rule.Score, own.Score);
        var gains = OnServer(me =>
            me.World.Module<Replays>().Handle(me, new send_get_battle_report { battle_id = battle }).user_report_info!.goods_list);
        // The expected pairs of sort and amount must be among the gains; other goods in the report
        // do no harm.
        Assert.Superset(
            new HashSet<(int, int)> { (GoodsSort.BoardScore, rule.Score), (GoodsSort.BoardEnergy, rule.Energy) },
            gains.Select(goods => ((int)goods.goods_sort_id, goods.num)).ToHashSet());
    }

    [Fact]
    public void A_push_that_leaves_out_the_cells_still_moves_beacons_and_fights()
    {
        SetOut(Profession.Scout);
        var (start, mate) = (Board.Start, Board.Walkers[1].Id);
        // Sent to the client alone, with no list of cells in it. The recorded position must show a
        // beacon, and the battle id above 0 must show a fight.
        OnServer(me => me.Push(new recv_ref_index_fb_mystery_user_list
        {
            record_posi = [start],
            user_list = [new() { user_id = mate, num_code = 2, position = start, to_position = start, battle_id = 9 }],
        }));
        Driver.Run(0.2);
        Assert.True(IsShown($"viewBox/mapBox/pointBox/cell{start}/beaconItem"));
        Assert.True(IsShown($"viewBox/mapBox/pointBox/cell{start}/battleItem"));
    }

    [Fact]
    public void A_token_takes_the_whole_cell_when_the_others_have_left_it()
    {
        Driver.Auditor.Rests = true;
        SetOut(Profession.Scout);
        var (start, mates) = (Board.Start, Board.Walkers[1..]);
        float Size() => Driver.Get<ItemChessWinPlayer>("Main/ChessWin/viewBox/mapBox/playerBox/player1").Node.Find("shipImg")!.Scale.X;
        void PutMates(int position)
        {
            // Moves the teammates in the client without touching the server's board. Their codes
            // start at 2 because player1 is the token that Size measures.
            OnServer(me => me.Push(new recv_ref_index_fb_mystery_user_list
            {
                user_list = [.. mates.Select((mate, index) =>
                    new proto_mystery_user_info { user_id = mate.Id, num_code = (sbyte)(index + 2), position = position })],
            }));
            Driver.Run(0.2);
        }

        // Changes nothing itself; it is called for what Arrange does besides, holding the
        // commanders still and refreshing the window, so that no move of theirs disturbs the
        // sizes.
        Arrange((_, _) => { });
        PutMates(start);
        var shared = Size();
        PutMates(start + 1);
        Assert.True(Size() > shared);
    }

    [Fact]
    public void Teams_of_the_level_that_a_board_is_made_for_get_far_on_it()
    {
        var boards = new List<Board>();
        OnServer(me =>
        {
            foreach (var raid in fb_config.OfKind(RaidKind.Board))
            {
                var room = RoomOfCommanders(me.World, raid, members: 3);
                // Begin returns the new board's id, which is stored in the room and used for the
                // search in the same expression.
                boards.Add(me.World.Module<MysteryBoards>().Find(room.ToolId = me.World.Module<MysteryBoards>().Begin(room))!);
            }
        });
        Driver.Server.Advance(16 * Calendar.Minute);
        // Fog and open events both count as not cleared; after 16 minutes at most five such cells
        // may be left on a board.
        Assert.All(boards, board => Assert.InRange(board.Cells.Count(cell => cell.State != CellState.Cleared), 0, 5));
    }

    /// <summary>
    /// Fills the energy up to 40 before the change, so that the new profession can use its skill at
    /// once. Each change costs crystals, which the sums in the tests have to allow for.
    /// </summary>
    private void ChangeTo(sbyte profession)
    {
        Arrange((_, own) => own.Energy = 40);
        Click($"{Keys}/jobLookBt", $"{Chooser}/jobTypeList/jobBt_{profession}", $"{Chooser}/jobInfoBox/changeBt");
        Confirm();
    }

    /// <summary>Toward the nearest event that no teammate fights for, or the nearest fog.</summary>
    private void TakeTurn(Board board)
    {
        // A talk that is still open could lie over the cell that is clicked next.
        Windows.Close(WinName.TalkWin);
        // With no cell to go to, the turn is spent waiting two seconds; it still counts toward the
        // caller's limit.
        if (BoardWalk.NextCell(board, Own, Driver.Server.Clock.Now) is not { } cell)
        {
            Driver.Run(2);
            return;
        }

        ClickCell(cell);
        // The box opens when the click hits an event; after a plain step into fog there is nothing
        // to press.
        if (IsShown(EventBox))
        {
            Click($"{EventBox}/btList/eventBt");
        }

        // Asked on the server after the click: an event with ships starts a fight, which is played
        // to its report. An event without one may leave its box open, and it must be closed before
        // the next turn.
        if (Own.BattleId > 0)
        {
            FightItOut();
        }
        else if (IsShown(EventBox))
        {
            Click($"{EventBox}/closeBt");
        }
    }
}
