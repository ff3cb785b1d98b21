/*
 * Runs small CSV files through the content pipeline: SchemaReader reads the rules, ContentReader
 * turns files into a World, Checker looks for mistakes in it and TableWriter writes the tables
 * that the game loads. Check joins the mistakes of reading and checking, while tests of the output
 * call Read and pass its World to the writer. The tests share one schema and one set of known
 * names, so a change to either can alter the expected reports of several tests.
 */
using Voidrim.Content;
using Voidrim.Generators.Tables;
using Xunit;

namespace Voidrim.Tables.Tests;

public class ContentTests
{
    private const string Schema = """
        ship_config        # Ships.
          Id       int     fits(short) apart(gate_config)  # The ship.
          Name     text                                    # Its name.
          Type     sbyte   row?(type_config)
          Pic      string  picture(*_small,*_big)
          Sound    string  sound
          Win      string  window(City)
          Control  string  control(Win)
          Route    string  list(type_config,int)
          Types    string  ids(type_config)
          Boss     bool    first(0)
          Level    int     min(1)
        type_config
          Id       int
        gate_config
          Id       int
        drop_config repeats
          Goods    int     goods(Sort)
          Sort     sbyte
        piece_config
          Id       int
          Name     text    by(Parent)
          Parent   int
        item_config
          Id       int
          ItemName text
          Way      string  ways
        gift_config
          Id       int
          Goods    goods   way(7)
        language_config
          Id       int
          Info     text
        """;

    private const string Types = "Id\n1\n2\n";

    /// <summary>
    /// The keys are the rule names used in the schema. A picture rule puts the cell in place of
    /// each star, so Pic "b" asks for b_small and b_big and gives two mistakes.
    /// </summary>
    private static readonly KnownNames Names = new(new Dictionary<string, Func<string, bool>>
    {
        ["picture"] = name => name is "a_small" or "a_big",
        ["sound"] = name => name is "boom",
        ["window"] = name => name is "BagWin",
        ["control"] = name => name is "BagWin/box/bt",
    });

    /// <summary>
    /// Places are line and character, both counted from 1, and remarks and blank lines count as
    /// lines. In "1,1,BagWin,box/bot" the control starts at character 12, and it is looked up below
    /// the window of its row, as BagWin/box/bot.
    /// </summary>
    [Theory]
    [InlineData("Id,Level\n1,1\n1,1", "(3,1)", "1 stands in line 2 already")]
    [InlineData("Id,Level\n40000,1", "(2,1)", "40000 does not fit the short")]
    [InlineData("Id,Level\n7,1", "(2,1)", "7 is a row of gate_config too")]
    [InlineData("Id,Level,Type\n1,1,3", "(2,5)", "type_config has no row 3")]
    [InlineData("Id,Level,Type\n1,1,200", "(2,5)", "\"200\" is no sbyte")]
    [InlineData("Id,Level,Types\n1,1,\"2,3\"", "(2,5)", "type_config has no row 3")]
    [InlineData("Id,Level,Route\n1,1,\"1,9|2\"", "(2,5)", "\"2\" needs the parts")]
    [InlineData("Id,Level,Pic\n1,1,b", "(2,5)", "there is no picture b_small", "there is no picture b_big")]
    [InlineData("Id,Level,Sound\n1,1,bang", "(2,5)", "there is no sound bang")]
    [InlineData("Id,Level,Win\n1,1,BogWin", "(2,5)", "there is no window BogWin")]
    [InlineData("Id,Level,Win,Control\n1,1,BagWin,box/bot", "(2,12)", "there is no control BagWin/box/bot")]
    [InlineData("Id,Level,Boss\n1,1,1\n2,1,1", "(2,5)", "the first row stands in for unknown ids")]
    [InlineData("Id,Level\n1,0", "(2,3)", "0 is below 1")]
    [InlineData("# a remark\n\nId,Level\n1,1\n2,1,1", "(5,5)", "3 cells stand here, 2 in the first line")]
    [InlineData("Id,Lever\n1,1", "(1,4)", "ship_config has no column Lever")]
    [InlineData("Id,Name.en,Name.cn,Name.jp,Name.kr\n1,a,b,c,d", "(1,1)", "Name.tc is missing", "Name.ru is missing")]
    [InlineData("Id,Level,Pic\n1,1,\"a", "(2,5)", "the quotation mark is never closed")]
    public void A_mistake_is_reported_where_it_stands(string csv, string place, params string[] reports)
    {
        // References are checked only against tables that have a file, so the rows 1 and 2 of
        // type_config and 7 of gate_config must be supplied here.
        var mistakes = Check(("ship_config.csv", csv), ("type_config.csv", Types), ("gate_config.csv", "Id\n7\n"));
        // Zip stops at the shorter list, so without this count a surplus or missing report would
        // pass.
        Assert.Equal(reports.Length, mistakes.Count);
        Assert.All(mistakes.Zip(reports), pair =>
        {
            Assert.StartsWith($"ship_config.csv{place}: error CONTENT: ", pair.First);
            Assert.Contains(pair.Second, pair.First);
        });
    }

    /// <summary>
    /// The texts stand in the order en, cn, tc, jp, kr, ru. Placeholders may change their order, as
    /// jp does in the second row, but kr may not drop {1}. Each row holds a single mistake, since
    /// the test accepts just one.
    /// </summary>
    [Theory]
    [InlineData("a {0}|b,a {0}|b,a {0}|b,,a {0}|b,a {0}|b", "Info.jp: the text is missing")]
    [InlineData("{0} {1},{0} {1},{1} {0},{0} {1},{0},{0} {1}", "Info.kr: takes {0} where en takes {0} {1}")]
    [InlineData("a|b,a|b,a|b,a|b,a|b,ab", "Info.ru: \"|\" cuts the text")]
    [InlineData("a,a,a {0,a,a,a", "Info.tc: the braces do not pair up")]
    public void The_languages_of_a_text_have_the_same_places_and_parts(string texts, string report) =>
        Assert.Contains(report, Assert.Single(Check(("texts.csv", $"Id,Where,en,cn,tc,jp,kr,ru\n344,fleets,{texts}\n"))));

    [Fact]
    public void Content_that_still_grows_is_no_mistake()
    {
        const string Drops = "Goods,Sort\n5,2\n5,4\n5,4\n";
        // Type 5 passes because type_config has no file, and City because the window rule names it
        // as an exception. The row "5,4" may stand twice, as drop_config is marked "repeats".
        Assert.Empty(Check(("ship_config.csv", "Id,Level,Type,Win,Control,Pic\n1,1,5,City,,a\n"), ("drop_config.csv", Drops)));
        // With a file for item_config the goods can be looked up: item 5, of Sort 2, is not among
        // its rows.
        Assert.Single(Check(("drop_config.csv", Drops), ("item_config.csv", "Id\n1\n")));
    }

    [Fact]
    public void Rows_and_texts_become_what_the_game_loads()
    {
        var (world, _) = Read(
            ("piece_config.csv", """
                Parent,Id,Name.en,Name.cn,Name.tc,Name.jp,Name.kr,Name.ru
                5,1,"Say ""hi""
                now",b,c,d,e,f
                5,2,,,,,,
                """),
            ("texts.csv", "Id,Where,en,cn,tc,jp,kr,ru\n344,fleets,a,b,c,d,e,f\n"));
        var tables = TableWriter.Write(world).ToDictionary();
        // Columns come out in the order of the schema, not of the file. The name is left empty
        // here because its text moves to the font table.
        Assert.Equal("[[1,\"\",5],\n[2,\"\",5]]", tables["piece_config"]);
        Assert.Equal("[]", tables["ship_config"]);
        Assert.Equal("[[344,\"\"]]", tables["language_config"]);
        // A key is made of table, column and row id, but the rule by(Parent) puts the parent's 5
        // in place of the id. The second piece has no texts and gets no row. The line break in the
        // cell becomes a backslash and an n.
        Assert.Equal(
            """[[1,"piece_config_name_5","Say \"hi\"\\nnow","","",0],""" + "\n" + """[2,"language_config_info_344","a","","",0]]""",
            tables["font_en_config"]);
    }

    [Fact]
    public void Goods_are_written_by_their_names_and_know_what_gives_them()
    {
        const string Items = """
            Id,ItemName.en,ItemName.cn,ItemName.tc,ItemName.jp,ItemName.kr,ItemName.ru
            5,Crane,a,a,a,a,a
            6,"Tea, hot",a,a,a,a,a
            """;
        var (world, _) = Read(("item_config.csv", Items), ("gift_config.csv", "Id,Goods\n1,\"30 Tea, hot | Crane\"\n2,\n"));
        var tables = TableWriter.Write(world).ToDictionary();
        // Goods become sort, id and count, so "30 Tea, hot" is 2,6,30, and Crane without a number
        // counts as 1. Only "|" separates goods, which lets a name contain a comma.
        Assert.Equal("[[1,\"2,6,30|2,5,1\"],\n[2,\"\"]]", tables["gift_config"]);
        Assert.Equal("[[5,\"\",\"7007,7\"],\n[6,\"\",\"7007,7\"]]", tables["item_config"]);

        var mistakes = Check(("item_config.csv", Items), ("gift_config.csv", "Id,Goods\n1,2 Crane | 3 Cranes | Crane 2 | 2Crane | 4\n"));
        // "2 Crane" is right and goes unreported. Splitting at the quotation marks picks out the
        // goods that each message quotes.
        Assert.Equal(["3 Cranes", "Crane 2", "2Crane", "4"], mistakes.Select(mistake => mistake.Split('"')[1]));
    }

    private static List<string> Check(params (string File, string Text)[] files)
    {
        var (world, mistakes) = Read(files);
        return [.. mistakes.Concat(Checker.Check(world, Names)).Select(mistake => mistake.ToString())];
    }

    private static (World World, IReadOnlyList<Mistake> Mistakes) Read(params (string File, string Text)[] files) =>
        ContentReader.Read(SchemaReader.Read(Schema), files);
}
