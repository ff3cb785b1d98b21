using Xunit;

namespace Voidrim.Tables.Tests;

public class ShippedTablesTests
{
    [Fact]
    public void Every_shipped_table_loads_without_a_complaint()
    {
        var log = new List<string>();
        var before = TableSource.Current;
        TableSource.Current = new TableSource { Log = log.Add };
        try
        {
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

    [Fact]
    public void A_name_is_shown_in_the_language_that_was_loaded()
    {
        var captain = hero_config.GetList()[0];
        var names = new[] { "en", "ru", "cn" }.Select(language =>
        {
            font_config.GetList(isRef: true, suffix: language);
            return captain.Name;
        });
        Assert.Equal(3, names.Where(name => name.Length > 0).Distinct().Count());
    }
}
