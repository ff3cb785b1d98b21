namespace Voidrim.Art.Sound;

/// <summary>A finished sound: 48,000 frames a second, each a left and a right sample of 16 bits.</summary>
/// <param name="Known">False when nobody knows the name; the samples are then a soft tick.</param>
public sealed record SoundClip(string Name, SoundClass Class, bool Known, short[] Samples)
{
    public const int Rate = Sound.Rate.Hz;
}
