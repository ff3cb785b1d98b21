namespace Voidrim.Tables;

/// <summary>Why a player's goods change; rows of <see cref="log_type_config"/>. For some, clients show no gain.</summary>
public static class GetItemWayType
{
    public const int None = 0;
    public const int Battle = 1;
    public const int Activity_Rec_Day = 2;
    public const int Activity_7Day = 3;
    public const int Activity_Online = 4;

    /// <summary>Supply draws.</summary>
    public const int Card = 5;
    public const int Goods_Sell = 6;
    public const int UseItem = 7;
    public const int Activity_Pay = 8;
    public const int BuyGoods = 9;
    public const int ReceiveActive = 10;
    public const int ReceiveMailGoods = 11;

    /// <summary>What buildings yield.</summary>
    public const int BuildRes = 13;

    /// <summary>Dismantling ships.</summary>
    public const int Decompose = 14;
    public const int Make = 15;
    public const int Repair = 16;
    public const int Gm = 17;
    public const int HeroUI = 18;
    public const int Task = 19;
    public const int ShopMystery = 20;
    public const int VipDay = 24;

    /// <summary>Captains who look for work.</summary>
    public const int BarRefresh = 29;

    /// <summary>The merchant's cargo.</summary>
    public const int AutoShop = 73;
    public const int guild_buy_shop = 88;
}
