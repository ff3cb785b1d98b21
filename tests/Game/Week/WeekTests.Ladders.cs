/*
 * Plays the fights in which a victory opens a harder one, by tapping the client's own buttons.
 * PushOn checks what is open and hands Climb a delegate that fights once and returns whether it
 * won; Climb calls it again until it returns false. Victory is not read from the screen:
 * WinsWithFleet compares the server's count of deeds before and after the fleet is sent. The
 * single fights, such as FreeTown, RaidSafely and FightStory, also serve the tasks.
 */
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>Expedition, raids and story, in which each victory leads to a harder fight.</summary>
public sealed partial class WeekTests
{
    /// <summary>The kinds of fight that make up each.</summary>
    private static readonly string[][] Ladders = [["expedition"], ["harder raid"], ["story", "elite story"]];

    /// <summary>Once a day the newcomer goes on in each until the first defeat.</summary>
    private void PushOn()
    {
        if (IsOpen(FunId.isOpenMarch))
        {
            Climb("expedition", BuildId.March, null, FreeTown);
        }

        if (IsOpen(FunId.isOpenChallenge))
        {
            Climb("trial", BuildId.Employ, "challengeBt", TakeTrial);
        }

        foreach (var kind in IsOpen(FunId.isOpenRaid) ? RaidKind.Solo : [])
        {
            // One step above the hardest won so far: after winning 3 it tries 4, and a win there
            // makes the next call try 5. The first defeat ends this climb, and the tries that are
            // left go to difficulties already won.
            Climb("harder raid", BuildId.Raid, null, () => Raid(kind, HardestWon(kind) + 1));
            Climb("raid", BuildId.Raid, null, () => RaidSafely(kind));
        }

        if (BuildingOf(BuildId.Story).lv > 0)
        {
            Climb("story", BuildId.Story, "storyBt", () => FightStory("normalBt"));
            Climb("elite story", BuildId.Story, "storyBt", () => FightStory("hardBt"));
        }
    }

    /// <summary>
    /// The fight happens in the loop's condition, so the body stays empty. One visit and one record
    /// span the whole climb.
    /// </summary>
    private void Climb(string kind, short building, string? button, Func<bool> winsNext) => Record(kind, () => Visit(building, button, () =>
    {
        while (winsNext())
        {
        }
    }));

    /// <returns>Whether sending the fleet has brought a deed of this sort.</returns>
    private bool WinsWithFleet(params short[] sorts)
    {
        // Counted over all the given sorts, so a caller need not know which of them the fight adds
        // to.
        int Deeds() => Ask(me => sorts.Sum(sort => Goals.TimesDone(me, sort, 0)));
        var before = Deeds();
        SendFleet();
        Settle(1);
        return Deeds() > before;
    }

    private bool FreeTown()
    {
        var next = Shown<ItemMarchList>().Find(town => town is { isAllow: true, isPass: false });
        var isWon = Tap(next?.townBt.Node) && Tap("warBt") && WinsWithFleet(TaskSort.FreeTown);
        // Read anew after the fight, so the town just won gives its box at once. Boxes left from
        // earlier are taken even after a defeat.
        Shown<ItemMarchList>().FindAll(town => town is { isPass: true, isReceive: false }).ForEach(town => Tap("boxBt", town.Node));
        _ = isWon && Shown<ItemMarchList>().TrueForAll(town => town.isPass) && Tap("bigBoxBt");
        return isWon;
    }

    /// <summary>
    /// Gives 0 if no raid of this kind is won, so that PushOn begins at 1. RaidSafely counts down
    /// from here and stops at the first win: 3, then 2, then 1.
    /// </summary>
    private int HardestWon(int kind) =>
        Ask(me => me.Get<RaidProgress>().Won.Select(fb_config.GetObj).Where(raid => raid.Fb_Type_Id == kind).Select(raid => (int)raid.Hard)
            .DefaultIfEmpty().Max());

    /// <summary>A defeat costs no try, and the easier form is left.</summary>
    private bool RaidSafely(int kind) =>
        Enumerable.Range(1, Math.Max(1, HardestWon(kind))).Reverse().Any(difficulty => Raid(kind, difficulty));

    private bool Raid(int kind, int difficulty)
    {
        // Without this false, a climb would go on when the day's tries are used up.
        if (Ask(me => SoloRaids.TriesLeft(me, (sbyte)kind)) < 1)
        {
            return false;
        }

        // After a defeat the game offers ways to grow stronger.
        Tap(Driver.Find("Main/StrongerWin")?.Search("closeBt"));
        Tap($"raidBt{kind}");
        // Moves the choice towards the wanted difficulty, one tap a round, and ends early if the
        // button cannot be tapped.
        while (Common.nowCHooseRaidHard != difficulty
            && Tap(Common.nowCHooseRaidHard > difficulty ? "changeDifficultBt" : "changeDifficultBt2"))
        {
        }

        return Tap("battleRaidBt") && WinsWithFleet(TaskSort.WinRaid);
    }

    private bool FightStory(string tab = "normalBt")
    {
        Tap(tab);
        // Once all the levels shown are finished, the reward comes first; the list is then read
        // again to look for an open level.
        if (Shown<ItemStoryList>().TrueForAll(level => level._isFinish) && Tap("rewardBt") && Tap("getBt"))
        {
            Settle(3);
            ReadToEnd();
        }

        return Shown<ItemStoryList>().Find(level => level is { _isOpen: true, _isFinish: false }) is { } next
            && Tap(next.townBt.Node) && Tap("warBt") && WinsWithFleet(TaskSort.WinStory, TaskSort.WinEliteStory);
    }
}
