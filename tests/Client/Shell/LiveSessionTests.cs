/*
 * Pushes messages from the server to a client in the game and checks what it makes of them: its
 * data in Common and Data, and what the overlay shows. Push sends the message through the world
 * and runs the client long enough to take it in, so a test can check the result on the next line.
 * The small makers at the end fill in just the fields that matter for goods, things on the map and
 * speakers in the chat.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What the server tells while the player is in the game.</summary>
public sealed class LiveSessionTests : IDisposable
{
    private const string Overlay = "Main/SysWin";
    private const string ChatLine = $"{Overlay}/AnchorBottomLeft/chatBt/chatTxt";

    private readonly GameDriver driver = GameDriver.InGame();

    /// <summary>
    /// xUnit runs the constructor before each test case, so the overlay whose controls the tests
    /// look up is open from the start.
    /// </summary>
    public LiveSessionTests() => driver.OpenWindow(WinName.SysWin);

    public void Dispose() => driver.Dispose();

    /// <summary>
    /// The amount is updated in every row, but the gain is shown only if it is positive and its
    /// reason is not quiet for these goods. Reason 13, for instance, is quiet for metal and not for
    /// guild_honor.
    /// </summary>
    [Theory]
    [InlineData(2, "money", 150, true)]
    [InlineData(5, "money", 150, false)]
    [InlineData(2, "money", -150, false)]
    [InlineData(13, "metal", 150, false)]
    [InlineData(13, "guild_honor", 150, true)]
    public void Gains_fly_in_unless_the_reason_is_a_quiet_one(int reason, string key, int change, bool isSeen)
    {
        var value = typeof(proto_user_info).GetProperty(key)!;
        // The message carries the new total and not the difference, so the change is added to the
        // present amount first. The key is also the name of the property.
        var now = (int)value.GetValue(Common.userVo)! + change;

        Push(new recv_ref_user_info { log_type = reason, ref_list = [new() { key = key, value = $"{now}" }] });

        Assert.Equal(now, value.GetValue(Common.userVo));
        Assert.Equal(isSeen, driver.Get($"{Overlay}/AnchorCenter/tipsGoodsList").Children.Count > 0);
    }

    [Fact]
    public void Entries_of_the_same_goods_are_kept_apart()
    {
        Push(new recv_get_bag_list { goods_list = [Entry(1, 5), Entry(2, 8)] });

        // Both entries hold the same goods and differ by their number alone. Entry 2 rises to 9,
        // and entry 1 disappears because its amount is 0.
        Push(new recv_ref_user_bag { goods_list = [Entry(2, 9), Entry(1, 0)] });

        Assert.Equal([(2L, 9)], Data.userBagGoodsVos.Select(entry => (entry.user_bag_id, entry.num)));
    }

    /// <summary>
    /// The number wins where it is known; otherwise the goods decide. In the first row all numbers
    /// are 0, so goods 20 picks the second entry, which goes from 8 to 9. In the second row number
    /// 3 matches neither 1 nor 2, so goods 13 picks the first, which goes from 5 to 9.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0, 20, "13x5 20x9")]
    [InlineData(1, 2, 3, 13, "13x9 20x8")]
    public void A_change_without_a_known_number_finds_its_entry_by_the_goods(long first, long second, long number, short goods, string bag)
    {
        Push(new recv_get_bag_list { goods_list = [Entry(first, 5), Entry(second, 8, 20)] });

        Push(new recv_ref_user_bag { goods_list = [Entry(number, 9, goods)] });

        Assert.Equal(bag, string.Join(' ', Data.userBagGoodsVos.Select(entry => $"{entry.goods_id}x{entry.num}")));
    }

    [Fact]
    public void A_bad_line_of_the_chat_does_not_take_the_others_with_it()
    {
        // Player 66 is on the blacklist, so the last line pushed below must not appear.
        Common.myBlackVos.Add(66);
        // The second line names a notice whose text has a gap to fill but brings nothing to fill
        // it with. It must neither stop the others nor vanish: the overlay ends up showing the
        // system as speaker.
        Push(new recv_world_chat
        {
            content_list =
            [
                new() { content = "Go to <ls>[1,40,7]<le> now", user_id = 5, user_info = Somebody("Rey [url=x]") },
                new() { notice_id = notice_config.GetList().First(row => row.Info.Contains("{0}")).Id },
                new() { content = "Listen to me", user_id = 66, user_info = Somebody("Pest") },
            ],
        });
        Assert.Contains(IncClass.Inter(Say.SystemSpeaker), driver.Text(ChatLine));

        Push(new recv_world_chat
        {
            content_list = [new() { content = "Go to <ls>[1,40,7]<le> now", user_id = 5, user_info = Somebody("Rey [url=x]") }],
        });
        // The place [1,40,7] is area 1 at 40,7. It is cut out of the sentence, which leaves two
        // spaces, and added at the end in colour with the area's name.
        Assert.EndsWith($"Go to  now[FFD33C]{map_area_config.GetObj(1).Name}(40,7)[-]", driver.Text(ChatLine));
        // Markup in a player's name must not reach the label, where it would become a link.
        Assert.DoesNotContain("[url", driver.Text(ChatLine));

        // Nobody else may get a word in.
        driver.Server.Do(world => Common.myBlackVos.AddRange(world.Commanders.Select(commander => commander.Id)));
        driver.Run(301);
        Assert.Equal("", driver.Text(ChatLine));
    }

    /// <summary>
    /// Number 5 belongs to both a fleet and a city, so the number alone does not identify a thing.
    /// The halted fleet replaces the marching one and leaves the city alone, 6 is added and hidden
    /// again, and 7 is dropped for lying in another area.
    /// </summary>
    [Fact]
    public void A_fleet_that_stops_stays_the_same_fleet()
    {
        var area = Common.mapAreaId;
        Push(new recv_map_ui_get_city_list { map_area_id = area, map_list = [Thing(5, MapItemSort.ArmyTeam), Thing(5, MapItemSort.City)] });

        Push(new recv_ref_map_data_list
        {
            map_area_id = area,
            map_list = [Thing(5, MapItemSort.StandArmy), Thing(6, MapItemSort.NPC), Thing(7, MapItemSort.NPC, area + 1)],
        });
        Push(new recv_ref_hide { hide_list = [new() { id = 6, sort_id = MapItemSort.NPC }] });

        Assert.Equal([MapItemSort.City, MapItemSort.StandArmy], Common.mapDataVo!.map_list.Select(item => item.sort_id));
    }

    [Fact]
    public void A_feature_opens_and_its_button_lights_up()
    {
        var row = unlock_fun_config.GetList().First(row => row is { WinName: WinName.SysWin, ShowType: 1 });
        var button = driver.Get($"{Overlay}/{row.ControlName}");
        // An entry without a state has state 0, which switches the button off first, so that its
        // lighting up below is a real change.
        Push(new recv_ref_fun_list { fun_list = [new() { fun_id = (short)row.FunId }] });
        Assert.False(button.Active);

        Push(new recv_ref_fun_list { fun_list = [new() { fun_id = (short)row.FunId, state = 1 }] });

        Assert.True(button.Active);
    }

    [Fact]
    public void The_clock_runs_between_two_heartbeats()
    {
        var before = Common.userVo.system_time;
        driver.Run(20);
        // A second of leeway either way, as the client counts on by itself between the server's
        // messages.
        Assert.InRange(Common.userVo.system_time, before + 19, before + 21);

        driver.Server.Advance(Calendar.Hour);
        // Moves the server's clock alone. Fifteen seconds are enough for a heartbeat to bring the
        // new time to the client.
        driver.Run(15);
        Assert.True(Common.userVo.system_time > before + Calendar.Hour);
    }

    /// <summary>
    /// The first link opens the galaxy and closes the tip, the second closes the tip without
    /// opening the galaxy, and the third, of an unknown kind, leaves the tip where it is.
    /// </summary>
    [Theory]
    [InlineData("1|8|801", true, false)]
    [InlineData("1|5|77", false, false)]
    [InlineData("2|8|801", false, true)]
    public void Only_a_link_to_a_known_kind_of_place_leads_there(string link, bool showsGalaxy, bool stays)
    {
        IncClass.tipWin($"[url={link}]{string.Join(' ', Enumerable.Repeat("Somewhere", 12))}[/url]");
        driver.Run(0.5);

        driver.Click("Main/TipWin/infoListBox/infoListGridBox/tipInfo");
        driver.Run(0.5);

        Assert.Equal((showsGalaxy, stays), (CivilizationMapWin.Instance is not null, Windows.IsOpen(nameof(TipWin))));
    }

    private static proto_goods_info Entry(long id, int num, short goods = 13) =>
        new() { user_bag_id = id, goods_sort_id = GoodsSort.Item, goods_id = goods, num = num };

    /// <summary>
    /// Area 0 stands for the area the player is looking at.
    /// </summary>
    private static proto_map_info Thing(long id, short sort, int area = 0) =>
        new() { id = id, sort_id = sort, map_area_id = area == 0 ? Common.mapAreaId : area };

    private static proto_chat_user_info Somebody(string name) =>
        new() { short_user_info = new() { short_user_name = new() { user_name = name, server_language = Common.userVo.server_language } } };

    private void Push<T>(T message)
        where T : class, IMessage
    {
        driver.Server.Do(world => world.Push(message));
        driver.Run(0.4);
    }
}
