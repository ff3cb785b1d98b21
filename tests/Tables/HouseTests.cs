/*
 * Checks the repository's own text, not the running game: guides, C# sources and the rows of some
 * tables are read, and queries or patterns pick out what breaks a rule. Each test collects its
 * findings as strings and hands them to AssertNone, so a failure lists the whole set at once. The
 * paths start from Root, which is found by climbing from the folder of the test program, and
 * FilesNamed decides which folders count.
 */
using System.Text.RegularExpressions;
using Xunit;

namespace Voidrim.Tables.Tests;

/// <summary>Rules that the compiler does not know.</summary>
public sealed partial class HouseTests
{
    /// <summary>
    /// Both count characters. LongText includes the quotes, as the pattern for a text matches them
    /// too.
    /// </summary>
    private const int LongestLine = 140, LongText = 40;

    private static readonly string Root = FindRoot(AppContext.BaseDirectory);

    /// <summary>
    /// A path is resolved from the folder of its guide, and may lead to a file or a folder. What
    /// holds "://" is left alone, so the test needs no network.
    /// </summary>
    [Fact]
    public void Links_in_guides_lead_to_what_is_there() => AssertNone(
        from guide in FilesNamed("*.md")
        from Match link in Link().Matches(File.ReadAllText(guide))
        let path = link.Groups[1].Value
        where !path.Contains("://") && !Path.Exists(Path.Combine(Path.GetDirectoryName(guide)!, path))
        select $"{Path.GetRelativePath(Root, guide)}: {path}");

    /// <summary>Otherwise a guide goes on telling of a class, a file or a table that was renamed long ago.</summary>
    [Fact]
    public void Guides_name_only_what_there_is()
    {
        // A name counts as known if it is a word in one of these files or in its path. Guides are
        // not among them, so a guide can't vouch for itself.
        var sources = new[] { "*.cs", "*.xml", "*.msg", "*.tables", "*.csv" }.SelectMany(FilesNamed).ToList();
        var known = sources.SelectMany(file => Word().Matches(File.ReadAllText(file)).Select(word => word.Value))
            .Concat(sources.SelectMany(file => Word().Matches(Path.GetRelativePath(Root, file)).Select(word => word.Value))).ToHashSet();
        AssertNone(
            from guide in FilesNamed("*.md")
            from name in Name().Matches(File.ReadAllText(guide)).Select(name => name.Value).Distinct()
            where !known.Contains(name)
            select $"{Path.GetRelativePath(Root, guide)}: {name}");
    }

    /// <summary>Newcomers look there first.</summary>
    [Fact]
    public void Every_window_and_tour_has_its_place_among_the_features()
    {
        // Links are made absolute from the docs folder, as they are compared with full file paths
        // below.
        var folder = Path.Combine(Root, "docs");
        var places = Link().Matches(File.ReadAllText(Path.Combine(folder, "features.md")))
            .Select(link => Path.GetFullPath(Path.Combine(folder, link.Groups[1].Value))).ToList();
        // A window or tour is covered by a link to its file or to a folder above it. The slash at
        // the end keeps a link to "Map" from covering "MapOld".
        AssertNone(
            from file in FilesNamed("*Win.cs").Concat(FilesNamed("*Tour.cs"))
            let path = Path.GetRelativePath(Root, file)
            where path.Contains("Client") || path.Contains("Tours")
            where !places.Exists(place => place == file || $"{Path.GetDirectoryName(file)}/".StartsWith($"{place}/"))
            select path);
    }

    /// <summary>Only a line that holds one long text may be longer: to cut it would hide it from a search.</summary>
    [Fact]
    public void Lines_of_code_fit_the_screen() => AssertNone(FilesNamed("*.cs").SelectMany(file =>
    {
        // Tells whether the line before ended inside a raw string. It is declared per file, so
        // that one file can't affect the next.
        var isText = false;
        return File.ReadLines(file).Index().Where(line =>
        {
            // An odd number of triple quotes on a line opens or closes a raw string: one splits
            // the line into 2 parts and flips the state, a pair into 3 and leaves it. The old
            // state is kept for the check, so the opening line is measured but the content and the
            // closing line are not.
            var wasText = isText;
            isText ^= line.Item.Split("\"\"\"").Length % 2 == 0;
            return !wasText && line.Item.Length > LongestLine && !Text().Matches(line.Item).Any(text => text.Length >= LongText);
        }).Select(line => $"{Path.GetRelativePath(Root, file)}, line {line.Index + 1}").ToList();
    }));

    /// <summary>
    /// Three faults are looked for: a blank line after another or after "{", a summary with neither
    /// a blank line nor "{" above it, and a member with an access word straight after "}". Counting
    /// starts at the second line because each is judged with the one above.
    /// </summary>
    [Fact]
    public void Blank_lines_stand_alone_and_between_things() => AssertNone(
        from file in FilesNamed("*.cs")
        let lines = File.ReadAllLines(file)
        from number in Enumerable.Range(1, lines.Length - 1)
        let above = lines[number - 1].Trim()
        let line = lines[number].Trim()
        where line.Length == 0 ? above is "" or "{"
            : line.StartsWith("/// <summary>") ? above is not ("" or "{")
            : above == "}" && Access().IsMatch(line)
        select $"{Path.GetRelativePath(Root, file)}, line {number + 1}");

    /// <summary>A feature names its row: a name without one would fail only when a player gets there.</summary>
    [Fact]
    public void Features_and_the_rows_of_their_prices_and_gifts_know_each_other()
    {
        var code = string.Concat(FilesNamed("*.cs").Where(file => file.Contains("LocalServer")).Select(File.ReadAllText));
        // Price and gift go into the key, since the two tables may use the same name for a row.
        var asked = AskedRow().Matches(code).Select(match => $"{match.Groups[1]} {match.Groups[2]}").ToHashSet();
        var rows = price_config.GetList().Select(row => $"price {row.Id}").Concat(gift_config.GetList().Select(row => $"gift {row.Id}"));
        // Both directions are checked. A row asked for in code must exist, and a row must have its
        // id in quotes somewhere in the code, which also covers a name that reaches Of through a
        // variable.
        AssertNone(asked.Except(rows).Concat(rows.Where(row => !code.Contains($"\"{row.Split(' ')[1]}\""))));
    }

    [Fact]
    public void Every_notice_is_told_by_somebody()
    {
        var code = string.Concat(FilesNamed("*.cs").Where(file => file.Contains("LocalServer")).Select(File.ReadAllText));
        // The names of the constants are searched for in the server's code, and their values are
        // then compared with the row ids.
        var told = typeof(NoticeId).GetFields().Where(field => code.Contains($"NoticeId.{field.Name}"))
            .Select(field => (int)field.GetRawConstantValue()!);
        AssertNone(notice_config.GetList().ExceptBy(told, row => row.Id).Select(row => $"Nobody tells \"{row.Info}\""));
    }

    /// <summary>The world goes on while the player thinks: what he says yes to is settled before he is asked.</summary>
    [Fact]
    public void Answers_read_nothing_that_may_have_changed_since_the_question() => AssertNone(
        from file in FilesNamed("*.cs")
        from question in Question().Matches(File.ReadAllText(file))
        let fresh = ReadInAnswer().Match(question.Value)
        where fresh.Success
        select $"{Path.GetRelativePath(Root, file)}: {fresh.Groups[1]}");

    /// <summary>
    /// The faults become the message of the assertion, one a line.
    /// </summary>
    private static void AssertNone(IEnumerable<string> faults) =>
        Assert.True(!faults.Any(), string.Join(Environment.NewLine, faults));

    /// <summary>
    /// The empty name stands for the root itself, which is searched without its subfolders; the
    /// others are searched to the bottom. What a build writes into obj is left out, or generated
    /// sources would be judged as well.
    /// </summary>
    private static IEnumerable<string> FilesNamed(string pattern) => new[] { "", "bench", "content", "docs", "src", "tests", "tools" }
        .SelectMany(folder => Directory.EnumerateFiles(
            Path.Combine(Root, folder), pattern, folder.Length == 0 ? SearchOption.TopDirectoryOnly : SearchOption.AllDirectories))
        .Where(file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"));

    /// <summary>
    /// Climbs until a folder holds the solution file. If none does, the parent of the topmost
    /// folder is null and Path.Combine throws.
    /// </summary>
    private static string FindRoot(string folder) =>
        File.Exists(Path.Combine(folder, "Voidrim.slnx")) ? folder : FindRoot(Path.GetDirectoryName(folder)!);

    /// <summary>
    /// Group 1 is the target: "[a](b.md)" gives "b.md". A link with "#" or a space in its target
    /// does not match and so is not checked.
    /// </summary>
    [GeneratedRegex(@"\]\(([^)#\s]+)\)")]
    private static partial Regex Link();

    [GeneratedRegex(@"\w+")]
    private static partial Regex Word();

    /// <summary>What only code is called: "StarMap", "hero_config".</summary>
    [GeneratedRegex(@"\b([A-Z][a-z]+([A-Z][a-z]+)+|[a-z]{2,}(_[a-z]+)*_config)\b")]
    private static partial Regex Name();

    [GeneratedRegex("^(public|internal|protected|private) ")]
    private static partial Regex Access();

    /// <summary>
    /// Finds only names written out in the call: price_config.Of("abc") gives "price" and "abc".
    /// </summary>
    [GeneratedRegex(@"(price|gift)_config\.Of\(""(\w+)""")]
    private static partial Regex AskedRow();

    /// <summary>
    /// An escaped quote does not end the text, since a backslash is taken together with the
    /// character after it.
    /// </summary>
    [GeneratedRegex(@"""(\\.|[^""\\])*""")]
    private static partial Regex Text();

    /// <summary>A call that asks the player, up to the parenthesis that ends it.</summary>
    [GeneratedRegex(@"\b(confirm\w+|checkAndConfirmPay|useOrBuy|buyAndThen)\((?>[^()]+|(?<open>\()|(?<-open>\)))*(?(open)(?!))\)")]
    private static partial Regex Question();

    /// <summary>What an answer writes is no harm, and the player's id stays.</summary>
    [GeneratedRegex(@"=>.*?\b(Common\.(?!userId\b|\w+ = )\w+|Chosen\b)", RegexOptions.Singleline)]
    private static partial Regex ReadInAnswer();
}
