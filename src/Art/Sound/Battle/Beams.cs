namespace Voidrim.Art.Sound;

/// <summary>Standing light: an open fifth that hums and breathes, with a seam of hot air on it.</summary>
internal static class Beams
{
    /// <summary>The beam is lit, stands and goes out.</summary>
    public static Recipe Make(Variant v) => new(SoundClass.Shot, 2.2, Space.Void, t =>
    {
        double length = v.Range(0, 0.3, 0.7);
        var note = v.Note(-5, 1);
        t.Add(Boom.Drop(320, 82, 0.02, new(0.002, 0.02, 0.16)), level: 0.35f);
        t.Add(Boom.Fire(t.Dice, 7000, 1400, 0.02, new(0.001, 0.005, 0.09)), level: 0.3f);
        t.Add(Warm.Tone(note + 24, note + 12, 0.05, new(0.003, 0.02, 0.2), 0.6f), level: 0.35f);
        Stand(t, v, note, new(0.03, length, 0.4));
    })
    {
        Weight = 1,
    };

    /// <summary>Only the standing part, with soft ends: copies that overlap make one long beam.</summary>
    public static Recipe Hold(Variant v) => new(SoundClass.Shot, 2, Space.Cabin, t => Stand(t, v, v.Note(-5, 1), new(0.3, 0.7, 0.9)))
    {
        Weight = -2,
    };

    private static void Stand(Take t, Variant v, int note, Shape shape)
    {
        var bright = v.Range(1, 0.5, 1);
        t.Spread(side => Warm.Tone(note - 0.5, note + (side * 0.07), 0.04, shape, bright), level: 0.5f, width: 0.4);
        t.Spread(side => Warm.Tone(note + 7, note + 7 - (side * 0.09), 0.04, shape, bright * 0.7f), level: 0.4f, width: 0.3);
        t.Add(Warm.Tone(note - 12, note - 12, 0, shape, 1), level: 0.2f);
        t.Spread(side => Warm.Tone(note + 12, note + 12 + (side * 0.05), 0.04, shape, bright), level: 0.25f, width: 0.5);
        var seam = Pitch.Hz(note + (v.Kind(2) == 0 ? 36 : 31));
        t.Spread(_ => Air.Sweep(t.Dice, seam, seam * 1.3, shape, v.Range(2, 2, 5)), level: 0.5f, width: 0.6);
    }
}
