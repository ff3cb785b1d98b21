using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What holds for a battle as a whole: its camps, its clock, its sky, and the marks of its rules.</summary>
public sealed partial class Battle
{
    private const float PlaceMarkSize = 360;

    /// <summary>In greater crowds ships stay where they are: comparing each with each would take too long.</summary>
    private const int MostSpaced = 300;

    /// <summary>These are over before their pictures could be made, so they are ordered beforehand.</summary>
    private static readonly string[] SuddenFilms =
        ["Bomb_101", "Bomb_102", "Bomb_106", "Bomb_107", "Bomb_3", "ShieldHit@Own", "ShieldHit@Hostile"];

    /// <summary>Rules whose marks are still to be shown.</summary>
    private readonly List<proto_battle_rule_info> ruleList = [];
    private readonly List<proto_battle_user_info> userInfoVos = [];
    private readonly List<proto_battle_camps_info> userCampsList = [];

    public float mapWidth { get; private set; }

    public float mapHeight { get; private set; }

    /// <summary>
    /// The camp from whose side the battle is seen: the player's, or his league's. Among strangers it is the last: the first colour of
    /// <see cref="CampColours"/> is a foe's red.
    /// </summary>
    public long FriendCamps { get; private set; }

    /// <summary>The viewer belongs to no side.</summary>
    private bool areStrangers;

    /// <summary>Where the home station stands, if it does.</summary>
    internal Vector2? Station { get; private set; }

    /// <summary>The station wears the colours of those who hold its buildings.</summary>
    internal bool IsStationHostile { get; private set; }

    /// <summary>Few ships are shown larger than a crowd. As more arrive, all shrink.</summary>
    internal float ShipScale { get; private set; } = 1;

    /// <summary>The most hero ships that have been on the field at once.</summary>
    private int mostShips;

    private float ScaleGoal => mostShips switch
    {
        <= 6 => 1.85f,
        <= 12 => 1.72f,
        <= 20 => 1.4f,
        <= 32 => 1.2f,
        _ => 1,
    };

    /// <summary>There are too many ships for names and bars of full size.</summary>
    internal bool IsCrowded => ShipScale < 1.5f;

    /// <summary>More than twenty ships: one has to see fleets before ships.</summary>
    internal bool IsMass => ShipScale < 1.3f;

    private void startLoad(proto_battle_info info)
    {
        loadBattleMapInfo(info);
        Array.ForEach(SuddenFilms, film => Cache.Find(film));
        getBattleInfoList(info.army_list);
        if (isFirstLoad)
        {
            isFirstLoad = false;
            allRigList.FindAll(static rig => rig.IsDying).ForEach(static rig => rig.Step());
            RemoveLosses();
            for (var step = 0; allRigList.Count <= MostSpaced && step < Spacing.StepsAtFirst; step++)
            {
                Spacing.Step(allRigList);
            }

            BeginInvade();
            FrameFight();
            Stage.Pictures.PrepareAhead(flagship.Picture.Length > 0 ? [flagship.Picture] : []);
            Windows.Find<LoadingWin>()?.readyCloseWin();
        }
    }

    private void loadBattleMapInfo(proto_battle_info info)
    {
        var own = info.camps_list.Find(camp => camp.user_list.Exists(user => user.user_id == Common.userId));
        TakeCamps(info.camps_list);
        TakeSide(info, own);
        TakeCourse(info);
        TakeField(info);
        ShowPlunder(Station is null ? null : own?.user_list.Find(user => user.user_id == Common.userId),
            isDefender: info.army_list.Exists(army => army.user_id == Common.userId && army.rig_id == rig_config.Station));
    }

    private void TakeSide(proto_battle_info info, proto_battle_camps_info? own)
    {
        var side = IsLive && userCamps != -1 ? userCamps : own?.camps ?? LeaguesCamp(info);
        areStrangers = side is null;
        FriendCamps = side ?? info.camps_list.LastOrDefault()?.camps ?? 0;
        if (isFirstLoad)
        {
            PlaceSides(info.army_list);
        }
    }

    /// <summary>What is fought for, in how many rounds, and how long yet.</summary>
    private void TakeCourse(proto_battle_info info)
    {
        _isIndex = info.is_index;
        battleType = (ServerBattleType)info.battle_type;
        _isInfinity = IsLive && info.is_infinite;
        _roundNum = info.now_round;
        _roundMaxNum = info.max_round;
        _roundLastTimeNum = info.last_cool_time;
        if (IsLive)
        {
            setIsLookViewBattle(_isInfinity);
            messageLabel.Text = IncClass.Inter(userCamps == -1 ? Say.YouAreWatching : Say.ShipsFightAloneHere);
        }

        ShowOrders(IsLive && battleType != ServerBattleType.Server_NewGuide);
        ruleList.AddRange(info.rule_list);
        battleTimeSecond = info.end_time - info.begin_time;
        ShowTime();
        if (!IsPending(battleTimer))
        {
            Repeat(1, battleTimer);
        }
    }

    /// <summary>Where it is fought, and how large the ships are drawn there.</summary>
    private void TakeField(proto_battle_info info)
    {
        var kind = battle_type_config.GetObj(info.battle_type);
        battleNameLab.Text = kind.Name;
        Station = kind.IsShowCity || info.map_battle_id == map_battle_config.City ? new(info.width / 2, info.height / 2) : null;
        IsStationHostile = info.army_list.Exists(army => RigType.IsBuilding(army.rig_type_id) && army.camps != FriendCamps);
        mostShips = info.army_list.Count(army => army.is_hero);
        ShipScale = ScaleGoal;
        mapWidth = Math.Max(1, info.width);
        mapHeight = Math.Max(1, info.height);
        ShowSky(map_battle_config.GetObj(info.map_battle_id).Pic);
        Centre = new Vector2(mapWidth, mapHeight) / 2;
    }

    /// <summary>A player who watches his league fight is on its side.</summary>
    private static long? LeaguesCamp(proto_battle_info info) => Common.userVo.short_guild_info?.guild_id is > 0 and var league
        ? info.camps_list.Find(camp => camp.camps == league)?.camps
        : null;

    private void TakeCamps(List<proto_battle_camps_info> camps)
    {
        userCampsList.Clear();
        userCampsList.AddRange(camps);
        userInfoVos.Clear();
        userInfoVos.AddRange(camps.SelectMany(camp => camp.user_list));
    }

    private void battleTimer()
    {
        // It may wait for another player, or until its opening line has been read.
        var isAwaited = IsLive && !hasBegun;
        var user = Common.userVo;
        if (hasEnded || isAwaited || new_guide_config.Of(user.new_step_sortid, user.new_step) is { IsStopBattle: true })
        {
            return;
        }

        if (--battleTimeSecond < 0)
        {
            battleOverGetReport();
        }
        else
        {
            ShowTime();
        }
    }

    /// <summary>Each mark is shown once; that of a ship which is still to come waits for it.</summary>
    private void loadRule() => ruleList.RemoveAll(rule => (rule.rule_id, rule.tool.Split(',')) switch
    {
        (BattleRule.ReachPlace or BattleRule.HoldPlace, [_, var x, var y, ..])
            when int.TryParse(x, out var left) && int.TryParse(y, out var up) => MarkPlace(new(left, up)),
        (BattleRule.GuardShip, [_, var army, ..]) when int.TryParse(army, out var id) => MarkShip(id),
        (BattleRule.DestroyShip, [var army]) when int.TryParse(army, out var id) => MarkShip(id),
        (BattleRule.ReachPlace or BattleRule.HoldPlace or BattleRule.GuardShip or BattleRule.DestroyShip, _) => Unreadable(rule),
        _ => true,
    });

    private static bool Unreadable(proto_battle_rule_info rule)
    {
        Log.Warn($"Rule {rule.rule_id} of a battle cannot be read: \"{rule.tool}\"");
        return true;
    }

    private bool MarkPlace(Vector2 place)
    {
        if (Play("BattlePlaceEffect", place) is { } mark)
        {
            mark.Life = FrameMovie.Forever;
            mark.Width = PlaceMarkSize;
        }

        return true;
    }

    private bool MarkShip(int armyId) =>
        allRigList.Find(rig => rig._armyId == armyId) is { } rig && PlayOn("BattleRigEffect", rig, FrameMovie.Forever) is not null;
}
