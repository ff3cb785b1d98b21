using System.Globalization;
using System.Text.Json;

namespace Voidrim.Client;

/// <summary>The start-up file says which build this is: its version, its platform and channel, and where its tables come from.</summary>
internal static class StartUpFile
{
    /// <summary>The last of the version's three numbers: which tables the program ships with.</summary>
    public static int TableVersion => Common.Ver.Split('.') is [_, _, var last]
        ? int.Parse(last, CultureInfo.InvariantCulture)
        : throw new FormatException($"{Common.Ver} is no version of three numbers");

    /// <summary>Settings of the shop that a channel build is sold in.</summary>
    public static IReadOnlyDictionary<string, string> Channel { get; private set; } = new Dictionary<string, string>();

    /// <exception cref="InvalidDataException">Without these values the game can't start.</exception>
    public static void Load(string path)
    {
        try
        {
            using var file = JsonDocument.Parse(File.ReadAllBytes(path));
            string Text(string key) => file.RootElement.GetProperty(key).ToString();
            int Number(string key) => int.Parse(Text(key), CultureInfo.InvariantCulture);

            Common.Ver = Text("Ver");
            Common.AppKeyId = Text("AppKeyId");
            Common.PlatCode = Common.CPSCode = Number("PlatCode");
            Common.ChanelIdAD = Text("ChanelIdAD");
            Common.ChanelId = Text("ChanelId");
            Common.IsLoadLocalConfigVer = Number("IsLoadLocalConfigVer");
            Common.IsTest = Common.AppKeyId.Contains("test", StringComparison.Ordinal);
            Platform.Kind = Enum.Parse<PlatformKind>(
                BackEnd.TextOf(file.RootElement, "Platform") ?? nameof(PlatformKind.Desktop), ignoreCase: true);
            Channel = file.RootElement.TryGetProperty("Channel", out var shop)
                ? shop.EnumerateObject().ToDictionary(value => value.Name, value => value.Value.ToString())
                : [];
            _ = TableVersion;
        }
        catch (Exception error) when (error is IOException or JsonException or KeyNotFoundException or FormatException or OverflowException
            or InvalidOperationException or ArgumentException)
        {
            throw new InvalidDataException($"The start-up file {path} can't be used: {error.Message}", error);
        }
    }
}
