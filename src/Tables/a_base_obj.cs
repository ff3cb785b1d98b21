namespace Voidrim.Tables;

/// <summary>A row of a table. Its cells never change; the classes of the tables give them names.</summary>
public abstract class a_base_obj
{
    private readonly TableCells cells;
    private readonly int row;

    private protected a_base_obj(TableCells cells, int row)
    {
        this.cells = cells;
        this.row = row;
    }

    private protected int Int(int column) => cells.Int(row, column);

    private protected float Float(int column) => BitConverter.Int32BitsToSingle(cells.Int(row, column));

    private protected bool Bool(int column) => cells.Int(row, column) != 0;

    private protected string String(int column) => cells.String(row, column);
}
