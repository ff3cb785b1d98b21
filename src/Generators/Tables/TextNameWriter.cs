using System.Text;

namespace Voidrim.Generators.Tables;

/// <summary>Writes the class that names the numbered texts, from the columns "Id", "Name" and "en" of their file.</summary>
internal static class TextNameWriter
{
    public static string Write(string texts)
    {
        var rows = texts.Split('\n')
            .Select(line => line.TrimEnd('\r'))
            .Where(line => line.Length > 0 && line[0] != '#')
            .Select(CellsOf)
            .ToList();
        var code = new StringBuilder("""
            namespace Voidrim.Tables;

            /// <summary>What the game says: the names of the numbered texts, as "texts.csv" gives them.</summary>
            public static class Say
            {
            """);
        var number = rows[0].IndexOf("Id");
        var name = rows[0].IndexOf("Name");
        var english = rows[0].IndexOf("en");
        foreach (var row in rows.Skip(1).Where(row => row.Count > english && row[name].Length > 0))
        {
            var text = row[english].Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;");
            code.Append($"    /// <summary>{text}</summary>\n    public const int {row[name]} = {row[number]};\n");
        }

        return code.Append("}\n").ToString();
    }

    private static List<string> CellsOf(string line)
    {
        var cells = new List<string>();
        var cell = new StringBuilder();
        var isQuoted = false;
        foreach (var letter in line)
        {
            if (letter == '"')
            {
                isQuoted = !isQuoted;
            }
            else if (letter == ',' && !isQuoted)
            {
                cells.Add(cell.ToString());
                cell.Clear();
            }
            else
            {
                cell.Append(letter);
            }
        }

        cells.Add(cell.ToString());
        return cells;
    }
}
