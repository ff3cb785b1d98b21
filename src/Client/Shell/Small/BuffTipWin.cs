using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What a buff does and how long it lasts.</summary>
public sealed class BuffTipWin : BaseUI
{
    /// <summary>Nine days and more count as for ever.</summary>
    public const int Endless = 800000;

    /// <summary>For whoever opens it: the box belongs beside the buff.</summary>
    [Child("box")] public readonly Node box = null!;

    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("box/nameLab")] private readonly Label nameLab = null!;
    [Child("box/desLab")] private readonly Label desLab = null!;
    [Child("box/timeLab")] private readonly Countdown timeLab = null!;

    public void initData(string name, string info, int timeNum)
    {
        nameLab.Text = name;
        desLab.Text = info;
        timeLab.Node.Active = timeNum < Endless;
        timeLab.Until(Common.userVo.system_time + timeNum);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Press = (_, _) => closeWin();
        clickBox.Click = clickCloseWin;
        timeLab.Write = IncClass.secondToTime;
        timeLab.Ended = closeWin;
    }
}
