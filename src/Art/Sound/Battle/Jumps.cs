namespace Voidrim.Art.Sound;

/// <summary>Ships that leave and arrive. Even numbers leave, odd numbers arrive; every pair has its own note, haste and light.</summary>
internal static class Jumps
{
    public static Recipe Make(Variant v)
    {
        var pair = v with { Number = v.Number / 2 };
        return new(SoundClass.Skill, 2.6, Space.Hall, v.Number % 2 == 0 ? t => Leave(t, pair) : t => Arrive(t, pair))
        {
            Weight = -3,
        };
    }

    /// <summary>Space is drawn together, closes with a soft clap, and a thin light goes on ringing.</summary>
    private static void Leave(Take t, Variant v)
    {
        var note = v.Note(-1, 4);
        double gone = v.Range(0, 0.36, 0.62);
        t.Spread(_ => Air.Sweep(t.Dice, 350, v.Range(1, 3000, 5400), new(gone, 0.01, 0.07), v.Range(2, 1.1, 2), 1.7), level: 0.7f);
        t.Spread(side => Warm.Tone(note - 24, note + (side * 0.1), gone * 0.64, new(gone * 0.8, 0.06, 0.12), 1), level: 0.4f);
        t.Add(Boom.Drop(190, 55, 0.035, new(0.002, 0.03, 0.4)), gone, 0.5f);
        t.Add(Boom.Fire(t.Dice, 6500, 700, 0.03, new(0.002, 0.006, 0.2)), gone, 0.3f);
        t.Add(Struck.Note(Body.Glass, note + 12, 1, 0.005), gone + 0.01, 0.5f, -0.2);
        t.Add(Struck.Note(Body.Glass, note + (v.Kind(2) == 0 ? 19 : 24), 0.8, 0.005), gone + 0.06, 0.32f, 0.3);
    }

    /// <summary>The clap comes first; then the ship's own weight settles into the quiet.</summary>
    private static void Arrive(Take t, Variant v)
    {
        var note = v.Note(-1, 4);
        double settle = v.Range(0, 0.1, 0.26);
        t.Spread(_ => Air.Sweep(t.Dice, 700, 3200, new(0.1, 0.002, 0.03), 1.2), level: 0.4f);
        t.Add(Boom.Drop(170, 49, 0.06, new(0.003, 0.06, 0.6)), 0.1, 0.5f);
        t.Add(Boom.Fire(t.Dice, 5200, 420, 0.1, new(0.003, 0.02, 0.5)), 0.1, 0.35f);
        t.Spread(_ => Air.Sweep(t.Dice, v.Range(1, 3000, 5400), 420, new(0.004, 0.05, 1.1), v.Range(2, 1, 2), 0.6), 0.1, 0.6f);
        t.Spread(side => Warm.Tone(note + 12, note - 12 + (side * 0.08), settle, new(0.01, 0.15, 0.9), 0.8f), 0.1, 0.34f);
        t.Add(Struck.Note(Body.Metal, note, 1.2, 0.004), 0.1 + (settle / 3), 0.5f);
    }
}
