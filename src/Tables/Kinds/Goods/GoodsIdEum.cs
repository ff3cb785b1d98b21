/*
 * Gives names to single goods, whose numbers mean something only together with their goods sort,
 * which is why Drop groups by both. These are not the kinds in ItemSort: Repair is 13 here and 7
 * there.
 */
namespace Voidrim.Tables;

/// <summary>Goods that rules know by number: items, and materials where it says so.</summary>
public static class GoodsIdEum
{
    /// <summary>
    /// The same figure as ItemSort.Card, but that match does not hold for the others, so the two
    /// can't stand in for each other.
    /// </summary>
    public const int Card = 1;
    public const int Detect = 9;
    public const int Repair = 13;
    public const int RandomMoveCity = 14;
    public const int BuildRepair1 = 15;
    public const int LeagueMoveCity = 18;
    public const int EtherGiftKey = 19;
    public const int EtherGift = 20;
    public const int ManorExp = 25;
    public const int DockCrane = 60;
    public const int YardCrate = 62;
    public const int CaptainsCrate = 63;
    public const int SurpriseCrate = 64;
    public const int LeagueGift = 67;
    public const int ChangeUserName = 91;
    public const int ChangeLeagueName = 92;
    public const int CallBackQuick = 206;
    public const int SupportItem = 207;
    public const int TreasureFragmentsA = 239;
    public const int TreasureFragmentsD = 242;
    public const int Treasure = 243;
    public const int FreeGather = 507;

    /// <summary>A material.</summary>
    public const int WashCore = 513;

    /// <summary>A material.</summary>
    public const int ScienceUpCommon = 600;
}
