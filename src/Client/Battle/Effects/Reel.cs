using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A film whose pictures are looked up once, for all who play it. Its time counts in fixed steps.</summary>
internal sealed class Reel(PictureStore store, Film film)
{
    /// <summary>From this width on the eye would see single frames, so each fades into the next.</summary>
    private const float Large = 220;

    private Picture[]? frames;

    /// <summary>How long it plays once.</summary>
    public int Steps { get; } = (int)MathF.Ceiling(film.Names.Count * Flight.StepsPerSecond / film.PerSecond);

    public bool Glows => film.Glows;

    public bool Loops => film.Loops;

    public float Width => Frames[0].Width;

    private Picture[] Frames => frames ??= [.. film.Names.Select(store.Get)];

    public void Prepare() => store.Prepare(film);

    public Picture At(int age) => Frames[(int)Place(age) % Frames.Length];

    public void Draw(in Painter painter, int age, Vector2 middle, float turn, float width, float alpha)
    {
        var place = Place(age);
        var (frame, next) = ((int)place, place - (int)place);
        if (width < Large || !film.Glows || Frames.Length == 1 || painter.IsPlain)
        {
            painter.Put(Frames[frame % Frames.Length], middle, turn, width, SKColors.White.Fade(alpha));
            return;
        }

        painter.Put(Frames[frame % Frames.Length], middle, turn, width, SKColors.White.Fade(alpha * (1 - next)));
        if (film.Loops || (frame + 1) % Frames.Length > 0)
        {
            painter.Put(Frames[(frame + 1) % Frames.Length], middle, turn, width, SKColors.White.Fade(alpha * next));
        }
    }

    private float Place(int age) => age * film.PerSecond / Flight.StepsPerSecond;
}
