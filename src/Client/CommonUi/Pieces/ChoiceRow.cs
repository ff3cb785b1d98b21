using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// A switch, a tick or one of many, together with its words: a click anywhere on the row counts. Like every button it has its state
/// in the name of its picture, which is off if that ends in 0.
/// </summary>
public sealed class ChoiceRow : Button
{
    private const float Gap = 12;

    public ToggleKind Look { get; set; }

    private bool IsOn => !PictureName.EndsWith('0');

    protected override bool Yields => false;

    protected override void Draw(Pen pen)
    {
        var dye = pen.Tint(Box, Colour);
        var words = Look switch
        {
            ToggleKind.Switch => DrawSwitch(pen.Canvas, Box),
            ToggleKind.Tick => DrawTick(pen.Canvas, Box),
            _ => DrawChoice(pen.Canvas, Box),
        };
        pen.Canvas.Text(Text, words, TextStyle.Body, State is WidgetState.Disabled ? Colours.Faint : Colours.Text);
        pen.Untint(dye);
    }

    private SKRect DrawSwitch(SKCanvas canvas, SKRect box)
    {
        var size = ToggleFace.Size;
        RowFace.Draw(canvas, box, RowState.Normal, State);
        ToggleFace.Draw(canvas, box.Without(right: 16).FromRight(size.Width).Middle(size.Width, size.Height).Location, IsOn, State);
        return box.Without(left: 20, right: size.Width + 16 + Gap);
    }

    private SKRect DrawTick(SKCanvas canvas, SKRect box)
    {
        ChoiceFace.Tick(canvas, box.FromLeft(ChoiceFace.Size).Middle(ChoiceFace.Size, ChoiceFace.Size).Location, IsOn, State);
        return box.Without(left: ChoiceFace.Size + Gap);
    }

    private SKRect DrawChoice(SKCanvas canvas, SKRect box)
    {
        RowFace.Draw(canvas, box, IsOn ? RowState.Chosen : RowState.Normal, State);
        ChoiceFace.Radio(
            canvas, box.Without(right: 16).FromRight(ChoiceFace.Size).Middle(ChoiceFace.Size, ChoiceFace.Size).Location, IsOn, State);
        return box.Without(left: 20, right: ChoiceFace.Size + 16 + Gap);
    }
}
