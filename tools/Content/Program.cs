using Voidrim.Content;

const string Usage = """
    Run it in the project's folder.
      build OUTPUT                    checks the content and writes the tables that the game loads
      show                            lists the tables that have rows
      show TABLE [KEY [LANGUAGE]]     prints rows with their texts
    """;

return args switch
{
    ["build", var output] => Commands.Build(output),
    ["show"] => Commands.List(),
    ["show", var table, .. { Length: <= 2 } choice] => Commands.Show(table, choice.ElementAtOrDefault(0), choice.ElementAtOrDefault(1)),
    _ => Commands.Explain(Usage),
};
