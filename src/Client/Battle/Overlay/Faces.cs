using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The portraits of other commanders, by the names that windows have shown beside them. A battle tells only names, and nobody should change
/// face when it begins. The latest faces seen in battles outlast the program, since a battle may too.
/// </summary>
internal static class Faces
{
    private const int Kept = 12;

    private static readonly Dictionary<string, string> Shown = [];

    private static Preferences Preferences => Main.Instance.Stage.Preferences;

    public static void Remember(string name, string picture) => Shown[name] = picture;

    /// <summary>Empty for a commander whom the player has not seen yet.</summary>
    public static string Of(string name, long userId)
    {
        var seen = Common.mapDataVo?.map_list.Find(thing => thing.user_id == userId && thing.user_pic.Length > 0)?.user_pic
            ?? Shown.GetValueOrDefault(name);
        var kept = Preferences.GetText(PrefsName.BattleFaces).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var own = $"{name}\t";
        if (seen is null)
        {
            return Array.Find(kept, line => line.StartsWith(own, StringComparison.Ordinal))?[own.Length..] ?? "";
        }

        if (!kept.Contains(own + seen))
        {
            var others = kept.Where(line => !line.StartsWith(own, StringComparison.Ordinal));
            Preferences.Set(PrefsName.BattleFaces, string.Join('\n', others.Prepend(own + seen).Take(Kept)));
        }

        return seen;
    }
}
