/*
 * Plays team raids through the hall, the room, the battle and the result window, as host, as
 * member and as somebody who leaves or loses the line. Other members are commanders that the
 * server moves, or a second client that talks to the server without windows. Time is the main
 * tool: Run lets client and server go on together, while Advance moves the server far ahead so
 * that fights end and invitations fall due. The private helpers at the end provide friends, calls
 * and revived teammates.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class TeamRaidTests() : RaidErrand(WinName.RaidRoomWin)
{
    private const string Tools = "Main/Battle/BattleWin/TopLeft/raidToolBox/openBox/moveBox";
    private const string Pushes = "Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList";

    /// <summary>
    /// A free seat has a row too, but no user, so rows alone would count too many.
    /// </summary>
    private int Members => Rows<RaidSeat>().Count(seat => seat.roomUserVo is not null);

    [Fact]
    public void A_host_locks_invites_kicks_and_leads_an_invasion_to_its_reward_and_the_shop()
    {
        MakeRoom(RaidKind.Invasion);
        // The lock keeps commanders from joining while the host is alone. Starting is refused with
        // a tip, yet the button stays enabled, so the refusal comes from the click.
        Click("AnchorCenter/lockRoomBt", "AnchorCenter/startBt");
        Assert.Equal(
            (IncClass.Inter(Say.NeedsTeammate), false), (Tip, Driver.Get<Button>("Main/RaidRoomWin/AnchorCenter/startBt").Disabled));
        Click("AnchorCenter/setShipBt", "AnchorCenter/adjustBox/reconfigureBt");
        Driver.Run(0.5);
        SendFleet();
        Assert.False(Windows.IsOpen(WinName.WarWin));
        Click("AnchorCenter/adjustBox/closeBt");
        // Eight seconds would let others in if the room were open; the count of one proves that
        // the lock holds.
        Driver.Run(8);
        Assert.Equal(1, Members);

        Befriend();
        Click("AnchorCenter/inviteBt");
        Click(Rows<ItemRaidRoomWinInviteList>()[0], "inviteBt");
        Click("AnchorCenter/inviteBox/closeBt");
        Driver.WaitUntil(() => Members == 2, "the friend");
        // The invited friend is in the room but has not said he is ready, so the start is refused
        // for another reason than before.
        Click("AnchorCenter/startBt");
        Assert.Equal(IncClass.Inter(Say.NotEverybodyReady), Tip);
        Click("AnchorCenter/playerList/playerBox2/infoBox/kickOutBt");
        Assert.Equal(1, Members);

        // The second click opens the room again, and 16 seconds are enough for commanders to fill
        // all five seats. Other tests rely on the same wait.
        Click("AnchorCenter/lockRoomBt");
        Driver.Run(16);
        Assert.Equal(5, Members);
        Click("AnchorCenter/startBt");
        Driver.WaitForBattle();
        Press($"{Tools}/skillBt");
        var skill = Driver.Get("Main/RaidInvadeSkillWin").AllBelow<ItemRaidInvadeSkillWinSkillList>().First();
        Click(skill, "buyBt");
        // Buying the skill uses up all the energy, which shows that the price was taken.
        Assert.Equal("0", Driver.Text("Main/RaidInvadeSkillWin/haveEnergyNumLab"));
        Press("Main/RaidInvadeSkillWin/closeBt");
        CutLineInBattle();
        Driver.Run(2);
        Press($"{Tools}/rewardBt");
        Assert.Equal(5, Driver.Get("Main/RaidRewardWin").AllBelow<ItemRaidRewardWinPlayerList>().Count());

        Driver.WaitFor("Main/RaidEndWin/winImg", 260);
        Driver.Run(5);
        // The player had no raid money before, so his total is also what this raid brought, and
        // can be compared with the result window and the report.
        var coins = Common.userVo.raid_money;
        Assert.InRange(coins, 10, 300);
        Assert.Equal($"{coins}", Driver.Text("Main/RaidEndWin/playerBox/playerGridBox/playerList/playerBox1/raidMoneyBox/numLab"));
        Press("Main/RaidEndWin/confirmBt");
        WaitToBeBackIn(WinName.SysWin);
        Press(TeamButton);
        Assert.Equal("2", Driver.Text($"{Hall}/rewardBt/numLab"));
        OnServer(me =>
        {
            var report = me.World.Module<Reports>().Handle(me, new send_get_battle_report_list()).report_list[0];
            var own = report.user_list.Single(user => user.user_id == me.Id);
            Assert.Equal((true, coins), (own.is_win, own.goods_list.Single(goods => goods.goods_sort_id == GoodsSort.RaidMoney).num));
            // No captain may still be away once the raid is over, or the fleet could not be sent
            // again.
            Assert.Equal(0, Trips.CaptainsOut(me));
        });

        // A fixed sum makes the purchase predictable whatever the raid paid: 30 less the price of
        // 25 leaves 5.
        OnServer(me => me.Info.raid_money = 30);
        Press($"{Hall}/shopBt");
        Click(Driver.Get(Hall).AllBelow<ItemRaidTeamWinShopList>().First(row => row.dataVo.price == 25), "buyBt");
        Assert.Equal("5", Driver.Text($"{Hall}/shopBox/haveRaidMoneyNumLab"));
    }

    [Fact]
    public void Damaged_ships_count_as_whole_before_the_fleet_is_in_the_room_and_after()
    {
        // Damage is set on the server alone. The power shown while the fleet is picked must equal
        // the power shown in the room, so both have to treat damage alike.
        OnServer(me => me.Get<Hangar>().Ships.ForEach(ship => ship.Damage = 0.4f));
        OpenHall(RaidKind.Invasion);
        Press($"{Hall}/createTeamBt", $"{Hall}/createTeamBox/funBox/chooseBt", "Main/WarWin/AnchorCenter/autoRigBt");
        var power = Driver.Get<Label>("Main/WarWin/AnchorCenter/allBattlePoint").Text;
        Press("Main/WarWin/AnchorCenter/cityWarBox/cityGotoWarBt");
        Assert.Equal(power, Driver.Get<Label>("Main/RaidRoomWin/AnchorCenter/teamLeaderBox/infoBox/battlePointNumLab").Text);
    }

    [Fact]
    public void The_calendar_leads_a_host_who_has_stepped_out_back_to_his_room()
    {
        MakeRoom(RaidKind.Invasion);
        // Escape closes the window but does not give up the room, which is why the calendar can
        // lead back to it and not to the hall.
        Driver.Press(Key.Escape);
        Driver.Run(0.5);
        Confirm();
        Assert.False(Windows.IsOpen(WinName.RaidRoomWin));

        // The calendar's entries arrive from the server some time after login, so the window is
        // opened only when there are some.
        Driver.WaitUntil(() => Common.activeList.Count > 0, "the calendar", 15);
        Driver.OpenWindow<ActiveCenterWin>();
        Driver.Run(1);
        Driver.Get<Grid<ItemActiveCenterList>>("Main/ActiveCenterWin/AnchorCenter/activeCenterListBox/activeCenterGridBox/activeCenterList")
            .Choose(row => row.dataVo.type == EventKind.Invasion);
        Press("Main/ActiveCenterWin/AnchorCenter/infoBox/gotoBt");
        Assert.Equal((true, false), (Windows.IsOpen(WinName.RaidRoomWin), Windows.IsOpen(WinName.RaidTeamWin)));
    }

    [Fact]
    public void A_member_joins_from_the_hall_and_the_raid_goes_on_over_a_restart()
    {
        OpenHall(RaidKind.Invasion);
        Driver.Click(Driver.Get(Hall).AllBelow<ItemRaidTeamWinRoomList>().First().Node);
        Driver.Run(1);
        Click("AnchorCenter/setShipBt/ClickFrame/clickFrame");
        Driver.Run(0.5);
        SendFleet();
        Click("AnchorCenter/readyBt/ClickFrame/clickFrame");
        // The host is a commander here, and starts by himself once the player is ready; the player
        // only waits.
        Driver.WaitUntil(() => Battle.Instance is { IsShown: true }, "the host to start", 30);
        Driver.Run(5);

        // After the restart the team button leads straight back into the running battle, without
        // passing through the hall.
        Restart();
        Press(TeamButton);
        Driver.WaitForBattle();
        Assert.Equal(BattleType.Invade, Common.battleType);
        // The raid ends while the player is away. Its result then waits as a push message, and the
        // raid money comes by mail.
        Restart(secondsLater: 600);
        Driver.WaitUntil(() => Driver.Find($"{Pushes}/pushRaidResult") is not null, "the result", 10);
        OnServer(me => Assert.Contains(
            me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list,
            mail => mail.goods_list.Exists(goods => goods.goods_sort_id == GoodsSort.RaidMoney)));
    }

    [Fact]
    public void The_result_of_an_invasion_shows_after_a_cut_line_and_outlasts_another()
    {
        MakeRoom(RaidKind.Invasion);
        Driver.Run(16);
        Click("AnchorCenter/startBt");
        Driver.WaitForBattle();
        // The line is cut before the server moves on by 240 seconds, so the client misses the end
        // of the fight and must learn of it when it comes back.
        Driver.Server.Cut();
        Driver.Server.Advance(240);
        Driver.WaitFor("Main/RaidEndWin/winImg", 40);

        // This cut happens with the result on the screen. Ten seconds cover the return of the
        // line, and the confirm button must still be there to press.
        Driver.Server.Cut();
        Driver.Run(10);
        Press("Main/RaidEndWin/confirmBt");
        WaitToBeBackIn(WinName.SysWin);
    }

    [Fact]
    public void Who_leaves_an_invasion_finds_its_result_when_it_is_over()
    {
        MakeRoom(RaidKind.Invasion);
        Driver.Run(16);
        Click("AnchorCenter/startBt");
        Driver.WaitForBattle();
        // Closing the battle leaves only the picture of it; the raid goes on with the player's
        // fleet, and its result is announced by a push message.
        Battle.Instance!.closeWin();
        WaitToBeBackIn(WinName.SysWin);
        Assert.False(Windows.IsOpen(WinName.RaidTeamWin));

        Driver.Server.Advance(240);
        Driver.WaitUntil(() => Driver.Find($"{Pushes}/pushRaidResult") is not null, "the end");
        // A tip may lie over the message list and would catch the click.
        Windows.Close(WinName.TipWin);
        Press($"{Pushes}/pushRaidResult");
        Driver.WaitFor("Main/RaidEndWin/winImg");
        Press("Main/RaidEndWin/confirmBt");
        Assert.False(Windows.IsOpen(WinName.RaidTeamWin));
    }

    [Fact]
    public void An_invitation_waits_for_the_end_of_a_battle()
    {
        Befriend();
        // Eleven minutes and 20 seconds stop just short of the twelve minutes that WaitForCall
        // uses. The 60 seconds run in battle below go past that mark, so the invitation falls due
        // while the player is fighting.
        Driver.Server.Advance(11 * Calendar.Minute);
        Driver.Run(20);
        OnServer(me => me.World.Module<SoloRaids>().Handle(me, new send_team_atk_fb
        {
            atk_info = new() { one2 = 1, one3 = 1, hero_id_list = Fleets.Strongest(me).Captains },
        }));
        Driver.WaitForBattle();
        // Nothing may show yet; the message has to appear only after the report is closed.
        Assert.Null(Driver.Find($"{Pushes}/pushInviteRaidRoom"));
        Driver.Run(60);
        CloseReport(WinName.SysWin);
        Press($"{Pushes}/pushInviteRaidRoom");
        Confirm();
        Assert.True(Windows.IsOpen(WinName.RaidRoomWin));
    }

    [Fact]
    public void Calls_and_invitations_lead_into_a_room_unless_they_are_switched_off()
    {
        WaitForCall();
        Press($"{Pushes}/pushInviteRaidRoomWorld");
        Click(Driver.Get("Main/RaidConfirmWin").AllBelow<ItemRaidConfirmWinTeamList>().First(), "enterBt");
        Driver.Run(0.5);
        Click("AnchorCenter/closeBt");

        // This switch stops only the calls to everybody. It stays off to the end of the test, and
        // the invitation of a friend, which is another message, still gets through.
        Press(TeamButton, $"{Hall}/pushBt", $"{Hall}/pushBox/switchBox/teamBt", $"{Hall}/pushBox/closeBt", $"{Hall}/closeBt");
        WaitForCall();
        Assert.Null(Driver.Find($"{Pushes}/pushInviteRaidRoomWorld"));

        Befriend();
        WaitForCall();
        Press($"{Pushes}/pushInviteRaidRoom");
        Confirm();
        Assert.True(Windows.IsOpen(WinName.RaidRoomWin));
    }

    [Fact]
    public void A_stranger_needs_code_and_score_and_inherits_the_room()
    {
        MakeRoom(RaidKind.Invasion);
        // The room is locked and its required score raised, so that a stranger meets two hurdles,
        // one after the other.
        Click("AnchorCenter/lockRoomBt", "AnchorCenter/settingBt", "AnchorCenter/settingBox/addBt", "AnchorCenter/settingBox/closeBt");
        using var other = new SecondClient(Driver);
        var code = 0;
        // The stranger gets buildings of level 9 so that only the score stands in his way, and the
        // code is read from the server because it is drawn there.
        Driver.Server.Do(world =>
        {
            world.Module<Buildings>().Fill(world.Find(other.Info.user_id)!, 9);
            code = world.Module<Rooms>().Of(world.Find(Common.userId)!)!.Code;
        });
        int Join(int pwd)
        {
            other.Send(new send_join_room { room_id = Common.roomId, pwd = pwd });
            // Single demands exactly one answer for each request, so replies to earlier requests
            // must be gone by then. A result of 0 means that he is in.
            return other.Take<recv_join_room>().Single().result;
        }

        // The two calls run from left to right. Without the code he fails at the lock; with it he
        // gets as far as the score.
        Assert.Equal((Say.RoomLocked, Say.RoomScoreTooLow), (Join(0), Join(code)));
        Driver.Server.Do(world => world.Module<RaidHall>().FillPlayground(world.Find(other.Info.user_id)!));
        Assert.Equal(0, Join(code));
        // Being sent out weighs more than knowing the code: he stays barred until the list of
        // those kicked is cleared on the server.
        Net.send(new send_room_kick_member { room_id = Common.roomId, user_id = other.Info.user_id });
        Driver.Run(0.5);
        Assert.Equal(Say.SentOutOfRoom, Join(code));
        Driver.Server.Do(world => world.Module<Rooms>().Of(world.Find(Common.userId)!)!.Kicked.Clear());
        Assert.Equal(0, Join(code));
        // He is a plain member here, so the server refuses to let him send out the host.
        other.Send(new send_room_kick_member { room_id = Common.roomId, user_id = Common.userId });
        Assert.Equal(Say.NotPossibleNow, other.Take<recv_room_kick_member>().Single().result);

        Click("AnchorCenter/exitBt");
        Confirm();
        // The last update counts, as earlier ones still name the old host. Single also checks that
        // the room has one host only.
        Assert.Equal(other.Info.user_id, other.Take<recv_ref_room_user_info>()[^1].user_list.Single(seat => seat.is_room_host).user_id);
    }

    [Fact]
    public void A_host_who_leaves_the_game_leaves_the_start_to_a_member_who_is_there()
    {
        MakeRoom(RaidKind.Invasion);
        using var other = new SecondClient(Driver);
        OnServer(me =>
        {
            var (rooms, room) = (me.World.Module<Rooms>(), me.World.Module<Rooms>().Of(me)!);
            // Once he is seated, the two seats are swapped: the right side is read before either
            // is written, so the last member gets the host's seat and the player gets his.
            rooms.Seat(room, me.World.Find(other.Info.user_id)!);
            (room.Members[0].Seat, room.Members[^1].Seat) = (room.Members[^1].Seat, Room.HostSeat);
        });
        other.Leave();
        // The absent host still holds the room at first; after two minutes the start button has to
        // show for the player who is there.
        Driver.Server.Advance(2 * Calendar.Minute);
        Driver.Run(1);
        Assert.True(Driver.Get("Main/RaidRoomWin/AnchorCenter/startBt").IsShown);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_wreck_comes_back_for_crystals_at_once_or_for_metal_later(bool hasOrders)
    {
        MakeRoom(RaidKind.Invasion);
        Driver.Run(16);

        // The others hold out for longer than these ships, whoever they are: they come back at once.
        OnServer(me => me.Get<Hangar>().Ships.ForEach(ship =>
        {
            // The weakest rig of the same sort and fresh levels keep the kind of ship but make it
            // fall early, while the fight still has long to go.
            ship.RigId = rig_config.Of(rig_config.GetObj(ship.RigId).RigSortId, 1)!.Id;
            ship.Levels = new Ship().Levels;
        }));
        Click("AnchorCenter/startBt");
        Driver.WaitForBattle();
        Node? Waiting() =>
            Driver.Get("Main/Battle").AllBelow<ItemBattleHeroHead>().Select(head => head.Node.Find("timeBt")!)
                .FirstOrDefault(one => one.IsShown);
        // Looks once a second, for at most 200 seconds, and stops at the first wreck. The orders
        // are repeated each time because ships that fell and came back have lost theirs.
        for (var seconds = 0; seconds < 200 && Waiting() is null; seconds++)
        {
            Command();
            Driver.Run(1);
        }

        // After the cut the client builds the battle anew, so the offer to revive must come from
        // what the server tells it.
        CutLineInBattle();
        Driver.WaitUntil(() => Waiting() is not null, "the wreck to be offered again");
        var (head, crystals) = (Waiting()!.GetAbove<ItemBattleHeroHead>()!, Common.userVo.money);
        // A request that names only the battle and the ship must be refused while the wait for
        // this wreck still runs; only paying crystals shortens it.
        OnServer(me => Assert.Throws<Refusal>(() =>
            me.World.Module<Invasions>().Handle(me, new send_battle_revive { battle_id = Common.battleId, my_id = head._teamId })));
        Click(head, "timeBt");
        Confirm();
        Driver.Run(1);
        Assert.Equal((crystals - 10, false), (Common.userVo.money, head.Node.Find("timeBt")!.IsShown));

        Node? Repairable() =>
            Driver.Get("Main/Battle").AllBelow<ItemBattleHeroHead>().Select(one => one.Node.Find("repairBt")!)
                .FirstOrDefault(one => one.IsShown);
        // Taken before the wreck appears, so that metal spent without asking would show in the
        // check further down.
        var metal = Common.userVo.metal;
        for (var seconds = 0; seconds < 200 && Repairable() is null; seconds++)
        {
            // The teammates are revived each second so that the fight does not end before the
            // player's own ship can be repaired.
            OnServer(ReviveOthers);
            Command();
            Driver.Run(1);
        }

        // Nothing is paid before the player agrees, whoever steers his ships.
        Driver.Run(3);
        Assert.Equal(metal, Common.userVo.metal);
        var button = Repairable()!;
        Driver.Click(button);
        Driver.Run(0.5);
        Confirm();
        Driver.Run(1);
        Assert.False(button.IsShown);
        // The crystals are those counted before the first revival, so 10 less means that the
        // second one cost metal and no more crystals.
        Assert.Equal((crystals - 10, true), (Common.userVo.money, Common.userVo.metal < metal));

        // Again and again: a ship that comes back has no orders.
        void Command()
        {
            if (hasOrders)
            {
                // Without orders the ships steer themselves. With them, all of the player's teams
                // are sent to one point, so both cases of the test meet the same offers.
                var ships = Driver.Get("Main/Battle").AllBelow<ItemBattleHeroHead>().Select(one => one._teamId);
                Net.send(new send_battle_move_x_y
                {
                    battle_id = Common.battleId, type = BattleOrderType.Move, bid_list = [.. ships], x = 1500, y = 1500,
                });
            }
        }
    }

    [Fact]
    public void A_team_of_the_level_that_an_invasion_is_made_for_wins_it_but_has_to_fight()
    {
        var fights = new List<Fight>();
        OnServer(me =>
        {
            foreach (var raid in fb_config.OfKind(RaidKind.Invasion))
            {
                var room = RoomOfCommanders(me.World, raid, members: 5);
                // Begin returns the id of the battle, which is kept in the room and used to find
                // the fight. All the fights are collected first and then run side by side.
                fights.Add(me.World.Module<Battles>().Find(room.ToolId = me.World.Module<Invasions>().Begin(room))!);
            }
        });
        // The 300 seconds have to outlast each fight, as its outcome is read straight afterwards.
        Driver.Server.Advance(300);
        Assert.All(fights, fight =>
        {
            // The average of ones and zeros is the share of the attackers' ships that were
            // destroyed: 15 of 25 gives 0.6, which passes, and 10 of 25 gives 0.4, which fails.
            var destroyed = fight.Outcome!.Of(Side.Attackers).SelectMany(fleet => fleet.Ships).Average(ship => ship.Hull == 0 ? 1.0 : 0);
            Assert.InRange(destroyed, 0.5, 1);
            Assert.Contains(fight.Orders, order => order.Kind == OrderKind.Revive);
        });
    }

    private static void ReviveOthers(Player me)
    {
        var battles = me.World.Module<Battles>();
        // Only fleets with a user id above zero, other than the player's, are helped. If the
        // battle is already gone, the list is empty and nothing happens.
        foreach (var fleet in battles.Find(Common.battleId)?.Fleets.Where(fleet => fleet.UserId > 0 && fleet.UserId != me.Id) ?? [])
        {
            battles.Give(Common.battleId,
                new(OrderKind.Revive, fleet.UserId) { Units = [.. fleet.Ships.Where(ship => ship.Hull == 0).Select(ship => ship.UnitId)] });
        }
    }

    private void WaitForCall()
    {
        Driver.Server.Advance(12 * Calendar.Minute);

        // The client takes one message at a time, and many have piled up.
        Driver.Run(20);
    }

    /// <summary>With so many that some are there, and can fly what the player can.</summary>
    private void Befriend()
    {
        // At least five commanders of level 9 or more are found or raised for this, provided the
        // world has five, and up to 20 are taken.
        OnServer(me => CommandersFrom(me.World, 9).Take(20).ToList().ForEach(friend =>
            me.World.Module<Friends>().Handle(me, new send_add_friend { type = (sbyte)ContactList.Friends, user_id = friend.Id })));
        Driver.Run(10);
    }
}
