namespace Voidrim.Protocol;

/// <summary>Anything that travels in the body of a frame: a message, or a record inside one.</summary>
public interface IRecord
{
    internal void Write(ref BodyWriter writer);
}

/// <summary>
/// A record with an id of its own. The id is a constant of the class, so it serves on both sides:
/// <code>
/// Net.send(send_get_fb_list.Id);                                        // a request without content
/// Net.send(new send_use_goods { goods_id = 7 });
/// case recv_use_goods.Id: …                                             // where a reply arrives
/// Frames.Write(recv_use_goods.Id, new recv_use_goods { result = 0 });   // how a server answers
/// </code>
/// </summary>
public interface IMessage : IRecord
{
    /// <summary>For code that is generic over messages.</summary>
    static abstract ushort Id { get; }
}

/// <summary>A reply that tells whether the request was carried out.</summary>
public interface IResult
{
    /// <summary>0 for success; any other value is the number of the text that tells the player why not.</summary>
    int result { get; set; }
}
