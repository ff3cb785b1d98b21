/*
 * Lays out the stored record with one running height, y, that grows downwards from day to day and
 * is returned as the height used. The days keep the order in which Show received them.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Sets a record as rows under their days, the newest first.</summary>
public sealed class DatedLines : Typesetter
{
    private const float HeadHeight = 36, Above = 10;

    private IReadOnlyList<(DateTime Day, string[] Lines)> days = [];

    /// <param name="record">The days with their lines.</param>
    /// <param name="text">The same as one text.</param>
    public void Show(IReadOnlyList<(DateTime Day, string[] Lines)> record, string text)
    {
        // Stored before Renew, so that a layout it sets off finds the new days.
        days = record;
        Renew(text);
    }

    protected override float Set(float room)
    {
        var y = 0f;
        foreach (var (day, lines) in days)
        {
            Write($"{day:yyyy-MM-dd}", TextStyle.Label, Colours.Yellow, new(0, y + 4), room);
            Put(SKRect.Create(0, y + HeadHeight - 5, room, 1), (pen, box) => pen.Canvas.Fill(box, Colours.Line));
            y += HeadHeight;
            foreach (var line in lines)
            {
                y += Write(line, TextStyle.Body, Colours.Text, new(0, y + Above), room, wraps: true).Height + (2 * Above);
                Put(SKRect.Create(0, y, room, 1), (pen, box) => pen.Canvas.Fill(box, Colours.Line.Fade(0.4f)));
            }

            y += 12;
        }

        // Takes off the gap of 12 after the last day; without days this would be -12, so 0 is the
        // floor.
        return MathF.Max(0, y - 12);
    }
}
