/*
 * Inflates and deflates frame bodies in memory; inflating works in a pooled buffer that doubles as
 * needed and gives up once the result passes the caller's limit.
 */
using System.Buffers;
using System.IO.Compression;

namespace Voidrim.Protocol;

internal static class Gzip
{
    /// <summary>Inflates a part of a buffer, as long as the result stays within the limit.</summary>
    public static byte[] Inflate(byte[] buffer, int offset, int count, int limit)
    {
        using var stream = new GZipStream(new MemoryStream(buffer, offset, count), CompressionMode.Decompress);
        // A first guess at the size: 5000 bytes ask for 20000, 100 for 4096.
        var inflated = ArrayPool<byte>.Shared.Rent(Math.Max(count * 4, 4096));
        var length = 0;
        while (true)
        {
            var read = stream.Read(inflated, length, inflated.Length - length);
            length += read;
            if (length > limit)
            {
                throw new InvalidDataException($"A body inflates to more than {limit} bytes.");
            }

            if (read == 0)
            {
                break;
            }

            // A read into no space returns 0, which would pass for the end and cut the body short.
            if (length == inflated.Length)
            {
                var larger = ArrayPool<byte>.Shared.Rent(length * 2);
                inflated.CopyTo(larger, 0);
                ArrayPool<byte>.Shared.Return(inflated);
                inflated = larger;
            }
        }

        var body = inflated.AsSpan(0, length).ToArray();
        ArrayPool<byte>.Shared.Return(inflated);
        return body;
    }

    public static byte[] Deflate(byte[] body)
    {
        using var zipped = new MemoryStream();
        // Disposing this stream writes the last gzip bytes, so it must close before the result is
        // taken; ToArray still works on a closed MemoryStream.
        using (var stream = new GZipStream(zipped, CompressionLevel.Fastest))
        {
            stream.Write(body);
        }

        return zipped.ToArray();
    }
}
