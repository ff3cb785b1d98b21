using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A question about something that can't be undone: the player types the answer.</summary>
public sealed class ConfirmYesWin : BaseUI
{
    private const string Answer = "YES";

    [Child("infoListBox/infoListGridBox/infoLab")] private readonly Label infoLab = null!;
    [Child("dialogTitle")] private readonly Label titleLab = null!;
    [Child("inputTxt")] private readonly InputField inputTxt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;

    private ConfirmWin.ConfirmClick confirmFun = null!;
    private object? _objArg;

    public void show(string text, Deed deed, ConfirmWin.ConfirmClick callBack, object? obj)
    {
        infoLab.Text = $"{text}\n{IncClass.Inter(Say.TypeYes)}";
        (deed with { IsLoss = true }).ShowOn(titleLab, confirmBt);
        confirmFun = callBack;
        _objArg = obj;
        inputTxt.Text = "";
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = confirm;
        inputTxt.Submitted = () => confirm(confirmBt.Node);
        cancelBt.Click = clickCloseWin;
    }

    private void confirm(Node go)
    {
        if (!inputTxt.Text.Equals(Answer, StringComparison.OrdinalIgnoreCase))
        {
            IncClass.tipTextWin(Say.WrongInput);
            return;
        }

        closeWin();
        confirmFun(_objArg);
    }
}
