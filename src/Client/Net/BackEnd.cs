using System.Globalization;
using System.Text.Json;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Asks the web back-end:
/// <code>
/// var request = BackEnd.Ask(Common.GetPhoneCode, phone);
/// yield return Wait.For(request);
/// if (request.Result.Error is null) …
/// </code>
/// </summary>
public static class BackEnd
{
    private const double Patience = 30;

    /// <summary>Each question that goes out, for a driver that watches them.</summary>
    internal static event Action? Asked;

    /// <param name="address">One of those in <see cref="Common"/>, with a numbered place for each value.</param>
    public static Task<WebAnswer> Ask(string address, params ReadOnlySpan<object?> values) => Ask(Patience, address, values);

    /// <param name="seconds">How long it may take to answer.</param>
    public static Task<WebAnswer> Ask(double seconds, string address, params ReadOnlySpan<object?> values) =>
        Get(Fill(address, values), seconds);

    /// <summary>The same for an address that is filled already.</summary>
    public static Task<WebAnswer> Get(string address, double seconds = Patience)
    {
        if (!IsPrivate(address))
        {
            return Task.FromResult(new WebAnswer("", "the back-end must be reached by https"));
        }

        var answer = Web.Get(address, seconds, Settings.Current.HttpHeader);
        Asked?.Invoke();
        return answer;
    }

    /// <summary>Writes values into an address.</summary>
    public static string Fill(string address, params ReadOnlySpan<object?> values)
    {
        var escaped = new object?[values.Length];
        for (var i = 0; i < values.Length; i++)
        {
            escaped[i] = Uri.EscapeDataString(Convert.ToString(values[i], CultureInfo.InvariantCulture) ?? "");
        }

        return string.Format(CultureInfo.InvariantCulture, address, escaped);
    }

    /// <summary>Several pages answer with a bare number: 0 for success, or the number of the text that tells why not.</summary>
    public static int? NumberOf(WebAnswer answer) =>
        answer.Error is null && int.TryParse(answer.Body, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>The text for an answer that is none.</summary>
    /// <param name="silence">Tells that nobody was reached.</param>
    public static int FailureOf(WebAnswer answer, int silence) => answer.IsServerFault ? Say.ServerFailed : silence;

    /// <summary>The JSON object that most pages answer with; null if the answer is none.</summary>
    public static JsonElement? Read(WebAnswer answer)
    {
        try
        {
            return answer.Error is null && JsonElement.Parse(answer.Body) is { ValueKind: JsonValueKind.Object } read ? read : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>A value of an answer; null if the answer does not speak of it. Numbers come with or without quotes.</summary>
    public static string? TextOf(JsonElement answer, string key) =>
        answer.TryGetProperty(key, out var value) && value.ValueKind is not JsonValueKind.Null ? value.ToString() : null;

    /// <summary>Addresses carry passwords, which nobody on the way may read.</summary>
    private static bool IsPrivate(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || page.IsLoopback);
}
