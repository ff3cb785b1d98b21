namespace Voidrim.Tables;

/// <summary>The rights of a post, named as the columns of <see cref="guild_post_config"/> that grant them.</summary>
public static class LeaguePower
{
    public const int Crown = 1, Job_Change = 2, IsUpdate_GuildInfo = 3, Recommend_Planet = 4, IsExE_App = 5, Fired = 6, Talk_Notice = 7;
    public const int Activity_Stronghold = 8, Shop_Buff = 9, Rename = 10, Manor_App = 11, Stargate_App = 12, Manor_Gather = 13;
    public const int Stargate_Gather = 14, Manor_Money = 15, War_Command = 16, Civilization_Promotion = 17, Agreement = 18;
}
