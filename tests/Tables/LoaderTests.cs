/*
 * Pins down how table loaders turn JSON text into rows, what they report about faulty text, and
 * which rows stay in use after a failed update or reload. Most tests feed a ProbeTable with three
 * columns and look at its ids, tips and log. Two work on shipped tables instead, which are static,
 * so they reload those in a finally block.
 */
using Xunit;

namespace Voidrim.Tables.Tests;

public class LoaderTests
{
    /// <summary>
    /// Id 1 comes twice on purpose: the list keeps both rows in their order, hence the "1 2 1"
    /// expected below.
    /// </summary>
    private const string Good = """[[1,5,"one"],[2,6,"two"],[1,7,"again"]]""";

    /// <summary>
    /// A null cell gives 0 or an empty string, and a number in quotes may have spaces and a plus
    /// sign. A number read as a string keeps its spelling, 9.50, and cells past the third are
    /// ignored. Half a surrogate pair is no character, so its escape stays as it was written.
    /// </summary>
    [Theory]
    [InlineData("""[[12,null,null]]""", 12, 0, "")]
    [InlineData("""[[" +7 ","-3",9.50,"more","cells"]]""", 7, -3, "9.50")]
    [InlineData("""[["1",1,true]]""", 1, 1, "True")]
    [InlineData("""[[1,1,"a\"\u00e9\\n"]]""", 1, 1, "a\"é\\n")]
    [InlineData("""[[1,1,"half \ud83d"]]""", 1, 1, """half \ud83d""")]
    public void Cells_become_values(string text, int id, int rank, string name)
    {
        using var probe = new ProbeTable(text);
        var row = Assert.Single(probe.Table.GetList());
        Assert.Equal((id, rank, name), (row.Id, row.Rank, row.Name));
        Assert.Empty(probe.Tips);
    }

    /// <summary>
    /// One bad row costs the good ones beside it too. The cases are a number beyond sbyte (200 is
    /// over 127), text where an int belongs, "1.0" in quotes for a whole number, a missing cell, a
    /// missing key and a missing row. Where there is a key, the report begins with it and goes on
    /// to the failing cell.
    /// </summary>
    [Theory]
    [InlineData("""[2,200,"x"]""", "字段名：Id  值：2字段名：Rank 类型：sbyte 值：200")]
    [InlineData("""["x",1,"x"]""", "字段名：Id  值：x字段名：Id 类型：int 值：x")]
    [InlineData("""[2,"1.0","x"]""", "字段名：Id  值：2字段名：Rank 类型：sbyte 值：1.0")]
    [InlineData("""[2,1]""", "字段名：Id  值：2字段名：Name 类型：string 值：")]
    [InlineData("""[null,1,"x"]""", "probe_config字段名：Id  值：1")]
    [InlineData("""null""", "probe_config字段名：Id  值：1")]
    public void A_bad_row_drops_the_text_and_is_reported_with_key_and_cell(string row, string report)
    {
        using var probe = new ProbeTable($"""[[1,1,"one"],{row},[3,1,"three"]]""");
        Assert.Equal("", probe.Ids);
        Assert.EndsWith(report, Assert.Single(probe.Tips));
        Assert.Single(probe.Log);
    }

    /// <summary>
    /// Here the rows with Id 1 and 3 survive, where the current loader would drop the whole text.
    /// </summary>
    [Theory]
    [InlineData(nameof(Loader.Appending), "probe_config2")]
    [InlineData(nameof(Loader.Oldest), "probe_config配置有错误数据\n Key:2  数据配置有误")]
    public void Older_loaders_leave_out_a_bad_row_alone(string loader, string report)
    {
        using var probe = new ProbeTable("""[[1,1,"one"],[2,[200],{}],[3,1,"three"]]""", Enum.Parse<Loader>(loader));
        Assert.Equal("1 3", probe.Ids);
        Assert.EndsWith(report, Assert.Single(probe.Tips));
    }

    /// <summary>
    /// The first GetList brings in the shipped row; the text given after it is added, not put in
    /// its place.
    /// </summary>
    [Fact]
    public void An_appending_loader_adds_a_text_that_it_is_given()
    {
        using var probe = new ProbeTable("""[[1,1,"one"]]""", Loader.Appending);
        probe.Table.GetList();
        probe.Table.GetList(tempjson: """[[2,1,"two"]]""");
        Assert.Equal("1 2", probe.Ids);
    }

    [Fact]
    public void An_unknown_key_gives_the_first_row_and_an_empty_table_a_default()
    {
        notice_config.GetList();
        try
        {
            // Id 0 gives the first row, 3, although a row with Id 0 exists, and so does the
            // unknown 99. Of the two rows with Id 4 the first is found, the one with the flag set.
            // Find, unlike GetObj, answers null for an unknown key.
            notice_config.GetList(tempjson: "[[3,null,0],[4,null,1],[0,null,1],[4,null,0]]");
            Assert.Equal([3, 3, 4], new[] { 0, 99, 4 }.Select(id => notice_config.GetObj(id).Id));
            Assert.True(notice_config.GetObj(4).IsBaseBattle);
            Assert.Null(notice_config.Find(99));
        }
        finally
        {
            notice_config.GetList(isRef: true);
        }

        using var empty = new ProbeTable("[]");
        Assert.Equal("", empty.Table.First.Name);
    }

    [Fact]
    public void Another_servers_raids_load_without_the_columns_of_the_local_server()
    {
        fb_config.GetList();
        try
        {
            // Six cells are enough for a raid, and the missing Waves becomes an empty string. With
            // five the sixth, MaxRank, is missing: that text is refused and the call returns the
            // rows of the one before.
            var raids = fb_config.GetList(tempjson: """[[901,5,1,1,2,4],[902,9,1,2,3,6,7,8,"1,2"]]""");
            Assert.Equal([(901, 4, ""), (902, 6, "1,2")], raids.Select(raid => (raid.Id, (int)raid.MaxRank, raid.Waves)));
            Assert.Equal(raids, fb_config.GetList(tempjson: "[[903,5,1,1,2]]"));
        }
        finally
        {
            fb_config.GetList(isRef: true);
        }
    }

    /// <summary>
    /// Setting an update changes nothing by itself: the rows already loaded stay until a reload
    /// asks for it.
    /// </summary>
    [Fact]
    public void An_update_is_picked_up_by_the_next_reload()
    {
        using var probe = new ProbeTable(Good);
        Assert.Equal("1 2 1", probe.Ids);
        probe.Updated = """[[8,1,"eight"]]""";
        Assert.Equal("1 2 1", probe.Ids);
        probe.Reload();
        Assert.Equal("8", probe.Ids);
    }

    /// <summary>
    /// The updates fail by a value beyond sbyte, by not being JSON, or by breaking off. A good row
    /// in front of the fault is not taken over either. Without an earlier load there are no old
    /// rows to keep, so the reload has to fall back on the shipped text.
    /// </summary>
    [Theory]
    [InlineData("""[[8,1,"eight"],[9,999,"nine"]]""", true)]
    [InlineData("""[[8,1,"eight"],[9,999,"nine"]]""", false)]
    [InlineData("""<html>not found</html>""", true)]
    [InlineData("""[[8,1,"eight"],[9,""", false)]
    public void A_broken_update_leaves_the_shipped_rows_in_use(string broken, bool isLoadedBefore)
    {
        using var probe = new ProbeTable(Good);
        if (isLoadedBefore)
        {
            probe.Table.GetList();
        }

        probe.Updated = broken;
        probe.Reload();
        Assert.Equal("1 2 1", probe.Ids);
        Assert.Single(probe.Tips);
        Assert.Contains("probe_config", Assert.Single(probe.Log));
    }

    [Fact]
    public void A_missing_table_is_reported_and_empty()
    {
        using var probe = new ProbeTable(shipped: null);
        Assert.Equal("", probe.Ids);
        Assert.Equal(["config error：probe_config"], probe.Tips);
    }

    /// <summary>
    /// An empty array is valid text, yet a reload that finds no rows does not clear the table.
    /// </summary>
    [Fact]
    public void A_reload_without_rows_keeps_the_old_ones()
    {
        using var probe = new ProbeTable(Good);
        probe.Table.GetList();
        probe.Ship("[]");
        probe.Reload();
        Assert.Equal("1 2 1", probe.Ids);
    }
}
