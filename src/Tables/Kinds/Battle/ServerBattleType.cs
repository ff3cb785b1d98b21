namespace Voidrim.Tables;

/// <summary>
/// Kinds of battles as the server names them, in the news of a battle and in reports; the rows of the table of battle types.
/// </summary>
public enum ServerBattleType
{
    Server_MapRes = 1,
    Server_MapArmy = 2,
    Server_MapCity = 3,
    Server_Raid = 4,
    Server_Planet = 5,
    Server_March = 6,
    Server_Arena = 7,
    Server_General = 8,
    Server_Story = 9,
    Server_Peak = 10,
    Server_Boss = 11,
    Server_Invade = 12,
    Server_Across = 15,
    Server_LeagueBase = 16,
    Server_NewGuide = 17,
    Server_RealTimeArena = 18,
    Server_Event = 19,
    Server_Fortress = 20,
    Server_Sneak = 21,
}
