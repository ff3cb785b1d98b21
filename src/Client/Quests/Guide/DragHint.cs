using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A hand that shows how a fleet is sent: it rests on the fleet, and draws a way to the target.</summary>
public sealed class DragHint : Component
{
    private const float Seconds = 2.6f, Held = 0.3f, Arrived = 0.8f;

    /// <summary>From the fingertip to the middle of the picture.</summary>
    private static readonly Vector2 Wrist = new(4, -26);

    private Sprite road = null!;
    private Sprite ring = null!;
    private Sprite hand = null!;

    /// <summary>Where the way ends, on the screen.</summary>
    public Vector2 Goal => ring.Node.WorldPosition;

    public void Show(Vector2 from, Vector2 to)
    {
        var time = (float)(Stage.Clock.Now / Seconds % 1);
        var finger = Vector2.Lerp(from, to, Ease.SineInOut(Math.Clamp((time - Held) / (Arrived - Held), 0, 1)));
        road.Span(from, finger);
        ring.Node.Position = to;
        hand.Node.Position = finger + Wrist;

        // The player's own line takes its place.
        road.Node.Active = hand.Node.Active = Stage.Input.Pointers.Count == 0;
    }

    protected override void OnCreate()
    {
        road = Add("GuideRoad", 18);
        ring = Add("BattleChatCircle", 130);
        hand = Add("Icon:HandPointingUp", 60);
        road.IsTiled = true;
    }

    private Sprite Add(string picture, float size)
    {
        var sprite = new Node(picture, Node).Add<Sprite>();
        sprite.PictureName = picture;
        sprite.Size = new(size);
        return sprite;
    }
}
