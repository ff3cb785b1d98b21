/*
 * Draws one letter on a RowFace: an envelope at the left, the title over the sender and time, and
 * a gift at the right if there is one. Unread changes the envelope, the weight and the colour of
 * the title; chosen changes only the row behind.
 */
using Material.Icons;
using SkiaSharp;

namespace Voidrim.Engine.Skin;

/// <summary>One letter in the list: unread ones are bright; a gift shows while it waits.</summary>
public static class MailRow
{
    public const float Height = 72;

    public static void Draw(
        SKCanvas canvas, SKRect box, string title, string sender, string time, bool unread, bool gift, bool chosen = false)
    {
        RowFace.Draw(canvas, box, chosen ? RowState.Chosen : RowState.Normal);
        var icon = unread ? MaterialIconKind.Email : MaterialIconKind.EmailOpenOutline;
        Motifs.Icon(icon, unread ? Colours.Cyan : Colours.Faint)(canvas, SKRect.Create(box.Left + 20, box.MidY - 16, 32, 32));

        var lines = box.Without(left: 68, right: 16);
        // The gift takes 28 and leaves a gap of 12. In a row of 400 the lines are 316 wide, or 276
        // with a gift, and this holds for both of them.
        var titleRoom = lines.Width - (gift ? 40 : 0);
        canvas.Text(
            title, SKRect.Create(lines.Left, box.Top + 11, titleRoom, 26), unread ? TextStyle.BodyStrong : TextStyle.Body,
            unread ? Colours.Text : Colours.Muted.Mix(Colours.Text, 0.3f));
        canvas.Text($"{sender}  ·  {time}", SKRect.Create(lines.Left, box.Top + 38, titleRoom, 22), TextStyle.Caption, Colours.Muted);
        if (gift)
        {
            Motifs.Icon(MaterialIconKind.Gift, Colours.Amber)(canvas, SKRect.Create(lines.Right - 28, box.MidY - 14, 28, 28));
        }
    }
}
