namespace Voidrim.Client;

/// <summary>Numbers of texts that several social windows show.</summary>
internal static class SocialTexts
{
    public const int NoLeague = 476;
    public const int TooFast = 622;
    public const int IsFriend = 1559;
    public const int NeedsLeague = 4105;
    public const int NoAnswer = 9504;
}
