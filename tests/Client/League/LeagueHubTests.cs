/*
 * Plays the league hub through a simulated client while the test also reaches into the server's
 * world behind it. Found or Join prepares the world, keeps the server's league object in the field
 * league, and through Open shows LeagueWin; clicks then go by node path. Assertions compare the
 * client's texts with that league object, so both ends of a change are checked. OnServer runs code
 * against the world's modules, and RefusalOf turns a rejected request into the number of its text.
 * Tests that index into loners must first ask Found for enough applicants, since Join leaves the
 * list empty.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A day in the league's hub, as its head and as a plain member.</summary>
public sealed class LeagueHubTests : Errand
{
    private const string Top = "Main/LeagueWin/AnchorTop", Boxes = "Main/LeagueWin/AnchorCenter";
    private const string Hall = $"{Top}/mainBox/infoBox", Topic = $"{Top}/chamberBox/infoBox";
    private const string Applications = $"{Boxes}/memberApplyListBox", Shop = $"{Boxes}/leagueShopBox";
    /// <summary>
    /// Buying the offer 1302 puts item 9 into the bag: the shop test orders by the one number and
    /// counts by the other.
    /// </summary>
    private const int Probe = 9, ProbeOffer = 1302, TailwindOffer = 1405;

    /// <summary>
    /// Set by Found and Join inside the server call. A test that calls neither, such as the one on
    /// the lone founder, must not read it.
    /// </summary>
    private League league = null!;
    /// <summary>
    /// The commanders that Found names as applicants, in the order of world.Commanders. None of
    /// them has a league at that moment; a test may bring them in later.
    /// </summary>
    private List<Player> loners = [];

    public LeagueHubTests() => Driver = GameDriver.InGame();

    [Fact]
    public void The_head_answers_applicants_appoints_expels_hands_over_and_leaves()
    {
        Found(applicants: 3);
        Entry("applyBt");
        // An answered applicant leaves the list, so the first row is looked up afresh in each
        // pass. Agree, refuse, agree takes in loners[0] and loners[2] and turns loners[1] away.
        foreach (var answer in (string[])["agreeBt", "refuseBt", "agreeBt"])
        {
            Click(Driver.Get(Applications).GetBelow<Grid<ItemLeagueWinMemberApplyList>>()!.Rows[0].Node.Find(answer)!);
        }

        Assert.True(Driver.Get($"{Applications}/noTipsLab").IsShown);
        Click($"{Applications}/closeBt");
        // The founder and the two who were accepted make 3.
        Assert.Equal("3/22", Driver.Text($"{Hall}/memberNumLab"));

        Click($"{Top}/topBtList/memberBt");
        Appoint(loners[0], LeaguePost.General);
        Assert.Equal("General", RowOf(loners[0].Id).Find<Label>("jobLab")!.Text);

        // With loners[2] expelled, the founder and loners[0] remain, hence two rows.
        Click(RowOf(loners[2].Id).Find("funList/leaveBt")!);
        Confirm();
        Assert.Equal(2, Rows<ItemLeagueWinMemberList>($"{Top}/memberBox/memberListBox/memberGridListBox/memberList").Count);

        // A league has one head: appointing loners[0] turns the player into a plain member, which
        // also takes the appoint button from the rows.
        Appoint(loners[0], LeaguePost.Head);
        Assert.Equal(LeaguePost.Member, Common.userVo.guild_post);
        Assert.False(RowOf(loners[0].Id).Find("funList/jobSetBt")!.Active);
        Assert.Equal(loners[0].Info.my_user_name, Driver.Get<Label>($"{Hall}/leaderNameLab").Text);

        // A lord steps down first.
        Click(RowOf(Common.userId).Find("funList/leaveBt")!);
        Confirm();
        Assert.Equal(0, league.Holdings.Single().Lord);
        // The first confirmation gave up the planet that Found had assigned and left the
        // membership as it was, so the same button is pressed again to leave. After that the hub
        // closes and loners[0] is the last member.
        Click(RowOf(Common.userId).Find("funList/leaveBt")!);
        Confirm();
        Assert.Null(LeagueWin.Instance);
        Assert.Equal([loners[0].Id], league.Members.Select(member => member.Id));
    }

    [Fact]
    public void The_galaxy_map_leads_back_to_the_hub_that_opened_it()
    {
        Found();
        Entry("manorBt");
        Driver.Run(1);
        Assert.Null(LeagueWin.Instance);
        Driver.Press(Key.Escape);
        Driver.Run(1);
        Assert.Equal((true, true), (CivilizationMapWin.Instance is null, LeagueWin.Instance is not null));
    }

    [Fact]
    public void A_commander_with_the_post_answers_the_applications_to_a_players_league()
    {
        Found(applicants: 3);
        // Joining makes loners[0] a plain member, whose look at the applications must change
        // nothing. The later appointment to Assistant is what lets him admit the other two.
        OnServer((world, _) => world.Module<Leagues>().Join(loners[0], league));
        Driver.Server.Advance(Fellows.SecondsBetweenLooks);
        Assert.DoesNotContain(league.Members, member => member.Id == loners[1].Id);

        OnServer((world, _) => world.Module<Leagues>().Appoint(loners[0], LeaguePost.Assistant));
        Driver.Server.Advance(2 * Fellows.SecondsBetweenLooks);
        Assert.All(loners, loner => Assert.NotNull(league.Find(loner.Id)));
    }

    [Fact]
    public void An_application_appears_in_the_open_list()
    {
        // Founded without applicants, so the list starts with its empty notice; the notice
        // vanishing proves that somebody applied while the window was open.
        Found();
        Entry("applyBt");
        Driver.Server.Advance(Joiners.SecondsBetweenLooks);
        Driver.WaitUntil(() => !Driver.Get($"{Applications}/noTipsLab").IsShown, "the application");
    }

    [Fact]
    public void Typing_survives_a_push_and_the_saved_notice_a_change_of_the_condition()
    {
        Found();
        Click($"{Top}/mainBox/noteBox/leagueNoteBt");
        Driver.Type($"{Boxes}/editNoteBox/inputLeagueNote", "Rally at noon");
        // A single coin is enough to make the server push something while the text box holds
        // unsaved words. Saving right afterwards shows whether the refresh wiped them.
        OnServer((_, player) => player.Give(GoodsSort.GameMoney, 0, 1));
        Click($"{Boxes}/editNoteBox/saveBt");

        Entry("applyBt");
        // Changes the condition after the notice was saved. The assertion on both values guards
        // against a request for the one resetting the other.
        Click($"{Applications}/myLeagueCondition/conditionBt1");
        Assert.Equal(("Rally at noon", true), (league.Notice, league.IsOpen));
    }

    [Fact]
    public void Another_officers_newer_notice_is_shown_before_it_is_replaced()
    {
        Found(applicants: 1);
        OnServer((world, _) =>
        {
            world.Module<Leagues>().Join(loners[0], league);
            // The post is needed for OfficerWrites: a plain member's send_update_guild_info is
            // refused with PostHasNoRight.
            world.Module<Leagues>().Appoint(loners[0], LeaguePost.Cabinet);
        });
        void Save(string box) => Click($"{box}/editNoteBox/saveBt");
        void OfficerWrites(string notice)
        {
            // Goes through the same handler as a client's request, in the name of loners[0]. The
            // half second afterwards lets the news reach the player's client.
            OnServer((world, _) => world.Module<LeagueHall>().Handle(loners[0], new send_update_guild_info { info = notice }));
            Driver.Run(0.5);
        }

        OfficerWrites("Rally at noon");
        Entry("applyBt");
        Click($"{Applications}/editBt");
        Driver.Type($"{Applications}/editNoteBox/inputLeagueNote", "Come in");
        Save(Applications);
        // Saving the recruiting text must leave the officer's notice alone, although both travel
        // in the same kind of request.
        Assert.Equal(("Rally at noon", "Come in"), (league.Notice, league.Recruiting));
        Click($"{Applications}/closeBt");

        Click($"{Top}/mainBox/noteBox/leagueNoteBt");
        // The box opens with the present notice and typing adds to its end, so it now holds "Rally
        // at noon, at the gate".
        Driver.Type($"{Boxes}/editNoteBox/inputLeagueNote", ", at the gate");
        // The notice changes while the player's edit of the older one is still open. Saving must
        // then show the newer text and leave the league untouched until the player confirms.
        OfficerWrites("Rally at midnight");
        Save(Boxes);
        Assert.Contains("Rally at midnight", Driver.Text("Main/ConfirmWin/infoListBox/infoListGridBox/infoLab"));
        Assert.Equal("Rally at midnight", league.Notice);
        Confirm();
        Assert.Equal(("Rally at noon, at the gate", false), (league.Notice, Driver.Get($"{Boxes}/editNoteBox").Active));
    }

    [Fact]
    public void The_open_hub_follows_who_leaves_and_whom_another_officer_answers()
    {
        Found(applicants: 2);
        Entry("applyBt");
        // Settles the application of loners[1] on the server, past the open window. The next step
        // lets loners[0] join directly, which has to remove his application too, so the list ends
        // up empty.
        OnServer((world, player) => world.Module<LeagueMembers>()
            .Handle(player, new send_update_user_guild_app { user_guild_appid = loners[1].Id }));
        OnServer((world, _) => world.Module<Leagues>().Join(loners[0], league));
        Driver.Run(0.5);
        Assert.True(Driver.Get($"{Applications}/noTipsLab").IsShown);
        Click($"{Applications}/closeBt");

        Click($"{Top}/topBtList/wagesBt");
        // Honour earned by loners[0] is the sole source of wages here, so the total leaves zero
        // with him and must return to zero when he goes.
        OnServer((world, _) => world.Module<LeagueMembers>().Honour(loners[0], 600));
        Assert.NotEqual("0", Driver.Text($"{Top}/wagesBox/allWagesBox/gameMoneyNumLab"));
        OnServer((world, _) => world.Module<Leagues>().Leave(loners[0]));
        Assert.Equal("0", Driver.Text($"{Top}/wagesBox/allWagesBox/gameMoneyNumLab"));
    }

    [Fact]
    public void A_founder_who_is_alone_is_not_asked_to_help_members()
    {
        // Looks for a HelpLeague task in the daily list as the server would send it, so it tests
        // the choice of tasks and not their display.
        static bool IsAsked(World world, Player player) => world.Module<TaskLists>()
            .Handle(player, new send_task_list { task_type_id = TaskType.Daily }).task_list
            .Exists(task => task.task_sort_id == TaskSort.HelpLeague);
        const int CampSystem = 3;
        // Both start as the opposite of what is expected, so the assertion cannot pass if the
        // server action never fills them in.
        var (before, after) = (false, true);
        OnServer((world, player) =>
        {
            world.Module<Cities>().Resettle(player, CampSystem);
            before = IsAsked(world, player);
            // The same player is asked before and after founding. Without a league the task is
            // offered; in a league of one there is nobody to help and it must be gone.
            world.Module<Leagues>().Found(player, new() { Name = "Lone Star", CodeName = "LONE" });
            after = IsAsked(world, player);
        });
        Assert.Equal((true, false), (before, after));
    }

    [Fact]
    public void Donations_raise_the_league_and_earn_wages_once_a_day()
    {
        Found();
        // Covers the day's donations exactly. The balance is read after this gift, so the later
        // comparison sees nothing but the donations.
        OnServer((_, player) => player.Give(GoodsSort.GameMoney, 0, LeagueDonations.Price * LeagueDonations.MostPerDay));
        var money = Common.userVo.game_money;
        Click($"{Hall}/donateBt");
        for (var count = 0; count < LeagueDonations.MostPerDay; count++)
        {
            // Between donations the button is hidden for SecondsBetween; the two extra seconds
            // allow for the client noticing that the wait is over.
            Driver.WaitUntil(
                () => Driver.Get($"{Boxes}/giveLeagueMoneyBox/donateBt").IsShown, "the next donation", LeagueDonations.SecondsBetween + 2);
            Driver.Run(1);
            Click($"{Boxes}/giveLeagueMoneyBox/donateBt");
        }

        Assert.Equal(money - (LeagueDonations.Price * LeagueDonations.MostPerDay), Common.userVo.game_money);
        Assert.Equal("Lv.2", Driver.Text($"{Hall}/lvNumLab"));
        // One donation more than the day allows, sent past the window to show that the server
        // itself refuses it.
        Assert.Equal(Say.DonatedAllToday,
            RefusalOf((world, player) => world.Module<LeagueDonations>().Handle(player, new send_guild_donate())));

        // Others have filled the treasury meanwhile.
        OnServer((world, player) =>
        {
            var league = world.Module<Leagues>().Of(player)!;
            // Sets the treasury to the most that the reached level allows. The field is written
            // directly, so ShowFunds has to follow for the open box to learn of it.
            league.Money = League.MostMoneyAt(league.Level);
            world.Module<LeagueHall>().ShowFunds(league, player);
        });
        Assert.Contains(Driver.Texts($"{Boxes}/giveLeagueMoneyBox"), text => text.Contains("treasury is full"));
        Click($"{Boxes}/giveLeagueMoneyBox/closeBt");

        Entry("recordBt");
        Assert.Contains("The league has reached level 2.", Driver.Text($"{Boxes}/recordBox/noteCutBox/noteCutGridListBox/noteInfo"));
        Click($"{Boxes}/recordBox/closeBt");

        // Read again because the donations have changed the balance since the first reading; the
        // wage of 3,300 is measured from here.
        money = Common.userVo.game_money;
        Click($"{Top}/topBtList/wagesBt");
        Assert.Equal("3,300", Driver.Text($"{Top}/wagesBox/allWagesBox/gameMoneyNumLab"));
        Click($"{Top}/wagesBox/memberBox/memberListBox/memberListGridBox/memberList/ItemLeagueWinWagesBoxMemberList/getBt");
        Assert.Equal(money + 3300, Common.userVo.game_money);
        // The wage was paid by the click above, so a second request on the same day must be
        // refused.
        Assert.Equal(Say.Claimed, RefusalOf((world, player) => world.Module<LeagueWages>().Handle(player, new send_receive_guild_wage())));
    }

    [Fact]
    public void Honour_buys_goods_within_the_stock_and_league_money_an_effect()
    {
        // Opened before the hub because leagueBuffList, clicked at the end, belongs to this
        // window.
        Driver.OpenWindow<SysWin>();
        Found();
        OnServer((_, player) => player.Give(GoodsSort.LeagueHonor, 0, 130));
        Entry("shopBt");
        Pick(ProbeOffer, "exchangeBt");
        // With 130 honour and a price of 40, the most is 3. Adding one asks for 4, which would
        // cost 160 and is refused; taking one off buys 3 for 120 and leaves 10.
        Click($"{Shop}/buyInfoBox/maxBt");
        Click($"{Shop}/buyInfoBox/addBt");
        Click($"{Shop}/buyInfoBox/buyBt");
        Assert.Contains(IncClass.Inter(Say.HonourShort), Driver.Texts());
        Click($"{Shop}/buyInfoBox/reduceBt");
        Click($"{Shop}/buyInfoBox/buyBt");
        Assert.Equal((3, "10"), (IncClass.getGoodsVo(GoodsSort.Item, Probe)._nowNum, Driver.Text($"{Shop}/nowLeagueHonor")));
        // The 10 honour left could not pay for this either, yet the refusal speaks of the stock:
        // that check comes first.
        Assert.Equal(Say.StockShort,
            RefusalOf((world, player) => world.Module<LeagueShop>()
                .Handle(player, new send_guild_exchange_goods { id = ProbeOffer, num = 10 })));

        Pick(TailwindOffer, "buyBt");
        Click($"{Shop}/buyInfoBox/buyBt");
        // Found gave the league 90,000, so the effect has cost 80,000 of the treasury and nothing
        // of the player's own.
        Assert.Equal("10,000", Driver.Text($"{Shop}/nowLeagueMoney/moneyNumLab"));
        LeagueWin.Instance!.closeWin();
        Click("Main/SysWin/AnchorBottomLeft/leagueBuffList/ItemLeagueBuff");
        Assert.Equal("Members' fleets travel 20% faster.", Driver.Text("Main/BuffTipWin/box/desLab"));
    }

    [Fact]
    public void An_effect_of_the_league_shows_in_the_city_when_it_begins_and_when_it_ends()
    {
        Driver.OpenWindow<CityWin>();
        Found();
        int Seconds() => Common.allBuildItemVos.Single(building => building.buildId == BuildId.Core).nextNeedTime;
        var usual = Seconds();
        OnServer((world, _) => world.Module<RunningEffects>().Start(league, EffectId.LeagueBuildSpeed, 1, seconds: 5));
        // The effect must cut at least a third: a usual 300 seconds may become at most 200. The
        // lower bound of 1 rejects a time that dropped to zero.
        Assert.InRange(Seconds(), 1, usual * 2 / 3);
        // One second longer than the effect lasts, so the return to the usual time must come from
        // its running out.
        Driver.Run(6);
        Assert.Equal(usual, Seconds());
    }

    [Fact]
    public void A_topic_is_opened_answered_weeded_and_deleted()
    {
        Found(applicants: 1);
        OnServer((world, _) => world.Module<Leagues>().Join(loners[0], league));
        Click($"{Top}/topBtList/chamberBt");
        Click($"{Top}/chamberBox/createBt");
        Driver.Type($"{Boxes}/createBox/inputLeagueNote", "Where next?\nOr home?");
        Click($"{Boxes}/createBox/saveBt");
        Assert.Equal("Where next?\nOr home?", Driver.Text($"{Topic}/infoListBox/infoGridListBox/infoLab"));
        var replies = Driver.Get(Topic).GetBelow<Grid<ItemLeagueWinDiscussList>>()!;
        // The fellow's answer has to be there before the player writes, or the rows would stand in
        // another order when one is picked for deletion.
        Driver.WaitUntil(() => replies.Rows.Count == 1, "a fellow's answer", Fellows.SecondsToAnswer + 2);

        Driver.Type($"{Topic}/inputChatTxt", "North");
        Click($"{Topic}/sendBt");
        Click($"{Topic}/editBt");
        // Newer replies stand on top: "North" is row 0 and the fellow's answer row 1. Marking row
        // 1 and deleting leaves "North".
        Click(replies.Rows[1].Node);
        Click($"{Topic}/deleteBt");
        Assert.Equal(["North"], replies.Rows.Select(row => row.dataVo.info));

        Click($"{Topic}/delBt");
        Confirm();
        Assert.True(Driver.Get($"{Top}/chamberBox/createBt").IsShown);

        // Nor does a commander at the head put another in its place.
        OnServer((world, player) =>
        {
            // The player gives up the head's post, so a commander now leads a league whose topic
            // was deleted. Two rounds of looks give him the chance to open another.
            world.Module<Leagues>().Appoint(loners[0], LeaguePost.Head);
            world.Module<Leagues>().Appoint(player, LeaguePost.Cabinet);
        });
        Driver.Server.Advance(2 * Fellows.SecondsBetweenLooks);
        OnServer((world, _) => Assert.Null(world.Module<LeagueBoard>().TopicOf(league)));
    }

    [Fact]
    public void A_translation_shows_in_every_reply_of_its_text()
    {
        const string Japanese = "ちょっと考えさせて。";
        Found();
        OnServer((world, player) =>
        {
            var board = world.Module<LeagueBoard>();
            board.Open(league, player, "Where next?");
            var topic = board.TopicOf(league)!.First.Id;
            // The same words are posted twice, as two separate replies. Translating one of them
            // must change both rows, since the translation belongs to the text.
            board.Handle(player, new send_discuss_user_info { id = topic, info = Japanese });
            board.Handle(player, new send_discuss_user_info { id = topic, info = Japanese });
        });
        Click($"{Top}/topBtList/chamberBt");
        var replies = Driver.Get(Topic).GetBelow<Grid<ItemLeagueWinDiscussList>>()!.Rows;
        Assert.All(replies, reply => Assert.Equal(Japanese, reply.Node.Find<Label>("infoBox/talkLab")!.Text));
        Click(replies[1].Node.Find("infoBox/transBt")!);
        Assert.All(replies, reply => Assert.Equal("Let me think about that.", reply.Node.Find<Label>("infoBox/talkLab")!.Text));
    }

    [Fact]
    public void A_member_buys_the_jump_to_the_head()
    {
        Join();
        OnServer((_, player) => player.Give(GoodsSort.Money, 0, 400));
        Click($"{Hall}/transportBt");
        // Two questions follow one another after a single click on the transport button, and each
        // needs its own answer.
        Confirm();
        Confirm();
        OnServer((world, _) => Assert.Equal(world.Find(LeagueHeadId)!.Info.my_area_id, Common.userVo.my_area_id));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_jump_to_the_head_leads_neither_out_of_exile_nor_into_it(bool isMemberExiled)
    {
        Join();
        OnServer((world, player) =>
        {
            player.Give(GoodsSort.Item, GoodsIdEum.LeagueMoveCity, 1);
            // Exiles either the player or the head, so the border between them is tried from both
            // sides.
            world.Module<Exile>().Handle(isMemberExiled ? player : world.Find(LeagueHeadId)!, new send_delivery_area());
        });
        // Read after the exile, which may itself have moved the player. The refused jump must
        // leave this place as it is and the item unspent.
        var home = Common.userVo.my_area_id;
        Net.send(new send_use_goods { goods_id = GoodsIdEum.LeagueMoveCity, num = 1 });
        Driver.Run(0.5);
        OnServer((_, player) => Assert.Equal((home, 1), (player.Info.my_area_id, player.Count(GoodsSort.Item, GoodsIdEum.LeagueMoveCity))));
    }

    [Fact]
    public void The_shop_shows_no_treasury_to_who_cannot_spend_it()
    {
        Join();
        Entry("shopBt");

        // Fails on none as well as on two. Hidden sprites do not count, so a purse that exists but
        // is not shown is no error.
        Assert.Single(Driver.Get(Shop).AllBelow<Sprite>(), purse => purse is { IsShown: true, PictureName: "Chip" });
    }

    [Fact]
    public void Nobody_acts_beyond_their_post()
    {
        Join();
        Assert.False(Driver.Get($"{Top}/mainBox/noteBox/leagueNoteBt").IsShown);
        var plain = league.Members.First(member => member.Post == LeaguePost.Member).Id;
        // Sends the request past the window, whose buttons would not offer it. Type 1 carries the
        // post to be given; type 4 goes without one.
        int Post(long id, sbyte type, int post = 0) =>
            RefusalOf((world, player) => world.Module<LeagueMembers>()
                .Handle(player, new send_update_guild_post { user_id = id, type = type, post_id = post }));
        Assert.Equal(Say.PostHasNoRight, Post(plain, type: 4));
        Assert.Equal(Say.PostHasNoRight,
            RefusalOf((world, player) => world.Module<LeagueHall>()
                .Handle(player, new send_update_guild_info { info = "Mine", condition = 1 })));
        Assert.Equal(Say.PostHasNoRight,
            RefusalOf((world, player) => world.Module<LeagueShop>()
                .Handle(player, new send_guild_buy_shop { id = TailwindOffer, num = 1 })));

        // With this post the right exists, so the refusals that follow are about rank: neither the
        // head can be touched nor a post given that equals or exceeds the player's own.
        OnServer((world, player) => world.Module<Leagues>().Appoint(player, LeaguePost.Cabinet));
        Assert.True(Driver.Get($"{Top}/mainBox/noteBox/leagueNoteBt").IsShown);
        Assert.Equal(Say.PostNotBelowYours, Post(LeagueHeadId, type: 4));
        Assert.Equal(Say.PostNotBelowYours, Post(plain, type: 1, LeaguePost.Head));
        Assert.Equal(Say.PostNotBelowYours, Post(plain, type: 1, LeaguePost.Cabinet));
        // Picks a lord who is a General. He ranks below the player, so the check of rank passes
        // and the rule about lords decides.
        Assert.Equal(Say.LordMustResignFirst,
            Post(league.Holdings.First(holding => league.Find(holding.Lord)!.Post == LeaguePost.General).Lord, type: 4));
    }

    /// <summary>
    /// Looked up at each use, because tests change posts. It needs a league that has a head.
    /// </summary>
    private long LeagueHeadId => league.Members.Find(member => member.Post == LeaguePost.Head)!.Id;

    private void Found(int applicants = 0) => Open((world, player) =>
    {
        var leagues = world.Module<Leagues>();
        // Takes up to the number asked for; with fewer free commanders the list is shorter and an
        // index into it would throw.
        loners = [.. world.Commanders.Where(commander => leagues.Of(commander) is null).Take(applicants)];
        league = leagues.Found(
            player, new() { Name = "Rim", CodeName = "RIM", Icon = 4, Money = 90_000, Applicants = loners.ConvertAll(loner => loner.Id) });
        // Hands the first holding of leagues.All[0] to the new league with the player as its lord.
        // That is why the player must step down before leaving.
        leagues.Hold(league, new(MapItemSort.Planet, leagues.All[0].Holdings[0].Id, player.Id));
    });

    private void Join() => Open((world, player) =>
    {
        league = world.Module<Leagues>().All[0];
        world.Module<Leagues>().Join(player, league);
        // Skips starter systems and the head's own, so that a jump to the head is a real change of
        // place.
        var area = map_area_config.GetList()
            .First(row => row.Area_Sort != AreaSort.NewGuide && row.Id != world.Find(LeagueHeadId)!.Info.my_area_id);
        world.Module<Cities>().Resettle(player, area.Id);
    });

    private void Open(Action<World, Player> prepare)
    {
        OnServer(prepare);
        // The gift window greets a new member; it is closed before the hub opens.
        Windows.Close(WinName.JoinLeagueGiftWin);
        Driver.OpenWindow<LeagueWin>();
        Driver.Run(0.5);
    }

    private int RefusalOf(Action<World, Player> request)
    {
        // Stays 0 when the request succeeds or fails with anything but a Refusal, so a comparison
        // with a text from Say then fails. The exception is caught inside the server call.
        var text = 0;
        OnServer((world, player) => text = (Record.Exception(() => request(world, player)) as Refusal)?.Text ?? 0);
        return text;
    }

    private void Confirm() => Click(Windows.Find<ConfirmWin>()!.Node.Find("confirmBt")!);

    private void Entry(string button) => Click($"{Top}/mainBox/funListBox/funGridListBox/funList/{button}");

    private List<T> Rows<T>(string list)
        where T : Component => [.. Driver.Get(list).Children.Select(row => row.Get<T>()!)];

    /// <summary>
    /// Works while the page of members is shown. Single throws if the member has no row, which
    /// makes a missing one fail at once.
    /// </summary>
    private Node RowOf(long id) =>
        Rows<ItemLeagueWinMemberList>($"{Top}/memberBox/memberListBox/memberGridListBox/memberList")
            .Single(row => row.dataVo.user_id == id).Node;

    private void Appoint(Player member, sbyte post)
    {
        Click(RowOf(member.Id).Find("funList/jobSetBt")!);
        // The buttons carry the number of the post in their node names, so the constant from
        // LeaguePost selects one directly.
        Click($"{Boxes}/jobSetBox/jobChooseBox/setBt_{post}");
        Click($"{Boxes}/jobSetBox/infoBox/confirmBt");
        Confirm();
    }

    /// <summary>
    /// Goods for honour are bought by "exchangeBt" and effects from the treasury by "buyBt"; either
    /// opens the box where the amount is settled.
    /// </summary>
    private void Pick(int offer, string button)
    {
        var row = Driver.Get(Shop).GetBelow<Grid<ItemLeagueShopList>>()!.Rows.Single(row => row.dataVo.id == offer).Node;
        Click(row.Find(button)!);
    }
}
