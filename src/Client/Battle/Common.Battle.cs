namespace Voidrim.Client;

/// <summary>The battle that is being prepared or played.</summary>
public static partial class Common
{
    /// <summary>The kind of battle that is being prepared or played.</summary>
    public static BattleType battleType = BattleType.Sigle;

    /// <summary><see cref="Battle.Live"/> or <see cref="Battle.Replay"/>.</summary>
    public static int openBattleType = 1;

    /// <summary>The battle to show.</summary>
    public static long battleId;

    /// <summary>The battle runs on the cross-server "index"; requests send it as <c>is_index</c>.</summary>
    public static bool isIndex;

    /// <summary>Set when the battle scene closes, so that the overlay does not offer to enter that battle again.</summary>
    public static bool isBackFromBattle;

    /// <summary>The level of the story whose battle or replay is shown; forgotten with the battle.</summary>
    public static int battleStoryLevelId;
}
