using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The queues of gains and league helps, which are shown one at a time.</summary>
public sealed partial class Main
{
    private const double BetweenGains = 0.3;

    /// <summary>What the player has just got, to fly in one after the other; <see cref="Goods._num"/> says how many.</summary>
    public readonly List<Goods> getGoodsMovieList = [];

    /// <summary>Lines about members of the league who have helped.</summary>
    public readonly List<string> leagueHelpList = [];

    /// <summary>
    /// A battle ends in a report that lists what it has brought: until that is closed, gains wait, and while a scene loads. Cards need not.
    /// </summary>
    public static bool AreGainsHeld =>
        Battle.Instance is { IsShown: true } || BattleReportWin.Instance is not null || IncClass.isShown(WinName.LoadingWin);

    /// <summary>Takes out of the queue what a report has told already.</summary>
    public void ForgetGains(IReadOnlyCollection<proto_goods_info> told) => getGoodsMovieList.RemoveAll(gain =>
        !IncClass.HasCard(gain) && told.Any(goods => goods.goods_sort_id == gain._goodsSortId && goods.goods_id == gain._goodsId));

    private void goodsMovie()
    {
        if (getGoodsMovieList.Find(gain => !AreGainsHeld || IncClass.HasCard(gain)) is { } goods)
        {
            getGoodsMovieList.Remove(goods);
            IncClass.getItemMovie(goods);
        }

        if (leagueHelpList is [var help, ..] && SysWin.Instance is { Node.IsShown: true } overlay)
        {
            leagueHelpList.RemoveAt(0);
            SoundAction.PlayUISound(SoundName.FinishRepair);
            overlay.showLeagueHelp(help);
        }
    }
}
