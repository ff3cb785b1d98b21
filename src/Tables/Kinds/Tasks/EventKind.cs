namespace Voidrim.Tables;

/// <summary>Rows of <see cref="active_remind_type_config"/>: the events of the calendar.</summary>
public static class EventKind
{
    public const int Giants = 2, Comets = 6, Convoy = 8, LeagueContest = 9, FortBattle = 10;
    public const int PlanetBattle = 11, StargateBattle = 12, LeagueWar = 13, HonourArena = 14;
    public const int Invasion = 15, MysteryBoard = 16, LeagueBase = 17;
}
