using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Tells a player who has never had a league what one is good for, and offers both ways into one.</summary>
public sealed class RecommendLeagueWin : BaseUI
{
    [Child("joinLeagueBt")] private readonly Button joinLeagueBt = null!;
    [Child("createLeagueBt")] private readonly Button createLeagueBt = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        joinLeagueBt.Click = clickCloseWin;
        createLeagueBt.Click = _ => openCreateLeague();
    }

    private void openCreateLeague()
    {
        JoinLeagueWin.Instance?.showCreateLeagueBox();
        closeWin();
    }
}
