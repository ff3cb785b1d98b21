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

    /// <summary>A medal for the first three, a number for the others, and nothing for who is not ranked.</summary>
    public static void ShowPlace(Sprite medal, Label number, int rank)
    {
        (medal.Node.Active, number.Node.Active) = (rank is >= 1 and <= Medals, rank > Medals);
        (medal.PictureName, number.Text) = (medal.Node.Active ? $"Rank{rank}" : "", $"{rank}");
    }

    protected void ShowPlayer(proto_rank_info entry)
    {
        ShowPlace(rankImg, rankNum, entry.rank);
        (userName.Text, leagueName.Text) = (IncClass.getUserName(entry.short_user_name), IncClass.getGuildName(entry.short_guild_name));
    }

    protected void ShowOwnPlayer(int rank)
    {
        Node.Active = true;
        ShowPlace(rankImg, rankNum, rank);
        (userName.Text, leagueName.Text) = (Common.userName, Common.userVo.short_guild_info.guild_name);
    }

    protected void ShowGround(int rank) => rankBg.PictureName = $"rankBg{Math.Min(rank, Medals + 1)}";
}
