using System.Numerics;
using Voidrim.Art.People;
using Voidrim.Art.Solids;
using SkiaSharp;

namespace Voidrim.Art;

/// <summary>Busts of captains, lit like a poster: few tones, sharp shadows, a cold light from behind.</summary>
public static class Portrait
{
    /// <summary>Portraits with seeds below this number are all clearly different.</summary>
    public const int Count = 48;

    // Room for the faces of the finest person, so that the list never grows.
    private const int MostFaces = 30_000;

    // Model units across a picture; a head is about 2.3 high.
    private const float Span = 3.6f;

    private static readonly Lighting Poster = new()
    {
        Poster = true,
        KeyColour = new(1.22f, 1.16f, 1.08f),
        Key = Vector3.Normalize(new(-0.62f, -0.5f, 0.62f)),
        Rim = new(0.3f, 0.9f, 1.4f),
        Sky = new(0.3f, 0.3f, 0.42f),
        Ground = new(0.14f, 0.12f, 0.22f),
    };

    /// <param name="seed">Who it is.</param>
    /// <param name="size">Width and height of the square picture.</param>
    /// <param name="plateRank">0 for a transparent ground, 1 to 6 for a plate in the colour of that rank.</param>
    /// <param name="mood">0 for the person's usual face, others for other moods.</param>
    public static SKImage Draw(int seed, int size = 256, int plateRank = 0, int mood = 0)
    {
        Person person = Crew.Member(Rng.Index(seed));
        person = mood == 0 ? person : person with { Look = Expression.Of(Rng.Index(mood + seed)) };
        Model model = new(MostFaces);
        FacePaint paint = new(person.Colours, person.Look);

        // Small pictures do not show what a finer surface would add.
        Shell head = new(HeadShape.Centre, new HeadShape(person.Face).Distance, Math.Clamp(size / 3, 40, Shell.FaceRows));
        if (person.Gear != GearKind.ClosedHelmet)
        {
            AddHead(model, person, head, paint);
        }

        Gear.Add(model, head, person.Gear, person.Cloth, person.Trim, paint.Bare);
        Uniform.Add(model, person.Cut, person.Shoulders, paint.Bare, person.Cloth, person.Trim);

        float scale = size / Span;
        Camera camera = Camera.Oblique(scale, new Vector2(size / 2f, size * 0.48f), person.Turn, 0.06f);
        SKImage bust = Renderer.Draw(model, camera, size, size, Poster);
        return plateRank > 0 ? OnPlate(bust, plateRank, size) : bust;
    }

    private static void AddHead(Model model, Person person, Shell head, FacePaint paint)
    {
        head.AddTo(model, paint.Head);
        if (person.Ears >= 0 && person.Gear != GearKind.OpenHelmet)
        {
            Ears.Add(model, person.Ears, paint.Bare);
        }

        Finish hair = new(person.HairColour) { Gloss = 0.18f };
        if (!Gear.HidesHair(person.Gear))
        {
            Hair.Add(model, head, person.Hair, hair);
        }

        Hair.AddBeard(model, head, person.Colours.Beard, paint.Beard);
    }

    private static SKImage OnPlate(SKImage bust, int rank, int size)
    {
        using (bust)
        {
            return Picture.Draw(size, size, canvas =>
            {
                Items.Plate.Paint(canvas, rank, size);
                using SKPath inside = Items.Plate.Outline(size);
                canvas.ClipPath(inside, SKClipOperation.Intersect, true);
                canvas.Place(bust, 0, 0);
            });
        }
    }
}
