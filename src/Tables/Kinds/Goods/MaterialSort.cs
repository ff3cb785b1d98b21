/*
 * Numbers the kinds of materials, apart from the goods sorts: Science is 7 here but 10 in
 * GoodsSort.
 */
namespace Voidrim.Tables;

/// <summary>Kinds of materials.</summary>
public static class MaterialSort
{
    public const int RigStrengthen = 1;

    /// <summary>Blueprints.</summary>
    public const int RigPaper = 2;

    public const int RigSkill = 3;
    public const int RigRank = 4;
    public const int Core = 5;
    public const int CoreUp = 6;
    public const int Science = 7;

    /// <summary>Tactics.</summary>
    public const int Formation = 8;
}
