using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>Texts that bring their own name along, in a row of names and values.</summary>
public sealed partial class Label
{
    private const float NameGap = 16;

    private bool splits;
    private string? nameText;

    /// <summary>Of "Wanted: 12" the name stands muted at the left edge, and only the value where the label is aligned.</summary>
    public bool Splits
    {
        get => splits;
        set => Reshape(ref splits, value);
    }

    /// <summary>Where the name ends; the colons of a clock have no blank after them.</summary>
    private int Colon =>
        !splits || plain ? -1 : text.IndexOf('：') is >= 0 and var wide ? wide : text.IndexOf(": ", StringComparison.Ordinal);

    private string ValueText => Colon is >= 0 and var colon ? text[(colon + 1)..].TrimStart() : text;

    private void DrawName(Pen pen, TextBlock value)
    {
        if (splits && Colon >= 0)
        {
            nameText ??= MarkedText.Read(text[..Colon]).Text;
            pen.Canvas.Text(nameText, Box.Without(right: value.Width + NameGap), TextStyle.Body, Colours.Muted.Fade(pen.Opacity));
        }
    }
}
