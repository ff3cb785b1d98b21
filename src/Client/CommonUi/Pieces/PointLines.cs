using Material.Icons;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Sets each line of a text as a point: help and rules are skimmed more often than read. A single line stays one.</summary>
public sealed class PointLines : Typesetter
{
    private const float Indent = 24, SignSize = 12, Gap = 12;

    protected override float Set(float room)
    {
        var lines = Label.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var indent = lines.Length > 1 ? Indent : 0;
        var y = 0f;
        foreach (var line in lines)
        {
            if (indent > 0)
            {
                Put(SKRect.Create(0, y + ((Label.Style.LineHeight - SignSize) / 2), SignSize, SignSize),
                    (pen, box) => Motifs.DrawIcon(pen.Canvas, box, MaterialIconKind.Rhombus, Colours.Muted));
            }

            y += Write(line, Label.Style, Colours.Text, new(indent, y), room - indent, wraps: true).Height + Gap;
        }

        return MathF.Max(0, y - Gap);
    }
}
