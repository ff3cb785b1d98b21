/*
 * Picks a command by the count and words of the arguments and returns its result as the exit code.
 */
using Voidrim.Content;

const string Usage = """
    Run it in the project's folder.
      build OUTPUT                    checks the content and writes the tables that the game loads
      icon FILE                       draws the program's icon for Windows
      show                            lists the tables that have rows
      show TABLE [KEY [LANGUAGE]]     prints rows with their texts
    """;

// Words left out after the table reach Commands.Show as null; a third one falls through to the
// usage text.
return args switch
{
    ["build", var output] => Commands.Build(output),
    ["icon", var file] => Commands.DrawIcon(file),
    ["show"] => Commands.List(),
    ["show", var table, .. { Length: <= 2 } choice] => Commands.Show(table, choice.ElementAtOrDefault(0), choice.ElementAtOrDefault(1)),
    _ => Commands.Explain(Usage),
};
