using System.Numerics;
using SkiaSharp;
using Voidrim.Art.City;
using Voidrim.Art.Solids;

namespace Voidrim.Art;

/// <summary>The home city's floating platform in deep space, with sockets for the buildings.</summary>
public static class CityGround
{
    public const int Width = 2400;
    public const int Height = 1400;

    // Model units to pixels, the same as in pictures of buildings.
    private const float Scale = 220 / Building.Span;

    private static readonly Camera View = Camera.Oblique(Scale, new Vector2(Width / 2f, Height / 2f));

    /// <summary>Where the sixteen buildings stand: the middle of each building's platform. See <see cref="Building.Foot"/>.</summary>
    public static IReadOnlyList<SKPoint> Slots { get; } = PlaceSlots();

    /// <summary>The platform alone, for a city that moves before its sky.</summary>
    /// <param name="seed">Changes the quarters between the sockets.</param>
    /// <param name="scale">Pixels of the picture for each of the width and height above.</param>
    public static SKImage DrawPlatform(int seed = 0, float scale = 1)
    {
        int width = (int)MathF.Round(Width * scale), height = (int)MathF.Round(Height * scale);
        var view = View with { Scale = Scale * scale, Centre = View.Centre * scale };
        return Renderer.Draw(Build(seed), view, width, height, Lighting.Studio with { Halo = 0.003f });
    }

    /// <summary>Deep space and the planet that the city circles, in the lower right.</summary>
    public static SKImage DrawSky(int seed, int width, int height)
    {
        using var sky = Backdrop.Base(BackdropMood.Calm, seed, width, height);
        using var planet = Planet.Draw(PlanetKind.City, seed + 3, width * 5 / 8);
        return Picture.Draw(width, height, canvas =>
        {
            canvas.Place(sky, 0, 0);
            canvas.Place(planet, width * 0.492f, height * 0.3f);
            using var haze = new SKPaint { Color = Palette.SpaceDark.Fade(0.25f) };
            canvas.DrawRect(0, 0, width, height, haze);
        });
    }

    private static Model Build(int seed)
    {
        var rng = new Rng(nameof(CityGround), seed);
        var paint = new CityPaint(Palette.Cyan, 2);
        var city = new Model();
        Deck.Add(city, [.. DeckCorners.Select(OnGround)], paint, rng);
        foreach (var slot in Slots)
        {
            var at = OnGround(slot);
            Deck.AddSocket(city, at.X, at.Y, paint);
        }

        Deck.AddStreets(city, [.. Slots.Select(OnGround)], paint);
        Deck.AddQuarters(city, [.. DeckCorners.Select(OnGround)], [.. Slots.Select(OnGround)], paint, rng);
        return city;
    }

    // The outline of the platform as it is seen, clockwise from the left.
    private static readonly SKPoint[] DeckCorners =
    [
        new(300, 580), new(460, 330), new(640, 190), new(1760, 190), new(1940, 330), new(2100, 580), new(2010, 800), new(1720, 1165),
        new(680, 1165), new(390, 800),
    ];

    // Like a honeycomb: rows of four, five, four and three.
    private static SKPoint[] PlaceSlots()
    {
        const float Column = 340, Row = 215, FirstRow = 365;
        List<SKPoint> slots = [];
        ReadOnlySpan<int> rows = [4, 5, 4, 3];
        for (var row = 0; row < rows.Length; row++)
        {
            for (var i = 0; i < rows[row]; i++)
            {
                slots.Add(new SKPoint((Width / 2f) + ((i - ((rows[row] - 1) / 2f)) * Column), FirstRow + (row * Row)));
            }
        }

        return [.. slots];
    }

    /// <summary>The point of the ground plane that is seen at a point of the picture.</summary>
    private static Vector2 OnGround(SKPoint seen)
    {
        var right = (seen.X - View.Centre.X) / Scale;
        var near = (seen.Y - View.Centre.Y) / Scale / View.ToViewer.Z;
        var toViewer = Vector2.Normalize(new(View.ToViewer.X, View.ToViewer.Y));
        return (new Vector2(View.Right.X, View.Right.Y) * right) + (toViewer * near);
    }
}
