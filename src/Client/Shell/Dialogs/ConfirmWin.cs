using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// A question with two answers, and a tick not to be asked again. A new question takes the place of the one that is open; one that is
/// asked by an answer comes after it. It goes with the window that has asked it: what it is about is over then.
/// </summary>
public sealed class ConfirmWin : BaseUI
{
    [Child("infoListBox/infoListGridBox/infoLab")] private readonly Label confirmInfo = null!;
    [Child("dialogTitle")] private readonly Label titleLab = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("noTipBt")] private readonly Button noTipBt = null!;

    /// <summary>What a window asks while it closes stands by itself.</summary>
    private const double SecondsToClose = 0.5;

    /// <summary>The server may have to be asked before the next question.</summary>
    private const double SecondsToFollow = 2;

    private BaseUI? asker;
    private double askedAt;
    private ConfirmClick confirmFun = null!;
    private CancelClick? cancelFun;
    private object? _objArg;
    private string _tipCacheStr = "";

    public delegate void ConfirmClick(object? obj);

    public delegate void CancelClick(object? obj);

    /// <summary>Once this is true there is nothing left to decide, and the question goes away unanswered.</summary>
    public Func<bool>? IsMoot { get; set; }

    /// <param name="tipCacheStr">Where the wish not to be asked again is kept; empty to offer none.</param>
    public ConfirmWin show(string text, Deed deed, ConfirmClick confirm, CancelClick? cancel, object? obj, string tipCacheStr = "")
    {
        confirmInfo.Text = text;
        deed.ShowOn(titleLab, confirmBt);
        confirmFun = confirm;
        cancelFun = cancel;
        _objArg = obj;
        _tipCacheStr = tipCacheStr;
        IsMoot = null;
        noTipBt.Node.Active = tipCacheStr.Length > 0;
        noTipBt.PictureName = SpriteName.ChooseNo;

        // A notice that leads back to the login, whichever way it is answered, has to be answered.
        asker = cancel is not null ? null : Node.Parent!.Children.Select(node => node.Get<BaseUI>())
            .LastOrDefault(window => window is { IsShown: true, CoversScreen: true } and not WaitWin && window != this);
        askedAt = Stage.Clock.Now;
        if (Stage.Input.SecondsSinceClick < SecondsToFollow && Stage.Input.Held.Any(area => area.Node.Parent?.Name == Node.Name))
        {
            // The player has answered another question at this place, and doesn't expect a second one.
            Stage.Input.RenewUnexpected(confirmBt.Node);
        }

        return this;
    }

    public override void clickCloseWin(Node go) => cancel(go);

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = this.confirm;
        cancelBt.Click = cancel;
        noTipBt.Click = noTip;
    }

    protected override void OnFrame()
    {
        if (IsMoot?.Invoke() == true || HasLostAsker())
        {
            closeAlone();
        }
    }

    private bool HasLostAsker()
    {
        if (asker is null || Windows.IsOpen(asker.Node.Name))
        {
            return false;
        }

        asker = null;
        return Stage.Clock.Now - askedAt > SecondsToClose;
    }

    private void noTip(Node go) =>
        noTipBt.PictureName = SpriteName.Tick(noTipBt.PictureName == SpriteName.ChooseNo);

    private void confirm(Node go)
    {
        if (_tipCacheStr.Length > 0 && noTipBt.PictureName == SpriteName.ChooseYes)
        {
            Stage.Preferences.Set(_tipCacheStr, 1);
        }

        // Closed first, so that the answer may ask the next question.
        closeWin();
        confirmFun(_objArg);
    }

    private void cancel(Node go)
    {
        closeWin();
        cancelFun?.Invoke(_objArg);
    }
}
