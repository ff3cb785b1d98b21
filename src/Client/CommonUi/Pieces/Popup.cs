using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A dialog inside a window. Its close button hides it, unless the window gives that something else to do.</summary>
public sealed class Popup : Component
{
    [Child("closeBt")] private readonly Button closeBt = null!;

    protected override void OnCreate() => closeBt.Click = IncClass.closeMiniWin;
}
