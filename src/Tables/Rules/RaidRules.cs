namespace Voidrim.Tables;

/// <summary>The room in which a raid's team gathers.</summary>
public static class RoomRules
{
    /// <summary>The highest number that can lock a room.</summary>
    public const int MostCode = 99_999;

    /// <summary>The highest score that its host may ask for.</summary>
    public const int MostNeededScore = 50;

    /// <summary>Between two calls for players.</summary>
    public const int CallSeconds = 179;
}

/// <summary>Ship ranks are stored one above what players see.</summary>
public static class RankLimits
{
    public static string Show(int min, int max) => $"{min - 1}~{max - 1}";
}

public sealed partial class fb_config
{
    private static readonly RowIndex<(int Kind, int Difficulty), fb_config> ByDifficulty =
        new(() => GetList(), row => (row.Fb_Type_Id, row.Hard));

    /// <summary>The kind, which has the raid's name.</summary>
    public fb_type_config Kind => fb_type_config.GetObj(Fb_Type_Id);

    public bool IsSolo => RaidKind.Solo.Contains(Fb_Type_Id);

    /// <summary>The types of the enemy's ships, wave by wave.</summary>
    public IEnumerable<int[]> ShipTypes => NumberLists.Read(Waves, atLeast: 1);

    /// <summary>The difficulties of a kind, from the easiest.</summary>
    public static IEnumerable<fb_config> OfKind(int kind) => GetList().Where(row => row.Fb_Type_Id == kind);

    /// <summary>A kind of raid at a difficulty, from 1.</summary>
    public static fb_config? Of(int kind, int difficulty) => ByDifficulty.First((kind, difficulty));

    public bool AllowsRank(int rank) => MinRank <= rank && rank <= MaxRank;
}

public sealed partial class arena_service_config
{
    private static readonly RowIndex<(int Mode, int Interval), arena_service_config> ByInterval =
        new(() => GetList(), row => (row.Type, row.Interval));

    /// <summary>A bracket of a mode, from 1. A mode without rows of its own has those of the first.</summary>
    public static arena_service_config Of(int mode, int interval) => ByInterval.First((mode, interval)) ?? GetObj(interval);

    public bool AllowsRank(int rank) => MinRank <= rank && rank <= MaxRank;
}

public sealed partial class fb_invade_skill_config
{
    /// <summary>The type, which has the skill's name, words and icon.</summary>
    public fb_invade_skill_type_config Type => fb_invade_skill_type_config.GetObj(Fb_Invade_Skill_Type_Id);
}
