namespace Voidrim.Art.Sound;

/// <summary>Percussion. The pitch of a note tunes the drum where it has a tune.</summary>
internal static class Drums
{
    /// <summary>The largest drum: felt more than heard.</summary>
    public static Buffer<float> Deep(int pitch, int version)
    {
        var dice = new Rng("deep", version);
        var hz = Pitch.Hz(pitch);
        return Mix(
            (Boom.Drop(hz * 2.6, hz, 0.035, new(0.003, 0.05, 1.1)), 0.9f),
            (Boom.Fire(dice, 1400, 180, 0.05, new(0.002, 0.01, 0.3)), 0.35f));
    }

    /// <summary>A skin drum struck with thick sticks.</summary>
    public static Buffer<float> Skin(int pitch, int version)
    {
        var dice = new Rng("skin", (pitch * 8) + version);
        var hz = Pitch.Hz(pitch) * dice.Range(0.99f, 1.01f);
        return Mix(
            (Struck.Tone(Body.Skin, hz, 0.9, 0.002), 1.2f),
            (Boom.Drop(hz * 1.9, hz, 0.02, new(0.002, 0.02, 0.5)), 0.5f),
            (Boom.Fire(dice, 4200, 500, 0.02, new(0.001, 0.006, 0.12)), 0.3f));
    }

    /// <summary>Wood on wood.</summary>
    public static Buffer<float> Rim(int pitch, int version)
    {
        var dice = new Rng("rim", version);
        return Mix(
            (Struck.Note(Body.Wood, 74 + dice.Range(-0.3f, 0.3f), 0.12, 0.0012), 0.9f),
            (Air.Sweep(dice, 4200, 2600, new(0.001, 0.003, 0.05)), 0.25f));
    }

    /// <summary>Grains in a shell.</summary>
    public static Buffer<float> Shaker(int pitch, int version)
    {
        var dice = new Rng("shaker", version);
        return Mix((Air.Sweep(dice, 4200, 4900, new(0.012, 0.004, 0.08), 1.6), 0.4f));
    }

    /// <summary>A plate of the hull, struck far away.</summary>
    public static Buffer<float> Anvil(int pitch, int version)
    {
        var dice = new Rng("anvil", version);
        var hz = Pitch.Hz(pitch);
        return Mix(
            (Struck.Tone(Body.Metal, hz, 0.8, 0.0015), 0.6f),
            (Struck.Tone(Body.Metal, hz * 1.483, 0.5, 0.0015), 0.4f),
            (Boom.Fire(dice, 5200, 900, 0.02, new(0.001, 0.004, 0.09)), 0.25f));
    }

    /// <summary>Air that gathers for two seconds before a new part begins.</summary>
    public static Buffer<float> Rise(int pitch, int version) =>
        Mix((Air.Sweep(new Rng("rise"), 300, 3800, new(1.9, 0, 0.25), 0.9, 1.5), 0.7f));

    private static Buffer<float> Mix(params (Buffer<float> Sound, float Level)[] layers)
    {
        var drum = new Buffer<float>(layers.Max(layer => layer.Sound.Span.Length));
        var mix = drum.Span;
        mix.Clear();
        foreach (var (layer, level) in layers)
        {
            using (layer)
            {
                var sound = layer.Span;
                for (var i = 0; i < sound.Length; i++)
                {
                    mix[i] += sound[i] * level;
                }
            }
        }

        // A drum that presses against its own limits sounds fuller, not louder.
        for (var i = 0; i < mix.Length; i++)
        {
            mix[i] = MathF.Tanh(mix[i] * 1.4f);
        }

        return drum;
    }
}
