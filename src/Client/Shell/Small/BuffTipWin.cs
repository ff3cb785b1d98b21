using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What a buff does and how long it lasts.</summary>
public sealed class BuffTipWin : BaseUI
{
    /// <summary>Nine days and more count as for ever.</summary>
    private const int Endless = 800000;

    [Child("clickBox")] private readonly Node clickBox = null!;
    [Child("box/nameLab")] private readonly Label nameLab = null!;
    [Child("box/desLab")] private readonly Label desLab = null!;
    [Child("box/timeLab")] private readonly Label timeLab = null!;

    private int _timeNum;

    /// <summary>For whoever opens it: the box belongs beside the buff.</summary>
    [Child("box")] public readonly Node box = null!;

    public void initData(string name, string info, int timeNum)
    {
        (nameLab.Text, desLab.Text, _timeNum) = (name, info, timeNum);
        timeLab.Node.Active = timeNum < Endless;
        if (timeNum < 1)
        {
            closeWin();
            return;
        }

        ShowTime();
        Cancel(timer);
        Repeat(1, timer, first: 1);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Get<TouchArea>()!.Press = (_, _) => closeWin();
    }

    private void timer()
    {
        _timeNum--;
        ShowTime();
        if (_timeNum < 1)
        {
            closeWin();
        }
    }

    private void ShowTime() => timeLab.Text = IncClass.secondToTime(_timeNum);
}
