using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What a buff does and how long it lasts.</summary>
public sealed class BuffTipWin : BaseUI
{
    /// <summary>Nine days and more count as for ever.</summary>
    public const int Endless = 800000;

    private const float ToEdge = 8;

    [Child("box")] private readonly Widget box = null!;
    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("box/nameLab")] private readonly Label nameLab = null!;
    [Child("box/desLab")] private readonly Label desLab = null!;
    [Child("box/timeLab")] private readonly Countdown timeLab = null!;

    protected override bool Dims => false;

    public void initData(string name, string info, int timeNum)
    {
        nameLab.Text = name;
        desLab.Text = info;
        timeLab.Node.Active = timeNum < Endless;
        timeLab.Until(Common.userVo.system_time + timeNum);
    }

    /// <summary>For whoever opens it: beside the buff, but within the screen.</summary>
    public void MoveTo(Vector2 point)
    {
        var edge = ((Stage.Size.X - box.Width) / 2) - ToEdge;
        box.Node.Position = point with { X = Math.Clamp(point.X, -edge, edge) };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickBox.Press = (_, _) => closeWin();
        clickBox.Click = clickCloseWin;
        timeLab.Ended = closeWin;
    }
}
