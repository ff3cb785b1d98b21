namespace Voidrim.Client;

/// <summary>
/// What the player sets out for, in <see cref="Common.battleType"/>. The battle kinds that the server names are other numbers.
/// </summary>
public static class BattleType
{
    public const int None = 0;

    /// <summary>An attack on a thing of the map.</summary>
    public const int Sigle = 1;
    public const int SupportBegin = 2;
    public const int SupportBattle = 3;
    public const int SupportDef = 4;

    /// <summary>A fleet takes its stand in open space.</summary>
    public const int Stand = 6;
    public const int March = 7;
    public const int Raid = 8;
    public const int Trading = 9;
    public const int Arena = 10;
    public const int Challenge = 11;
    public const int Discover = 12;
    public const int Story = 13;
    public const int ReplayLeague = 14;
    public const int ReplayReportPVP = 15;
    public const int ReplayReportGVG = 17;
    public const int ArenaSet = 18;
    public const int BaseBattle = 19;
    public const int CityDef = 20;
    public const int Invade = 21;
    public const int Chess = 23;
    public const int LeagueBusiness = 25;
    public const int LeagueBase = 26;
    public const int AttackLocation = 27;
    public const int Event = 28;
    public const int FortressEvent = 29;
    public const int Sneak = 30;
    public const int RaidTeam = 31;
    public const int RaidTeamEdit = 32;
}
