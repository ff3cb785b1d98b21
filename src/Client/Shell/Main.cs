using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The root of the running client: every window is a direct child of its node. A new one takes its place when the player returns to
/// the login; the state in <see cref="Common"/> outlives both.
/// </summary>
public sealed partial class Main : Component
{
    /// <summary>The newest root; windows and rules exist only while there is one.</summary>
    public static Main Instance { get; private set; } = null!;

    protected override void OnCreate() => Instance = this;
}
