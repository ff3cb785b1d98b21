using System.Text.Json;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Hosts and keys of the services around the game. They come from the file "settings.json" beside the program, and are empty
/// where it says nothing: without a back-end the game plays with its own local server.
/// </summary>
public sealed record Settings
{
    public static Settings Current { get; set; } = new();

    /// <summary>The start-up file: which build this is. Others than the desktop's lie beside it.</summary>
    public string StartUpFile { get; init; } = "config.json";

    /// <summary>Hosts of the three regions, each ending with "/"; further ones are tried in turn when the first does not answer.</summary>
    public string URL_CN { get; init; } = "";

    public string URL_Bak_CN { get; init; } = "";

    public string URL_EN { get; init; } = "";

    public string URL_Bak_EN { get; init; } = "";

    public string URL_JP { get; init; } = "";

    public string URL_Bak_JP { get; init; } = "";

    /// <summary>The "Content-Type" by which the back-end knows its clients.</summary>
    public string HttpHeader { get; init; } = "hedncjwijwp/p-bzn-unvy-bonfxvygve;rwafsa:1332";

    public string BackEndPassword { get; init; } = "";

    /// <summary>Where the players' own groups are joined.</summary>
    public string GroupInvitation { get; init; } = "";

    public string GroupInvitationJP { get; init; } = "";

    public string AnalyticsAppKeyId { get; init; } = "";

    public UMAppKey UMAppKey { get; init; } = new();

    public string PushAppId { get; init; } = "";

    public string PushAppKey { get; init; } = "";

    public string PushAppSecret { get; init; } = "";

    /// <summary>The local world wants proof of age, and limits the time that minors play.</summary>
    public bool ChecksAge { get; init; }

    /// <summary>The local world sends older versions of the game to get a new one: "1.1.0".</summary>
    public string LeastVersion { get; init; } = "";

    /// <summary>The local world shows this text in place of letting anybody in.</summary>
    public string ClosedNotice { get; init; } = "";

    /// <summary>Whether there is any back-end to play with.</summary>
    public bool HasBackEnd => URL_CN.Length + URL_EN.Length + URL_JP.Length > 0;

    public static Settings Read(string path)
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<Settings>(File.ReadAllBytes(path)) ?? new() : new();
        }
        catch (Exception error) when (error is JsonException or IOException)
        {
            Log.Error($"Reading {path}", error);
            return new();
        }
    }
}
