/*
 * Sends a new code name for the league once its length is right. LeagueCharter supplies both
 * rules: onInputShortChange cleans the field while the player types, and CheckCode judges the
 * length on confirming. Sending does not close the window; a reply with result 0 does, so a
 * refused name stays in the field to be changed.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Asks the head of a league that has no code name for one.</summary>
public sealed class CodeNameWin : BaseUI, IServerWindow
{
    [Child("inputCodeName")] private readonly InputField inputCodeName = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    public static CodeNameWin? Instance => Windows.Find<CodeNameWin>();

    public void requestData(ServerData e)
    {
        var reply = Net.recv(e.HeadData, e._data);
        // Called for good and bad replies alike, before the result decides about closing.
        IncClass.getResult(reply);
        if (reply is recv_update_guild_nickname { result: 0 })
        {
            closeWin();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        inputCodeName.MaxLength = LeagueNames.MostCodeLength;
        inputCodeName.Changed = () => LeagueCharter.onInputShortChange(inputCodeName);
        confirmBt.Click = _ => sendChangeCodeName();
    }

    private void sendChangeCodeName()
    {
        if (LeagueCharter.CheckCode(inputCodeName.Text))
        {
            Net.send(new send_update_guild_nickname { nickname = inputCodeName.Text });
        }
    }
}
