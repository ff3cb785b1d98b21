using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>An animated frame around a control that the player should press; it forwards the tap. The tutorial takes precedence.</summary>
public sealed class ClickFrame : Component
{
    private const float FirstSize = 20;
    private const double ClosingSeconds = 1;
    private const double ShownSeconds = 8.8;

    [Child("clickFrame")] private readonly Sprite clickFrame = null!;

    /// <summary>It takes no tap itself: for a button that has a key, or neighbours close by.</summary>
    public bool OnlyPoints { get; set; }

    /// <summary>How much larger it is than its target.</summary>
    public float Edge { get; set; } = 30;

    protected override void OnStart()
    {
        if (Node.Parent!.Get<Widget>() is not { } target)
        {
            Node.Destroy();
            return;
        }

        Surround(target);
        if (!OnlyPoints)
        {
            var area = clickFrame.Node.GetOrAdd<TouchArea>();
            area.Click = Press;
            area.StandsFor = target.Node.Get<TouchArea>();
        }

        SoundAction.PlayUISound(SoundName.Tip);
        Node.Scale = new Vector2(FirstSize);
        Node.Alpha = 0;
        Node.ScaleTo(1, ClosingSeconds, Ease.QuartOut);
        Node.FadeTo(1, ClosingSeconds);
        Node.Destroy(ShownSeconds);
    }

    protected override void OnFrame()
    {
        // A button in a row becomes narrower when a neighbour appears.
        if (Node.Parent!.Get<Widget>() is { } target)
        {
            Surround(target);
        }

        // The frame begins many times as large as its target, and must not take taps that are meant for others.
        var reach = (clickFrame.Size - new Vector2(Edge)) / Node.Scale;
        clickFrame.Node.Get<TouchArea>()?.OwnBox = SKRect.Create(-reach.X / 2, -reach.Y / 2, reach.X, reach.Y);
        if (NewGuideWin.IsLeading)
        {
            Node.Destroy();
        }
    }

    private void Surround(Widget target)
    {
        var box = NamedThing.WithName(target.Node, target.Box);
        Node.Position = new(box.MidX, -box.MidY);
        clickFrame.Size = new(box.Width + Edge, box.Height + Edge);
    }

    private void Press(Node go)
    {
        var target = Node.Parent!;
        Node.Destroy();
        if (target.Get<TouchArea>() is { Disabled: false } area)
        {
            area.Click?.Invoke(target);
        }
    }
}
