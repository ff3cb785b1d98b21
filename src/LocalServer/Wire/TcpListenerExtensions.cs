using System.Net.Sockets;

namespace Voidrim.LocalServer;

internal static class TcpListenerExtensions
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.1);

    /// <summary>Hands on every connection until the listener is disposed. A flood may use up the system's sockets for a while.</summary>
    public static async Task AcceptAll(this TcpListener listener, Action<Socket> serve)
    {
        while (true)
        {
            try
            {
                serve(await listener.AcceptSocketAsync().ConfigureAwait(false));
            }
            catch (SocketException error) when (error.SocketErrorCode is not SocketError.OperationAborted)
            {
                await Task.Delay(Pause).ConfigureAwait(false);
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException or InvalidOperationException)
            {
                return;
            }
        }
    }
}
