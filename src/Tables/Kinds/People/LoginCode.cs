namespace Voidrim.Tables;

/// <summary>How the back-end answers a login.</summary>
public static class LoginCode
{
    public const int Success = 1;
    public const int NewVersion = 10;

    /// <summary>The answer has a text for the player.</summary>
    public const int Information = 11;
}
