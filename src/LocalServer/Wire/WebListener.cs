using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Web;

namespace Voidrim.LocalServer;

/// <summary>The web back-end, on a free port of this machine. Its addresses hold passwords, so none is ever logged.</summary>
internal sealed class WebListener : IDisposable
{
    /// <summary>Follows the secret in the addresses that a second player's game uses.</summary>
    private const string Visitor = "/visitor";

    /// <summary>
    /// All addresses but those of <see cref="BrowserPages"/> begin with it, which keeps out other users of the machine and web pages in a
    /// browser.
    /// </summary>
    private readonly string secret = "/" + RandomNumberGenerator.GetHexString(32, lowercase: true);
    private readonly Server server;
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly string host;
    private readonly Dictionary<string, Func<NameValueCollection, object>> pages = [];

    public WebListener(Server server)
    {
        this.server = server;
        foreach (var type in typeof(WebPages).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(WebPages))))
        {
            var group = (WebPages)Activator.CreateInstance(type)!;
            group.Server = server;
            foreach (var method in type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
            {
                pages.Add(method.Name, method.CreateDelegate<Func<NameValueCollection, object>>(group));
            }
        }

        listener.Start();
        host = listener.LocalEndpoint.ToString()!;
        PublicAddress = $"http://{host}/";
        Address = $"{PublicAddress}{secret[1..]}/";
        _ = listener.AcceptAll(socket => Task.Run(() => Answer(socket)));
    }

    /// <summary>The address of the web back-end, with a slash at its end.</summary>
    public string Address { get; }

    /// <summary>The same for the game of a second player.</summary>
    public string VisitorAddress => $"{Address}{Visitor[1..]}/";

    /// <summary>The same without the secret.</summary>
    public string PublicAddress { get; }

    public void Dispose() => listener.Dispose();

    private async Task Answer(Socket socket)
    {
        using var request = new PageRequest(socket, host);
        try
        {
            if (await request.Read().ConfigureAwait(false) is not { } url)
            {
                await request.Answer(HttpStatusCode.BadRequest).ConfigureAwait(false);
                return;
            }

            var path = AfterSecret(url.AbsolutePath);
            var isVisitor = path?.StartsWith(Visitor, StringComparison.Ordinal) is true;
            path = isVisitor ? path![Visitor.Length..] : path;
            string? text;
            try
            {
                text = path is null ? (IsForBrowsers(url) ? await Page(url).ConfigureAwait(false) : null)
                    : path.StartsWith(TableUpdates.Path, StringComparison.Ordinal) ? server.Updates.Read(path[TableUpdates.Path.Length..])
                    : await Page(url, isVisitor).ConfigureAwait(false);
            }
            catch (Exception error)
            {
                server.Settings.Log($"A page of the back-end fails: {error}");
                await request.Answer(HttpStatusCode.InternalServerError).ConfigureAwait(false);
                return;
            }

            await (text is null ? request.Answer(HttpStatusCode.NotFound)
                : request.Answer(HttpStatusCode.OK, text, path is null ? "text/html" : "text/plain")).ConfigureAwait(false);
        }
        catch (Exception error) when (error is IOException or OperationCanceledException)
        {
            // The client has not waited for the answer, or lets the server wait for its question.
        }
        catch (Exception error)
        {
            server.Settings.Log($"A connection to the back-end fails: {error}");
        }
    }

    /// <summary>The rest of a path that begins with the secret; null for any other.</summary>
    private string? AfterSecret(string path) =>
        path.Length > secret.Length
            && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(path[..secret.Length]), Encoding.ASCII.GetBytes(secret))
            ? path[secret.Length..]
            : null;

    private static string PageName(Uri url) => Path.GetFileNameWithoutExtension(url.AbsolutePath);

    private bool IsForBrowsers(Uri url) => pages.GetValueOrDefault(PageName(url))?.Target is BrowserPages;

    /// <summary>A page that has to wait returns a task, which is awaited outside the server's lock.</summary>
    private async Task<string?> Page(Uri url, bool isVisitor = false)
    {
        var name = PageName(url);
        if (!pages.TryGetValue(name, out var page))
        {
            server.Settings.Log($"There is no page \"{name}\"");
            return null;
        }

        try
        {
            var query = HttpUtility.ParseQueryString(url.Query);
            query[WebPages.IsVisitor] = isVisitor ? "1" : null;
            var answer = server.Do(() => page(query) switch
            {
                Task<string?> later => later,
                string text => Task.FromResult<string?>(text),
                var data => Task.FromResult<string?>(JsonSerializer.Serialize(data, States.Json)),
            });
            return await answer.ConfigureAwait(false);
        }
        catch (Refusal refusal)
        {
            return refusal.Text.ToString();
        }
    }
}
