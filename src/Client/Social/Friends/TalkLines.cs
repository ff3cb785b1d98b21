using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Sets a talk with the support like any other: bubbles, the player's own on the right.</summary>
public sealed class TalkLines : Typesetter
{
    private const float Widest = 0.78f, Across = 16, Down = 10, Gap = 14, NameHeight = 24;

    private IReadOnlyList<(bool IsOwn, string Text)> lines = [];
    private string other = "";

    public void Show(IReadOnlyList<(bool IsOwn, string Text)> talk, string nameOfOther, string text)
    {
        lines = talk;
        other = nameOfOther.TrimEnd(' ', ':', '：');
        Label.Text = "";
        Label.Text = text;
    }

    protected override float Set(float room)
    {
        var y = 0f;
        foreach (var (isOwn, text) in lines)
        {
            if (!isOwn)
            {
                Write(other, TextStyle.CaptionStrong, Colours.Cyan, new(0, y), room);
                y += NameHeight;
            }

            using var measured = new TextBlock(MarkedText.Read(text), TextStyle.Body, new TextRoom((room * Widest) - (2 * Across)));
            var (width, height) = (MathF.Ceiling(measured.Width) + 1, measured.Height + (2 * Down));
            var left = isOwn ? room - width - (2 * Across) : 0;
            Put(SKRect.Create(left, y, width + (2 * Across), height), (pen, box) => SpeechFace.Draw(pen.Canvas, box, isOwn));
            Write(text, TextStyle.Body, Colours.Text, new(left + Across, y + Down), width, wraps: true);
            y += height + Gap;
        }

        return MathF.Max(0, y - Gap);
    }
}
