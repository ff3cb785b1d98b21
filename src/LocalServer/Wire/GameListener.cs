/*
 * Accepts game clients on a loopback port that the system picks, and runs one Serve per
 * connection. Serve registers the connection, lets Connection.Run feed each frame to Take, and
 * calls Forget when Run ends. It does these steps through server.Do, as they touch the connection
 * set and the players. Take chooses between the player's world and the entrance, then queues the
 * reply.
 */
using System.Net;
using System.Net.Sockets;
using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>The game servers' one port on this machine.</summary>
internal sealed class GameListener : IDisposable
{
    private readonly Server server;
    private readonly Entrance entrance;
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly HashSet<Connection> connections = [];

    public GameListener(Server server)
    {
        this.server = server;
        entrance = new Entrance(server);
        listener.Start();
        _ = listener.AcceptAll(socket =>
        {
            socket.NoDelay = true;
            _ = Serve(new Connection(socket));
        });
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    /// <summary>Closes all connections, to simulate a network failure.</summary>
    public void Cut()
    {
        // Walks a copy, because Forget removes from the set on the way.
        foreach (var connection in connections.ToList())
        {
            connection.Close();
            Forget(connection);
        }
    }

    public void Dispose()
    {
        listener.Dispose();
        Cut();
    }

    public Connection? Find(int port) => connections.FirstOrDefault(connection => connection.RemotePort == port);

    private async Task Serve(Connection connection)
    {
        server.Do(() => connections.Add(connection));
        // Fires once, counted from the start of Serve: heartbeats and failed logins do not prolong
        // it. It is disposed when Serve ends.
        await using var patience = new Timer(
            _ => server.Do(() => CloseIfUnknown(connection)), null, server.Settings.Patience, Timeout.InfiniteTimeSpan);
        try
        {
            await connection.Run(frame => server.Do(() => Take(connection, frame))).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            server.Settings.Log($"A connection ends: {error}");
        }

        server.Do(() => Forget(connection));
    }

    private static bool CloseIfUnknown(Connection connection)
    {
        if (connection.Player is null)
        {
            connection.Close();
        }

        return true;
    }

    private bool Take(Connection connection, Frame frame)
    {
        var reply = connection.Player is { } player && player.Connection == connection
            ? player.World.Answer(player, frame)
            : entrance.Answer(connection, frame);
        if (reply is not null)
        {
            connection.Send(reply);
        }

        // Counted even when there is no reply, but not when answering throws.
        connection.Took();
        return true;
    }

    private bool Forget(Connection connection)
    {
        // A later login may already have given the player another connection. If B has replaced A,
        // A's Serve still ends here afterwards, and must not clear the link to B.
        if (connection.Player is { } player && player.Connection == connection)
        {
            player.Connection = null;
        }

        return connections.Remove(connection);
    }
}
