/*
 * Shows one support question as a list row that reports a click. Call initData before anything
 * reads dataVo; calling it again rebinds the row, since the click handler is replaced rather than
 * added. choose only swaps the background picture.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

public sealed class ItemSocialWinQuestionList : Component
{
    [Child("")] private readonly Sprite thisBg = null!;
    [Child("")] private readonly TouchArea area = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("timeLab")] private readonly Label timeLab = null!;
    [Child("replyImg")] private readonly Node replyImg = null!;

    public SupportQuestion dataVo { get; private set; } = null!;

    public void initData(SupportQuestion question, Action<SupportQuestion> show)
    {
        dataVo = question;
        titleLab.Text = question.title;
        replyImg.Active = question.isReply;
        Age.Show(timeLab, question.time);
        area.Click = _ => show(question);
    }

    public void choose(bool isChosen) => thisBg.PictureName = isChosen ? "ChooseList3_1" : "ChooseList3_0";
}
