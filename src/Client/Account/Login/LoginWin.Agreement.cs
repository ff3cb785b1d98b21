/*
 * Shows the agreement over the login until it is accepted, in one of two boxes depending on
 * AppKey.IsChinese. ShowAgreement decides by a stored preference, and ListenToAgreements connects
 * the buttons: confirming stores the acceptance, cancelling exits the game. The Chinese box also
 * has buttons that open the two texts through ShowText.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The agreement that a player accepts once on each device.</summary>
public sealed partial class LoginWin
{
    [Child("AnchorCenter/agreementBox")] private readonly Node agreementBox = null!;
    [Child("AnchorCenter/agreementBox/chooseBox/cancelBt")] private readonly Button agreementCancelBt = null!;
    [Child("AnchorCenter/agreementBox/chooseBox/confirmBt")] private readonly Button agreementConfirmBt = null!;
    [Child("AnchorCenter/agreementBoxCN")] private readonly Node agreementBoxCN = null!;
    [Child("AnchorCenter/agreementBoxCN/chooseBox/cancelBt")] private readonly Button agreementCancelBtCN = null!;
    [Child("AnchorCenter/agreementBoxCN/chooseBox/confirmBt")] private readonly Button agreementConfirmBtCN = null!;
    [Child("AnchorCenter/agreementBoxCN/chooseBox/serviceBt")] private readonly Button serviceBt = null!;
    [Child("AnchorCenter/agreementBoxCN/chooseBox/privacyBt")] private readonly Button privacyBt = null!;
    [Child("AnchorCenter/agreementInfoBox")] private readonly Node agreementInfoBox = null!;
    [Child("AnchorCenter/agreementInfoBox/titleLab1")] private readonly Label agreementTitle = null!;
    [Child("AnchorCenter/agreementInfoBox/infoListBox/infoListGridBox")] private readonly ScrollView agreementInfoView = null!;

    /// <summary>The terms of service, then the privacy text.</summary>
    [Child("AnchorCenter/agreementInfoBox/infoListBox/infoListGridBox/infoLab{1..2}")] private readonly Node[] agreementTexts = null!;

    private void ListenToAgreements()
    {
        agreementCancelBt.Click = agreementCancelBtCN.Click = _ => IncClass.exitGame();
        agreementConfirmBt.Click = agreementConfirmBtCN.Click = hideAgreementBox;
        serviceBt.Click = _ => ShowText(0);
        privacyBt.Click = _ => ShowText(1);
    }

    private void ShowAgreement()
    {
        // 0 stands for not yet accepted. At most one box becomes active, and the logo's parent is
        // shown only when neither is.
        var isNew = Stage.Preferences.GetInt(PrefsName.IsNoTipAgreement) == 0;
        agreementBoxCN.Active = isNew && AppKey.IsChinese;
        agreementBox.Active = isNew && !AppKey.IsChinese;
        gameLogo.Node.Parent!.Active = !isNew;
    }

    private void hideAgreementBox(Node go)
    {
        agreementBox.Active = agreementBoxCN.Active = false;
        gameLogo.Node.Parent!.Active = true;
        // Stored on confirming alone, so a player who cancels is asked again at the next start.
        Stage.Preferences.Set(PrefsName.IsNoTipAgreement, 1);
    }

    private void ShowText(int which)
    {
        // The title is the caption of the button that opens the text, so changing the caption
        // changes the title too.
        agreementTitle.Text = (which == 0 ? serviceBt : privacyBt).Text;
        for (var i = 0; i < agreementTexts.Length; i++)
        {
            agreementTexts[i].Active = i == which;
        }

        agreementInfoBox.Active = true;
        // Both texts share this view, so it is reset at each opening, once the right text is
        // active.
        agreementInfoView.Reset();
    }
}
