using System.Buffers.Binary;

namespace Voidrim.Protocol.Tests;

/// <summary>
/// Feeds damaged frames to a reader, as a broken or hostile peer would. The reader may refuse them with an
/// <see cref="InvalidDataException"/>; any other error, or memory out of proportion, ends the run.
/// </summary>
internal sealed class MutatedFrames
{
    /// <summary>For one frame of some kilobytes, which may inflate to the longest body.</summary>
    private const long MostMemory = 8L * Frames.MaxLength;

    private readonly Random random;
    private readonly byte[][] bodies;
    private readonly ushort[] ids;
    private readonly byte[] bomb = Frames.Write(recv_login.Id, new byte[Frames.MaxLength + 1], zip: true);
    private Frames frames = new();

    public MutatedFrames(int seed)
    {
        var records = new RandomRecords(seed);
        var messages = RandomRecords.Classes.Where(type => type.IsAssignableTo(typeof(IMessage))).ToArray();
        random = new Random(seed);
        ids = Array.ConvertAll(messages, type => (ushort)type.GetField("Id")!.GetRawConstantValue()!);
        bodies = Array.ConvertAll(messages, type => RandomRecords.Encode(records.Make(type)));
    }

    /// <summary>How many frames were refused, or brought the connection down.</summary>
    public int Refused { get; private set; }

    public void Run(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // A wrong length can swallow what follows: go on with the same connection only now and then.
            frames = random.Next(4) == 0 ? frames : new Frames();
            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                Receive(Next());
            }
            catch (InvalidDataException)
            {
                Refused++;
                frames = new Frames();
            }

            var used = GC.GetAllocatedBytesForCurrentThread() - before;
            if (used > MostMemory)
            {
                throw new InvalidOperationException($"One frame took {used} bytes.");
            }
        }
    }

    private byte[] Next()
    {
        var one = random.Next(bodies.Length);
        var (id, body) = (ids[one], bodies[one]);
        switch (random.Next(8))
        {
            case 0:
                return random.Next(1_000) == 0 ? bomb : Frames.Write(id, Damage(body), zip: true);
            case 1:
                return Damage(Frames.Write(id, body));
            case 2:
                var wrong = Frames.Write(id, body);
                BinaryPrimitives.WriteInt32LittleEndian(wrong, random.Next(4) == 0 ? random.Next() : wrong.Length + random.Next(-9, 9));
                return wrong;
            case 3:
                return Frames.Write(ids[random.Next(ids.Length)], body);
            default:
                return Frames.Write(id, Damage(body));
        }
    }

    /// <summary>Changes some bytes, cuts some out, or repeats some.</summary>
    private byte[] Damage(byte[] bytes)
    {
        var (a, b) = (random.Next(bytes.Length + 1), random.Next(bytes.Length + 1));
        var (from, to) = (Math.Min(a, b), Math.Max(a, b));
        switch (random.Next(4))
        {
            case 0:
                return [.. bytes[..from], .. bytes[to..]];
            case 1:
                return [.. bytes[..to], .. bytes[from..]];
            case 2:
                var noise = bytes.ToArray();
                random.NextBytes(noise.AsSpan(from, Math.Min(to - from, 16)));
                return noise;
            default:
                var changed = bytes.ToArray();
                for (var left = Math.Min(random.Next(1, 4), bytes.Length); left > 0; left--)
                {
                    changed[random.Next(bytes.Length)] = (byte)random.Next(256);
                }

                return changed;
        }
    }

    private void Receive(byte[] stream)
    {
        for (var sent = 0; sent < stream.Length;)
        {
            var free = frames.Free.Span;
            var count = Math.Min(free.Length, random.Next(1, stream.Length - sent + 1));
            stream.AsSpan(sent, count).CopyTo(free);
            frames.Received(count);
            sent += count;
            while (frames.TryRead(out var frame))
            {
                var position = 0;
                _ = proto_config.get_recv_obj(frame.Id, frame.Body, ref position);
                position = 0;
                _ = proto_config.get_send_obj(frame.Id, frame.Body, ref position);
            }
        }
    }
}
