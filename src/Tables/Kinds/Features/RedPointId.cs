namespace Voidrim.Tables;

/// <summary>
/// What red points count. Rows of <see cref="button_tip_config"/> say on which buttons each shows. Those inside a window are numbered
/// after the one that leads to it: 1401 is in the shop, 14.
/// </summary>
public static class RedPointId
{
    public const short Tasks = 1;

    /// <summary>The one that shows and hides its button as well.</summary>
    public const short DamagedShips = 2;
    public const short MailsAndReports = 3;
    public const short League = 4;
    public const short Activities = 5;
    public const short Draws = 6;
    public const short Captains = 7;
    public const short Friends = 8;
    public const short Policies = 9;
    public const short Chronicle = 10;
    public const short Exam = 12;
    public const short Pass = 13;
    public const short Shop = 14;
    public const short Ships = 15;
    public const short Sciences = 16;
    public const short CaptainsToHire = 17;
    public const short Story = 18;
    public const short CityHall = 19;
    public const short Raids = 20;
    public const short Arena = 21;
    public const short Expedition = 22;
    public const short Galaxy = 23;
    public const short LeaguePlanet = 24;

    /// <summary>Enemies who are bound for the city.</summary>
    public const short Attackers = 25;

    /// <summary>What the league holds and others attack, or gather to.</summary>
    public const short Besiegers = 26;
    public const short Merchant = 36;

    public const short Mails = 301;
    public const short Reports = 302;
    public const short Applicants = 401;
    public const short LeagueGifts = 402;
    public const short CallsForHelp = 403;
    public const short CompetitionPrizes = 404;
    public const short Agreements = 405;
    public const short Wages = 406;
    public const short SignIn = 501;
    public const short MonthCards = 502;
    public const short PowerGift = 503;
    public const short PassGift = 1301;
    public const short ShopGift = 1401;
    public const short MerchantGift = 3601;
    public const short PondKeys = 3602;
}
