/*
 * Fills one card from a planet's record and from the end time that StarExplorationWin keeps for
 * it, and starts what the player can do there. The click handlers are set once and read dataVo at
 * the moment of the click, so initData must have run before, and a refilled card acts on its new
 * planet. Replies don't come here: the window receives them and calls initData again.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A small planet: how far it is explored, and the fleet that is there or could be sent.</summary>
public sealed class ItemStarExplorationWinStarInfoList : Component
{
    private static readonly SKColor Unlit = new(0xFF6A7890);

    [Child("planetImg")] private readonly Sprite planetImg = null!;
    [Child("unknownImg")] private readonly Node unknownImg = null!;
    [Child("giftBt")] private readonly Button giftBt = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("proLab")] private readonly Label proLab = null!;
    [Child("proImg")] private readonly ProgressBar proImg = null!;
    [Child("powerLab")] private readonly Label powerLab = null!;
    [Child("timeLab")] private readonly Label timeLab = null!;
    [Child("warBt")] private readonly Button warBt = null!;
    [Child("rewardBt")] private readonly Button rewardBt = null!;
    [Child("stateBox")] private readonly Node stateBox = null!;
    [Child("stateBox/stateLab")] private readonly Label stateLab = null!;
    [Child("stateBox/lastTimeLab")] private readonly Countdown lastTimeLab = null!;

    public proto_explore_planet_info dataVo { get; private set; } = null!;

    /// <summary>
    /// Five of five steps with nothing claimed gives true; four of five, or five of five after the
    /// claim, gives false. The system's row asks this too, for its red point.
    /// </summary>
    public static bool HasReward(proto_explore_planet_info planet) => planet.now_num >= planet.max_num && !planet.is_receive;

    /// <param name="end">When the mission or the rest is over; 0 for none.</param>
    public void initData(proto_explore_planet_info planet, int end)
    {
        var row = planet_config.GetObj(planet.planet_id);
        dataVo = planet;
        nameLab.Text = row.Name;
        planetImg.PictureName = row.Pic;
        giftBt.Node.Active = planet.is_have;
        unknownImg.Active = planet.now_num == 0;
        planetImg.Colour = planet.now_num == 0 ? Unlit : ColorType.NoColor;
        proImg.Value = Ratio.Of(planet.now_num, planet.max_num);
        proLab.Text = $"{Ratio.Of(planet.now_num, planet.max_num) * 100:0}%";
        powerLab.Text = Figures.Whole(planet.power);
        timeLab.Text = IncClass.secondToTime(planet.time);
        rewardBt.Node.Active = HasReward(planet);
        // The reward button, the state box and the war button exclude one another, in that order
        // of precedence. With no reward, a planet with mission_type 0 and an end of 1060 shows the
        // state box, as resting; with an end of 0 it shows the war button. The box must be set
        // before the war button, which reads it.
        stateBox.Active = !HasReward(planet) && (planet.mission_type > 0 || end > 0);
        warBt.Node.Active = !HasReward(planet) && !stateBox.Active;
        stateLab.Text = IncClass.Inter(planet.mission_type switch
        {
            MissionType.Exploration_Move => Say.ExplorationUnderWay,
            MissionType.Exploration => Say.Exploring,
            _ => Say.ExplorationResting,
        });
        lastTimeLab.Until(end);
    }

    protected override void OnCreate()
    {
        warBt.Click = _ => openWarWin();
        giftBt.Click = _ => IncClass.tipWin(Say.GiftWaitsOnPlanet);
        rewardBt.Click = _ =>
        {
            rewardBt.Disabled = true;
            Net.send(new send_receive_explore { planet_id = dataVo.planet_id });
        };
        // The extra second gives the server time to pass the end as well. Its reply then reaches
        // this card through StarExplorationWin.refreshPlanetInfo.
        lastTimeLab.Ended = () => Later(1, () => Net.send(new send_get_explore_planet_info { planet_id = dataVo.planet_id }));
    }

    private void openWarWin()
    {
        var row = planet_config.GetObj(dataVo.planet_id);
        // The target is put together from the planet's table row, because the exploration record
        // is not a map entry. Only the power needed comes from the server's record.
        var planet = new proto_map_info
        {
            id = row.Id, sort_id = MapItemSort.SmallPlanet, map_area_id = row.Map_Area_Id, x = row.MapX, y = row.MapY,
        };
        WarWin.Open(new(BattleType.Discover, planet, row.Name) { LeastPower = dataVo.power });
    }
}
