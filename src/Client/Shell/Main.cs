using Voidrim.Engine;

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
        Stage.Input.Clicked = _ => SoundAction.PlayUISound(SoundName.AllButton);
    }

    protected override void OnDestroy() => Windows.Closed(nameof(Main), this);

    protected override void OnFixedStep() => Net.HandleNext();
}
