using System.Net;

namespace Voidrim.Engine;

/// <summary>An answer to a GET: either a body or the reason why there is none.</summary>
/// <param name="IsServerFault">The server was reached, but failed.</param>
public readonly record struct WebAnswer(string Body, string? Error, bool IsServerFault = false);

/// <summary>GET requests, many at a time. Addresses may hold secrets: they are never logged.</summary>
public static class Web
{
    private const int LongestBody = 32 << 20;

    private static readonly HttpClient Outward = MakeClient(usesProxy: true);

    /// <summary>On Linux a proxy would also get what is asked on this machine: it can't answer, and must not read passwords.</summary>
    private static readonly HttpClient Inward = MakeClient(usesProxy: false);

    private static int underWay;

    /// <summary>By which all waiting for other machines ends. Tests have one that a busy machine can't outrun.</summary>
    public static TimeProvider Time { get; set; } = TimeProvider.System;

    /// <summary>How many requests wait for their answers.</summary>
    public static int UnderWay => Volatile.Read(ref underWay);

    /// <param name="contentType">
    /// Some back-ends ask for this header on a GET, with a value that is no valid media type. It goes out on an empty body as it is.
    /// </param>
    public static async Task<WebAnswer> Get(string address, double timeout = 30, string? contentType = null)
    {
        Interlocked.Increment(ref underWay);
        using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(timeout), Time);
        try
        {
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            if (contentType is not null)
            {
                request.Content = new ByteArrayContent([]);
                request.Content.Headers.TryAddWithoutValidation("Content-Type", contentType);
            }

            var client = request.RequestUri is { IsAbsoluteUri: true, IsLoopback: true } ? Inward : Outward;
            using var response = await client.SendAsync(request, patience.Token).ConfigureAwait(false);
            var body = await response.Content.ReadAsStringAsync(patience.Token).ConfigureAwait(false);
            return response.IsSuccessStatusCode
                ? new WebAnswer(body, null)
                : new WebAnswer(
                    "", $"{(int)response.StatusCode} {response.ReasonPhrase}", response.StatusCode >= HttpStatusCode.InternalServerError);
        }
        catch (OperationCanceledException)
        {
            return new WebAnswer("", "no answer in time");
        }
        catch (Exception error) when (error is HttpRequestException or UriFormatException or InvalidOperationException or IOException)
        {
            return new WebAnswer("", error.Message);
        }
        finally
        {
            Interlocked.Decrement(ref underWay);
        }
    }

    private static HttpClient MakeClient(bool usesProxy) =>
        new(new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.FromMinutes(5), UseProxy = usesProxy })
        {
            Timeout = Timeout.InfiniteTimeSpan,
            MaxResponseContentBufferSize = LongestBody,
        };
}
