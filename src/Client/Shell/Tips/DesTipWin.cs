using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A tooltip for an icon, shown while it is pressed.</summary>
public sealed class DesTipWin : WindowBase
{
    [Child("box/nameLab")] private readonly Label nameLab = null!;
    [Child("box/desLab")] private readonly Label desLab = null!;

    public void initData(string name, string info)
    {
        nameLab.Text = name;
        desLab.Text = info;
    }

    /// <summary>The icon tells when it is let go, unless it was destroyed under the finger.</summary>
    protected override void OnFrame()
    {
        if (Stage.Input.Pointers.Count == 0)
        {
            closeWin();
        }
    }
}
