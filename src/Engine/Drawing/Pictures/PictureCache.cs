using System.Buffers;
using System.Buffers.Binary;
using System.Globalization;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>
/// Pictures on disk, so that the second start is quick. Losing it costs only time, so whatever is wrong with a file, the picture is
/// drawn anew.
/// </summary>
internal sealed class PictureCache
{
    private const long MostBytes = 1L << 30;
    private const int MostPixels = 8192;

    /// <summary>Width and height, before the pixels. Those are packed lightly: that reads twice as fast as a PNG.</summary>
    private const int HeadSize = 8;

    /// <summary>Files pass through memory in pieces: a whole one would take as much again as its picture.</summary>
    private const int PieceSize = 64 << 10;

    private readonly string folder;

    public PictureCache(string folder)
    {
        this.folder = folder;
        Task.Run(Trim);
    }

    /// <summary>Reads a picture, or draws and keeps it; any thread may call.</summary>
    public SKImage Get(PixelPicture picture, float scale)
    {
        if (Read(picture, scale) is { } kept)
        {
            return kept;
        }

        var made = picture.Make(scale);
        Write(FileOf(picture, scale), made);
        return made;
    }

    /// <summary>Null if it is not kept.</summary>
    public SKImage? Read(PixelPicture picture, float scale) => Read(FileOf(picture, scale));

    public bool Has(PixelPicture picture, float scale) => File.Exists(FileOf(picture, scale));

    /// <summary>Draws and keeps a picture for later, unless that has been done.</summary>
    public void Store(PixelPicture picture, float scale)
    {
        if (!Has(picture, scale))
        {
            using var made = picture.Make(scale);
            Write(FileOf(picture, scale), made);
        }
    }

    /// <summary>Names come from outside too, so they never become part of a path as they are.</summary>
    private string FileOf(PixelPicture picture, float scale)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"{picture.Version}/{scale}/{picture.Name.ToUpperInvariant()}");
        var hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)).AsSpan(0, 16));
        return Path.Combine(folder, hash[..2], hash);
    }

    /// <summary>Null if there is no such file, or it is damaged.</summary>
    private static SKImage? Read(string file)
    {
        if (!File.Exists(file))
        {
            return null;
        }

        try
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
            Span<byte> head = stackalloc byte[HeadSize];
            stream.ReadExactly(head);
            var (width, height) = (BinaryPrimitives.ReadInt32LittleEndian(head), BinaryPrimitives.ReadInt32LittleEndian(head[4..]));
            if (width is < 1 or > MostPixels || height is < 1 or > MostPixels)
            {
                return null;
            }

            using var bitmap = new SKBitmap(new SKImageInfo(width, height));
            using var unpacked = new BrotliStream(stream, CompressionMode.Decompress);
            unpacked.ReadExactly(bitmap.GetPixelSpan());
            bitmap.SetImmutable();
            return unpacked.ReadByte() < 0 ? SKImage.FromBitmap(bitmap) : null;
        }
        catch (Exception error)
            when (error is IOException or UnauthorizedAccessException or InvalidOperationException or InvalidDataException)
        {
            return null;
        }
    }

    private static void Write(string file, SKImage image)
    {
        try
        {
            // Two games may run at once, and either may be killed: a file appears whole or not at all.
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            var draft = $"{file}.{Guid.NewGuid():N}";
            using (var stream = File.Create(draft))
            {
                Span<byte> head = stackalloc byte[HeadSize];
                BinaryPrimitives.WriteInt32LittleEndian(head, image.Width);
                BinaryPrimitives.WriteInt32LittleEndian(head[4..], image.Height);
                stream.Write(head);
                using var pixels = image.PeekPixels();
                Pack(pixels.GetPixelSpan(), stream);
            }

            File.Move(draft, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.WarnOnce($"Pictures can't be kept on disk: {error.Message}");
        }
    }

    private static void Pack(ReadOnlySpan<byte> pixels, Stream stream)
    {
        using var encoder = new BrotliEncoder(quality: 1, window: 20);
        var piece = ArrayPool<byte>.Shared.Rent(PieceSize);
        OperationStatus status;
        do
        {
            status = encoder.Compress(pixels, piece, out var taken, out var length, isFinalBlock: true);
            stream.Write(piece, 0, length);
            pixels = pixels[taken..];
        }
        while (status is OperationStatus.DestinationTooSmall);
        ArrayPool<byte>.Shared.Return(piece);
    }

    /// <summary>Deletes the oldest files when there are too many.</summary>
    private void Trim()
    {
        try
        {
            var room = MostBytes;
            var files = Directory.CreateDirectory(folder).GetFiles("*", SearchOption.AllDirectories);
            foreach (var file in files.OrderByDescending(file => file.LastAccessTimeUtc))
            {
                room -= file.Length;
                if (room < 0)
                {
                    file.Delete();
                }
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.WarnOnce($"Old pictures can't be deleted: {error.Message}");
        }
    }
}
