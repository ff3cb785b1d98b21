/*
 * Sends what is typed in the input field to the game server as a chat message when the button is
 * clicked.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Commands for the game server, in test builds.</summary>
public sealed class GmWin : BaseUI
{
    [Child("AnchorCenter/inputLab")] private readonly InputField inputLab = null!;
    [Child("AnchorCenter/addBt")] private readonly Button addBt = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        addBt.Click = _ => sendChat();
    }

    private void sendChat()
    {
        Net.send(new send_send_chat_info { content = inputLab.Text });
        // Emptied only after the message has taken the text.
        inputLab.Text = "";
    }
}
