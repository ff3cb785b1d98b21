namespace Voidrim.Client;

/// <summary>A window that takes messages of the game server while it is open: see <see cref="Windows"/>.</summary>
public interface IServerWindow
{
    void requestData(ServerData e);
}
