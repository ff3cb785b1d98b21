using System.Text.Json;
using System.Text.RegularExpressions;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Fetches newer texts of tables: one version after the other, the files of a version together.</summary>
public sealed partial class LoadRes : Component
{
    private static string Place => $"{Common.UploadResUrl}/{Version.Parse(Common.Ver).ToString(2)}";

    /// <summary>Looks which newer tables there are, fetches them and reads all tables anew. It goes on when the login has closed.</summary>
    public static void loadDataConfig()
    {
        var loader = Main.Instance.Node.GetOrAdd<LoadRes>();
        loader.StopRoutines();
        loader.Run(loader.ListVersions());
    }

    /// <summary>What a folder of the update server lists.</summary>
    private static IEnumerable<string> Links(WebAnswer page) => Link().Matches(page.Body).Select(match => match.Groups[1].Value);

    private IEnumerator<Wait> ListVersions()
    {
        var request = BackEnd.Ask(Place);
        yield return Wait.For(request);
        var own = Stage.Preferences.GetInt(PrefsName.UploadVer);
        var versions = Links(request.Result).Select(name => int.TryParse(name.Replace("/", ""), out var version) ? version : own);
        Run(checkUploadRes([.. versions.Where(version => version > own).Order()]));
    }

    private IEnumerator<Wait> checkUploadRes(List<int> versions)
    {
        foreach (var version in versions)
        {
            var list = BackEnd.Ask($"{Place}/{version}");
            yield return Wait.For(list);
            var files = Links(list.Result).Distinct().Where(file => Data.TableNames.Contains(NameOf(file)))
                .ToDictionary(NameOf, file => BackEnd.Ask($"{Place}/{version}/{file}"));
            yield return Wait.For(Task.WhenAll(files.Values));

            // An incomplete version is fetched again next time; later versions are not applied before it.
            if (list.Result.Error is not null || !files.All(file => Keep(file.Key, file.Value.Result)))
            {
                Log.Warn($"Version {version} of the tables is not complete");
                break;
            }

            Stage.Preferences.Set(PrefsName.UploadVer, version);
        }

        Data.initConfig();
    }

    private static string NameOf(string file) => Path.GetFileNameWithoutExtension(file);

    /// <summary>Only texts that can be read.</summary>
    private bool Keep(string name, WebAnswer text)
    {
        if (text.Error is not null || !IsTable(text.Body))
        {
            return false;
        }

        Stage.Preferences.Set(name, text.Body);
        return true;
    }

    private static bool IsTable(string text)
    {
        try
        {
            using var table = JsonDocument.Parse(text);
            return table.RootElement.ValueKind is JsonValueKind.Array
                && table.RootElement.EnumerateArray().All(row => row.ValueKind is JsonValueKind.Array);
        }
        catch (JsonException)
        {
            return false;
        }
    }

    [GeneratedRegex("<a href=\"[^>]+?\">([^<]+?)</a>", RegexOptions.Multiline)]
    private static partial Regex Link();
}
