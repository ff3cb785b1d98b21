/*
 * Tests the game rules that table classes work out from their rows, such as goals, prices,
 * permissions, neighbours and sources of goods. Each test writes the few rows and texts it needs
 * through Given, then asks the row class for the result. Those tables are static, so Dispose has
 * them reloaded after each test.
 */
using Xunit;

namespace Voidrim.Tables.Tests;

public sealed class RuleTests : IDisposable
{
    /// <summary>
    /// Taken by an initializer, hence before the constructor replaces the source.
    /// </summary>
    private readonly TableSource before = TableSource.Current;

    // What a goal that cannot be filled writes into the log is of no use here.
    public RuleTests() => TableSource.Current = new TableSource { Log = _ => { } };

    public void Dispose()
    {
        // The former source comes back first, so that the reload in TakeBack already works with
        // it.
        TableSource.Current = before;
        Given.TakeBack();
    }

    /// <summary>
    /// Sort 1 looks up a building sort, and target 0 means any. Sort 7 goes from rig 9 through its
    /// RigSortId to the name of sort 2, and 29 writes the number as a level. The other cases keep
    /// both placeholders, among them sort 1 with only 1 needed.
    /// </summary>
    [Theory]
    [InlineData(1, 4, 3, "yard 3")]
    [InlineData(1, 4, 1, "{0} {1}")]
    [InlineData(1, 0, 3, "any 3")]
    [InlineData(7, 9, 2, "Kestrel 2")]
    [InlineData(29, 5, 7, "guns Lv.7")]
    [InlineData(4, 8, 7, "{0} {1}")]
    [InlineData(99, 8, 7, "{0} {1}")]
    public void A_goal_names_its_target_and_stays_unfilled_when_values_are_missing(int taskSort, int target, int needed, string goal)
    {
        Given.Rows("task_config", "Id=1");
        Given.Rows("build_sort_config", "Id=4");
        Given.Rows("rig_config", "Id=9 RigSortId=2");
        Given.Rows("rig_sort_config", "Id=1", "Id=2");
        Given.Rows("equip_type_config", "Id=5");
        Given.Texts(
            ("task_config_strinfo_1", "{0} {1}"),
            ("build_sort_config_name_4", "yard"),
            ("rig_sort_config_strname_2", "Kestrel"),
            ("equip_type_config_name_5", "guns"),
            ("language_config_info_1525", "any"));
        Assert.Equal(goal, task_config.GetObj(1).Goal(taskSort, target, needed));
    }

    /// <summary>
    /// Build 3 leads to sort 4 and so to "yard", and 5 is the BuildLv. The 1 in "age 1" is part of
    /// text 6360, not a number filled in. Null means that there is nothing to tell.
    /// </summary>
    [Theory]
    [InlineData("ShowType=2 BuildId=3 BuildLv=5", 0, "yard 5")]
    [InlineData("ShowType=1 BuildId=3 BuildLv=5", 0, null)]
    [InlineData("ShowType=2 BuildId=3 BuildLv=5", 3, null)]
    [InlineData("ShowType=2 BuildId=3 BuildLv=5 CivilizationLvArr=3,1,2", 2, "age 1")]
    [InlineData("ShowType=2 BuildId=3 BuildLv=5 CivilizationShowType=2", 0, null)]
    public void A_closed_feature_tells_what_it_needs(string feature, int showType, string? requirement)
    {
        Given.Rows("unlock_fun_config", $"Id=7 FunId=7 {feature}");
        Given.Rows("build_config", "Id=3 BuildSortId=4");
        Given.Rows("build_sort_config", "Id=4");
        Given.Texts(
            ("build_sort_config_name_4", "yard"),
            ("language_config_info_6336", "{0} {1}"),
            ("language_config_info_6387", "{0}"),
            ("language_config_info_6360", "age 1"));
        Assert.Equal(requirement, unlock_fun_config.OfFeature(7)!.Requirement(showType));
    }

    [Fact]
    public void A_post_has_the_permissions_of_its_columns_and_the_seats_of_the_leagues_level()
    {
        Given.Rows("guild_post_config", "Id=1", "Id=3 Crown=1 Agreement=1", "Id=4 Agreement=1 EffInfo=1,2|5,4|5,9");
        Given.Texts(("guild_post_config_name_3", "Head"), ("guild_post_config_name_4", "General"));
        // Crown grants permission 1 and Agreement 18.
        Assert.Equal([1, 18], Enumerable.Range(0, 20).Where(guild_post_config.GetObj(3).Allows));
        // The unknown post 77 gives the first row, which grants nothing, so a wrong id must not
        // open anything.
        Assert.False(guild_post_config.GetObj(77).Allows(18));
        Assert.Equal("Head,General,", guild_post_config.NamesAllowed(18));
        // EffInfo holds pairs of level and seats. For level 5 the first of two pairs counts,
        // giving 4; level 2 has no pair and gives null instead of the seats of level 1.
        Assert.Equal((4, null), (guild_post_config.GetObj(4).SeatsAt(5), guild_post_config.GetObj(4).SeatsAt(2)));
    }

    /// <summary>
    /// 2.5 becomes 2 and 3.5 becomes 4. The last case looks like 8.5 but gives 9: 0.85f is slightly
    /// more than 0.85, so the product lies just above the half. It has to be worked out in more
    /// than float precision, where it would be 8.5 and give 8.
    /// </summary>
    [Theory]
    [InlineData(25, 0.8f, 20)]
    [InlineData(5, 0.5f, 2)]
    [InlineData(7, 0.5f, 4)]
    [InlineData(10, 0.85f, 9)]
    public void Prices_in_crystals_follow_the_rebate_and_round_halves_to_even(int price, float rebate, int expected)
    {
        Given.Rows(
            "shop_config",
            "Id=1 GoodsId=5 GoodsSortId=2 State=6 PriceGoodsSortId=4 Price=1",
            $"Id=2 GoodsId=5 GoodsSortId=2 State=3 PriceGoodsSortId=6 Price={price}");
        // The price comes from the second row, while InPassing finds the first, in state 6. Goods
        // without a row cost 0.
        Assert.Equal(expected, shop_config.BuyPrice(2, 5, rebate));
        Assert.Equal(0, shop_config.BuyPrice(2, 6, rebate));
        Assert.Equal(1, shop_config.InPassing(2, 5)!.Id);
    }

    [Fact]
    public void Routes_join_systems_both_ways_and_know_where_their_gates_stand()
    {
        // Each part of Line_Conect is a system with the x and y of its gate there. Route 901 has
        // none, so its position is null.
        Given.Rows("planet_line_config", "Id=900 FromAreaId=1 ToAreaId=2 Line_Conect=1,10,20|2,30,-40", "Id=901 FromAreaId=3 ToAreaId=2");
        // A system counts as its own neighbour, hence the 2 in the list. Systems 1 and 3 both
        // border on 2 but not on each other.
        Assert.Equal([1, 2, 3], Enumerable.Range(1, 4).Where(area => planet_line_config.AreNeighbours(2, area)));
        Assert.False(planet_line_config.AreNeighbours(1, 3));
        Assert.Equal((30, -40), planet_line_config.Between(2, 1)!.PositionIn(2));
        Assert.Null(planet_line_config.Between(2, 3)!.PositionIn(2));
    }

    [Theory]
    [InlineData(0, 1, 100)]
    [InlineData(100, 2, 500)]
    [InlineData(9000, 4, null)]
    public void Honour_gives_the_highest_level_that_it_reaches(long honour, int id, int? next)
    {
        // The rows are out of order and two share the same Exp, so neither position nor Id can be
        // relied on. Honour 100 reaches both Id 2 and 3 and gives the one listed first; the next
        // step is then 500, not 100 again.
        Given.Rows("guild_honor_config", "Id=1 Exp=0", "Id=4 Exp=500", "Id=2 Exp=100", "Id=3 Exp=100");
        Assert.Equal((id, next), (guild_honor_config.Of(honour)!.Id, guild_honor_config.NextAfter(honour)));
    }

    [Fact]
    public void Goods_come_from_the_map_objects_of_the_leagues_that_drop_them()
    {
        Given.Rows("guild_config", "Id=1", "Id=7 FindWayType=10 Lv=4 Rank=2", "Id=8 FindWayType=10 Rank=1");
        Given.Rows("guild_drop_config", "GuildIdArr=1,7,8 MinLv=3 MaxLv=5 GoodsId=30 GoodsSortId=2");
        Given.Rows(
            "map_res_config",
            "Id=100 GuildId=7 IsShowGetWay=1",
            "Id=101 GuildId=7 IsShowGetWay=1 Lv=6",
            "Id=102 GuildId=8 IsShowGetWay=1 Lv=5",
            "Id=103 GuildId=8 Lv=5",
            "Id=104 GuildId=1 IsShowGetWay=1 Lv=5");
        // The order follows the Rank of the leagues, so league 8 comes before 7. Object 101 is
        // above MaxLv, 103 is not marked with IsShowGetWay, and league 1 has no FindWayType.
        // Object 100 has no Lv, but its league has 4, which is within 3 to 5.
        Assert.Equal([102, 100], guild_drop_config.OfGoods(2, 30).SelectMany(drop => drop.Sources()).Select(source => source.Object.Id));
    }
}
