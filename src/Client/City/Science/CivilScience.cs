/*
 * Derives from one server record what the science window and its rows show and allow. Nothing is
 * cached, so answers that depend on the bag follow it while the record stays the same. An unlocked
 * science is in exactly one of three states: at its top level, ready to rise, or taking
 * experience.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What follows from the record of a science, and from the bag.</summary>
public sealed record CivilScience(proto_science_info dataVo)
{
    public science_config scienceConfigVo => science_config.GetObj(dataVo.science_id);

    public bool _isLock => dataVo.open_task_info is not null;

    public bool _isAllowUnlock => dataVo.open_task_info is { is_finish: true };

    public bool IsAtTop => dataVo.lv >= dataVo.maxlv;

    public bool _isAllowUp => !_isLock && !IsAtTop && dataVo.now_num >= dataVo.need_num;

    public bool TakesExp => !_isLock && !IsAtTop && !_isAllowUp;

    /// <summary>The item that advances this science alone.</summary>
    public proto_goods_info? Notes => dataVo.need_goods_list.Find(goods => goods.goods_sort_id == GoodsSort.Material);

    public bool _isAllowUseThisItem =>
        TakesExp && Notes is { } notes && IncClass.getGoodsVo(GoodsSort.Material, notes.goods_id)._nowNum > 0;

    public bool HasNews => _isAllowUp || _isAllowUnlock || _isAllowUseThisItem;

    /// <summary>
    /// Experience beyond the need is capped: 150 of 100 gives 1, not 1.5.
    /// </summary>
    public float Progress => IsAtTop ? 1 : Math.Min(1, Ratio.Of(dataVo.now_num, dataVo.need_num));

    public string Picture => scienceConfigVo.Pic + (_isLock ? "_0" : "_1");

    public string Effect => Describe(dataVo.eff_list);

    public string NextEffect => Describe(dataVo.eff_list_next);

    /// <summary>Values between 0 and 1 are shares.</summary>
    private string Describe(List<proto_eff_info> effects)
    {
        // Only the last effect is written, or 0 if there is none. A value of 0.05 becomes "5%",
        // while 1 lies outside the range and stays "1".
        var value = effects.LastOrDefault()?.eff_num ?? 0;
        var written = value is > 0 and < 1
            ? string.Create(Figures.Signs, $"{value * 100:0.####}%")
            : string.Create(Figures.Signs, $"{value:G7}");
        return string.Format(Figures.Signs, scienceConfigVo.UpInfo, written);
    }
}
