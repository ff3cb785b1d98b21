namespace Voidrim.Engine.Markup;

/// <summary>An element of a layout once parts, styles and repeats are resolved.</summary>
/// <param name="At">File and line, for messages.</param>
internal sealed record Element(string Tag, string At, Dictionary<string, string> Attributes, List<Element> Children)
{
    /// <summary>Removes and returns an attribute, so that only unknown ones are left over.</summary>
    public string? Take(string attribute) => Attributes.Remove(attribute, out var value) ? value : null;

    public LayoutException Error(string message) => new($"{At}: {message}");
}
