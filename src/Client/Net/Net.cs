using System.Net.Sockets;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// The one connection to the game server, as everybody uses it:
/// <code>
/// Net.send(new send_build_up { build_id = 3 });
///
/// public void requestData(ServerData e)              // in the window that owns the message
/// {
///     switch (Net.recv(e.HeadData, e._data))
///     {
///         case recv_build_up reply: …
///     }
/// }
/// </code>
/// All of it belongs to the main thread. What arrives waits in a queue until <see cref="HandleNext"/> takes it out.
/// </summary>
public static class Net
{
    /// <summary>Never sent by a server: the client tells itself that the connection is lost.</summary>
    public const ushort ConnectionLost = 20022;

    private const int Many = 200;

    private static readonly FrameQueue Arrived = new();
    private static readonly Lock Changing = new();
    private static int attempts;

    static Net()
    {
        SocketComply._serverAcceptEvent += SocketControlCenter;
        SocketComply._socketCloseEvent += CloseSocket;
    }

    /// <summary>Each request that goes out, by id and body, for a driver that watches them.</summary>
    internal static event Action<ushort, IRecord?>? Sent;

    /// <summary>The current connection; it stays here when it is lost, until the next attempt.</summary>
    public static SocketVo? socketVo { get; private set; }

    public static bool IsConnected => socketVo is { IsConnected: true };

    /// <summary>Messages have arrived that nobody has handled yet.</summary>
    public static bool HasWaiting => !Arrived.IsEmpty;

    /// <summary>
    /// Connects in the background, in place of the present connection; false when the server does not answer. Messages that the
    /// old connection has brought are still handled: a reconnection loses none.
    /// </summary>
    public static async Task<bool> Connect(string serverIp, int serverPort)
    {
        int attempt;
        lock (Changing)
        {
            attempt = ++attempts;
            socketVo?.Close();
            socketVo = null;
        }

        var made = await SocketComply.Connect(serverIp, serverPort).ConfigureAwait(false);
        lock (Changing)
        {
            if (attempt == attempts)
            {
                socketVo = made;
                return made is not null;
            }
        }

        // Meanwhile somebody has begun another attempt, or given up.
        made?.Leave();
        return false;
    }

    /// <summary>Ends the session: its queued messages are dropped, and there is no reconnection.</summary>
    public static void Leave()
    {
        lock (Changing)
        {
            attempts++;
            socketVo?.Leave();
            socketVo = null;
        }
    }

    /// <summary>Sends a request. Without a connection the game begins to reconnect.</summary>
    public static void send<T>(T message)
        where T : IMessage => sendAs(T.Id, message);

    /// <summary>For the few requests that have the body of another message under an id of their own.</summary>
    public static void sendAs(ushort __seq, IRecord __vo)
    {
        socketVo?.NoteRequest(__seq);
        if (!IsConnected)
        {
            Log.Warn("No Socket");
            Arrived.Add(new ServerData { HeadData = ConnectionLost, _socket = socketVo });
            return;
        }

        Send(__seq, __vo);
    }

    /// <summary>A request without content. Without a connection it is dropped: such requests are repeated anyway.</summary>
    public static void send(ushort __seq)
    {
        socketVo?.NoteRequest(__seq);
        if (IsConnected)
        {
            Send(__seq, null);
        }
    }

    /// <summary>A request has gone out, and the server has said nothing to it yet.</summary>
    public static bool IsAwaited(ushort id) => socketVo?.Unanswered.Contains(id) is true;

    /// <summary>Reads a message; none if it has no class or cannot be read.</summary>
    public static IRecord? recv(ushort seq, byte[]? data)
    {
        try
        {
            var position = 0;
            return proto_config.get_recv_obj(seq, data, ref position);
        }
        catch (InvalidDataException error)
        {
            // The body may hold a password.
            Log.Error($"Message {seq} of {data?.Length} bytes cannot be read: {error.Message}");
            return null;
        }
    }

    /// <summary>Gives the next message to its window. The root calls this once every fixed step.</summary>
    public static void HandleNext()
    {
        while (Arrived.TryTake(out var e))
        {
            e._socket?.NoteReply(e.HeadData);
            if (FindWindow(e) is { } window)
            {
                Handle(window, e);
                return;
            }
        }
    }

    /// <summary>
    /// Handles as many as a step surely has time for. Else a flood, of which each step takes one, would hold up all that comes after it.
    /// </summary>
    public static void HandleMany()
    {
        for (var handled = 0; HasWaiting && handled < Many; handled++)
        {
            HandleNext();
        }
    }

    /// <summary>Gives up what nobody has handled yet.</summary>
    public static void DropWaiting() => Arrived.Clear();

    private static void Send(ushort id, IRecord? record)
    {
        try
        {
            socketVo!.SendData(id, record);
            Sent?.Invoke(id, record);
        }
        catch (ArgumentException error)
        {
            // Too long for the protocol. The connection stays usable.
            Log.Error($"Message {id} is not sent: {error.Message}");
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            Log.Warn($"SocketError: {error.Message}");
            socketVo!.Close();
        }
    }

    private static IServerWindow? FindWindow(ServerData e)
    {
        if (e._socket is { IsLeft: true } || (e.HeadData == ConnectionLost && e._socket != socketVo))
        {
            return null;
        }

        // The window may have been closed since it asked. Its player must still learn that the server has refused.
        // The result of an invitation is its wording, not a refusal.
        return Windows.FindReceiver(Routes.Of(e.HeadData))
            ?? (recv(e.HeadData, e._data) is IResult { result: > 0 } and not recv_room_please ? Windows.FindReceiver(Routes.Root) : null);
    }

    private static void Handle(IServerWindow window, ServerData e)
    {
        try
        {
            window.requestData(e);
        }
        catch (Exception error)
        {
            Log.Error($"Message {e.HeadData} in {window.GetType().Name}", error);
        }
    }

    internal static void SocketControlCenter(ServerData e) => Arrived.Add(e);

    private static void CloseSocket(SocketVo sVo) => Arrived.Add(new ServerData { HeadData = ConnectionLost, _socket = sVo });
}
