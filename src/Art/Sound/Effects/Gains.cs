namespace Voidrim.Art.Sound;

/// <summary>Small gains, often many in a row: light, quick and different in material.</summary>
internal static class Gains
{
    public static readonly Recipe Metal = new(SoundClass.Touch, 0.6, Space.Bridge, t =>
    {
        t.Add(Struck.Note(Body.Metal, "D5", 0.34, 0.0025), level: 0.8f, pan: -0.12);
        t.Add(Struck.Note(Body.Metal, "A5", 0.4, 0.003), at: 0.055, level: 0.6f, pan: 0.12);
        t.Add(Struck.Note(Body.Wood, "D4", 0.08), level: 0.35f);
    });

    /// <summary>A handful of light grains that rise.</summary>
    public static readonly Recipe Particles = new(SoundClass.Touch, 0.7, Space.Bridge, t =>
    {
        for (var i = 0; i < 5; i++)
        {
            t.Add(Struck.Note(Body.Glass, Pitch.Chime(7 + i), 0.26, 0.005), at: i * 0.034, level: 0.6f - (0.07f * i),
                pan: (i % 2 * 0.5) - 0.25);
        }

        t.Spread(_ => Air.Sweep(t.Dice, 1200, 3200, new(0.08, 0, 0.18), 1.4), level: 0.12f);
    });

    /// <summary>Coins poured into a palm: three soft pieces, never quite together.</summary>
    public static readonly Recipe Money = new(SoundClass.Touch, 0.6, Space.Bridge, t =>
    {
        t.Add(Struck.Note(Body.Metal, "F5", 0.2), level: 0.6f, pan: -0.2);
        t.Add(Struck.Note(Body.Metal, "C6", 0.26), at: 0.042, level: 0.5f, pan: 0.18);
        t.Add(Struck.Note(Body.Metal, "A5", 0.32), at: 0.098, level: 0.55f, pan: -0.05);
        t.Add(Struck.Note(Body.Metal, "F6", 0.18), at: 0.104, level: 0.16f, pan: 0.1);
    });

    /// <summary>The light of a draw moves on by one place; it comes up to twenty times a second.</summary>
    public static readonly Recipe DrawStep = new(SoundClass.Click, 0.1, Space.Cabin, t =>
    {
        t.Add(Struck.Note(Body.Wood, "F5", 0.06), level: 0.8f);
        t.Add(Struck.Note(Body.Glass, "C6", 0.07), at: 0.004, level: 0.3f);
    });
}
