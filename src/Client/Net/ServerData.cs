namespace Voidrim.Client;

/// <summary>One message from the game server on its way to the window that takes it.</summary>
public sealed class ServerData
{
    public ushort HeadData { get; init; }

    /// <summary>The body, for <see cref="Net.recv"/>; none when the client itself tells that the connection is lost.</summary>
    public byte[]? _data { get; init; }

    public SocketVo? _socket { get; init; }
}
