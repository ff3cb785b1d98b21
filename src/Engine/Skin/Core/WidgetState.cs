/*
 * Names the conditions a widget can be in; ButtonFace paints a separate surface for each.
 */
namespace Voidrim.Engine.Skin;

public enum WidgetState
{
    Normal,
    Hover,
    Pressed,
    Disabled,
}
