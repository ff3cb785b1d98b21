/*
 * Lets a new player pick a face and a name and sends both to the server. The chosen face sets the
 * sex, which goes with a request for a random name, and the picture number, which is looked up
 * when the form is sent. Names come from typing, from the server through requestData, or from the
 * game centre account, and the latter two go through ReplaceKey.doReplace first.
 */
using System.Text;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A new commander takes a name and one of two faces.</summary>
public sealed class CreateRoleWin : BaseUI, IServerWindow
{
    private const int FirstPicture = 10_000;

    [Child("userHeadBox/userHead1")] private readonly TouchArea userHead1 = null!;
    [Child("userHeadBox/userHead2")] private readonly TouchArea userHead2 = null!;
    [Child("userHeadBox/chooseBg")] private readonly Sprite chooseBg = null!;
    [Child("inputName")] private readonly InputField inputName = null!;
    [Child("randomName")] private readonly Button randomName = null!;
    [Child("startGame")] private readonly Button startGame = null!;

    private int headPicId;
    private sbyte _sex;

    public static CreateRoleWin? Instance => Windows.Find<CreateRoleWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_rand_name reply:
                inputName.Text = ReplaceKey.doReplace(reply.name);
                // Selected as a whole, so that typing replaces the suggestion.
                inputName.SelectAll();
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        userHead1.Click = userHead2.Click = head =>
        {
            onChooseRace(head);
            inputName.TakeFocus();
        };
        randomName.Click = _ =>
        {
            Net.send(new send_get_rand_name { sex = _sex });
            inputName.TakeFocus();
        };
        startGame.Click = sendCreateRole;
        inputName.Changed = onInputChange;
        // Chooses a face at once, so that _sex and headPicId are set before anything can be sent.
        onChooseRace(userHead1.Node);
        if (Common.gamecenterUserName.Length > 0)
        {
            inputName.Text = ReplaceKey.doReplace(Common.gamecenterUserName);
        }
    }

    private void onChooseRace(Node go)
    {
        // The first head gives sex 1 and picture 10001, the second sex 0 and picture 10002.
        var number = go == userHead1.Node ? 1 : 2;
        _sex = (sbyte)(number == 1 ? 1 : 0);
        headPicId = FirstPicture + number;
        chooseBg.Node.Active = true;
        chooseBg.Node.Position = go.Position;
    }

    /// <summary>Forbidden words vanish while they are typed.</summary>
    private void onInputChange()
    {
        var name = inputName.Text;
        // The limit counts UTF-8 bytes, not characters: a Chinese character mostly takes three.
        // Characters are dropped from the end until the rest fits.
        while (Encoding.UTF8.GetByteCount(name) > Common.MaxNameLen)
        {
            // A surrogate pair goes as a whole, since half of one is not valid text.
            name = name[..^(char.IsLowSurrogate(name[^1]) ? 2 : 1)];
        }

        inputName.Text = ReplaceKey.WithoutBadWords(name);
    }

    private void sendCreateRole(Node go)
    {
        if (inputName.Text.Length == 0)
        {
            IncClass.tipTextWin(Say.EnterName);
            return;
        }

        Net.send(new send_update_user_name { user_name = inputName.Text });
        // The server gets the Id of the table row, not the picture number. Without a matching row
        // only the name is sent.
        if (user_head_pic_config.GetList().FirstOrDefault(row => row.HeadPic == headPicId) is { } face)
        {
            Net.send(new send_update_user_pic { head_pic_id = face.Id });
        }
    }
}
