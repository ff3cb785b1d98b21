/*
 * Drives buttons, toggles and a slider through the stage's input and checks what their listeners
 * hear and how they look. Each control is put on its own node at the middle of the stage, so a
 * click at Vector2.Zero hits it. Time passes only through stage.Advance, which the scale animation
 * needs before its result can be read.
 */
using System.Numerics;
using Xunit;

namespace Voidrim.Engine.Tests;

public class ControlTests
{
    private readonly Stage stage = new();

    [Fact]
    public void A_button_tells_its_latest_listener_and_the_stage_unless_it_is_disabled()
    {
        var button = Add<Button>();
        var told = new List<string>();
        stage.Input.Clicked = node => told.Add(node.Name);
        button.Click = _ => told.Add("old");
        // Click holds one listener: assigning it again replaces "old", which therefore never
        // appears in the list.
        button.Click = _ => told.Add("new");
        Click(Vector2.Zero);
        Assert.Equal(["new", "Button"], told);

        button.Disabled = true;
        Click(Vector2.Zero);
        button.Disabled = false;
        // Grey is only a look: this click still reaches both the listener and the stage, while the
        // one on the disabled button reached neither.
        button.Grey = true;
        Click(Vector2.Zero);
        Assert.Equal(["new", "Button", "new", "Button"], told);
    }

    [Fact]
    public void Who_was_told_of_a_press_is_told_of_its_end()
    {
        var button = Add<Button>();
        var told = new List<bool>();
        button.Press = (_, pressed) =>
        {
            told.Add(pressed);
            // Disabling the button in the middle of a press must not swallow the release. The
            // second click then adds nothing, which leaves exactly one true and one false.
            button.Disabled = true;
        };
        Click(Vector2.Zero);
        Click(Vector2.Zero);
        Assert.Equal([true, false], told);
    }

    [Fact]
    public void Under_the_finger_a_button_shrinks_and_comes_back_to_the_scale_that_the_game_gave()
    {
        var button = Add<Button>();
        button.Node.Scale = new(2);
        stage.Input.PointerDown(0, Vector2.Zero);
        stage.Advance(0.1);
        // Pressed, the button is drawn at 0.96 of the given scale: 2 × 0.96 = 1.92. Node.Scale
        // itself must stay 2, or the way back would lose the game's value.
        Assert.Equal(1.92f, button.Node.World.M11, 3);

        stage.Input.PointerUp(0, Vector2.Zero);
        stage.Advance(0.2);
        Assert.Equal((2, 2), (button.Node.World.M11, button.Node.Scale.X));
    }

    [Fact]
    public void Radios_and_tabs_turn_each_other_off()
    {
        var toggles = new[] { ToggleKind.Tab, ToggleKind.Tab, ToggleKind.Tick }.Select(kind =>
        {
            var toggle = Add<Toggle>();
            toggle.Kind = kind;
            toggle.On = true;
            // ToList below makes the toggles once; a lazy sequence would create new ones at each
            // reading. Switching on the second tab turns off the first, while the tick stands
            // apart.
            return toggle;
        }).ToList();
        Assert.Equal([false, true, true], toggles.Select(toggle => toggle.On));

        toggles[0].Click!(toggles[0].Node);
        // A second click on a tab that is on leaves it on, whereas one click on the tick turns it
        // off.
        toggles[0].Click!(toggles[0].Node);
        toggles[2].Click!(toggles[2].Node);
        Assert.Equal([true, false, false], toggles.Select(toggle => toggle.On));
    }

    [Fact]
    public void A_slider_follows_the_finger_beyond_its_ends()
    {
        var slider = Add<Slider>();
        slider.Size = new(224, 40);
        var values = new List<float>();
        slider.Changed = values.Add;
        stage.Input.PointerDown(0, new(2, 0));
        stage.Input.PointerMoved(0, new(41, 0));
        stage.Input.PointerMoved(0, new(500, 0));
        // The release reports a value too, and places past either end are held to 1 and 0.
        // Rounding hides small offsets, such as pressing at 2 instead of 0.
        stage.Input.PointerUp(0, new(-500, 0));
        Assert.Equal([0.5f, 0.7f, 1, 0], values.Select(value => MathF.Round(value, 1)));
    }

    private T Add<T>()
        where T : Component, new() => new Node(typeof(T).Name, stage.Root).Add<T>();

    private void Click(Vector2 point)
    {
        stage.Input.PointerDown(0, point);
        stage.Input.PointerUp(0, point);
        stage.Advance(0.01);
    }
}
