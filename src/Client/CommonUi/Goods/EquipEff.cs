namespace Voidrim.Client;

/// <summary>One line of what equipment, a core or a tactic does: a name and a value.</summary>
public sealed class EquipEff
{
    public int eff_type;
    public float eff_num;
    public string eff_name = "";
    public string eff_icon = "";

    /// <summary>The number is a percentage.</summary>
    public bool eff_is_pre;

    /// <summary>The value as it is shown.</summary>
    public string eff_str = "";
}
