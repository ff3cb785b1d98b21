using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>The two families of the game: a condensed one for titles, an open one for reading.</summary>
public enum Face
{
    Text,
    TextStrong,
    Title,
    TitleStrong,
}

/// <summary>Bold letters come from a face of their own.</summary>
internal static class StrongFaces
{
    public static Face Strong(this Face face) => face is Face.Title or Face.TitleStrong ? Face.TitleStrong : Face.TextStrong;
}

/// <summary>The fonts inside this assembly.</summary>
internal sealed class LoadedFace
{
    private static readonly LoadedFace[] All = [.. Enum.GetNames<Face>().Select(name => new LoadedFace(name))];

    private readonly SKFont font;

    private LoadedFace(string name)
    {
        using var stream = typeof(LoadedFace).Assembly.GetManifestResourceStream(name + ".ttf")
            ?? throw new InvalidOperationException($"The font {name} is missing from the assembly.");
        Typeface = SKTypeface.FromStream(stream);
        font = new SKFont(Typeface, 1);
        CapitalHeight = font.Metrics.CapHeight;
    }

    public SKTypeface Typeface { get; }

    /// <summary>Height of a capital letter, in parts of the font size.</summary>
    public float CapitalHeight { get; }

    public static LoadedFace Of(Face face) => All[(int)face];

    public bool Has(int character) => font.ContainsGlyph(character);
}
