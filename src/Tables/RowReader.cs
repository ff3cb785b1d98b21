using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;

namespace Voidrim.Tables;

/// <summary>
/// Walks through a table text, an array of rows that are arrays of cells. A row that does not fit the columns throws;
/// <see cref="KeyText"/>, <see cref="Column"/> and <see cref="CellText"/> then tell where it went wrong.
/// </summary>
internal ref struct RowReader
{
    private const int RowDepth = 1;

    private readonly TableColumns columns;
    private Utf8JsonReader reader;
    private ReadOnlySpan<byte> keyToken;
    private bool hasKey;

    public RowReader(TableColumns columns, ReadOnlySpan<byte> json)
    {
        this.columns = columns;
        reader = new Utf8JsonReader(json.StartsWith(ByteOrderMark) ? json[ByteOrderMark.Length..] : json);
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray)
        {
            throw new JsonException("The text is not an array of rows.");
        }
    }

    private static ReadOnlySpan<byte> ByteOrderMark => "\uFEFF"u8;

    /// <summary>Position of the cell being read, -1 before the row's key has been seen.</summary>
    public int Column { get; private set; }

    /// <summary>The key cell of the row, or of the row before while this one's has not been seen; nothing at the start.</summary>
    public readonly string? KeyText => hasKey ? Encoding.UTF8.GetString(keyToken) : null;

    public readonly string CellText => reader.TokenType is JsonTokenType.Null or JsonTokenType.EndArray ? "" : Text();

    /// <summary>Steps to the next row; false at the end of the text.</summary>
    public bool NextRow()
    {
        Column = -1;
        reader.Read();
        return reader.TokenType != JsonTokenType.EndArray;
    }

    public void ReadRow(TableCells cells)
    {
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
        ReadCells(cells);
    }

    /// <summary>Leaves the row, whatever cells are left in it.</summary>
    public void EndRow()
    {
        while (reader.CurrentDepth > RowDepth || reader.TokenType is JsonTokenType.StartArray or JsonTokenType.StartObject)
        {
            reader.Read();
        }
    }

    /// <remarks>Compiled for speed at once: most of the time that the tables take at the start is spent here.</remarks>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void ReadCells(TableCells cells)
    {
        for (Column = 0; Column < columns.Types.Length; Column++)
        {
            var hasEnded = reader.TokenType == JsonTokenType.EndArray;
            if (hasEnded && Column < columns.LeastCells)
            {
                throw new FormatException("The row is too short.");
            }

            var (type, isBlank) = (columns.Types[Column], hasEnded || reader.TokenType == JsonTokenType.Null);
            if (type == CellType.String)
            {
                cells.Add(isBlank ? "" : Text());
            }
            else if (type != CellType.Text)
            {
                cells.Add(isBlank ? 0 : Number(type));
            }

            if (!hasEnded)
            {
                reader.Read();
            }
        }

        cells.EndRow();
    }

    private readonly int Number(CellType type) => type switch
    {
        CellType.Float => BitConverter.SingleToInt32Bits(Float()),
        CellType.Bool => Text() == "1" ? 1 : 0,
        CellType.Short => checked((short)Int()),
        CellType.Sbyte => checked((sbyte)Int()),
        _ => Int(),
    };

    private readonly int Int() => reader.TokenType == JsonTokenType.Number && reader.TryGetInt32(out var number)
        ? number
        : int.Parse(Text(), NumberStyles.Integer, CultureInfo.InvariantCulture);

    private readonly float Float() => reader.TokenType == JsonTokenType.Number && reader.TryGetSingle(out var number)
        ? number
        : float.Parse(Text(), NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture);

    /// <summary>Escapes that stand for no letter are left as they are written.</summary>
    private readonly string Words()
    {
        try
        {
            return reader.GetString()!;
        }
        catch (InvalidOperationException)
        {
            return Encoding.UTF8.GetString(reader.ValueSpan);
        }
    }

    private readonly string Text() => reader.TokenType switch
    {
        JsonTokenType.String => Words(),
        JsonTokenType.True => "True",
        JsonTokenType.False => "False",
        JsonTokenType.Number => Encoding.UTF8.GetString(reader.ValueSpan),
        _ => throw new FormatException("The cell is not a single value."),
    };
}
