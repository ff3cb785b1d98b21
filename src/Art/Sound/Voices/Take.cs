namespace Voidrim.Art.Sound;

/// <summary>A recording in the making: layers are laid on it, then it gets its room and its loudness.</summary>
internal sealed class Take(double seconds, Rng dice)
{
    private readonly float[] left = new float[Rate.Frames(seconds)];
    private readonly float[] right = new float[Rate.Frames(seconds)];

    public Rng Dice => dice;

    /// <param name="at">When the layer starts, in seconds.</param>
    /// <param name="pan">-1 is left, 1 is right.</param>
    public void Add(float[] layer, double at = 0, float level = 1, double pan = 0)
    {
        var (sin, cos) = Math.SinCos((pan + 1) * Math.PI / 4);
        float toLeft = (float)(cos * Math.Sqrt(2)) * level, toRight = (float)(sin * Math.Sqrt(2)) * level;
        var start = Rate.Frames(at);
        var count = Math.Min(layer.Length, left.Length - start);
        for (var i = 0; i < count; i++)
        {
            left[start + i] += layer[i] * toLeft;
            right[start + i] += layer[i] * toRight;
        }
    }

    /// <summary>Lays two versions of a layer beside each other; the function gets -1 for the left one and 1 for the right one.</summary>
    public void Spread(Func<int, float[]> layer, double at = 0, float level = 1, double width = 0.5)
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
        var stereo = new float[left.Length * 2];
        new Player(track, 0, repeat => repeat).Read(stereo);
        for (var i = 0; i < left.Length; i++)
        {
            left[i] += stereo[2 * i];
            right[i] += stereo[(2 * i) + 1];
        }
    }

    /// <summary>Lets the sound ring in a room and brings it to the loudness of its class.</summary>
    public float[] Finish(Space space, double loudness)
    {
        float[] roomLeft = [.. left], roomRight = [.. right];
        if (space.Level > 0)
        {
            new Room(space.Size, space.Seconds, space.Brightness).Add(left, right, roomLeft, roomRight, space.Level);
        }

        return Master.Finish(roomLeft, roomRight, loudness);
    }
}
