using System.Collections.Specialized;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Pages of the web back-end. Every public method that takes a query answers the page of its own name: a number or a text goes out as
/// it is, anything else as JSON. A refusal goes out as its number.
/// </summary>
internal abstract class WebPages
{
    /// <summary>Stands in the query if a second player's game asks.</summary>
    public const string IsVisitor = "is_visitor";

    public Server Server { get; set; } = null!;

    protected static int Number(string? text) => int.TryParse(text, out var number) ? number : throw new Refusal(Say.WrongInput);

    protected static string Text(NameValueCollection query, string key) => query[key] ?? "";
}
