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
