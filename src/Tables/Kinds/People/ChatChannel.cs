namespace Voidrim.Tables;

/// <summary>
/// The chat's tabs. That of a channel is also the <c>chat_sort</c> of its lines; the system writes on the world's, without a sender.
/// </summary>
public static class ChatChannel
{
    public const sbyte World = 0;
    public const sbyte League = 1;
    public const sbyte Team = 2;
    public const sbyte System = 3;
}

/// <summary>What a line is: its <c>chat_type</c>.</summary>
public static class ChatType
{
    public const sbyte Text = 0;
    public const sbyte SharedBattle = 1;
}
