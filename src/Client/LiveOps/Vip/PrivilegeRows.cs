using System.Text.RegularExpressions;
using Material.Icons;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Sets the numbered privileges of a VIP level in two columns, and marks what the level below does not have.</summary>
public sealed partial class PrivilegeRows : Typesetter
{
    private const float Pitch = 46, Gutter = 28, NumberRoom = 26, SignSize = 22, ValueRoom = 60;

    /// <summary>A long name takes two lines, as all are to be of one size.</summary>
    private static readonly TextStyle Name = TextStyle.Body with { LineHeight = 20 };

    /// <summary>For levels that the player has not reached.</summary>
    private static readonly SKColor Ahead = new(0xFF7991A3);

    private static readonly MaterialIconKind[] Signs =
    [
        MaterialIconKind.StarFourPoints, MaterialIconKind.HammerWrench, MaterialIconKind.Pickaxe, MaterialIconKind.Wrench,
        MaterialIconKind.TimerCheckOutline, MaterialIconKind.Speedometer, MaterialIconKind.CartPlus, MaterialIconKind.SwordCross,
        MaterialIconKind.BookOpenVariant, MaterialIconKind.AccountGroup, MaterialIconKind.AccountPlus, MaterialIconKind.Rocket,
        MaterialIconKind.Refresh, MaterialIconKind.Flask, MaterialIconKind.Sword, MaterialIconKind.Shield, MaterialIconKind.ExitRun,
        MaterialIconKind.ExitRun, MaterialIconKind.SkipForward, MaterialIconKind.AccountBox,
    ];

    /// <summary>The player has not reached the level yet.</summary>
    public bool IsAhead { get; set; }

    /// <summary>Leaves out what the lower level has as well.</summary>
    public bool OnlyMore { get; set; }

    private proto_vip_info? level;
    private proto_vip_info? compared;

    /// <param name="shown">The level whose privileges the label tells.</param>
    /// <param name="lower">What is more than there is marked; null to mark nothing.</param>
    public void Show(proto_vip_info shown, proto_vip_info? lower, string text)
    {
        level = shown;
        compared = lower;
        Renew(text);
    }

    protected override float Set(float room)
    {
        var column = (room - Gutter) / 2;
        var privileges = (level?.id_list ?? []).Zip(level?.num_list ?? []).Index()
            .Where(one => !OnlyMore || IsMore(one.Item.First, one.Item.Second)).ToArray();
        foreach (var (index, (order, (id, value))) in privileges.Index())
        {
            Row(SKRect.Create(index % 2 * (column + Gutter), index / 2 * Pitch, column, Pitch), order + 1, id, value);
        }

        return (privileges.Length + 1) / 2 * Pitch;
    }

    /// <summary>"Repair speed +9%" and "Building queues: 2" end in a value; other privileges are there or not.</summary>
    [GeneratedRegex(@"^(?<name>.+?)(?:\s*[:：]\s*|\s+(?=\+))(?<value>.+)$")]
    private static partial Regex NameAndValue { get; }

    private bool IsMore(sbyte id, float value) =>
        compared is not null && (compared.id_list.IndexOf(id) is var place && place < 0 || compared.num_list[place] < value);

    private void Row(SKRect box, int number, sbyte id, float value)
    {
        var line = string.Format(Figures.Signs, vip_eff_config.GetObj(id).Des, value);
        var (text, valueColour) = IsAhead ? (Ahead, Ahead) : (Colours.Text, IsMore(id, value) ? Colours.Good : Colours.Text);
        var parts = NameAndValue.Match(line);
        var (sign, signColour) = (Signs[id < Signs.Length ? id : 0], IsAhead ? Ahead : Colours.Cyan);
        var middle = box.Top + ((Pitch - TextStyle.Caption.LineHeight) / 2);
        Write($"{number}", TextStyle.Caption, IsAhead ? Ahead : Colours.Muted, new(box.Left, middle), NumberRoom - 8, align: Align.Right);
        Put(SKRect.Create(box.Left + NumberRoom, box.Top + ((Pitch - SignSize) / 2), SignSize, SignSize),
            (pen, at) => Motifs.DrawIcon(pen.Canvas, at, sign, signColour));
        Put(box.FromBottom(1), (pen, at) => pen.Canvas.Fill(at, Colours.Line.Fade(0.5f)));
        var (left, top) = (box.Left + NumberRoom + SignSize + 10, box.Top + ((Pitch - TextStyle.Body.LineHeight) / 2));
        var room = box.Right - left - (parts.Success ? ValueRoom : 28);
        var name = parts.Success ? parts.Groups["name"].Value : line;
        Write(name, Name, text, new(left, box.Top + ((Pitch - HeightOf(name, Name, room)) / 2)), room, wraps: true);
        if (parts.Success)
        {
            Write(parts.Groups["value"].Value, TextStyle.BodyStrong, valueColour,
                new(box.Right - ValueRoom + 8, top), ValueRoom - 8, align: Align.Right);
        }
        else
        {
            Put(SKRect.Create(box.Right - 20, box.Top + ((Pitch - 20) / 2), 20, 20),
                (pen, at) => Motifs.DrawIcon(pen.Canvas, at, MaterialIconKind.Check, valueColour));
        }
    }
}
