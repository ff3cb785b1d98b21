/*
 * Walks through the login's windows, from the agreement to the city and back to the choice of
 * servers. The scenes are a chain: each calls the one whose picture it starts from, so Loading
 * runs Agreement, Ways, Phone, Account and Register first, and a change to an early scene shifts
 * all that build on it. Role and RealName stand apart, with a login of their own.
 */
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class LoginTour : Tour
{
    private const string Login = "Main/LoginWin/AnchorCenter";
    private const string Accounts = $"{Login}/loginBox/accountBox";
    private const int ChooseName = 43;

    public void Agreement() => Driver.Run(1);

    public void Ways()
    {
        Agreement();
        Click($"{Login}/agreementBox/chooseBox/confirmBt");
    }

    public void Phone()
    {
        Ways();
        Click($"{Login}/quickLoginBox/accountList/accountBt");
    }

    public void Account()
    {
        Phone();
        // The phone form may or may not come first; only if it is shown must it be left for the
        // account form.
        if (Driver.Get($"{Accounts}/inputNumBox").IsShown)
        {
            Click($"{Accounts}/inputNumBox/accountLoginBt");
        }
    }

    public void WrongPassword()
    {
        Account();
        Driver.Type($"{Accounts}/inputAccountBox/inputid", "commander");
        Driver.Type($"{Accounts}/inputAccountBox/inputpw", "wrong horse");
        // Driver.Click skips the 1.5 seconds that the tour's own Click lets pass, so the wait for
        // the tip starts at once.
        Driver.Click($"{Accounts}/inputAccountBox/loginBt");
        Driver.WaitFor("Main/WordTipWin");
        Driver.Run(0.5);
    }

    public void Register()
    {
        Account();
        Click($"{Accounts}/inputAccountBox/registeredBt");
    }

    public void Loading()
    {
        Register();
        Driver.Type($"{Accounts}/registeredBox/inputid", "commander");
        Driver.Type($"{Accounts}/registeredBox/inputpw", "correct horse");
        // Clicked without the usual 1.5 seconds of rest, in which the loading screen could already
        // have come and gone.
        Driver.Click($"{Accounts}/registeredBox/registeredBt");
        Driver.WaitUntil(() => Driver.IsLoading, "the loading screen");
        Driver.Run(0.4);
    }

    public void Arrival()
    {
        Loading();
        // Also notes that the player is logged in and in view, so that a later FromOverlay doesn't
        // log in a second time.
        WaitForScene();
    }

    public void Servers()
    {
        Arrival();
        FromOverlay("userImg");
        Click("Main/OperationWin/btList/backLoginBt", GameDriver.Yes);
        Driver.WaitFor($"{Login}/chooseServerBox", 20);
        Driver.Run(1);
        // The notice may open over the server list; Escape is pressed only if it did.
        if (IncClass.isShown(nameof(NoticeWin)))
        {
            Press(Key.Escape);
        }
    }

    public void NewServer()
    {
        Servers();
        Click($"{Login}/chooseServerBox/serverBox/movePanel/serverListBox/class0_All/positionList/server_2");
    }

    public void News()
    {
        Servers();
        Click("Main/LoginWin/AnchorTopLeft/noteBt");
    }

    public void Start()
    {
        Servers();
        Click($"{Login}/chooseServerBox/functionBox/closeBt");
    }

    public void Role()
    {
        // Marks the player as logged in, so that the Enter below loads the city without giving him
        // riches or a long name.
        EnterAsNewcomer();
        Enter(WinName.City);
        var naming = task_config.GetList().First(task => task.Task_SortId == ChooseName);
        OnServer((_, player) =>
        {
            // With the task before it recorded as the last one, the naming task is next in line;
            // the refetch makes the client hear of it.
            player.Get<QuestState>().Last = naming.FrontTaskId;
            player.Refetch(send_task_navigate_list.Id);
        });
        Driver.Run(1);
    }

    public void Password()
    {
        Account();
        Click(Control(WinName.LoginWin, "forgetBt"));
    }

    public void RealName()
    {
        FromLogin(new() { ChecksAge = true });
        FromOverlay("checkIdBt");
    }
}
