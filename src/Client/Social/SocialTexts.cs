namespace Voidrim.Client;

/// <summary>Numbers of texts that several social windows show.</summary>
internal static class SocialTexts
{
}
