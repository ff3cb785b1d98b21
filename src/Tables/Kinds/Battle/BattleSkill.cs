namespace Voidrim.Tables;

/// <summary>The skills of ships in battle. An effect on a unit has the number of the skill that causes it.</summary>
public static class BattleSkill
{
    /// <summary>No skill's effect: it only carries a bonus of speed.</summary>
    public const short Haste = 0;
    public const short MissileRain = 1;
    public const short LongVolley = 2;
    public const short PatchRounds = 3;
    public const short TangleShot = 4;

    /// <summary>A ship also releases and recalls its fighters by it.</summary>
    public const short CloseRanks = 5;
    public const short StasisDome = 6;
    public const short SlowBurn = 7;
    public const short ShockTorpedo = 8;
    public const short Jammer = 10;
    public const short WarHorn = 11;
    public const short NightCloak = 12;
    public const short Ambush = 13;
    public const short MarkedTarget = 14;
    public const short RepairDrones = 15;
    public const short GravityNet = 16;
    public const short Overclock = 18;
    public const short RammingSpeed = 19;
    public const short FlakCurtain = 20;
    public const short ScrapShot = 21;
    public const short ShatterWave = 22;
    public const short Tether = 24;
    public const short BreachCharge = 25;
    public const short Resonance = 26;
    public const short SecondWind = 27;
    public const short ArcChain = 28;
    public const short IonStorm = 2030;
    public const short FreshCharge = 2102;
    public const short VoidPulse = 2110;
    public const short RallyBeacon = 2117;
    public const short SmokeWave = 2120;
    public const short SleeperMine = 2223;
    public const short Minefield = 2224;
    public const short WatchfulEye = 2225;

    /// <summary>A ship rams on its own account only with less than this share of its hull.</summary>
    public const float HullToRam = 0.5f;

    /// <summary>Below this share of its hull a ship is worth a repair, unless the player wants it sooner.</summary>
    public const float HullToRepair = 0.6f;
}
