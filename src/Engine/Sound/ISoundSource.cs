namespace Voidrim.Engine;

/// <summary>Makes sounds and music by name. Samples are left and right in turn, 48,000 pairs a second.</summary>
public interface ISoundSource
{
    /// <summary>Called in the background. Sounds are kept, so in 16 bits; null for unknown names.</summary>
    /// <param name="take">Counts up from call to call, for sounds that differ a little each time.</param>
    short[]? Make(string name, int take);

    /// <summary>Null for unknown names.</summary>
    IMusic? Open(string name);

    /// <summary>Gives up what it has kept and will not need soon.</summary>
    void Rest();
}

/// <summary>A piece of music that goes on for ever. It fades in by itself.</summary>
public interface IMusic : IDisposable
{
    /// <summary>It has faded out and may be disposed of.</summary>
    bool IsSilent { get; }

    void FadeOut();

    /// <summary>Fills the whole span without waiting.</summary>
    void Read(Span<float> stereo);
}
