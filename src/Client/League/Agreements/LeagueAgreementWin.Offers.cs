/*
 * Handles the offers in the agreement window: choosing terms, sending them to leagues, and
 * answering what others have sent. BindOffers wires the buttons, and the three boxes open only
 * after HasRight agrees. The terms live in agreementIdVos, which the edit box reads, KeepTerms
 * rewrites and the invitation rows share. Received offers are picked out of allAgreementVos, and
 * ShowReceived redraws them after each change to that list.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The boxes for those with the right: the terms to offer, the leagues to offer them to, and the offers of others.</summary>
public sealed partial class LeagueAgreementWin
{
    [Child("AnchorCenter/editBt")] private readonly Button editBt = null!;
    [Child("AnchorCenter/invitationBt")] private readonly Button invitationBt = null!;
    [Child("AnchorCenter/invitedBt")] private readonly Button invitedBt = null!;
    [Child("AnchorCenter/invitedBt/redPoint")] private readonly Node invitedPoint = null!;
    [Child("editBox")] private readonly Node editBox = null!;
    [Child("editBox/editListBox/editListGridBox/editList")] private readonly Grid<ItemLeagueAgreementWinEditList> editList = null!;
    [Child("editBox/confirmBt")] private readonly Button confirmBt = null!;
    [Child("invitationBox")] private readonly Node invitationBox = null!;
    [Child("invitationBox/noTips")] private readonly Node noLeagueTips = null!;

    [Child("invitationBox/invitationListBox/invitationListGridBox/invitationList")]
    private readonly Grid<ItemLeagueAgreementWinInvitationList> invitationList = null!;

    [Child("invitedBox")] private readonly Node invitedBox = null!;
    [Child("invitedBox/leagueListBox/leagueListGridBox/leagueList")]
    private readonly Grid<ItemLeagueAgreementWinLeagueList> leagueList = null!;
    [Child("invitedBox/invitedListBox/invitedListGridBox/invitedList")]
    private readonly Grid<ItemLeagueAgreementWinInvitedList> invitedList = null!;
    [Child("invitedBox/acceptBt")] private readonly Button acceptBt = null!;
    [Child("invitedBox/refuseBt")] private readonly Button refuseBt = null!;

    /// <summary>The clauses that the next offer will have.</summary>
    private readonly List<int> agreementIdVos = [.. guild_agreement_config.GetList().Select(clause => clause.Id)];

    private static bool HasRight() => IncClass.checkLeaguePower(Common.userVo.guild_post, LeaguePower.Agreement, isTip: true);

    private void BindOffers()
    {
        editBt.Click = _ => showEditBox();
        confirmBt.Click = _ => KeepTerms();
        invitationBt.Click = _ => showInvitationBox();
        invitationList.EmptyHint = noLeagueTips;
        invitedBt.Click = _ => showInvitedBox();
        leagueList.Changed = row => ShowClauses(invitedList, row.dataVo);
        acceptBt.Click = _ => Answer(true);
        refuseBt.Click = _ => Answer(false);
    }

    private void showEditBox()
    {
        if (HasRight())
        {
            editBox.Active = true;
            // The rows start from the kept terms, so choices that were never confirmed are dropped
            // when the box is opened again.
            editList.Fill(
                guild_agreement_config.GetList(),
                (row, clause) => row.initData(clause, agreementIdVos.Contains(clause.Id)),
                clause => clause.Id);
        }
    }

    private void KeepTerms()
    {
        // Emptied and refilled in place, because the invitation rows hold this same list; with a
        // new one they would go on sending the old terms.
        agreementIdVos.Clear();
        agreementIdVos.AddRange(editList.Rows.Where(row => row.isYes).Select(row => row.dataVo.Id));
        editBox.Active = false;
    }

    private void showInvitationBox()
    {
        if (HasRight())
        {
            invitationBox.Active = true;
            AskForLeagues();
        }
    }

    /// <summary>Only those with which there is no agreement yet can be invited.</summary>
    private void AskForLeagues()
    {
        // A push of changed agreements calls this too, and a closed box needs no fresh list.
        if (invitationBox.Active)
        {
            Net.send(send_get_agreement_guild_list.Id);
        }
    }

    private void showInvitedBox()
    {
        // Judged by the rows of the last fill. Without offers the player gets the hint, and the
        // right is not checked at all.
        if (leagueList.Rows.Count == 0)
        {
            IncClass.tipTextWin(Say.NoAgreementOffers, TipKind.News);
        }
        else if (HasRight())
        {
            invitedBox.Active = true;
            ShowReceived();
        }
    }

    private void ShowReceived()
    {
        var offers = allAgreementVos.FindAll(agreement => agreement.state == AgreementState.Received);
        leagueList.Fill(offers, (row, offer) => row.initData(offer), offer => offer.id);
        invitedPoint.Active = offers.Count > 0;
        IncClass.showLeaguePower([editBt, invitationBt, invitedBt], LeaguePower.Agreement);
        // The or keeps a grey that is already set: an empty list can add it, but having offers
        // does not lift it.
        invitedBt.Grey |= offers.Count == 0;
        // The and can close the box but not open it, so a push that arrives while it is shut does
        // not bring it up.
        invitedBox.Active &= offers.Count > 0;
    }

    /// <summary>The server's push takes the offer off the list.</summary>
    private void Answer(bool isYes)
    {
        // Without a chosen row nothing is sent.
        if (leagueList.Chosen is { } row)
        {
            Net.send(new send_guild_agreement_answer { id = row.dataVo.id, is_ok = isYes });
        }
    }
}
