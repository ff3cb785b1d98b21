/*
 * Draws the layers of a board cell: its tile by event type, the frame, the step arrow, the deck,
 * the fog and the hull's rim. The table turns a name into a recipe, with the numbers in the name
 * choosing type, direction or column and row. The shapes drawn here rest on one outline, a square
 * with cut corners, which is filled, stroked or blurred at different insets. Later strokes cover
 * earlier ones, so the order of calls within a drawing matters. Deck and fog are left to
 * BoardGround.
 */
using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>The cells of the mystery board.</summary>
internal static class BoardNames
{
    /// <summary>
    /// Sizes are in pixels. A tile is 11 smaller than its cell, which leaves a gap between
    /// neighbours, and the rim is 37 larger, so that it can stick out from under one. Types 1 to
    /// LastEnemy count as enemies.
    /// </summary>
    private const int TileSize = 156, CellSize = 167, RimSize = 204, Corner = 22, LastEnemy = 3, Spent = 7;

    /// <summary>Empty; outlaws, elites and the boss; something to repair, to salvage, to open.</summary>
    private static readonly SKColor[] Tints =
        [new(0xFF3A6EA8), new(0xFFE8453C), new(0xFFFF2E5C), new(0xFFC040FF), new(0xFF35B4F0), new(0xFF3CCB82), new(0xFFF0B23A)];

    /// <summary>
    /// The fog is wider or narrower than a cell by the factor FogWidth, and the cast drops any
    /// fraction of a pixel.
    /// </summary>
    public static readonly Dictionary<string, Rule> Rules = new()
    {
        // By the type of the event on it; 7 is one that is over.
        ["BoardTile"] = name => Recipes.Painted(TileSize, TileSize, canvas => Tile(canvas, name[0])),
        ["BoardFrame"] = _ => Recipes.Painted(TileSize, TileSize, canvas => Edge(canvas, SKColors.White, 3, 2)),

        // A way on to the right, and from there clockwise.
        ["BoardStep"] = name => Recipes.Painted(TileSize, TileSize, canvas => Step(canvas, name[0])),

        // By column and row.
        ["BoardDeck"] = name => Recipes.Square(CellSize, size => BoardGround.Deck(name[0], name[1], size)),
        ["BoardFog"] = name =>
            Recipes.Square((int)(CellSize * BoardGround.FogWidth), size => BoardGround.Fog(name[0], name[1], size)),
        ["BoardRim"] = _ => Recipes.Painted(RimSize, RimSize, Rim),
    };

    /// <summary>
    /// Gives an eight-sided path: a square inset by near, with corner cut off along both sides of
    /// each corner. With 8 and 22 on a tile of 156 the top edge runs from (30, 8) to (126, 8), and
    /// the right one starts at (148, 30). The caller disposes the path.
    /// </summary>
    private static SKPath Outline(float near, float corner, float size = TileSize)
    {
        var far = size - near;
        using var path = new SKPathBuilder();
        path.AddPoly([new(near + corner, near), new(far - corner, near), new(far, near + corner), new(far, far - corner),
            new(far - corner, far), new(near + corner, far), new(near, far - corner), new(near, near + corner)]);
        return path.Detach();
    }

    /// <summary>A field of light in the colour of what waits there. Enemies are aimed at from all four corners.</summary>
    private static void Tile(SKCanvas canvas, int type)
    {
        // Empty and spent cells get only a faint line and no field of light, so whatever lies
        // beneath stays visible. The spent one is about twice as strong and carries a check.
        // Leaving here also keeps type 7 away from the tints, which end at 6.
        if (type is 0 or Spent)
        {
            Edge(canvas, Tints[0].Lighter(0.2f).Fade(type == 0 ? 0.12f : 0.25f), 1.5f, 12);
            if (type == Spent)
            {
                Check(canvas, Tints[0].Lighter(0.5f).Fade(0.75f));
            }

            return;
        }

        // The remainder keeps types above 6 inside the array: 8 takes the tint of 1, yet is not
        // treated as an enemy, because that test uses the type itself.
        var (tint, isEnemy) = (Tints[type % Tints.Length], type <= LastEnemy);
        const float Middle = TileSize / 2f;
        using var outline = Outline(8, Corner);
        // Enemies are darkest in the middle, so that their glowing edge stands out, while other
        // events are brightest there. The radius of about 97 reaches past the outline's farthest
        // corner, some 85 from the middle, so the last colour is approached but not quite reached.
        using var light = SKShader.CreateRadialGradient(
            new(Middle, Middle), TileSize * 0.62f,
            [
                tint.Darker(isEnemy ? 0.82f : 0.45f).Fade(0.9f),
                tint.Darker(isEnemy ? 0.76f : 0.62f).Fade(0.85f),
                tint.Darker(0.6f).Fade(0.8f),
            ],
            [0, 0.55f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(outline, paint);
        // The glow comes before the line and the bars, which would otherwise be veiled by it.
        Glow(canvas, outline, tint);
        Edge(canvas, tint.Lighter(0.25f), 2, 8);
        if (isEnemy)
        {
            Aim(canvas, tint.Lighter(0.35f));
        }
    }

    private static void Glow(SKCanvas canvas, SKPath outline, SKColor colour)
    {
        // The blurred stroke straddles the outline. The inset of 8 that the tile uses gives it
        // room to fade before the picture ends.
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5);
        using var paint = new SKPaint
        {
            IsAntialias = true, IsStroke = true, StrokeWidth = 6, Color = colour.Fade(0.55f), MaskFilter = blur,
        };
        canvas.DrawPath(outline, paint);
    }

    private static void Edge(SKCanvas canvas, SKColor colour, float width, float near)
    {
        // Shrinking the cut by half the inset keeps the line evenly spaced from the tile's border.
        // With a fixed cut the slanted sides would move in by 1.41 times the inset; this way it is
        // 1.06 times, close to the straight sides.
        using var outline = Outline(near, Corner - (near / 2));
        using var paint = new SKPaint { IsAntialias = true, Color = colour, IsStroke = true, StrokeWidth = width };
        canvas.DrawPath(outline, paint);
    }

    /// <summary>Strong bars on the cut corners.</summary>
    private static void Aim(SKCanvas canvas, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour, IsStroke = true, StrokeWidth = 6 };
        // The bar is drawn for the top left corner only, and the canvas is turned under it. Four
        // quarter turns bring the canvas back to where it was, so nothing has to be restored for
        // the caller.
        for (var turn = 0; turn < 4; turn++)
        {
            canvas.DrawLine(6, Corner + 8, Corner + 8, 6, paint);
            canvas.RotateDegrees(90, TileSize / 2f, TileSize / 2f);
        }
    }

    private static void Check(SKCanvas canvas, SKColor colour)
    {
        using var line = new SKPathBuilder();
        // Fixed pixels near the lower right corner, just inside the cut of the faint line. They do
        // not follow TileSize and need changing with it. The path is left open, or a third stroke
        // would join its ends.
        line.AddPoly([new(114, 131), new(121, 138), new(134, 123)], false);
        using var path = line.Detach();
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = colour, IsStroke = true, StrokeWidth = 4,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>A cell that the fleet can go to: lit, with an arrow on the side that it comes from.</summary>
    private static void Step(SKCanvas canvas, int quarters)
    {
        // Turns everything drawn after it, so the rest is written for 0 only: light and arrow on
        // the left, pointing right. With 1 they are at the top and point down. The turn is not
        // undone, so nothing unturned may follow.
        canvas.RotateDegrees(90 * quarters, TileSize / 2f, TileSize / 2f);
        using var outline = Outline(4, Corner);
        using var light = SKShader.CreateLinearGradient(
            new(0, 0), new(TileSize * 0.8f, 0), [SKColors.White.Fade(0.15f), SKColors.White.Fade(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(outline, paint);
        paint.Shader = null;
        paint.Color = SKColors.White;
        using var arrow = new SKPathBuilder();
        // Centred on y 78, half of the tile, so that it stays in the middle of its side at every
        // quarter turn.
        arrow.AddPoly([new(4, 60), new(20, 78), new(4, 96)]);
        using var path = arrow.Detach();
        canvas.DrawPath(path, paint);
        Edge(canvas, SKColors.White.Fade(0.75f), 2, 4);
    }

    /// <summary>Lies below the ground of a cell, and shows where it has no neighbour: the broken edge of the hull.</summary>
    private static void Rim(SKCanvas canvas)
    {
        const float Side = 9;
        using var outline = Outline(10, 14, RimSize);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Black.Fade(0.7f), MaskFilter = blur };
        // The shadow and then the dark side are drawn 9 pixels lower, and the face is laid over
        // them unshifted. Only a strip along the bottom stays visible and reads as the thickness
        // of the hull. The shifted outline ends at 194 + 9 = 203 of 204 pixels, so a larger Side
        // needs a larger picture or inset.
        canvas.Translate(0, Side);
        canvas.DrawPath(outline, paint);
        // Without this the side would be as soft as the shadow.
        paint.MaskFilter = null;
        paint.Color = new(0xFF0A111D);
        canvas.DrawPath(outline, paint);
        canvas.Translate(0, -Side);
        using var face = SKShader.CreateLinearGradient(
            new(0, 0), new(RimSize, RimSize), [new(0xFF33495F), new(0xFF1B2838)], SKShaderTileMode.Clamp);
        paint.Shader = face;
        canvas.DrawPath(outline, paint);
        // Cleared so that the plain colour of the rim's line takes effect instead of the gradient.
        paint.Shader = null;
        paint.IsStroke = true;
        paint.StrokeWidth = 1.5f;
        paint.Color = new(0xFF5F82A6);
        canvas.DrawPath(outline, paint);
    }
}
