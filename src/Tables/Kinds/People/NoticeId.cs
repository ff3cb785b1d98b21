namespace Voidrim.Tables;

/// <summary>Rows of <see cref="notice_config"/> that the local server tells.</summary>
public static class NoticeId
{
    public const int Welcome = 1;
    public const int FamousCaptain = 2;
    public const int LastStar = 3;
    public const int GiantDefeated = 4;
    public const int GiantLoose = 5;
    public const int Ascended = 6;

    /// <summary>A command centre has reached a level worth telling.</summary>
    public const int CentreRaised = 7;
    public const int PlaceTaken = 10;
    public const int PlaceLost = 11;
    public const int MemberJoined = 12;
    public const int MemberLeft = 13;
    public const int NewPost = 14;
    public const int RallyCalled = 15;
    public const int FortBattleBegun = 20;
    public const int FortAttacked = 21;
    public const int FortTaken = 22;
    public const int ArenaSeasonWon = 30;
    public const int TreasureLifted = 32;
}
