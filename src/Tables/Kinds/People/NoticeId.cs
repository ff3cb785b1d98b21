namespace Voidrim.Tables;

/// <summary>Rows of <see cref="notice_config"/> that the local server tells.</summary>
public static class NoticeId
{
    public const int Welcome = 1;
    public const int PlaceTaken = 10;
    public const int PlaceLost = 11;
    public const int MemberJoined = 12;
    public const int FortBattleBegun = 20;
    public const int FortAttacked = 21;
    public const int FortTaken = 22;
    public const int ArenaSeasonWon = 30;
}
