/*
 * Follows planets and stargates through their whole time with a league: attack by rally, lordship
 * and funds, garrison and defence, loss and surrender. Start prepares most tests by making the
 * player head of his league and giving it a place if asked; Open, Rally and Click then work the
 * client's windows, while OnServer and State read or change the world behind them. SkipUntil runs
 * the server until a condition holds, which leaves the client's time behind, so some tests set
 * system_time afterwards. Tests on the ordinary world make their own driver and found a small
 * league instead.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player's league takes, manages, defends and gives up planets and stargates.</summary>
public sealed class HoldingTests : MapErrand
{
    /// <summary>
    /// Both paths end with a slash, so the name of a control is simply added. Admin is added
    /// between them for the lord's and head's buttons.
    /// </summary>
    private const string Manor = "Main/ManorWin/AnchorCenter/manorInfoBox/", Stargate = "Main/StargateWin/AnchorCenter/stargateInfoBox/";
    private const string Admin = HoldingView.Admin + "/";

    /// <summary>Nobody holds the first two; the third leads to the planet too, and is another league's.</summary>
    private const int Gate = 1, Planet = 2401, RivalsGate = 3;

    /// <summary>Planets have higher numbers.</summary>
    private const int Gates = 100;

    /// <summary>
    /// The playground's settings with this test's folder, so that a second driver with the same
    /// settings goes on with the saved world.
    /// </summary>
    private ServerSettings Settings => ServerSettings.Playground with { Folder = Folder };

    /// <summary>
    /// What the open window shows, the planet's first if both are there. One of the two must be
    /// open, or this throws.
    /// </summary>
    private static proto_planet_info Shown => ManorWin.Instance?.nowVo ?? StargateWin.Instance!.nowVo!;

    [Fact]
    public void A_league_takes_a_gate_and_through_it_a_planet_across_a_restart()
    {
        Start();
        // Tried before the league has a gate, to get the tip that gates come first. The same
        // attack works at the end of the test, once the gate has fallen.
        Open(Planet);
        Click(Manor + "starBox/atkBt");
        Assert.Contains(Driver.Texts("Main/TipWin"), text => text.Contains("stargates first"));
        Windows.Close(WinName.TipWin);

        Rally(Gate, Stargate);
        Assert.Equal("Under attack", Driver.Text(Stargate + "starBox/stateImg/stateLab"));
        Assert.Contains("attacks in", Driver.Text(Stargate + "starBox/tipsLab"));

        // The warning closes the gate's window, which is there again for whoever leaves the battle to his ships. Beginners get none.
        Common.userVo.my_area_id = OpenSystem;
        SkipUntil(me => State(me, Gate).Siege is not null, "the battle");
        Driver.WaitFor("Main/BattleWarningWin");
        Assert.Null(StargateWin.Instance);
        Click("Main/BattleWarningWin/autoBattleBt");
        Assert.NotNull(StargateWin.Instance);

        // Asked before the driver is disposed, because the next world's start depends on it.
        var now = OnServer(me => me.World.Clock.Now);
        Driver.Dispose();
        // The world comes back ten minutes later in the middle of the battle, which must go on
        // from there until the gate falls.
        Driver = new GameDriver(settings: Settings with { StartTime = now + 600 });
        Driver.Enter();
        SkipUntil(me => State(me, Gate).Holder == me.Info.short_guild_info.guild_id, "the gate to fall");
        Assert.Contains(OnServer(me => me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list),
            mail => mail.mail_id == (int)MailKind.PlaceTaken);
        // The next rally needs ships at home, so the way back is waited for. The client's time
        // then follows the server's, which SkipUntil has moved.
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the fleet to come home");
        Common.userVo.system_time = OnServer(me => me.World.Clock.Now);

        Rally(Planet, Manor);
        SkipUntil(me => State(me, Planet).Holder == me.Info.short_guild_info.guild_id, "the planet to fall");
    }

    [Fact]
    public void Who_is_expelled_while_his_rally_gathers_gets_its_price_back()
    {
        Start();
        Rally(Gate, Stargate);
        OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            // The player is the head himself after Start, so another member is given the post and
            // then expels him.
            var head = leagues.MembersOf(leagues.Require(me)).First(member => member.IsCommander);
            leagues.Appoint(head, LeaguePost.Head);
            me.World.Module<LeagueMembers>().Handle(head, new send_update_guild_post { type = PostChange.Expel, user_id = me.Id });
            // The pattern wants a mail with exactly one good, the support item that calling the
            // rally has cost.
            Assert.Contains(me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list,
                mail => mail is { mail_id: (int)MailKind.RallyInVain, goods_list: [{ goods_id: GoodsIdEum.SupportItem }] });
            return true;
        });
    }

    [Fact]
    public void An_attack_in_the_safe_zone_is_refused_with_the_reason_and_leads_to_no_other_place()
    {
        const int SafePlanet = 501, SafeGate = 7;
        Start();
        Open(SafePlanet);
        Click(Manor + "starBox/atkBt");
        // The reason is compared as the client words it from the server's number, so the text must
        // be the one for planets here and the one for gates below.
        Assert.Contains(IncClass.Inter(Say.SafeZone), Driver.Texts());
        Windows.Close(WinName.TipWin);
        Open(SafeGate);
        Click(Stargate + "starBox/atkBt");
        Assert.Contains(IncClass.Inter(Say.SafeZoneGate), Driver.Texts());
    }

    [Fact]
    public void The_lord_of_a_gate_is_appointed_funds_its_guards_and_sets_tax_and_passage()
    {
        Start(Gate);
        Click(Stargate + Admin + "setLordBt", Stargate + "setLordBox/infoBox/confirmBt", GameDriver.Yes);
        Assert.Equal(Common.userId, Shown.user_id);

        var money = Common.userVo.game_money;
        Click(Stargate + "starBox/gameMoneyBox/pickUpBox");
        Assert.True(Common.userVo.game_money > money);

        Click(Stargate + Admin + "transferMoneyBt", Stargate + "transferMoneyBox/barImg");

        // The league spends half of its money while the player chooses a share.
        var half = OnServer(me =>
        {
            // The money is halved on the server while the box is open, and ShowFunds tells the
            // client, so the slider's share has to be taken of the new sum.
            var league = me.World.Module<Leagues>().Of(me)!;
            league.Money /= 2;
            me.World.Module<LeagueHall>().ShowFunds(league, me);
            return league.Money;
        });
        // The slider gives a part between 0 and 1, which is cut to whole money: a quarter of 1,000
        // would be 250, and the label would have to show the other 750.
        var share = (int)((double)Driver.Get<Slider>(Stargate + "transferMoneyBox/barImg").Value * half);
        Assert.Equal(Figures.Whole(half - share), Driver.Text(Stargate + "transferMoneyBox/leagueBox/nowNumLab"));

        // The money of gate and league together. A transfer between them must leave it unchanged;
        // only the purchase that follows may add to it, by have_league_money.
        int Total(Player me) => State(me, Gate).Money + me.World.Module<Leagues>().Of(me)!.Money;
        var total = OnServer(Total);
        Click(Stargate + "transferMoneyBox/confirmBt");
        Assert.True(Shown.league_money > 0);
        Click(Stargate + HoldingView.Facts + "moneyBox/addBt", GameDriver.Yes);
        Assert.Equal(total + Shown.buy_league_money_info!.have_league_money, OnServer(Total));

        var (stored, power) = (Shown.league_money, Shown.team_power);
        Click(Stargate + Admin + "shipBt", Stargate + "armyBox/buyInfoBox/buyMoneyBt", Stargate + "armyBox/closeBt");
        // Ships for the guards are paid from the gate's own money, so that falls as the power
        // rises.
        Assert.True(Shown.league_money < stored && Shown.team_power > power);

        Click(Stargate + Admin + "taxBt", Stargate + "taxBox/setTaxBox/addBt", Stargate + "taxBox/setTaxBox/addBt");
        Click(Stargate + "taxBox/setTaxBox/confirmBt");
        Assert.Contains("11:59:", Driver.Text(Stargate + "taxBox/setTaxBox/retimeLab"));
        Click(Stargate + "taxBox/closeBt");
        // A new tax is only announced at first: 5 still holds while 6 is the next one, and the
        // label counts down from twelve hours. It is in force only at the end of the test.
        Assert.Equal((5, 6), (Shown.trading_pro, Shown.next_trading_pro));

        foreach (var isClosed in (bool[])[true, false])
        {
            // The same clicks switch the passage from open to closed and then back, so the loop
            // expects true first and false second.
            Click(Stargate + Admin + "channelBt", Stargate + "passBox/rightBt", Stargate + "passBox/confirmBt");
            var gate = OnServer(me => me.World.Module<StarSystems>().Find(24, Gate, MapItemSort.StarGate)!);
            Assert.Equal(isClosed, OnServer(gate.SeenBy).is_no_pass);
        }

        // A stranger's toll is the lord's tomorrow, with what the traders have paid.
        var toll = OnServer(me =>
        {
            // Must be no ally. His order leads into system 24 through the gate, which the toll
            // below confirms.
            var stranger = me.World.Module<Commanders>().In(1).First(other => !MapBattles.AreAllies(me, other));
            var order = Outings.OrderOf(Fleets.Strongest(stranger), new() { Area = 24, Id = 100 });
            me.World.Module<MarchOrders>().Handle(stranger, new send_team_garrison { atk_info = order });
            return State(me, Gate).Tolls;
        });
        Assert.True(toll > 0);
        // Half a day and one second more, so that the announced tax has come into force and the
        // lord's wages have been reckoned.
        Driver.Server.Advance(Calendar.Day / 2 + 1);
        Assert.Equal((6, 12_500 + toll), OnServer(me => ((int)State(me, Gate).Tax, State(me, Gate).Wages[GoodsSort.GameMoney])));
    }

    [Fact]
    public void A_garrison_defends_the_planet_against_a_league_of_commanders_after_the_announced_time()
    {
        Start(Planet);
        Click(Manor + Admin + "userShipBt");
        Click(GarrisonRow.garrisonArmyBt.Node);
        // The window for choosing ships is the one for attacks too, so here it must say that the
        // fleet is stationed and show no rival.
        Assert.Equal("Station", Driver.Text($"{Trip}/mapGotoWarBt"));
        Assert.False(Driver.Get($"{War}/powerBox/rivalBox").IsShown);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Assert.True(GarrisonRow.backBt.Node.Active);
        Click(Manor + "userArmyBox/closeBt");
        // Kept while the fleet still flies: the planet's power may grow only when it takes its
        // post.
        var power = Shown.team_power;
        SkipUntil(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.StandPlanet), "the fleet to take its post");
        Assert.True(Shown.team_power > power);

        // The time of the call. The battle may not begin before the shortest rally's time has
        // passed, which is checked against this.
        var called = OnServer(me => me.World.Clock.Now);
        Assert.True(OnServer(me => me.World.Module<Besiegers>().Attack(
            me.World.Module<Leagues>().HolderOf(MapItemSort.StarGate, RivalsGate)!, State(me, Planet))));
        Driver.Run(0.5);
        // Whose fleet is already in the garrison has no need to join, so the button is gone.
        Assert.False(Driver.Get(Manor + "starBox/joinBt").Active);
        SkipUntil(me => State(me, Planet).Siege is not null, "the battle");
        Assert.True(OnServer(me => me.World.Clock.Now) >= called + RallySize.All[0].Seconds);
        // The player has not joined the battle by himself; his garrison alone must put him among
        // the defenders.
        Assert.Equal(Side.Defenders, OnServer(me => me.World.Module<Battles>().Find(State(me, Planet).Siege!.BattleId)!.SideOf(me.Id)));

        SkipUntil(me => State(me, Planet).Siege is null, "the end of the battle");
        Assert.True(OnServer(me => State(me, Planet).Holder == me.Info.short_guild_info.guild_id));
        Assert.True(OnServer(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.StandPlanet)));

        Open(Planet);
        Click(Manor + Admin + "userShipBt");
        // Taken again after the battle, because losses may have changed it. The recall must lower
        // this value, not the one from before.
        power = Shown.team_power;
        Click(GarrisonRow.backBt.Node);
        Click(GameDriver.Yes);
        Assert.True(GarrisonRow.garrisonArmyBt.Node.Active);
        Assert.True(Shown.team_power < power);
    }

    [Fact]
    public void The_fleet_of_who_leaves_the_league_during_the_battle_does_not_stay_on_guard()
    {
        Start(Planet);
        OnServer(me =>
        {
            // Strong enough to hold.
            State(me, Planet).Guards.ForEach(ship => ship.RigId = rig_config.Of(rig_config.GetObj(ship.RigId).RigSortId, 9)!.Id);
            var planet = me.World.Module<StarSystems>().Find(24, Planet, MapItemSort.Planet)!;
            // Sends the garrison by the server's order instead of the window, which another test
            // covers.
            return me.World.Module<MarchOrders>()
                .Handle(me, new send_team_atk_map_goods { atk_info = Outings.OrderOf(Fleets.Strongest(me), planet) });
        });
        SkipUntil(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.StandPlanet), "the fleet to take its post");
        Assert.True(OnServer(me => me.World.Module<Besiegers>().Attack(
            me.World.Module<Leagues>().HolderOf(MapItemSort.StarGate, RivalsGate)!, State(me, Planet))));
        SkipUntil(me => State(me, Planet).Siege is not null, "the battle");
        var league = OnServer(me =>
        {
            // Kept before Leave, since the player has no league afterwards and the planet's holder
            // must still be this one.
            var own = me.World.Module<Leagues>().Require(me).Id;
            me.World.Module<Leagues>().Leave(me);
            return own;
        });
        SkipUntil(me => State(me, Planet).Siege is null, "the end of the battle");
        Assert.Equal(league, OnServer(me => State(me, Planet).Holder));
        // The planet is held, yet the fleet's owner is no member any more, so his ships have to
        // fly home instead of taking their post again.
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the fleet to come home");
    }

    [Fact]
    public void A_league_that_has_agreed_to_defend_the_planet_sends_a_fleet_for_the_battle()
    {
        Start(Planet);
        var ally = OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            var rival = leagues.HolderOf(MapItemSort.StarGate, RivalsGate)!;
            // Neither the attacker nor the player's own league, so that the help can come only
            // from the agreement.
            var friends = leagues.All.First(league => league != rival && league != leagues.Of(me));
            leagues.Accept(leagues.Offer(leagues.Require(me), friends, [LeagueAgreements.DefendPlanets]));
            Assert.True(me.World.Module<Besiegers>().Attack(rival, State(me, Planet)));
            // The ally is named as soon as the attack is called, well before the battle; his
            // number is returned to follow his fleet until it is home.
            return Assert.Single(State(me, Planet).Allies);
        });

        SkipUntil(me => State(me, Planet).Siege is not null, "the battle");
        Assert.Equal(Side.Defenders, OnServer(me => me.World.Module<Battles>().Find(State(me, Planet).Siege!.BattleId)!.SideOf(ally)));
        SkipUntil(me => me.World.Find(ally)!.Get<Hangar>().Fleets.Count == 0, "the ally to be home");
    }

    [Fact]
    public void A_planet_is_raised_and_harvested_and_given_up_once_its_lord_is_recalled()
    {
        Start(Planet);
        Click(Manor + Admin + "setLordBt", Manor + "setLordBox/infoBox/confirmBt", GameDriver.Yes);
        Click(Manor + HoldingView.Facts + "expBox/addBt", Manor + "useBox/addBt", Manor + "useBox/addBt", Manor + "useBox/useBt");
        Assert.Equal((2, 100), (Shown.star_lv, Shown.now_exp));
        var metal = Common.userVo.metal;
        Click(Manor + "starBox/metalBox/pickUpBox");
        // The planet's metal goes to the lord who picks it up, 4,000 here, and the client's own
        // count must follow.
        Assert.Equal(metal + 4_000, Common.userVo.metal);

        Click(Manor + Admin + "setLordBt");
        Assert.False(Driver.Get(Manor + "setLordBox/infoBox/cancelBt").Active);
        // Finds the row anew at each call, so it sees the honour of a donation arrive while the
        // box stays open.
        int Honour() => Driver.Get(Manor + "setLordBox").AllBelow<ItemSetLordBoxMemberList>().Single().dataVo.week_honor;
        var honour = Honour();
        Net.send(new send_guild_donate());
        Driver.WaitUntil(() => Honour() == honour + LeagueDonations.Honour, "the honour for a donation", 2);
        // Ten minutes and ten seconds on. A new lord can't be recalled at first, so the server is
        // run up to this time and the client's time is set to the same.
        var later = Common.userVo.system_time + 610;
        SkipUntil(me => me.World.Clock.Now >= later, "the lord's first minutes to pass");
        Common.userVo.system_time = later;
        Driver.Run(0.5);
        const int Stored = 700;
        int MoneyOf(Player me) => me.World.Module<Leagues>().Require(me).Money;
        OnServer(me =>
        {
            var league = me.World.Module<Leagues>().Require(me);
            // The league's money is at its limit on purpose: the 700 that the planet holds must be
            // added all the same when it is given up.
            league.Money = League.MostMoneyAt(league.Level);
            return State(me, Planet).Money = Stored;
        });
        Click(Manor + "setLordBox/infoBox/cancelBt", GameDriver.Yes, Manor + Admin + "giveUpBt");
        Driver.Type("Main/ConfirmYesWin/inputTxt", "YES");
        // Read just before the confirmation, so that the planet's 700 are the only difference
        // expected.
        var money = OnServer(MoneyOf);
        Click("Main/ConfirmYesWin/confirmBt");
        Assert.Equal((0, money + Stored), OnServer(me => ((int)State(me, Planet).Holder, MoneyOf(me))));
    }

    [Fact]
    public void In_the_ordinary_world_commanders_come_by_themselves_and_take_a_weak_leagues_planet()
    {
        Driver = new GameDriver();
        Driver.Enter();
        var planet = OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            // Founds a league with the player alone and gives it the planet, so the attackers come
            // of their own accord and not by the test's call.
            leagues.Hold(leagues.Found(me, new() { Name = "Lone Star", CodeName = "LONE" }), new(MapItemSort.Planet, Planet));

            // Nobody attacks what could not defend itself at all.
            State(me, Planet).Guards.ForEach(ship => ship.RigId = rig_config.Of(rig_config.GetObj(ship.RigId).RigSortId, 6)!.Id);
            return me.World.Module<StarSystems>().Find(24, Planet, MapItemSort.Planet)!;
        });
        Driver.Run(1);
        Windows.Close(WinName.JoinLeagueGiftWin);
        StartOnMap(Driver);
        Choose(planet);
        Click($"{Ring}/lookArmyBt");
        Assert.Equal("Lone Star", Driver.Text(Manor + HoldingView.Facts + "leagueBox/nameLab"));

        SkipUntil(me => me.World.Module<Sieges>().IsAttacked(State(me, Planet)), "an attack");
        bool IsWarned() => Driver.Find("Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList/pushBesiegers") is not null;
        Driver.WaitUntil(IsWarned, "the warning");
        OnServer(me =>
        {
            // The league's head hears of the loss also if another is the lord.
            me.World.Module<Lords>().Seat(State(me, Planet), me.World.Commanders.First(Lords.IsFree).Id);
            // Leaves no guard with a number above 1, so the planet has to fall. This comes only
            // after the attack has been called, since nobody goes for a place that can't defend
            // itself.
            return State(me, Planet).Guards.RemoveAll(ship => ship.Id > 1);
        });
        SkipUntil(me => !me.World.Module<Sieges>().IsAttacked(State(me, Planet)), "its end");
        // The server is ahead of the window, so this waits for the window to hear that the attack
        // is over before its values are read.
        Driver.WaitUntil(() => Shown.mission_id == 0, "the window to show the end");
        Assert.NotEqual(Common.userVo.short_guild_info.guild_id, Shown.short_guild_info.guild_id);
        Assert.True(Shown.user_id > 0 && Shown.cool_time > 0);
        Assert.False(IsWarned());
        Assert.Contains(OnServer(me => me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list),
            mail => mail.mail_id == (int)MailKind.PlaceLost);
    }

    /// <summary>
    /// World 1 attacks a planet that the league has just been given, with guards as they are; world
    /// 3 one that it has had for nine days, with guards raised by two.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(3, 9, 2)]
    public void In_the_ordinary_world_a_founders_planet_holds_while_its_guards_are_looked_after(int world, int days, int ranks)
    {
        Assert.True(HoldsFoundersPlanet(world, days, ranks));
        Driver.WaitUntil(() => Driver.Texts().Any(text => text.Contains("has held against")), "the good news");
    }

    [Fact]
    public void In_the_ordinary_world_a_founders_planet_falls_some_day_if_nobody_raises_its_guards() =>
        Assert.Contains(Enumerable.Range(1, 6), world => !HoldsFoundersPlanet(world, days: 9, ranks: 0));

    [Fact]
    public void In_the_ordinary_world_a_young_league_wins_its_first_planet_and_its_lord_escorts_donates_and_builds()
    {
        Driver = new GameDriver(settings: new() { Folder = Folder });
        Driver.Enter();
        var now = OnServer(me =>
        {
            Estate.Raise(me, 6);
            // One support item for each of the two rallies, against the gate and then the planet.
            me.Give(GoodsSort.Item, GoodsIdEum.SupportItem, 2);
            me.World.Module<Shields>().Protect(me.World.Module<StarSystems>().CityOf(me)!, Calendar.Day);
            me.World.Module<Leagues>().Found(me, new() { Name = "Lone Star", CodeName = "LONE", IsOpen = true });
            return me.World.Clock.Now;
        });
        Driver.Dispose();
        // Enters the saved world again, one second after it was left, with the estate and the
        // league made above.
        Driver = new GameDriver(settings: new() { Folder = Folder, StartTime = now + 1 });
        Driver.Enter();
        Windows.Close(WinName.JoinLeagueGiftWin, WinName.UnlockFunWin);
        // The gate must come first, as a planet can be attacked only by a league that holds a gate
        // to it.
        foreach (var (id, window) in ((int, string)[])[(Gate, Stargate), (Planet, Manor)])
        {
            Rally(id, window);
            // Waits for the ships as well as for the victory, because the next rally sends them
            // out again.
            SkipUntil(me => State(me, id).Holder > 0 && me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the victory");
            Driver.Run(5);
            Windows.Close(WinName.BattleReportWin);
            StartOnMap(Driver);
            Common.userVo.system_time = OnServer(me => me.World.Clock.Now);
        }

        Open(Planet);
        Click(Manor + Admin + "setLordBt", Manor + "setLordBox/infoBox/confirmBt", GameDriver.Yes, Manor + "starBox/metalBox/pickUpBox");
        // What has been picked up is no longer kept as a wage: the entry itself is gone, not just
        // zero.
        Assert.False(OnServer(me => State(me, Planet).Wages.ContainsKey(GoodsSort.Metal)));
        Click(Manor + Admin + "defenseBt", Manor + "defenseBox/defenseUpBox/donateBt", Manor + "defenseBox/closeBt");
        Assert.Single(OnServer(me => State(me, Planet).Defences));

        Click(Manor + Admin + "cocBt");
        Click(Driver.Get("Main").AllBelow<ItemManorWinBusinessTaskList>().First().Node.Find("escortBt")!);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Windows.Close(WinName.TalkWin);
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the escort to be home");
        Driver.Run(0.5);
        // The row is looked up again, as the list may have been filled anew while the escort flew.
        Click(Driver.Get("Main").AllBelow<ItemManorWinBusinessTaskList>().First().Node.Find("getBt")!);
        Assert.True(Shown.league_money > 0);

        // Patrols open at a higher level.
        Driver.Run(6);
        Click(Manor + "businessBox/closeBt", Manor + Admin + "shipBt");
        Assert.False(Driver.Find("Main/WordTipWin") is { IsShown: true });
        Click(Driver.Get("Main").AllBelow<ItemManorArmyWinArmyList>().First().patrolBt.Node);
        // At this level the patrol's box stays shut, and what the click has opened instead is
        // closed below.
        Assert.False(Driver.Get("Main/ManorArmyWin/AnchorCenter/patrolBox").Active);
        Windows.Close(WinName.TipWin, nameof(ConfirmWin), WinName.ManorArmyWin);
        Driver.Run(0.5);

        Click(Manor + HoldingView.Facts + "moneyBox/addBt", GameDriver.Yes, Manor + HoldingView.Facts + "positionBox/positionLab");
        Driver.Run(6);
        // positionLab has led the map to the planet; this clicks beside the middle of the screen,
        // where the ring for building has to open.
        Driver.ClickAt(new(-280, 0));
        Driver.Run(1);
        Click($"{Ring}/buildBt");
        // Just one row may offer this building, or Single throws.
        Click(Driver.Get("Main").AllBelow<ItemManorBuildWinBuildList>().Single(row => row.dataVo.map_res_id == 2801).buildBt.Node);
        Assert.Contains(OnServer(me => me.World.Module<StarSystems>().Of(24).ToList()), Works.IsUnderConstruction);
    }

    [Fact]
    public void A_defender_joins_at_the_far_end_of_a_gate_cannot_be_recalled_from_its_battle_and_watches_it()
    {
        Start(Gate);
        Assert.True(OnServer(me =>
        {
            // The attackers gather in the planet's system, and the player lives at the other end.
            var rival = me.World.Module<Leagues>().HolderOf(MapItemSort.StarGate, RivalsGate)!;
            // The planet goes to the gate's attackers, so that their rally can gather at that end
            // while the player joins from the other.
            me.World.Module<Leagues>().Hold(rival, new(MapItemSort.Planet, Planet));
            return CallRally(me.World, rival);
        }));
        Driver.Run(0.5);
        Click(Stargate + "starBox/joinBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Driver.Run(1);
        Assert.False(Driver.Get(Stargate + "starBox/joinBt").Active);
        Assert.True(Driver.Get(Stargate + "starBox/joinedLab").IsShown);
        // Opens the panel whose row GarrisonRow finds, before the battle begins, so that the
        // recall can be tried during it.
        Click(Stargate + Admin + "userShipBt");

        // Beginners are taken to their battles unasked; others may switch even the question off.
        Common.userVo.my_area_id = OpenSystem;
        Driver.Stage.Preferences.Set(PrefsName.BattleWarning, 1);
        SkipUntil(me => State(me, Gate).Siege is not null, "the battle");
        Assert.Equal(Side.Defenders, OnServer(me => me.World.Module<Battles>().Find(State(me, Gate).Siege!.BattleId)!.SideOf(me.Id)));
        Click(GarrisonRow.backBt.Node);
        Click(GameDriver.Yes);
        // The recall was confirmed, yet the button is still there: the fleet stays bound until the
        // battle is over.
        Assert.True(GarrisonRow.backBt.Node.Active);

        // Whoever opens the window sees how the battle stands.
        const string Attackers = "battleBox/powerBox/attackerNumLab";
        // Both an empty label and a 0 mean that the strength has not yet arrived, so neither ends
        // the wait.
        Driver.WaitUntil(() => Driver.Text(Stargate + Attackers) is not ("" or "0"), "the strength of both sides");

        // What the player has fought last says nothing about this battle.
        Common.battleType = BattleType.BaseBattle;
        Click(Stargate + "userArmyBox/closeBt", Stargate + "battleBox/lookBt");
        Driver.WaitForBattle();
        Assert.False(Common.isIndex);
    }

    [Fact]
    public void A_member_joins_the_leagues_attack_on_a_gate_from_its_other_end()
    {
        Start();
        // A commander of the player's own league calls the rally at the planet's end, and the
        // player joins it from his.
        Assert.True(OnServer(me => CallRally(me.World, me.World.Module<Leagues>().Of(me)!)));
        Open(Gate);
        Click(Stargate + "starBox/joinBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        SkipUntil(me => State(me, Gate).Siege is not null, "the battle");
        Assert.Equal(Side.Attackers, OnServer(me => me.World.Module<Battles>().Find(State(me, Gate).Siege!.BattleId)!.SideOf(me.Id)));
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the fleet to come home");
        // The league's log must tell of the gate by the key of its name, as the line's only
        // parameter, so that each reader gets it in his language.
        Assert.Contains(OnServer(me => me.World.Module<LeagueLog>().Of(me.World.Module<Leagues>().Of(me)!)),
            line => line.parameter_list is ["planet_line_config_name_1"]);
    }

    [Fact]
    public void Who_can_send_no_fleet_learns_it_before_choosing_one()
    {
        Start(Planet);
        StartOnMap(Driver);
        var (planet, gate) = OnServer(me =>
        {
            var (systems, leagues) = (me.World.Module<StarSystems>(), me.World.Module<Leagues>());
            var planet = systems.Find(24, Planet, MapItemSort.Planet)!;
            // Binds the player's fleet to the planet, which is the first reason for a refusal; the
            // agreement with the holder of the other gate is the second.
            me.World.Module<MarchOrders>()
                .Handle(me, new send_team_atk_map_goods { atk_info = Outings.OrderOf(Fleets.Strongest(me), planet) });
            leagues.Accept(leagues.Offer(
                leagues.Of(me)!, leagues.HolderOf(MapItemSort.StarGate, RivalsGate)!, [LeagueAgreements.SparePlanets]));
            return (planet, systems.Find(24, RivalsGate, MapItemSort.StarGate)!);
        });
        foreach (var (target, reason) in ((MapThing, int)[])[(planet, Say.InGarrisonAlready), (gate, Say.PeaceAgreed)])
        {
            Choose(target);
            Click($"{Ring}/attackArmyBt");
            Driver.Run(0.5);
            Assert.Contains(IncClass.Inter(reason), Driver.Texts());
            // The reason must come in place of the window for choosing ships, not after it.
            Assert.False(Windows.IsOpen(WinName.WarWin));
        }
    }

    [Fact]
    public void Whose_league_is_led_by_a_commander_finds_an_attack_to_join()
    {
        Driver = new GameDriver(settings: Settings);
        Driver.Enter();
        // Asks for the rallies as the player would see them, until one is by his own league and
        // against a planet or gate. The player calls none himself.
        SkipUntil(
            me => me.World.Module<Rallies>().Handle(me, new send_get_mass_list()).mass_list
                .Exists(rally => rally.atk_guild_id == me.Info.short_guild_info.guild_id && Holdings.IsHolding((short)rally.tsort_id)),
            "the league's commanders to call a rally");
    }

    [Fact]
    public void Map_chart_and_window_hear_whose_league_may_attack_a_planet_and_pass_a_gate_now()
    {
        Start();
        StartOnMap(Driver);
        IncClass.gotoMoveToMap(24, MapItemSort.Planet, (long)Planet);
        Driver.Run(3);
        var chart = Driver.OpenWindow<CivilizationMapWin>().Layer.Chart;
        Open(Planet);
        // Compares map, chart and window at once, since each keeps data of its own and one of them
        // could miss a change. The gate's passage is asked of the map's and the chart's data.
        void AssertFor(bool mayAttack, bool mayPass)
        {
            Driver.Run(0.5);
            var own = Common.userVo.short_guild_info.guild_id;
            Assert.Equal((mayAttack, mayAttack, mayAttack), (
                Map.Instance!.selectMapItem(Planet, MapItemSort.Planet)!.dataVo.guild_id_list.Contains(own),
                chart.findStellar(24)!.dataVo!.planet_info!.guild_id_list.Contains(own),
                !Driver.Get<Button>(Manor + "starBox/atkBt").Grey));
            Assert.Equal((mayPass, mayPass), (
                !IncClass.checkGateIsNoPass(Common.nowAreaGateVos.Single(gate => gate.id == Gate)),
                !IncClass.checkGateIsNoPass(chart.findLine(Gate)!.dataVo!)));
        }

        // Gives the gate to the league that taker picks, and closes it. The flag is set on the
        // state directly, so Changed has to be called for the clients to hear of it.
        void Take(Func<Leagues, Player, League> taker) => OnServer(me =>
        {
            me.World.Module<Leagues>().Hold(taker(me.World.Module<Leagues>(), me), new(MapItemSort.StarGate, Gate));
            State(me, Gate).IsClosed = true;
            me.World.Module<Holdings>().Changed(State(me, Gate));
            return true;
        });

        // Nobody holds the gate and it is open: the league may pass, but has no gate from which to
        // attack the planet.
        AssertFor(mayAttack: false, mayPass: true);
        Take((leagues, me) => leagues.Require(me));
        // The closed gate is the league's own now, so it lets its members through and opens the
        // way to the planet.
        AssertFor(mayAttack: true, mayPass: true);
        Take((leagues, _) => leagues.HolderOf(MapItemSort.StarGate, RivalsGate)!);
        AssertFor(mayAttack: false, mayPass: false);
        OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            // Free passage opens the gate to the league but gives no right to attack through it.
            leagues.Accept(leagues.Offer(
                leagues.Require(me), leagues.HolderOf(MapItemSort.StarGate, Gate)!, [LeagueAgreements.FreePassage]));
            return true;
        });
        AssertFor(mayAttack: false, mayPass: true);
        OnServer(me =>
        {
            me.World.Module<Leagues>().Leave(me);
            return true;
        });
        // The agreement was the league's, so whoever leaves it loses the passage too.
        AssertFor(mayAttack: false, mayPass: false);
    }

    [Fact]
    public void The_window_lies_over_the_galaxy_closes_its_panels_when_the_gate_is_lost_and_leads_to_the_map()
    {
        Start(Gate);
        StartOnMap(Driver);
        Driver.OpenWindow<CivilizationMapWin>();
        Open(Gate);
        Click(Stargate + Admin + "setLordBt", Stargate + "setLordBox/infoBox/confirmBt", GameDriver.Yes, Stargate + Admin + "taxBt");
        OnServer(me =>
        {
            // Without a league the gate falls to nobody, while the tax panel is still open; the
            // click below works only if the panels no longer cover the window.
            me.World.Module<Leagues>().Hold(null, new(MapItemSort.StarGate, Gate));
            return true;
        });
        Click(Stargate + HoldingView.Facts + "positionBox/positionLab2");
        // Which end the map shows depends on the label clicked: the second one leads to system 24.
        Driver.WaitUntil(() => Map.Instance?.selectMapItem(Gate, MapItemSort.StarGate)?.dataVo.map_area_id == 24, "the gate's far end");
        Assert.Null(CivilizationMapWin.Instance);
    }

    /// <summary>
    /// Looked up at each use, since rows change with the garrison. A row counts if it offers either
    /// to send a fleet or to call it back, and which of the two is active tells the fleet's state.
    /// </summary>
    private ItemLeagueWinManorArmyList GarrisonRow => Driver.Get("Main").AllBelow<ItemLeagueWinManorArmyList>().First(
        row => row.backBt.Node.Active || row.garrisonArmyBt.Node.Active);

    /// <summary>The first of a league's commanders who can calls a rally against the gate, at its end in the planet's system.</summary>
    private static bool CallRally(World world, League league)
    {
        var gate = world.Module<StarSystems>().Find(24, Gate, MapItemSort.StarGate)!;
        // The strongest item for speed, so that the rally's ships arrive early.
        var booster = item_config.GetList().Where(item => item.Item_Sort_Id == ItemSort.AddMoveSpeed).MaxBy(item => item.Num)!;
        // Any stops at the first commander whose order is not refused, so at most one rally is
        // called. The result is false if none could.
        return world.Module<Leagues>().MembersOf(league).Where(member => member.IsCommander).Any(commander =>
        {
            var order = Outings.OrderOf(Fleets.Strongest(commander), gate);
            order.set_index = 1;
            order.item_id = booster.Id;
            return world.Try(() => world.Module<MarchOrders>().Handle(commander, new send_team_atk_map_goods { atk_info = order }));
        });
    }

    /// <summary>
    /// The server's own state and not a copy: tests change guards, money and dates through it, so
    /// it belongs inside OnServer.
    /// </summary>
    private static HoldingState State(Player me, int id) => me.World.Module<Holdings>().Of(id);

    /// <summary>The player heads the league and is nobody's lord.</summary>
    /// <param name="held">What the league is given, and the window shows.</param>
    private void Start(int held = 0)
    {
        Driver = new GameDriver(settings: Settings);
        Driver.Enter();
        Driver.SettleInStarterSystem();
        OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            var league = leagues.Of(me)!;
            // A refusal is passed over here, so the setup goes on whatever post the player had.
            me.World.Try(() => leagues.Appoint(me, LeaguePost.Head));
            // FindAll makes a list of its own first, so Hold may change the league's holdings
            // while the loop runs.
            league.Holdings.FindAll(one => one.Lord == me.Id).ForEach(one => leagues.Hold(league, one with { Lord = 0 }));
            if (held > 0)
            {
                // Whatever is not the one planet of these tests is given as a stargate. A lord is
                // not named, so the post is free.
                leagues.Hold(league, new(held == Planet ? MapItemSort.Planet : MapItemSort.StarGate, held));
            }

            return true;
        });
        if (held > 0)
        {
            Open(held);
        }
    }

    /// <summary>
    /// Chooses the window by the number: 2401 and 501 are above 100 and open the planet's, 1 and 7
    /// the gate's. The run gives the window time to fill, as Shown is read right afterwards.
    /// </summary>
    private void Open(int id)
    {
        (id > Gates ? ManorWin.Open : (Action<int>)StargateWin.Open)(id);
        Driver.Run(1.5);
    }

    private void Rally(int id, string window)
    {
        Open(id);
        // Buys nothing by itself: the player must have a support item and ships at home. The last
        // click confirms the question that follows the order.
        Click(window + "starBox/atkBt", $"{War}/supportBox/supportBt", $"{War}/autoRigBt", $"{Trip}/mapGotoWarBt", GameDriver.Yes);
        Driver.Run(1);
        // The window must already know of the rally, so callers can go on to wait for its battle.
        Assert.True(Shown.mission_id > 0);
    }

    /// <summary>Whether a small new league keeps a planet that it has had for so many days when others come for it.</summary>
    /// <param name="ranks">That the guards have been raised since.</param>
    private bool HoldsFoundersPlanet(int world, int days, int ranks)
    {
        const int Followers = 7;
        // A test may call this for several worlds in turn, so the driver of the last one is put
        // away first; before the first call there is none.
        Driver?.Dispose();
        Driver = new GameDriver(settings: new() { Seed = world });
        Driver.Enter();
        var league = OnServer(me =>
        {
            var leagues = me.World.Module<Leagues>();
            var own = leagues.Found(me, new() { Name = "Lone Star", CodeName = "LONE" });
            // The loners are picked into a list before they join, because joining changes what the
            // condition finds.
            me.World.Commanders.Where(loner => leagues.Of(loner) is null).Take(Followers).ToList()
                .ForEach(loner => leagues.Join(loner, own));
            leagues.Hold(own, new(MapItemSort.Planet, Planet));
            // Moves the date of the conquest back instead of running the clock, so the planet
            // counts as held for so many days while nothing else in the world has aged.
            State(me, Planet).Since -= days * Calendar.Day;
            // Raises each guard by adding to the number of its rig, so the next ranks must follow
            // it in the table. With 0 the guards stay as they were.
            State(me, Planet).Guards.ForEach(ship => ship.RigId += ranks);
            return own.Id;
        });
        StartOnMap(Driver);
        SkipUntil(me => me.World.Module<Sieges>().IsAttacked(State(me, Planet)), "an attack");
        SkipUntil(me => !me.World.Module<Sieges>().IsAttacked(State(me, Planet)), "its end");
        // The attack is over either way; the holder's number tells whether the league has kept the
        // planet.
        return OnServer(me => State(me, Planet).Holder) == league;
    }
}
