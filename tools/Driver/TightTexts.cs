using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Driver;

/// <summary>Finds texts that are written smaller or cut because their room is too narrow.</summary>
public static class TightTexts
{
    /// <summary>A text that is only this much smaller looks like its neighbours.</summary>
    private const float Unseen = 0.92f;

    /// <summary>What a button leaves free beside its sign and its text.</summary>
    private const float LeastMargin = 9;

    public static IEnumerable<string> Below(Node root) => root.AllBelow<Widget>().Select(Describe).OfType<string>();

    private static string? Describe(Widget widget) => widget switch
    {
        Label { Lines: > 0 } label when Lines(label) > label.Lines =>
            $"{Lines(label)} lines instead of {label.Lines}: {Name(label, label.Text)}",
        Label { Lines: > 0 } label => Words(label)
            .Select(word => Compare(label, word, Write.Measure(word, label.Style), label.Width)).FirstOrDefault(found => found is not null),
        Label { Fit: Fit.Shorten } label => Measure(label) > MathF.Ceiling(label.Width) ? $"cut: {Name(label, label.Text)}" : null,
        Label { Fit: Fit.Shrink } label => Compare(label, label.Text, Measure(label), label.Width),
        Button { Text.Length: > 0 } button => OfButton(button),
        _ => null,
    };

    /// <summary>What must not be broken: Chinese and Japanese go on in the next line anywhere.</summary>
    private static IEnumerable<string> Words(Label label) =>
        Read(label).Text.Split(' ', '\n').Where(word => word.All(letter => letter is < '\u3000' or > '\u9FFF'));

    private static int Lines(Label label)
    {
        using var block = new TextBlock(Read(label), label.Style, new TextRoom(label.Width));
        return (int)MathF.Round(block.Height / label.Style.LineHeight);
    }

    private static float Measure(Label label)
    {
        using var block = new TextBlock(Read(label), label.Style);
        return block.Width;
    }

    private static MarkedText Read(Label label) => label.Plain ? MarkedText.Plain(label.Text) : MarkedText.Read(label.Text);

    private static string? OfButton(Button button)
    {
        var (icon, room, style) = ButtonFace.Content(button.Box, button.Kind, button.Text, button.IconName.Length > 0);
        return Compare(button, button.Text, Write.Measure(button.Text, style), room.Width)
            ?? (icon.Width > 0 && icon.Left < button.Box.Left + LeastMargin ? $"touches the edges: {Name(button, button.Text)}" : null);
    }

    private static string? Compare(Widget widget, string text, float width, float room) =>
        room < width * Unseen ? $"{room / width:P0} of its width: {Name(widget, text)}" : null;

    private static string Name(Widget widget, string text) => $"\"{text}\" in {widget.Node}";
}
