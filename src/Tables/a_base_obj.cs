namespace Voidrim.Tables;

/// <summary>What every row of a table is.</summary>
public abstract class a_base_obj;
