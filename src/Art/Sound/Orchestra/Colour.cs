namespace Voidrim.Art.Sound;

/// <summary>The colour of a group of sustained voices.</summary>
/// <param name="Harmonic">The strength of a harmonic, given its number and frequency, when the group plays softly and when it
/// shines.</param>
/// <param name="Core">How much of the sound stands still, 0 (a crowd) to 1 (a single player).</param>
/// <param name="Cents">How far the others stray from the pitch, in hundredths of a semitone.</param>
/// <param name="Width">How different both sides are: 0 is one point, 1 is all around.</param>
internal sealed record Colour(
    string Name, Func<int, double, (double Soft, double Bright)> Harmonic, double Core, double Cents, double Width)
{
    /// <summary>Bowed strings under a thick curtain.</summary>
    public static readonly Colour Strings = new("strings", (n, hz) =>
        (Math.Pow(n, -1.25) * Below(hz, 900),
            Math.Pow(n, -0.95) * Below(hz, 4200) * (1 + (0.5 * Peak(hz, 480, 200)) + (0.7 * Peak(hz, 2400, 900)))), 0.5, 20, 0.4);

    /// <summary>The same desk playing short strokes, all together.</summary>
    public static readonly Colour Bows = Strings with { Name = "bows", Core = 0.85, Cents = 9 };

    /// <summary>People who sing without words: closed lips when soft, an open vowel when bright.</summary>
    public static readonly Colour Choir = new("choir", (n, hz) =>
        (Math.Pow(n, -0.8) * ((1.4 * Peak(hz, 340, 130)) + (0.35 * Peak(hz, 780, 160)) + (0.03 * Peak(hz, 2500, 500)) + 0.02),
         Math.Pow(n,
             -0.6) * (Peak(hz, 560,
                 190) + (0.8 * Peak(hz, 1020, 230)) + (0.3 * Peak(hz, 2900, 600)) + (0.1 * Peak(hz, 5200, 1600)) + 0.02)), 0.45, 22, 0.4);

    /// <summary>Rubbed glass: few harmonics, very still.</summary>
    public static readonly Colour Glass = new("glass", (n, hz) =>
        (n switch { 1 => 1, 2 => 0.12, 3 => 0.06, _ => 0 } * Below(hz, 5000),
         n switch { 1 => 1, 2 => 0.4, 3 => 0.3, 4 => 0.14, 6 => 0.12, 8 => 0.06, _ => 0 } * Below(hz, 5000)), 0.75, 6, 0.45);

    /// <summary>Horns from the other side of a valley; when they shine, they are near.</summary>
    public static readonly Colour Horns = new("horns", (n, hz) =>
        (Math.Pow(n, -1.1) * Below(hz, 650), Math.Pow(n, -0.55) * Below(hz, 2000) * (1 + Peak(hz, 450, 250))), 0.9, 9, 0.4);

    /// <summary>The warm analogue tone of the interface, for bass lines and drones.</summary>
    public static readonly Colour Analogue = new("analogue", (n, hz) =>
        (Math.Pow(n, -1.6) * Below(hz, 350), Math.Pow(n, -1) * Below(hz, 1500)), 0.9, 5, 0.3);

    /// <summary>Two or three flutes as one: nearly pure, with a little reed when they shine.</summary>
    public static readonly Colour Voice = new("voice", (n, hz) =>
        (n switch { 1 => 1, 2 => 0.16, 3 => 0.05, _ => 0 }, Math.Pow(n, -1.5) * Below(hz, 2600) * (n % 2 == 0 ? 0.6 : 1)), 0.88, 14, 0.35);

    /// <summary>Wind in a very large place. The pitch only says where its band lies.</summary>
    public static readonly Colour Wind = new(
        "wind", (n, hz) => n switch { 1 => (1, 0.8), 2 => (0.3, 0.6), 3 => (0.12, 0.4), 4 => (0.05, 0.25), _ => (0, 0) }, 0, 420, 0.6);

    private static double Below(double hz, double limit) => 1 / (1 + Math.Pow(hz / limit, 2.4));

    private static double Peak(double hz, double centre, double width) => Math.Exp(-Math.Pow((hz - centre) / width, 2));
}
