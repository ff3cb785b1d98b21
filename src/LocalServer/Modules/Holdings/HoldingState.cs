using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What belongs to a planet or a stargate. It begins anew with each holder; who holds it, and its lord, is the league's to know.
/// </summary>
public sealed class HoldingState
{
    /// <summary>The row of the planet, or of the gate's route. The two tables share no number.</summary>
    public int Id { get; set; }

    /// <summary>The league for which the state was made; 0 for nobody.</summary>
    public long Holder { get; set; }

    /// <summary>When it was taken.</summary>
    public int Since { get; set; }

    /// <summary>League money that is stored here.</summary>
    public int Money { get; set; }

    /// <summary>A planet's stars.</summary>
    public int Level { get; set; } = 1;

    public int Exp { get; set; }

    /// <summary>The computer's ships that defend it.</summary>
    public List<Ship> Guards { get; set; } = [];

    /// <summary>Guard ships that are on patrol or support a rally.</summary>
    public List<GuardTeam> Teams { get; set; } = [];

    /// <summary>Damaged guard ships go into repair without an order.</summary>
    public bool RepairsAtOnce { get; set; }

    /// <summary>A planet's towers and modules, by position.</summary>
    public Dictionary<int, DefencePiece> Defences { get; set; } = [];

    /// <summary>A gate's tax, in percent.</summary>
    public short Tax { get; set; }

    /// <summary>The tax from tomorrow on; 0 if it stays as it is.</summary>
    public short NextTax { get; set; }

    public bool IsClosed { get; set; }

    /// <summary>The day that <see cref="Tolls"/>, <see cref="Purchases"/> and <see cref="SpentInShop"/> count.</summary>
    public int Day { get; set; }

    public int Tolls { get; set; }

    public int Purchases { get; set; }

    public int SpentInShop { get; set; }

    public int EarnedYesterday { get; set; }

    /// <summary>What waits for the lord, by <see cref="GoodsSort"/>.</summary>
    public Dictionary<sbyte, int> Wages { get; set; } = [];

    /// <summary>The battle that is fought for it now.</summary>
    public Siege? Siege { get; set; }

    /// <summary>Commanders of other leagues whom an agreement has brought to the defence against the last attack.</summary>
    public List<long> Allies { get; set; } = [];

    public int TruceEnds { get; set; }

    internal planet_line_config? Route => planet_line_config.Find(Id);

    internal bool IsGate => Route is not null;

    internal short Sort => IsGate ? MapItemSort.StarGate : MapItemSort.Planet;

    /// <summary>A planet's star system, or the two that a gate joins.</summary>
    internal int[] Areas => Route is { } route ? [route.FromAreaId, route.ToAreaId] : [planet_config.GetObj(Id).Map_Area_Id];

    /// <summary>In the wild systems guards are stronger, and all yields more.</summary>
    internal bool IsWild => Areas.Any(area => map_area_config.GetObj(area).Area_Sort == AreaSort.Danger);

    internal string NameKey => IsGate ? $"planet_line_config_name_{Id}" : $"planet_config_name_{Id}";

    internal string Picture => Route?.Pic ?? planet_config.GetObj(Id).Pic;

    internal bool IsAtTopLevel => planet_shop_up_config.GetList().All(row => row.Lv != Level + 1);

    /// <summary>What the step from a planet's level to the next takes.</summary>
    public static int ExpAt(int level) => 200 * level;

    /// <summary>Adds to a planet's experience. At the top level it has none.</summary>
    internal void Grow(int exp)
    {
        for (Exp += exp; !IsAtTopLevel && Exp >= ExpAt(Level); Level++)
        {
            Exp -= ExpAt(Level);
        }

        Exp = IsAtTopLevel ? 0 : Exp;
    }
}

/// <summary>A rally that has opened its battle.</summary>
public sealed record Siege(long RallyId, long BattleId, long League, long Leader);

[Saved("holdings")]
internal sealed class HoldingBook
{
    public Dictionary<int, HoldingState> States { get; set; } = [];

    /// <summary>By player: when they last became a lord, or ceased to be one.</summary>
    public Dictionary<long, int> LordChanges { get; set; } = [];

    /// <summary>By league: from when on commanders will attack what it holds.</summary>
    public Dictionary<long, int> NextAttacks { get; set; } = [];

    /// <summary>By league: from when on its own commanders will attack what others hold.</summary>
    public Dictionary<long, int> NextConquests { get; set; } = [];
}
