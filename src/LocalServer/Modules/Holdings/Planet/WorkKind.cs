using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A kind of building that a planet puts up in its star system.</summary>
/// <param name="ResId">Its row of <see cref="map_res_config"/>.</param>
/// <param name="Price">From the planet's money.</param>
/// <param name="Most">At a planet of one star.</param>
/// <param name="Body">The row of <see cref="rig_config"/> that stands for it in a battle.</param>
/// <param name="Gun">The tower that defends it, by its first level.</param>
/// <param name="Reach">How far a battery fires.</param>
internal sealed record WorkKind(int ResId, int Price, int Seconds, int Most, int Body, int Gun, int Guns, int Reach = 0)
{
    public const int LongBattery = 2802;

    private const int StarsPerLevel = 2, GunsApart = 170, LoadPerLevel = 1_000;
    private const float SpeedPerLevel = 0.1f;

    public static IReadOnlyList<WorkKind> All { get; } =
    [
        new(2601, 6_000, 30 * Calendar.Minute, 1, Body: 7001, Gun: 6201, Guns: 2),
        new(2701, 6_000, 30 * Calendar.Minute, 1, Body: 7011, Gun: 6201, Guns: 2),
        new(2801, 4_000, 20 * Calendar.Minute, 2, Body: 7021, Gun: 6301, Guns: 4, Reach: 600),
        new(LongBattery, 8_000, Calendar.Hour, 1, Body: 7031, Gun: 6501, Guns: 4, Reach: 1_000),
        new(3001, 3_000, 0, 1, Body: 7041, Gun: 0, Guns: 0),
    ];

    public short Sort => (short)map_res_config.GetObj(ResId).Map_Sort_Id;

    /// <summary>The <see cref="GoodsSort"/> that it gathers; 0 for none.</summary>
    public sbyte Yield => Sort switch
    {
        MapItemSort.ManorBuildMetal => GoodsSort.Metal,
        MapItemSort.ManorBuildParticle => GoodsSort.Particle,
        _ => 0,
    };

    /// <summary>Seconds until a gathering station is full, at any level.</summary>
    public static int FillSeconds => (int)(LoadPerLevel / SpeedPerLevel);

    public static WorkKind? Of(int resId) => All.FirstOrDefault(kind => kind.ResId == resId);

    /// <summary>The level of what a planet builds now. What stands already keeps its own.</summary>
    public static int LevelAt(HoldingState planet) => (planet.Level + 1) / StarsPerLevel;

    public static int LoadAt(int level) => LoadPerLevel * level;

    public int MostAt(HoldingState planet) => Sort == MapItemSort.ManorPortal ? Most : Most + (planet.Level / 4);

    /// <summary>The building, with which its side falls, and its guns around it.</summary>
    public List<FightShip> ShipsAt(int level) =>
    [
        FightFleets.Station(ShipStats.Of(rig_config.GetObj(Body), equipLevel: 1, bonuses: Bonuses.Stronger(level - 1))),
        .. Enumerable.Range(0, Guns).Select(place => new FightShip(ShipStats.OfTower(GunAt(level)))
        {
            X = place < 2 ? -GunsApart : GunsApart, Y = place % 2 == 0 ? GunsApart : -GunsApart,
        }),
    ];

    public proto_rig_info RecordAt(int level)
    {
        var record = ShipRecords.Of(ShipsAt(level)[0]);
        var numbers = record.base_info!;
        numbers.equip_list =
            [.. Enumerable.Range(0, Guns).Select(_ => new proto_goods_info { now_equip_info = GunAt(level).ToRecord() })];

        // The range that counts for the player is that on the map.
        numbers.equip_list.ForEach(gun => gun.now_equip_info!.atk_range = Reach);
        (numbers.pick_speed, numbers.pick_num) = Yield == 0 ? default : (SpeedPerLevel * level, LoadAt(level));
        return record;
    }

    private equip_config GunAt(int level) => equip_config.GetObj(Gun).AtLevel(rig_config.EquipLevelsPerRank * level);
}
