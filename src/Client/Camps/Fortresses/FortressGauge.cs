using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>One bar of a fortress, with the button that leads to the event that fills it.</summary>
public sealed class FortressGauge : Component
{
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("noteLab")] private readonly Label noteLab = null!;
    [Child("joinBt")] private readonly Button joinBt = null!;

    public Action<Node>? Join { get => joinBt.Click; set => joinBt.Click = value; }

    public bool MayJoin { get => joinBt.Node.Active; set => joinBt.Node.Active = value; }

    public string Note { get => noteLab.Text; set => noteLab.Text = value; }

    public void Show(int value, int most, string text)
    {
        barImg.Value = Ratio.Of(value, most);
        numLab.Text = text;
    }
}
