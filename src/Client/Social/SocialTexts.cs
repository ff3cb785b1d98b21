namespace Voidrim.Client;

/// <summary>Numbers of texts that several social windows show.</summary>
internal static class SocialTexts
{
    public const int TooFast = 622;
    public const int IsFriend = 1559;
    public const int RequestSent = 9501;
    public const int NoAnswer = 9504;
}
