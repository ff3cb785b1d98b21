/*
 * Builds windows from small layouts given as text and checks how they follow their content, the
 * size of the screen and the mouse. Create defines the layout under one fixed name and puts it on
 * the stage; Run then lets frames pass, after which changed texts and hidden nodes have their
 * effect on the sizes. Heights and positions are worked out by hand from the numbers in the
 * layouts. The vertical axis points up, with the middle of the screen at zero.
 */
using System.Numerics;
using Xunit;

namespace Voidrim.Engine.Tests;

/// <summary>Layouts that follow their content and the screen, and what answers a mouse.</summary>
public class HandsTests
{
    /// <summary>
    /// This assembly is handed to the layouts because it holds OneLine, which one of them names in
    /// its "with".
    /// </summary>
    private readonly Stage stage = new(layouts: new(typeof(HandsTests).Assembly));

    [Fact]
    public void A_dialog_is_as_high_as_what_it_shows_until_its_text_must_scroll()
    {
        var window = Create("""
            <Box>
              <Dialog width="400">
                <Column padding="20" gap="10">
                  <ScrollView name="box/view"><Label name="infoLab" fit="Wrap" text="One"/></ScrollView>
                  <Sprite name="noteImg" height="30"/>
                  <Button name="okBt"/>
                </Column>
              </Dialog>
            </Box>
            """);
        var (dialog, label) = (window.GetBelow<Dialog>()!, window.Find<Label>("box/view/infoLab")!);
        // Twice the padding of 20, one line of 24, the picture of 30, the button of 52 and two
        // gaps of 10 make 166.
        Assert.Equal(40 + 24 + 10 + 30 + 10 + 52, dialog.Height);

        window.Find("noteImg")!.Active = false;
        label.Text = "One\ntwo";
        Run(Clock.Step);
        // The hidden picture takes one gap with it, and the text now has two lines: 40 + 48 + 10 +
        // 52 = 150.
        Assert.Equal(40 + 48 + 10 + 52, dialog.Height);

        label.Text = string.Join(' ', Enumerable.Repeat("word", 1000));
        Run(Clock.Step);
        Assert.Equal(Dialog.MostHeight, dialog.Height);
        // At the greatest height only the scrolling view gives way: it gets what padding, gap and
        // button leave.
        Assert.Equal(Dialog.MostHeight - 40 - 10 - 52, window.Find<ScrollView>("box/view")!.Height);
        // The dialog is centred, so its lower edge lies half its height below zero. From there it
        // is 20 of padding and half of the button's 52 up to the button's middle.
        Assert.Equal(20 + 26 - (Dialog.MostHeight / 2), window.Find("okBt")!.WorldPosition.Y);
    }

    [Fact]
    public void A_dialog_is_as_high_as_a_text_of_its_layout_that_sets_itself()
    {
        var window = Create("""
            <Box><Dialog width="400"><Column><Label text="One\n\ntwo" fit="Wrap" with="OneLine"/></Column></Dialog></Box>
            """);
        Run(Clock.Step);

        // The text has three lines, but the typesetter answers 20, and its answer is what counts.
        Assert.Equal(OneLine.Height, window.GetBelow<Dialog>()!.Height);
    }

    [Fact]
    public void Another_screen_changes_the_sizes_of_the_layout_but_not_those_that_the_game_has_set()
    {
        var window = Create("""<Box><Sprite name="sky"/><Sprite name="logo"/></Box>""");
        // A size set by code outlasts the resize, while the sky, which has none, follows the
        // screen.
        window.Find<Sprite>("logo")!.Size = new(300, 100);

        stage.Resize(2000, 750);

        Assert.Equal(new(2000, 750), window.Find<Sprite>("sky")!.Size);
        Assert.Equal(new(300, 100), window.Find<Sprite>("logo")!.Size);
    }

    [Fact]
    public void The_bar_of_a_list_is_dragged_and_takes_the_list_to_its_end()
    {
        var view = Create("""<Box><ScrollView name="view" size="200"><Sprite height="1000"/></ScrollView></Box>""").Find("view")!;
        Run(Clock.Step);

        // The view reaches to 100 on each side, so 110 is on the bar beside it. Pressing there
        // alone must not move the list.
        stage.Input.PointerDown(0, new(110, 90));
        Assert.Equal(0, view.Y);
        stage.Input.PointerMoved(0, new(140, 10));
        // The finger went down by 80, and the content of 1000 is five times the view's 200: 80 × 5
        // = 400. The sideways drift to 140 does not count.
        Assert.Equal(400, view.Y);
        stage.Input.PointerUp(0, new(140, -300));
        Run(1);
        // However far the finger goes, the list stops at 1000 − 200 = 800.
        Assert.Equal(800, view.Y);
    }

    [Fact]
    public void A_row_that_is_too_long_has_its_bar_below()
    {
        var view = Create("""<Box><ScrollView name="view" way="Across" size="200"><Sprite width="1000" height="200"/></ScrollView></Box>""")
            .Find("view")!;
        Run(Clock.Step);

        stage.Input.PointerDown(0, new(-90, -105));
        stage.Input.PointerMoved(0, new(-10, -140));
        // The same sum as for the upright list, but negative, since the row moves left as the bar
        // moves right.
        Assert.Equal(-400, view.X);
        stage.Input.PointerUp(0, new(300, -140));
        Run(1);
        Assert.Equal(-800, view.X);
    }

    [Fact]
    public void A_resting_mouse_is_told_the_name_of_a_button_on_the_screen_until_the_button_goes()
    {
        var button = Create("""<Box><Button name="bt" size="48" top="0" right="0" tip="A rather long name"/></Box>""").Find<Button>("bt")!;
        button.Click = _ => { };

        stage.Input.PointerMoved(0, button.Node.WorldPosition);
        Assert.Equal(Cursor.Hand, stage.Input.Cursor);
        Run(0.5);
        var tip = stage.Root.GetBelow<Tooltip>()!;
        Assert.Equal("A rather long name", tip.Text);
        // The button sits in the corner and is 48 high, so the tip's upper right corner must stay
        // inside the right edge and below the button.
        Assert.True(Vector2.LessThanAll(tip.Node.Position + (tip.Size / 2), (stage.Size / 2) - new Vector2(0, 48)));

        // Tip and hand must go without any movement of the mouse.
        button.Node.Active = false;
        Run(0.2);
        Assert.False(tip.IsShown);
        Assert.Equal(Cursor.Arrow, stage.Input.Cursor);

        // Nobody has asked for the name of what comes to lie under the mouse.
        button.Node.Active = true;
        Run(1);
        Assert.Equal((false, Cursor.Hand), (tip.IsShown, stage.Input.Cursor));
        // One unit of movement is enough to ask for the name again.
        stage.Input.PointerMoved(0, button.Node.WorldPosition + Vector2.One);
        Run(0.5);
        Assert.True(tip.IsShown);
    }

    private Node Create(string xml)
    {
        stage.Layouts.Define("Win", xml);
        return stage.Layouts.Create("Win", stage.Root)!;
    }

    private void Run(double seconds)
    {
        // A time of one Clock.Step gives exactly one frame.
        for (var time = 0.0; time < seconds; time += Clock.Step)
        {
            stage.Advance(Clock.Step);
        }
    }

    private sealed class OneLine : Typesetter
    {
        public const float Height = 20;

        protected override float Set(float room) => Height;
    }
}
