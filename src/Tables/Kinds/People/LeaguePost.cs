namespace Voidrim.Tables;

/// <summary>Posts in a league; <see cref="guild_post_config"/> says what each may do.</summary>
public static class LeaguePost
{
    public const sbyte Member = 1;
    public const sbyte Cabinet = 2;
    public const sbyte Head = 3;
    public const sbyte General = 4;
    public const sbyte Assistant = 5;
}
