namespace Voidrim.Tables;

/// <summary>
/// The tabs of the activities' window: rows of <see cref="activity_type_config"/>, and below 0 those that are always there.
/// </summary>
public static class ActivityKind
{
    public const int SignIn = -1, PowerGift = -2, OnceGifts = -3, DailyGift = -4, MonthCards = -5;
    public const int TopUp = 3, Spend = 10, Build = 13, Win = 14, LogIn = 18, Draw = 23;
    public const int PowerRank = 4, SpendRank = 6, KillRank = 19, GatherRank = 20;
    public const int Ship = 5, Hero = 7, Exchange = 15, Showcase = 17, CrystalSale = 8, MoneySale = 22;

    public static bool IsProgress(int kind) => kind is TopUp or Spend or Build or Win or LogIn or Draw;

    public static bool IsRanking(int kind) => kind is PowerRank or SpendRank or KillRank or GatherRank;

    public static bool IsSale(int kind) => kind is CrystalSale or MoneySale;
}

/// <summary>The state of an activity's entry.</summary>
public static class ActivityState
{
    public const sbyte Closed = 0, Ready = 1, Done = 2;
}
