using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A layer of the battle that draws many things at once, each kind in one go.</summary>
public abstract class FieldLayer : Widget
{
    public override SKRect Box => SKRect.Create(-1e6f, -1e6f, 2e6f, 2e6f);

    protected Battle Battle { get; private set; } = null!;

    internal void Show(Battle battle) => Battle = battle;
}

/// <summary>Over the ships: what they fire, and what it does.</summary>
public sealed class EffectLayer : FieldLayer
{
    /// <summary>How strong an aura is drawn over its ship, and below it.</summary>
    internal const float AuraOver = 0.15f, AuraBelow = 0.4f;

    protected override void Draw(Pen pen)
    {
        var (painter, cache) = (new Painter(pen, Node), Battle.Cache);
        cache.Prepare();
        Battle.Sparks.Draw(painter, Stage.Pictures, isLight: false);
        DrawMovies(painter, isLight: false);
        foreach (var missile in cache.missileList.Active)
        {
            missile.Draw(painter);
        }

        pen.AddsLight = true;
        foreach (var beam in cache.laserMovieList.Active)
        {
            beam.Draw(painter);
        }

        foreach (var laser in cache.laserList.Active)
        {
            laser.DrawBody(painter);
        }

        foreach (var laser in cache.laserList.Active)
        {
            laser.DrawEnds(painter);
        }

        foreach (var bullet in cache.bulletList.Active)
        {
            bullet.Draw(painter);
        }

        DrawMovies(painter, isLight: true);
        Battle.Sparks.Draw(painter, Stage.Pictures, isLight: true);
    }

    private void DrawMovies(in Painter painter, bool isLight)
    {
        foreach (var movie in Battle.Cache.movieList.Active)
        {
            if (movie.Glows == isLight)
            {
                movie.Draw(painter, movie.IsAura ? AuraOver : 1);
            }
        }
    }
}
