using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The attackers come from the left. The numbers are the camps that clients see.</summary>
public enum Side
{
    Attackers = 1,
    Defenders = 2,
}

/// <summary>All that a fight is made of. With a seed and the orders given it is the whole fight, so it never changes.</summary>
public sealed record FightSetup
{
    public ServerBattleType Kind { get; init; } = ServerBattleType.Server_MapArmy;

    /// <summary>The row of the battle map.</summary>
    public int Backdrop { get; init; } = 1;

    public int Seconds { get; init; } = 180;

    public IReadOnlyList<FightFleet> Fleets { get; init; } = [];

    /// <summary>What the attackers can knock out of the defenders' buildings, as far as their holds take it.</summary>
    public Stock Plunder { get; init; }

    /// <summary>Degrees by which both sides are turned around the middle of the field.</summary>
    public int Angle { get; init; }

    /// <summary>The defenders let the enemy come to them, instead of meeting each wave where it arrives.</summary>
    public bool HoldsMiddle { get; init; }

    /// <summary>Fleets wait until there is room for them.</summary>
    public int MostUnits { get; init; } = 160;

    /// <summary>Where leagues fight, their ids are the camps.</summary>
    public (long Attackers, long Defenders) Camps { get; init; } = ((long)Side.Attackers, (long)Side.Defenders);

    public long CampOf(Side side) => side == Side.Attackers ? Camps.Attackers : Camps.Defenders;
}

/// <summary>The ships of one commander, or of the computer.</summary>
public sealed record FightFleet(Side Side, IReadOnlyList<FightShip> Ships)
{
    /// <summary>The commander; the computer has the id 0.</summary>
    public proto_short_user_info Owner { get; init; } = new();

    /// <summary>Whatever the opener of the battle knows the fleet by.</summary>
    public long Id { get; init; }

    /// <summary>The second in which it arrives as a wave; sooner if its side has nobody left.</summary>
    public int ArrivesAt { get; init; }

    /// <summary>Its ships are as damaged after the battle as the battle leaves them.</summary>
    public bool KeepsDamage { get; init; }

    /// <summary>Only a likeness of its owner's ships, as in the arena: the owner is not called, and neither gains nor loses.</summary>
    public bool IsLikeness { get; init; }
}

/// <summary>A ship, a tower or a building.</summary>
public sealed record FightShip(ShipStats Stats)
{
    /// <summary>The hull it begins with.</summary>
    public int Hull { get; init; } = Stats.Hull;

    /// <summary>Its place in the formation, the enemy being to the right; a building's place from the middle of the field.</summary>
    public int X { get; init; }

    public int Y { get; init; }

    /// <summary>The main ship, with which its side falls.</summary>
    public bool IsMain { get; init; }

    /// <summary>What dialogues and rules name it by.</summary>
    public int ArmyId { get; init; }

    /// <summary>A player's ship and its captain, in the hangar.</summary>
    public long ShipId { get; init; }

    public long CaptainId { get; init; }

    /// <summary>The row of its captain.</summary>
    public int HeroId { get; init; }

    public int HeroRank { get; init; }

    public int Rank { get; init; }

    /// <summary>The skill device, shown also while it is locked.</summary>
    public int DeviceId { get; init; }

    /// <summary>What its destroyer gets.</summary>
    public IReadOnlyList<Drop> Drops { get; init; } = [];
}

/// <summary>The three resources of a city.</summary>
public readonly record struct Stock(float GameMoney, float Particle, float Metal)
{
    internal float Total => GameMoney + Particle + Metal;

    public static Stock operator +(Stock a, Stock b) => new(a.GameMoney + b.GameMoney, a.Particle + b.Particle, a.Metal + b.Metal);

    public static Stock operator *(Stock a, float share) => new(a.GameMoney * share, a.Particle * share, a.Metal * share);

    /// <summary>As much of it as fits into some room, an equal share of each resource.</summary>
    public Stock AtMost(float room) => Total <= Math.Max(0, room) ? this : this * (Math.Max(0, room) / Total);

    /// <summary>The whole units of it.</summary>
    public IEnumerable<Drop> ToDrops() =>
        [new(GoodsSort.GameMoney, 0, (int)GameMoney), new(GoodsSort.Particle, 0, (int)Particle), new(GoodsSort.Metal, 0, (int)Metal)];
}
