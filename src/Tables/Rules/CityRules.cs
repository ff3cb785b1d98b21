namespace Voidrim.Tables;

public static class CityRules
{
    /// <summary>Where wreckage can drift around a city, numbered from 1.</summary>
    public const int WreckagePlaces = 10;
}

public sealed partial class build_config
{
    /// <summary>What the building is called: by its kind.</summary>
    public string Name => build_sort_config.GetObj(BuildSortId).Name;
}

public sealed partial class build_up_config
{
    private static readonly RowIndex<(int Kind, int Level), build_up_config> ByLevel =
        new(() => GetList(), row => (row.Build_Sort_Id, row.Lv));

    /// <summary>A level of a kind of building; nothing above the top level.</summary>
    public static build_up_config? Of(int kind, int level) => ByLevel.First((kind, level));
}

public sealed partial class user_up_config
{
    /// <summary>The player level that a fire power reaches, 0 below all.</summary>
    public static int LevelOf(long firePower) =>
        GetList().Where(row => row.Power <= firePower).Select(row => row.Lv).DefaultIfEmpty().Max();
}

public sealed partial class user_up_civilization_config
{
    private const int HighestNamed = 3;

    private static readonly RowIndex<int, user_up_civilization_config> ByLevel = new(() => GetList(), row => row.Civilization_Lv);

    public static user_up_civilization_config? Of(int level) => ByLevel.First(level);

    /// <summary>What a civilization level is called; empty for levels that have no name.</summary>
    public static string NameOf(int level) => level is >= 0 and <= HighestNamed ? language_config.Text(Say.FirstCivilization + level) : "";
}
