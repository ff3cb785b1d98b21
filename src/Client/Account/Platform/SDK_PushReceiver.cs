using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Learns the id under which the push service knows this device; the clock then tells the game server. The id is never logged.
/// </summary>
public sealed class SDK_PushReceiver : Component
{
    public string appId { get; } = Settings.Current.PushAppId;

    public string appKey { get; } = Settings.Current.PushAppKey;

    public string appSecret { get; } = Settings.Current.PushAppSecret;

    public void onReceiveClientId(string clientId)
    {
        Platform.Push?.SetTag(Game.Name);
        Common.pushClientId = clientId;
    }

    public void onReceiveMessage(string payloadJsonData) => Log.Info($"Push message: {payloadJsonData}");

    protected override void OnStart()
    {
        if (Platform.Push is { } service)
        {
            service.Start(this);
            Log.Info($"Push service {service.Version}, turned on: {service.IsTurnedOn}");
        }
    }
}

/// <summary>What the push service calls its two answers about a device's alias.</summary>
public readonly struct BindAliasActionType
{
    public const string BindType = "bindAlias";
    public const string UnbindType = "unbindAlias";
}
