namespace Voidrim.Art.Sound;

/// <summary>A recording in the making: layers are laid on it, then it gets its room and its loudness.</summary>
internal sealed class Take : IDisposable
{
    private readonly double seconds;
    private readonly int length;
    private readonly Buffer<float> left;
    private readonly Buffer<float> right;

    public Take(double seconds, Rng dice)
    {
        this.seconds = seconds;
        Dice = dice;
        length = Rate.Frames(seconds);
        left = new(length);
        right = new(length);
        left.Span.Clear();
        right.Span.Clear();
    }

    public Rng Dice { get; }

    /// <param name="layer">Its memory goes back here.</param>
    /// <param name="at">When the layer starts, in seconds.</param>
    /// <param name="pan">-1 is left, 1 is right.</param>
    public void Add(Buffer<float> layer, double at = 0, float level = 1, double pan = 0)
    {
        var (sin, cos) = Math.SinCos((pan + 1) * Math.PI / 4);
        float toLeft = (float)(cos * Math.Sqrt(2)) * level, toRight = (float)(sin * Math.Sqrt(2)) * level;
        var start = Rate.Frames(at);
        using var heard = layer;
        Span<float> sound = heard.Span, onLeft = left.Span, onRight = right.Span;
        var count = Math.Min(sound.Length, length - start);
        for (var i = 0; i < count; i++)
        {
            onLeft[start + i] += sound[i] * toLeft;
            onRight[start + i] += sound[i] * toRight;
        }
    }

    /// <summary>Lays two versions of a layer beside each other; the function gets -1 for the left one and 1 for the right one.</summary>
    public void Spread(Func<int, Buffer<float>> layer, double at = 0, float level = 1, double width = 0.5)
    {
        Add(layer(-1), at, level * 0.7f, -width);
        Add(layer(1), at, level * 0.7f, width);
    }

    /// <summary>Lets the band of the music play along.</summary>
    /// <param name="tempo">Beats a minute; at 60 the times of the notes are seconds.</param>
    public void Play(double tempo, params Part[] parts)
    {
        // Written for one time through only: before and after it there is nothing.
        var track = new Track(tempo, seconds * tempo / 60, 0, Space.None, repeat => new(repeat == 0 ? parts : []));
        using var stereo = new Buffer<float>(length * 2);
        Span<float> played = stereo.Span, onLeft = left.Span, onRight = right.Span;
        new Player(track, 0, repeat => repeat).Read(played);
        for (var i = 0; i < length; i++)
        {
            onLeft[i] += played[2 * i];
            onRight[i] += played[(2 * i) + 1];
        }
    }

    /// <summary>Lets the sound ring in a room and brings it to the loudness of its class.</summary>
    public short[] Finish(Space space, double loudness)
    {
        if (space.Level > 0)
        {
            new Room(space.Size, space.Seconds, space.Brightness).Add(left.Span, right.Span, left.Span, right.Span, space.Level);
        }

        return Master.Finish(left.Span, right.Span, loudness);
    }

    public void Dispose()
    {
        left.Dispose();
        right.Dispose();
    }
}
