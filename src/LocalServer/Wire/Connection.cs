using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>A client's connection. Sending only queues; a client that does not read what is queued is cut off.</summary>
internal sealed class Connection(Socket socket)
{
    private const int MostQueuedBytes = 16 << 20;

    /// <summary>What a queued frame takes beside its content.</summary>
    private const int FrameOverhead = 48;

    private readonly Channel<byte[]> outgoing = Channel.CreateUnbounded<byte[]>(new() { SingleReader = true });
    private long queuedBytes;

    /// <summary>Who has logged in here.</summary>
    public Player? Player { get; set; }

    public int RemotePort { get; } = ((IPEndPoint)socket.RemoteEndPoint!).Port;

    /// <summary>How many requests have been answered, and how many messages have gone out.</summary>
    public (int Taken, int Sent) Traffic { get; private set; }

    public void Send(byte[] frame)
    {
        if (Interlocked.Add(ref queuedBytes, frame.Length + FrameOverhead) > MostQueuedBytes)
        {
            Close();
            return;
        }

        outgoing.Writer.TryWrite(frame);
        Traffic = (Traffic.Taken, Traffic.Sent + 1);
    }

    public void Took() => Traffic = (Traffic.Taken + 1, Traffic.Sent);

    public void Close()
    {
        outgoing.Writer.TryComplete();
        socket.Dispose();
    }

    /// <summary>Takes requests until the connection ends or the client sends an invalid frame.</summary>
    public async Task Run(Action<Frame> take)
    {
        var writing = Write();
        try
        {
            var frames = new Frames();
            int count;
            while ((count = await socket.ReceiveAsync(frames.Free).ConfigureAwait(false)) > 0)
            {
                frames.Received(count);
                while (frames.TryRead(out var frame))
                {
                    take(frame);
                }
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidDataException)
        {
            // Each of these just ends the connection.
        }
        finally
        {
            Close();
            await writing.ConfigureAwait(false);
        }
    }

    private async Task Write()
    {
        try
        {
            await foreach (var frame in outgoing.Reader.ReadAllAsync().ConfigureAwait(false))
            {
                for (var sent = 0; sent < frame.Length;)
                {
                    sent += await socket.SendAsync(frame.AsMemory(sent)).ConfigureAwait(false);
                }

                Interlocked.Add(ref queuedBytes, -(frame.Length + FrameOverhead));
            }
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The reading side notices too, and cleans up.
        }
    }
}
