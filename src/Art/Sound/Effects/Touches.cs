namespace Voidrim.Art.Sound;

/// <summary>Sounds under the finger. They are heard all the time, so they are short, low and dry.</summary>
internal static class Touches
{
    /// <summary>Every button: a fingertip on thick glass. It stops before the ear can name its note, so it never becomes a tune.</summary>
    public static readonly Recipe Button = new(SoundClass.Click, 0.11, Space.Cabin, t =>
    {
        double near = t.Dice.Range(-0.1f, 0.1f);
        t.Add(Struck.Note(Body.Wood, Pitch.Read("D5") + near, 0.06, 0.002));
        t.Add(Struck.Note(Body.Glass, Pitch.Read("D6") + near, 0.07, 0.002), level: 0.3f);
        t.Add(Boom.Drop(290, 170, 0.008, new(0.0015, 0.004, 0.04)), level: 0.22f);
        t.Add(Air.Sweep(t.Dice, 4400, 2600, new(0.001, 0.002, 0.016)), level: 0.13f);
    });

    /// <summary>Something finds its place: a soft, heavy tap.</summary>
    public static readonly Recipe PutDown = new(SoundClass.Touch, 0.24, Space.Cabin, t =>
    {
        t.Add(Boom.Drop(210, 104, 0.018, new(0.002, 0.01, 0.12)), level: 0.4f);
        t.Add(Struck.Note(Body.Wood, "F4", 0.13, 0.002), at: 0.003, level: 1);
        t.Add(Struck.Note(Body.Metal, "C5", 0.2, 0.003), at: 0.01, level: 0.4f);
        t.Add(Air.Sweep(t.Dice, 2400, 900, new(0.002, 0.005, 0.05)), level: 0.16f);
    });

    /// <summary>A window opens: air lets it in, two glass notes say that it is there.</summary>
    public static readonly Recipe OpenWindow = new(SoundClass.Touch, 0.6, Space.Bridge, t =>
    {
        t.Spread(_ => Air.Sweep(t.Dice, 600, 3000, new(0.07, 0.01, 0.2), 0.9), level: 0.24f);
        t.Add(Struck.Note(Body.Glass, "D5", 0.3, 0.006), at: 0.035, level: 0.5f, pan: -0.15);
        t.Add(Struck.Note(Body.Glass, "A5", 0.34, 0.006), at: 0.085, level: 0.42f, pan: 0.15);
    });

    /// <summary>A card is turned over.</summary>
    public static readonly Recipe OpenCard = new(SoundClass.Touch, 0.5, Space.Bridge, t =>
    {
        t.Add(Air.Sweep(t.Dice, 1200, 4200, new(0.035, 0.004, 0.05), 1.1), level: 0.4f, pan: -0.2);
        t.Add(Struck.Note(Body.Wood, "F4", 0.1), at: 0.055, level: 0.6f);
        t.Add(Struck.Note(Body.Glass, "C6", 0.3, 0.004), at: 0.062, level: 0.4f, pan: 0.15);
    });

    /// <summary>One second of a countdown: a clear beat with a low pulse under it.</summary>
    public static readonly Recipe Countdown = new(SoundClass.Notice, 0.45, Space.Bridge, t =>
    {
        t.Add(Struck.Note(Body.Wood, "D5", 0.12, 0.002), level: 1);
        t.Add(Warm.Tone("D4", new(0.004, 0.05, 0.16), 0.5f), level: 0.5f);
        t.Add(Boom.Drop(130, 73.4, 0.02, new(0.003, 0.02, 0.2)), level: 0.25f);
    });

    /// <summary>The stand-in for names that nobody knows.</summary>
    public static readonly Recipe Tick = new(SoundClass.Click, 0.08, Space.Cabin, t =>
        t.Add(Struck.Note(Body.Wood, "D4", 0.06, 0.003)))
    {
        Weight = -4,
    };
}
