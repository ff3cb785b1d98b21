using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Filters that multiply colours, kept because the same few tints come back on every frame.</summary>
internal sealed class Tints
{
    private const int Most = 64;
    private readonly Dictionary<SKColor, SKColorFilter> known = [];

    /// <summary>Null for white, which changes nothing. The opacity of the colour has no say.</summary>
    public SKColorFilter? Of(SKColor colour)
    {
        colour = colour.WithAlpha(255);
        if (colour == SKColors.White)
        {
            return null;
        }

        if (!known.TryGetValue(colour, out var filter))
        {
            if (known.Count == Most)
            {
                Clear();
            }

            known[colour] = filter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.Modulate);
        }

        return filter;
    }

    private void Clear()
    {
        foreach (var filter in known.Values)
        {
            filter.Dispose();
        }

        known.Clear();
    }
}
