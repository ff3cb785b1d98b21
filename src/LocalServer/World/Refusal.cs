namespace Voidrim.LocalServer;

/// <summary>Ends a handler: its reply tells the player why, by the number of a text.</summary>
public sealed class Refusal(int text) : Exception($"Refused with text {text}")
{
    public int Text { get; } = text;
}

/// <summary>Texts for what happens in many places.</summary>
public static class Refusals
{
    public const int NotNow = 9001;
    public const int CrystalsShort = 9002;
    public const int NameTaken = 9003;
    public const int NameNotAllowed = 9004;
    public const int AccountExists = 9005;
    public const int CodeExpired = 9006;
    public const int TargetGone = 9007;
    public const int NotReached = 9009;
    public const int AlreadyClaimed = 6273;
    public const int PlayerNotFound = 9012;
    public const int GoodsShort = 9013;
    public const int MoneyShort = 338;
    public const int MetalShort = 432;
    public const int ParticlesShort = 450;
    public const int MaterialsShort = 497;
    public const int InBattle = 9151;
    public const int WrongPassword = 4300;
    public const int WrongInput = 4305;
    public const int ServerClosed = 818;
    public const int SessionOver = 3503;
}
