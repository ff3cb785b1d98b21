/*
 * Lays out a support talk from top to bottom as captions and speech bubbles. Show stores the lines
 * and passes their joined text to Renew; Set then walks the stored lines, carries a running height
 * y and returns the total height used.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <param name="Name">Who says it, with a colon; empty if that is clear.</param>
public sealed record TalkLine(bool IsOwn, string Name, string Text);

/// <summary>Sets a talk with the support like any other: bubbles under names, the player's own on the right.</summary>
public sealed class TalkLines : Typesetter
{
    private const float Widest = 0.78f, Across = 16, Down = 10, Gap = 14, NameHeight = 24;

    private IReadOnlyList<TalkLine> lines = [];

    public void Show(IReadOnlyList<TalkLine> talk)
    {
        lines = talk;
        Renew(string.Join('\n', talk.Select(line => line.Name + line.Text)));
    }

    /// <summary>
    /// In a room of 500 the text may be 390 - 32 = 358 wide. Text measured at 100.4 gets a width of
    /// 102 and a bubble of 134, which for the player's own line starts at 366 and so ends at 500.
    /// </summary>
    protected override float Set(float room)
    {
        var y = 0f;
        foreach (var (isOwn, name, text) in lines)
        {
            if (name.Length > 0)
            {
                var align = isOwn ? Align.Right : Align.Left;
                Write(name.TrimEnd(' ', ':', '：'), TextStyle.CaptionStrong, Colours.Muted, new(0, y), room, align: align);
                y += NameHeight;
            }

            using var measured = new TextBlock(MarkedText.Read(text), TextStyle.Body, new TextRoom((room * Widest) - (2 * Across)));
            // Rounding up and adding one leaves some slack, so that Write, wrapping again at this
            // width, does not break a line that fitted when measured.
            var (width, height) = (MathF.Ceiling(measured.Width) + 1, measured.Height + (2 * Down));
            var left = isOwn ? room - width - (2 * Across) : 0;
            Put(SKRect.Create(left, y, width + (2 * Across), height), (pen, box) => SpeechFace.Draw(pen.Canvas, box, isOwn));
            Write(text, TextStyle.Body, Colours.Text, new(left + Across, y + Down), width, wraps: true);
            y += height + Gap;
        }

        // The gap after the last bubble is taken off again; without lines that would give -14,
        // hence the floor of 0.
        return MathF.Max(0, y - Gap);
    }
}
