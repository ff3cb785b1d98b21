using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>One of a tower's numbers, and what the next level makes of it.</summary>
public sealed class ItemSpaceTowerUpgradeWinQualityList : Component
{
    [Child("qualityName")] private readonly Label qualityName = null!;
    [Child("qualityNumBefore")] private readonly Label qualityNumBefore = null!;
    [Child("qualityNumAfter")] private readonly Label qualityNumAfter = null!;
    [Child("arrowImg")] private readonly Node arrowImg = null!;

    /// <param name="after">None if it stays as it is.</param>
    public void initData(EquipEff now, string? after)
    {
        qualityName.Text = now.eff_name;
        qualityNumBefore.Text = now.eff_str;
        qualityNumAfter.Text = after ?? "";
        arrowImg.Active = qualityNumAfter.Node.Active = after is not null;
    }
}
