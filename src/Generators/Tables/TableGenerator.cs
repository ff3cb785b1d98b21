using Microsoft.CodeAnalysis;

namespace Voidrim.Generators.Tables;

/// <summary>
/// Makes the row class of every table in the "*.tables" files of a project, the list of them all, and the names of texts.
/// </summary>
[Generator]
public sealed class TableGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var files = context.AdditionalTextsProvider
            .Where(file => file.Path.EndsWith(".tables", StringComparison.Ordinal))
            .Select((file, cancel) => (Name: Path.GetFileNameWithoutExtension(file.Path), Text: file.GetText(cancel)?.ToString() ?? ""));

        context.RegisterSourceOutput(files, (output, file) =>
            output.AddSource($"{file.Name}.tables.g.cs", Guarded(() => RowClassWriter.Write(SchemaReader.Read(file.Text)))));

        var texts = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == "texts.csv")
            .Select((file, cancel) => file.GetText(cancel)?.ToString() ?? "");
        context.RegisterSourceOutput(texts, (output, text) => output.AddSource("Say.g.cs", TextNameWriter.Write(text)));

        context.RegisterSourceOutput(files.Collect(), (output, all) =>
        {
            if (!all.IsEmpty)
            {
                var tables = all.SelectMany(file => SchemaReader.Read(file.Text));
                output.AddSource("TableCatalogue.g.cs", Guarded(() => CatalogueWriter.Write(tables)));
            }
        });
    }

    /// <summary>A mistake in the schema becomes a compiler error that says where it is.</summary>
    private static string Guarded(Func<string> write)
    {
        try
        {
            return write();
        }
        catch (FormatException mistake)
        {
            return "#error Table schema, " + mistake.Message;
        }
    }
}
