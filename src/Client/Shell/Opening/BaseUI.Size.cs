using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Windows are made for the smallest screen, which they fill but for its margins. A screen that is higher for its width shows them
/// larger, all by the same factor, so that their texts stay alike.
/// </summary>
public abstract partial class BaseUI
{
    private const string Frame = "Window";
    private const float Widest = 1176, SideMargin = 12;

    /// <summary>Whole hundredths: a screen that is higher by a hair must not blur every text.</summary>
    private const float Step = 100;

    private bool? isFramed;

    /// <summary>Its frame stands in the middle of the screen, and no button beside it.</summary>
    private bool IsFramed => isFramed ??= LeavesMargins && Node.AllBelow<Widget>().Any(
        widget => widget is Dialog or Sprite { PictureName: Frame } && MathF.Abs(Node.FromWorld(widget.Node.WorldPosition).X) < 1);

    private float FullSize
    {
        get
        {
            var (across, down) = ((Stage.Size.X - (2 * SideMargin)) / Widest, 1 + ((Stage.Size.Y - Stage.LeastSize.Y) / Dialog.MostHeight));
            return IsFramed ? MathF.Max(1, MathF.Floor(MathF.Min(across, down) * Step) / Step) : 1;
        }
    }

    private void FitScreen()
    {
        Node.StopTweens();
        Node.Alpha = 1;
        Node.Scale = new Vector2(FullSize);
    }
}
