/*
 * Has HarfBuzz shape a part of a text in one typeface and appends the glyphs to the caller's list,
 * in measures that hold for every font size. The buffer and the fonts are shared without a lock,
 * so calls must come one at a time.
 */
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Voidrim.Engine;

/// <summary>A glyph and its place, in parts of the font size.</summary>
/// <param name="At">The first character that it stands for.</param>
internal readonly record struct Glyph(ushort Id, int At, float Advance, SKPoint Offset);

/// <summary>Turns letters into glyphs: pairs move together, marks find their letters.</summary>
internal static class Shaper
{
    private static readonly Dictionary<SKTypeface, Font> Fonts = [];
    private static readonly Buffer Buffer = new();

    public static void Shape(string text, int start, int end, SKTypeface typeface, List<Glyph> glyphs)
    {
        var unit = 1f / typeface.UnitsPerEm;
        Buffer.ClearContents();
        Buffer.AddUtf16(text.AsSpan(start, end - start));
        Buffer.GuessSegmentProperties();
        FontOf(typeface).Shape(Buffer);
        var infos = Buffer.GetGlyphInfoSpan();
        var places = Buffer.GetGlyphPositionSpan();
        for (var i = 0; i < infos.Length; i++)
        {
            var place = places[i];
            // Clusters count from the beginning of the part, so start makes them places in the
            // whole text. With 1000 units per em, an advance of 600 becomes 0.6. HarfBuzz counts y
            // upwards, Skia downwards.
            glyphs.Add(new Glyph(
                (ushort)infos[i].Codepoint, start + (int)infos[i].Cluster, place.XAdvance * unit,
                new(place.XOffset * unit, -place.YOffset * unit)));
        }
    }

    private static Font FontOf(SKTypeface typeface)
    {
        if (!Fonts.TryGetValue(typeface, out var font))
        {
            using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
            // HarfBuzz counts references, so the font keeps the face and its data when both are
            // disposed here.
            using var face = new HarfBuzzSharp.Face(blob, index);
            Fonts[typeface] = font = new Font(face);
            font.SetScale(typeface.UnitsPerEm, typeface.UnitsPerEm);
            font.SetFunctionsOpenType();
        }

        return font;
    }
}
