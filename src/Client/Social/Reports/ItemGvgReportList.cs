/*
 * Shows one side of a battle, a league or a player, from the ReportSide that showBattleReport has
 * built. It only chooses what is visible; who won and whose side it is has been settled there.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>How one side of a battle fared.</summary>
public sealed class ItemGvgReportList : Component
{
    [Child("winImg")] private readonly Node winImg = null!;
    [Child("loseImg")] private readonly Node loseImg = null!;
    [Child("drawLab")] private readonly Node drawLab = null!;
    [Child("userHeadImg")] private readonly Sprite userHeadImg = null!;
    [Child("leagueImg")] private readonly Sprite leagueImg = null!;
    [Child("leagueName")] private readonly Label leagueName = null!;
    [Child("userName")] private readonly Label userName = null!;
    [Child("rigNum")] private readonly Label rigNum = null!;
    [Child("killRigNum")] private readonly Label killRigNum = null!;
    [Child("lossRigNum")] private readonly Label lossRigNum = null!;

    public void initData(ReportSide side, bool isDraw)
    {
        // Exactly one of the three marks is active, and a draw overrides IsWin.
        winImg.Active = side.IsWin && !isDraw;
        loseImg.Active = !side.IsWin && !isDraw;
        drawLab.Active = isDraw;
        // ReportSide leaves Face empty for a league, so either the portrait or the league's sign
        // is seen, never both.
        userHeadImg.Node.Active = side.Face.Length > 0;
        leagueImg.Node.Active = side.Face.Length == 0;
        userHeadImg.PictureName = side.Face;
        leagueImg.PictureName = $"league{side.LeagueIcon}";
        // The colour mark opens before the name and [-] closes it. The name is escaped so that
        // marks inside it are not read as formatting.
        leagueName.Text = $"{(side.IsOurs ? ColorType.LightGreen : ColorType.Red)}{MarkedText.Escape(side.Name)}[-]";
        userName.Text = side.Member;
        // Member is filled only where a player goes by the league's name, so leagues and lone
        // players have no second line.
        userName.Node.Active = side.Member.Length > 0;
        rigNum.Text = Figures.Whole(side.Ships);
        killRigNum.Text = Figures.Whole(side.Kills);
        lossRigNum.Text = Figures.Whole(side.Losses);
    }
}
