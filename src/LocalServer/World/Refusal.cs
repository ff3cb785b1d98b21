namespace Voidrim.LocalServer;

/// <summary>Ends a handler: its reply tells the player why, by the number of a text.</summary>
public sealed class Refusal(int text) : Exception($"Refused with text {text}")
{
    public int Text { get; } = text;
}
