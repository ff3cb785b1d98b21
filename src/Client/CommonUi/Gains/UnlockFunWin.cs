/*
 * Presents a newly unlocked feature and then leads into its tutorial. initData fills the card and
 * schedules beginTimer, which after 3.5 seconds permits closing and starts a fade of two seconds.
 * A click during the fade, or closeAlone at its end, finishes the card. closeWin then stores the
 * tutorial's step in Common.userVo and may open the guide.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Announces an unlocked feature, closes by itself, and starts the tutorial for it.</summary>
public sealed class UnlockFunWin : PrizeCard
{
    private const double AdmiredSeconds = 3.5;
    private const double FadeSeconds = 2;

    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("funImg")] private readonly Sprite funImg = null!;

    private bool _isAllowClose;
    private Fun? dataVo;

    public void initData(int funId)
    {
        Common.newUnlockFunId = 0;
        dataVo = Common.funList.Find(fun => fun.funId == funId);
        if (dataVo is null)
        {
            // Goes to the base directly, because the override refuses while _isAllowClose is
            // false.
            base.closeWin();
            return;
        }

        nameLab.Text = dataVo.funName;
        // Texts are numbered in step with features: a funId two above isOpenRaid reads the text
        // two above WhatRaidsBring. A missing text leaves the line empty.
        infoLab.Text = language_config.Find(Say.WhatRaidsBring - FunId.isOpenRaid + funId)?.Info ?? "";
        funImg.PictureName = dataVo.funIcon;
        Present(nameLab, Node.Find("lightBox")!, funImg.Node, default, 0.3f);
        SoundAction.PlayUISound(SoundName.SR_Sound1);
        Later(AdmiredSeconds, beginTimer);
    }

    public override void closeWin()
    {
        if (!_isAllowClose)
        {
            return;
        }

        base.closeWin();
        // After a click during the fade, the scheduled call is still pending and would come for a
        // closed window.
        Cancel(closeAlone);

        // A newcomer's guide goes on where it was interrupted.
        if (NewGuideWin.Instance?.newGuideConfigVo is { CanBeLeft: false })
        {
            return;
        }

        IncClass.closeAllWin();
        NewGuideWin.Instance?.closeWin();
        var row = unlock_fun_config.OfFeature(dataVo!.funId);
        // Without a tutorial row both fields become 0, which other cards read as no guide running.
        Common.userVo.new_step = row?.NewGuideStep ?? 0;
        Common.userVo.new_step_sortid = (sbyte)(row?.NewGuideSortId ?? 0);
        // While TalkWin is open the step is only stored, and the guide is not opened from here.
        if (row is { NewGuideStep: > 0, NewGuideSortId: > 0 } && !Windows.IsOpen(WinName.TalkWin))
        {
            IncClass.openNewGuideWin();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Find("clickBox")!.Get<TouchArea>()!.Click = clickCloseWin;
    }

    private void beginTimer()
    {
        _isAllowClose = true;
        Node.FadeTo(0, FadeSeconds);
        Later(FadeSeconds, closeAlone);
    }
}
