using System.Buffers.Binary;

namespace Voidrim.Protocol;

/// <summary>
/// Cuts a stream of bytes into frames, however the bytes arrive, and makes the frames that the other side cuts:
/// <code>
/// while ((count = await socket.ReceiveAsync(frames.Free)) > 0)
/// {
///     frames.Received(count);
///     while (frames.TryRead(out var frame)) …
/// }
/// </code>
/// A frame is its length (4 bytes, header included), a flag for a gzipped body, the message id (2 bytes) and the body,
/// whose first and last bytes have changed places. A stream that breaks these rules raises an
/// <see cref="InvalidDataException"/>; nothing after that can be read.
/// </summary>
public sealed class Frames
{
    /// <summary>The longest frame, and the longest body once inflated.</summary>
    public const int MaxLength = 16 << 20;

    private const int HeaderLength = 7;
    private const int UsualBuffer = 64 << 10;

    private byte[] buffer = new byte[UsualBuffer];
    private int start;
    private int end;

    /// <summary>Where the next bytes go. Read the frames that are complete before asking again.</summary>
    public Memory<byte> Free
    {
        get
        {
            if (start == end || end > buffer.Length - UsualBuffer / 4)
            {
                MakeRoom();
            }

            return buffer.AsMemory(end);
        }
    }

    /// <summary>Tells how many bytes were put into <see cref="Free"/>.</summary>
    public void Received(int count) => end += count;

    /// <summary>Takes the next frame if all of it has arrived.</summary>
    public bool TryRead(out Frame frame)
    {
        frame = default;
        var pending = buffer.AsSpan(start, end - start);
        if (pending.Length < HeaderLength)
        {
            return false;
        }

        var length = BinaryPrimitives.ReadInt32LittleEndian(pending);
        if (length is < HeaderLength or > MaxLength)
        {
            throw new InvalidDataException($"A frame cannot have {length} bytes.");
        }

        if (pending.Length < length)
        {
            return false;
        }

        var body = pending[4] == 0
            ? pending[HeaderLength..length].ToArray()
            : Gzip.Inflate(buffer, start + HeaderLength, length - HeaderLength, MaxLength);
        Exchange(body);
        frame = new Frame(BinaryPrimitives.ReadUInt16LittleEndian(pending[5..]), body);
        start += length;
        return true;
    }

    /// <summary>The frame of a message; without a record its body is empty. Names go out as stored, not translated.</summary>
    public static byte[] Write(ushort id, IRecord? record = null)
    {
        var writer = new BodyWriter(translate: null);
        if (record is not null)
        {
            writer.Add(record);
        }

        var frame = Write(id, writer.Written);
        writer.Return();
        return frame;
    }

    /// <summary>The frame of a body that is already written.</summary>
    public static byte[] Write(ushort id, ReadOnlySpan<byte> body, bool zip = false)
    {
        if (zip)
        {
            var plain = body.ToArray();
            Exchange(plain);
            body = Gzip.Deflate(plain);
        }

        var frame = new byte[HeaderLength + body.Length];
        BinaryPrimitives.WriteInt32LittleEndian(frame, frame.Length);
        frame[4] = zip ? (byte)1 : (byte)0;
        BinaryPrimitives.WriteUInt16LittleEndian(frame.AsSpan(5), id);
        body.CopyTo(frame.AsSpan(HeaderLength));
        if (!zip)
        {
            Exchange(frame.AsSpan(HeaderLength));
        }

        return frame;
    }

    private static void Exchange(Span<byte> body)
    {
        if (body.Length > 1)
        {
            (body[0], body[^1]) = (body[^1], body[0]);
        }
    }

    /// <summary>Moves what is pending to the front; grows when a frame fills the buffer, shrinks back once it is gone.</summary>
    private void MakeRoom()
    {
        var pending = end - start;
        var size = pending > buffer.Length / 2 ? buffer.Length * 2 : pending == 0 ? UsualBuffer : buffer.Length;
        var target = size == buffer.Length ? buffer : new byte[size];
        Array.Copy(buffer, start, target, 0, pending);
        buffer = target;
        start = 0;
        end = pending;
    }
}
