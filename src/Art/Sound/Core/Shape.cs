namespace Voidrim.Art.Sound;

/// <summary>How loud a sound is over time: a soft rise, an even stretch, then a fall that ends 60 dB down.</summary>
internal readonly record struct Shape(double Rise, double Hold, double Fall)
{
    public double Seconds => Rise + Hold + Fall;

    public float At(double t)
    {
        if (t < Rise)
        {
            return t <= 0 ? 0 : (float)Ease(t / Rise);
        }

        var falling = t - Rise - Hold;
        return falling <= 0 ? 1 : (float)Math.Exp(-6.908 * falling / Fall);
    }

    /// <summary>From 0 to 1 without a corner at either end.</summary>
    public static double Ease(double x) => x <= 0 ? 0 : x >= 1 ? 1 : 0.5 - (0.5 * Math.Cos(Math.PI * x));
}
