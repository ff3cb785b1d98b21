namespace Voidrim.Tables;

public sealed partial class new_guide_config
{
    /// <summary>The two sequences that every newcomer goes through, one after the other.</summary>
    public const int FirstFlight = 1, FirstWorks = 2;

    private static readonly RowIndex<(int Sequence, int Step), new_guide_config> ByStep =
        new(() => GetList(), row => (row.NewGuideSortId, row.Step));

    /// <summary>The step that follows in the same sequence; nothing at its end.</summary>
    public new_guide_config? Next => Of(NewGuideSortId, NextStep);

    /// <summary>It belongs to the introduction of a feature.</summary>
    public bool CanBeLeft => NewGuideSortId > FirstWorks;

    public bool HasTarget => WinName.Length > 0 && ControlName.Length > 0;

    /// <summary>Only the player sends fleets and spends what he has, however long he reads.</summary>
    public bool WaitsForPlayer => IsPress || IsCostly;

    /// <summary>The next step at which the guide can be resumed.</summary>
    public new_guide_config? NextLesson => Next is { } next ? next.CorrectStep == next.Step ? next : next.NextLesson
        : NewGuideSortId == FirstFlight ? Of(FirstWorks, 1) : null;

    /// <summary>A step of a sequence.</summary>
    public static new_guide_config? Of(int sequence, int step) => ByStep.First((sequence, step));
}

public sealed partial class story_config
{
    private static readonly RowIndex<(int Dialogue, int Next), story_config> ByNextStep =
        new(() => GetList(), row => (row.SortId, row.NextStep));
    private static readonly RowIndex<int, story_config> ByTask = new(() => GetList(), row => row.Task_Id);
    private static readonly RowIndex<(int Dialogue, int Step), story_config> ByStep = new(() => GetList(), row => (row.SortId, row.Step));
    private static readonly RowIndex<(int Level, bool IsVictory), story_config> ByLevel =
        new(() => GetList(), row => (row.Chapter_Level_Id, row.State == 1));

    /// <summary>The line of a dialogue that leads to a step.</summary>
    public static story_config? Before(int dialogue, int nextStep) => ByNextStep.First((dialogue, nextStep));

    public static story_config? Of(int dialogue, int step) => ByStep.First((dialogue, step));

    /// <summary>The first line of what is said before a level's battle, or after its victory.</summary>
    public static story_config? OfLevel(int level, bool isVictory) => ByLevel.First((level, isVictory));

    /// <summary>The first line of the dialogue that a task starts.</summary>
    public static story_config? OfTask(int task) => ByTask.First(task);
}

public sealed partial class chapter_config
{
    public const int Prologue = 1;

    /// <summary>The chapters that a player can choose from.</summary>
    public static IEnumerable<chapter_config> Offered() => GetList().Where(chapter => chapter.Id > Prologue);

    /// <summary>What all battles of one of its forms bring together.</summary>
    public IReadOnlyList<Drop> GoodsOf(bool isElite) => isElite ? EliteGoods : Goods;

    /// <summary>Whether a player who has come this far may play the chapter.</summary>
    public bool IsOpen(bool isElite, int buildingLevel, int chapterReached) =>
        buildingLevel >= LimitOf(isElite) && chapterReached >= Id;

    /// <summary>The level of the observatory that it takes.</summary>
    public int LimitOf(bool isElite) => isElite ? Elite_Limit_Build_Lv : Limit_Build_Lv;
}

public sealed partial class story_battle_config
{
    public int Chapter => Id / 100;

    /// <summary>Its place in the chapter, from 1.</summary>
    public int Position => Id % 100;

    public static IEnumerable<story_battle_config> OfChapter(int chapter) => GetList().Where(level => level.Chapter == chapter);
}
