namespace Voidrim.Tables;

/// <summary>Who gets into a league.</summary>
public static class LeagueCondition
{
    public const sbyte OpenToAll = 0;
    public const sbyte ByApplication = 1;
}

/// <summary>What the request about a member's post asks for.</summary>
public static class PostChange
{
    public const sbyte Give = 1;
    public const sbyte HandOver = 3;
    public const sbyte Expel = 4;
}

/// <summary>The state of an agreement, as seen by the league that reads about it.</summary>
public static class AgreementState
{
    public const sbyte InForce = 1;
    public const sbyte Offered = 2;
    public const sbyte Received = 3;
}
