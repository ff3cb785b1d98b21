/*
 * Shows the notices held in Common.noticeVos. OnCreate wires the list to chooseNoteItem and closes
 * the window if there are no notices, and OnStart fills the rows. Unless isNoCheck is set, a timer
 * then watches the player's tutorial step.
 */
using System.Text.Json;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What the operator has to tell: titles on one side, the chosen text on the other.</summary>
public sealed class NoticeWin : BaseUI
{
    [Child("noteListBox/noteListGridBox/noteList")] private readonly Grid<ItemNoticeWinList> noteList = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("infoListBox/infoListGridBox")] private readonly ScrollView infoView = null!;
    [Child("infoListBox/infoListGridBox/noteInfoLab")] private readonly Label noteInfoLab = null!;
    [Child("clickBox")] private readonly TouchArea clickBox = null!;

    public static NoticeWin? Instance => Windows.Find<NoticeWin>();

    /// <summary>Opened by the player. Otherwise it closes when the tutorial begins.</summary>
    public bool isNoCheck { get; set; }

    public void chooseNoteItem(ItemNoticeWinList item)
    {
        titleLab.Text = item._title;
        noteInfoLab.Text = item._info;
        // The view may still be scrolled down from the previous notice.
        infoView.Reset();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Click = clickCloseWin;
        noteList.Changed = chooseNoteItem;
        if (Common.noticeVos is null)
        {
            closeWin();
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Catches null as well as JSON that is not an array; the list then stays empty and no
        // timer starts.
        if (Common.noticeVos is not { ValueKind: JsonValueKind.Array } notices)
        {
            return;
        }

        noteList.Fill(notices.EnumerateArray(), (row, notice) => row.initData(notice), notice => notice.GetRawText());
        if (!isNoCheck)
        {
            // isNoCheck is read here, so it has to be set before OnStart runs.
            Repeat(1, closeTimer);
        }
    }

    private void closeTimer()
    {
        // Looks once a second, and closes as soon as new_step is above zero.
        if (Common.userVo.new_step > 0)
        {
            closeWin();
        }
    }
}
