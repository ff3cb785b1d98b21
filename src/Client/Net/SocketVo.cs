using System.Net;
using System.Net.Sockets;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// One connection to the game server. A thread of its own cuts the stream into frames and hands them over; everything else
/// happens on the main thread.
/// </summary>
public sealed class SocketVo
{
    /// <summary>A server that has stopped reading must not hold up the game.</summary>
    private const int SendTimeout = 2000;

    private readonly Socket socket;
    private readonly List<ushort> unanswered = [];
    private volatile bool isClosed;
    private volatile bool hasEnded;
    private int sent;
    private int received;

    internal SocketVo(Socket socket)
    {
        this.socket = socket;
        socket.NoDelay = true;
        Ports = (((IPEndPoint)socket.LocalEndPoint!).Port, ((IPEndPoint)socket.RemoteEndPoint!).Port);
        socket.SendTimeout = SendTimeout;
        new Thread(Receive) { IsBackground = true, Name = "Game server" }.Start();
    }

    public bool IsConnected => !isClosed && socket.Connected;

    /// <summary>Its session has ended, so its queued messages are dropped.</summary>
    internal bool IsLeft { get; private set; }

    /// <summary>Its thread has handed over all that it ever will, the news of the loss too.</summary>
    internal bool HasEnded => hasEnded;

    internal (int Own, int Server) Ports { get; }

    /// <summary>How many messages have gone out and come in.</summary>
    internal (int Sent, int Received) Traffic => (sent, Volatile.Read(ref received));

    /// <summary>The requests of which nobody knows whether the server has got them, or what it has said.</summary>
    internal IReadOnlyList<ushort> Unanswered => unanswered;

    public void SendData(ushort head, IRecord? record = null)
    {
        socket.Send(Frames.Write(head, record));
        sent++;
    }

    /// <summary>Ends the connection; the game learns of it as of any other loss.</summary>
    public void Close()
    {
        isClosed = true;
        socket.Close();
    }

    internal void NoteRequest(ushort id) => unanswered.Add(id);

    /// <summary>The server takes requests in order, so a reply also settles the earlier ones, of which some get none.</summary>
    internal void NoteReply(ushort id) => unanswered.RemoveRange(0, unanswered.IndexOf(id) + 1);

    /// <summary>Ends the connection together with the session.</summary>
    internal void Leave()
    {
        IsLeft = true;
        Close();
    }

    private void Receive()
    {
        try
        {
            var frames = new Frames();
            int count;
            while ((count = socket.Receive(frames.Free.Span)) > 0)
            {
                frames.Received(count);
                while (frames.TryRead(out var frame))
                {
                    SocketComply._serverAcceptEvent?.Invoke(new ServerData { HeadData = frame.Id, _data = frame.Body, _socket = this });
                    Volatile.Write(ref received, received + 1);
                }
            }
        }
        catch (InvalidDataException error)
        {
            Log.Warn($"The game server sent a broken frame: {error.Message}");
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The line is cut, or this side has closed it.
        }

        Close();
        SocketComply._socketCloseEvent?.Invoke(this);
        hasEnded = true;
    }
}
