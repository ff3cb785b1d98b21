/*
 * Shows one clause with a check or a cross, both in the look box and among received offers, and
 * dims the text of a clause that the agreement lacks.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A clause, marked as part of an agreement or not.</summary>
public sealed class ItemLeagueAgreementWinInvitedList : Component
{
    [Child("stateImg")] private readonly Sprite stateImg = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;

    public void initData(guild_agreement_config clause, bool isYes)
    {
        (stateImg.PictureName, stateImg.Colour) = isYes ? ("Icon:CheckCircle", Colours.Good) : ("Icon:CloseCircleOutline", Colours.Faint);
        infoLab.Text = clause.Name;
        infoLab.Node.Alpha = isYes ? 1 : 0.5f;
    }
}
