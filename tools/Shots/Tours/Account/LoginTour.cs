using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class LoginTour : Tour
{
    private const string Login = "Main/LoginWin/AnchorCenter";
    private const string Accounts = $"{Login}/loginBox/accountBox";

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
        Driver.Click($"{Accounts}/inputAccountBox/loginBt");
        Driver.WaitFor($"{Accounts}/inputAccountBox/errorLab");
        Driver.Run(0.5);
    }

    public void Register()
    {
        Account();
        Click($"{Accounts}/inputAccountBox/registeredBt");
    }

    public void Servers()
    {
        Register();
        Driver.Type($"{Accounts}/registeredBox/inputid", "commander");
        Driver.Type($"{Accounts}/registeredBox/inputpw", "correct horse");
        Driver.Click($"{Accounts}/registeredBox/registeredBt");
        WaitForScene();
        IncClass.returnLoginWin(false);
        Driver.WaitFor($"{Login}/chooseServerBox", 20);
        Driver.Run(1);
        NoticeWin.Instance?.Node.DestroyNow();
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

    public void Role() => Open<CreateRoleWin>();

    public void Password() => Open<SafeWin>(window => window.initData(SafeWin.ForPassword));

    public void RealName() => Open<CheckIdWin>();
}
