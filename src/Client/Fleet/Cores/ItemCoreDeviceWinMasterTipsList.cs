using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A level of mastery: the experience that it spans, and what it brings.</summary>
public sealed class ItemCoreDeviceWinMasterTipsList : Component
{
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("expNumLab")] private readonly Label expNumLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;

    /// <summary>The last level has no end.</summary>
    public static bool IsEndless(proto_master_info level) => level.max_exp >= 99_999_999;

    public void initData(proto_master_info level)
    {
        lvNumLab.Text = $"Lv.{level.lv}";
        infoLab.Text = magic_master_config.GetObj(level.lv).Info;
        expNumLab.Text = $"{Figures.Whole(level.min_exp)}~{(IsEndless(level) ? "" : Figures.Whole(level.max_exp))}";
    }
}
