/*
 * Numbers the kinds that items fall into, which is a different numbering from the single items in
 * GoodsIdEum: LeagueGift is 34 as a kind and 67 as an item.
 */
namespace Voidrim.Tables;

/// <summary>Kinds of items.</summary>
public static class ItemSort
{
    public const int Card = 1;
    public const int Shield = 2;
    public const int Gift = 3;
    public const int ExpBook = 4;
    public const int FlyCity = 5;
    public const int Detect = 6;
    public const int Repair = 7;
    public const int ParticleBag = 9;
    public const int GameMoneyBag = 10;
    public const int MetalBag = 11;
    public const int AddRepair = 12;
    public const int HeroGift = 13;
    public const int AddMoveSpeed = 14;
    public const int ChangeName = 16;
    public const int AddBuildSpeed = 17;
    public const int GiftLimit = 18;
    public const int GiftRandom = 19;
    public const int HeroWash = 21;
    public const int BuildRepair = 22;
    public const int ChooseGift = 23;
    public const int LeagueTogether = 24;
    public const int CallBackQuick = 32;
    public const int LeagueGift = 34;
    public const int TreasureFragment = 35;
    public const int Treasure = 36;
    /// <summary>
    /// The gift comes before its key here, 37 and 38, but after it in GoodsIdEum, 20 and 19.
    /// </summary>
    public const int EtherGift = 37;
    public const int EtherGiftKey = 38;
}
