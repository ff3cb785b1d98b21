using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Bench.Drawing;

/// <summary>The small things of the battle scene, in the sizes that the game's own have.</summary>
internal sealed class BattleShapes : IPictureSource
{
    public Picture? Find(string name) => name switch
    {
        "shipFlame" => Light(name, 40, 16, Colours.Cyan),
        "bullet" => Light(name, 24, 8, Colours.Amber),
        "hullTrack" => Box(name, Colours.Deep),
        "hullLoad" => Box(name, Colours.Good),
        _ => null,
    };

    private static PixelPicture Box(string name, SKColor colour) => Shape(name, 48, 5, canvas => canvas.Clear(colour));

    /// <summary>
    /// Paints in a unit square stretched to the picture's size, so the round gradient becomes an
    /// ellipse: at 40 by 16 it reaches 20 to the sides and 8 up and down.
    /// </summary>
    private static PixelPicture Light(string name, int width, int height, SKColor colour) => Shape(name, width, height, canvas =>
    {
        using var shader = SKShader.CreateRadialGradient(
            new(0.5f, 0.5f), 0.5f, [SKColors.White, colour, colour.Fade(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.Scale(width, height);
        canvas.DrawRect(0, 0, 1, 1, paint);
    });

    private static PixelPicture Shape(string name, int width, int height, Action<SKCanvas> paint) => new(name, width, height, scale =>
    {
        // The surface grows with the scale, 40 by 16 becoming 80 by 32 at scale 2, while paint
        // keeps to unscaled units.
        using var surface = SKSurface.Create(new SKImageInfo((int)(width * scale), (int)(height * scale)));
        surface.Canvas.Scale(scale);
        paint(surface.Canvas);
        return surface.Snapshot();
    });
}
