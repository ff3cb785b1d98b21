using SkiaSharp;

namespace Voidrim.Client;

/// <summary>The farthest layer of space. Each star system has a colour of its own.</summary>
public sealed class SkyBox : SkyPlane
{
    /// <summary>Systems whose colours are alike follow each other in groups of eight.</summary>
    private const int Colours = 49;

    private const float Low = 77 / 255f;
    private const float High = 144 / 255f;

    /// <summary>Shows the colour of the system in view.</summary>
    public void setColor() => Colour = ColourOf(Common.mapAreaId);

    public static SKColor ColourOf(int areaId)
    {
        var place = areaId % Colours;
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
        return new SKColorF(red / High, green / High, blue / High);
    }

    protected override void OnStart() => setColor();
}
