namespace Voidrim.Client;

/// <summary>Plays a push service: it names the device, and greets it with one message.</summary>
internal sealed class StandInPush(StandInPlatform platform) : IPushService
{
    public string Version => "stand-in 1.0";

    public bool IsTurnedOn => true;

    public void Start(SDK_PushReceiver receiver) => platform.Answer(() =>
    {
        receiver.onReceiveClientId(platform.PushId);
        receiver.onReceiveMessage("""{"registered":true}""");
    });

    public void SetTag(string tag) => StandInPlatform.Note($"push tag {tag}");
}
