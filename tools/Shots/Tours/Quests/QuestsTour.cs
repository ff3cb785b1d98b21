/*
 * Opens the task, chronicle, first-week and story windows. The story scenes share Story, which
 * raises the buildings on the server before it goes through the city, and InStory adds clicks to
 * it in the order given. Elite and Dialogue carry on from there, into the hard levels and into a
 * battle.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class QuestsTour : Tour
{
    private const string Level = "Main/StoryWin/cutBox/townPanel/townBox4/town4_2/townBt";

    public void Daily() => FromOverlay("taskBt");

    public void DailyOfNewcomer()
    {
        EnterAsNewcomer();
        Daily();
    }

    public void Achievements()
    {
        Daily();
        Click("Main/TaskWin/AnchorBottom/typeList/achieveTaskBt");
    }

    public void Chronicle() => FromOverlay("historyBt");

    public void ChronicleHelp()
    {
        Chronicle();
        Click("Main/HistoryWin/AnchorCenter/taskBox/taskLab1/helpBt");
    }

    public void FirstWeek() => FromOverlay("sevenLoginBt");

    public void ShipVideo()
    {
        FirstWeek();
        Click("Main/CaptainAssessmentWin/AnchorCenter/rigInfoBox/playBt");
    }

    public void Story()
    {
        Enter();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 8));
        FromBuilding("exploreBox", "storyBt");
    }

    public void Elite()
    {
        Story();
        Click("Main/StoryWin/hardBt");
    }

    public void EliteLevel()
    {
        Elite();
        Click("Main/StoryWin/cutBox/townPanel/townBox1/town1_1/townBt");
    }

    public void StoryLevel() => InStory(Level);

    /// <summary>
    /// The level is clicked first, because the replay button sits in the enemy box that belongs to
    /// a chosen level.
    /// </summary>
    public void Records() => InStory(Level, "Main/StoryWin/enemyBox/replayBt");

    public void Chapters() => InStory("Main/StoryWin/chapterBt");

    public void ChapterReward() => InStory("Main/StoryWin/rewardBt");

    public void Dialogue()
    {
        StoryLevel();
        Click("Main/StoryWin/enemyBox/warBt");
        // Ships are assigned before the fleet is sent off. The talk window appears only some time
        // later, hence the wait with its own limit of 20.
        Click(Control(WinName.WarWin, "autoRigBt"));
        Click(Control(WinName.WarWin, "cityGotoWarBt"));
        Driver.WaitFor("Main/TalkWin", 20);
        Driver.Run(3);
    }

    public void Call() => Show(() => IncClass.gotoTask(TaskSort.Talk, 0, 1020));

    public void FamousCaptains() => FromBuilding("employBox", "challengeBt");

    private void InStory(params string[] clicks)
    {
        Story();
        Click(clicks);
    }
}
