/*
 * Draws one science as a row of the list, and draws it again when its record or the bag changes.
 * initData wraps the record in a CivilScience, takes texts, colours and icons from it, and ends in
 * choose, which sets the background. The row remembers whether it is chosen, so a redraw keeps its
 * highlight.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A science on its branch: its level and what that brings, or what would open it.</summary>
public sealed class ItemScienceCivilizedWinScienceList : Component, IChoosable
{
    [Child("bg")] private readonly Sprite bg = null!;
    [Child("iconImg")] private readonly Sprite iconImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("lvNumLab/barImg")] private readonly ProgressBar barImg = null!;
    [Child("effectLab")] private readonly Label effectLab = null!;
    [Child("lockImg")] private readonly Sprite lockImg = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    private bool isChosen;

    /// <summary>
    /// Starts on an empty record, so it can be read before the first initData.
    /// </summary>
    public CivilScience Science { get; private set; } = new(new());

    public void initData(proto_science_info science)
    {
        Science = new(science);
        nameLab.Text = Science.scienceConfigVo.Name;
        iconImg.PictureName = Science.Picture;
        redPoint.Active = Science.HasNews;
        lvNumLab.Text = Figures.OutOf(science.lv, science.maxlv);
        // The progress bar lies under this label, so a locked science hides both.
        lvNumLab.Node.Active = !Science._isLock;
        lockImg.Node.Active = Science._isLock;
        lockImg.PictureName = Science._isAllowUnlock ? "Icon:LockOpenVariant" : "Icon:Lock";
        lockImg.Colour = Science._isAllowUnlock ? Colours.Good : Colours.Muted;
        barImg.Value = Science.Progress;
        // The opening task comes first, then the effect of a raised science, and at level 0 the
        // general description.
        effectLab.Text = science.open_task_info is { } task ? IncClass.getTaskTitle(task) : science.lv > 0
            ? Science.Effect
            : Science.scienceConfigVo.Info;
        effectLab.Colour = Science._isAllowUnlock ? ColorType.GreenColor
            : science.lv > 0 ? ColorType.NoColor
            : ColorType.BigWhiteGrayColor;
        // Runs last because the background of an unchosen row depends on the lock, which the new
        // record may have changed.
        choose(isChosen);
    }

    public void choose(bool isChosen)
    {
        this.isChosen = isChosen;
        bg.PictureName = isChosen ? "ListState2" : Science._isLock ? "ListState0" : "ListState1";
    }
}
