/*
 * Decides what a click on a level does: showInfo offers the way back to a running battle, tells
 * why the level is closed, or opens the box with its enemies and goods. The box's buttons work on
 * nowItem, so showEnemyInfo has to run before them. Chapter, build levels and isFighting are set
 * by getStoryInfo from each reply. The texts for the battle screen are handed over through static
 * fields of Common.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a level holds, the way into its battle, and the replays of its records.</summary>
public sealed partial class StoryWin
{
    [Child("enemyBox")] private readonly Node enemyBox = null!;
    [Child("enemyBox/townName")] private readonly Label townName = null!;
    [Child("enemyBox/winCondition")] private readonly Label winCondition = null!;
    [Child("enemyBox/loseCondition")] private readonly Label loseCondition = null!;
    [Child("enemyBox/isFinishTip")] private readonly Node isFinishTip = null!;
    [Child("enemyBox/storyEnemyListBox/storyEnemyListGridBox/storyEnemyList")] private readonly Grid<ItemEnemyList> storyEnemyList = null!;
    [Child("enemyBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("enemyBox/chooseAutoBt")] private readonly Button chooseAutoBt = null!;
    [Child("enemyBox/warBt")] private readonly Button warBt = null!;
    [Child("enemyBox/replayBt")] private readonly Button replayBt = null!;
    [Child("replayBox")] private readonly Node replayBox = null!;
    [Child("replayBox/playerInfoBox{1..2}")] private readonly RecordCard[] playerInfoBoxes = null!;

    private ItemStoryList? nowItem;

    /// <summary>A battle of the story is under way, be it in another chapter.</summary>
    private bool isFighting;

    private void BindLevelBox()
    {
        warBt.Click = openBattleHeroWin;
        replayBt.Click = showReplayBox;
        chooseAutoBt.Click = chooseAutoBattle;
        ShowAuto();
    }

    private void showInfo(ItemStoryList item)
    {
        if (item._battleId > 0)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskGoToBattleHere), "@To battle", _ => goBattle(item))
                .IsMoot = () => item._battleId == 0;
        }
        else if (nowBuildLv < needBuildLv)
        {
            // This is tested before the lock because ShowLevels passes every level in as closed
            // while the building is too low. The other way round, the player would be told to win
            // a level instead.
            IncClass.tipBuildCondition(BuildId.Story, needBuildLv);
        }
        else if (!item._isOpen)
        {
            // If level 4 is closed although 3 is won, the normal story is what is missing; if 3 is
            // not won, the player is sent there first.
            IncClass.tipTextWin(IsNext(item) ? Say.NormalStoryFirst : Say.WinPreviousLevelFirst);
        }
        else
        {
            // The server has named the observatory's level, so it stands.
            showEnemyInfo(item);
        }
    }

    /// <summary>Whether all levels before it are won. An elite level that is still locked then waits for the normal one.</summary>
    private bool IsNext(ItemStoryList item) => LevelAt(item.dataVo.position - 1) is not { _isFinish: false };

    /// <summary>
    /// Without a map, or a town at that position, this gives null, which IsNext takes as nothing
    /// left to win before it.
    /// </summary>
    private ItemStoryList? LevelAt(int position) => map?.Find($"town{nowChapterId}_{position}")?.Get<ItemStoryList>();

    private void showEnemyInfo(ItemStoryList item)
    {
        nowItem = item;
        enemyBox.Active = true;
        replayBt.Node.Active = nowChapterId > chapter_config.Prologue;
        isFinishTip.Active = item._isFinish;
        // Has to come before the three labels, which read their texts back from Common.
        TellBattleScreen(item.Row);
        townName.Text = Common.storyName;
        winCondition.Text = Common.storyWinInfo;
        loseCondition.Text = Common.storyLoseInfo;
        storyEnemyList.Fill(
            item.dataVo.hero_list, (row, ships) => row.initData(ships, isShowName: true), ships => (ships.rig_id, ships.rig_rank));
        goodsList.Fill(item.dataVo.goods_list, (cell, goods) =>
        {
            cell.initData(goods);
            if (item._isFinish)
            {
                // Laid over the goods of a level already won, as a child of the cell.
                Stage.Layouts.Create("ItemStoryWinGoodsGet", cell.Node);
            }
        });
    }

    private static void TellBattleScreen(chapter_level_config level)
    {
        Common.storyName = level.Name;
        Common.storyWinInfo = level.WinInfo;
        Common.storyLoseInfo = level.LossInfo;
    }

    private void openBattleHeroWin(Node go)
    {
        if (isFighting)
        {
            IncClass.tipTextWin(Say.NotDuringBattle);
            return;
        }

        enemyBox.Active = false;
        // The texts in Common already belong to this level, since showEnemyInfo set them when the
        // box opened.
        WarWin.Open(new(BattleType.Story) { Subject = nowItem!.dataVo.id });
    }

    private void goBattle(ItemStoryList item)
    {
        // This way skips showEnemyInfo, so the texts, which may still be those of another level,
        // are set here before the battle is entered.
        TellBattleScreen(item.Row);
        closeWin();
        Main.Instance.EnterBattle(item._battleId, BattleType.Story, isIndex: false);
    }

    private void showReplayBox(Node go)
    {
        replayBox.Active = true;
        foreach (var (place, box) in playerInfoBoxes.Index())
        {
            // Boxes count from 0 and the records' sort from 1, so the first box looks for sort 1.
            // Find gives null for a record that nobody holds, and the box is filled with that.
            box.initData(nowItem!.dataVo.record_user_list.Find(holder => holder.sort == place + 1), lookReplay);
        }
    }

    private void lookReplay(proto_chapter_user_info holder)
    {
        // The replay call names only the battle, so the level is left in Common beforehand.
        Common.battleStoryLevelId = nowItem!.dataVo.id;
        Main.Instance.ReplayBattle(holder.battle_id, BattleType.Story, isIndex: false);
    }

    private void chooseAutoBattle(Node go)
    {
        AutoBattle.Story.Toggle();
        ShowAuto();
    }

    /// <summary>
    /// Runs once when the buttons are bound and again after each toggle, so the picture agrees with
    /// the setting from the start.
    /// </summary>
    private void ShowAuto() => chooseAutoBt.PictureName = SpriteName.Switch(AutoBattle.Story.IsOn);
}
