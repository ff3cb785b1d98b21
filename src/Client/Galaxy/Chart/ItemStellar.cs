/*
 * Draws one system from its table row, the server's data and a few flags that the map sets. The
 * row comes first, through initData, and fixes the name, sun and orbit; the server's data may come
 * later and again. Show then works out colours and signs for a view and centres the visible signs.
 * It remembers the view even without data, so that the data, on arrival, is drawn in the right
 * one. ScaleStar and DistanceTo serve the chart's zoom and the placing of stargates.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A star system on a chart: its sun and planet, its name with the holder's colour, and a row of signs above.</summary>
public sealed class ItemStellar : Component
{
    public const string CanAttackIcon = "Icon_Manor_BattleCan", NoAttackIcon = "Icon_Manor_BattleNo";
    private const float SignStep = 27, StarRadius = 24, PlatePadding = 18;

    [Child("thisPic")] public readonly TouchArea thisPic = null!;

    /// <summary>Shown while the system is on the route that is being chosen.</summary>
    [Child("roadImg")] public readonly Node roadImg = null!;

    [Child("starBox")] private readonly Node starBox = null!;
    [Child("starBox/orbitImg")] private readonly Orbit orbitImg = null!;
    [Child("starBox/starImg")] private readonly Sprite starImg = null!;
    [Child("starBox/planetImg")] private readonly Sprite planetImg = null!;
    [Child("plateBox")] private readonly Node plateBox = null!;
    [Child("plateBox/plateImg")] private readonly Sprite plateImg = null!;
    [Child("plateBox/holderImg")] private readonly Sprite holderImg = null!;
    [Child("plateBox/nameLab")] private readonly Label nameLab = null!;
    [Child("tipList")] private readonly Node tipList = null!;
    [Child("tipList/leagueIconImg")] private readonly Sprite leagueIconImg = null!;
    [Child("tipList/myHomeTip")] private readonly Node myHomeTip = null!;
    [Child("tipList/myShipTip")] private readonly Node myShipTip = null!;
    [Child("tipList/worldCampTip")] private readonly Node worldCampTip = null!;
    [Child("tipList/adminTip")] private readonly Node adminTip = null!;
    [Child("tipList/battleStateImg")] private readonly Node battleStateImg = null!;
    [Child("tipList/discoverTip")] private readonly Node discoverTip = null!;
    [Child("tipList/rewardTip")] private readonly Node rewardTip = null!;
    [Child("tipList/bossTip{1..3}")] private readonly Node[] bossTips = null!;

    private ChartView view;

    public map_area_config mapAreaConfigVo { get; private set; } = null!;

    /// <summary>Null until the server has told of the system.</summary>
    public proto_area_info? dataVo { get; private set; }

    /// <summary>
    /// Only stored here, as are bossNum and HasReward: a change is seen after the next Show.
    /// </summary>
    public bool isHaveMyShip { get; set; }

    public int bossNum { get; set; }

    /// <summary>It is explored, and the reward waits.</summary>
    public bool HasReward { get; set; }

    public int Id => mapAreaConfigVo.Id;

    /// <summary>In the galaxy's units.</summary>
    public Vector2 Place => new(mapAreaConfigVo.UI_X, mapAreaConfigVo.UI_Y);

    public string SunPicture => starImg.PictureName;

    public void initData(map_area_config row)
    {
        mapAreaConfigVo = row;
        Node.Name = $"stellar_{row.Id}";
        nameLab.Text = row.Name;
        starImg.PictureName = planet_config.SunOf(row.Id)?.Pic ?? $"Sun_{row.Id}";
        starImg.Size = new(row.Area_Sort switch { AreaSort.Camp => 108, AreaSort.Danger => 96, AreaSort.Fight => 80, _ => 68 });

        // Each system has its own tilt, and its planet its own place on the orbit.
        var (tilt, phase) = (((row.Id * 37) % 50) - 25f, ((row.Id * 83) % 50) - 25f + (row.Id % 2 * 180));
        // For Id 7 the tilt is 259 % 50 - 25 = -16 degrees and the phase 581 % 50 - 25 + 180 =
        // 186. Odd ids get the half turn, so planets stand near either end of the long axis, and a
        // system looks the same each time.
        orbitImg.Node.Turn = tilt;
        // A point on the level oval, with half the orbit's size as its radii. The next line turns
        // it by the same tilt as the orbit, or the planet would leave its path.
        var onOrbit = new Vector2(MathF.Cos(float.DegreesToRadians(phase)), MathF.Sin(float.DegreesToRadians(phase))) * orbitImg.Size / 2;
        planetImg.Node.Position = Vector2.Transform(onOrbit, Matrix3x2.CreateRotation(float.DegreesToRadians(tilt)));
        planetImg.PictureName = planet_config.OfArea(row.Id)?.Pic ?? "";

        // Measures the name, so the text must be set before this. The holder's mark then sits on
        // the plate's left edge.
        plateImg.Width = nameLab.TextSize.X + PlatePadding;
        holderImg.Node.X = -plateImg.Width / 2;
    }

    public void initData(proto_area_info area)
    {
        dataVo = area;
        Show(view);
    }

    public void ScaleStar(float scale)
    {
        // Only the sun and the route mark are scaled. The name and signs are just moved clear of
        // the sun: at scale 1 they stand at -37 and 36, at scale 2 at -61 and 60.
        starBox.Scale = roadImg.Scale = new(scale);
        plateBox.Y = MathF.Round((-StarRadius * scale) - 13);
        tipList.Y = MathF.Round((StarRadius * scale) + 12);
    }

    /// <summary>From a point of the chart to the name, the sun or the signs, whichever is nearest.</summary>
    public float DistanceTo(Vector2 point)
    {
        // Distance to a rectangle centred at height y, and 0 inside it. For a box 54 wide, a point
        // 30 to the side at the same height is 30 - 27 = 3 away.
        float To(float y, Vector2 size) =>
            Vector2.Max(Vector2.Zero, Vector2.Abs(point - Node.Position - new Vector2(0, y)) - (size / 2)).Length();
        // The row of signs counts as two signs wide, however many are showing.
        return MathF.Min(To(plateBox.Y, plateImg.Size),
            MathF.Min(To(thisPic.Node.Y, new(thisPic.Box.Width, thisPic.Box.Height)), To(tipList.Y, new(2 * SignStep, SignStep))));
    }

    public void Show(ChartView wanted)
    {
        view = wanted;
        if (dataVo is not { } area)
        {
            return;
        }

        var planet = area.planet_info;
        holderImg.Colour = planet?.HolderColour ?? Colours.Neutral;
        leagueIconImg.Node.Active = view == ChartView.Leagues && planet is { HasLeague: true };
        leagueIconImg.PictureName = leagueIconImg.Node.Active ? planet!.Emblem : "";
        myHomeTip.Active = area.area_id == Common.userVo.my_area_id;
        myShipTip.Active = isHaveMyShip;
        rewardTip.Active = HasReward;
        nameLab.TextColour = myHomeTip.Active ? Colours.Cyan : Colours.Text;
        ShowSign(worldCampTip, area.world_camp_id > 0 ? world_camp_config.GetObj(area.world_camp_id).CampImg : null);
        // Shown only for a planet of the player's league that has a lord; the picture tells
        // whether the player is that lord.
        ShowSign(adminTip, planet is not { IsOfMyLeague: true, user_id: > 0 } ? null
            : planet.user_id == Common.userId ? "Icon_Manor_Admin" : "Icon_Manor_Admin_0");
        ShowSign(battleStateImg, view == ChartView.Leagues && planet is not null ? BattleIconOf(planet) : null);
        ShowSign(discoverTip, view == ChartView.Discoveries ? DiscoveryIconOf(area) : null);
        foreach (var (index, bossTip) in bossTips.Index())
        {
            // Lights the first bossNum signs; with more bosses than signs, all three are lit.
            bossTip.Active = view == ChartView.Bosses && index < bossNum;
        }

        // Must follow all the changes to Active above. Three signs stand at -27, 0 and 27, two at
        // -13.5 and 13.5, so the row stays centred.
        var shown = tipList.Children.Where(tip => tip.Active).ToList();
        foreach (var (index, tip) in shown.Index())
        {
            tip.X = (index - ((shown.Count - 1) / 2f)) * SignStep;
        }
    }

    private static void ShowSign(Node sign, string? picture)
    {
        sign.Active = picture is not null;
        sign.Find<Sprite>("icon")!.PictureName = picture ?? "";
    }

    /// <summary>
    /// A camp system gets the no-attack sign whoever holds it. Elsewhere the planet must be open to
    /// attack and its guild_id_list must name the player's league.
    /// </summary>
    private string? BattleIconOf(proto_planet_info planet) => mapAreaConfigVo.Area_Sort == AreaSort.Camp ? NoAttackIcon
        : planet.IsOpenToAttack && planet.guild_id_list.Contains(Common.userVo.short_guild_info.guild_id) ? CanAttackIcon
        : null;

    private string? DiscoveryIconOf(proto_area_info area) => mapAreaConfigVo.IsAlwaysUnlocked ? null
        : area.state switch { DiscoveryState.Locked => "Lock", DiscoveryState.Open => "Icon:Telescope", _ => null };
}
