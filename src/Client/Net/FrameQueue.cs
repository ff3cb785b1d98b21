using System.Diagnostics.CodeAnalysis;

namespace Voidrim.Client;

/// <summary>
/// What has arrived and waits for the main thread. When too much waits, the connection's thread waits too, and with it the server:
/// no stream can fill the memory.
/// </summary>
internal sealed class FrameQueue
{
    private const int MostBytes = 64 << 20;

    private readonly Queue<ServerData> waiting = new();
    private long bytes;

    public bool IsEmpty
    {
        get
        {
            lock (waiting)
            {
                return waiting.Count == 0;
            }
        }
    }

    public void Add(ServerData e)
    {
        lock (waiting)
        {
            // A message that the client posts to itself has no body, and comes from the thread that empties the queue.
            while (e._data is not null && bytes > MostBytes)
            {
                Monitor.Wait(waiting);
            }

            bytes += e._data?.Length ?? 0;
            waiting.Enqueue(e);
        }
    }

    public void Clear()
    {
        lock (waiting)
        {
            waiting.Clear();
            bytes = 0;
            Monitor.PulseAll(waiting);
        }
    }

    public bool TryTake([NotNullWhen(true)] out ServerData? e)
    {
        lock (waiting)
        {
            if (!waiting.TryDequeue(out e))
            {
                return false;
            }

            bytes -= e._data?.Length ?? 0;
            Monitor.PulseAll(waiting);
            return true;
        }
    }
}
