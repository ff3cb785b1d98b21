using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A card that takes the whole screen. Its light opens, what was won comes out of it, and lines run out from its name.</summary>
public abstract class PrizeCard : BaseUI
{
    protected const double EntrySeconds = 0.8;

    /// <param name="from">Where the thing comes from, seen from its place.</param>
    /// <param name="size">How large it is there.</param>
    protected void Present(Label word, Node light, Node thing, Vector2 from, float size)
    {
        Node.Find<PrizeTitle>("titleBox")!.Frame(word, word.Node.Scale.X);
        light.Get<PrizeLight>()!.Open(EntrySeconds);
        var place = thing.Position;
        thing.Position = place + from;
        thing.Scale = new(size);
        thing.Alpha = 0;
        thing.FadeTo(1, EntrySeconds / 2);
        thing.ScaleTo(1, EntrySeconds, Ease.QuartOut);
        thing.MoveTo(place, EntrySeconds, Ease.QuartOut).Then(() => Arrived(thing));
    }

    protected virtual void Arrived(Node thing)
    {
    }
}
