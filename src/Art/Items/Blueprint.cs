/*
 * Paints a slightly turned sheet with a grid and a rolled edge, then lays a picture of the ship
 * over it, recoloured by a matrix. One paint serves sheet, grid and roll, so its shader and colour
 * must be set anew between them. The canvas is restored before the ship is placed, so the ship
 * does not turn with the sheet.
 */
using SkiaSharp;

namespace Voidrim.Art.Items;

/// <summary>The plan of a ship: the ship itself, in white on a blue sheet.</summary>
internal static class Blueprint
{
    private const int Squares = 8;
    private static readonly SKColor Paper = new(0xFF1A54B0);

    /// <summary>Turns light and shade into white and blue.</summary>
    private static readonly float[] Print =
    [
        0.42f, 0.82f, 0.16f, 0, -0.02f, 0.3f, 0.6f, 0.1f, 0, 0.3f, 0.12f, 0.24f, 0.04f, 0, 0.72f, 0, 0, 0, 1, 0,
    ];

    public static SKImage Draw(ShipType type, int design, int size) => Picture.Draw(size, size, canvas =>
    {
        var sheet = SKRect.Create(size * 0.07f, size * 0.07f, size * 0.86f, size * 0.86f);
        using var tones = SKShader.CreateLinearGradient(new(0, 0), new(size, size), [Paper, Paper.Darker(0.45f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = tones };
        canvas.Save();
        canvas.RotateDegrees(-5, size / 2f, size / 2f);
        canvas.DrawRect(sheet, paint);
        paint.Shader = null;
        paint.Color = SKColors.White.Fade(0.14f);
        paint.StrokeWidth = size / 110f;
        for (var i = 1; i < Squares; i++)
        {
            // One value serves as both x and y, which holds only while the sheet is square with
            // equal left and top.
            var at = sheet.Left + (sheet.Width * i / Squares);
            canvas.DrawLine(at, sheet.Top, at, sheet.Bottom, paint);
            canvas.DrawLine(sheet.Left, at, sheet.Right, at, paint);
        }

        var roll = SKRect.Create(size * 0.035f, size * 0.045f, size * 0.09f, size * 0.91f);
        using var round = SKShader.CreateLinearGradient(
            new(roll.Left, 0), new(roll.Right, 0), [Paper, Paper.Lighter(0.55f), Paper.Darker(0.4f)], SKShaderTileMode.Clamp);
        paint.Shader = round;
        // The alpha of the colour also applies to a shader, so the faint white of the grid would
        // leave the roll nearly transparent.
        paint.Color = SKColors.White;
        canvas.DrawRoundRect(roll, size * 0.03f, size * 0.02f, paint);
        canvas.Restore();

        using var ship = Ship.Draw(type, 2, size, design, heading: -MathF.PI / 4);
        // Black becomes (0, 0.3, 0.72), a blue, and white exceeds 1 in each channel and is cut to
        // white. Alpha is kept, so the sheet shows around the ship.
        using var print = SKColorFilter.CreateColorMatrix(Print);
        using var ink = new SKPaint { ColorFilter = print };
        canvas.Place(ship, MathF.Round(size * 0.03f), 0, ink);
    });
}
