using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Voidrim.LocalServer;

/// <summary>
/// One request for a page, over a connection of its own: as much of the web's protocol as the game and a browser need. Windows' own
/// service for it may be switched off.
/// </summary>
internal sealed class PageRequest(Socket socket, string host) : IDisposable
{
    private const int LongestHead = 32 << 10;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    private readonly NetworkStream stream = new(socket, ownsSocket: true);

    /// <summary>The address asked for; null if it is anything but a short request for a page of this host.</summary>
    public async Task<Uri?> Read()
    {
        using var patience = new CancellationTokenSource(Patience);
        var head = new byte[LongestHead];
        for (var length = 0; length < head.Length;)
        {
            var count = await stream.ReadAsync(head.AsMemory(length), patience.Token).ConfigureAwait(false);
            length += count;
            if (head.AsSpan(0, length).IndexOf("\r\n\r\n"u8) is var end and >= 0)
            {
                return AddressIn(Encoding.Latin1.GetString(head, 0, end).Split("\r\n"));
            }

            if (count == 0)
            {
                break;
            }
        }

        return null;
    }

    /// <param name="type">Only what says that it is "text/html" can run as a page in a browser.</param>
    public async Task Answer(HttpStatusCode status, string body = "", string type = "text/plain")
    {
        using var patience = new CancellationTokenSource(Patience);
        var content = Encoding.UTF8.GetBytes(body);
        var head = $"HTTP/1.1 {(int)status} {status}\r\nContent-Type: {type}; charset=utf-8\r\nX-Content-Type-Options: nosniff\r\n"
            + $"Content-Length: {content.Length}\r\nConnection: close\r\n\r\n";
        await stream.WriteAsync((byte[])[.. Encoding.ASCII.GetBytes(head), .. content], patience.Token).ConfigureAwait(false);
    }

    public void Dispose() => stream.Dispose();

    /// <summary>
    /// A web page in a browser can make its own name lead to this machine, and would then ask for that name: only the right one counts.
    /// </summary>
    private Uri? AddressIn(string[] lines) =>
        lines[0].Split(' ') is ["GET", ['/', ..] path, "HTTP/1.1"]
            && lines.Where(line => line.StartsWith("Host:", StringComparison.OrdinalIgnoreCase)).ToList() is [var asked]
            && asked["Host:".Length..].Trim() == host
            && Uri.TryCreate($"http://{host}{path}", UriKind.Absolute, out var address)
                ? address
                : null;
}
