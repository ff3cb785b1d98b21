/*
 * Fills the row of one message and fits its size to the text. Without a transBt, initData calls
 * Write directly; with one it makes a Translation, which calls Write at once and again at each
 * change of language. Write sets label, bubble and row height in this order, since each is
 * measured from the one before.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A private message, in either of two layouts: the player's own, or the other side's.</summary>
public sealed class ItemSocialWinChatList : Component
{
    private const float NameHeight = 24;

    private static readonly Vector2 Margins = new(28, 16);

    [Child("userName")] private readonly Label userName = null!;
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("chatTime")] private readonly Label chatTime = null!;
    [Child("chatTxt")] private readonly Label chatTxt = null!;
    [Child("bubble")] private readonly Sprite bubble = null!;
    [Child("transBt")] private readonly Button? transBt = null;

    private proto_private_chat_info dataVo = new();
    /// <summary>
    /// The label's full width. Write may narrow the label, so wrapping starts from the largest
    /// width seen.
    /// </summary>
    private float widest;

    /// <summary>Null for the player's own messages.</summary>
    public Translation? Translation { get; private set; }

    public void initData(proto_private_chat_info message, string name, string picture)
    {
        dataVo = message;
        userName.Text = name;
        headImg.PictureName = picture;
        Age.Show(chatTime, message.time);
        if (transBt is null)
        {
            Write(MarkedText.Escape(message.content));
        }
        else
        {
            Translation = new Translation(transBt, Translation.OfPrivateChat, message.content, message.content, Write);
        }
    }

    /// <summary>
    /// Sender, time and text together stand for a message's identity.
    /// </summary>
    public bool Shows(proto_private_chat_info message) =>
        (dataVo.user_id, dataVo.time, dataVo.content) == (message.user_id, message.time, message.content);

    private void Write(string text)
    {
        widest = MathF.Max(widest, chatTxt.Width);
        chatTxt.Width = widest;
        chatTxt.Text = text;
        if (transBt is null)
        {
            // Its bubble hangs at the right, but what is written in it begins at its left.
            chatTxt.Width = MathF.Min(widest, MathF.Ceiling(chatTxt.TextSize.X) + 1);
        }

        // A text 40 high gets a bubble of 56 and, with the name above it, a row of 80.
        bubble.Size = chatTxt.TextSize + Margins;
        MessageList.Resize(Node, NameHeight + bubble.Height);
    }
}
