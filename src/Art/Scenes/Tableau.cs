using SkiaSharp;
using Voidrim.Art.Scenes;

namespace Voidrim.Art;

/// <summary>What a tableau tells of.</summary>
public enum SceneKind
{
    Fleet,
    Battle,
    Station,
    Gate,
    Harvest,
    Home,
    Treasure,
    Captain,
    Pirates,
    Storm,
    Duel,
    Voyage,
}

/// <summary>Wide pictures for chapters, tasks and offers: a place in space, something in front of it, and a shade for text below.</summary>
public static class Tableau
{
    /// <param name="kind">What is shown.</param>
    /// <param name="seed">Changes place, light and actors.</param>
    /// <param name="width">Width of the picture.</param>
    /// <param name="height">Height of the picture.</param>
    public static SKImage Draw(SceneKind kind, int seed, int width, int height)
    {
        var rng = new Rng(nameof(Tableau) + kind, seed);
        var mood = (BackdropMood)rng.Below(4);
        using var sky = Backdrop.Base(mood, seed, width, height);
        return Picture.Draw(width, height, canvas =>
        {
            canvas.Place(sky, 0, 0);
            var stage = new Stage(canvas, rng, width, height);
            Actors.Play(kind, stage);
            stage.Shade();
        });
    }
}
