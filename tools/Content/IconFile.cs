using SkiaSharp;
using Voidrim.Art;

namespace Voidrim.Content;

/// <summary>The game's sign in the form in which a program for Windows carries it.</summary>
internal static class IconFile
{
    private const int HeaderLength = 6, EntryLength = 16;

    private static readonly int[] Sizes = [16, 24, 32, 48, 64, 128, 256];

    public static void Write(Stream output)
    {
        var pictures = Sizes.Select(Draw).ToList();
        using var writer = new BinaryWriter(output);
        writer.Write((ushort)0);
        writer.Write((ushort)1);
        writer.Write((ushort)Sizes.Length);
        var start = HeaderLength + (EntryLength * Sizes.Length);
        for (var i = 0; i < Sizes.Length; i++)
        {
            // A side of 256 is written as 0. Then: no palette, one plane, 32 bits a pixel.
            writer.Write((byte)Sizes[i]);
            writer.Write((byte)Sizes[i]);
            writer.Write((ushort)0);
            writer.Write((ushort)1);
            writer.Write((ushort)32);
            writer.Write(pictures[i].Length);
            writer.Write(start);
            start += pictures[i].Length;
        }

        pictures.ForEach(writer.Write);
    }

    private static byte[] Draw(int size)
    {
        using var bitmap = new SKBitmap(size, size);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        Wordmark.DrawIcon(canvas, SKRect.Create(size, size));
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, quality: 100);
        return png.ToArray();
    }
}
