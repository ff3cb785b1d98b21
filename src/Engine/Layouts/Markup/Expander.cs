/*
 * Walks the XML recursively and builds elements from it, with a Scope that carries the values for
 * {names} and the content for a slot. Expand skips definitions and repeats an element, ExpandOne
 * fills in its attributes and tells parts, slots and ordinary elements apart. Use opens a new
 * scope for the inside of a part, while slot content keeps the scope in which it was written.
 * Definitions of the layout itself are learned first and win over the shared ones.
 */
using System.Xml.Linq;

namespace Voidrim.Engine.Markup;

/// <summary>Turns the XML of a layout into plain elements: puts in shared parts, styles, and what is repeated.</summary>
internal sealed class Expander(Library shared)
{
    /// <summary>Parts and styles may use others, but not themselves.</summary>
    private const int MostDepth = 16;

    private readonly Library own = new();

    public Element Expand(XElement root)
    {
        own.Learn(root);
        var elements = new List<Element>();
        Expand(root, new Scope([], null), elements);
        return elements.Count == 1 ? elements[0] : throw root.Error("a layout has one outermost element");
    }

    /// <summary>"5", "0..4", or words with commas between them.</summary>
    private static IEnumerable<(int Number, string Word)> Times(string repeat)
    {
        var ends = repeat.Split("..");
        var first = 1;
        // "5" gives 1 to 5 and "0..4" gives 0 to 4, while "0" or "4..2" gives nothing at all. What
        // isn't numeric falls through to words: "red, blue" gives (1, red) and (2, blue).
        if (int.TryParse(ends[^1], out var last) && (ends.Length == 1 || (ends.Length == 2 && int.TryParse(ends[0], out first))))
        {
            return Enumerable.Range(first, Math.Max(0, last - first + 1)).Select(number => (number, $"{number}"));
        }

        return repeat.Split(',', StringSplitOptions.TrimEntries).Select((word, index) => (index + 1, word));
    }

    private void Expand(XElement source, Scope scope, List<Element> into)
    {
        if (Library.IsDefinition(source))
        {
            return;
        }

        if (source.Attribute("repeat") is not { } repeat)
        {
            ExpandOne(source, scope, into);
            return;
        }

        // The repeat text is filled from the outer scope, so an inner repeat can depend on the {n}
        // of an outer one.
        foreach (var (number, word) in Times(scope.Fill(repeat.Value)))
        {
            ExpandOne(source, scope.With(("n", $"{number}"), ("it", word)), into);
        }
    }

    private void ExpandOne(XElement source, Scope scope, List<Element> into)
    {
        var attributes = source.Attributes().Where(attribute => attribute.Name.LocalName != "repeat")
            .ToDictionary(attribute => attribute.Name.LocalName, attribute => scope.Fill(attribute.Value));
        // This is tested after filling and once per repetition, so a condition can use {n}, and
        // "{title}" drops the element when title is empty.
        if (attributes.Remove("if", out var condition) && condition is "" or "false")
        {
            return;
        }

        switch (source.Name.LocalName)
        {
            case "Use":
                into.Add(Use(source, attributes, scope));
                break;
            case "Slot":
                // Slot content is filled with the values of the place that uses the part, not with
                // those of the part. Without content, nothing is put in.
                ExpandAll(scope.Slot?.Content ?? [], scope.Slot?.Scope ?? scope, into);
                break;
            default:
                var element = new Element(source.Name.LocalName, source.At(), Styled(attributes), []);
                ExpandAll(source.Elements(), scope, element.Children);
                into.Add(element);
                break;
        }
    }

    private void ExpandAll(IEnumerable<XElement> sources, Scope scope, List<Element> into)
    {
        foreach (var source in sources)
        {
            Expand(source, scope, into);
        }
    }

    /// <summary>Adds what a style sets; what the element sets itself comes first.</summary>
    private Dictionary<string, string> Styled(Dictionary<string, string> attributes)
    {
        // A style can bring a "style" of its own, which the next round resolves; the limit ends a
        // circle. TryAdd lets the element win over its style, and that style over the one it
        // builds on.
        for (var depth = 0; depth < MostDepth && attributes.TryGetValue("style", out var name); depth++)
        {
            if ((own.Style(name) ?? shared.Style(name)) is not { } style)
            {
                break;
            }

            attributes.Remove("style");
            foreach (var attribute in style.Attributes().Where(attribute => attribute.Name.LocalName != "name"))
            {
                attributes.TryAdd(attribute.Name.LocalName, attribute.Value);
            }
        }

        return attributes;
    }

    /// <summary>The element of a part. Attributes that the part doesn't ask for go to that element.</summary>
    private Element Use(XElement source, Dictionary<string, string> attributes, Scope scope)
    {
        attributes.Remove("part", out var name);
        var part = own.Part(name ?? "") ?? shared.Part(name ?? "") ?? throw source.Error($"there is no part \"{name}\"");
        // Depth grows by one per nested part, so 16 levels work and a part that keeps using itself
        // ends here instead of overflowing the stack.
        if (scope.Depth == MostDepth)
        {
            throw source.Error($"part \"{name}\" uses itself");
        }

        // A part's attributes are its parameters and their defaults. ToArray must run here,
        // because the query also removes the given ones from attributes: with a parameter "text",
        // text="Go" fills {text}, and only the others, say left="5", remain for the loop below.
        var values = part.Attributes().Select(attribute => attribute.Name.LocalName).Where(wanted => wanted != "name")
            .Select(wanted => (wanted, attributes.Remove(wanted, out var given) ? given : part.Attribute(wanted)!.Value)).ToArray();
        var elements = new List<Element>();
        Expand(part.Elements().Single(), new Scope(values, new Slot(source.Elements(), scope), scope.Depth + 1), elements);
        // The part's single child can still give none or several elements through "if" or
        // "repeat".
        if (elements.Count != 1)
        {
            throw source.Error($"part \"{name}\" must give one element");
        }

        // These are set after the part's own attributes and styles were worked out, so they
        // replace both.
        foreach (var (key, value) in attributes)
        {
            elements[0].Attributes[key] = value;
        }

        // Messages about this element point to where the part is used, not to where it is defined.
        return elements[0] with { At = source.At() };
    }

    /// <summary>What {names} stand for, and what a part puts into its slot.</summary>
    private sealed record Scope((string Name, string Value)[] Values, Slot? Slot, int Depth = 0)
    {
        /// <summary>
        /// New values go in front because Fill replaces in order: the innermost {n} is used up
        /// before an outer one is tried.
        /// </summary>
        public Scope With(params (string, string)[] more) => this with { Values = [.. more, .. Values] };

        public string Fill(string text)
        {
            if (text.Contains('{'))
            {
                foreach (var (name, value) in Values)
                {
                    text = text.Replace($"{{{name}}}", value);
                }
            }

            return text;
        }
    }

    private sealed record Slot(IEnumerable<XElement> Content, Scope Scope);
}
