namespace Voidrim.Client;

/// <summary>The guide, dialogues and the story.</summary>
public static partial class Common
{
    /// <summary>The guide waits for a goal and shows nothing; a battle can't be left meanwhile.</summary>
    public static bool isSpecialNewStep;

    /// <summary>The line of a dialogue that is shown next, and the dialogue; 0 for none.</summary>
    public static int talkStep;
    public static short talkStepSortId;

    /// <summary>The level of the story that was chosen: its name, and when it is won and lost.</summary>
    public static string storyName = "";
    public static string storyWinInfo = "";
    public static string storyLoseInfo = "";
}
