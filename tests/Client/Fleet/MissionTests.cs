/*
 * Plays the fleet list and the dispatch window as a player would, by clicks on node paths, and
 * checks the outcome on screen and in the server's world. A test first gets a running game, from
 * GameDriver.InGame or from Start with chosen settings, because clicks, server calls and simulated
 * time go through that driver. Several rally tests then build on CallRally, which sends the
 * player's fleet as leader and returns the id of the target city. OnServer and Driver.Server.Do
 * work on the world itself, while Common, Tip and Missions hold what the client knows, so time has
 * to run between a change on one side and a check on the other.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>A player follows fleets that are out, and rallies with the league.</summary>
public sealed class MissionTests : DispatchErrand
{
    /// <summary>
    /// Goods id of the booster that the late fleet needs. The player gets it only after the warning
    /// has shown, and it is then used from goodsBox3.
    /// </summary>
    private const int StrongestBooster = 205;

    [Fact]
    public void A_gathering_fleet_is_followed_recalled_with_its_load_and_hurried_home()
    {
        StartOnMap(GameDriver.InGame());
        // The quick recall has to be owned before the last part of the test, which spends one.
        OnServer(me => Give(me, GoodsIdEum.CallBackQuick));
        Aim(OnServer(me => Nearest(me, MapItemSort.Metal)));
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        OpenMissions();
        // One fleet is out and the label reads 3/5, so it counts captains and not fleets.
        Assert.Equal(IncClass.Inter(Say.CaptainsOut, "3/5"), Driver.Text($"{Panel}/battleListBox/warShipNumLab"));
        // The list pattern holds only for exactly one mission that is in the state Mine; a second
        // row would keep the wait going.
        Driver.WaitUntil(() => Missions is [{ dataVo.state: ArmyState.Mine }], "the fleet to gather", 60);
        // Lets some load build up, as the check that shown is above zero needs it.
        Driver.Run(10);

        // Both values are taken before the recall changes them. The label holds two numbers around
        // a slash, and the first is the load: a text of 120/900 would give 120.
        var (metal, shown) = (Common.userVo.metal, int.Parse(Missions[0].Node.Find<Engine.Label>("battleTimeLab")!.Text.Split('/')[0]));
        Click(Missions[0].Node.Find("callBackBt")!);
        Click(GameDriver.Yes);
        // The metal is credited at the recall, not at the arrival. Time passes between reading the
        // label and the recall, so a little more is allowed: with 40 shown, 40 to 50 pass.
        Assert.InRange(Common.userVo.metal - metal, shown, shown + 10);
        Assert.True(shown > 0);

        var recalls = OnServer(me => me.Count(GoodsSort.Item, GoodsIdEum.CallBackQuick));
        // The fleet is still flying home, so its row remains and can be hurried.
        Click(Missions[0].Node.Find("callBackQuickBt")!);
        Assert.Empty(Missions);
        Assert.Equal((recalls - 1, 0), OnServer(me => (me.Count(GoodsSort.Item, GoodsIdEum.CallBackQuick), Trips.CaptainsOut(me))));
        Driver.Press(Engine.Key.Escape);
        Driver.Run(1);
        Assert.True(Driver.Get("Main/SysWin/AnchorRight/battleListBt").Active);
    }

    /// <summary>Under its short list as well as beside it.</summary>
    [Theory]
    [InlineData("AnchorBottomRight/functionBox/functionList/heroBt", WinName.HeroWin)]
    [InlineData("AnchorBottomLeft/chatBt", WinName.ChatWin)]
    public void What_is_in_sight_around_the_list_does_what_it_says(string button, string window)
    {
        StartOnMap(GameDriver.InGame());
        Aim(OnServer(me => Nearest(me, MapItemSort.Metal)));
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        OpenMissions();
        Assert.Single(Missions);

        // Taken once, so that the drag and the click meet the same point of the screen.
        var place = Driver.Get($"Main/SysWin/{button}").WorldPosition;
        // A drag puts the list away but must not press the button that it touches, so neither
        // window is open afterwards.
        Driver.Drag(Vector2.Zero, place);
        Driver.Run(1);
        Assert.Equal((false, false), (Windows.IsOpen(window), Windows.IsOpen(WinName.BattleListWin)));

        // The drag has closed the list, so it is opened again for the click.
        OpenMissions();
        // One click has to do both: close the list and open the window of the button.
        Driver.ClickAt(place);
        Driver.Run(1);
        Assert.Equal((true, false), (Windows.IsOpen(window), Windows.IsOpen(WinName.BattleListWin)));
    }

    [Fact]
    public void Commanders_join_a_rally_within_seconds_and_attack_together_after_a_restart()
    {
        // Both starts share this folder, which is how the second server can take up the rally of
        // the first.
        var settings = ServerSettings.Playground with { Folder = Folder };
        Start(settings);
        var city = CallRally();
        OpenMissions();
        Click($"{Panel}/gatherBt");
        // Two commanders join in these seconds, which makes three callers with the player.
        Driver.Run(8);
        var rally = Assert.Single(Driver.Get(Panel).AllBelow<ItemBattleListWinGatherList>());
        Assert.Equal(3, CallersOf(rally).Count);

        // Worked out before the restart. need_time counts the seconds left, so at time 1000 with
        // 600 left the attack has to begin before 1600.
        var (now, latest) = (Common.userVo.system_time, Common.userVo.system_time + rally.dataVo.need_time);
        Driver.Dispose();
        // The new world begins five seconds after the last known time, so the rally still has most
        // of its time before it.
        Start(settings with { StartTime = now + 5 });
        // Looks the city up by id at each call, because the restart builds a new world and
        // BattleId stays 0 until the battle begins.
        long BattleAtCity(Player me) => me.World.Module<StarSystems>().FindCity(city)!.BattleId;
        SkipUntil(me => BattleAtCity(me) > 0, "the rally to attack");
        Assert.True(OnServer(me => me.World.Clock.Now) < latest);
        Assert.Equal(3, OnServer(me => me.World.Module<Battles>().Find(BattleAtCity(me))!
            .Fleets.Count(one => one.Fleet.Side == Side.Attackers)));
    }

    [Fact]
    public void A_second_rally_against_a_target_is_refused_before_the_fleet_is_sent()
    {
        Start(ServerSettings.Playground);
        var city = CallRally();
        // A second signal is at hand, so the refusal cannot come from the lack of one.
        OnServer(me => Give(me, GoodsIdEum.SupportItem));
        Aim(OnServer(me => me.World.Module<StarSystems>().FindCity(city)!));
        Click($"{War}/autoRigBt", $"{Trip}/supportBt", $"{War}/supportBox/supportBt");
        // The battle type is still Sigle, so the refusal came before the window turned to a rally,
        // and the window stays open.
        Assert.Equal((IncClass.Inter(Say.RallyCalledAlready), BattleType.Sigle), (Tip, Common.battleType));
        Assert.NotNull(WarWin.Instance);
    }

    [Fact]
    public void A_rally_ends_when_its_caller_leaves_the_league()
    {
        Start(ServerSettings.Playground);
        CallRally();
        // Read before the player leaves, since afterwards he has no league to ask for.
        var league = OnServer(me => me.World.Module<Leagues>().Of(me)!);
        OnServer(me =>
        {
            me.World.Module<Leagues>().Leave(me);
            return true;
        });
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the player's fleet to come home");
        // The player is no longer among the members here, which is why his own fleet is awaited
        // separately. A RallyId of 0 means that a fleet is bound to no rally.
        SkipUntil(me => me.World.Module<Leagues>().MembersOf(league).All(member => member.Get<Hangar>().Fleets
            .TrueForAll(fleet => fleet.Journey.RallyId == 0)), "the others to be free");
    }

    /// <summary>
    /// The signal comes back when something about the target bars the attack, and is lost when the
    /// leader gives up the rally himself.
    /// </summary>
    [Theory]
    [InlineData("The target jumps away", true)]
    [InlineData("The target raises a shield", true)]
    [InlineData("An agreement spares it", true)]
    [InlineData("The leader turns back", false)]
    [InlineData("The leader leaves the league", false)]
    public void Whose_rally_cannot_attack_gets_its_signal_back(string ending, bool isReturned)
    {
        Start(ServerSettings.Playground);
        var id = CallRally();
        OnServer(me =>
        {
            var (world, leagues) = (me.World, me.World.Module<Leagues>());
            var city = world.Module<StarSystems>().FindCity(id)!;
            var (own, owner) = (leagues.Of(me)!, world.Find(city.OwnerId)!);
            // The text of each case picks the action. The last case has no label of its own, so a
            // mistyped text would land there and make the leader leave.
            switch (ending)
            {
                case "The target jumps away":
                    // Moves the owner to system 2, away from system 24, where CallRally found the
                    // city.
                    world.Module<Cities>().Resettle(owner, 2);
                    break;
                case "The target raises a shield":
                    world.Module<Shields>().Protect(city, Calendar.Day);
                    break;
                case "An agreement spares it":
                    // The offer of the player's league is accepted in the same step, so the
                    // agreement holds before the rally can set out.
                    leagues.Accept(leagues.Offer(own, leagues.Of(owner)!, [LeagueAgreements.SpareCities]));
                    break;
                case "The leader turns back":
                    // Single relies on CallRally having sent exactly one fleet of the player's to
                    // a rally.
                    var fleet = me.Get<Hangar>().Fleets.Single(fleet => fleet.Journey.RallyId > 0);
                    world.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = fleet.Id });
                    break;
                default:
                    leagues.Leave(me);
                    break;
            }

            return true;
        });
        SkipUntil(me => me.Get<Hangar>().Fleets.TrueForAll(fleet => fleet.IsGuard), "the player's fleet to come home");
        // The signal returns as goods attached to a mail, so the list of mails is asked for only
        // after the fleet is home.
        Assert.Equal(isReturned, OnServer(me => me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list
            .Exists(mail => mail.goods_list.Exists(goods => goods.goods_id == GoodsIdEum.SupportItem))));
    }

    [Fact]
    public void A_rally_whose_leader_turns_back_sends_everybody_home()
    {
        Start(ServerSettings.Playground);
        CallRally();
        Driver.Run(8);
        // Counts the fleets of World.Commanders that are bound to a rally. Two is what a rally of
        // three leaves when the player is not among them.
        int CountOnTheWay(Player me) =>
            me.World.Commanders.SelectMany(commander => commander.Get<Hangar>().Fleets).Count(fleet => fleet.Journey.RallyId != 0);
        Assert.Equal(2, OnServer(CountOnTheWay));
        OpenMissions();
        // Calling the leader's fleet back ends the rally for those who joined it too, so the count
        // falls from 2 to 0.
        Click(Missions.Single().Node.Find("callBackBt")!);
        Click(GameDriver.Yes);
        Driver.Run(4);
        Assert.Equal(0, OnServer(CountOnTheWay));
    }

    [Fact]
    public void The_player_joins_the_rally_of_a_commander_and_the_list_stays_on_its_tab()
    {
        Start(ServerSettings.Playground);
        OpenMissions();
        Click($"{Panel}/gatherBt");
        // Finds the row anew at each use, so no check rests on a row from an earlier state of the
        // list. Single also demands that only one rally is listed.
        ItemBattleListWinGatherList Rally() => Driver.Get(Panel).AllBelow<ItemBattleListWinGatherList>().Single();
        Driver.Run(8);
        Click(Rally().Node.Find("enterBattleBt")!);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");
        Assert.True(Rally().IsShown);
        Assert.Contains(CallersOf(Rally()), user => user.user_id == Common.userId);
        // Who has joined this hunt cannot join it again, so the button is gone.
        Assert.False(Rally().Node.Find("enterBattleBt")!.Active);
        SkipUntil(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.Battle), "the hunt");
    }

    [Fact]
    public void In_a_league_war_a_second_fleet_joins_the_rally_against_a_city()
    {
        Start(ServerSettings.Playground);
        var city = CallRally();
        OpenMissions();
        Click($"{Panel}/gatherBt");
        // The player leads this rally already, yet may press the join button and send another
        // fleet.
        Click(Driver.Get(Panel).AllBelow<ItemBattleListWinGatherList>().Single().Node.Find("enterBattleBt")!);
        Click($"{War}/autoRigBt", $"{Trip}/mapGotoWarBt");

        long BattleAtCity(Player me) => me.World.Module<StarSystems>().FindCity(city)!.BattleId;
        SkipUntil(me => BattleAtCity(me) > 0, "the rally to attack");
        // FindFleet gives null for a fleet that is not in the player's hangar, so this counts only
        // his own: the leading one and the second.
        Assert.Equal(2,
            OnServer(me => me.World.Module<Battles>()
                .Find(BattleAtCity(me))!.Fleets.Count(one => me.Get<Hangar>().FindFleet(one.Fleet.Id) is not null)));
    }

    [Fact]
    public void A_fleet_that_would_miss_the_rally_is_offered_a_booster_first()
    {
        Start(ServerSettings.Playground);
        OpenMissions();
        Click($"{Panel}/gatherBt");
        var rally = Driver.Get(Panel).AllBelow<ItemBattleListWinGatherList>().First();
        var id = rally.dataVo.id;
        // Leaves 200 seconds of the rally, too few for the march without a booster. At time 1000
        // with 600 seconds to go, this is 1400.
        var late = Common.userVo.system_time + rally.dataVo.need_time - 200;
        SkipUntil(me => me.World.Clock.Now >= late, "most of the time to pass");
        // The skip moves the server's clock, so the client's is set to match and reckons with the
        // time really left.
        Common.userVo.system_time = OnServer(me => me.World.Clock.Now);
        // The row is found by its id, as other rallies may have come into the list during the
        // skip.
        Click(Driver.Get(Panel).AllBelow<ItemBattleListWinGatherList>().Single(row => row.dataVo.id == id).Node.Find("enterBattleBt")!);
        Click($"{War}/autoRigBt");
        Assert.True(Driver.Get($"{Trip}/supportTipBox").Active);

        OnServer(me => Give(me, StrongestBooster));
        // Sending a late fleet raises a question. Yes leads to the boosters, and once one is used
        // the warning goes.
        Click($"{Trip}/mapGotoWarBt", GameDriver.Yes, $"{War}/quickWarBox/goodsBox3/useBt");
        Assert.False(Driver.Get($"{Trip}/supportTipBox").Active);

        // It starts while the player still hesitates over the question, which goes with it.
        Click($"{Trip}/quickWarBt/ClickFrame/clickFrame", $"{War}/quickWarBox/goodsBox3/cancelBt", $"{Trip}/mapGotoWarBt");
        SkipUntil(_ => WarWin.Instance is null, "the window to close");
        Assert.Equal(IncClass.Inter(Say.RallyGone), Tip);
        Driver.Run(0.1);
        Assert.Null(Driver.Find(GameDriver.Yes));
    }

    [Fact]
    public void An_attacker_comes_into_the_open_list_and_leaves_it_when_he_turns_back()
    {
        const int WhisperGap = 24;
        Driver = GameDriver.InGame();
        // Brings the player into the system where the raider chosen below is at home.
        OnServer(me => me.World.Module<Cities>().Resettle(me, WhisperGap));
        Driver.Run(1);
        Driver.OpenWindow<BattleListWin>();
        var raider = OnServer(me =>
        {
            var (city, commander) = (me.World.Module<StarSystems>().CityOf(me)!,
                me.World.Commanders.First(one => one.Info.my_area_id == WhisperGap));
            // A shield could bar the attack, so it is taken down before the order is given.
            me.World.Module<Shields>().Drop(city);
            // The commander has no client, so his order goes straight to the module that handles
            // such requests.
            me.World.Module<MarchOrders>().Handle(commander, new send_team_atk_city
            {
                atk_info = new() { hero_id_list = Fleets.Strongest(commander).Captains, map_area_id = WhisperGap, one2 = city.Id },
            });
            return commander;
        });
        Driver.Run(0.5);
        var mission = Assert.Single(Missions);
        Assert.Equal(raider.Id, mission.dataVo.user_id);
        Assert.False(mission.Node.Find("callBackBt")!.Active);

        // The row offers no recall for a foreign fleet, so the request is sent by hand. The server
        // must refuse it, and the mission stays.
        Net.send(new send_re_call { mission_id = mission.dataVo.id });
        Driver.Run(0.5);
        Assert.Equal(IncClass.Inter(Say.TargetGone), Tip);
        Driver.Server.Do(world => world.Module<MarchOrders>().Handle(raider, new send_re_call { mission_id = mission.dataVo.id }));
        Driver.Run(0.5);
        Assert.Empty(Missions);
    }

    [Fact]
    public void A_mission_that_ends_does_not_take_the_fleet_in_a_raid_room_off_the_list()
    {
        // Sends a message to the client as the server would, and gives it time to arrive before
        // the next one follows.
        void Push<T>(T message)
            where T : IMessage
        {
            Driver.Server.Do(world => world.Find(Common.userId)!.Push(message));
            Driver.Run(0.5);
        }

        Driver = GameDriver.InGame();
        Driver.Auditor.Rests = true;
        Driver.OpenWindow<BattleListWin>();
        Driver.Run(0.5);
        // Neither mission exists in the server's world; the client knows them from this message
        // alone.
        Push(new recv_get_mission_list
        {
            mission_list = [new() { id = 1, state = ArmyState.RaidRoom },
                new() { id = 2, state = ArmyState.Move, mission_type = MissionType.Map_Res }],
        });
        // A mission with an id and no state tells the client that it has ended. Only number 2 may
        // go, although number 1 is missing from this message.
        Push(new recv_ref_mission_list { mission_list = [new() { id = 2 }] });
        Assert.Equal(1, Assert.Single(Missions).dataVo.id);
    }

    [Fact]
    public void Who_defends_a_planet_already_is_not_asked_to_join_its_defence()
    {
        Driver = GameDriver.InGame();
        Driver.Auditor.Rests = true;
        Driver.OpenWindow<BattleListWin>();
        // The player's own id among the users of the rally is what has to bring up the joined
        // label.
        OnServer(me => me.Push(new recv_get_mass_list
        {
            mass_list =
            [
                new()
                {
                    atk_guild_id = 1, tsort_id = MapItemSort.Planet,
                    guild_list = [new() { user_list = [new() { user_id = me.Id }] }],
                },
            ],
        }));
        var rally = Driver.Get(Panel).AllBelow<ItemBattleListWinGatherList>().Single();
        Assert.True(rally.Node.Find("joinedLab")!.Active);
    }

    [Fact]
    public void A_newcomer_is_told_truly_what_is_closed_and_the_panel_leaves_no_closed_buttons_behind()
    {
        // Default settings instead of Playground, so that features are still closed to the player.
        Driver = new GameDriver(settings: new());
        Driver.Enter();
        GameDriver.Main.openScene(WinName.City);
        Driver.WaitFor("Main/SysWin");
        Driver.Run(2);
        Aim(OnServer(me => Nearest(me, MapItemSort.NPC)));
        Click($"{War}/formationBt");
        // The expected name is looked up from the feature to its building in the tables, so the
        // test does not depend on the wording there.
        Assert.Contains(build_config.GetObj(unlock_fun_config.OfFeature(FunId.isOpenForamtion)!.BuildId).Name, Tip);

        Click($"{War}/closeBt");
        Driver.OpenWindow<BattleListWin>();
        Click($"{Panel}/closeBt");
        Assert.Null(BattleListWin.Instance);
        Assert.False(Driver.Get("Main/SysWin/AnchorRight/fortressBt").Active);
    }

    /// <summary>
    /// Enters the game and settles the player before StartOnMap takes over the driver. It may be
    /// called again in one test once the old driver is disposed of.
    /// </summary>
    private void Start(ServerSettings settings)
    {
        var driver = new GameDriver(settings: settings);
        driver.Enter();
        StartOnMap(driver.SettleInStarterSystem());
    }

    /// <summary>
    /// Takes the users of the attacking league only. Single throws if that league is missing from
    /// the rally or listed twice.
    /// </summary>
    private static List<proto_user_atk_info> CallersOf(ItemBattleListWinGatherList rally) =>
        rally.dataVo.guild_list.Single(league => league.short_guild_info.guild_id == rally.dataVo.atk_guild_id).user_list;

    /// <returns>The city that it is called against.</returns>
    private long CallRally()
    {
        const int WhisperGap = 24;
        // Calling a rally spends a signal, so one is given first.
        OnServer(me => Give(me, GoodsIdEum.SupportItem));
        // The target must be a city without a shield and outside the player's league. First throws
        // if the system holds none.
        var city = OnServer(me => me.World.Module<StarSystems>().Of(WhisperGap).First(thing => thing.Sort == MapItemSort.City
            && !me.World.Module<Shields>().Protects(thing) && !MapBattles.IsOfLeague(me, thing)));
        Aim(city);
        // The order matters: the fleet is filled, the window is turned to a rally, and only then
        // is the fleet sent and the question confirmed.
        Click($"{War}/autoRigBt", $"{Trip}/supportBt", $"{War}/supportBox/supportBt", $"{Trip}/mapGotoWarBt", GameDriver.Yes);
        Assert.Null(WarWin.Instance);
        // The id is returned and not the city, because it still fits after a restart.
        return city.Id;
    }
}
