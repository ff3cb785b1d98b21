namespace Voidrim.Generators.Tables;

/// <summary>One table as the schema describes it: its name, its columns in cell order, and what is particular to it.</summary>
internal sealed class TableSchema(string name, string about, IReadOnlyList<Rule> rules, IReadOnlyList<ColumnSchema> columns)
{
    public string Name { get; } = name;
    public string About { get; } = about;
    public IReadOnlyList<Rule> Rules { get; } = rules;
    public IReadOnlyList<ColumnSchema> Columns { get; } = columns;

    public ColumnSchema Key => Columns[0];

    public Rule? Rule(string name) => Rules.FirstOrDefault(rule => rule.Name == name);
}

/// <summary>One column: type, rules that its cells keep, and what it means.</summary>
internal sealed class ColumnSchema(string name, string type, string about, IReadOnlyList<Rule> rules)
{
    public string Name { get; } = name;
    public string Type { get; } = type;
    public string About { get; } = about;
    public IReadOnlyList<Rule> Rules { get; } = rules;

    /// <summary>The column's words stand in the language tables, not in its cells.</summary>
    public bool IsLocalized => Type == "text";

    public Rule? Rule(string name) => Rules.FirstOrDefault(rule => rule.Name == name);
}

/// <summary>A word of the schema with its arguments: "row(hero_config)".</summary>
internal sealed class Rule(string name, IReadOnlyList<string> arguments)
{
    public string Name { get; } = name;
    public IReadOnlyList<string> Arguments { get; } = arguments;
}
