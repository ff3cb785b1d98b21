/*
 * Checks the arena's two modes, Champions with its brackets and Honor with its opening hours, both
 * through the client's window and by calling the server's modules. Tests of the window go through
 * OpenGate, an entrance and the SetTeam that clicks, then match, fight and wait to be back in the
 * arena. Tests of the rules use the static SetTeam and Match, which hand messages straight to the
 * server's handlers and let a Refusal come out as an exception. Time moves with Driver.Run, with
 * Driver.Server.Advance, or in a leap with Restart, after which the gate has to be opened again.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ArenaTests() : RaidErrand(WinName.ArenaWin)
{
    /// <summary>
    /// Both are relative to the arena's window; the full path begins with Main/ArenaWin.
    /// </summary>
    private const string Champions = "championsBox", Honor = "honorBox";

    [Fact]
    public void A_player_joins_fights_through_a_cut_line_replays_shares_and_is_paid_when_the_season_ends()
    {
        OpenGate();
        Click("entranceBox/enterChampions/chooseBt", $"{Champions}/matchBt");
        Assert.Equal(IncClass.Inter(Say.FiveShips), Tip);
        // The press without a team was turned down and a ClickFrame now lies on the deploy button,
        // so the frame is what gets clicked.
        SetTeam(Champions, "rigDeployBt/ClickFrame/clickFrame");
        // Read before the fight, because the win changes it. A better place is a smaller number,
        // hence the range from 1 to place - 1 afterwards.
        var place = int.Parse(Text($"{Champions}/rankBt/myRankNumLab"));

        Click($"{Champions}/matchBt");
        Driver.WaitForBattle();
        const string Rival = "Main/Battle/BattleWin/TopRight/rightSide";
        // The rival is found on the server by the name on the screen, and his picture there must
        // be the one shown. Single also fails if two commanders bear that name.
        OnServer(me => Assert.Equal(
            me.World.Commanders.Single(rival => rival.Info.my_user_name == Driver.Text($"{Rival}/nameLab")).Info.user_pic,
            Driver.Get<Engine.Sprite>($"{Rival}/faceImg").PictureName));
        CutLineInBattle();
        CloseReport(WinName.ArenaWin);
        Assert.True(IsShown("rankChangeBox/changeNumLab/myUpImg"));
        Assert.InRange(int.Parse(Text("rankChangeBox/rankNumLab")), 1, place - 1);
        // One win pays 30 and uses one of the five fights.
        Assert.Equal(
            (30, IncClass.Inter(Say.ArenaFightsLeft, "4/5")), (Common.userVo.arena_money, Text($"{Champions}/matchBt/matchNumLab")));

        Click("rankChangeBox/confirmBt", $"{Champions}/rankBt");
        Assert.Equal((Text($"{Champions}/cupNumLab"), false),
            (Text("arenaRankBox/myRankList/cupNumLab"), IsShown("arenaRankBox/myRankList/noJoinTips")));
        // The second bracket's table must say that the player has not joined it, while the table
        // of his own showed his cups.
        Click("arenaRankBox/typeBt2");
        Assert.True(IsShown("arenaRankBox/myRankList/noJoinTips"));
        Click("arenaRankBox/closeBt", $"{Champions}/fightLogBt");
        Click(Rows<ItemArenaWinLogList>().Single(), "shareBt");
        Click("chooseChannelBox/worldChatBt");
        OnServer(me => Assert.Contains(
            me.World.Module<Chat>().Handle(me, new send_get_chat_list()).chat_list, line => line.chat_type == ChatType.SharedBattle));
        Click(Rows<ItemArenaWinLogList>().Single(), "replayerBt");
        Driver.WaitForBattle();
        // A replay runs in the same battle window; IsLive tells it from a real fight.
        Assert.False(Battle.Instance!.IsLive);
        Battle.Instance.closeWin();
        WaitToBeBackIn(WinName.ArenaWin);
        Assert.True(IsShown(Champions));

        var secondsLeft = 0;
        OnServer(me => secondsLeft = me.World.Calendar.WeekEnds - me.World.Clock.Now);
        // Starts again 15 seconds before the week ends, so that the season changes while the
        // client is running. The choose button returns because a new season has to be joined anew.
        Restart(secondsLater: secondsLeft - 15);
        OpenGate();
        Driver.WaitUntil(() => IsShown("entranceBox/enterChampions/chooseBt"), "the next season", 25);
        Restart(secondsLater: 3 * Calendar.Week);
        OnServer(me =>
        {
            var mails = me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list;
            // Three more weeks have passed without a fight, yet exactly one season mail may be
            // there: the one for the season that was played.
            var prize = Assert.Single(mails, mail => mail.mail_id == (int)MailKind.ArenaSeason);
            Assert.Contains(prize.goods_list, goods => goods is { goods_sort_id: GoodsSort.ArenaMoney, num: >= 200 });
        });
    }

    [Fact]
    public void Honour_is_matched_only_while_it_is_open_and_a_wait_that_is_given_up_begins_no_fight()
    {
        OpenGate();
        Click("entranceBox/enterHonor/chooseBt");
        Assert.False(IsShown(Honor));
        // Before this step the honour entrance left its box hidden, as checked just above.
        OnServer(me => me.World.Module<Buildings>().Fill(me, 12));
        Restart();
        OpenGate();
        Click("entranceBox/enterHonor/chooseBt");
        SetTeam(Honor);
        // Gives up the wait in two ways, with the button of the match box and by leaving the
        // honour box. The 12 seconds that follow would bring a fight if either had left the player
        // waiting, and the count must still be 5/5.
        Click($"{Honor}/matchBt", $"{Honor}/matchBox/closeBt", $"{Honor}/matchBt", $"{Honor}/closeBt");
        Driver.Run(12);
        Click("entranceBox/enterHonor/enterBt");
        Assert.Equal(IncClass.Inter(Say.FightsForCoins, "5/5"), Text($"{Honor}/matchBt/matchNumLab"));

        Click($"{Honor}/matchBt");
        Driver.WaitForBattle();
        CloseReport(WinName.ArenaWin);
        Assert.Equal((true, IncClass.Inter(Say.FightsForCoins, "4/5")), (IsShown(Honor), Text($"{Honor}/matchBt/matchNumLab")));

        // The leap goes past the opening hours. The button must be disabled, and the server must
        // refuse even when it is asked directly.
        Restart(secondsLater: 25 * Calendar.Minute);
        OpenGate();
        Click("entranceBox/enterHonor/enterBt");
        Assert.True(Driver.Get($"Main/ArenaWin/{Honor}/matchBt").Get<Button>()!.Disabled);
        OnServer(me => Assert.Throws<Refusal>(() => Match(me, ArenaMode.Honor)));
    }

    [Fact]
    public void A_wait_for_honour_runs_out_after_a_minute_and_ends_at_once_with_the_line()
    {
        OnServer(me => me.World.Module<Buildings>().Fill(me, 12));
        Restart();
        OpenGate();
        Click("entranceBox/enterHonor/chooseBt");
        SetTeam(Honor);
        Click($"{Honor}/matchBt");
        // Cancelled on the server alone: no opponent will come, while the client still waits and
        // has to end the wait by its own clock. The box stands after 58 seconds and is gone after
        // 60.
        OnServer(me => me.World.Module<ArenaMatches>().Handle(me, new send_arena_server_cancel_match()));
        Driver.Run(58);
        Assert.True(IsShown($"{Honor}/matchBox"));
        Driver.Run(2);
        Assert.Equal((false, IncClass.Inter(Say.NoOpponentFound)), (IsShown($"{Honor}/matchBox"), Tip));

        Click($"{Honor}/matchBt");
        // A cut line ends the wait without using up a fight, so the count stays at 5/5.
        Driver.Server.Cut();
        Driver.Run(12);
        Assert.Equal(
            (false, IncClass.Inter(Say.FightsForCoins, "5/5")), (IsShown($"{Honor}/matchBox"), Text($"{Honor}/matchBt/matchNumLab")));
    }

    [Fact]
    public void A_fight_that_begins_or_ends_while_the_line_is_down_is_entered_or_leads_back_to_the_arena()
    {
        OnServer(me => SetTeam(me, bracket: 1));
        OpenGate();
        Click("entranceBox/enterChampions/enterBt", $"{Champions}/matchBt");
        // The opponent's name appears before the fight begins. Cutting the line in this gap lets
        // the server start the fight with no client listening, and the client must still find its
        // way in.
        Driver.WaitUntil(() => Text($"{Champions}/matchBox/otherHeadImg/nameLab").Length > 0, "an opponent", 10);
        Driver.Server.Cut();
        Driver.Server.Advance(3);
        Driver.WaitForBattle();

        // The second cut covers the end of the fight: 200 seconds finish it on the server, and the
        // returning client must show the change of rank.
        Driver.Server.Cut();
        Driver.Server.Advance(200);
        Driver.Run(15);
        Assert.True(IsShown("rankChangeBox"));
    }

    [Fact]
    public void Fights_run_out_and_are_bought_at_a_rising_price_and_coins_buy_wares()
    {
        OnServer(me => SetTeam(me, bracket: 1));
        for (var fight = 0; fight < 5; fight++)
        {
            OnServer(me => Match(me, ArenaMode.Champions));
            // After two seconds the fight is under way and a second match is refused; 200 more end
            // it, so that the next round can begin.
            Driver.Server.Advance(2);
            OnServer(me => Assert.Throws<Refusal>(() => Match(me, ArenaMode.Champions)));
            Driver.Server.Advance(200);
        }

        // Refused for another reason than in the loop: no fight is running, but the five are used
        // up.
        OnServer(me => Assert.Throws<Refusal>(() => Match(me, ArenaMode.Champions)));

        // Raiders have come to the city meanwhile.
        Restart(secondsLater: 10 * Calendar.Minute);
        OpenGate();
        Click("entranceBox/enterChampions/enterBt", $"{Champions}/buyTimesBt");
        var crystals = Common.userVo.money;
        Confirm();
        // The first extra fight costs 10 crystals and raises the limit with it, so 1/6 is shown
        // and not 1/5. The next one costs 20.
        Assert.Equal(
            (crystals - 10, IncClass.Inter(Say.ArenaFightsLeft, "1/6")), (Common.userVo.money, Text($"{Champions}/matchBt/matchNumLab")));
        OnServer(me =>
        {
            var standing = me.World.Module<Arena>().Handle(me, new send_get_my_arena_service_info { type = ArenaMode.Champions });
            Assert.Equal(20, standing.need_money);

            // A beginner wins most of the first day's fights.
            Assert.InRange(me.Info.arena_money, 110, 150);
            // A known sum makes the check of the purchase exact: 200 less the price in the row's
            // own data.
            me.Info.arena_money = 200;
        });

        Click($"{Champions}/shopBt");
        var star = Rows<ItemArenaWinShopList>().First(row => row.dataVo.num == 1);
        Click(star, "buyBt");
        Assert.Equal((200 - star.dataVo.price, true), (Common.userVo.arena_money, star.Node.Find("buyTipsLab")!.Active));
        Assert.True(Rows<ItemArenaWinShopList>()[0].Node.Find<Button>("buyBt")!.Disabled);

        Click("shopBox/closeBt", $"{Champions}/abandonBt");
        Confirm();
        Assert.True(IsShown("entranceBox/enterChampions/chooseBt"));
    }

    [Fact]
    public void The_gates_of_raids_and_arena_light_up_when_they_open_and_again_at_midnight()
    {
        short[] gates = [RedPointId.Raids, RedPointId.Arena];
        // A gate counts as lit only if its point is in the list with a number above 0; a point
        // that is not listed counts as dark.
        void AssertLit(bool isLit) => OnServer(me =>
        {
            var points = me.World.Module<RedPoints>().Handle(me, new send_get_button_list()).button_list;
            Assert.All(gates, gate => Assert.Equal(isLit, points.Exists(point => point.id == gate && point.num > 0)));
        });
        void PutOut() => OnServer(me => Array.ForEach(gates, gate => me.World.Module<RedPoints>().Show(me, gate, 0)));

        // Starts 20 seconds before midnight, so the run of 25 seconds crosses it: with 3600
        // seconds left in the day the leap is 3580.
        Restart(secondsLater: Driver.Server.Clock.TodayEnds - Driver.Server.Clock.Now - 20);
        PutOut();
        AssertLit(false);
        Driver.Run(25);
        AssertLit(true);

        PutOut();
        // The second way to light the gates: the list of opened functions is emptied and Fill
        // opens them again, with no midnight in between.
        OnServer(me =>
        {
            me.Info.fun_list.Clear();
            me.World.Module<Buildings>().Fill(me, 9);
        });
        AssertLit(true);
    }

    [Fact]
    public void Two_players_of_a_bracket_meet_each_others_teams()
    {
        using var second = new SecondClient(Driver);
        OnServer(me =>
        {
            var other = me.World.Find(second.Info.user_id)!;
            me.World.Module<Buildings>().Fill(other, 9);
            var (hangar, model) = (other.Get<Hangar>(), me.Get<Hangar>());
            // Both players now hold the same lists of captains and ships, so their teams are
            // equally strong and fit the same bracket.
            hangar.Captains = model.Captains;
            hangar.Ships = model.Ships;
            SetTeam(me, bracket: 1);
            SetTeam(other, bracket: 1);
            var (fights, entry) = (me.World.Module<ArenaFights>(), me.World.Module<ArenaSeasons>().Find(me.Id, ArenaMode.Champions)!);
            Assert.Same(other, fights.Begin(me, entry, power: 1000));
            // Begun again at once, the search must turn to a commander instead of returning the
            // same player a second time.
            Assert.True(fights.Begin(me, entry, power: 1000).IsCommander);
        });
    }

    [Fact]
    public void The_gate_calls_nobody_who_cannot_man_a_team() => OnServer(me =>
    {
        int Calls() => me.World.Module<RedPoints>().Handle(me, new send_get_button_list()).button_list
            .Single(point => point.id == RedPointId.Arena).num;
        Assert.True(Calls() > 0);
        // Skipping one fewer than a full fleet and taking the rest out of their ships leaves four
        // manned ships where five are needed. The gate's number must then fall to 0.
        var crew = me.Get<Hangar>().Captains.Where(captain => captain.ShipId > 0).Skip(Fleet.Size - 1).ToList();
        crew.ForEach(captain => me.World.Module<Quarters>().Handle(me, new send_hero_out_rig { user_hero_id = captain.Id }));
        Assert.Equal(0, Calls());
    });

    [Fact]
    public void A_team_that_has_lost_a_captain_is_shown_but_finds_no_fight() => OnServer(me =>
    {
        Driver.Auditor.Rests = true;
        SetTeam(me, bracket: 1);
        // The id is kept because the strongest fleet is another once the captain is gone. The
        // saved team still names him, so four of five are shown and the match is refused.
        var gone = Fleets.Strongest(me).Captains[0];
        me.Get<Hangar>().Captains.RemoveAll(captain => captain.Id == gone);
        Assert.Equal(
            4, me.World.Module<Arena>().Handle(me, new send_get_my_arena_service_info { type = ArenaMode.Champions }).hero_list.Count);
        Assert.Throws<Refusal>(() => Match(me, ArenaMode.Champions));
    });

    [Fact]
    public void A_team_must_fit_its_bracket_also_after_it_has_grown() => OnServer(me =>
    {
        // Three different refusals: a bracket far above the fleet, a team one ship short, and a
        // second bracket when one has already been joined.
        Assert.Throws<Refusal>(() => SetTeam(me, bracket: 4));
        Assert.Throws<Refusal>(() => SetTeam(me, bracket: 1, ships: 4));
        SetTeam(me, bracket: 1);
        Assert.Throws<Refusal>(() => SetTeam(me, bracket: 2));
        // Puts each ship at rank 4 of its own sort after the team was accepted, so the match has
        // to weigh the team again and not rely on the check made when it was set.
        me.Get<Hangar>().Ships.ForEach(ship => ship.RigId = rig_config.Of(rig_config.GetObj(ship.RigId).RigSortId, 4)!.Id);
        Assert.Throws<Refusal>(() => Match(me, ArenaMode.Champions));
    });

    /// <summary>
    /// Each bracket's ranking must hold between 8 and 40 commanders whose strongest fleet is within
    /// the bracket's power, so that a player who just fits has opponents of his size.
    /// </summary>
    [Fact]
    public void Every_bracket_has_commanders_whose_fleets_are_about_what_it_allows() => OnServer(me =>
        Assert.All(Enumerable.Range(1, ArenaMode.Brackets), bracket =>
        {
            var table = me.World.Module<Arena>()
                .Handle(me, new send_get_arena_service_rank { type = ArenaMode.Champions, interval = bracket });
            var powers = table.rank_list.Select(entry => me.World.Find(entry.user_id)!)
                .Select(one => Fleets.PowerOf(one, Fleets.Strongest(one))).ToList();
            Assert.InRange(powers.Count(power => power <= arena_service_config.GetObj(bracket).Power), 8, 40);
        }));

    /// <summary>
    /// Sends the captains of the player's strongest fleet to the Champions handler without the
    /// client. A smaller number of ships makes a team that is too short on purpose; one2 carries
    /// the bracket.
    /// </summary>
    private static void SetTeam(
        Player me, int bracket, int ships = Fleet.Size) => me.World.Module<Arena>().Handle(me, new send_set_arena_server_team
    {
        type = ArenaMode.Champions, team_info = new() { one2 = bracket, hero_id_list = [.. Fleets.Strongest(me).Captains.Take(ships)] },
    });

    private static void Match(Player me, sbyte mode) =>
        me.World.Module<ArenaMatches>().Handle(me, new send_arena_server_star_match { type = mode });

    /// <summary>
    /// The alarm window is closed first because after a leap in time raiders may have opened it
    /// over the city. The city then needs a second to move to the building before it can be
    /// pressed.
    /// </summary>
    private void OpenGate()
    {
        Windows.Close(WinName.UnderAttackWin);
        CityWin.Instance!.showBuilding(BuildId.Arena);
        Driver.Run(1);
        Press("Main/CityWin/buildPanel/movePanel/arenaBt/buildBt");
    }

    /// <summary>
    /// Sets the team by clicks, for a player who has already joined the mode. The button can be
    /// given as the path of a frame that lies on it, and the power must not be 0 before the box is
    /// closed.
    /// </summary>
    private void SetTeam(string box, string button = "rigDeployBt")
    {
        Click($"{box}/playerBox/{button}", "adjustBox/reconfigureBt");
        SendFleet();
        Assert.NotEqual("0", Text("adjustBox/allPowerNumLab"));
        Click("adjustBox/closeBt");
    }
}
