/*
 * Shows the chapters that the server sends and the details of a chosen one. OnStart asks for the
 * list; the reply reaches requestData, and getHistoryList works out the last claimed chapter,
 * fills the buttons and picks the one to show. Show draws the page and keeps the item in
 * nowChapterItem, which the claim and help handlers read afterwards. A claim is marked locally at
 * once, before its reply has come.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The chronicle: chapters that open one after the other, each with a page to read, one or two goals and a reward.</summary>
public sealed class HistoryWin : BaseUI, IServerWindow
{
    [Child("AnchorTopLeft/rankNameLab")] private readonly Button rankNameLab = null!;
    [Child("AnchorCenter/storyBox/storyImg")] private readonly Sprite storyImg = null!;
    [Child("AnchorCenter/storyBox/storyChapterLab")] private readonly Label storyChapterLab = null!;
    [Child("AnchorCenter/storyBox/storyTitleLab")] private readonly Label storyTitleLab = null!;
    [Child("AnchorCenter/storyBox/storyInfoBox/storyInfoGridBox")] private readonly ScrollView storyInfoGridBox = null!;
    [Child("AnchorCenter/storyBox/storyInfoBox/storyInfoGridBox/storyInfoLab")] private readonly Label storyInfoLab = null!;
    [Child("AnchorCenter/taskBox/taskLab{1..2}")] private readonly Label[] taskLabs = null!;
    [Child("AnchorCenter/taskBox/taskLab{1..2}/barImg")] private readonly ProgressBar[] barImgs = null!;
    [Child("AnchorCenter/taskBox/taskLab{1..2}/numLab")] private readonly Label[] numLabs = null!;
    [Child("AnchorCenter/taskBox/taskLab1/helpBt")] private readonly Button helpBt = null!;
    [Child("AnchorCenter/taskBox/taskLab1/helpInfoLab")] private readonly Label helpInfoLab = null!;
    [Child("AnchorCenter/taskBox/taskLab1/helpInfoLab/clickBox")] private readonly TouchArea besideHelp = null!;
    [Child("AnchorCenter/taskBox/goodsListBox/goodsListGridBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("AnchorCenter/taskBox/getBt")] private readonly Button getBt = null!;
    [Child("AnchorBottom/btListBox/btListGridBox/btList")] private readonly Grid<ItemHistoryChapterBt> btList = null!;

    private ItemHistoryChapterBt? nowChapterItem;

    /// <summary>The last one that is claimed.</summary>
    private int nowChapter;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_world_task_list reply:
                getHistoryList(reply.world_task_list);
                break;
            case recv_receive_world_task reply:
                // getReward has already marked the chapter as claimed, so after a refusal that
                // mark is wrong until a new list replaces the data.
                IncClass.askAgainIfRefused(reply.result, send_get_world_task_list.Id);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        helpBt.Click = showTaskTip;
        besideHelp.Click = IncClass.closeMiniWin;
        rankNameLab.Click = openCivilizationWin;
        getBt.Click = getReward;
    }

    protected override void OnStart()
    {
        base.OnStart();
        rankNameLab.Text = IncClass.getCivilizationName(Common.civilizationLv);
        Net.send(send_get_world_task_list.Id);
    }

    private void getHistoryList(List<proto_world_task_info> chapters)
    {
        // The cast to int? lets Max give null when nothing is claimed, where a plain int would
        // throw. The result is then 0, and chapter 1 counts as the next.
        var claimed = chapters.Where(chapter => chapter.is_receive).Max(chapter => (int?)chapter.chapter) ?? 0;

        // Without a new chapter the player goes on reading.
        var read = claimed == nowChapter ? nowChapterItem?.dataVo.chapter : null;
        // Set after the comparison above, which needs the old value, and before the buttons are
        // filled, which derive their lock from the new one.
        nowChapter = claimed;
        btList.Fill(chapters, (button, chapter) => button.initData(chapter, nowChapter, chooseHistoryItem), chapter => chapter.chapter);
        // A null chapter to read equals no row's number, so the search finds nothing. A match goes
        // straight to Show, since chooseHistoryItem would also reset the scrolled text.
        if (btList.Rows.FirstOrDefault(button => button.dataVo.chapter == read) is { } same)
        {
            Show(same);
        }
        else if (btList.Rows.Count > 0)
        {
            // With chapter 3 claimed this picks chapter 4; with no such row it falls back to the
            // last one. The very first list comes here too, as nowChapterItem is still null.
            chooseHistoryItem(btList.Rows.FirstOrDefault(button => button.dataVo.chapter == nowChapter + 1) ?? btList.Rows[^1]);
        }
    }

    private void chooseHistoryItem(ItemHistoryChapterBt item)
    {
        // Show only marks the new button, so the one before is unmarked first. After a refill
        // initData has done that already.
        nowChapterItem?.choose(false);
        storyInfoGridBox.Reset();
        Show(item);
    }

    private void Show(ItemHistoryChapterBt item)
    {
        (nowChapterItem = item).choose(true);
        var (chapter, story) = (item.dataVo, item.historyConfigVo);
        storyImg.PictureName = story.ChapterImg;
        storyTitleLab.Text = story.Title;
        storyChapterLab.Text = story.Name;
        storyInfoLab.Text = story.Info;
        helpBt.Node.Active = item.mainTaskConfigVo is { StrDescription.Length: > 0 };
        getBt.Disabled = chapter.is_receive || !item._isFinish;
        getBt.Text = IncClass.Inter(chapter.is_receive ? Say.Claimed : item._isFinish ? Say.Claim : Say.StepNotReached);
        goodsList.Fill(chapter.goods_list);
        foreach (var (place, label) in taskLabs.Index())
        {
            // A chapter with one goal hides the second label, whose bar and number lie below it
            // and need no update.
            label.Node.Active = place < chapter.task_list.Count;
            if (chapter.task_list.ElementAtOrDefault(place) is { } task)
            {
                // A goal whose reward is taken counts as full whatever its counter says: with 5
                // needed and a counter of 0 it still shows 5 of 5.
                var done = task.is_receive ? task.need_num : task.now_num;
                label.Text = IncClass.getTaskTitle(task);
                barImgs[place].Value = Ratio.Of(done, task.need_num);
                numLabs[place].Text = Figures.OutOf(done, task.need_num);
            }
        }
    }

    private void getReward(Node go)
    {
        Net.send(new send_receive_world_task { history_story_id = nowChapterItem!.dataVo.history_story_id });
        // Marked without waiting for the reply, so the button is disabled before a second press.
        // nowChapter stays until the next list, and with it the lock of the following chapter.
        nowChapterItem.dataVo.is_receive = getBt.Disabled = true;
    }

    private void showTaskTip(Node go)
    {
        helpInfoLab.Node.Active = true;
        helpInfoLab.Text = nowChapterItem?.mainTaskConfigVo?.StrDescription ?? "";
    }

    private void openCivilizationWin(Node go)
    {
        Main.Open<CivilizationWin>();
        closeWin();
    }
}
