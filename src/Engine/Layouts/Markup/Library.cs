/*
 * Learn files the definitions found below an element in two tables by name, from which Part and
 * Style answer, with null for an unknown name.
 */
using System.Xml.Linq;

namespace Voidrim.Engine.Markup;

/// <summary>Parts and styles by name: those of one file, or those that all files share.</summary>
internal sealed class Library
{
    private readonly Dictionary<string, XElement> parts = [];
    private readonly Dictionary<string, XElement> styles = [];

    public static bool IsDefinition(XElement element) => element.Name.LocalName is "Part" or "Style";

    public XElement? Part(string name) => parts.GetValueOrDefault(name);

    public XElement? Style(string name) => styles.GetValueOrDefault(name);

    /// <summary>Takes in what an element defines.</summary>
    public void Learn(XElement from)
    {
        // Looks at every depth but not at the element itself, so a definition inside another
        // counts too.
        foreach (var definition in from.Descendants().Where(IsDefinition))
        {
            var name = definition.Attribute("name")?.Value ?? throw definition.Error("a name is missing");
            if (definition.Name.LocalName == "Style")
            {
                // A later style of the same name replaces the earlier one, as with parts.
                styles[name] = definition;
            }
            else
            {
                // Keeps the Part element itself, not its child.
                parts[name] = definition.Elements().Count() == 1 ? definition : throw definition.Error("a part has one outermost element");
            }
        }
    }
}
