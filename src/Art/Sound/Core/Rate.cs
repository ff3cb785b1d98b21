namespace Voidrim.Art.Sound;

/// <summary>All sound is made at one sample rate.</summary>
internal static class Rate
{
    public const int Hz = 48000;

    public static int Frames(double seconds) => (int)Math.Round(seconds * Hz);
}
