/*
 * Keeps an on/off state with its kind and text, and draws it as a switch, tick, radio or tab. A
 * click runs the handler set in OnCreate, which assigns On; code that assigns On takes the same
 * path. The setter stores the value, lets TurnOthersOff clear siblings of the same kind for radios
 * and tabs, and only then calls Changed.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

public enum ToggleKind
{
    /// <summary>An on/off switch.</summary>
    Switch,

    /// <summary>A check box.</summary>
    Tick,

    /// <summary>A radio button.</summary>
    Radio,

    /// <summary>A tab.</summary>
    Tab,
}

/// <summary>On or off; a click turns it. Those beside each other that are radios or tabs turn each other off.</summary>
public sealed class Toggle() : Control(ToggleFace.Size.Width, ToggleFace.Size.Height)
{
    private const float Gap = 12;

    private bool on;
    private string text = "";
    private ToggleKind kind;

    /// <summary>It was turned, by a click or by code.</summary>
    public Action<bool>? Changed { get; set; }

    public bool On
    {
        get => on;
        set
        {
            // An equal value does nothing, so Changed is not called for it, and a click on a lit
            // radio or tab ends here.
            if (on != value)
            {
                Set(ref on, value);
                if (on && IsOneOfGroup)
                {
                    // Comes before this toggle's own Changed, so the siblings have reported false
                    // by the time this one reports true.
                    TurnOthersOff();
                }

                Changed?.Invoke(value);
            }
        }
    }

    public ToggleKind Kind
    {
        get => kind;
        set => Set(ref kind, value);
    }

    /// <summary>On a tab, or beside the other kinds; a click on it counts.</summary>
    public string Text
    {
        get => text;
        set => Set(ref text, value);
    }

    /// <summary>
    /// Without text there is no gap: a text 100 wide takes Face.Width + 12 + 100, an empty one just
    /// Face.Width. A tab gives NaN, which is no width at all.
    /// </summary>
    public override Vector2 NaturalSize => kind switch
    {
        ToggleKind.Tab => new(float.NaN, TabFace.Height),
        _ => new(text.Length == 0 ? Face.Width : Face.Width + Gap + Write.Measure(text, TextStyle.Body), Face.Height),
    };

    protected override bool Yields => kind is not ToggleKind.Tab;

    private bool IsOneOfGroup => kind is ToggleKind.Radio or ToggleKind.Tab;

    private SKSize Face => kind is ToggleKind.Switch ? ToggleFace.Size : new(ChoiceFace.Size, ChoiceFace.Size);

    protected internal override void Draw(Pen pen)
    {
        var box = Box;
        var saves = pen.Tint(box, Colour);
        if (kind is ToggleKind.Tab)
        {
            TabFace.Draw(pen.Canvas, box, text, on, State);
        }
        else
        {
            var corner = new SKPoint(box.Left, MathF.Round(box.MidY - (Face.Height / 2)));
            DrawFace(pen.Canvas, corner);
            // The text starts at the same Face.Width + Gap that NaturalSize counts; change both
            // together.
            pen.Canvas.Text(text, box.Without(left: Face.Width + Gap), TextStyle.Body, Disabled ? Colours.Faint : Colours.Text);
        }

        pen.Untint(saves);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // A switch or tick flips. For a radio or tab the right side is true either way, so a click
        // can light it but not put it out.
        Click = _ => On = !on || IsOneOfGroup;
    }

    private void DrawFace(SKCanvas canvas, SKPoint corner)
    {
        switch (kind)
        {
            case ToggleKind.Switch:
                ToggleFace.Draw(canvas, corner, on, State);
                break;
            case ToggleKind.Tick:
                ChoiceFace.Tick(canvas, corner, on, State);
                break;
            default:
                ChoiceFace.Radio(canvas, corner, on, State);
                break;
        }
    }

    /// <summary>
    /// Needs a parent node. Only its direct children are looked at, and radios and tabs side by
    /// side form separate groups, since the kinds must be equal.
    /// </summary>
    private void TurnOthersOff()
    {
        var siblings = Node.Parent!.Children;
        for (var i = 0; i < siblings.Count; i++)
        {
            if (siblings[i] != Node && siblings[i].Get<Toggle>() is { } other && other.kind == kind)
            {
                // Goes through the property, so that a sibling that was on calls its Changed too.
                other.On = false;
            }
        }
    }
}
