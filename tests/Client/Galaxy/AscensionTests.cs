/*
 * Takes a player of the ordinary world through the move to the higher one, alone, as head of a
 * league and as a member of one. The constructor grows a city, restarts on the same folder and
 * keeps the server's player in `me`. A test fills the experience and shows the ways with OpenWays,
 * chooses one by clicks and, where the move takes place, ends it with Arrive, which puts the
 * player of the higher world into `me`. Leagues, Try and Explored go through `me`, so they speak
 * to the old world before Arrive and to the new one after it.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player of the ordinary world ascends, alone and with a league.</summary>
public sealed class AscensionTests : Errand
{
    private const string Window = "Main/CivilizationWin/AnchorCenter", Ways = $"{Window}/nextBox";

    private Player me = null!;

    public AscensionTests()
    {
        // A restart, so that no window announces what the grown city has opened.
        using (var first = Start())
        {
            // This game is disposed of before the next one starts, as both use Folder; what is
            // built here reaches the tests only through the saved state.
            first.Server.Do(world => world.Module<Buildings>().Fill(world.Players.Single(), 20));
        }

        Driver = Start();

        // What the login window keeps of a login by hand.
        Driver.Stage.Preferences.Set(PrefsName.PreAccount, "commander");
        Credentials.Set(PrefsName.PrePassword, "correct horse");
        Driver.Server.Do(world => me = world.Players.Single());
        Main.Instance.openScene(WinName.City);
        WaitForHome();
    }

    /// <summary>
    /// Looked up at each use, because the module belongs to the world in which `me` is at that
    /// moment.
    /// </summary>
    private Leagues Leagues => me.World.Module<Leagues>();

    [Fact]
    public void Alone_the_player_arrives_with_everything_and_builds_beyond_the_old_limit()
    {
        Click("Main/SysWin/AnchorBottomRight/functionBox/functionList/civilizationBt");
        Assert.True(Driver.Get($"{Window}/mainBox/upBt").Get<Button>()!.Disabled);
        Assert.Equal($"{Figures.Whole(me.Info.exp)}/36,000", Driver.Text($"{Window}/mainBox/expLab"));
        // The disabled button only stops clicks, so the server is asked directly and has to refuse
        // by itself.
        Assert.False(Try(() => me.World.Module<Ascensions>().Handle(me, new send_up_civilization())));
        Assert.False(Try(RaiseCommandCentre));
        Click($"{Window}/closeBt");

        Driver.Server.Do(world => world.Module<Exploration>().FillPlayground(me));
        Assert.Contains(Explored(), planet => planet.now_num > 0);
        var (id, ships) = (me.Id, me.Get<Hangar>().Ships.Count);
        // Kept on the client's side before the move and expected unchanged after it.
        KeptReceipts.AddOfAppStore(1, "unconfirmed");
        long order = 0;
        var used = StandInReceipt.New("voidrim.1").Token;
        Assert.True(Try(() =>
        {
            // The test expects order ids to count up from the clock's value times 1000: at 50 the
            // two orders would be 50000 and 50001. Both are made in the same piece of work as the
            // reading, so the clock can't move on in between.
            order = me.World.Clock.Now * 1000L;
            me.World.Module<Payments>().Handle(me, new send_pay_moeny { pay_game_id = 1 });
            me.World.Module<Payments>().Handle(me, new send_pay_moeny { pay_game_id = 1 });
        }));
        // Pays the second order and leaves the first one open, to see after the move that the open
        // order came along and that the used receipt is still known.
        Assert.True(Pays(order + 1, used));
        OpenWays();
        Click($"{Ways}/singleBox/goBt");
        SayYes();
        Arrive();
        Assert.Equal("unconfirmed", Assert.Single(KeptReceipts.OfAppStore()).Value);
        Assert.False(Pays(order, used));
        Assert.True(Pays(order, StandInReceipt.New("voidrim.1").Token));

        Assert.Equal((id, ships, 9, 30),
            (Common.userId, me.Get<Hangar>().Ships.Count, Common.userVo.civilization_max_rank, Common.userVo.civilization_max_build_lv));
        // The same call was refused before the move, with the same resources; now `me` is the
        // player of the higher world.
        Assert.True(Try(RaiseCommandCentre));
        Assert.DoesNotContain(Explored(), planet => planet.now_num > 0);

        // The forts have other ids in this age.
        Driver.OpenWindow<BaseBattleWin>();
        Assert.All(Driver.Get("Main/BaseBattleWin").AllBelow<ItemBaseBattlePositionList>(), fort => Assert.NotNull(fort.dataVo));
        Windows.Close(WinName.BaseBattleWin);

        Driver.OpenWindow<CivilizationWin>();
        Click($"{Window}/mainBox/upBt");
        Assert.Equal("The Galactic Age is not open yet.", Tip);

        // True only if the server doesn't refuse and the order then stands among the paid ones, so
        // a receipt that is accepted but not booked counts as a failure.
        bool Pays(long id, string receipt) =>
            Try(() => me.World.Module<Payments>().Handle(me, new send_samsung_result { user_pay_id = id, purchaseid = receipt }))
            && Payments.PaidBy(me).Any(paid => paid.Id == id);
    }

    private IEnumerable<proto_explore_planet_info> Explored() =>
        me.World.Module<Exploration>().Handle(me, new send_get_explore_info()).area_list.SelectMany(area => area.explore_info_list);

    [Fact]
    public void A_leader_sends_away_who_is_not_ready_and_takes_the_league_along()
    {
        Player veteran = null!, latecomer = null!;
        League league = null!;
        Driver.Server.Do(world =>
        {
            league = Leagues.Found(me, new() { Name = "Crown Guard", CodeName = "MINE", Level = 4, Money = 777 });
            // Sorted by fire power, the first is the weakest and stands for who is not ready, the
            // last is the strongest and goes along. At least three are needed: with two, loners[1]
            // and loners[^1] would be the same commander.
            var loners = world.Commanders.Where(one => Leagues.Of(one) is null && one.Get<Hangar>().Fleets.Count == 0
                && one.Info.my_area_id < 100)
                .OrderBy(one => one.Info.fire_power).ToList();
            Leagues.Join(loners[0], league);
            Leagues.Join(veteran = loners[^1], league);
            latecomer = loners[1];
        });
        WaitForNewFeature();
        OpenWays();
        // The lone way must not even ask while the player heads a league; the league's way doesn't
        // ask either as long as a member is not ready.
        Click($"{Ways}/singleBox/goBt");
        Assert.False(Windows.IsOpen(WinName.ConfirmYesWin));
        Windows.Close(nameof(TipWin));
        Click($"{Ways}/leagueBox/goBt", $"{Window}/memberBox/startGoBt");
        Assert.False(Windows.IsOpen(WinName.ConfirmYesWin));
        Assert.False(Try(() => me.World.Module<Ascensions>().Handle(me, new send_guild_up_civilization())));
        Windows.Close(nameof(TipWin));

        SendAwayWhoIsNotReady();
        // Joins while the question is already open, so the yes that follows can't start the
        // journey, and the second round has to find the latecomer as the one unready row.
        Driver.Server.Do(_ => Leagues.Join(latecomer, league));
        SayYes();
        SendAwayWhoIsNotReady();
        SayYes();
        Arrive();

        var arrived = Leagues.Of(me)!;
        Assert.Equal(
            ("Crown Guard 2", 4, 777, LeaguePost.Head), (arrived.Name, arrived.Level, arrived.Money, (sbyte)Common.userVo.guild_post));
        // Just the leader and the veteran, in this order; the two who were sent away stay behind.
        Assert.Equal([me.Id, veteran.Id], arrived.Members.Select(member => member.Id));
        // Without a world id the work gets the old world, while `me.World` is the higher one by
        // now, so both can be compared here.
        Driver.Server.Do(old =>
        {
            Assert.DoesNotContain(old.Everybody, one => one.Id == me.Id || one.Id == veteran.Id);
            Assert.DoesNotContain(old.Module<Leagues>().All, league => league.CodeName == "MINE");
            Assert.NotNull(me.World.Module<StarSystems>().CityOf(me.World.Resident(veteran.Id)!));
        });

        // A notice of the base battle names its fort by the id that it has in this age.
        Driver.Server.Do(_ =>
        {
            var (world, battles) = (me.World, me.World.Module<BaseBattles>());
            var fort = battles.Handle(me, new send_get_battle_fort_list()).battle_fort_list.First(one => one.list_front_id.Count == 0).id;
            // Lets the war begin at the present moment, before the attack on the fort is ordered.
            world.Module<FortWars>().Latest(0)!.Begins = world.Clock.Now;
            var order = new proto_team_atk { one2 = fort, formation_id = 1, hero_id_list = Fleets.Strongest(me).Captains };
            battles.Handle(me, new send_team_atk_battle_fort { atk_info = order });
            Assert.Contains(world.Module<Chat>().Handle(me, new send_get_chat_list()).chat_list, line => line.tool_id == fort);
        });
    }

    [Fact]
    public void A_member_signs_up_and_the_commander_at_the_head_gives_the_word_without_who_comes_no_more()
    {
        long absent;
        using (var friend = new SecondClient(Driver))
        {
            // Only the id is needed; the second client is disposed of right after, so its player
            // is offline from here on.
            absent = friend.Info.user_id;
        }

        Driver.Server.Do(world =>
        {
            Leagues.Join(me, Leagues.All[3]);
            Leagues.Join(world.Find(absent)!, Leagues.All[3]);
            // Set back by a day, so that the league need not wait for this member's sign-up.
            world.Find(absent)!.Get<Presence>().LastSeen -= Calendar.Day;
        });
        WaitForNewFeature();
        OpenWays();
        // One second longer than the pause between two looks, so at least one look falls into this
        // time and must not start the move while the player hasn't signed up.
        Driver.Run(Ascensions.SecondsBetweenLooks + 1);
        Assert.False(Windows.IsOpen(WinName.CivilizationTransferWin));
        // The player only signs up; the word to leave comes from the server's side while Arrive
        // waits.
        Click($"{Ways}/leagueBox/joinBt", GameDriver.Yes);
        Arrive();

        Assert.Equal("Iron Orchard", Common.userVo.short_guild_info.guild_name);
        Assert.True(Leagues.Of(me) is { Members.Count: > 5, Holdings: [] });
        Driver.Server.Do(old => Assert.Contains(
            old.Module<Mails>().Handle(old.Find(absent)!, new send_get_mail_list()).mail_list,
            mail => mail.mail_id == (int)MailKind.LeagueLeft));

        // Both worlds go on without anything that misses those who have moved.
        Driver.Server.Advance(3 * Calendar.Hour);
    }

    [Fact]
    public void Who_becomes_the_leader_is_no_longer_asked_to_sign_up()
    {
        Driver.Server.Do(_ => Leagues.Join(me, Leagues.All[3]));
        WaitForNewFeature();
        OpenWays();
        Click($"{Ways}/leagueBox/joinBt");
        Assert.True(Driver.Get(GameDriver.Yes).IsShown);
        // The promotion comes while the question is on the screen, which has to vanish by itself.
        Driver.Server.Do(_ => Leagues.Appoint(me, LeaguePost.Head));
        Driver.Run(0.2);
        // The pattern accepts both a button that is gone and one that is hidden.
        Assert.False(Driver.Find(GameDriver.Yes) is { IsShown: true });
    }

    private GameDriver Start()
    {
        var game = new GameDriver(settings: new ServerSettings { Folder = Folder, StartTime = GameDriver.Noon });
        game.Enter();
        return game;
    }

    /// <summary>
    /// Hands out the resources first, so that a refusal can't come from a lack of them. Call it
    /// through Try, which runs it on the server and catches the refusal.
    /// </summary>
    private void RaiseCommandCentre()
    {
        me.Info.game_money = 100_000_000;
        me.Info.metal = 100_000_000;
        me.Info.particle = 100_000_000;
        me.World.Module<Buildings>().Handle(me, new send_build_up { build_id = BuildId.Core });
    }

    /// <summary>
    /// Gives false if the world refuses the work. The world is taken from `me` and not from the
    /// argument of Do, which would still be the old one after the move.
    /// </summary>
    private bool Try(Action work)
    {
        var isDone = false;
        Driver.Server.Do(_ => isDone = me.World.Try(work));
        return isDone;
    }

    private void OpenWays()
    {
        Driver.Server.Do(_ => me.Info.exp = me.Info.exp_max);
        Driver.Run(0.5);
        Windows.Close(WinName.JoinLeagueGiftWin);
        Driver.OpenWindow<CivilizationWin>();
        Click($"{Window}/mainBox/upBt");
    }

    /// <summary>
    /// Waits for the window to appear before waiting for it to go; the second wait alone would be
    /// over at once if the window had not opened yet.
    /// </summary>
    private void WaitForNewFeature()
    {
        Driver.WaitFor("Main/UnlockFunWin");
        Driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin), "the new feature to be shown");
    }

    /// <summary>
    /// Single fails unless exactly one row is unready. The last click asks for the start again, so
    /// that SayYes finds its window.
    /// </summary>
    private void SendAwayWhoIsNotReady()
    {
        Driver.Click(Driver.Get(Window).AllBelow<ItemCivilizationWinMemberList>()
            .Single(row => !row.dataVo.is_sign).Node.Find("kickOutBt")!);
        Driver.Run(0.5);
        Click(GameDriver.Yes, $"{Window}/memberBox/startGoBt");
    }

    private void SayYes()
    {
        Driver.Type("Main/ConfirmYesWin/inputTxt", "YES");
        Click("Main/ConfirmYesWin/confirmBt");
    }

    /// <summary>
    /// The level alone is not enough, as the login window may still be there. `me` is replaced at
    /// the end, from the world chosen by the second argument of Do; objects fetched through the old
    /// `me` stay with the old world.
    /// </summary>
    private void Arrive()
    {
        Driver.WaitUntil(() => Windows.IsOpen(WinName.CivilizationTransferWin), "the transfer", 30);
        Driver.WaitUntil(() => Common.civilizationLv == 1 && LoginWin.Instance is null, "the login in the higher world", 60);
        WaitForHome();
        Assert.False(Windows.IsOpen(WinName.CivilizationTransferWin));
        Driver.Server.Do(world => SavedStates.AssertAllAreHome(me = world.Players.Single()), Ascending.HigherWorld);
        Assert.True(me.IsOnline);
    }

    private void WaitForHome()
    {
        Driver.WaitUntil(() => Windows.IsOpen(WinName.SysWin) && !Driver.IsLoading, "the city", 20);
        Driver.Run(1);
    }
}
