/*
 * Paints the skin, nose and mouth of one person, with y growing downwards. Draw lays down the skin
 * and, as part of that shape, the light, shade and markings from Model and Marks; then chin beard,
 * mouth, moustache, nose and eyes follow in that order, so that a later one may overlap an earlier
 * one. Shade supplies the darker skin tones, and Outline also limits the stubble in HairStyles.
 * Ear stands apart from Draw: Figure calls it for each side beforehand. Nothing is kept between
 * calls; the variation comes from the person and the turn.
 */
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>Skin, nose and mouth. The origin lies between the eyes; the crown is at -50, the chin at about 52.</summary>
internal static class Face
{
    private static readonly SKColor Blood = new(0xFFD8404A);
    /// <summary>
    /// Also colours the inside of an open mouth, so a change here alters both human shadows and the
    /// mouth.
    /// </summary>
    private static readonly SKColor Flesh = new(0xFF7A2438);

    /// <summary>
    /// Points run from crown to chin with x of 0 or more, and both ends lie on x 0. Hair and ears
    /// are drawn to fit this width of about 36, so a change here must be matched there.
    /// </summary>
    public static Curve Outline(Person person) => person.IsMan
        ? "|0,-54 21,-48 34,-30 36.5,-6 36.5,9 34.5,25 30.5,38 20,48.5 11,54.5 0,55.5"
        : "|0,-54 21,-48 34,-30 36,-6 35,9 31,23 23.5,35 14,44 6.5,48.5 0,49.5";

    /// <summary>Skin in shadow keeps its warmth.</summary>
    public static SKColor Shade(Person person, float amount) =>
        person.Skin.Mix(person.Kin is Kin.Human ? Flesh : Tones.Indigo.Darker(0.4f), amount).Darker(amount * 0.4f);

    /// <summary>
    /// The inner edge at x 32 to 33 lies inside the face outline, which is about 36 wide here. The
    /// face is painted later and covers the join; without the overlap a gap would show.
    /// </summary>
    public static void Ear(Brush side, Person person) =>
        side.Solid("33,0 38,-4 42,-1 42,8 39,16 35,20 32,17", person.Skin.Mix(Blood, 0.1f), 1.5f, 0, () =>
        {
            side.Fill("36,3 39,1 39.5,7 36.5,14", Shade(person, 0.3f));
            side.Line("36,2 39,-0.5 40,4 39,10", Shade(person, 0.65f));
        });

    /// <param name="turn">How far the middle of the face lies to the right.</param>
    public static void Draw(Brush head, Person person, float turn)
    {
        head.Solid(Outline(person), person.Skin, 0, 9, () =>
        {
            Model(head, person);
            Marks(head, person);
            Peoples.Pattern(head, person);
        });
        Beards.Chin(head, person);
        // Mouth draws around its own origin, so it is moved down to the lips here. The tenth of
        // the turn, 0.8 for a turn of 8, comes on top of the bend already in the brush.
        Mouth(head.Moved(turn * 0.1f, person.IsMan ? 33 : 30.5f), person);
        Beards.Moustache(head.Moved(turn * 0.1f, 0), person);
        // Birds and machines are not in this list and get no nose here, just as Mouth returns
        // early for them.
        if (person.Kin is Kin.Human or Kin.Stone or Kin.Tree or Kin.Seer or Kin.Moth or Kin.Urchin)
        {
            Nose(head, person, turn);
        }

        Eyes.Draw(head, person, turn);
    }

    /// <summary>
    /// Light falls from the upper left: the bright ovals lie at negative x, the large shadow on the
    /// right cheek.
    /// </summary>
    private static void Model(Brush head, Person person)
    {
        head.Fill(Curve.Oval(-10, -22, 17, 9), Brush.Light(person.Skin, 0.3f).Fade(0.7f), 5);
        head.Fill(Curve.Oval(-21, 11, 8, 4), Brush.Light(person.Skin, 0.35f).Fade(0.7f), 3);
        foreach (var side in head.Sides)
        {
            // Fading to 0 takes the blush from machines, while the shadow around the eyes below
            // still applies to them.
            side.Fill(Curve.Oval(22, 16, 9, 5.5f), Blood.Fade(person.Kin is Kin.Machine ? 0 : person.IsMan ? 0.12f : 0.22f), 4);
            side.Fill("5,-7 14,-9 27,-7 27,0 16,2 7,3", Shade(person, 0.5f).Fade(person.IsMan ? 0.4f : 0.26f), 1.6f);
        }

        // Runs out to x 50 and past the chin, far beyond the outline, so that the shadow reaches
        // the edge of any cheek.
        head.Fill(
            person.IsMan
                ? "20,-56! 28,-34 27,-16 30,-4 30.5,8 24,20 23,32 16,45 4,51 -14,51 -20,62! 50,62! 50,-56!"
                : "22,-56! 29,-34 29,-16 31,-2 30.5,10 24.5,22 18,33 9,43 -2,47.5 -12,58! 50,58! 50,-56!",
            Shade(person, 0.55f).Fade(0.5f),
            0.5f);
        if (person.IsMan)
        {
            head.Line("-33,13 -28,20 -26,31", Shade(person, 0.4f).Fade(0.4f), 3, 1);
        }
    }

    private static void Marks(Brush head, Person person)
    {
        var crease = Shade(person, 0.6f).Fade(0.6f);
        foreach (var side in head.Sides)
        {
            if (person.Has(Extras.Wrinkles))
            {
                side.Line("10,7 17,9 24,6.5", crease, 0.7f);
                side.Line("27,1 31,3.5", crease, 0.7f);
                side.Line("27.5,-1 32,-1.5", crease, 0.7f);
                side.Line("9.5,19 15,25 17.5,33", crease, 0.9f);
                side.Line("-3,-21 8,-22 19,-20", crease, 0.6f);
                side.Line("-3,-26 6,-27 15,-25.5", crease, 0.6f);
            }

            if (person.Has(Extras.Paint))
            {
                side.Fill("14,10! 33,6! 32,10.5! 18,12.5!", person.Trim.Fade(0.9f));
                side.Fill("19,15.5! 32,14! 30.5,18!", person.Trim.Fade(0.9f));
            }
        }

        // Seeded from the person, so the same freckles return at each drawing. Each round draws x,
        // then the drop, then the size; another order would move them.
        var rng = new Rng(nameof(Extras.Freckles), person.Seed);
        for (var i = 0; person.Has(Extras.Freckles) && i < 34; i++)
        {
            var x = rng.Range(-27, 27);
            // Spots sink towards the cheeks: at x -24 the base is 9 + 24 / 8 = 12, and the random
            // part puts y between 10 and 16.
            head.Fill(Curve.Circle(x, 9 + (MathF.Abs(x) / 8) + rng.Range(-2, 4), rng.Range(0.35f, 0.7f)), Tones.Auburn.Fade(0.5f));
        }

        if (person.Has(Extras.Scar))
        {
            // The broad dark line has to come first; the thin light one then leaves it visible as
            // an edge on both sides.
            head.Line("-24,-21 -21,-2 -22,21", Shade(person, 0.45f), 2.4f);
            head.Line("-24.4,-19 -21.4,-2 -22.4,19", Brush.Light(person.Skin, 0.4f), 0.9f);
        }
    }

    private static void Nose(Brush head, Person person, float turn)
    {
        // The factors multiply, so at build 0 a man's nose is between 1.035 and 1.38 times as wide
        // as drawn below.
        var width = person.Trait("nose", 0.9f, 1.2f) * (person.IsMan ? 1.15f : 0.85f) * (1 + (person.Build * 0.12f));
        var length = person.Trait("nose length", 0.94f, 1.08f) * (person.IsMan ? 1.08f : 0.97f);

        // Its tip stands out, and so swings farther than the face; the wings stay behind.
        var nose = head.Bent(at =>
            new((at.X * width) + (turn * 0.36f * Tint.Step(-2, 16, at.Y) * (1 - Tint.Step(1, 8, MathF.Abs(at.X)))), at.Y * length));
        nose.Fill("4,-6! 2.2,3 2.6,11 2.4,16.5 -1,18 -5,18.5! 0,22 5,21 7.4,18 5.5,12 4.6,4 7,-3",
            Shade(person, 0.55f).Fade(person.IsMan ? 0.52f : 0.38f), 0.4f);
        nose.Fill(Curve.Oval(0, 16, 4, 3), Blood.Fade(0.14f), 1.6f);
        nose.Line("-0.8,2 -1,9 -1.3,13", Brush.Light(person.Skin, 0.4f), 1.6f, 0.4f);
        nose.Fill(Curve.Oval(-1.2f, 15.2f, 1.3f, 0.9f), Brush.Light(person.Skin, 0.6f), 0.3f);
        var line = Shade(person, 0.85f);
        nose.Line("-2.2,19.9 0,20.6 2.2,19.9", line.Fade(0.6f), 0.8f);
        foreach (var side in nose.Sides)
        {
            side.Line("2,20 3.6,18.9 5.4,19.3", line, 1.3f);
            side.Line("5.8,14.6 7.2,17.4 6.2,19.6", line.Fade(person.IsMan ? 0.8f : 0.45f), 0.8f);
        }
    }

    private static void Mouth(Brush mouth, Person person)
    {
        if (person.Kin is Kin.Bird or Kin.Machine)
        {
            return;
        }

        var (smile, smirk, open, _, _) = person.Mood;
        // Half the width of the mouth. Scaling by a tenth of it lets everything below use x from
        // -10 to 10, whatever the real width.
        var half = (person.IsMan ? 12 : 10.2f) * person.Trait("mouth", 0.94f, 1.08f) * (1 + (open * 0.03f));
        var full = person.Trait("lips", 0.85f, 1.2f) * (person.IsMan ? 0.8f : 1.05f);
        // The bend lifts the corners with the square of x and leaves the middle alone. With smile
        // 2 and smirk 1 the corner at x 10 rises by 3, the one at -10 by 2 - 0.4 = 1.6.
        mouth = mouth.Moved(smirk * 0.4f, smile * 0.2f).Scaled(half / 10, 1)
            .Bent(at => at with { Y = at.Y - (at.X * at.X / 100 * (smile + (at.X > 0 ? smirk : -smirk * 0.4f))) });

        var upper = Edge(0, 0.15f, -0.25f, 0.35f);
        var lower = Edge(0, open * 0.7f, open, open + 0.35f);
        // Human women alone use the lipstick trait, for 30 to 60 percent blood; everyone else gets
        // 8 percent.
        var lips = person.IsMan || person.Kin is not Kin.Human
            ? Shade(person, 0.2f).Mix(Blood, 0.08f)
            : Shade(person, 0.16f).Mix(Blood, person.Trait("lipstick", 0.3f, 0.6f));
        mouth.Fill(Curve.Oval(0.8f, open + (5.6f * full), 4.5f, 1.5f), Shade(person, 0.6f).Fade(0.55f), 0.6f);
        // The lower lip is filled from the upper edge down, right across any opening, so the gap
        // has to be painted after it.
        mouth.Fill(upper.Against(Edge(0, (open * 0.7f) + (3 * full), open + (4.4f * full), open + (4.6f * full))), lips);
        mouth.Fill(upper.Against(Edge(0, -1.5f * full, -3 * full, -2.1f * full)), Brush.Dark(lips, 0.16f));
        mouth.Fill(Curve.Oval(-1.4f, open + (2.1f * full), 2.4f, 0.65f), SKColors.White.Fade(person.IsMan ? 0.18f : 0.42f), 0.3f);
        if (open > 0)
        {
            var gap = upper.Against(lower);
            mouth.Fill(gap, Flesh.Darker(0.45f));
            // The teeth are an oval centred on y 0 whose height grows with the opening; Within
            // keeps only what lies inside the gap.
            mouth.Within(gap, () => mouth.Fill(Curve.Oval(0, 0, 8.6f, open * 0.86f), new SKColor(0xFFFFF8F0)));
        }

        var line = Shade(person, 0.95f);
        // A heavier brush lowers only the bottom edge of the line between the lips. At the inner
        // points it is 0.45 thick for weight 0 and 1.05 for weight 1.
        var bold = 0.5f + (mouth.Weight * 0.6f);
        mouth.Fill(Edge(-0.3f, -0.3f, -0.65f, -0.1f).Against(Edge(0.3f, bold - 0.4f, bold - 0.7f, bold - 0.1f)), line);
        foreach (var side in mouth.Sides)
        {
            side.Fill(Curve.Oval(10, 0, 0.8f, 0.9f), line.Fade(0.6f), 0.3f);
        }

        // Builds one edge of the lips from four heights, mirrored about x 0; two edges joined by
        // Against enclose a lip. A middle lower than its neighbours makes the bow: with full at 1
        // the upper lip reaches -3 at x 2.4 but only -2.1 at x 0.
        static Curve Edge(float corner, float outer, float inner, float middle) =>
            Curve.Through((-10, corner), (-6.2f, outer), (-2.4f, inner), (0, middle), (2.4f, inner), (6.2f, outer), (10, corner));
    }
}
