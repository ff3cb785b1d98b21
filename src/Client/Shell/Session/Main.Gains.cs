namespace Voidrim.Client;

/// <summary>The queues of gains and league helps, which are shown one at a time.</summary>
public sealed partial class Main
{
    private const double BetweenGains = 0.3;

    /// <summary>Whoever gives goods to the player adds them here; <see cref="Goods._num"/> says how many.</summary>
    public readonly List<Goods> getGoodsMovieList = [];

    /// <summary>Lines about members of the league who have helped.</summary>
    public readonly List<string> leagueHelpList = [];

    private void goodsMovie()
    {
        if (getGoodsMovieList is [var goods, ..])
        {
            getGoodsMovieList.RemoveAt(0);
            IncClass.getItemMovie(goods);
        }

        if (leagueHelpList is [var help, ..] && SysWin.Instance is { } overlay)
        {
            leagueHelpList.RemoveAt(0);
            SoundAction.PlayUISound(SoundName.FinishRepair);
            overlay.showLeagueHelp(help);
        }
    }
}
