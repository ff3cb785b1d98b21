/*
 * Turns the texts of the content files into a World of tables and gathers mistakes of form beside
 * it. The static Read makes one reader and hands it file after file, and the list of mistakes
 * grows across them. ReadTable picks a schema by file or folder name, parses the text and checks
 * the header; it returns null for a file that gives no table, and the next file is read all the
 * same. The World comes back even when there are mistakes, so a caller has to look at both.
 */
using Voidrim.Generators.Tables;

namespace Voidrim.Content;

/// <summary>Reads the files of the content folder and reports those whose form is wrong.</summary>
internal sealed class ContentReader(IReadOnlyList<TableSchema> schema)
{
    /// <summary>The numbered texts have a file of their own form: number, where it shows, and a column a language.</summary>
    private const string NumberedTexts = "language_config";

    /// <summary>
    /// What windows say stands in a folder of files, one for each part of the game. The English words are the key: a layout writes
    /// text="@Cancel", and the game looks for "words_text_Cancel".
    /// </summary>
    private static readonly TableSchema Words =
        new("words", "", [], [new ColumnSchema("Text.en", "string", "", []), new ColumnSchema("Text", "text", "", [])]);

    private readonly List<Mistake> mistakes = [];

    public static (World World, IReadOnlyList<Mistake> Mistakes) Read(
        IReadOnlyList<TableSchema> schema,
        IEnumerable<(string File, string Text)> files)
    {
        var reader = new ContentReader(schema);
        var tables = new Dictionary<string, ContentTable>();
        foreach (var (file, text) in files)
        {
            if (reader.ReadTable(file, text) is { } table)
            {
                // The word files share one schema, so they are kept by path; under the schema name
                // they would replace one another.
                tables[table.Schema == Words ? file : table.Schema.Name] = table;
            }
        }

        return (new World(schema, tables), reader.mistakes);
    }

    private ContentTable? ReadTable(string file, string text)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var isTexts = name == "texts";
        // The folder marks a file of words: words/shop.csv is read with the Words schema, even if
        // no table is called shop.
        var isWords = Path.GetFileName(Path.GetDirectoryName(file)) == Words.Name;
        var table = isWords ? Words : schema.FirstOrDefault(table => table.Name == (isTexts ? NumberedTexts : name));
        // A file named language_config is turned away because that table is filled from the file
        // texts.
        if (table is null || (name == NumberedTexts && !isTexts) || name.StartsWith("font_", StringComparison.Ordinal))
        {
            mistakes.Add(new Mistake(file, 1, 1, $"there is no table {name} to fill"));
            return null;
        }

        try
        {
            // ToList parses the whole text inside the try, so a MistakeException from a late line
            // is caught here too.
            var rows = Csv.Read(text).ToList();
            if (rows.Count == 0)
            {
                return null;
            }

            // A header that is just a language gets its column in front: "en" becomes "Info.en" in
            // texts and "Text.en" in words, the form that ContentRow.TextOf looks up.
            var header = isTexts ? [.. rows[0].Select(cell => NameOfTextColumn(cell, "Info"))]
                : isWords ? [.. rows[0].Select(cell => NameOfTextColumn(cell, "Text"))]
                : rows[0];
            if (!CheckHeader(file, table, header, isTexts ? ["Name", "Where"] : []))
            {
                return null;
            }

            // A row of the wrong length is reported but does not stop the table; cells missing at
            // its end read as empty.
            mistakes.AddRange(
                from row in rows
                where row.Count != header.Count
                select new Mistake(file, row[0].Line, row[^1].Column, $"{row.Count} cells stand here, {header.Count} in the first line"));
            return new ContentTable(table, file, header, rows.Skip(1));
        }
        catch (MistakeException mistake)
        {
            mistakes.Add(new Mistake(file, mistake.Line, mistake.Column, mistake.Message));
            return null;
        }
    }

    private static Cell NameOfTextColumn(Cell cell, string column) =>
        Languages.All.Contains(cell.Text) ? cell with { Text = $"{column}.{cell.Text}" } : cell;

    private bool CheckHeader(string file, TableSchema table, IReadOnlyList<Cell> header, string[] remarks)
    {
        // The list also holds mistakes of earlier files, so only its growth tells whether this
        // header is good.
        var before = mistakes.Count;
        var known = table.Columns.SelectMany(NamesInFile).Concat(remarks).ToHashSet();
        var seen = new HashSet<string>();
        foreach (var cell in header)
        {
            if (!known.Contains(cell.Text))
            {
                mistakes.Add(new Mistake(file, cell.Line, cell.Column, $"{table.Name} has no column {cell.Text}"));
            }
            else if (!seen.Add(cell.Text))
            {
                mistakes.Add(new Mistake(file, cell.Line, cell.Column, $"the column {cell.Text} stands twice"));
            }
        }

        // The key must be there, and other columns may be left out whole. A localized column that
        // has one language in the header needs all the others too.
        var needed = table.Columns.Where(column => column == table.Key || NamesInFile(column).Any(seen.Contains)).SelectMany(NamesInFile);
        mistakes.AddRange(needed.Where(name => !seen.Contains(name))
            .Select(name => new Mistake(file, header[0].Line, 1, $"the column {name} is missing")));
        return mistakes.Count == before;
    }

    private static IEnumerable<string> NamesInFile(ColumnSchema column) =>
        column.IsLocalized ? Languages.All.Select(language => $"{column.Name}.{language}") : [column.Name];
}
