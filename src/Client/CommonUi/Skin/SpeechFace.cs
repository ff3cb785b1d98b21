using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The bubble of a chat message; the player's own are on the right.</summary>
public static class SpeechFace
{
    private static readonly Part<bool> Part = new(Stretch.Both, new Edges(16), 0, Paint);

    public static void Draw(SKCanvas canvas, SKRect box, bool own) => Part.Draw(canvas, box, own);

    private static void Paint(SKCanvas canvas, SKRect box, bool own)
    {
        using var shape = Cut.Path(box, Cut.Large, own ? Corners.TopLeft : Corners.BottomRight);
        canvas.Fill(shape, own ? new SKColor(0xFF184765) : new SKColor(0xFF182C47));
    }
}
