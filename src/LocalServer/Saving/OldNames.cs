using System.Text.Json;
using System.Text.Json.Nodes;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Versions 1 and 2 have saved names as they were read at that moment: "Drifter lookout", or the same in Russian, in place of the key that
/// is shown in every language. Where the words still lead to one key, it is put back.
/// </summary>
internal static class OldNames
{
    /// <summary>The members of messages that may hold a key.</summary>
    private static readonly HashSet<string> Members =
    [
        "atk_user_name", "guild_name", "guild_nickname", "hero_name", "map_name", "mine_name", "name", "nickname_info", "res_name",
        "server_name", "target_name", "user_name", "user_nickname",
    ];

    private static readonly Lazy<Dictionary<string, string>> Keys = new(ReadKeys);

    public static JsonElement Heal(string state, JsonElement saved)
    {
        var json = JsonNode.Parse(saved.GetRawText());
        if (state == "battles" && json?["Finished"] is JsonObject finished)
        {
            foreach (var (id, packed) in finished.ToList())
            {
                try
                {
                    var fought = Battle.Unpack(Convert.FromBase64String(packed!.GetValue<string>()));
                    var battle = JsonSerializer.SerializeToNode(fought, States.Json);
                    Heal(battle);
                    finished[id] = Convert.ToBase64String(battle.Deserialize<Battle>(States.Json)!.Pack());
                }
                catch (Exception error) when (SaveReading.IsMisfit(error) || error is FormatException or InvalidDataException)
                {
                    // It is damaged, which costs its replay and must not cost the world.
                }
            }
        }

        Heal(json);
        return JsonSerializer.SerializeToElement(json, States.Json);
    }

    private static void Heal(JsonNode? json)
    {
        if (json is JsonObject record)
        {
            var isPlain = record["is_no_key"]?.GetValueKind() == JsonValueKind.True;
            foreach (var (name, value) in record.ToList())
            {
                if (value is JsonValue text && !isPlain && Members.Contains(name) && text.TryGetValue(out string? shown)
                    && Keys.Value.TryGetValue(shown, out var key))
                {
                    record[name] = key;
                }

                Heal(value);
            }
        }
        else if (json is JsonArray list)
        {
            foreach (var item in list)
            {
                Heal(item);
            }
        }
    }

    /// <summary>Keys that share their words in every language are as good as each other; any others that share some are left out.</summary>
    private static Dictionary<string, string> ReadKeys()
    {
        var languages = talk_config.Languages.Select(font_config.Shipped).ToList();
        var words = languages.SelectMany(language => language).Where(word => word.Key.Contains("_config_name_"))
            .GroupBy(word => word.Value, word => word.Key);
        string InAll(string key) => string.Join('\n', languages.Select(language => language.GetValueOrDefault(key)));
        return words.Where(keys => keys.Key.Length > 0 && keys.Select(InAll).Distinct().Count() == 1)
            .ToDictionary(keys => keys.Key, keys => keys.First());
    }
}
