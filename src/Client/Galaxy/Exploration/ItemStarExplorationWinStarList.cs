/*
 * Fills one row of the system list and tells the window how much of the system is explored and
 * whether its reward waits. The share is worked out from dataVo at each reading, but labels and
 * marks change only in initData, which must therefore run again when a planet in the record is
 * replaced. A click is only passed on to the callback; the window decides what follows and calls
 * choose to mark the row.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A star system, and how far its small planets are explored.</summary>
public sealed class ItemStarExplorationWinStarList : Component
{
    [Child("sunImg")] private readonly Sprite sunImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("powerLab")] private readonly Label powerLab = null!;
    [Child("proLab")] private readonly Label proLab = null!;
    [Child("proImg")] private readonly Node proImg = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;

    public proto_explore_area_info dataVo { get; private set; } = null!;

    /// <summary>1 when all is explored.</summary>
    public float proNum => ShareOf(dataVo);

    public string Percent => string.Create(Figures.Signs, $"{proNum * 100:0.0}%");

    public bool HasAreaReward => HasRewardOf(dataVo);

    /// <summary>Whether a reward waits for what is explored: that of the system or of one of its planets.</summary>
    internal static bool HasReward(proto_explore_area_info area) =>
        area.is_unlock && (HasRewardOf(area) || area.explore_info_list.Exists(ItemStarExplorationWinStarInfoList.HasReward));

    /// <summary>
    /// The count is tested first because an average over no planets throws. The system's own reward
    /// needs every planet to be full: shares of 1 and 0.5 average 0.75, which is not enough.
    /// </summary>
    private static bool HasRewardOf(proto_explore_area_info area) =>
        area.explore_info_list.Count > 0 && ShareOf(area) >= 1 && !area.is_receive;

    /// <summary>
    /// Each planet weighs the same, however many steps it has: 5 of 5 and 0 of 20 make 0.5, not
    /// 0.2.
    /// </summary>
    private static float ShareOf(proto_explore_area_info area) =>
        area.explore_info_list.Average(planet => Ratio.Of(planet.now_num, planet.max_num));

    /// <param name="area">It has at least one planet.</param>
    public void initData(proto_explore_area_info area, Action<ItemStarExplorationWinStarList> clickChoose)
    {
        var planets = area.explore_info_list;
        dataVo = area;
        Node.Get<Button>()!.Click = _ => clickChoose(this);
        nameLab.Text = map_area_config.GetObj(area.area_id).Name;
        sunImg.PictureName = planet_config.SunOf(area.area_id)?.Pic ?? "";
        lockImg.Active = !area.is_unlock;
        proLab.Node.Active = area.is_unlock;
        sunImg.Node.Alpha = area.is_unlock ? 1 : 0.4f;
        // The average is cut to a whole number, not rounded: powers of 100 and 151 average 125.5
        // and pass on 125.
        powerLab.Text = !area.is_unlock ? IncClass.Inter(Say.Locked)
            : $"{Game.WordsOf("@Power")} {Figures.Whole((int)planets.Average(planet => planet.power))}";
        proLab.Text = proNum == 0 ? "-" : Percent;
        proLab.Colour = proNum >= 1 ? ColorType.GreenColor : ColorType.NoColor;
        proImg.Active = planets.Exists(planet => planet.mission_type > 0);
        // Gifts count here besides rewards, but only in an unlocked system; HasReward makes the
        // same demand itself.
        redPoint.Active = HasReward(area) || (area.is_unlock && planets.Exists(planet => planet.is_have));
    }

    public void choose(bool isChosen) => Node.Get<Button>()!.PictureName = isChosen ? "ListBt1" : "ListBt0";
}
