using System.Globalization;

namespace Voidrim.Tables;

public sealed partial class hero_up_config
{
    private static readonly RowIndex<int, hero_up_config> ByLevel = new(() => GetList(), row => row.Lv);

    public static hero_up_config? Of(int level) => ByLevel.First(level);
}

/// <summary>How many ships a fleet has to have: the dispatch window, whoever drags a fleet on the map and the server ask here.</summary>
public static class FleetSize
{
    public const int Most = 5;

    /// <param name="sort">Of a thing on the map, and its <paramref name="resource"/>.</param>
    public static int LeastAgainst(short sort, int resource) => sort == MapItemSort.NPC && resource == MapResId.GateWarden ? Most : 1;
}

public sealed partial class rig_config
{
    /// <summary>The station of a city.</summary>
    public const int Station = 1000;

    /// <summary>How far each rank lets a ship's equipment and its skill device be raised.</summary>
    public const int EquipLevelsPerRank = 5, DeviceLevelsPerRank = 2;

    /// <summary>What a ship does best is shown in so many lines.</summary>
    public const int MostSpecials = 3;

    private static readonly RowIndex<(int Sort, int Rank), rig_config> ByRank = new(() => GetList(), row => (row.RigSortId, row.Rank));

    /// <summary>The same ship one rank up; nothing at the top.</summary>
    public rig_config? NextRank => Of(RigSortId, Rank + 1);

    /// <summary>The special skills of the ship.</summary>
    public IEnumerable<skill_config> Skills => NumberLists.Read(SkillInfo, atLeast: 1).Select(entry => skill_config.GetObj(entry[0]));

    /// <summary>The special skills with their strengths, which are fractions.</summary>
    public (short Skill, float Strength)[] SkillStrengths => field ??=
    [
        .. SkillInfo.Split('|').Select(entry => entry.Split(',')).Where(parts => parts.Length > 1)
            .Select(parts => (short.Parse(parts[0]), float.Parse(parts[1], CultureInfo.InvariantCulture))),
    ];

    /// <summary>A ship sort at a rank, from 1.</summary>
    public static rig_config? Of(int sort, int rank) => ByRank.First((sort, rank));
}

public sealed partial class rig_sort_config
{
    /// <summary>The ship types that it attacks first.</summary>
    public int[] Prey => field ??= NumberLists.ReadEntry(TargetTypeIdArr);

    /// <summary>The sort of ship that outlaws fly of a type: the 51st of its hundred.</summary>
    public static int OutlawsOf(int type) => (100 * type) + 51;
}

public sealed partial class rig_position_config
{
    /// <summary>The slot of the skill device.</summary>
    public const int MainPlace = 0;

    /// <summary>Slots that every ship has from its first rank, besides the device's.</summary>
    private const int OpenAtFirst = 4;

    private static readonly RowIndex<(int Sort, int Place), rig_position_config> ByPlace =
        new(() => GetList(), row => (row.Rig_Sort_Id, row.Position));

    /// <summary>The rank of ship from which the slot is open: every second rank opens one more.</summary>
    public int OpensAtRank => Position <= OpenAtFirst ? 1 : 1 + (2 * (Position - OpenAtFirst));

    /// <summary>The slots of a ship sort, the device first.</summary>
    public static IEnumerable<rig_position_config> OfSort(int rigSort)
    {
        for (var place = MainPlace; ByPlace.First((rigSort, place)) is { } slot; place++)
        {
            yield return slot;
        }
    }

    /// <summary>The main weapon of a ship sort, which has the ship's main skill.</summary>
    public static equip_config? MainWeaponOf(int rigSort) =>
        ByPlace.First((rigSort, MainPlace)) is { } place ? equip_config.GetObj(place.EquipId) : null;
}

public sealed partial class equip_config
{
    private static readonly RowIndex<(int Piece, int Level), equip_config> ByLevel =
        new(() => GetList(), row => (row.ParentEquipId, row.Lv));

    /// <summary>The same piece one level up; nothing at the top.</summary>
    public equip_config? NextLevel => Of(ParentEquipId, Lv + 1);

    /// <summary>An <see cref="EquipType"/>.</summary>
    public int Type => equip_sort_config.GetObj(EquipSortId).Equip_Type_Id;

    /// <summary>The same piece at another level, or at the highest that it has below that.</summary>
    public equip_config AtLevel(int level)
    {
        for (; level > 0; level--)
        {
            if (Of(ParentEquipId, level) is { } row)
            {
                return row;
            }
        }

        return Of(ParentEquipId, 0) ?? Of(ParentEquipId, 1) ?? this;
    }

    public static equip_config? Of(int piece, int level) => ByLevel.First((piece, level));
}

public sealed partial class magic_up_config
{
    private static readonly RowIndex<(int Core, int Level), magic_up_config> ByLevel = new(() => GetList(), row => (row.MagicId, row.Lv));

    /// <summary>A core device at a level; nothing above the top.</summary>
    public static magic_up_config? Of(int core, int level) => ByLevel.First((core, level));

    /// <summary>The levels of the core devices that a piece of goods stands for.</summary>
    public static IEnumerable<magic_up_config> OfGoods(int goodsSort, int goods) =>
        GetList().Where(level => NumberLists.Read(level.ExtraInfo, atLeast: 2).Any(entry => entry[0] == goods && entry[1] == goodsSort));
}

public sealed partial class enemy_fleet_config
{
    public static IEnumerable<enemy_fleet_config> OfMapObject(int resId) => GetList().Where(row => resId > 0 && row.MapResId == resId);
}
