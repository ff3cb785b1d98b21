/*
 * Turns one chapter's data into a button with its name, lock, red point and click. HistoryWin
 * calls initData for each row and later choose, and reads the properties, which are worked out
 * from dataVo at each access. Lock and red point are set in initData alone, so a later change to
 * dataVo doesn't redraw them.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A chapter of the chronicle. It is locked until the one before has been claimed.</summary>
public sealed class ItemHistoryChapterBt : Component
{
    [Child("btLab")] private readonly Label btLab = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public proto_world_task_info dataVo { get; private set; } = new();

    public bool _isLock { get; private set; }

    /// <summary>
    /// TrueForAll holds for an empty list, so a chapter without goals counts as finished.
    /// </summary>
    public bool _isFinish => dataVo.task_list.TrueForAll(task => task.is_finish);

    public task_config? mainTaskConfigVo => dataVo.task_list is [var first, ..] ? task_config.GetObj(first.task_id) : null;

    public task_history_story_config historyConfigVo => task_history_story_config.GetObj(dataVo.history_story_id);

    /// <param name="nowChapter">The last one that is claimed.</param>
    public void initData(proto_world_task_info chapter, int nowChapter, Action<ItemHistoryChapterBt> chosen)
    {
        dataVo = chapter;
        // With 3 claimed, chapter 4 is open, as 4 < 4 fails, and chapter 5 is locked.
        _isLock = nowChapter + 1 < chapter.chapter;
        btLab.Text = historyConfigVo.Name;
        lockImg.Active = _isLock;
        redPoint.Active = !chapter.is_receive && _isFinish && !_isLock;
        choose(false);
        Node.Get<Button>()!.Click = _isLock ? _ => IncClass.tipTextWin(Say.FinishPreviousChapter) : _ => chosen(this);
    }

    public void choose(bool isChosen) => Node.Get<Button>()!.PictureName = isChosen ? "TypeBt_2" : "TypeBt_0";
}
