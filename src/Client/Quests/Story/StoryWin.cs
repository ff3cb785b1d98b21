/*
 * Asks the server for one chapter at a time and rebuilds the window from the reply. A change of
 * mode, a chosen chapter and a successful claim all end in AskFor; the answer reaches requestData,
 * and getStoryInfo stores the chapter and build levels, fills the reward and lays a new map, whose
 * towns ShowLevels sets up. The mode is kept in Common.battleStoryIsHard, which the requests read,
 * so it must be set before asking. The level box works on the same map and stored values.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The story: one chapter at a time as a map of its levels, normal or elite, and the chapter's reward.</summary>
public sealed partial class StoryWin : BattleModeWin, IServerWindow
{
    /// <summary>
    /// The highest chapter that may be asked for, and the one whose reward box no longer invites
    /// the player to go on.
    /// </summary>
    private const int LastChapter = 10;

    [Child("normalBt")] private readonly Button normalBt = null!;
    [Child("hardBt")] private readonly Button hardBt = null!;
    [Child("hardBg")] private readonly Node hardBg = null!;
    [Child("newChapterTip")] private readonly Node newChapterTip = null!;
    [Child("cutBox/townPanel")] private readonly Node townPanel = null!;
    [Child("cutBox/townPanel/arrowCircle")] private readonly Node arrowCircle = null!;
    [Child("chapterBt")] private readonly Button chapterBt = null!;
    [Child("chapterBt/sortNameLab")] private readonly Label sortNameLab = null!;
    [Child("chapterSortBox")] private readonly Node chapterSortBox = null!;
    [Child("chapterSortBox/clickBox")] private readonly TouchArea besideChapters = null!;
    [Child("chapterSortBox/chapterSortList")] private readonly Grid<ItemStoryWinChapterSortBt> chapterSortList = null!;
    [Child("rewardBt")] private readonly Button rewardBt = null!;
    [Child("rewardBt/effImg")] private readonly Node effImg = null!;
    [Child("rewardBt/redPoint")] private readonly Node rewardPoint = null!;
    [Child("rewardBox")] private readonly Node rewardBox = null!;
    [Child("rewardBox/clickBox")] private readonly TouchArea besideReward = null!;
    [Child("rewardBox/getBt")] private readonly Button getBt = null!;
    [Child("rewardBox/tipsLab")] private readonly Label tipsLab = null!;
    [Child("rewardBox/goOnLab")] private readonly Node goOnLab = null!;
    [Child("rewardBox/bigImg")] private readonly Node bigImg = null!;
    [Child("rewardBox/bigRigImg")] private readonly Sprite bigRigImg = null!;
    [Child("rewardBox/goodsListBox/goodsListGridBox/goodsList")] private readonly Grid<ItemGoods> rewardList = null!;

    private Tabs modes = null!;
    /// <summary>
    /// Null before the first reply, and again for a chapter that has no layout.
    /// </summary>
    private Node? map;
    /// <summary>
    /// The chapter on show and the one the player has reached can differ, as earlier chapters can
    /// be chosen from the list.
    /// </summary>
    private int nowChapterId, userNowChapterId, needBuildLv, nowBuildLv;

    public static StoryWin? Instance => Windows.Find<StoryWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_chapter_info reply:
                getStoryInfo(reply);
                break;
            case recv_receive_chapter reply:
                getRewardBack(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        BindLevelBox();
        // Tab 0 is normal and tab 1 elite, by their order in the array; OnStart chooses by the
        // same numbers.
        modes = new([normalBt, hardBt], mode => changeHard(isHard: mode == 1));
        chapterBt.Click = showChooseChapterBox;
        rewardBt.Click = showRewardBox;
        getBt.Click = getReward;
        besideChapters.Click = besideReward.Click = IncClass.closeMiniWin;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (Common.isTipStoryHardButton && !Common.battleStoryIsHard)
        {
            IncClass.buttonTip(hardBt.Node);
        }

        // Cleared even if no hint was given because elite mode was already on, so it doesn't come
        // up at a later opening.
        Common.isTipStoryHardButton = false;
        // Nothing else in OnStart asks for data; the first request comes from changeHard, the
        // action given to the tabs.
        modes.Choose(Common.battleStoryIsHard ? 1 : 0);
    }

    /// <param name="chapter">0 for the one that the player has reached.</param>
    private static void AskFor(int chapter) =>
        Net.send(new send_get_chapter_info { chapter_id = chapter, is_elite = Common.battleStoryIsHard });

    private void changeHard(bool isHard)
    {
        // Stored before AskFor reads it. The request then uses 0 rather than the chapter on show,
        // which belongs to the other mode.
        Common.battleStoryIsHard = hardBg.Active = chooseAutoBt.Node.Active = isHard;
        AskFor(0);
    }

    private void getStoryInfo(recv_get_chapter_info chapter)
    {
        // These fields come first because ShowReward and ShowLevels below read the chapter and the
        // build levels from them, not from the reply.
        needBuildLv = chapter.limit_build_lv;
        nowBuildLv = chapter.build_lv;
        isFighting = chapter.battle_id > 0;
        nowChapterId = chapter.chapter_id;
        userNowChapterId = chapter.now_chapter_id;
        var name = chapter_config.GetObj(nowChapterId).Name;
        sortNameLab.Text = $"{nowChapterId}. {name}";
        tipsLab.Text = IncClass.Inter(Say.ChapterReward, name);
        ShowReward(chapter);
        // The old map goes before the new one is made under the same panel, so the two never stand
        // there together.
        map?.DestroyNow();
        map = Stage.Layouts.HasPath($"townBox{nowChapterId}") ? Stage.Layouts.Create($"townBox{nowChapterId}", townPanel) : null;
        newChapterTip.Active = map is null;
        // Hidden until ShowLevels meets an open level that is not won; in a finished chapter it
        // stays hidden.
        arrowCircle.Active = false;
        if (map is not null)
        {
            ShowLevels(map, chapter);
        }
    }

    private void ShowReward(recv_get_chapter_info chapter)
    {
        // The first ship among the goods, if there is one, replaces the general picture. One level
        // without a star keeps the chapter unfinished.
        var (ship, isFinished) = (chapter.goods_list.Find(goods => goods.goods_sort_id == GoodsSort.Rig),
            chapter.level_list.TrueForAll(level => level.star_num > 0));
        rewardList.Fill(chapter.goods_list);
        bigImg.Active = ship is null;
        bigRigImg.Node.Active = ship is not null;
        bigRigImg.PictureName = ship is null ? "" : IncClass.getGoodsVo(ship)._bigPic;
        // A reward already taken hides the whole button, so the texts below need only tell
        // finished from unfinished.
        rewardBt.Node.Active = !chapter.is_receive;
        effImg.Active = isFinished;
        rewardPoint.Active = isFinished;
        getBt.Disabled = !isFinished;
        getBt.Text = IncClass.Inter(isFinished ? Say.Claim : Say.StepNotReached);
        goOnLab.Active = isFinished && nowChapterId < LastChapter;
    }

    private void ShowLevels(Node map, recv_get_chapter_info chapter)
    {
        ItemStoryList? before = null;
        foreach (var level in chapter.level_list)
        {
            // A level without a town on the map is passed over and does not become the one before,
            // so the next road starts from the last town found.
            if (map.Find($"town{nowChapterId}_{level.position}")?.GetOrAdd<ItemStoryList>() is not { } item)
            {
                continue;
            }

            // The reply names one battle and, in battle_tool, its level; the others get 0. A level
            // that the server calls open still stays closed while the building is too low.
            item.initData(level, level.is_open && nowBuildLv >= needBuildLv, chapter.battle_tool == level.id ? chapter.battle_id : 0);
            item.townBt.Click = _ => showInfo(item);
            // If several levels are open and not won, the arrow ends up at the last of them in the
            // list.
            if (item is { _isOpen: true, _isFinish: false })
            {
                arrowCircle.Active = true;
                arrowCircle.Position = item.Node.Position;
            }

            // A road bears the number of the position before its end: the one that leads to level
            // 4 is road3.
            if (before is not null && map.Find<Sprite>($"road{level.position - 1}") is { } road)
            {
                LayRoad(road, before, item);
            }

            before = item;
        }
    }

    /// <summary>It is lit as far as the player has come.</summary>
    private static void LayRoad(Sprite road, ItemStoryList from, ItemStoryList to)
    {
        const float Clearance = 76;
        // Both ends stop 76 short of their town, so towns 200 apart get a road 48 long.
        var gap = Vector2.Normalize(to.Node.Position - from.Node.Position) * Clearance;
        road.Span(from.Node.Position + gap, to.Node.Position - gap);
        road.Node.Active = true;
        road.Colour = from._isFinish ? Colours.Cyan : Colours.Faint;
    }

    private void showChooseChapterBox(Node go)
    {
        // The id is 0 until the first reply; the build level and reached chapter, by which the
        // rows are opened, are not known before then either.
        if (nowChapterId > 0)
        {
            chapterSortBox.Active = true;
            chapterSortList.Fill(chapter_config.Offered(), (row, chapter) =>
                row.initData(chapter, chapter.IsOpen(Common.battleStoryIsHard, nowBuildLv, userNowChapterId), chooseChapter),
            chapter => chapter.Id);
        }
    }

    private void chooseChapter(int chapter)
    {
        chapterSortBox.Active = false;
        // A chapter 12 would become 10, and a negative number 0, which asks for the chapter the
        // player has reached.
        AskFor(Math.Clamp(chapter, 0, LastChapter));
    }

    private void showRewardBox(Node go) => rewardBox.Active = true;

    private void getReward(Node go)
    {
        Net.send(new send_receive_chapter { chapter_id = nowChapterId, is_elite = Common.battleStoryIsHard });
        // Closes without waiting for the reply; the reward button itself changes only with the
        // next chapter info.
        rewardBox.Active = false;
    }

    private static void getRewardBack(recv_receive_chapter reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            // Asks with 0, so after a claim the window moves to the chapter the player has
            // reached, which need not be the one just claimed.
            AskFor(0);
        }
    }
}
