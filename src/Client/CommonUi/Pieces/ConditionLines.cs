/*
 * Lays out a title, one row per condition and an optional closing text beneath each other on a
 * label. Mark stores the three on the label's component and calls Renew. Set reads those fields,
 * not the label's own text, and moves y down as it goes.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Sets conditions as a list, each as <see cref="Condition"/> looks.</summary>
public sealed class ConditionLines : Typesetter
{
    private const float Pitch = 40, SignSize = 24;

    private IReadOnlyList<(string Text, bool IsMet)> conditions = [];
    private string before = "", after = "";

    /// <summary>Sets the text of a dialog, which keeps its words and colours.</summary>
    public static void Mark(Label message, string title, IReadOnlyList<(string Text, bool IsMet)> conditions, string end = "")
    {
        var lines = message.Node.GetOrAdd<ConditionLines>();
        lines.before = title;
        lines.after = end;
        lines.conditions = conditions;
        lines.Renew(message.Text);
    }

    protected override float Set(float room)
    {
        var y = Write(before, TextStyle.Body, Colours.Muted, new(0, 0), room, wraps: true).Height + 8;
        foreach (var (text, isMet) in conditions)
        {
            var (sign, colour) = Condition.LookOf(isMet);
            // Centred in the row: (40 - 24) / 2 leaves 8 above and below.
            Put(SKRect.Create(0, y + ((Pitch - SignSize) / 2), SignSize, SignSize),
                (pen, box) => Motifs.DrawIcon(pen.Canvas, box, sign, colour));
            // Starts at x = 36, so the same 36 comes off the room.
            Write(text, TextStyle.BodyStrong, colour, new(SignSize + 12, y + 8), room - SignSize - 12);
            y += Pitch;
            Put(SKRect.Create(0, y, room, 1), (pen, box) => pen.Canvas.Fill(box, Colours.Line.Fade(0.5f)));
        }

        // The height used; a closing text adds its own and a gap of 12.
        return after.Length == 0 ? y : y + 12 + Write(after, TextStyle.Body, Colours.Text, new(0, y + 12), room, wraps: true).Height;
    }
}
