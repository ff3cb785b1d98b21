/*
 * Turns names into pictures by asking the added sources and remembering each answer, so a source
 * must be added before its names are first requested.
 */
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>All pictures by name, each asked for once. An unknown name gives a visible stand-in and one line in the log.</summary>
public sealed class PictureStore
{
    private readonly List<IPictureSource> sources = [];
    /// <summary>
    /// Ignores case, so "Ship" and "SHIP" share one entry.
    /// </summary>
    private readonly Dictionary<string, Picture> known = new(StringComparer.OrdinalIgnoreCase);

    public void Add(IPictureSource source) => sources.Add(source);

    public Picture Get(string name)
    {
        if (known.TryGetValue(name, out var picture))
        {
            return picture;
        }

        // Lazy: sources are asked in the order they were added, and none after the first that
        // knows the name.
        picture = sources.Select(source => source.Find(name)).FirstOrDefault(found => found is not null);
        if (picture is null)
        {
            Log.WarnOnce($"No picture is called \"{name}\"");
            picture = new StandIn(name);
        }

        return known[name] = picture;
    }

    private sealed class StandIn(string name) : Picture(name, 64, 64)
    {
        public override void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state)
        {
            // At pen opacity 0.8 the fill is faded by 0.2 and the cross by 0.8; colour and state
            // play no part.
            pen.Canvas.Fill(box, Colours.Danger.Fade(0.25f * pen.Opacity));
            pen.Canvas.Line(box.Left, box.Top, box.Right, box.Bottom, Colours.Danger.Fade(pen.Opacity));
            pen.Canvas.Line(box.Left, box.Bottom, box.Right, box.Top, Colours.Danger.Fade(pen.Opacity));
        }
    }
}
