using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Voidrim.Tables;

/// <summary>
/// Walks through a table text, an array of rows that are arrays of cells, and hands out one cell after the other.
/// A cell that does not fit its column throws, and <see cref="Column"/> and <see cref="CellText"/> then tell which it was.
/// </summary>
public ref struct Cells
{
    private const int RowDepth = 1;

    private static ReadOnlySpan<byte> ByteOrderMark => "\uFEFF"u8;

    private Utf8JsonReader reader;
    private ReadOnlySpan<byte> keyToken;
    private bool hasKey;

    internal Cells(ReadOnlySpan<byte> json)
    {
        var start = json.StartsWith(ByteOrderMark) ? ByteOrderMark.Length : 0;
        reader = new Utf8JsonReader(json[start..], new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip });
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray)
        {
            throw new JsonException("The text is not an array of rows.");
        }
    }

    /// <summary>Position of the next cell in its row, -1 before the row's key has been seen.</summary>
    internal int Column { get; private set; }

    /// <summary>The key cell of the row, or of the row before while this one's has not been seen; nothing at the start.</summary>
    internal readonly string? KeyText => hasKey ? Encoding.UTF8.GetString(keyToken) : null;

    internal string CellText => reader.TokenType is JsonTokenType.Null or JsonTokenType.EndArray ? "" : Text();

    /// <summary>Steps to the next row, whose first cell must hold a key; false at the end of the text.</summary>
    internal bool NextRow()
    {
        Column = -1;
        reader.Read();
        if (reader.TokenType == JsonTokenType.EndArray)
        {
            return false;
        }

        if (reader.TokenType != JsonTokenType.StartArray)
        {
            throw new FormatException("The row is not an array.");
        }

        reader.Read();
        if (reader.TokenType is JsonTokenType.Null or JsonTokenType.EndArray)
        {
            throw new FormatException("The row has no key.");
        }

        keyToken = reader.ValueSpan;
        hasKey = true;
        Column = 0;
        return true;
    }

    /// <summary>Leaves the row, whatever cells are left in it.</summary>
    internal void EndRow()
    {
        while (reader.CurrentDepth > RowDepth || reader.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject)
        {
            reader.Read();
        }
    }

    public int Int() => IsNull() ? 0 : Step(int.Parse(Digits(), NumberStyles.Integer, CultureInfo.InvariantCulture));

    public short Short() => IsNull() ? (short)0 : Step(short.Parse(Digits(), NumberStyles.Integer, CultureInfo.InvariantCulture));

    public sbyte Sbyte() => IsNull() ? (sbyte)0 : Step(sbyte.Parse(Digits(), NumberStyles.Integer, CultureInfo.InvariantCulture));

    public float Float() =>
        IsNull() ? 0 : Step(float.Parse(Digits(), NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture));

    public bool Bool() => !IsNull() && Step(Digits().SequenceEqual("1"u8));

    public string String() => IsNull() ? "" : Step(Text());

    /// <summary>Passes a cell whose words stand in the language tables.</summary>
    public void Skip()
    {
        if (!IsNull())
        {
            Step(0);
        }
    }

    private bool IsNull()
    {
        if (reader.TokenType == JsonTokenType.EndArray)
        {
            throw new FormatException("The row is too short.");
        }

        return reader.TokenType == JsonTokenType.Null && Step(true);
    }

    private T Step<T>(T value)
    {
        reader.Read();
        Column++;
        return value;
    }

    private readonly ReadOnlySpan<byte> Digits() => reader.ValueIsEscaped ? Encoding.UTF8.GetBytes(reader.GetString()!) : reader.ValueSpan;

    private readonly string Text() => reader.TokenType switch
    {
        JsonTokenType.String => reader.GetString()!,
        JsonTokenType.True => "True",
        JsonTokenType.False => "False",
        JsonTokenType.Number => Encoding.UTF8.GetString(reader.ValueSpan),
        _ => throw new FormatException("The cell is not a single value."),
    };
}
