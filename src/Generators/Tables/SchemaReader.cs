namespace Voidrim.Generators.Tables;

/// <summary>
/// Reads the schema of the tables. A table starts at the left edge, its columns follow indented: name, type, rules.
/// What stands behind "#" is the sentence that explains it; a line that begins with "#" is for the reader of the file.
/// </summary>
internal static class SchemaReader
{
    private static readonly string[] Types = ["int", "short", "sbyte", "float", "bool", "string", "text", "goods"];

    public static IReadOnlyList<TableSchema> Read(string text)
    {
        var tables = new List<TableSchema>();
        var columns = new List<ColumnSchema>();
        foreach (var (line, number) in text.Split('\n').Select((line, index) => (line.TrimEnd(), index + 1)))
        {
            if (line.Length == 0 || line[0] == '#')
            {
                continue;
            }

            var (words, about) = Split(line);
            if (line[0] != ' ')
            {
                columns = [];
                var rules = words.Skip(1).Select(ParseRule).ToArray();
                if (rules.FirstOrDefault(rule => rule.Name == "like") is { } like)
                {
                    columns.AddRange(tables.First(table => table.Name == like.Arguments[0]).Columns);
                }

                tables.Add(new TableSchema(words[0], about, rules, columns));
            }
            else if (words.Length < 2 || !Types.Contains(words[1]))
            {
                throw new FormatException($"line {number}: a column needs a name and one of the types {string.Join(", ", Types)}");
            }
            else
            {
                columns.Add(new ColumnSchema(words[0], words[1], about, words.Skip(2).Select(ParseRule).ToArray()));
            }
        }

        return tables;
    }

    private static (string[] Words, string About) Split(string line)
    {
        var comment = line.IndexOf(" #", StringComparison.Ordinal);
        var words = (comment < 0 ? line : line.Substring(0, comment)).Split([' '], StringSplitOptions.RemoveEmptyEntries);
        return (words, comment < 0 ? "" : line.Substring(comment + 2).Trim());
    }

    private static Rule ParseRule(string word)
    {
        var open = word.IndexOf('(');
        return open < 0 ? new Rule(word, []) : new Rule(word.Substring(0, open), word.Substring(open + 1).TrimEnd(')').Split(','));
    }
}
