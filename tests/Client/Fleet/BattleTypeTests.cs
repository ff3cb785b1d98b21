/*
 * Checks how the kind of battle shapes the dispatch window and the request that leaves it. Order
 * sets a target, runs the order that DispatchOrders makes and turns what was sent into sorted
 * words, which are compared with a table. The other tests use Open to bring up the window itself
 * and look at what it offers, refuses or keeps. The constructor records every request in the list
 * of sent ones, which Order empties before each try. Tests of fort battles call OpenFort first,
 * because the fort's limits must be known before the dispatch window opens.
 */
using System.Text.Json;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;
using static Voidrim.Client.BattleType;

namespace Voidrim.Client.Tests;

/// <summary>The dispatch window for every kind of battle, whether or not the server knows that kind.</summary>
public sealed class BattleTypeTests : DispatchErrand
{
    private const string Route = "item_id=204 map_area_id=10 team_id=7 to_map_area_id_list=[10]";

    private readonly List<(ushort Id, IRecord? Body)> sent = [];
    private readonly Opener opener = new();

    public BattleTypeTests()
    {
        Driver = GameDriver.InPlayground();
        // The table holds kinds of battle that the server does not know, so this complaint must
        // not fail the test.
        Driver.ExpectedFault = "Nobody answers";

        // The windows are told of battles that there are none of.
        Driver.Auditor.Rests = true;
        Net.Sent += (id, body) => sent.Add((id, body));
    }

    [Fact]
    public void Each_kind_of_battle_sends_its_one_request_with_its_share_of_the_choices()
    {
        (BattleType Type, short Sort, string Request)[] cases =
        [
            (SupportBegin, MapItemSort.City, $"10607 one2=11 set_index=2 {Route}"),
            (SupportBegin, MapItemSort.StarGate, $"10602 one2=11 set_index=2 {Route}"),
            (SupportBegin, MapItemSort.Boss, $"10602 one2=11 one3=3 set_index=2 {Route}"),
            (SupportBattle, MapItemSort.Planet, $"10608 one2=12 {Route}"),
            (Stand, 0, $"10611 one2=13 one3=14 {Route}"),
            (AttackLocation, 0, $"10611 one2=13 one3=14 one4=15 {Route}"),
            (March, 0, "10620 one2=15 one3=1 team_id=7"),
            (Raid, 0, "10606 one2=2 one3=4 one4=1 team_id=7"),
            (Trading, MapItemSort.Planet, $"10615 one2=11 one3=15 {Route}"),
            (Challenge, 0, "10619 one2=15 item_id=204 team_id=7"),
            (Discover, MapItemSort.SmallPlanet, $"10621 one2=11 {Route}"),
            (Story, 0, "10622 one2=15 one3=1 one4=1 team_id=7"),
            (ArenaSet, 0, "18051 type=2 one2=3"),
            (BaseBattle, 0, "10623 is_index=true one2=15 item_id=204 team_id=7"),
            (CityDef, 0, "16801"),
            (LeagueBusiness, MapItemSort.Planet, $"16409 map_goods_id=11 posi=15 {Route}"),
            (LeagueBase, 0, "10629 one2=15 item_id=204 team_id=7"),
            (Sneak, 0, "18203"),
            (RaidTeam, 0, "18651 fb_id=15"),
            (RaidTeamEdit, 0, "18652 fb_id=15 room_id=99"),
            (Sigle, MapItemSort.City, $"10601 one2=11 {Route}"),
            (Sigle, MapItemSort.Battle, $"10605 one2=24 is_garrison=true {Route}"),
            (None, MapItemSort.StandArmy, $"10603 one2=11 is_garrison=true {Route}"),
            (Event, MapItemSort.Event, $"10602 one2=11 one3=3 is_garrison=true {Route}"),
            ((BattleType)24, MapItemSort.ManorPortal, $"10602 one2=11 one3=3 is_garrison=true {Route}"),
            (Sigle, 0, ""), (Sigle, MapItemSort.Sun, ""), (Sigle, 31, ""),
        ];
        // These choices live in the client's shared state and not in the target. Their values come
        // back in the requests: a raid carries one2=2 and one3=4, the arena type=2 and one2=3, and
        // a raid room room_id=99.
        Common.raidTypeId = 2;
        Common.battleArenaType = 2;
        Common.battleArenaIntervalId = 3;
        Common.nowCHooseRaidHard = 4;
        Common.roomId = 99;
        Common.battleStoryIsHard = true;
        // Switches automatic battle on for this player. It appears as one3=1 in a march and as
        // one4=1 in a raid or story; the raid's key ends in the raid type set above.
        Array.ForEach(["MarchAutoBattle_{0}", "RaidAutoBattle_{0}_2", "StoryAutoBattle_{0}"],
            key => Driver.Stage.Preferences.Set(string.Format(key, Common.userId), 1));
        // While their windows are not registered as open, these two kinds send nothing.
        Assert.Equal(("", ""), (Order(Raid, 0), Order(RaidTeamEdit, 0)));

        // The opener stands in for both windows from here on, so the table's raid orders have a
        // window to come from.
        Windows.Opened(WinName.RaidWin, opener);
        Windows.Opened(WinName.RaidRoomWin, opener);
        // The type is compared along with the words so that a failure names its case. Rows with an
        // empty request expect that nothing is sent.
        Assert.All(cases, one => Assert.Equal((one.Type, Sorted(one.Request.Split(' '))), (one.Type, Order(one.Type, one.Sort))));
        // Must be checked before the next order, since the opener never goes back to being open.
        // With automatic battle on, the raid window stays.
        Assert.False(opener.IsClosed);

        // With automatic battle off, the same raid order closes the window it came from.
        Driver.Stage.Preferences.Set($"RaidAutoBattle_{Common.userId}_2", 0);
        Order(Raid, 0);
        Assert.True(opener.IsClosed);

        // The register of windows outlives the game.
        Windows.Closed(WinName.RaidWin, opener);
        Windows.Closed(WinName.RaidRoomWin, opener);
    }

    [Theory]
    [InlineData(Stand, 0, "map count outside")]
    [InlineData(Trading, MapItemSort.Planet, "map count")]
    [InlineData(Discover, MapItemSort.SmallPlanet, "map count outside")]
    [InlineData(FortressEvent, MapItemSort.FortressEvent, "map count")]
    [InlineData(March, 0, "wrecks")]
    [InlineData(Story, 0, "wrecks")]
    [InlineData(Challenge, 0, "wrecks")]
    [InlineData(LeagueBase, 0, "count")]
    [InlineData(RaidTeam, 0, "count")]
    public void The_window_offers_what_the_kind_of_battle_allows(BattleType type, short sort, string offered)
    {
        Open(type, sort);
        (string Name, bool IsSo)[] offers =
        [
            ("map", Driver.Get(Trip).Active), ("count", Driver.Get($"{War}/warNumLab").Active),
            ("outside", !Driver.Get<Engine.Button>($"{War}/outsideTeamBt").Disabled), ("wrecks", !Ships.Exists(row => row.Ship.is_kill)),
        ];
        // The words come out in the order of the array above, so the expected text must keep that
        // order too.
        Assert.Equal(offered, string.Join(' ', offers.Where(offer => offer.IsSo).Select(offer => offer.Name)));
        // A march asks for its captains with a request of its own.
        Assert.Contains(sent, request => request.Id == (type == March ? send_team_expedition_hero_list.Id : send_team_hero_list.Id));
    }

    [Theory]
    [InlineData(Sneak, true)]
    [InlineData(Story, false)]
    [InlineData(Challenge, false)]
    [InlineData(ArenaSet, false)]
    [InlineData(RaidTeam, false)]
    public void A_power_that_nobody_tells_is_unknown_in_a_wormhole_and_left_out_elsewhere(BattleType type, bool isSecret)
    {
        Open(type, 0);
        Assert.Equal(isSecret, Driver.Get($"{War}/cityWarBox/targetPowerLab").IsShown);
        // The zero power must not be written anywhere in the window for the other kinds, not even
        // outside its label.
        Assert.Equal(isSecret, Driver.Texts(War).Contains(Figures.EnemyPower(0)));
    }

    [Theory]
    [InlineData(Event, MapItemSort.Event, 5, Say.FleetNeedsPower, 900_000)]
    [InlineData(LeagueBusiness, MapItemSort.Planet, 5, Say.FleetNeedsPower, 900_000)]
    [InlineData(BaseBattle, 0, 1, Say.FortFleetTooStrong, 100)]
    [InlineData(Sigle, MapItemSort.Planet, 5, Say.AskStartRallyHere)]
    [InlineData(FortressEvent, MapItemSort.FortressEvent, 4, Say.FiveShips)]
    [InlineData(RaidTeam, 0, 4, Say.FiveShips)]
    [InlineData(Sneak, 0, 0, Say.ChooseCaptain)]
    public void A_fleet_that_does_not_suit_the_battle_is_told_why_and_stays(BattleType type, short sort, int ships, int text, int limit = 0)
    {
        // In a fort battle the limit is the most power allowed, so the fort must hold it first.
        // Elsewhere it is only the number expected in the message.
        if (type == BaseBattle)
        {
            OpenFort(power: limit);
        }

        // Each case gets the same league and least power, so one kind's refusal also shows that it
        // heeds the right rule.
        Open(type, sort, league: 1, leastPower: 900_000);
        Driver.Get($"{War}/supportBox").Active = false;
        // Four ships are one short of the five that two kinds demand, and none leaves no captain
        // chosen. The list is fixed before the first click, because clicks may change the rows.
        Ships.Where(row => row.CanGo).Take(ships).ToList().ForEach(Click);
        // A target with a sort is sent off from the trip's box, one without from the city's.
        Click(sort > 0 ? $"{Trip}/mapGotoWarBt" : $"{War}/cityWarBox/cityGotoWarBt");
        Assert.Contains(IncClass.Inter(text, Figures.Whole(limit)), Driver.Texts());
        // The window is still there, so the fleet has not left.
        Assert.NotNull(WarWin.Instance);
    }

    [Fact]
    public void A_fort_locks_the_ships_of_other_ranks()
    {
        OpenFort(power: 100);
        Open(BaseBattle, 0);
        // Unlocked ships must lead the list, and have just the ranks 4 and 5 that OpenFort allows;
        // a locked row ends the count.
        Assert.Equal([4, 5], Ships.TakeWhile(row => !row._isLock).Select(row => (int)row.Ship.rig_rank).Distinct().Order());
        // Passes over locked rows that hold no ship of the player's.
        Click(Ships.First(row => row._isLock && row._userRigId > 0));
        Assert.Contains(IncClass.Inter(Say.OnlyShipsOfStars, RankLimits.Show(4, 5)), Driver.Texts());
    }

    [Fact]
    public void News_from_the_dock_changes_no_ship_in_the_list_of_an_expedition()
    {
        Open(March, 0);
        // Puts ships into the fleet first, so that the rows have a state which the news could
        // spoil.
        Click($"{War}/autoRigBt");
        // Copies the values into tuples, so that the earlier list does not change along with the
        // rows.
        List<(long, int, int, bool)> Listed() => Ships.ConvertAll(row => (row._id, row._state, row.Ship.now_hp, row._isRepair));
        var before = Listed();
        Driver.Server.Do(world => world.Module<RepairDock>().Update(world.Find(Common.userId)!));
        Driver.Run(0.5);
        Assert.Equal(before, Listed());
    }

    [Fact]
    public void A_target_that_was_out_of_reach_does_not_shape_the_next_window()
    {
        var exile = map_area_config.GetList().First(row => row.IsExile).Id;
        WarWin.Open(new(Sigle, new() { sort_id = MapItemSort.City, map_area_id = exile }, "Outlaw"));
        // The exile's area is out of reach, so no window may come up, though a target was already
        // handed over.
        Assert.Null(WarWin.Instance);
        WarWin.Open(new(Story) { Subject = 101 });
        Driver.Run(0.2);
        // A story is sent off from the city's box; a trace of the earlier map target would show
        // here.
        Assert.True(Driver.Get($"{War}/cityWarBox").Active);
    }

    /// <summary>
    /// Makes the comparison independent of the order in which a record declares its fields.
    /// </summary>
    private static string Sorted(IEnumerable<string> words) => string.Join(' ', words.Order());

    /// <summary>What is set in a request and in the records within it.</summary>
    private static IEnumerable<string> FieldsOf(JsonElement record) => record.EnumerateObject().SelectMany(field =>
        field.Value.ValueKind == JsonValueKind.Object ? FieldsOf(field.Value)
        : field.Value.GetRawText() is not ("0" or "false" or "[]") and var value ? [$"{field.Name}={value}"] : []);

    /// <summary>
    /// The target lies in the player's own area, so distance never keeps the window shut.
    /// </summary>
    private void Open(BattleType type, short sort, long league = 0, int leastPower = 0)
    {
        const int TeamRaid = 11;
        var thing = new proto_map_info
        {
            sort_id = sort, map_area_id = Common.userVo.my_area_id, short_guild_info = new() { guild_id = league },
        };
        // Only a team raid needs a real subject here; the other kinds get 0.
        WarWin.Open(new(type, thing, "") { Subject = type == RaidTeam ? TeamRaid : 0, LeastPower = leastPower });
        Driver.WaitFor("Main/WarWin");
        Driver.Run(1);
    }

    /// <returns>The request without captains and formation, which every one carries; empty if none is sent.</returns>
    private string Order(BattleType type, short sort)
    {
        // Checked in every request, then taken out, so that the table need not repeat them.
        string[] always = ["hero_id_list=[5,6]", "formation_id=3"];
        // The numbers show where a value came from: one2=12 is the mission, one2=13 with one3=14
        // the place, and one2=24 the battle.
        Common.SetTarget(new(type, new() { id = 11, sort_id = sort, map_area_id = 10 }, "")
        {
            MissionId = 12, Place = new(13, 14), Subject = 15, BattleId = 24, MinePosition = 3,
        });
        // Drops whatever earlier steps have sent, so that only this order's request is counted.
        sent.Clear();
        // Make only returns the action; the brackets at the end run it.
        DispatchOrders.Make(new()
        {
            hero_id_list = [5, 6], formation_id = 3, item_id = 204, map_area_id = 10, to_map_area_id_list = [10], team_id = 7,
            set_index = 2, is_garrison = true,
        })();
        if (sent.Count == 0)
        {
            return "";
        }

        // Fails if the order sends more than one request.
        var (id, body) = Assert.Single(sent);
        // Typed as object, the body is written by its actual type, and IncludeFields is needed for
        // values held in fields and not in properties.
        var fields = FieldsOf(JsonSerializer.SerializeToElement<object>(body!, new JsonSerializerOptions { IncludeFields = true }))
            .ToList();
        Assert.All(always, field => Assert.Contains(field, fields));
        return Sorted(fields.Except(always).Append($"{id}"));
    }

    private void OpenFort(int power)
    {
        // The window must be open before the news is pushed, so that it is there to receive the
        // limits.
        Driver.OpenWindow<BaseBattleWin>();
        Driver.Server.Do(world =>
        {
            world.Push(new recv_get_battle_fort_list { min_rank = 4, max_rank = 5 });
            world.Push(new recv_get_battle_fort_power { max_power = power });
        });
        Driver.Run(0.2);
        BaseBattleWin.Instance!.CancelAll();
    }

    /// <summary>A window that lies below the dispatch window.</summary>
    private sealed class Opener : IClosable
    {
        public bool IsClosed { get; private set; }

        /// <summary>
        /// Only notes the call, which is how the test sees that an order closed its opener.
        /// </summary>
        public void closeWin() => IsClosed = true;
    }
}
