using System.Runtime.InteropServices;
using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>The saved form of one state. Its buffer is reused: saving every few seconds must not keep the garbage collector busy.</summary>
internal sealed class StateJson(string key)
{
    private byte[] buffer = [];
    private int length;

    public StateJson(string key, JsonElement loaded)
        : this(key) => Update(JsonMarshal.GetRawUtf8Value(loaded));

    public string Key => key;

    public ReadOnlySpan<byte> Bytes => buffer.AsSpan(0, length);

    /// <summary>False if it is the same as before.</summary>
    public bool Update(ReadOnlySpan<byte> json)
    {
        if (json.SequenceEqual(Bytes))
        {
            return false;
        }

        if (json.Length > buffer.Length)
        {
            buffer = new byte[json.Length + (json.Length / 8)];
        }

        json.CopyTo(buffer);
        length = json.Length;
        return true;
    }
}
