using System.Net.Sockets;
using Voidrim.Engine;

namespace Voidrim.Client;

public delegate void SocketAcceptEvent(ServerData e);

public delegate void SocketCloseEvent(SocketVo sVo);

/// <summary>Opens connections, and tells what happens on them. Both events come on the thread of the connection.</summary>
public static class SocketComply
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    public static SocketAcceptEvent? _serverAcceptEvent { get; set; }

    public static SocketCloseEvent? _socketCloseEvent { get; set; }

    /// <summary>Connects in the background; none when the server cannot be reached in time.</summary>
    public static async Task<SocketVo?> Connect(string strIp, int port)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        try
        {
            using var patience = new CancellationTokenSource(Patience, Web.Time);
            await socket.ConnectAsync(strIp, port, patience.Token).ConfigureAwait(false);
            return new SocketVo(socket);
        }
        catch (Exception error) when (error is SocketException or OperationCanceledException or ArgumentException)
        {
            socket.Dispose();
            return null;
        }
    }
}
