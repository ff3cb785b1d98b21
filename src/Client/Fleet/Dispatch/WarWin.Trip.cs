using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How strong the fleet is, and what the server says of its trip: the road, the time and the price.</summary>
public sealed partial class WarWin
{
    private const string UnknownTime = "??:??:??";
    private const double SecondsToNextAsk = 2;

    [Child("AnchorCenter/allBattlePoint")] private readonly Label allBattlePoint = null!;
    [Child("AnchorCenter/warNumLab")] private readonly Label warNumLab = null!;
    [Child("AnchorCenter/powerBox")] private readonly Node powerBox = null!;
    [Child("AnchorCenter/powerBox/rivalBox")] private readonly Node rivalBox = null!;
    [Child("AnchorCenter/powerBox/nameLab")] private readonly Label powerNameLab = null!;
    [Child("AnchorCenter/powerBox/rivalBox/shareBox")] private readonly Node shareBox = null!;
    [Child("AnchorCenter/powerBox/rivalBox/shareBox/shareImg")] private readonly Sprite shareImg = null!;
    [Child("AnchorCenter/collectionBox")] private readonly Node collectionBox = null!;
    [Child("AnchorCenter/collectionBox/capacityLab")] private readonly Label capacityLab = null!;
    [Child("AnchorCenter/collectionBox/collectionLab")] private readonly Label collectionLab = null!;
    [Child("AnchorCenter/collectionBox/pickTimeLab")] private readonly Label pickTimeLab = null!;
    [Child(MapBox + "targetPowerLab")] private readonly Label targetPowerLab = null!;
    [Child("AnchorCenter/cityWarBox/targetPowerLab")] private readonly Label raidPowerLab = null!;
    [Child(MapBox + "costParticle")] private readonly Label costParticle = null!;
    [Child(MapBox + "costGameMoneyLab")] private readonly Label costGameMoneyLab = null!;
    [Child(MapBox + "warTime")] private readonly Label warTime = null!;
    [Child(MapBox + "setRoadBt")] private readonly Button setRoadBt = null!;
    [Child(MapBox + "roadLab")] private readonly Label roadLab = null!;
    [Child(MapBox + "roadTipsLab")] private readonly Node roadTipsLab = null!;

    private int _needParticle;
    private int _needGameMoney;
    private int _battleWalkTime;
    private bool isTipChooseRoad = true;

    public int fromAreaId { get; private set; }

    public int toAreaId { get; private set; }

    /// <summary>The star systems that the fleet passes after its own, the target's last.</summary>
    public List<int> _roadList { get; private set; } = [];

    private static bool AsksAboutTarget => Common.battleMapId > 0 && Kind.Has(BattleTrait.AsksAboutTarget);

    /// <summary>The fleet goes to gather: it joins no battle, and nobody has to be driven off first.</summary>
    private static bool IsGathering => MapItemSort.IsField(TargetSort) && !IsForeign && Common.battleId == 0;

    /// <summary>The fleet joins the garrison of a planet or stargate of its league: to the server, an attack like others.</summary>
    private static bool IsStationing => IsBody && Type == BattleType.Sigle && Common.battleTLeagueId is > 0 and var owner
        && owner == Common.userVo.short_guild_info.guild_id;

    private static bool IsForeign => Common.battleTUserId != 0 && Common.battleTUserId != Common.userId;

    /// <summary>
    /// Only spies know how strong a city is, and nobody to where a wormhole leads. A field does not tell of its guests, nor the call to a
    /// rally of whom it meets in another star system.
    /// </summary>
    private static bool IsEnemySecret => Common.battleTargetPower == 0
        && (Type == BattleType.Sneak
            || (Type == BattleType.SupportBattle && Common.battleTLeagueId != Common.userVo.short_guild_info.guild_id)
            || (IsForeign && (TargetSort == MapItemSort.City || MapItemSort.IsField(TargetSort))));

    private int allBattlePointNum => nowTeam?.Power ?? slots.Where(slot => slot.CanGo).Sum(slot => slot.Ship.power);

    private bool HasFleet => nowTeam is not null || Array.Exists(slots, slot => slot.CanGo);

    private bool HasRoad => _roadList.Count > 0 || checkIsNowArea();

    public void refreshBattlePoint()
    {
        var (power, least, most) = (allBattlePointNum, Kind.LeastPower, Kind.MostPower);
        var limit = least ?? most;
        allBattlePoint.Text = (HasFleet ? Figures.Whole(power) : "-") + (limit is null ? "" : $"/{Figures.Whole(limit.Value)}");
        allBattlePoint.Colour = RedIf(HasFleet && (power < least || power > most));
        powerBox.Active = allBattlePoint.Node.Active = !IsGathering;
        collectionBox.Active = IsGathering;

        // First the ships, then the way.
        autoRigBt.Kind = HasFleet ? ButtonKind.Normal : ButtonKind.Main;
        cityGotoWarBt.Grey = mapGotoWarBt.Grey = !HasFleet;

        powerNameLab.Text = Game.WordsOf(Kind.PowerName);

        // A limit that is the enemy's own power would only be said twice.
        var enemy = Common.battleTargetPower;
        rivalBox.Active = targetPowerLab.Node.Active = raidPowerLab.Node.Active =
            (enemy > 0 || IsEnemySecret) && !IsGathering && least is null;
        targetPowerLab.Text = raidPowerLab.Text = Figures.EnemyPower(enemy);
        shareBox.Active = enemy > 0;
        shareImg.Fill = Ratio.Of(power, (float)power + enemy);
        warNumLab.Text = IncClass.Inter(Say.CaptainsOut, maxWarHeroNum == NoLimit ? $"{CaptainsOut}" : $"{CaptainsOut}/{maxWarHeroNum}");
        warNumLab.Colour = RedIf(CaptainsOut > maxWarHeroNum);
    }

    /// <summary>From the route chooser, the fleet's own system first. A stargate is met at the end to which the road leads.</summary>
    public void TakeChosenRoad(List<int> areas)
    {
        _roadList = areas[1..];
        toAreaId = areas[^1];
        Common.TakeRoadTo(areas[^1]);
        initData();
        sendNeedBattleRes();
    }

    /// <summary>Somebody has come to the place of a mine that the fleet was meant for.</summary>
    /// <param name="free">Another place, 0 if all are taken.</param>
    internal void LosePlace(int free)
    {
        if (IsGathering && free > 0)
        {
            Common.TakeMinePosition(free);
            return;
        }

        IncClass.tipTextWin(Say.PlaceTaken);
        closeAlone();
    }

    /// <summary>Asks what the trip of the fleet as it is now would take.</summary>
    public void sendNeedBattleRes()
    {
        ShowRoad();
        ShowBooster();
        refreshBattlePoint();
        if (!HasFleet)
        {
            ShowNoTrip();
            return;
        }

        var request = NewCostRequest();
        request.team_atk = new()
        {
            team_id = nowTeam?.dataVo.team_id ?? 0, hero_id_list = getGoBattleHeroArrStr(), to_map_area_id_list = _roadList,
            map_area_id = Common.battleAreaId, item_id = _readyUseGoodsId, set_index = RallySizeToCall,
        };
        if (Kind.Has(BattleTrait.GoesToPoint))
        {
            request.x = Common.battleMoveX;
            request.y = Common.battleMoveY;
        }
        else
        {
            request.map_goods_id = Common.battleMapId;
            request.map_sort_id = TargetSort;
            request.target_list = Common.battleTargetList;
        }

        Net.send(request);
    }

    private static SKColor RedIf(bool isWrong) => isWrong ? ColorType.RedColor : ColorType.NoColor;

    private static send_team_get_battle_res NewCostRequest() => new()
    {
        is_index = IncClass.checkIsIndexArea(Common.battleAreaId), mission_id = Type == BattleType.Sigle ? 0 : Common.missionId,
        state = (sbyte)(Type == BattleType.Trading ? 1 : 0),
    };

    /// <summary>
    /// Asked without a fleet, the server tells when the rally starts that is to be joined, or why the target can't be attacked. It hears
    /// which battle the player has seen there, since the order for a field doesn't say whether he means to gather.
    /// </summary>
    private void AskAboutTarget()
    {
        var request = NewCostRequest();
        if (AsksAboutTarget)
        {
            request.team_atk = new() { map_area_id = Common.battleAreaId, set_index = RallySizeToCall, one2 = Common.battleId };
            request.map_goods_id = Common.battleMapId;
            request.map_sort_id = TargetSort;
        }

        Net.send(request);
    }

    private static void ShowCost(Label label, int before, int cost, int held)
    {
        IncClass.changeNumMovie(label, before, cost - before);
        label.Colour = RedIf(held < cost);
    }

    private void openChooseRoadWin()
    {
        if (map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.NewGuide)
        {
            IncClass.tipWin(Say.RoutesBeyondStarterSystem);
        }
        else
        {
            Main.Open<ChooseRoadWin>().initData(this);
        }
    }

    private void BindTrip() => setRoadBt.Click = _ => openChooseRoadWin();

    private bool checkIsNowArea() => fromAreaId == Common.battleAreaId && fromAreaId == toAreaId;

    private void ShowRoad()
    {
        mapGotoWarBt.Node.Active = HasRoad;
        roadTipsLab.Active = !HasRoad;
        setRoadBt.Node.Active = !checkIsNowArea();
        roadLab.Node.Active = _roadList.Count > 0;
        var names = _roadList.ConvertAll(area => map_area_config.GetObj(area).Name);
        names = names is [var first, _, _, .., var last] ? [first, "…", last] : names;
        roadLab.Text = IncClass.Inter(Say.NameAndValue, setRoadBt.Text, string.Join(" › ", names));
        supportBt.Node.Active = HasRoad && MayRally;
    }

    private void ShowNoTrip()
    {
        _needParticle = 0;
        _needGameMoney = 0;
        _battleWalkTime = 0;
        foreach (var label in new[] { costParticle, costGameMoneyLab })
        {
            label.Node.StopTweens();
            label.Text = "-";
            label.Colour = ColorType.NoColor;
        }

        capacityLab.Text = IncClass.Inter(Say.FieldYield, "-");
        collectionLab.Text = IncClass.Inter(Say.GatheringSpeed, "-/s");
        pickTimeLab.Text = IncClass.Inter(Say.GatheringTime, "-");
        ShowTimes();
    }

    private void getNeedBattleRes(recv_team_get_battle_res reply)
    {
        rallyStart = reply.is_set ? reply.start_time : null;
        if (!HasFleet)
        {
            ShowNoTrip();
            return;
        }

        if (reply.need_particle > 0)
        {
            TakeRoad(reply.to_map_area_id_list);
        }

        if (reply is { x: > 0, y: > 0 })
        {
            Common.MeetAt(reply.x, reply.y);
        }

        var (particles, money) = (Math.Max(0, reply.need_particle), Math.Max(0, reply.need_game_money));
        ShowCost(costParticle, _needParticle, particles, Common.userVo.particle);
        ShowCost(costGameMoneyLab, _needGameMoney, money, Common.userVo.game_money);
        _needParticle = particles;
        _needGameMoney = money;
        _battleWalkTime = Math.Max(0, reply.time);
        capacityLab.Text = IncClass.Inter(Say.FieldYield, Figures.Whole(reply.max_pick_num));
        collectionLab.Text = IncClass.Inter(Say.GatheringSpeed, string.Create(Figures.Signs, $"{reply.pick_speed_num:0.0}/s"));
        pickTimeLab.Text = IncClass.Inter(Say.GatheringTime, MineWin.TimeToGather(reply.max_pick_num, reply.pick_speed_num));
        initData();
        ShowTimes();
        if (TargetSort == MapItemSort.ArmyTeam)
        {
            // The way to a fleet that flies changes, and with it the price.
            Cancel(sendNeedBattleRes);
            Later(SecondsToNextAsk, sendNeedBattleRes);
        }
    }

    /// <summary>The server's road holds unless the player has chosen one.</summary>
    private void TakeRoad(List<int> road)
    {
        if (_roadList.Count == 0 && road.Count > 0)
        {
            _roadList = road;
            toAreaId = road[^1];
        }

        ShowRoad();
        if (isTipChooseRoad && setRoadBt.Node.Active)
        {
            isTipChooseRoad = false;
            IncClass.buttonTip(setRoadBt.Node);
        }
    }

    /// <summary>Shows how long the trip takes. Nobody knows when a fleet that flies will be caught.</summary>
    private void ShowTimes()
    {
        warTime.Text = _battleWalkTime == 0 ? Countdown.NoTime
            : TargetSort == MapItemSort.ArmyTeam ? UnknownTime
            : IncClass.secondToTime(_battleWalkTime);
        if (IsLate && quickWarBt.Node.Active)
        {
            IncClass.buttonTip(quickWarBt.Node);
        }

        supportTimer();
    }
}
