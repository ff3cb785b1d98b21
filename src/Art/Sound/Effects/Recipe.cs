namespace Voidrim.Art.Sound;

/// <summary>How a sound is made: its class, the time it may take, its room, and the layers.</summary>
internal sealed record Recipe(SoundClass Class, double Seconds, Space Space, Action<Take> Play)
{
    /// <summary>Decibels above or below the loudness of the class.</summary>
    public double Weight { get; init; }

    public short[] Make(Rng dice)
    {
        using var take = new Take(Seconds, dice);
        Play(take);
        return take.Finish(Space, Class.Loudness() + Weight);
    }
}
