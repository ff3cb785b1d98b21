/*
 * Checks the shipped tables against one another: whether goods can be got, whether prices make
 * sense beside each other, and whether texts are there in the languages. Most tests are queries
 * for rows that break a rule, which must come back empty, so a failure shows the rows to correct.
 * The prices are compared through shop_config.PriceOf, which puts a value on a list of goods.
 */
using Xunit;

namespace Voidrim.Tables.Tests;

public class ShippedTablesTests
{
    /// <summary>
    /// The source is swapped only to catch what the loaders log.
    /// </summary>
    [Fact]
    public void Every_shipped_table_loads_without_a_complaint()
    {
        var log = new List<string>();
        var before = TableSource.Current;
        TableSource.Current = new TableSource { Log = log.Add };
        try
        {
            // The count matters: if no table were read, the log would be empty as well and the
            // test would prove nothing.
            Assert.True(TableCatalogue.ReadAll() > 0);
            Assert.Empty(log);
        }
        finally
        {
            TableSource.Current = before;
        }
    }

    [Fact]
    public void All_that_a_bag_can_hold_can_be_got()
    {
        // These two are opened before they get into a bag.
        int[] onlyShown = [GoodsIdEum.SurpriseCrate, GoodsIdEum.LeagueGift];
        // An item passes if it names a way to get it, is sold where it is used, or never reaches
        // the bag. The names left over are those a player could not obtain.
        var items = item_config.GetList()
            .Where(row => row.Way.Length == 0 && !IsSoldWhereItIsUsed(row) && !onlyShown.Contains(row.Id)).Select(row => row.ItemName);

        // The first material stands in for unknown ones. What has levels is made of the level below.
        var materials = material_config.GetList().Skip(1)
            .Where(row => row.Way.Length == 0 && row.Lv == 1 && !guild_drop_config.OfGoods(GoodsSort.Material, row.Id).Any())
            .Select(row => row.MatName);
        Assert.Empty(items.Concat(materials));

        // Packs and crates are used in the bag alone, where nothing is sold.
        static bool IsSoldWhereItIsUsed(item_config row) => row.UseType != 2 && shop_config.InPassing(GoodsSort.Item, row.Id) is not null;
    }

    /// <summary>Things are bought in passing where they are used, and the merchant reckons by the same prices.</summary>
    [Fact]
    public void Every_price_is_asked_by_somebody()
    {
        // Only the first goods of a merchant's row are looked at.
        var wares = merchant_config.GetList().Select(row => (row.Goods[0].Sort, row.Goods[0].Id)).ToHashSet();
        // These are not of the item sort, so UseType can't tell where they are used and they have
        // to be listed by hand.
        int[] usedInWindows = [GoodsIdEum.WashCore, GoodsIdEum.ScienceUpCommon];
        // A price in passing is at fault if the merchant does not carry the ware and it is either
        // an item used in the bag or another thing missing from the list above.
        Assert.Empty(
            from row in shop_config.GetList()
            where row.State == ShopState.InPassing && !wares.Contains((row.GoodsSortId, row.GoodsId))
            where row.GoodsSortId == GoodsSort.Item ? item_config.GetObj(row.GoodsId).UseType == 2 : !usedInWindows.Contains(row.GoodsId)
            select row.Id);
    }

    /// <summary>What the shop asks is struck out beside a bargain's price.</summary>
    [Fact]
    public void A_bargain_costs_less_than_its_goods()
    {
        // Sales with a Product are left out; for the rest the first cost is taken as the price.
        var offers = welcome_offer_config.GetList().Select(row => (row.Goods, row.Price)).Concat(
            activity_reward_config.GetList().Where(row => ActivityKind.IsSale(row.Kind) && row.Product == 0)
                .Select(row => (row.Goods, Price: row.Cost[0].Num))).ToList();
        // Without offers the query below would pass with nothing checked.
        Assert.NotEmpty(offers);
        // Goods that the shop can't value come out as 0 and are skipped. A price equal to the
        // worth is a fault too.
        Assert.Empty(
            from offer in offers
            where shop_config.PriceOf(offer.Goods) is > 0 and var worth && offer.Price >= worth
            select $"{offer.Goods[0]} for {offer.Price}");
    }

    /// <summary>
    /// The lower bound of 1 makes sure that what is given away has a price at all; giving exactly
    /// the worth of what is received is allowed.
    /// </summary>
    [Fact]
    public void Nobody_loses_by_a_barter()
    {
        var barters = activity_reward_config.GetList().Where(row => row.Kind == ActivityKind.Exchange).ToList();
        Assert.NotEmpty(barters);
        Assert.All(barters, row => Assert.InRange(shop_config.PriceOf(row.Cost), 1, shop_config.PriceOf(row.Goods)));
    }

    /// <summary>Each hall has coins of its own. They are worth about a crystal, so a ware that stands out is a trap.</summary>
    [Fact]
    public void No_hall_asks_several_times_what_the_shop_does()
    {
        // Goods worth 100 may cost up to 250 coins; 251 is reported.
        const double Most = 2.5;
        var wares = camp_shop_config.GetList().Select(row => (row.Goods, row.Price))
            .Concat(arena_shop_config.GetList().Select(row => (row.Goods, row.Price)))
            .Concat(raid_shop_config.GetList().Select(row => (row.Goods, row.Price)));
        Assert.Empty(
            from ware in wares
            where shop_config.PriceOf(ware.Goods) is > 0 and var worth && ware.Price > Most * worth
            select $"{ware.Goods[0]} for {ware.Price}");
    }

    /// <summary>
    /// A line fails if a language is empty or if "{0}" stands in some languages but not in others.
    /// Looking it up by its English text must lead back to the same row, which fails for one of two
    /// rows with equal English.
    /// </summary>
    [Fact]
    public void What_commanders_say_is_written_once_and_in_all_languages() => Assert.Empty(
        from line in talk_config.GetList()
        let texts = talk_config.Languages.Select(line.In).ToList()
        where texts.Contains("") || texts.Select(text => text.Contains("{0}")).Distinct().Count() > 1 || talk_config.Saying(line.En) != line
        select line.En);

    /// <summary>
    /// A greeting outweighs the question mark in the first line, and the "hi" inside "This" is no
    /// greeting. Upper case makes no difference, and Chinese is understood without spaces between
    /// words.
    /// </summary>
    [Theory]
    [InlineData("Hi, who is there?", "hello")]
    [InlineData("大家好", "hello")]
    [InlineData("This is it", TalkCue.Answer)]
    [InlineData("안녕히 주무세요", "goodbye")]
    [InlineData("Большое СПАСИБО!", "thanks")]
    [InlineData("Where is all the metal?", TalkCue.Question)]
    public void A_line_of_the_chat_is_understood(string line, string cue) => Assert.Equal(cue, talk_cue_config.CueOf(line));

    [Fact]
    public void A_name_is_shown_in_the_language_that_was_loaded()
    {
        var captain = hero_config.GetList()[0];
        // The query is lazy, so each language is loaded just before the name is read. The
        // captain's row is fetched once, which shows that Name looks up its text at each call
        // instead of keeping it.
        var names = new[] { "en", "ru", "cn" }.Select(language =>
        {
            font_config.GetList(isRef: true, suffix: language);
            return captain.Name;
        });
        // Fewer than three means that a name is empty or the same in two languages.
        Assert.Equal(3, names.Where(name => name.Length > 0).Distinct().Count());
    }
}
