/*
 * Checks rules and texts that need no server, only a stage, the main node and the shipped tables.
 * The constructor puts a player with known values into the shared state, and the tests change what
 * they need, call a rule and compare its answer or the tip it shows. Since language, player and
 * cached data are static, Dispose puts the language back and clears the cache after each test.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Rules that many windows ask, on the world as it ships.</summary>
public sealed class RuleTests : IDisposable
{
    private readonly StageDriver driver;

    /// <summary>
    /// The main node is begun on the stage before any rule is asked, because some of them show a
    /// tip. The values of the player are what the expected results rest on, such as the league
    /// 100007 and the 60 wanted points.
    /// </summary>
    public RuleTests()
    {
        Common.languageKey = LanguageKey.en;
        driver = new StageDriver(Game.MakeStage(new Desktop()));
        Main.Begin(driver.Stage);
        Common.userVo = new()
        {
            server_language = "en", wanted_num = 60, fire_power = 499, short_guild_info = new() { guild_id = 100_007 },
        };
    }

    /// <summary>
    /// The main node goes before the stage that carries it.
    /// </summary>
    public void Dispose()
    {
        Common.languageKey = LanguageKey.en;
        Main.Instance.Node.DestroyNow();
        Data.clearCache();
        driver.Dispose();
    }

    [Theory]
    [InlineData(LanguageKey.en, "8,400", "200K", "123.5K", "7.5")]
    [InlineData(LanguageKey.ru, "8\u00A0400", "200K", "123,5K", "7,5")]
    public void Digits_are_parted_as_the_language_does(string language, string whole, string round, string great, string share)
    {
        Common.languageKey = language;

        // Short figures keep one decimal and round it, so 123,456 becomes 123.5K, while 200,000
        // loses the empty decimal. Russian parts thousands with a no-break space and decimals with
        // a comma, also in a formatted text.
        Assert.Equal(
            [whole, round, great, share],
            [Figures.Whole(8400), Figures.Short(200_000), Figures.Short(123_456), IncClass.stringFormat("{0}", 7.5f)]);
    }

    [Theory]
    [InlineData(AreaSort.Exile, AreaSort.Exile, true, true)]
    [InlineData(AreaSort.Exile, AreaSort.Fight, false, true)]
    [InlineData(AreaSort.Safe, AreaSort.Danger, true, false)]
    [InlineData(AreaSort.Safe, AreaSort.Safe, true, true)]
    [InlineData(AreaSort.Fight, AreaSort.Danger, true, true)]
    public void Ways_and_wars_depend_on_both_systems(int from, int to, bool hasWay, bool isWarAllowed)
    {
        // The two answers are independent: from exile to a fighting system there is no way, yet
        // war is allowed.
        var (start, end) = (AreaOf(from), AreaOf(to));

        Assert.Equal(hasWay, IncClass.checkisAllowChooseRoad(start, end));
        Assert.Equal(isWarAllowed, IncClass.checkIsAllowWar(start, end));
        // The refusal must be on screen exactly when war is refused. A way that is refused must
        // not show it.
        Assert.Equal(!isWarAllowed, driver.Texts().Contains(IncClass.Inter(Say.NoAttackAcrossSafeBorder)));
    }

    [Fact]
    public void Neighbours_are_joined_by_a_route_either_way()
    {
        var route = planet_line_config.GetList()[0];

        // The table holds a route in one direction, and the rule has to find it from both ends. An
        // area also counts as near to itself, whatever its number.
        Assert.True(IncClass.checkIsNearArea(route.FromAreaId, route.ToAreaId));
        Assert.True(IncClass.checkIsNearArea(route.ToAreaId, route.FromAreaId));
        Assert.True(IncClass.checkIsNearArea(999, 999));
        Assert.False(IncClass.checkIsNearArea(route.FromAreaId, 999));
    }

    /// <summary>The player is in league 100007 and wanted at the second level.</summary>
    [Theory]
    [InlineData(true, 100_007, 0, 3, false)]
    [InlineData(true, 100_008, 5, 3, true)]
    [InlineData(false, 100_008, 0, 2, true)]
    [InlineData(false, 100_008, 0, 3, false)]
    [InlineData(false, 100_008, 5, 2, false)]
    public void A_stargate_stops_other_leagues_and_the_wanted(bool isClosed, long league, int liftedFor, sbyte limit, bool isStopped) =>
        Assert.Equal(isStopped, IncClass.checkGateIsNoPass(new proto_map_info
        {
            is_no_pass = isClosed, short_guild_info = new() { guild_id = league }, last_red_pass_time = liftedFor, limit_red_list = [limit],
        }));

    [Fact]
    public void A_post_without_a_right_names_those_that_have_it()
    {
        const int Member = 1, Head = 3, Rename = 10, Unknown = 19;

        // The text lists the posts with a comma after each, so this expects the head to be the
        // only one with the right.
        var refusal = IncClass.Inter(Say.OnlyThesePosts, $"{guild_post_config.GetObj(Head).Name},");
        Assert.True(IncClass.checkLeaguePower(Head, Rename, isTip: true));
        // Asked without a tip first, since a refusal on screen would stay and spoil the check that
        // nothing was said.
        Assert.False(IncClass.checkLeaguePower(Member, Rename, isTip: false));
        Assert.DoesNotContain(refusal, driver.Texts());

        Assert.False(IncClass.checkLeaguePower(Member, Rename, isTip: true));
        Assert.Contains(refusal, driver.Texts());
        // A right that the head doesn't have either is refused, so his post alone doesn't open
        // everything.
        Assert.False(IncClass.checkLeaguePower(Head, Unknown, isTip: false));
    }

    [Fact]
    public void Names_follow_the_language_of_their_owner()
    {
        // The player's language is en. An owner with the same language is shown by user_name, one
        // with another by user_nickname.
        var own = new proto_short_user_name { is_no_key = true, user_name = "Орла", user_nickname = "Orla", server_language = "en" };
        Assert.Equal("Орла", IncClass.getUserName(own));
        own.server_language = "ru";
        Assert.Equal("Orla", IncClass.getUserName(own));
        Assert.Equal("Rey", IncClass.getUserOrGuildName(new() { is_no_key = true, name = "Rey", nickname_info = "?" }));

        var planet = planet_config.GetList().First(row => row.Map_Sort_Id == MapItemSort.Planet);
        var onMap = new proto_map_info
        {
            sort_id = MapItemSort.Planet, id = planet.Id, map_area_id = planet.Map_Area_Id, short_user_name = own, res_id = 201,
        };
        // A planet is called by its area and its own name, even though this one carries an owner
        // and a res_id.
        Assert.Equal($"{map_area_config.GetObj(planet.Map_Area_Id).Name}-{planet.Name}", IncClass.getMapResName(onMap));
    }

    /// <summary>
    /// A cell is 200 wide and places are rounded up: 200 / 200 gives 1, while 200.5 / 200 is just
    /// over 1 and gives 2.
    /// </summary>
    [Theory]
    [InlineData(0f, 0)]
    [InlineData(200f, 1)]
    [InlineData(200.5f, 2)]
    public void Players_read_places_in_cells(float place, int cell) => Assert.Equal(cell, IncClass.showMapLocationX(place));

    /// <summary>
    /// Raising the third argument from 2.5 to 3 changes nothing, so its limit lies at 2.5 or below.
    /// </summary>
    [Fact]
    public void Hits_beyond_the_best_add_no_power() =>
        Assert.Equal(IncClass.getFirePower(100, 500, 2.5f, 0.3f, 400), IncClass.getFirePower(100, 500, 3, 0.3f, 400));

    /// <summary>
    /// Any system of the sort will do, so the first is taken. A sort without one makes First throw.
    /// </summary>
    private static int AreaOf(int sort) => map_area_config.GetList().First(row => row.Area_Sort == sort).Id;
}
