namespace Voidrim.Tables;

/// <summary>
/// Kinds of ways to get goods. Each table that gives some says which kind leads to it, and the columns Way of items and materials list
/// them; the text of a way's button is 7000 + its kind.
/// </summary>
public static class WayKind
{
    /// <summary>The kinds of solo raids, by <see cref="fb_config.Fb_Type_Id"/>.</summary>
    public const int Scrapyard = 1;
    public const int LostAcademy = 2;
    public const int StarQuarry = 3;
    public const int SleepingCores = 4;

    public const int CrystalPacks = 5;
    public const int Arena = 7;
    public const int Expedition = 8;
    public const int SupplyDraws = 9;

    /// <summary>Outlaws on the map, who drop the goods.</summary>
    public const int Pirates = 10;
    public const int Merchant = 11;
    public const int LeagueShop = 12;
    public const int Strengthening = 13;
    public const int ActivityCenter = 14;
    public const int LuckyCargo = 15;
    public const int Vip = 16;
    public const int CrystalOffers = 17;
    public const int FirstPurchase = 18;
    public const int GiftOffers = 19;
    public const int Activities = 20;
    public const int Trading = 21;
    public const int BuyResources = 22;
    public const int Tasks = 23;
    public const int Achievements = 24;
    public const int CityErrands = 25;
    public const int ArenaHall = 26;
    public const int LeagueErrands = 27;
    public const int League = 28;
    public const int NearOutlaws = 29;
    public const int NearFields = 30;
    public const int NearPlanets = 31;
    public const int NearCities = 32;
    public const int Exploration = 33;
    public const int Treasures = 34;
    public const int ActivityHours = 35;
    public const int DrawPoints = 36;
    public const int PowerGift = 37;
    public const int CampShop = 38;
    public const int TeamRaids = 39;
    public const int TeamRaidShop = 40;
    public const int Shipyard = 41;
    public const int BattlePass = 42;
    public const int Exam = 43;
    public const int TeamRaidHall = 44;
    public const int Story = 45;
}
