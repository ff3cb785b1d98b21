/*
 * Adds kills and the wanted number to the common row. Ranking entries and the player's own row
 * both end in ShowDeeds, so the two are formatted and coloured alike.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player in the ranking by kills.</summary>
public sealed class ItemUserRankWinBattleRankList : RankRow
{
    [Child("pkNum")] private readonly Label pkNum = null!;
    [Child("killNum")] private readonly Label killNum = null!;

    public void initData(proto_rank_info entry)
    {
        ShowPlayer(entry);
        ShowGround(entry.rank);
        ShowDeeds(entry.value, entry.wanted_num);
    }

    /// <summary>
    /// The kills come from the caller, while the wanted number is read from the account.
    /// </summary>
    public void ShowOwn(int rank, int kills)
    {
        ShowOwnPlayer(rank);
        ShowDeeds(kills, Common.userVo.wanted_num);
    }

    private void ShowDeeds(int kills, int wanted)
    {
        killNum.Text = Figures.Whole(kills);
        pkNum.Text = Figures.Whole(wanted);
        IncClass.setWantedColor(pkNum, wanted);
    }
}
