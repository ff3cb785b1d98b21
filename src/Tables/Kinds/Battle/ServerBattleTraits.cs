/*
 * Answers whether a trait holds for a kind of battle, from one fixed table that is read only
 * through Has. Each row joins its traits with | into one value, so Server_Raid holds 16 + 32 + 64
 * + 256 = 368.
 */
using static Voidrim.Tables.ServerBattleTrait;
using static Voidrim.Tables.ServerBattleType;

namespace Voidrim.Tables;

/// <summary>What each kind of battle is to the server that fights it and the client that shows it. A new kind is a row here.</summary>
public static class ServerBattleTraits
{
    /// <summary>
    /// A row of 0 answers as a missing row would; it only shows that the kind has none of the
    /// traits. A key written twice would not fail: the later row replaces the earlier.
    /// </summary>
    private static readonly Dictionary<ServerBattleType, ServerBattleTrait> Rows = new()
    {
        [Server_MapRes] = 0,
        [Server_MapArmy] = 0,
        [Server_MapCity] = IsForPlunder,
        [Server_Raid] = IsPersonal | LeavesShipsWhole | OpensItself | IsLeftForGood,
        [Server_Planet] = IsOfLeagues | OutlivesMainShip,
        [Server_March] = OpensItself | IsLeftForGood,
        [Server_Arena] = IsArena | LeavesShipsWhole,
        [Server_General] = LeavesShipsWhole | OpensItself | IsLeftForGood,
        [Server_Story] = LeavesShipsWhole | OpensItself | IsLeftForGood,
        [Server_Peak] = IsOfLeagues | OutlivesMainShip | IsToldByOwner,
        [Server_Boss] = 0,
        [Server_Invade] = IsToldByOwner | IsLeftForGood | EndsUntold,
        [Server_Across] = 0,
        [Server_LeagueBase] = IsOfLeagues | IsToldByOwner,
        [Server_NewGuide] = OpensItself | IsLeftForGood | EndsUntold,
        [Server_RealTimeArena] = IsArena | IsPersonal | LeavesShipsWhole,
        [Server_Event] = IsPersonal,
        [Server_Fortress] = 0,
        [Server_Sneak] = IsForPlunder | IsPersonal | OpensItself,
    };

    /// <summary>
    /// A kind without a row, such as a cast 13, gets 0 and so has no trait, without an exception.
    /// Several traits passed together must all be there.
    /// </summary>
    public static bool Has(this ServerBattleType type, ServerBattleTrait trait) => Rows.GetValueOrDefault(type).HasFlag(trait);
}
