using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A number of a piece of equipment, and what its next level makes of it.</summary>
public sealed class ItemeStrengthenWinEquipQuality : Component
{
    [Child("qualityNameLab")] private readonly Label qualityNameLab = null!;
    [Child("qualityNumNow")] private readonly Label qualityNumNow = null!;
    [Child("qualityNumNext")] private readonly Label qualityNumNext = null!;

    public int _equipAllLv { get; set; }

    public void initData(EquipEff now, EquipEff next, bool isLock)
    {
        qualityNameLab.Text = now.eff_name.Length > 0 ? now.eff_name : next.eff_name;
        qualityNumNow.Text = now.eff_str;
        qualityNumNext.Text = next.eff_str;
        qualityNumNext.Node.Active = _equipAllLv >= 1 && now.eff_num != next.eff_num && !isLock;
    }
}

/// <summary>A number of a ship that its next rank raises.</summary>
public sealed class ItemRigQualityList : Component
{
    [Child("qualityName")] private readonly Label qualityName = null!;
    [Child("qualityNumBefore")] private readonly Label qualityNumBefore = null!;
    [Child("qualityNumAfter")] private readonly Label qualityNumAfter = null!;

    public void initData(RankGain gain)
    {
        qualityName.Text = gain.Name;
        qualityNumBefore.Text = gain.Write(gain.Now);
        qualityNumAfter.Text = gain.Write(gain.Next);
    }
}
