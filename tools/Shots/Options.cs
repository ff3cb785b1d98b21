/*
 * Reads the command line from left to right into one record of settings. A case that takes a value
 * moves the index on itself, so the loop next sees the argument after that value. Repeated clicks
 * and names add up, while a later folder, language or size replaces the earlier one.
 */
using Voidrim.Client;

namespace Voidrim.Shots;

/// <param name="Clicks">Paths within the layout that are clicked before the picture is taken.</param>
/// <param name="Screen">In pixels; null for the canvas as it is.</param>
/// <param name="IsForNewcomer">Scenes show somebody who owns nothing yet.</param>
internal sealed record Options(
    IReadOnlyList<string> Names, IReadOnlyList<string> Clicks, string Folder, (int Width, int Height)? Screen, string Language,
    bool IsForNewcomer)
{
    private static readonly string[] Samples =
    [
        "SampleSettingsWin", "SampleCaptainsWin", "SampleMapWin", "SampleQuestionWin", "SampleControls", "SampleSurfaces",
    ];

    /// <summary>Null if they can't be understood.</summary>
    public static Options? Read(string[] arguments)
    {
        var (names, clicks, folder, language) = (new List<string>(), new List<string>(), "shots", LanguageKey.en);
        (int, int)? screen = null;
        var isForNewcomer = false;
        for (var i = 0; i < arguments.Length; i++)
        {
            switch (arguments[i])
            {
                // The guard keeps a last "-o" from reading past the end: it then falls to the dash
                // case below and gives null.
                case "-o" when i + 1 < arguments.Length:
                    folder = arguments[++i];
                    break;
                case "-c" when i + 1 < arguments.Length:
                    clicks.Add(arguments[++i]);
                    break;
                case "-l" when i + 1 < arguments.Length && LanguageKey.All.Contains(arguments[i + 1]):
                    language = arguments[++i];
                    break;
                // This guard moves the index even if it fails, but the switch still tests the "-s"
                // it began with, so "-s 1280" ends in the dash case and gives null.
                case "-s" when i + 1 < arguments.Length && arguments[++i].Split('x') is [var across, var down]
                    && int.TryParse(across, out var width) && int.TryParse(down, out var height):
                    screen = (width, height);
                    break;
                case "-n":
                    isForNewcomer = true;
                    break;
                case var option when option.StartsWith('-'):
                    return null;
                case var name:
                    names.AddRange(Scenes.Named(name));
                    break;
            }
        }

        return new(names.Count > 0 ? names : Samples, clicks, folder, screen, language, isForNewcomer);
    }
}
