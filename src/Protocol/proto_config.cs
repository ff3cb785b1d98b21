namespace Voidrim.Protocol;

/// <summary>
/// Bodies to records and back. The tables behind it come from the schema. A body that cannot be read raises an
/// <see cref="InvalidDataException"/>, a record that cannot be written an <see cref="ArgumentException"/>.
/// </summary>
public static partial class proto_config
{
    private delegate IRecord? Table(ushort id, ref BodyReader reader);

    /// <summary>The reply or push with id <paramref name="DD"/>; none when there is no such id or the body is empty.</summary>
    public static IRecord? get_recv_obj(ushort DD, ReadOnlySpan<byte> buf, ref int temp) => Read(ReadReply, DD, buf, ref temp);

    /// <summary>The request with id <paramref name="DD"/>, as a server reads it.</summary>
    public static IRecord? get_send_obj(ushort DD, ReadOnlySpan<byte> buf, ref int temp) => Read(ReadRequest, DD, buf, ref temp);

    /// <summary>Appends a record, its names as the player reads them.</summary>
    public static void AddBuf(IRecord? ob, List<byte> buf_list)
    {
        var writer = new BodyWriter(Names.Translate);
        writer.Add(ob);
        buf_list.AddRange(writer.Written);
        writer.Return();
    }

    private static IRecord? Read(Table table, ushort id, ReadOnlySpan<byte> body, ref int position)
    {
        if (body.IsEmpty)
        {
            return null;
        }

        var reader = new BodyReader(body[position..]);
        var record = table(id, ref reader);
        position += reader.Position;
        return record;
    }
}
