namespace Voidrim.Tables;

/// <summary>Positions on the mystery board: from 0, row after row, the rows growing upward.</summary>
public static class BoardGrid
{
    public const int Width = 20;

    public static int ColumnOf(int position) => position % Width;

    public static int RowOf(int position) => position / Width;

    /// <summary>In steps along rows and columns.</summary>
    public static int Distance(int one, int other) => Math.Abs(ColumnOf(one) - ColumnOf(other)) + Math.Abs(RowOf(one) - RowOf(other));

    public static bool AreAdjacent(int one, int other) => Distance(one, other) == 1;
}

public static class CellState
{
    public const sbyte Cleared = 0, Event = 1, Fog = 2;
}

/// <summary>The rows of <see cref="fb_mystery_prof_config"/>.</summary>
public static class Profession
{
    public const sbyte None = 0, Scout = 1, Quartermaster = 2, Engineer = 3, Rescuer = 4, Gunner = 5;
}

public static class BoardEventType
{
    public const int Outlaws = 1, Elite = 2, Boss = 3, Repair = 4, Salvage = 5, Obstacle = 6;
}

/// <summary>The rows of <see cref="eff_config"/> that events of the board have. The first four last, the others work at once.</summary>
public static class BoardEffect
{
    public const int Attack = 261, Shield = 262, Haste = 263, Haze = 264;
    public const int Mend = 265, TeamEnergy = 266, LiftFog = 267, Mines = 268, Beacon = 269, Metal = 270, Salvo = 271;
}

public sealed partial class fb_mystery_rule_config
{
    public const short BossId = 3;

    public int[] ShipTypes => NumberLists.Read(Ships, atLeast: 1).FirstOrDefault() ?? [];

    /// <summary>Whether the skill of a profession works on such a cell.</summary>
    public bool TakesSkillOf(int profession) => (profession, Type)
        is (Profession.Engineer, BoardEventType.Repair)
        or (Profession.Gunner, BoardEventType.Outlaws or BoardEventType.Elite or BoardEventType.Boss);
}
