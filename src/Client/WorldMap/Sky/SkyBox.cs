using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The farthest layer of space. Each star system has a colour of its own.</summary>
public sealed class SkyBox : SkyPlane
{
    /// <summary>Systems whose colours are alike follow each other in groups of eight.</summary>
    private const int Count = 49;

    /// <summary>The tint is weak enough for the nebula's own colours to show.</summary>
    private const float Strength = 0.3f;

    private const float Low = 77 / 255f;
    private const float High = 144 / 255f;

    /// <summary>Shows the sky of the system in view.</summary>
    public void setColor()
    {
        PictureName = $"Sky_{Common.mapAreaId}_1";
        Colour = SKColors.White.Mix(ColourOf(Common.mapAreaId), Strength);
    }

    /// <summary>Gas and dust of a system, to be drawn before its map is opened.</summary>
    public static IEnumerable<string> PicturesOf(int areaId) => [$"Sky_{areaId}_1", $"Sky_{areaId}_3"];

    /// <summary>The map will be opened in a moment.</summary>
    public static void Prepare(PictureStore pictures)
    {
        foreach (var name in PicturesOf(Common.mapAreaId))
        {
            pictures.Prepare(name);
        }
    }

    public static SKColor ColourOf(int areaId)
    {
        var place = areaId % Count;
        var between = Low + (place * (High - Low) / 50);
        var (red, green, blue) = place switch
        {
            <= 16 => (Low, High, between),
            <= 24 => (High, between, Low),
            <= 32 => (High, Low, between),
            <= 40 => (between, High, Low),
            _ => (between, Low, High),
        };

        // As a tint: the strongest part leaves the picture as it is.
        return (SKColor)new SKColorF(red / High, green / High, blue / High);
    }

    protected override void OnStart() => setColor();
}
