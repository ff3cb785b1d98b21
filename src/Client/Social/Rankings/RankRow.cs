using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player in a ranking; what the player is ranked by is for the derived rows to show.</summary>
public abstract class RankRow : Component
{
    private const int Medals = 3;

    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("rankNum")] private readonly Label rankNum = null!;
    [Child("rankBg")] private readonly Sprite rankBg = null!;
    [Child("userName")] private readonly Label userName = null!;
    [Child("leagueName")] private readonly Label leagueName = null!;

    /// <summary>A medal for the first three, a number for the others, and nothing without a place.</summary>
    /// <param name="words">What stands in the number's stead, such as "4-10".</param>
    public static void ShowPlace(Sprite medal, Label number, int rank, string? words = null)
    {
        var hasMedal = rank is >= 1 and <= Medals;
        medal.Node.Active = hasMedal;
        number.Node.Active = !hasMedal && (rank > 0 || words is not null);
        medal.PictureName = hasMedal ? $"Rank{rank}" : "";
        number.Text = words?.Replace('-', '–') ?? $"{rank}";
    }

    /// <summary>The ground of a row in the part "rankRow": gold, silver and bronze for the first three.</summary>
    public static string GroundOf(int rank) => $"rankBg{(rank is >= 1 and <= Medals ? rank : Medals + 1)}";

    protected void ShowPlayer(proto_rank_info entry)
    {
        ShowPlace(rankImg, rankNum, entry.rank);
        userName.Text = IncClass.getUserName(entry.short_user_name);
        leagueName.Text = IncClass.getGuildName(entry.short_guild_name);
    }

    protected void ShowOwnPlayer(int rank)
    {
        Node.Active = true;
        ShowPlace(rankImg, rankNum, rank);
        userName.Text = Common.userName;
        leagueName.Text = Common.userVo.short_guild_info.guild_name;
    }

    protected void ShowGround(int rank) => rankBg.PictureName = GroundOf(rank);
}
