/*
 * Shows one clause with a yes and a no button and keeps the choice in isYes, which the window
 * reads from the rows when the terms are confirmed.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A clause that an offer may have or not.</summary>
public sealed class ItemLeagueAgreementWinEditList : Component
{
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("yesBt")] private readonly Button yesBt = null!;
    [Child("noBt")] private readonly Button noBt = null!;

    public guild_agreement_config dataVo { get; private set; } = null!;

    public bool isYes { get; private set; }

    public void initData(guild_agreement_config clause, bool isWanted)
    {
        dataVo = clause;
        infoLab.Text = clause.Name;
        // The first tab is yes, so index 0 makes isYes true and index 1 makes it false.
        new Tabs([yesBt, noBt], index => isYes = index == 0).Choose(isWanted ? 0 : 1);
    }
}
