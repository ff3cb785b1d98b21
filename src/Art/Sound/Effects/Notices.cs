namespace Voidrim.Art.Sound;

/// <summary>Sounds that tell something without asking for anything.</summary>
internal static class Notices
{
    /// <summary>Hints and refusals: two notes that sink a little, friendly and final.</summary>
    public static readonly Recipe Tip = new(SoundClass.Notice, 0.7, Space.Bridge, t =>
    {
        t.Add(Warm.Tone("F4", new(0.012, 0.03, 0.18), 0.3f), level: 0.5f);
        t.Add(Struck.Note(Body.Glass, "F5", 0.2, 0.006), level: 0.3f);
        t.Add(Warm.Tone("D4", new(0.012, 0.05, 0.3), 0.3f), at: 0.11, level: 0.5f);
        t.Add(Struck.Note(Body.Glass, "D5", 0.35, 0.006), at: 0.11, level: 0.3f);
    });

    /// <summary>A small bird of light: one short call up, one that bows.</summary>
    public static readonly Recipe Chirp = new(SoundClass.Notice, 0.6, Space.Bridge, t =>
    {
        int high = Pitch.Read("C6"), low = Pitch.Read("A5");
        t.Add(Warm.Tone(low, high, 0.018, new(0.008, 0.012, 0.08), 0.15f), level: 0.6f, pan: -0.1);
        t.Add(Warm.Tone(high + 2, low, 0.045, new(0.01, 0.04, 0.16), 0.15f), at: 0.085, level: 0.6f, pan: 0.1);
    });

    public static readonly Recipe Mail = new(SoundClass.Notice, 1.1, Space.Bridge, t =>
    {
        t.Add(Air.Sweep(t.Dice, 700, 2200, new(0.05, 0, 0.08), 1.1), level: 0.25f, pan: -0.3);
        t.Add(Struck.Note(Body.Glass, "A4", 0.4, 0.005), at: 0.05, level: 0.5f, pan: -0.2);
        t.Add(Struck.Note(Body.Glass, "C5", 0.45, 0.005), at: 0.13, level: 0.5f);
        t.Add(Struck.Note(Body.Glass, "G5", 0.75, 0.005), at: 0.21, level: 0.55f, pan: 0.2);
    });

    /// <summary>Two voices find the same chord.</summary>
    public static readonly Recipe Friend = new(SoundClass.Notice, 1.3, Space.Bridge, t =>
    {
        t.Add(Warm.Tone("F4", new(0.02, 0.06, 0.5), 0.35f), level: 0.4f, pan: -0.3);
        t.Add(Struck.Note(Body.Metal, "F5", 0.5, 0.004), level: 0.35f, pan: -0.3);
        t.Add(Warm.Tone("A4", new(0.02, 0.08, 0.7), 0.35f), at: 0.14, level: 0.4f, pan: 0.3);
        t.Add(Struck.Note(Body.Metal, "A5", 0.6, 0.004), at: 0.14, level: 0.3f, pan: 0.3);
        t.Add(Struck.Note(Body.Glass, "C6", 0.8, 0.005), at: 0.28, level: 0.3f);
    });

    /// <summary>A pulse goes out into the dark and comes back twice.</summary>
    public static readonly Recipe Radar = new(SoundClass.Notice, 2.4, Space.Void, t =>
    {
        var note = Pitch.Read("D5");
        for (var i = 0; i < 3; i++)
        {
            var level = MathF.Pow(0.38f, i);
            t.Add(Warm.Tone(note + 0.6, note, 0.03, new(0.01, 0.05, 0.7), 0.12f), at: i * 0.42, level: 0.7f * level,
                pan: i * 0.3 * (i % 2 == 0 ? 1 : -1));
        }

        t.Add(Boom.Drop(110, 73.4, 0.05, new(0.01, 0.04, 0.4)), level: 0.35f);
    });

    /// <summary>Danger: two even calls on a falling fourth, low enough to be heard often.</summary>
    /// <param name="number">Higher numbers call from other notes.</param>
    public static Recipe Alarm(int number) => new(SoundClass.Alarm, 1.7, Space.Bridge, t =>
    {
        var high = 2 + (number % 5);
        for (var call = 0; call < 2; call++)
        {
            var at = call * 0.46;
            t.Spread(
                side => Warm.Tone(Pitch.Chime(high) - 0.4, Pitch.Chime(high) + (side * 0.05), 0.02, new(0.014, 0.1, 0.16), 0.8f), at, 0.6f);
            t.Spread(side =>
                Warm.Tone(Pitch.Chime(high - 2) + 0.3, Pitch.Chime(high - 2) + (side * 0.05), 0.02, new(0.014, 0.13, 0.22), 0.8f),
                    at + 0.17, 0.6f);
            t.Add(Struck.Note(Body.Metal, Pitch.Chime(high) + 12, 0.3, 0.003), at, 0.4f, -0.15);
            t.Add(Struck.Note(Body.Metal, Pitch.Chime(high - 2) + 12, 0.35, 0.003), at + 0.17, 0.4f, 0.15);
            t.Add(Boom.Drop(140, 73.4, 0.03, new(0.004, 0.05, 0.25)), at, 0.3f);
        }
    });
}
