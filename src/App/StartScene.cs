using Voidrim.Engine;

namespace Voidrim.App;

/// <summary>Greets the player by name, until there is a game to log in to.</summary>
public sealed class StartScene : Component
{
    [Child("AnchorCenter/nameInput")] private readonly InputField nameInput = null!;
    [Child("AnchorCenter/fullScreenBt")] private readonly Toggle fullScreenBt = null!;
    [Child("AnchorCenter/startBt")] private readonly Button startBt = null!;

    protected override void OnCreate()
    {
        nameInput.Changed = () => startBt.Disabled = nameInput.Text.Trim().Length == 0;
        fullScreenBt.Changed = on => Stage.Desktop.FullScreen = on;
        startBt.Click = _ => startBt.Text = $"Welcome, {nameInput.Text.Trim()}";
    }

    /// <summary>F11 may have turned it too.</summary>
    protected override void OnFrame() => fullScreenBt.On = Stage.Desktop.FullScreen;
}
