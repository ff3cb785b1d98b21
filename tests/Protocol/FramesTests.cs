/*
 * Checks how Frames wraps bodies for the stream and gets them back out, whatever pieces the bytes
 * arrive in. Read plays the connection: it fills the free buffer, reports the count and then takes
 * out the finished frames. Broken input has to end in an InvalidDataException.
 */
using Xunit;

namespace Voidrim.Protocol.Tests;

public sealed class FramesTests
{
    [Fact]
    public void A_frame_has_the_bytes_that_the_server_expects()
    {
        // The length counts the whole frame: 4 bytes for itself, 1 for the gzip flag, 2 for the id
        // and 3 of body make 10, or 0A. The id 20006 is 4E26, low byte first.
        Assert.Equal("0A00000000264E030201", Convert.ToHexString(Frames.Write(20006, [1, 2, 3])));
        Assert.Equal("0700000000264E", Convert.ToHexString(Frames.Write(send_heart_beat.Id)));
        Assert.Equal("0800000000264E01", Convert.ToHexString(Frames.Write(send_heart_beat.Id, new send_heart_beat())));
        Assert.Equal("0A000000007A30000001", Convert.ToHexString(Frames.Write(12410, [1, 0, 0])));
    }

    [Fact]
    public void Frames_come_out_whole_however_the_stream_is_split()
    {
        var random = new Random(1);
        byte[][] bodies = [[], [1], [1, 2], new byte[5], new byte[100_000], [9, 8, 7], new byte[200_000], []];
        Array.ForEach(bodies, random.NextBytes);
        var stream = bodies.SelectMany((body, i) => Frames.Write((ushort)(i + 60_000), body, zip: i % 3 == 2)).ToArray();

        // Pieces of at most 7 bytes, the size of a header, split headers as well as bodies; large
        // pieces can bring several frames at once.
        foreach (var most in new[] { 1_000, 7, 100_000, stream.Length })
        {
            var received = Read(stream, () => random.Next(1, most + 1));
            Assert.Equal(Enumerable.Range(60_000, bodies.Length), received.Select(frame => (int)frame.Id));
            Assert.All(received, (frame, i) => Assert.Equal(bodies[i], frame.Body));
        }
    }

    [Theory]
    [InlineData("06000000 00 264E")] // shorter than its header
    [InlineData("FFFFFFFF 00 264E")]
    [InlineData("01000001 00 264E")] // longer than a frame may be
    [InlineData("0A000000 01 264E 010203")] // flagged as gzip, but is not
    public void A_broken_frame_is_rejected(string bytes) =>
        Assert.Throws<InvalidDataException>(() => Read(Convert.FromHexString(bytes.Replace(" ", "")), () => 100));

    [Fact]
    public void A_body_that_inflates_too_far_is_rejected()
    {
        // Zeros compress so well that the frame itself is short. Only the inflated body, one byte
        // over the limit, can give cause to refuse it.
        var bomb = Frames.Write(20006, new byte[Frames.MaxLength + 1], zip: true);

        Assert.Throws<InvalidDataException>(() => Read(bomb, () => 100_000));
    }

    [Fact]
    public void Damaged_frames_are_read_or_refused_and_nothing_else()
    {
        var damaged = new MutatedFrames(seed: 1);
        damaged.Run(20_000);

        // The lower bound shows that the damage does harm, the upper one that a fair part still
        // gets through to the record readers.
        Assert.InRange(damaged.Refused, 5_000, 19_000);
    }

    private static List<Frame> Read(byte[] stream, Func<int> next)
    {
        var frames = new Frames();
        var received = new List<Frame>();
        for (var sent = 0; sent < stream.Length;)
        {
            // Free is fetched anew each round and must not be empty: a count of 0 would keep this
            // loop running forever.
            var free = frames.Free.Span;
            var count = Math.Min(Math.Min(next(), free.Length), stream.Length - sent);
            stream.AsSpan(sent, count).CopyTo(free);
            frames.Received(count);
            sent += count;
            while (frames.TryRead(out var frame))
            {
                received.Add(frame);
            }
        }

        return received;
    }
}
