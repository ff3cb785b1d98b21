using Voidrim.Content;

const string Usage = """
    Content build SCHEMA CONTENT OUTPUT [NAMES]   check the content and write the tables that the game loads
    Content show  SCHEMA CONTENT TABLE [KEY [LANGUAGE]]   print rows with their texts
    """;

return args switch
{
    ["build", var schema, var content, var output, .. var names] => Commands.Build(schema, content, output, names.FirstOrDefault()),
    ["show", var schema, var content, var table, .. var choice] => Commands.Show(schema, content, table, choice.ElementAtOrDefault(0), choice.ElementAtOrDefault(1)),
    _ => Commands.Explain(Usage),
};
