using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Fixed numbers of the game.</summary>
public static partial class Common
{
    public const int MaxNameLen = CommanderNames.MostBytes;
    public const int NpcLeagueId = guild_config.NobodysLeague;

    public const float showLabSize = 2f;

    /// <summary>A number that changes runs there in so many steps at most.</summary>
    public const int ChangeNumTime = 30;
    public const int newGuideExp = 1000;

    public static Random random = new();
}
