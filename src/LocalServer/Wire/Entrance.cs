/*
 * Handles frames from a connection that is not its player's current one; GameListener.Take sends
 * them here. Answer decodes the frame and returns a framed reply, or null for none. LogIn checks
 * password, world and residency, then issues a session token, which Reconnect accepts in place of
 * the password. Both close the player's earlier connection and bind the new one through Connect,
 * after which Take hands its frames to the world.
 */
using System.Security.Cryptography;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Answers connections that have not logged in: only login, reconnection and heartbeat are allowed.</summary>
internal sealed class Entrance(Server server)
{
    public byte[]? Answer(Connection connection, Frame frame)
    {
        var position = 0;
        switch (proto_config.get_send_obj(frame.Id, frame.Body, ref position))
        {
            case send_login login:
                return Frames.Write(recv_login.Id, LogIn(connection, login));
            case send_reconnection reconnection:
                return Frames.Write(recv_reconnection.Id, Reconnect(connection, reconnection));
            // A frame that decodes to null still counts as a heartbeat if it bears the heartbeat's
            // id; with another id it falls to the cases below.
            case null or send_heart_beat when frame.Id == send_heart_beat.Id:
                return Frames.Write(recv_heart_beat.Id, new recv_heart_beat { system_time = server.Clock.Now });
            case var _ when connection.Player is { } player && player.World.HasLeft(player.OpenId):
                // The client goes on asking while it shows the transfer.
                return null;
            default:
                // Connection.Run takes this kind of exception as the end of the connection.
                throw new InvalidDataException($"Request {frame.Id} before the login");
        }
    }

    private recv_login LogIn(Connection connection, send_login login)
    {
        if (server.Accounts.EnterById(login.open_id, login.pwd) is not { } account)
        {
            return new() { result = Say.WrongAccountOrPassword };
        }

        if (server.WorldOf(login.server_id) is not { } world)
        {
            return new() { result = Say.ServerUnderMaintenance };
        }

        // A resident passes whatever the world's state. Someone unknown gets in only where
        // Civilization is 0 and no departure is recorded; at Civilization 1 the answer is
        // ReachedByAscension, even for one who has left.
        if (world.Find(account.OpenId) is null && (world.Civilization > 0 || world.HasLeft(account.OpenId)))
        {
            return new() { result = world.Civilization > 0 ? Say.ReachedByAscension : Say.CityHasAscended };
        }

        var player = world.PlayerOf(account.OpenId);
        player.Connection?.Close();
        // Enter runs before Connect, so until then the player must not point to the closed
        // connection.
        player.Connection = null;
        player.Info.server_language = GameServers.Language;
        player.Language = login.language;

        // The session token: a reconnection shows it instead of the password.
        player.Info.timerub = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8)) & long.MaxValue;
        account.ServerId = world.Id;
        world.Enter(player);
        Connect(player, connection);
        player.PushInfo();
        return new() { is_user = account.Kind != AccountKind.Visitor };
    }

    private recv_reconnection Reconnect(Connection connection, send_reconnection request)
    {
        var player = server.WorldOf(request.server_id)?.Resident(request.user_id);

        // Who has never logged in has no session, and a commander no account either: empty fields would match theirs.
        if (player is null or { Info.timerub: 0 } || player.OpenId != request.open_id || player.Info.timerub != request.time_rub)
        {
            return new() { result = Say.SessionEnded };
        }

        player.Connection?.Close();
        Connect(player, connection);
        player.PushAgain();
        // The day may have changed while the player was away; one last heard earlier today skips
        // this.
        if (player.LastHeard < server.Clock.TodayBegan)
        {
            player.World.BeginDayFor(player);
        }

        // Some only count what waits for players who are there.
        player.World.Each(module => module.ShowRedPoints(player));
        player.World.Module<Guide>().Return(player);
        return new();
    }

    /// <summary>
    /// Both links are needed: Take compares them, so a replaced connection, which keeps its Player,
    /// is no longer served as that player's.
    /// </summary>
    private static void Connect(Player player, Connection connection)
    {
        player.Connection = connection;
        connection.Player = player;
    }
}
