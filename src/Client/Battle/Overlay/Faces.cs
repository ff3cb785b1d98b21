namespace Voidrim.Client;

/// <summary>
/// The portraits of other commanders, by the names that windows have shown beside them. A battle tells only names, and nobody should change
/// face when it begins.
/// </summary>
internal static class Faces
{
    private static readonly Dictionary<string, string> Shown = [];

    public static void Remember(string name, string picture) => Shown[name] = picture;

    /// <summary>Empty for a commander whom no window has shown yet.</summary>
    public static string Of(string name, long userId) =>
        Common.mapDataVo?.map_list.Find(thing => thing.user_id == userId && thing.user_pic.Length > 0)?.user_pic
        ?? Shown.GetValueOrDefault(name, "");
}
