using System.Text.Json;
using System.Text.RegularExpressions;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Fetches newer texts of tables: one version after the other, the files of a version together.</summary>
public sealed partial class LoadRes : Component
{
    private const string TableEnding = "config.json";

    /// <summary>Fetches some versions, the oldest first; then all tables are read anew.</summary>
    public static void checkUploadRes(List<int> serverVerVos)
    {
        var loader = Main.Instance.Node.GetOrAdd<LoadRes>();
        loader.StopRoutines();
        loader.Run(loader.Load(serverVerVos));
    }

    /// <summary>What a folder of the update server lists.</summary>
    public static IEnumerable<string> Links(WebAnswer page) => Link().Matches(page.Body).Select(match => match.Groups[1].Value);

    private IEnumerator<Wait> Load(List<int> versions)
    {
        var place = $"{Common.UploadResUrl}/{string.Join('.', Common.Ver.Split('.')[..2])}/";
        foreach (var version in versions)
        {
            var list = BackEnd.Ask(place + version);
            yield return Wait.For(list);
            var files = Links(list.Result).Where(name => name.Contains(TableEnding)).ToDictionary(name => name, name => BackEnd.Ask($"{place}{version}/{name}"));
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

    /// <summary>Only tables that the game has, and only texts that can be read.</summary>
    private bool Keep(string file, WebAnswer text)
    {
        var name = file.Replace(".json", "");
        if (!Data.TableNames.Contains(name))
        {
            Log.Warn("The update server offers a table that the game does not have");
            return true;
        }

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
            return table.RootElement.ValueKind is JsonValueKind.Array && table.RootElement.EnumerateArray().All(row => row.ValueKind is JsonValueKind.Array);
        }
        catch (JsonException)
        {
            return false;
        }
    }

    [GeneratedRegex("<a href=\"[^>]+?\">([^<]+?)</a>", RegexOptions.Multiline)]
    private static partial Regex Link();
}
