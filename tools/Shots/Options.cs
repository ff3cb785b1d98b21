using System.Globalization;
using Voidrim.Client;

namespace Voidrim.Shots;

/// <param name="Clicks">Paths within the layout that are clicked before the picture is taken.</param>
/// <param name="Scale">Pixels per unit of the canvas.</param>
internal sealed record Options(IReadOnlyList<string> Names, IReadOnlyList<string> Clicks, string Folder, float Scale, string Language)
{
    private static readonly string[] Samples = ["SampleSettingsWin", "SampleCaptainsWin", "SampleMapWin", "SampleQuestionWin", "SampleControls", "SampleSurfaces"];

    /// <summary>Null if they can't be understood.</summary>
    public static Options? Read(string[] arguments)
    {
        var (names, clicks, folder, scale, language) = (new List<string>(), new List<string>(), "shots", 1f, LanguageKey.en);
        for (var i = 0; i < arguments.Length; i++)
        {
            switch (arguments[i])
            {
                case "-o" when i + 1 < arguments.Length:
                    folder = arguments[++i];
                    break;
                case "-c" when i + 1 < arguments.Length:
                    clicks.Add(arguments[++i]);
                    break;
                case "-l" when i + 1 < arguments.Length:
                    language = arguments[++i];
                    break;
                case "-s" when i + 1 < arguments.Length && float.TryParse(arguments[i + 1], CultureInfo.InvariantCulture, out scale):
                    i++;
                    break;
                case var option when option.StartsWith('-'):
                    return null;
                case var name:
                    names.AddRange(Scenes.Named(name));
                    break;
            }
        }

        return new(names.Count > 0 ? names : Samples, clicks, folder, scale, language);
    }
}
