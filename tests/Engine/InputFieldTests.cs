/*
 * Types into an input field through the stage's input and checks the text that results, from
 * editing keys and limits to input methods and whole forms. The constructor makes one field and
 * gives it the focus, since typed text and keys go to the focused one. That field takes part in
 * every test, also in the form, where it is one of those that must be filled.
 */
using Voidrim.Engine.Skin;
using Xunit;

namespace Voidrim.Engine.Tests;

public class InputFieldTests
{
    private readonly Stage stage = new();
    private readonly InputField field;

    public InputFieldTests()
    {
        field = new Node("field", stage.Root).Add<InputField>();
        field.Width = 200;
        field.TakeFocus();
    }

    /// <summary>Words are typed; in brackets stand keys, with ^ for command and + for shift.</summary>
    [Theory]
    [InlineData("Max [Left] [Left] i", "Miax")]
    [InlineData("Max [+Left] [+Left] [^C] [End] [^V]", "Maxax")]
    [InlineData("Max [^A] [^X] Tim [^V]", "TimMax")]
    [InlineData("one_two_three [^Left] [^Backspace] 2", "one_2three")]
    [InlineData("Max [Home] [Delete] [^Z] [^Z]", "")]
    [InlineData("ae\u0301👩‍🚀 [Left] [Backspace]", "a👩‍🚀")]
    [InlineData("Max [Home] [Up] [Backspace] [Down] [Delete]", "Max")]
    public void Editing(string keys, string text)
    {
        // Spaces only separate the steps and are never typed. In "Max [Left] [Left] i" the caret
        // goes back from 3 to 1, so the i lands behind the M: "Miax".
        foreach (var part in keys.Split(' '))
        {
            if (!part.StartsWith('['))
            {
                stage.Input.TextTyped(part);
                continue;
            }

            // The character behind the bracket chooses the modifier, and trimming leaves the name
            // of the key: "[^Left]" is Left with Command. In "one_two_three" that jumps to before
            // "three", and "[^Backspace]" then removes "two_".
            stage.Input.Modifiers = part[1] switch { '^' => KeyModifiers.Command, '+' => KeyModifiers.Shift, _ => KeyModifiers.None };
            var key = Enum.Parse<Key>(part.Trim('[', ']', '^', '+'));
            stage.Input.KeyDown(key);
            stage.Input.KeyUp(key);
        }

        Assert.Equal(text, field.Text);
    }

    [Theory]
    [InlineData(4, 0, "", "星の海x!", "星の海x")]
    [InlineData(5, 0, "", "🚀🚀🚀", "🚀🚀")]
    [InlineData(0, 7, "", "星の海x", "星の")]
    [InlineData(0, 0, "0-9a-c-", "-12 xcb\n", "-12cb")]
    [InlineData(0, 0, "", "two\r\nlines\t", "two lines")]
    public void Only_what_is_allowed_can_be_written(int length, int bytes, string allowed, string typed, string text)
    {
        // Zero sets no limit. Length counts UTF-16 units, two for a rocket, so a limit of 5 keeps
        // two rockets and never half of one.
        field.MaxLength = length;
        // Bytes are those of UTF-8, three for each of these signs: 7 has room for two of them. The
        // x behind the third would still fit, but the text ends at the first that does not.
        field.MaxBytes = bytes;
        // Pairs like 0-9 are ranges, and the hyphen at the end stands for itself.
        field.Allowed = allowed;
        stage.Input.TextTyped(typed);
        Assert.Equal(text, field.Text);
    }

    [Fact]
    public void A_form_lights_its_button_once_all_fields_that_are_seen_are_filled()
    {
        InputField NewField(string name) => new Node(name, stage.Root).Add<InputField>();
        var (answer, other) = (new Node("answer", stage.Root).Add<Button>(), new Node("other", stage.Root).Add<Button>());
        answer.Kind = ButtonKind.Main;
        var (second, chat) = (NewField("second"), NewField("chat"));
        // A field with its own send button is no part of the form: chat stays empty to the end,
        // and the main button lights up all the same.
        chat.SendBy(new Node("send", stage.Root).Add<Button>(), () => { });
        NewField("note").MayBeEmpty = true;
        stage.Advance(Clock.Step);
        Assert.True(answer.Grey);
        field.Text = "Max";
        Assert.True(answer.Grey);
        second.Text = "123456";
        Assert.False(answer.Grey);
        // A blank does not count as filled. The button turns only grey, not disabled, and the
        // ordinary button is left alone.
        second.Text = " ";
        Assert.Equal((true, false), (answer.Grey, answer.Disabled || other.Grey));
        // A hidden field is not waited for, so the answer is lit again although its text is still
        // blank.
        second.Node.Active = false;
        Assert.False(answer.Grey);
    }

    [Fact]
    public void The_listener_may_set_the_text_again()
    {
        var calls = 0;
        field.Changed = () =>
        {
            calls++;
            // Sets the text from inside its own notification, which must not call the listener
            // again: "a b c d" becomes "ab" with one call.
            field.Text = string.Concat(field.Text.Replace(" ", "").Take(2));
        };
        stage.Input.TextTyped("a b c d");
        Assert.Equal((1, "ab"), (calls, field.Text));

        stage.Input.TextTyped("x");
        // After the x is cut off, the caret has to stand at the end of "ab", so that Backspace
        // takes the b.
        stage.Input.KeyDown(Key.Backspace);
        Assert.Equal("a", field.Text);
    }

    [Fact]
    public void Unfinished_text_of_an_input_method_belongs_to_the_text_only_when_it_is_done()
    {
        stage.Input.TextTyped("ab");
        stage.Input.KeyDown(Key.Left);
        var before = ((ITextTarget)field).Caret.Foot.X;
        // The unfinished word is shown at the caret and pushes it on, but Text does not hold it
        // yet.
        stage.Input.TextEdited("xing", 4);
        Assert.Equal("ab", field.Text);
        Assert.True(((ITextTarget)field).Caret.Foot.X > before + 20);

        // An empty edit ends the unfinished word. What is typed next goes where the caret stood,
        // between a and b.
        stage.Input.TextEdited("", 0);
        stage.Input.TextTyped("星");
        Assert.Equal("a星b", field.Text);
    }

    [Fact]
    public void Return_submits_one_line_and_adds_to_several_and_tab_goes_on()
    {
        var submitted = 0;
        field.Submitted = () => submitted++;
        stage.Input.KeyDown(Key.Return);
        field.HasLines = true;
        stage.Input.KeyDown(Key.Return);
        // The first Return submits and writes nothing; with HasLines it writes a line break and
        // does not submit.
        Assert.Equal((1, "\n"), (submitted, field.Text));

        var next = new Node("next", stage.Root).Add<InputField>();
        stage.Input.KeyDown(Key.Tab);
        Assert.True(next.HasFocus);
    }
}
