using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Sets a record as rows under their days, the newest first.</summary>
public sealed class DatedLines : Typesetter
{
    private const float HeadHeight = 36, TimeRoom = 72, Above = 10;

    private IReadOnlyList<(DateTime Time, string Text)> lines = [];

    public void Show(IReadOnlyList<(DateTime Time, string Text)> record, string text)
    {
        lines = record;
        Label.Text = "";
        Label.Text = text;
    }

    protected override float Set(float room)
    {
        var y = 0f;
        foreach (var day in lines.GroupBy(line => line.Time.Date))
        {
            Write(TimeInWords.DayOf(day.Key), TextStyle.Label, Colours.Cyan, new(0, y + 4), room);
            Put(SKRect.Create(0, y + HeadHeight - 5, room, 1), (pen, box) => pen.Canvas.Fill(box, Colours.Line));
            y += HeadHeight;
            foreach (var (time, text) in day)
            {
                Write($"{time:HH:mm}", TextStyle.Body, Colours.Muted, new(0, y + Above), TimeRoom);
                y += Write(text, TextStyle.Body, Colours.Text, new(TimeRoom, y + Above), room - TimeRoom, wraps: true).Height + (2 * Above);
                Put(SKRect.Create(0, y, room, 1), (pen, box) => pen.Canvas.Fill(box, Colours.Line.Fade(0.4f)));
            }

            y += 12;
        }

        return MathF.Max(0, y - 12);
    }
}
