using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The root of the running client: every window is a direct child of its node. A new one takes its place when the player returns to
/// the login; the state in <see cref="Common"/> outlives both.
/// </summary>
public sealed partial class Main : Component, IServerWindow
{
    /// <summary>The newest root; windows and rules exist only while there is one.</summary>
    public static Main Instance { get; private set; } = null!;

    /// <summary>Begins the game on an empty stage.</summary>
    public static Main Begin(Stage stage) => new Node("Main", stage.Root).Add<Main>();

    /// <summary>Ends all that is on the screen and begins again at the login.</summary>
    public void StartAnew()
    {
        Node.DestroyNow();
        Begin(Stage);
    }

    protected override void OnCreate()
    {
        Instance = this;
        Windows.Opened(nameof(Main), this);

        // The overlay and the world under it are one view; each window is another.
        Node.Add<RedPointLimit>();
        Stage.Input.Clicked = _ => SoundAction.PlayUISound(SoundName.AllButton);
        Stage.Input.KeyLeft = PressKey;
        Stage.Input.KindOf = KindOf;
        Stage.Resized += FitScreen;
        Stage.Desktop.FocusGained += FocusGained;
        FitScreen();
        try
        {
            loadConfig();
        }
        catch (InvalidDataException error)
        {
            Log.Error(error.Message);
            IncClass.tipWin(error.Message);
        }
    }

    protected override void OnDestroy()
    {
        Windows.Closed(nameof(Main), this);
        Stage.Resized -= FitScreen;
        Stage.Desktop.FocusGained -= FocusGained;
    }

    protected override void OnFixedStep() => Net.HandleNext();

    private void FitScreen()
    {
        Common.ScreenWidth = (int)MathF.Ceiling(Stage.Size.X);
        Common.ScreenHeight = (int)MathF.Ceiling(Stage.Size.Y);
        Common.ScreenPx = Common.ScreenHeight / 2;
    }

    /// <summary>Channel builds, and those of the international and the Japanese region, ask whether to quit.</summary>
    private void GoBack()
    {
        if (Platform.IsAndroid && SDK_Q.Instance is { } channel)
        {
            channel.onExit();
            return;
        }

        if (!AppKey.IsInternational && !AppKey.IsJapanese)
        {
            return;
        }

        if (Net.IsConnected)
        {
            Open<ExitGameWin>();
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskQuit), "@Quit the game", _ => IncClass.exitGame());
        }
    }
}
