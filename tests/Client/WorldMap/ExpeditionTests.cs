/*
 * Plays the expedition, a road of twelve towns fought in order, each with a box, and a great box
 * at the end. Some tests click through the march and war windows; others call the Expeditions
 * module inside OnServer, where a forbidden request throws a Refusal. A town opens only when the
 * box before it has been taken, and midnight or starting over brings a new road. At VIP level 4 a
 * fight with one3 = 1 is decided within the request, so the next step can build on its result;
 * otherwise the battle takes time.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ExpeditionTests() : FleetErrand(WinName.MarchWin)
{
    /// <summary>
    /// This path starts at the march window, as Click and IsShown take it here. The two below start
    /// at Main and are for the driver.
    /// </summary>
    private const string Road = "cutBox/townPanel";
    /// <summary>
    /// The dot is lit on an untouched road and while a box waits. It is dark once that box is
    /// taken, even with eleven towns to go.
    /// </summary>
    private const string Point = "Main/CityWin/buildPanel/movePanel/marchBt/redPoint";
    private const string War = "Main/WarWin/AnchorCenter";

    [Fact]
    public void A_town_is_freed_in_a_battle_that_outlasts_a_restart_and_its_box_opens_the_road()
    {
        Assert.True(Driver.Get(Point).Active);
        IncClass.gotoTask(TaskSort.FreeTown, 0, 0);
        Driver.Run(1);
        Assert.Equal("Towns to go: 12", Text("townNumTip"));
        Click($"{Road}/townBox1/townBt", "enemyBox/chooseAutoBt");
        // A newcomer is below VIP level 4, so the automatic battle is refused with a tip and the
        // attack leads into a battle that takes time. The restart below needs that.
        Assert.Equal(IncClass.Inter(Say.NeedsVipTitle, IncClass.getVipTitle(4)), Tip);
        Attack();
        Driver.WaitForBattle();
        Driver.Run(2);

        Restart();
        OpenAtGate();
        Assert.True(IsShown($"{Road}/townBox1/townBt/battleImg"));
        // A click on a town that is being fought over asks whether to go to the battle instead of
        // showing the enemy.
        Click($"{Road}/townBox1/townBt");
        Confirm();
        Driver.WaitFor("Main/BattleReportWin/pvpReportPanel", 200);
        Driver.Run(0.5);
        Driver.Click("Main/BattleReportWin/pvpReportPanel/closeBt");
        Driver.WaitUntil(() => MarchWin.Instance is not null && !Driver.IsLoading, "the road again");
        Driver.Run(1);
        Assert.Equal("Towns to go: 11", Text("townNumTip"));
        // Winning counts the town as freed, but the next one stays locked until the box is taken.
        Assert.True(IsShown($"{Road}/townBox2/lockImg"));

        var metal = Common.userVo.metal;
        Assert.True(Driver.Get(Point).Active);
        Click($"{Road}/townBox1/boxBt");
        // The first box holds 200 metal for each level of the city, so 1,000 at level 5.
        Assert.Equal(metal + (200 * CityLevel), Common.userVo.metal);
        Assert.False(IsShown($"{Road}/townBox2/lockImg"));

        // The damage stays on the road.
        OnServer(me =>
        {
            Assert.Contains(Ships(me), ship => ship.now_hp < ship.base_info!.max_hp);
            Assert.All(me.Get<Hangar>().Ships, ship => Assert.Equal(0, ship.Damage));
        });
        Click("closeBt");
        Assert.Equal(BattleType.None, Common.battleType);

        // Tomorrow's road calls again.
        Assert.False(Driver.Get(Point).Active);
        PassMidnight();
        Assert.True(Driver.Get(Point).Active);
    }

    [Fact]
    public void A_battle_that_outlasts_midnight_pays_and_leaves_the_new_road_whole()
    {
        var money = 0;
        // The fight is sent just before midnight and without one3, so the day changes while it is
        // still going on. The money is noted first, to show that the victory is paid afterwards.
        PassMidnight(before: () => OnServer(me =>
        {
            money = me.Info.game_money;
            me.World.Module<Expeditions>().Handle(me, new send_team_atk_expedition
            {
                atk_info = new() { one2 = 1, hero_id_list = Fleets.Strongest(me).Captains },
            });
        }));
        // Long enough for the battle to end on the new day.
        Driver.Server.Advance(200);
        OnServer(me =>
        {
            Assert.True(me.Info.game_money > money);
            Assert.DoesNotContain(
                me.World.Module<Expeditions>().Handle(me, new send_get_expedition_info()).user_list, town => town.is_pass);
        });
    }

    [Fact]
    public void The_whole_road_ends_with_the_great_box_and_starts_over_once_a_day()
    {
        OnServer(me => me.Info.vip_lv = 4);
        // The new VIP level brings up a window of its own. It is waited for and closed, so that it
        // is not in the way at the gate.
        Driver.WaitFor("Main/VipUpgradeWin");
        Windows.Close(WinName.VipUpgradeWin);
        OpenAtGate();

        // The towns stay as they were drawn, so a fleet that grows meanwhile is sure to get through.
        OnServer(me => me.Get<Hangar>().Ships.ForEach(ship => Array.Fill(ship.Levels, 15, 1, Ship.Slots - 1)));
        Click("bigBoxBt");
        // The great box can be looked into from the start, but not taken before the road is done.
        Assert.True(Driver.Get<Button>("Main/MarchWin/bigGiftBox/pickBt").Disabled);
        // The automatic battle is chosen once, at the first town, and holds for the whole loop
        // below.
        Click("bigGiftBox/closeBt", $"{Road}/townBox1/townBt", "enemyBox/chooseAutoBt", "enemyBox/closeBt");
        for (var town = 1; town <= 12; town++)
        {
            Click($"{Road}/townBox{town}/townBt");
            Attack();
            // The box is taken in each round because the next town is locked without it.
            Click($"{Road}/townBox{town}/boxBt");
        }

        var crystals = Common.userVo.money;
        Click("bigBoxBt", "bigGiftBox/pickBt");
        Assert.Equal((crystals + 60, "Claimed"), (Common.userVo.money, Text("townNumTip")));
        // The server has to refuse a second claim by itself, whatever the window offers.
        OnServer(me => Assert.Throws<Refusal>(() => me.World.Module<Expeditions>().Handle(me, new send_expedtiion_receive_goods_box())));

        Click("refreshBt");
        Confirm();
        // Starting over brings back twelve towns and uses up the day's only chance, so the next
        // press gives just a tip.
        Assert.Equal(("Towns to go: 12", "0"), (Text("townNumTip"), Text("battleNum")));
        OnServer(me => Assert.All(Ships(me), ship => Assert.Equal(ship.base_info!.max_hp, ship.now_hp)));
        Click("refreshBt");
        Assert.Equal(IncClass.Inter(Say.NoRefreshLeft), Tip);
    }

    [Fact]
    public void A_ship_that_falls_is_out_until_tomorrow_and_the_town_keeps_its_damage()
    {
        // Both are set inside OnServer and needed after it, to find the same town and the same
        // ship in the windows.
        var (captain, town) = (0L, 1);
        OnServer(me =>
        {
            var expeditions = me.World.Module<Expeditions>();
            me.Info.vip_lv = 4;
            captain = Fleets.Strongest(me).Captains[0];
            // Sends the one ship against the current town. A result of 0 is a victory; the loop
            // below goes on as long as it gets one.
            int Fight() =>
                expeditions.Handle(
                    me, new send_team_atk_expedition { atk_info = new() { one2 = town, one3 = 1, hero_id_list = [captain] } }).result;
            // What is left of the hulls of the town's ships, added up.
            int Hull() => expeditions.Handle(me, new send_get_expedition_info()).user_list[town - 1].rig_list.Sum(ship => ship.now_hp);
            var before = Hull();
            // A single ship goes on until it meets a town it can't beat. After each victory town++
            // claims the box of the town just won and moves on, and the next town's whole hull is
            // noted. If it falls at the third town, before is that town's hull ahead of the fight.
            // The ship must fall somewhere on the road, since there is no thirteenth town to read.
            while (Fight() == 0)
            {
                expeditions.Handle(me, new send_expedition_receive_goods { position = town++ });
                before = Hull();
            }

            // The lost fight has to leave a mark, yet not empty the town: at least 1 is left and
            // at least 1 is gone.
            Assert.InRange(Hull(), 1, before - 1);
            // The only ship sent has fallen, so the server refuses it.
            Assert.Throws<Refusal>(() => Fight());
        });
        Restart();
        OpenAtGate();
        Click($"{Road}/townBox{town}/townBt", "enemyBox/warBt");
        Driver.Click(WarWin.Instance!.allHeroVos.Single(row => row._id == captain).Node.Find("heroRig")!);
        Assert.Equal(IncClass.Inter(Say.ShipOutOfExpedition), Tip);

        Driver.Server.Advance(Calendar.Day);
        OnServer(me => Assert.DoesNotContain(Ships(me), ship => ship.is_kill));
    }

    [Fact]
    public void A_town_with_fewer_ships_shows_none_of_the_town_before()
    {
        Driver.Auditor.Rests = true;
        OpenAtGate();
        // The larger town comes first, so that cards of it could be left over when the smaller one
        // is shown.
        foreach (var count in new[] { 6, 2 })
        {
            List<proto_rig_info> ships = [.. Enumerable.Repeat(ShipRecords.Of(ShipStats.Of(rig_config.Of(101, 1)!, 1)), count)];
            OnServer(me =>
                me.Push(new recv_get_expedition_info { total_num = 12, user_list = [new() { position = 1, rig_list = ships }] }));
            Click($"{Road}/townBox1/townBt");
            // The window has room for five ships. Six show as 5 and two as 2, so three cards of
            // the first round have to vanish.
            Assert.Equal(Math.Min(5, count), Driver.Get("Main/MarchWin").AllBelow<ItemRigHero>().Count(card => card.IsShown));
            Click("enemyBox/closeBt");
        }
    }

    [Fact]
    public void The_fleet_that_is_put_together_hears_what_its_captains_learn()
    {
        OpenAtGate();
        Click($"{Road}/townBox1/townBt", "enemyBox/warBt");
        // The lesson is given while the war window is already open. Its list can match the server
        // afterwards only if it takes up the news.
        OnServer(me =>
        {
            var captain = me.Get<Hangar>().Captains.MinBy(captain => captain.Level)!;
            var book = item_config.GetList().First(row => row.Item_Sort_Id == ItemSort.ExpBook);
            me.Give(GoodsSort.Item, book.Id, 20);
            var lesson = new send_hero_use_exp_item { user_hero_id = captain.Id, goods_id = (short)book.Id, num = 20 };
            me.World.Module<Quarters>().Handle(me, lesson);
        });
        Driver.Run(0.5);
        OnServer(me => Assert.All(
            me.Get<Hangar>().Captains,
            captain => Assert.Equal(captain.Level, WarWin.Instance!.allHeroVos.Single(row => row._id == captain.Id).dataVo!.hero_lv)));
    }

    [Fact]
    public void Sending_the_captains_ashore_does_not_make_the_road_easy() => OnServer(me =>
    {
        Driver.Auditor.Rests = true;
        var expeditions = me.World.Module<Expeditions>();
        // The strength of the whole road: the power of each ship in each town, added up.
        int Power() => expeditions.Handle(me, new send_get_expedition_info()).user_list.Sum(town => town.rig_list.Sum(ship => ship.power));
        var honest = Power();
        // The captains lose their ships before the road is drawn again. Were the towns measured by
        // the ships under command, they would now be far weaker.
        me.Get<Hangar>().Captains.ForEach(captain => captain.ShipId = 0);
        expeditions.Handle(me, new send_update_expedition());
        // The new road may differ a little from the old one: a power of 10,000 allows 7,000 to
        // 11,000.
        Assert.InRange(Power(), honest * 0.7, honest * 1.1);
    });

    [Fact]
    public void No_town_is_skipped_and_no_box_taken_early_or_twice() => OnServer(me =>
    {
        var expeditions = me.World.Module<Expeditions>();
        void Claim(int town) => expeditions.Handle(me, new send_expedition_receive_goods { position = town });
        void Fight(int town) => expeditions.Handle(me, new send_team_atk_expedition
        {
            atk_info = new() { one2 = town, one3 = 1, hero_id_list = Fleets.Strongest(me).Captains },
        });

        // Besides a town and a box whose turn has not come, this tries the numbers on either side
        // of the road, 0 and 13.
        Assert.All(new Action[] { () => Fight(2), () => Fight(0), () => Claim(1), () => Claim(0), () => Claim(13) },
            ask => Assert.Throws<Refusal>(ask));
        Assert.Throws<Refusal>(() => expeditions.Handle(me, new send_expedtiion_receive_goods_box()));
        me.Info.vip_lv = 4;
        Fight(1);
        // The first town is won but its box still waits, so neither that town nor the next can be
        // fought.
        Assert.All(new Action[] { () => Fight(1), () => Fight(2) }, ask => Assert.Throws<Refusal>(ask));
        Claim(1);
        Assert.Throws<Refusal>(() => Claim(1));

        // Without the VIP level the battle is fought in the open, and holds everything else up.
        me.Info.vip_lv = 3;
        Fight(2);
        Assert.All(new Action[] { () => Fight(2), () => expeditions.Handle(me, new send_update_expedition()) },
            ask => Assert.Throws<Refusal>(ask));
    });

    [Fact]
    public void Starting_over_opens_the_boxes_that_wait() => OnServer(me =>
    {
        var (expeditions, metal) = (me.World.Module<Expeditions>(), me.Info.metal);
        me.Info.vip_lv = 4;
        expeditions.Handle(me, new send_team_atk_expedition
        {
            atk_info = new() { one2 = 1, one3 = 1, hero_id_list = Fleets.Strongest(me).Captains },
        });
        // The first town's box is still unclaimed here. Starting over must pay it out straight
        // away, not drop it with the old road.
        expeditions.Handle(me, new send_update_expedition());
        Assert.Equal(metal + (200 * CityLevel), me.Info.metal);
    });

    [Fact]
    public void Boxes_that_wait_at_midnight_come_by_mail()
    {
        PassMidnight(before: () => OnServer(me =>
        {
            // At this level the battle is won before midnight, so it is the box that waits and not
            // the fight.
            me.Info.vip_lv = 4;
            me.World.Module<Expeditions>().Handle(me, new send_team_atk_expedition
            {
                atk_info = new() { one2 = 1, one3 = 1, hero_id_list = Fleets.Strongest(me).Captains },
            });
        }));
        OnServer(me =>
        {
            var mails = me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list;
            // There must be exactly one mail with a reward. Two would mean that the box was paid
            // twice.
            var goods = Assert.Single(mails, mail => mail.mail_id == (int)MailKind.Reward).goods_list;
            Assert.Contains(goods, entry => entry.goods_sort_id == GoodsSort.Metal && entry.num == 200 * CityLevel);
            var expeditions = me.World.Module<Expeditions>();
            Assert.DoesNotContain(expeditions.Handle(me, new send_get_expedition_info()).user_list, town => town.is_pass);

            // A window may still offer yesterday's great box.
            var refusal = Assert.Throws<Refusal>(() => expeditions.Handle(me, new send_expedtiion_receive_goods_box()));
            // The text matters: the player is told that the road has changed, not merely that the
            // box is closed.
            Assert.Equal(Say.ExpeditionMovedOn, refusal.Text);
        });
    }

    /// <summary>
    /// The ships as the expedition keeps them, with the damage taken on the road, which the
    /// hangar's own ships don't show. Captains without a ship are left out by OfType.
    /// </summary>
    private static IEnumerable<proto_rig_info> Ships(Player me) =>
        me.World.Module<Expeditions>().Handle(me, new send_team_expedition_hero_list()).hero_list.Select(captain => captain.user_rig_info)
            .OfType<proto_rig_info>();

    /// <summary>
    /// Opens the march window through the gate in the city. The panel is first set to a fixed
    /// position, so that the click doesn't depend on where the city happened to stand.
    /// </summary>
    private void OpenAtGate()
    {
        Driver.Get("Main/CityWin/buildPanel/movePanel").Position = new(0, 300);
        Driver.Run(0.5);
        Driver.Click("Main/CityWin/buildPanel/movePanel/marchBt/buildBt");
        Driver.Run(0.5);
    }

    /// <summary>
    /// Expects the enemy's box of a town to be open. It doesn't wait for an outcome: with the
    /// automatic battle the town's box can be taken next, and otherwise the caller has to wait for
    /// the battle.
    /// </summary>
    private void Attack()
    {
        Click("enemyBox/warBt");
        Driver.Click($"{War}/autoRigBt");
        Driver.Run(0.5);
        Driver.Click($"{War}/cityWarBox/cityGotoWarBt");
        Driver.Run(0.5);
    }
}
