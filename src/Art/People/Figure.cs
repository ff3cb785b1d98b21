/*
 * Builds nested brushes from the person's traits and hands each layer the one that moves as it
 * should. The skull tilts about the neck; the head adds the turn, the face adds jaw and length to
 * that, and the hair follows the head. Draw then calls the other classes from the farthest layer
 * to the nearest, and this order decides what covers what. Body bends the untilted brush, so
 * clothes do not follow the tilt of the head.
 */
using System.Numerics;

namespace Voidrim.Art.People;

/// <summary>Poses a person and paints the layers from back to front.</summary>
internal static class Figure
{
    /// <summary>Half the width of what turns with the face; hair and hats beyond it stay where they are.</summary>
    private const float Radius = 40;
    private const float NeckJoint = 46;

    public static void Draw(Brush brush, Person person)
    {
        // Seeds divisible by 3 turn the face to the right, the others to the left.
        var turn = person.Trait("turn", 4.5f, 8) * (person.Seed % 3 == 0 ? 1 : -1);
        var width = 1 + (person.Build * 0.06f);
        var jaw = (person.Build * 0.09f) + person.Trait("jaw", -0.04f, 0.04f);
        var length = person.Trait("length", 0.95f, 1.05f);
        // Moving to the joint, turning and moving back makes y 46 the pivot of the tilt.
        var skull = brush.Moved(0, NeckJoint).Turned(person.Trait("tilt", -5, 5)).Moved(turn * 0.2f, -NeckJoint).Scaled(width, 1);
        // The shift is full in the middle and 0 from x 40 outwards; at x 20 it is three quarters
        // of the turn, which makes the head look round.
        var head = skull.Bent(at => at with { X = at.X + (turn * MathF.Max(0, 1 - (at.X * at.X / (Radius * Radius)))) });
        // Jaw and length act below the eyes only, so the forehead still fits the hair, whose brush
        // has neither.
        var face = head.Bent(at => new Vector2(at.X * (1 + (jaw * Tint.Step(5, 45, at.Y))), at.Y > 0 ? at.Y * length : at.Y));

        // Hats press the hair flat.
        var hair = person.Has(Gear.Hats | Extras.Beret | Extras.Hood)
            ? head.Bent(at => at.Y < -24 ? new(at.X * (1 + ((at.Y + 24) / 200)), -24 + ((at.Y + 24) * 0.65f)) : at)
            : head;
        // Built on the pressed hair, so a hat flattens the back as well: y -64 becomes -50, and x
        // shrinks to 0.8 of itself there. Moving against the turn sets the back behind the head.
        var back = hair.Moved(-turn * 0.3f, 0);

        Peoples.Behind(skull, person);
        Gear.Behind(back, person);
        HairStyles.Behind(back, person);
        Outfits.Draw(Body(brush, person, turn), person);
        HairStyles.OnShoulder(skull, person);
        // The pattern's "or" binds tighter than &&, so a hood or helmet hides the ears, and with
        // them the earrings, of all three kinds.
        if (person.Kin is Kin.Human or Kin.Stone or Kin.Tree && !person.Has(Extras.Hood | Extras.Helmet))
        {
            // The far ear slips behind the cheek.
            foreach (var side in skull.Moved(-turn * 0.2f, 0).Sides)
            {
                Face.Ear(side, person);
                Gear.Earring(side, person);
            }
        }

        Face.Draw(face, person, turn);
        Gear.OnFace(head, person);
        HairStyles.Over(hair, person);
        Peoples.Over(head, person);
        Gear.Over(head, person);
    }

    private static Brush Body(Brush brush, Person person, float turn)
    {
        var shoulders = (person.IsMan ? 1.02f : 0.9f) + (person.Build * 0.07f);
        var neck = (person.IsMan ? 1.08f : 0.82f) + (person.Build * 0.14f);
        var slope = person.Trait("slope", -0.05f, 0.05f);
        // The neck moves against the turn by 0.3 of it, while lower down the middle of the chest
        // swings with it, fading out at x 80. The slope drops one shoulder and lifts the other: 3
        // each at x 60 and -60 for a slope of 0.05.
        return brush.Bent(at => new(
            (at.X * float.Lerp(neck, shoulders, Tint.Step(15, 70, MathF.Abs(at.X)))) - (turn * 0.3f) + (turn * Tint.Step(
                55, 110, at.Y) * MathF.Max(0, 1 - (at.X * at.X / 6400))),
            at.Y + (at.X * slope) - (person.IsMan ? 3 : 6)));
    }
}
