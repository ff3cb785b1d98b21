/*
 * Plays through the map's windows with a started game: a test arranges the world in OnServer,
 * clicks as a player would, then compares the screen or the server's state with what it arranged.
 * Client and server only move on while the driver runs, so steps are parted by Run, WaitUntil or
 * SkipUntil, and a check made too early would see the old state. Rows and map items are mostly
 * looked up again through small local functions, because windows and scenes are rebuilt between
 * steps. SufferAttack stages a whole attack on the player's city for the tests about its notice.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The nearby list, giants, rallies, saved places, batteries, notices and shields.</summary>
public sealed class TargetWindowTests : MapErrand
{
    private const string Places = "Main/PositionListWin/positionBox/positionListBox/positionGridPanel/positionList";
    private const string Edit = "Main/PositionListWin/editPositionBox";

    public TargetWindowTests() => StartOnMap(GameDriver.InGame());

    [Fact]
    public void The_nearby_list_has_the_nearest_first_drops_what_is_gone_and_leads_to_the_rest()
    {
        OpenNear(2);
        Assert.Equal(6, NearRows.Count(row => row.dataVo.sort_id == MapItemSort.Metal));
        // The distances are compared with their own sorted copy, so two things equally far away
        // may stand in either order.
        Assert.Equal(NearRows.Select(row => row.dataVo.dis).Order(), NearRows.Select(row => row.dataVo.dis));

        // Both records are taken before the removal, because the list is closed by the time the
        // map's position is compared with the second one.
        var (gone, next) = (NearRows[0].dataVo, NearRows[1].dataVo);
        OnServer(me =>
        {
            var systems = me.World.Module<StarSystems>();
            systems.Remove(systems.Find(gone.map_area_id, gone.id, gone.sort_id)!, "somebody was faster");
        });
        // The row clicked is that of the removed thing. The map must therefore end at the next
        // nearest, with the offsets in x and y adding up to 4 at most.
        Click(NearRows[0].Node.Find("lookBt")!);
        Driver.Run(2);
        Assert.Null(NearMapWin.Instance);
        Assert.InRange(Math.Abs(Map.Instance!.nowMapX - next.x) + Math.Abs(Map.Instance.nowMapY - next.y), 0, 4);
    }

    [Theory]
    [InlineData(MapItemSort.Planet, WinName.ManorWin)]
    [InlineData(MapItemSort.StarGate, WinName.StargateWin)]
    public void From_a_planet_or_gate_nearby_the_player_comes_back_to_the_list(short kind, string window)
    {
        OpenNear(3);
        Click(NearRows.First(row => row.dataVo.sort_id == kind).Node.Find("infoBt")!);
        Driver.WaitFor($"Main/{window}");

        Driver.Press(Key.Escape);
        Driver.Run(1);

        // Closing the planet's or gate's window must bring back the nearby list and leave
        // CivilizationMapWin hidden.
        Assert.Equal((true, false), (IncClass.isShown(WinName.NearMapWin), IncClass.isShown(WinName.CivilizationMapWin)));
    }

    [Fact]
    public void A_giant_is_fought_from_its_window_but_not_while_it_rests()
    {
        var giant = OnServer(me => Nearest(me, MapItemSort.Boss, OpenSystem));
        // The rest is set before the window is opened, so that warBt starts out inactive and can
        // be seen to appear once the rest has ended.
        OnServer(me => me.World.Get<Wounds>().RestEnds[giant.Id] = me.World.Clock.Now + 15);
        var order = new send_team_atk_map_goods { atk_info = new() { map_area_id = OpenSystem, one2 = giant.Id } };
        // The order is handed straight to the server's handler, as the button is not there to be
        // clicked during the rest. This shows that the server refuses by itself and does not rely
        // on the hidden button.
        Assert.Equal(Say.GiantRests, OnServer(me => Assert.Throws<Refusal>(() => me.World.Module<MarchOrders>().Handle(me, order)).Text));

        Choose(giant);
        Click($"{Ring}/attackArmyBt");
        Assert.Equal(2, Driver.Get("Main/BossWin/bossEnemyList/bossEnemyListGridBox/enemyList").Children.Count);
        Assert.Equal(9, Driver.Get("Main/BossWin/goodsList").Children.Count);
        Assert.False(Driver.Get("Main/BossWin/warBt").Active);
        Click(Driver.WaitFor("Main/BossWin/warBt", 15));
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        // The battle counts as begun when the giant's record, as this player sees it, names the
        // player among those fighting.
        SkipUntil(me => giant.SeenBy(me).battle_user_list.Exists(user => user.user_id == Common.userId), "the battle");
    }

    [Fact]
    public void A_giant_shows_its_own_ship_and_the_wounds_of_earlier_battles()
    {
        var giant = OnServer(me => Nearest(me, MapItemSort.Boss, OpenSystem));
        // The wounds are written before FieldPower is worked out from a new call of EnemiesAt, so
        // the expected power is that of the wounded giant. The first ship keeps 500 hull and the
        // second has 0, which is why a single enemy is listed later instead of two.
        var (body, left) = OnServer(me =>
        {
            var ships = me.World.Module<MapBattles>().EnemiesAt(giant)[0].Ships;
            me.World.Get<Wounds>().Hulls[giant.Id] = new() { [ships[0].ArmyId] = 500, [ships[1].ArmyId] = 0 };
            return (ships[0].Stats, FieldPower.Of(me.World.Module<MapBattles>().EnemiesAt(giant)));
        });
        Choose(giant);
        Click($"{Ring}/attackArmyBt");
        Assert.Single(Driver.Get("Main/BossWin/bossEnemyList/bossEnemyListGridBox/enemyList").Children);
        // The picture's name comes from the rig table with "Pirate" exchanged for "Boss", so a
        // giant with rig art named for pirates must show the boss variant.
        Assert.Equal(
            rig_config.GetObj(body.RigId).RigPic.Replace("Pirate", "Boss"), Driver.Get<Sprite>("Main/BossWin/bossImg").PictureName);
        Assert.Equal(Figures.OutOf(500, body.Hull), Driver.Text("Main/BossWin/hpLab"));
        Assert.Equal(Figures.Whole(left), Driver.Text("Main/BossWin/powerLab"));
    }

    [Fact]
    public void An_established_player_is_invited_to_a_league_and_looks_into_its_rally()
    {
        OnServer(me => me.World.Module<Buildings>().Fill(me, 6));
        // Looks for the button by the start of its name and gives null until it exists, which lets
        // SkipUntil poll it.
        Node? Invitation() => Driver.Get("Main/SysWin").AllBelow<TouchArea>().Select(area => area.Node)
            .FirstOrDefault(node => node.Name.StartsWith("pushJoinGuild", StringComparison.Ordinal));
        SkipUntil(_ => Invitation() is not null, "an invitation");
        Driver.Run(1);
        Click(Invitation()!);
        Click("Main/InviteLeagueWin/confirmBt");

        OpenMissions();
        Click($"{Panel}/gatherBt");
        ItemBattleListWinGatherList Rally() => Driver.Get(Panel).AllBelow<ItemBattleListWinGatherList>().Single();
        // Id and system are noted while the row exists; they are needed after its windows have
        // closed, to wait for the right system and to open the rally again by id.
        var (id, area) = (Rally().dataVo.id, Rally().dataVo.tmap_area_id);
        Click(Rally().Node.Find("enterBattleBt")!);
        // One digit other than zero is enough: "0" would fail, while "1,200" passes.
        Assert.Matches("[1-9]", Driver.Text($"{Trip}/targetPowerLab"));
        Windows.Close(WinName.WarWin);
        Click($"{Panel}/gatherBt");
        Click(Rally().Node.Find("viewBt")!);
        Assert.NotEmpty(Driver.Get("Main/GatherInfoWin/atkListBox/atkListGridBox/atkList").Children);
        Assert.Contains(IncClass.Inter(Say.Guards), Driver.Texts("Main/GatherInfoWin/defListBox"));
        Click("Main/GatherInfoWin/positionLab");
        Driver.WaitUntil(() => Common.mapDataVo!.map_area_id == area, "the target's system");

        // A planet's rallies are looked at over the league's windows, and the system may be in view already.
        Driver.OpenWindow<LeagueWin>();
        Main.Open<GatherInfoWin>().initData(id);
        Driver.Run(0.5);
        Click("Main/GatherInfoWin/positionLab");
        // Waiting for the system again would prove nothing if it is in view already, so the second
        // click is judged by checkIsAllowScale, which must be true once the league's windows are
        // out of the way.
        Assert.True(IncClass.checkIsAllowScale());
    }

    [Fact]
    public void The_window_of_a_rally_that_is_over_closes_and_says_why()
    {
        // The window is opened by id alone, for a rally that is not running, so it has to find
        // that out after opening, close itself and leave a tip.
        Main.Open<GatherInfoWin>().initData(missionId: 1);
        Driver.Run(0.5);
        Assert.False(Windows.IsOpen(WinName.GatherInfoWin));
        Assert.NotEmpty(Tip);
    }

    [Fact]
    public void A_place_is_saved_renamed_shared_from_another_system_and_deleted()
    {
        var field = OnServer(me => Nearest(me, MapItemSort.Metal, OpenSystem));
        Choose(field);
        Click($"{Ring}/positionBt");
        Driver.Get<InputField>($"{Edit}/nameInput").Text = "Ore";
        Click($"{Edit}/positionIconBt3", $"{Edit}/confirmBt", "Main/PositionListWin/positionBox/closeBt");

        // Moves the view to the next system, so that the place shared below lies in a system other
        // than the one on screen.
        IncClass.gotoMoveToMap(OpenSystem + 1, 5000, 5000);
        Driver.Run(6);
        Click($"{Functions}/collectBt");
        // Looks the row up on each call, since the list is opened twice, and fails unless exactly
        // one place is saved.
        Node Row() => Driver.Get(Places).Children.Single();
        Assert.Equal("Ore", Row().Find<Label>("positionNameLab")!.Text);
        Assert.Equal("PositionIcon3", Row().Find<Sprite>("positionIcon")!.PictureName);
        Driver.Click(Row().Find("shareBt")!);
        // The shared text must begin with the system of the saved field. Had the system in view
        // been used, the number would be one higher.
        Assert.StartsWith($"<ls>[{field.Area},", Common.chatInfo);
        Driver.Run(0.5);
        Windows.Close(WinName.ChatWin);
        Driver.Run(0.5);

        Click($"{Functions}/collectBt");
        Click(Row().Find("delBt")!);
        Assert.Empty(OnServer(me => me.Get<BookmarkState>().Places));
    }

    [Fact]
    public void A_place_too_many_is_refused_with_its_reason()
    {
        // The 50 places are written straight into the player's state, so the next one is the 51st.
        // It must be refused without opening the edit box, and the list must still show 50.
        OnServer(me => me.Get<BookmarkState>().Places = [.. Enumerable.Range(0, 50)
            .Select(x => new proto_record_posi_info { map_area_id = 2, x = x, icon = 1 })]);
        Choose(OnServer(me => Nearest(me, MapItemSort.Metal, OpenSystem)));
        Click($"{Ring}/positionBt");
        Assert.Contains(IncClass.Inter(Say.TooManySavedPlaces), Driver.Texts());
        Assert.False(Driver.Get(Edit).Active);
        Assert.Equal(50, Driver.Get(Places).Children.Count);
    }

    [Fact]
    public void Another_system_greets_with_its_banner_and_its_battery_shoots_a_patrol_to_pieces()
    {
        var battery = OnServer(me => Nearest(me, MapItemSort.ManorBuildBattery, OpenSystem));
        IncClass.gotoMoveToMap(OpenSystem, battery.X, battery.Y);
        Driver.WaitFor("Main/MapTipWin");
        Assert.StartsWith(map_area_config.GetObj(OpenSystem).Name, Driver.Text("Main/MapTipWin/nameLab"));
        Driver.WaitUntil(() => Driver.Find("Main/MapTipWin") is null, "the banner to go", 2);

        var band = OnServer(me =>
        {
            // The patrol starts 300 beside the battery and flies 400 along y in 80 units of time,
            // which matches the 5 given to Way. Its distance from the battery thus grows from 300
            // to 500.
            var (systems, now, x, y) = (me.World.Module<StarSystems>(), me.World.Clock.Now, battery.X + 300, battery.Y);
            var thing = new MapThing
            {
                Id = systems.NewId(), Sort = MapItemSort.ArmyTeam, ResId = 201, Area = OpenSystem,
                X = x, Y = y,
                Way = new(now, now + 80, x, y + 400, 5),
            };
            systems.Put(thing);
            return thing.Id;
        });
        // Gives null once the patrol has left the map, which is what the last wait looks for.
        MapItem? Patrol() => Map.Instance!.selectMapItem(band, MapItemSort.ArmyTeam);
        Assert.Equal(map_res_config.GetObj(201).Name, Patrol()!._userName);
        Driver.WaitFor("Main/Map/mainLayer/rigLayer/MapBuild_Missile_1");
        // This wait has to come before the one for the patrol's end: it catches the moment when
        // one ship is left, which shows that ships fall one after another.
        Driver.WaitUntil(() => Patrol()?.movieTexture.Node.Children.Count == 1, "a ship to be lost", 20);
        Driver.WaitUntil(() => Patrol() is null, "the patrol to be lost", 20);
    }

    [Fact]
    public void A_chase_stays_in_sight_until_the_fight_and_goes_on_where_it_is_after_a_look_at_the_city()
    {
        // The band starts 1600 to one side of the player's position and flies to 400 on the other
        // side: 2000 in 80 units of time, matching the 25 given to Way. The guard is a fleet of
        // the player's own in the same system.
        var (band, guard) = OnServer(me =>
        {
            var (systems, now, x, y) = (me.World.Module<StarSystems>(), me.World.Clock.Now, me.Info.my_x, me.Info.my_y);
            var thing = new MapThing
            {
                Id = systems.NewId(), Sort = MapItemSort.ArmyTeam, ResId = 201,
                Area = me.Info.my_area_id, X = x + 1600, Y = y,
                Way = new(now, now + 80, x - 400, y, 25),
            };
            systems.Put(thing);
            return (thing, systems.Of(me.Info.my_area_id).First(other => other.OwnerId == me.Id && MapItemSort.IsFleet(other.Sort)));
        });
        Net.send(new send_team_atk_head_off
        {
            atk_info = new() { team_id = guard.Id, map_area_id = guard.Area, one2 = band.Id },
        });
        Driver.WaitUntil(() => Seen(guard)?._isWalk == true, "the fleet to set out");
        var apart = float.MaxValue;
        // Runs until the server has given the guard a battle, or until the map is no longer there
        // because the scene has changed.
        for (var second = 0; OnServer(_ => guard.BattleId) == 0 && Map.Instance is not null; second++)
        {
            var now = Vector2.Distance(Seen(guard)!.Node.Position, Seen(band)!.Node.Position);
            // The first round passes because apart starts at the largest float. After that the gap
            // may widen by less than 20 from one round to the next: after 1500, a gap of 1519
            // passes and 1520 fails.
            Assert.True(now < apart);
            apart = now + 20;
            // Leaves for the city and returns in mid-chase. The next round compares the new map's
            // positions with the last gap, so a fleet drawn back at its start would fail.
            if (second == 5)
            {
                SysWin.Instance!.goCity(null);
                Driver.Run(1);
                GameDriver.Main.openScene(WinName.Map);
            }

            Driver.Run(1);
        }

        MapItem? Seen(MapThing fleet) => Map.Instance!.selectMapItem(fleet.Id, MapItemSort.ArmyTeam);
    }

    [Fact]
    public void A_fleet_has_its_place_in_a_fight_at_once_and_its_ships_glide_there()
    {
        const int Way = 300;
        Driver.Auditor.Rests = true;
        var guard = OnServer(me =>
            me.World.Module<StarSystems>().Things.First(thing => thing.OwnerId == me.Id && MapItemSort.IsFleet(thing.Sort)));
        var item = Map.Instance!.selectMapItem(guard.Id, MapItemSort.StandArmy)!;
        // Where the ships are drawn: the item's own position plus the offset of its picture. The
        // item may jump while the offset shrinks, and the sum then glides.
        Vector2 Ships() => item.Node.Position + item.movieTexture.Node.Position;
        var (start, last, hop) = (item.Node.Position, Ships(), 0f);
        // Subscribed before the order is given, so the frame in which the item jumps is checked
        // too. In each frame the item must be at its start or exactly 300 from it, never between,
        // while hop keeps the ships' longest step.
        Driver.FrameEnded += () =>
        {
            Assert.True(Vector2.Distance(start, item.Node.Position) is 0 or Way);
            hop = Math.Max(hop, Vector2.Distance(last, Ships()));
            last = Ships();
        };
        OnServer(me => me.World.Module<Marches>().Stand(guard, start + new Vector2(Way, 0), ArmyState.Battle));
        Driver.Run(1);
        Assert.Equal(Way, Vector2.Distance(start, last), 1f);
        // A hop of 0 would mean the ships never moved and one of 300 that they jumped along with
        // the item; at most 75 in a frame counts as gliding.
        Assert.InRange(hop, 1, Way / 4);
    }

    [Fact]
    public void A_fleet_that_is_sent_to_a_crate_is_hit_as_it_passes_a_battery()
    {
        var crate = OnServer(me => Nearest(me, MapItemSort.Box, OpenSystem));
        // Moves a battery to 250 beside the crate, so that the fleet is bound to come near it.
        OnServer(me =>
        {
            var battery = Nearest(me, MapItemSort.ManorBuildBattery, OpenSystem);
            return (battery.X, battery.Y) = (crate.X + 250, crate.Y);
        });
        Choose(crate);
        Click($"{Ring}/attackArmyBt", $"{War}/autoRigBt");
        // A crate has nobody to fight, so the box with the rival's power stays hidden.
        Assert.False(Driver.Get($"{War}/powerBox/rivalBox").Active);
        Click($"{Trip}/mapGotoWarBt");
        SkipUntil(me => !me.World.Module<StarSystems>().Of(OpenSystem).Contains(crate), "the crate to be opened");
        // The total must lie between 0.05 and 1: some damage proves that the battery hit, and the
        // upper bound keeps the passing fire from costing more than one ship's worth.
        Assert.InRange(OnServer(me => me.Get<Hangar>().Ships.Sum(ship => ship.Damage)), 0.05f, 1);
    }

    [Fact]
    public void The_city_tells_once_who_has_plundered_it()
    {
        var robber = SufferAttack(metal: 900_000);

        GameDriver.Main.openScene(WinName.CityWin);
        Driver.WaitFor("Main/UnderAttackWin");
        Assert.Equal(IncClass.getUserName(robber.ShortName()), Driver.Text("Main/UnderAttackWin/attackUserBg1/attackUserName"));
        // SufferAttack leaves metal as the only one of the three stocks it sets above zero, so the
        // loss is the starting sum less what remains: with 400,000 left, 500,000 was lost.
        Assert.Equal(Figures.Whole(900_000 - OnServer(me => me.Info.metal)), Driver.Text("Main/UnderAttackWin/lostMetal"));
        // The city's window has used up the notice, so asking the server again must give null.
        Assert.Null(OnServer(me => me.World.Module<AttackNotices>().Handle(me, new())));

        Driver.Run(0.5);
        Click("Main/UnderAttackWin/battleBackBt");
        Assert.Equal("Reports", Driver.Text("Main/BattleReportListWin/AnchorCenter/winNameLab"), ignoreCase: true);
    }

    /// <summary>
    /// The first case has nothing to lose and closes the battle's screen; the second loses metal
    /// but keeps the screen open to the end. Either reason alone must suppress the notice.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(900_000, true)]
    public void An_attack_is_not_told_again_if_it_took_nothing_or_the_player_has_watched_it(int metal, bool isWatched)
    {
        SufferAttack(metal, isWatched);

        Assert.Null(OnServer(me => me.World.Module<AttackNotices>().Handle(me, new())));
    }

    [Fact]
    public void A_shield_is_bought_and_raised_in_one_go()
    {
        var crystals = Common.userVo.money;
        ClickOnOverlay("shieldBt");
        // Takes the second offer in the list, whose price is the 250 crystals checked below.
        Click(Driver.Get("Main/UseShieldWin/useShieldListBox/useShieldGridBox/useShieldList").Children[1].Find("buyBt")!);
        Click(GameDriver.Yes);
        Assert.Equal(crystals - 250, Common.userVo.money);
        // Up to 5 seconds may have passed since the shield went up, so slightly less than a full
        // day is accepted.
        Assert.InRange(CityShields.SecondsLeft(Common.myCityVo), Calendar.Day - 5, Calendar.Day);
    }

    /// <returns>The attacker.</returns>
    private Player SufferAttack(int metal, bool isWatched = false)
    {
        // Stocks are set before the order is handled, so the loot is known in advance. The
        // attacker is the commander in the player's system with the most fire power, sending the
        // strongest fleet.
        var (city, robber) = OnServer(me =>
        {
            me.Info.metal = metal;
            me.Info.particle = 0;
            me.Info.game_money = 0;
            var home = me.World.Module<StarSystems>().CityOf(me)!;
            var other = me.World.Module<Commanders>().In(me.Info.my_area_id).MaxBy(one => one.Info.fire_power)!;
            var order = Outings.OrderOf(Fleets.Strongest(other), home);
            me.World.Module<MarchOrders>().Handle(other, new send_team_atk_city { atk_info = order });
            return (home, other);
        });
        // The start has to be awaited first: BattleId is 0 before the attack as well as after it,
        // so waiting for the end alone would succeed at once.
        SkipUntil(_ => city.BattleId > 0, "the attack");
        Driver.WaitUntil(() => Battle.Instance is { IsShown: true, allRigList.Count: > 0 }, "the battle's screen");
        if (!isWatched)
        {
            // Closing the screen during the battle is what makes the attack count as not watched.
            Battle.Instance!.closeWin();
        }

        SkipUntil(_ => city.BattleId == 0, "its end");
        Driver.Run(2);
        return robber;
    }
}
