using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A battle of the story in one of its two forms: who stands on which side, and how strong.</summary>
public sealed record StoryLevel(story_battle_config Row, bool IsElite)
{
    private static readonly string AlliesName = $"{Say.StoryAllies}";

    /// <summary>Waves follow each other closely, for some of these battles last only a minute.</summary>
    private const int SecondsBetweenWaves = 15;

    /// <summary>The share of more hull for a ship with which the player's side falls.</summary>
    private const float WardHull = 1;

    public long Tag => (Row.Id * 2) + (IsElite ? 1 : 0);

    public string NameKey => $"chapter_level_config_name_{Row.Id}";

    /// <summary>The level of the observatory that opens it. Ranks and equipment of the level's ships follow it.</summary>
    public int BuildingLevel => chapter_config.GetObj(Row.Chapter).LimitOf(IsElite);

    /// <summary>What its first victory brings.</summary>
    public IReadOnlyList<Drop> Goods => IsElite ? Row.EliteGoods : Row.Goods;

    /// <summary>What the enemy's attack and hull are multiplied by.</summary>
    public float Strength { get; init; } = IsElite ? Row.EliteStrength : Row.Strength;

    private int Rank => 1 + (BuildingLevel * 4 / 15);

    public static StoryLevel Of(long tag) => new(story_battle_config.GetObj((int)(tag / 2)), tag % 2 == 1);

    /// <summary>The player's fleet comes first. If the player only has to hold out, he defends, and so wins when the time is up.</summary>
    public FightSetup SetupFor(Player player, Fleet fleet)
    {
        var (own, other) = Row.IsHold ? (Side.Defenders, Side.Attackers) : (Side.Attackers, Side.Defenders);
        List<FightShip> allies = [.. ShipsOf(isAlly: true).Select(ShipOf)];
        var waves = Row.IsMirror
            ? [MirrorOf(player, fleet)]
            : ShipsOf(isAlly: false).GroupBy(ship => ship.Wave).Select(wave => wave.Select(ShipOf));
        return new()
        {
            Kind = ServerBattleType.Server_Story, Backdrop = BackdropOf(Row.Chapter), Seconds = Row.Seconds,

            // The player's camp is the friendly one, and begins on the left, also where it defends.
            Camps = Row.IsHold ? (2, 1) : (1, 2), Angle = Row.Angle + (Row.IsHold ? 180 : 0),
            Fleets =
            [
                FightFleets.Whole(player, fleet, own),
                .. waves.Select((ships, wave) =>
                    new FightFleet(other, [.. ships]) { Owner = FightFleets.Computer(NameKey), ArrivesAt = wave * SecondsBetweenWaves }),
                .. allies.Count == 0 ? [] : new FightFleet[] { new(own, allies) { Owner = FightFleets.Computer(AlliesName) } },
            ],
        };
    }

    public List<proto_rig_num_info> EnemiesOf(Player player)
    {
        var designs = Row.IsMirror ? MirrorOf(player, Fleets.Strongest(player)).Select(ship => rig_config.GetObj(ship.Stats.RigId))
            : ShipsOf(isAlly: false).Select(DesignOf);
        return [.. designs.CountBy(design => design)
            .Select(same => new proto_rig_num_info { rig_id = same.Key.Id, rig_rank = (sbyte)same.Key.Rank, num = same.Value })];
    }

    /// <summary>The row of the battle map, which the chapter's own map shows too.</summary>
    private static int BackdropOf(int chapter) => 10 + chapter;

    private IEnumerable<story_ship_config> ShipsOf(bool isAlly) =>
        story_ship_config.GetList().Where(ship => ship.LevelId == Row.Id && ship.IsAlly == isAlly);

    private rig_config DesignOf(story_ship_config ship) => rig_config.Of(ship.RigSortId, Rank)!;

    private FightShip ShipOf(story_ship_config ship, int place)
    {
        var firstRank = ship.DeviceId > 0 ? ship.DeviceId : rig_position_config.MainWeaponOf(ship.RigSortId)!.Id;
        var device = equip_config.Find(firstRank + Rank - 1);
        var bonuses = ship.IsAlly ? new() { [Stat.Hull] = ship.IsMain ? WardHull : 0 } : Bonuses.Stronger(Strength - 1);
        var equipLevel = Math.Min(BuildingLevel * 3 / 2, Rank * rig_config.EquipLevelsPerRank);
        return FightFleets.Unowned(DesignOf(ship), equipLevel, device, place, bonuses) with { ArmyId = ship.Id, IsMain = ship.IsMain };
    }

    private IEnumerable<FightShip> MirrorOf(Player player, Fleet fleet) =>
        FightFleets.Whole(player, fleet, Side.Defenders, Bonuses.Stronger(Strength - 1)).Ships.Select(ship => ship with { ArmyId = 0 });
}
