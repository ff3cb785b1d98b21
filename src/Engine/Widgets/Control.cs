using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>A widget that can be touched and shows it.</summary>
public abstract class Control(float width, float height) : Widget(width, height)
{
    private const float PressedSize = 0.96f;
    private const double PressSeconds = 0.06;
    private const double ReleaseSeconds = 0.12;

    private bool grey;
    private float squeeze = 1;
    private float squeezeGoal = 1;

    /// <summary>What a click does. There is only one: setting it replaces the last. Other code may call it too.</summary>
    public Action<Node>? Click
    {
        get => Area.Click;
        set => Area.Click = value;
    }

    /// <summary>Pressed (true) and let go (false).</summary>
    public Action<Node, bool>? Press
    {
        get => Area.Press;
        set => Area.Press = value;
    }

    /// <summary>Its name, shown while the mouse rests on it. A button that is only a symbol needs one.</summary>
    public string Tip
    {
        get => Area.Tip;
        set => Area.Tip = value;
    }

    /// <summary>A key that presses it, for the window that it is in.</summary>
    public Key? Shortcut
    {
        get => Area.Shortcut;
        set => Area.Shortcut = value;
    }

    /// <summary>Looks disabled and takes no click.</summary>
    public bool Disabled
    {
        get => Area.Disabled;
        set
        {
            if (Area.Disabled != value)
            {
                Area.Disabled = value;
                Node.Redraw();
            }
        }
    }

    /// <summary>Looks disabled but can be clicked, so that the handler can tell the player why.</summary>
    public bool Grey
    {
        get => grey;
        set => Set(ref grey, value);
    }

    protected TouchArea Area { get; private set; } = null!;

    protected WidgetState State => this switch
    {
        _ when grey || Disabled => WidgetState.Disabled,
        { Area.IsPressed: true } => WidgetState.Pressed,
        { Area.IsHovered: true } => WidgetState.Hover,
        _ => WidgetState.Normal,
    };

    /// <summary>Whether it shrinks a little under the finger.</summary>
    protected virtual bool Yields => true;

    protected override void OnCreate()
    {
        Area = Node.GetOrAdd<TouchArea>();
        Area.Touched = OnTouched;
    }

    /// <summary>A pointer has come, gone, pressed or let go.</summary>
    protected virtual void OnTouched()
    {
        Node.Redraw();
        var end = Area.IsPressed && !Disabled && Yields ? PressedSize : 1;
        if (end != squeezeGoal)
        {
            squeezeGoal = end;
            var (start, box) = (squeeze, Box);
            Node.Tween(Change.Press, end < 1 ? PressSeconds : ReleaseSeconds, Ease.QuadOut, t =>
            {
                squeeze = start + ((end - start) * t);
                Node.Squeeze(squeeze, new(box.MidX, -box.MidY));
            });
        }
    }
}
