using SkiaSharp;

namespace Voidrim.Art.Names;

/// <summary>The cells of the mystery board.</summary>
internal static class BoardNames
{
    private const int TileSize = 156, FogSize = 220, Corner = 16;

    /// <summary>Empty; outlaws, elites and the boss; something to repair, to salvage, to open.</summary>
    private static readonly SKColor[] Tints =
        [new(0xFF3A6EA8), new(0xFF6A2A30), new(0xFF8A1A3E), new(0xFF7A2A9A), new(0xFF3FA8D8), new(0xFF3FB87A), new(0xFFD8A23A)];

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        // By the type of the event on it.
        ["BoardTile"] = name => Recipes.Painted(TileSize, TileSize, canvas => Tile(canvas, Tints[name[0] % Tints.Length], name[0] > 0)),
        ["BoardFrame"] = _ => Recipes.Painted(TileSize, TileSize, canvas => Edge(canvas, SKColors.White, 3)),
        ["BoardFog"] = name => Recipes.Painted(FogSize, FogSize, canvas => Fog(canvas, name[0])),
    };

    private static SKPath Outline()
    {
        const float Near = 2, Far = TileSize - 2;
        using var path = new SKPathBuilder();
        path.AddPoly([new(Near + Corner, Near), new(Far, Near), new(Far, Far - Corner), new(Far - Corner, Far), new(Near, Far),
            new(Near, Near + Corner)]);
        return path.Detach();
    }

    private static void Tile(SKCanvas canvas, SKColor tint, bool isLit)
    {
        using var outline = Outline();
        using var light = SKShader.CreateRadialGradient(
            new(TileSize / 2, TileSize / 2), TileSize * 0.7f,
            [tint.Darker(isLit ? 0.35f : 0.62f).Fade(0.9f), tint.Darker(0.8f).Fade(0.9f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        canvas.DrawPath(outline, paint);
        Edge(canvas, tint.Lighter(isLit ? 0.25f : 0), 1.5f);
    }

    private static void Edge(SKCanvas canvas, SKColor colour, float width)
    {
        using var outline = Outline();
        using var paint = new SKPaint { IsAntialias = true, Color = colour, IsStroke = true, StrokeWidth = width };
        canvas.DrawPath(outline, paint);
    }

    /// <summary>Soft puffs that reach over the cell's edge, so that neighbours make one bank.</summary>
    private static void Fog(SKCanvas canvas, int seed)
    {
        const int Puffs = 7;
        const float Radius = 38, Step = (FogSize - (2 * Radius) - 20) / (Puffs - 1);
        for (var i = 0; i < Puffs * Puffs; i++)
        {
            var (x, y) = (i % Puffs, i / Puffs);
            var at = new SKPoint(
                Radius + (x * Step) + (20 * Noise.Cell(x, y, seed)), Radius + (y * Step) + (20 * Noise.Cell(y, x, seed + 50)));
            var colour = new SKColor(0xFF161A34).Mix(new(0xFF565C92), Noise.Cell(x / 2, y / 2, seed + 100) * Noise.Cell(x, y, seed + 150));
            using var puff = SKShader.CreateRadialGradient(at, Radius, [colour.Fade(0.85f), colour.Fade(0)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = puff };
            canvas.DrawCircle(at, Radius, paint);
        }
    }
}
