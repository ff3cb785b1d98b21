using System.Collections;
using System.Reflection;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Driver;

/// <summary>The server's records that rows and cards on the screen show, each in its <see cref="Holder"/>.</summary>
internal static class ShownRecords
{
    private const string Holder = "dataVo";

    /// <summary>What tells two things of a kind apart, the surest first.</summary>
    private static readonly string[] Keys = ["user_hero_id", "user_rig_id", "task_id", "id"];

    /// <summary>Captains and ships are numbered by player, and these windows show the own ones alone.</summary>
    private static readonly string[] OwnFleet =
        [WinName.HeroWin, WinName.StrengthenWin, WinName.WarWin, WinName.RepairWin, WinName.DefensSettingWin, WinName.FormationWin];

    private static readonly Dictionary<Type, PropertyInfo?> Holders = [];

    private static readonly Dictionary<Type, PropertyInfo[]> Parts = [];

    /// <summary>Each value that two windows give differently for the same thing.</summary>
    public static IEnumerable<string> Contradictions() =>
        from shown in GameDriver.Main.Node.Children.Where(window => window.IsShown).SelectMany(window => Below(window, window.Name))
        where shown.Record is not (proto_hero_info or proto_rig_info) || OwnFleet.Contains(shown.Window)
        group shown by (Type: shown.Record.GetType(), Id: IdOf(shown.Record)) into same
        where same.Key.Id > 0 && same.DistinctBy(shown => shown.Window).Count() > 1
        from part in PartsOf(same.Key.Type).Where(IsLasting)
        let values = same.Select(shown => (shown.Window, Value: $"{part.GetValue(shown.Record)}"))
            .Where(shown => shown.Value is not ("" or "0")).DistinctBy(shown => shown.Value).ToList()
        where values.Count > 1
        select $"{same.Key.Type.Name} {same.Key.Id}, {part.Name}: "
            + string.Join(", ", values.Select(shown => $"{shown.Value} in {shown.Window}"));

    private static IEnumerable<(string Window, IRecord Record)> Below(Node node, string window)
    {
        if (!node.IsShown)
        {
            return [];
        }

        var own = node.Components.Select(component => HolderOf(component.GetType())?.GetValue(component)).OfType<IRecord>();
        return own.SelectMany(Within).Select(record => (window, record)).Concat(node.Children.SelectMany(child => Below(child, window)));
    }

    /// <summary>A captain's record has his ship's in it.</summary>
    private static IEnumerable<IRecord> Within(IRecord record) =>
        PartsOf(record.GetType()).Select(part => part.GetValue(record)).SelectMany(value => value switch
        {
            IRecord part => Within(part),
            IList list => list.OfType<IRecord>().SelectMany(Within),
            _ => [],
        }).Prepend(record);

    private static long IdOf(IRecord record) =>
        Array.Find(PartsOf(record.GetType()), part => Keys.Contains(part.Name)) is { } key ? Convert.ToInt64(key.GetValue(record)) : 0;

    /// <summary>What runs on is told by its end, and a ship's power depends on its place in a fleet.</summary>
    private static bool IsLasting(PropertyInfo part) =>
        (part.PropertyType.IsPrimitive || part.PropertyType == typeof(string)) && part.PropertyType != typeof(bool)
        && !part.Name.Contains("time") && !part.Name.StartsWith("now_") && part.Name != nameof(proto_rig_info.power);

    private static PropertyInfo? HolderOf(Type component)
    {
        if (!Holders.TryGetValue(component, out var holder))
        {
            holder = component.GetProperty(Holder);
            Holders[component] = holder = holder?.PropertyType.IsAssignableTo(typeof(IRecord)) is true ? holder : null;
        }

        return holder;
    }

    private static PropertyInfo[] PartsOf(Type record) => Parts.TryGetValue(record, out var parts)
        ? parts
        : Parts[record] = [.. record.GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .OrderBy(part => Array.IndexOf(Keys, part.Name) is >= 0 and var rank ? rank : Keys.Length)];
}
