/*
 * Walks the schema's columns in order and appends to one text, under a heading that says where the
 * row stands.
 */
using System.Text;

namespace Voidrim.Content;

/// <summary>Prints a row for people: a line a column, the texts below each other by language.</summary>
internal static class RowPrinter
{
    public static string Print(ContentRow row, IEnumerable<string> languages)
    {
        var text = new StringBuilder($"{row.Table.Schema.Name} {row.Key.Text}   ({row.Table.File}, line {row.Key.Line})\n");
        foreach (var column in row.Table.Schema.Columns)
        {
            // A localized column prints a line for each language even when empty, so gaps show;
            // other empty columns are left out.
            if (column.IsLocalized)
            {
                foreach (var language in languages)
                {
                    text.Append($"  {column.Name + "." + language,-24} {row.TextOf(column.Name, language).Text}\n");
                }
            }
            else if (row[column.Name].Text.Length > 0)
            {
                // Names are padded to 24 characters; longer ones push the value right.
                text.Append($"  {column.Name,-24} {row[column.Name].Text}\n");
            }
        }

        return text.ToString();
    }
}
