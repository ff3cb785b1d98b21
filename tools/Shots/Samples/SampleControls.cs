/*
 * Holds five controls pressed, hovers over a button and focuses an input field once the component
 * starts.
 */
using Voidrim.Engine;

namespace Voidrim.Shots.Samples;

/// <summary>Touches some of the controls, so that all their states are seen.</summary>
public sealed class SampleControls : Component
{
    [Child("hovered")] private readonly Button hovered = null!;
    [Child("focused")] private readonly InputField focused = null!;
    [Child("pressed{1..5}")] private readonly Control[] pressed = null!;

    protected override void OnStart()
    {
        for (var i = 0; i < pressed.Length; i++)
        {
            // Each control gets a pointer of its own, 1 to 5, so all stay pressed together;
            // pointer 0 is left for hovering.
            Stage.Input.PointerDown(i + 1, Middle(pressed[i]));
        }

        Stage.Input.PointerMoved(0, Middle(hovered));
        focused.TakeFocus();
    }

    private static System.Numerics.Vector2 Middle(Control control) => control.Node.ToWorld(new(control.Box.MidX, -control.Box.MidY));
}
