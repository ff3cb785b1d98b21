using System.Globalization;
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
    private readonly string folder;

    public PictureCache(string folder)
    {
        this.folder = folder;
        Task.Run(Trim);
    }

    /// <summary>Reads a picture, or draws and keeps it; any thread may call.</summary>
    public SKImage Get(PixelPicture picture, float scale)
    {
        var file = FileOf(picture, scale);
        if (Read(file) is { } kept)
        {
            return kept;
        }

        var made = picture.Make(scale);
        Write(file, made);
        return made;
    }

    /// <summary>Names come from outside too, so they never become part of a path as they are.</summary>
    private string FileOf(PixelPicture picture, float scale)
    {
        var key = string.Create(CultureInfo.InvariantCulture, $"{picture.Version}/{scale}/{picture.Name.ToUpperInvariant()}");
        var hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)).AsSpan(0, 16));
        return Path.Combine(folder, hash[..2], hash);
    }

    private static SKImage? Read(string file)
    {
        try
        {
            using var bitmap = File.Exists(file) ? SKBitmap.Decode(file) : null;
            bitmap?.SetImmutable();
            return bitmap is null ? null : SKImage.FromBitmap(bitmap);
        }
        catch (IOException)
        {
            return null;
        }
    }

    private static void Write(string file, SKImage image)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            using var pixels = image.PeekPixels();
            using var data = pixels?.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1)) ?? image.Encode();

            // Two games may run at once, and either may be killed: a file appears whole or not at all.
            var draft = $"{file}.{Guid.NewGuid():N}";
            using (var stream = File.Create(draft))
            {
                data.SaveTo(stream);
            }

            File.Move(draft, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.WarnOnce($"Pictures can't be kept on disk: {error.Message}");
        }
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
