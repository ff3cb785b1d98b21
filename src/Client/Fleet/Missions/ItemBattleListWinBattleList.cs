/*
 * Shows one mission and sends the player's orders for it. initData stores the record with the time
 * it was heard and sets texts, buttons and clock from it; the handlers hung up in OnCreate read
 * the same dataVo later. Between two records the row reckons on by itself from heard, and when the
 * clock runs out it asks the server for this mission again. That answer goes to BattleListWin,
 * which collects all rows through AsOfNow and fills them anew.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a fleet is doing, where, and for how long yet. It can be watched, recalled or hurried home from here.</summary>
public sealed class ItemBattleListWinBattleList : Component
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("nowPositionLab")] private readonly Label nowPositionLab = null!;
    [Child("goPositionLab")] private readonly Label goPositionLab = null!;
    [Child("battlePlaceLab")] private readonly Label battlePlaceLab = null!;
    [Child("battleStateLab")] private readonly Label battleStateLab = null!;
    [Child("battleTimeLab")] private readonly Label battleTimeLab = null!;
    [Child("battleTimeLab")] private readonly Countdown countdown = null!;
    [Child("pickTimeLab")] private readonly Label pickTimeLab = null!;
    [Child("teamNumBox/teamNumLab")] private readonly Label teamNumLab = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("heroBgImg")] private readonly Sprite heroBgImg = null!;
    [Child("battleStateImg")] private readonly Sprite battleStateImg = null!;
    [Child("enterBattleBt")] private readonly Button enterBattleBt = null!;
    [Child("callBackBt")] private readonly Button callBackBt = null!;
    [Child("callBackQuickBt")] private readonly Button callBackQuickBt = null!;
    [Child("goBt")] private readonly Button goBt = null!;

    /// <summary>When the record was true, in seconds of the server.</summary>
    private int heard;

    public proto_mission_info dataVo { get; private set; } = new();

    private bool IsOwn => dataVo.user_id == Common.userId;

    /// <summary>
    /// Also true when neither side has a league, since both ids are then 0; initData therefore
    /// checks for an id above 0 as well.
    /// </summary>
    private bool IsAllied => dataVo.user_guild_id == Common.userVo.short_guild_info.guild_id;

    private bool IsInFort =>
        dataVo.state is ArmyState.BaseBattle or ArmyState.BaseBattleIndex or ArmyState.LeagueRaid or ArmyState.LeagueBaseBattle;

    private int SecondsSince => Common.userVo.system_time - heard;

    /// <summary>
    /// With 100 gathered, a speed of 2 and 30 seconds gone this gives 160, or 150 if max_pick_num
    /// is 150.
    /// </summary>
    private int Gathered => (int)Math.Min(dataVo.max_pick_num, dataVo.now_pick_num + (SecondsSince * dataVo.pick_speed_num));

    /// <summary>A place as a link to it.</summary>
    public static string LinkTo(int area, int x, int y) =>
        $"[u]{map_area_config.GetObj(area).Name}{ColorType.Yellow}({IncClass.showMapLocationX(x)},{IncClass.showMapLocationY(y)})[-][/u]";

    public void initData(proto_mission_info mission)
    {
        dataVo = mission;
        // Has to be set together with dataVo, as SecondsSince measures the age of exactly this
        // record.
        heard = Common.userVo.system_time;
        var kind = mission_type_config.Find(mission.mission_type);
        Node.Get<Sprite>()!.PictureName = IsOwn || (IsAllied && mission.user_guild_id > 0) ? "RightMyBg" : "RightOtherBg";

        // Others' fleets are listed because they are bound for the player's city.
        battlePlaceLab.Text = battle_type_config.Find(kind?.Battle_Type_Id ?? 0)?.Name
            ?? (!IsOwn || mission.state == ArmyState.Back ? IncClass.Inter(Say.HomeCity)
                : IncClass.getUserOrGuildName(mission.target_name ?? new()));
        nowPositionLab.Node.Active = kind is { IsMapTeam: true };
        // A fleet that stands still has no destination to show.
        goPositionLab.Node.Active = kind is { IsMapTeam: true } && mission.state != ArmyState.Stand;
        nowPositionLab.Text = LinkTo(mission.map_area_id, mission.x, mission.y);
        goPositionLab.Text = LinkTo(mission.tmap_area_id, mission.tx, mission.ty);
        battleStateLab.Text = IncClass.getTeamState(mission.state);
        battleStateImg.PictureName = mission.state switch
        {
            ArmyState.Support => "ShipState_0",
            ArmyState.Mine => "ShipState_3",
            ArmyState.Back => "ShipState_4",
            _ => mission.battle_id > 0 ? "ShipState_2" : "ShipState_1",
        };
        ShowLeader();
        // A mission whose type is not in the table counts as on the map; ShowButtons still refuses
        // recall for type 0.
        ShowButtons(isOnMap: kind?.IsMapTeam ?? true);
        ShowTime();
    }

    /// <summary>The record with the time taken off that has passed since it came.</summary>
    public proto_mission_info AsOfNow()
    {
        // Both figures depend on heard, so it is moved to now only after them. The record itself
        // is changed, and a second call within the same second takes nothing more off.
        dataVo.now_pick_num = Gathered;
        dataVo.need_time -= SecondsSince;
        heard = Common.userVo.system_time;
        return dataVo;
    }

    protected override void OnCreate()
    {
        // While a fleet mines, this label shows the amount gathered, and the time left goes to
        // pickTimeLab through Tick.
        countdown.Write = left => left == 0 ? Countdown.NoTime
            : dataVo.state == ArmyState.Mine ? Figures.OutOf(Gathered, dataVo.max_pick_num)
            : IncClass.secondToTime(left);
        countdown.Tick = left => pickTimeLab.Text = left > 0 && dataVo.state == ArmyState.Mine ? IncClass.secondToTime(left) : "";
        countdown.Ended = () => Later(1, AskAgain);
        enterBattleBt.Click = _ => Watch();
        callBackBt.Click = _ => CallBack();
        callBackQuickBt.Click = _ => CallBackQuickly();
        goBt.Click = _ => GoToWindow();
        nowPositionLab.Node.Get<TouchArea>()!.Click = _ => LookAtFleet();
        goPositionLab.Node.Get<TouchArea>()!.Click = _ => IncClass.leaveForPlace(dataVo.tmap_area_id, dataVo.tx, dataVo.ty);
        heroImg.Node.Get<TouchArea>()!.Press = (_, isPressed) => ShowShips(isPressed);
    }

    private void CallBack()
    {
        // Built before the question is asked, so the order keeps its mission even if the row gets
        // another record meanwhile.
        var order = new send_re_call { mission_id = dataVo.id, is_index = dataVo.is_index };
        IncClass.confirmWin(
            IncClass.Inter(dataVo.state == ArmyState.Trading ? Say.AskCallTradeTripBack : Say.AskCallFleetBack), "@Recall",
            _ => Order(callBackBt, order), PrefsName.IsNoTipCallBackArmy_ + Common.userId)
            ?.IsMoot = () => RowOf(order.mission_id) is not { callBackBt.Node.Active: true };
    }

    private void CallBackQuickly()
    {
        var order = new send_come_back_fast { mission_id = dataVo.id, is_index = dataVo.is_index };
        IncClass.useOrBuy(
            IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.CallBackQuick), 1, PrefsName.IsNoTipQuickBackUseMoney_ + Common.userId,
            () => Order(callBackQuickBt, order))
            ?.IsMoot = () => RowOf(order.mission_id) is not { callBackQuickBt.Node.Active: true };
    }

    private static ItemBattleListWinBattleList? RowOf(long mission) =>
        BattleListWin.Instance?.itemVos.FirstOrDefault(row => row.dataVo.id == mission);

    /// <summary>The row may have been made anew while the player was asked.</summary>
    private static void Order<T>(Button button, T request)
        where T : IMessage
    {
        Net.send(request);
        if (button.Alive)
        {
            // Keeps the order from being given twice; the next initData decides anew whether the
            // button shows.
            button.Node.Active = false;
        }
    }

    private void ShowLeader()
    {
        var leader = dataVo.hero_list.FirstOrDefault();
        // Without a captain there is no portrait to show, so such a mission gets the trade ship
        // too. This test also guards the use of leader in the next line.
        var isConvoy = leader is null || dataVo.state == ArmyState.Trading;
        (heroImg.PictureName, heroBgImg.PictureName) = isConvoy ? ("TradeShip", "") : (leader!.hero_pic, $"HeroBg{leader.hero_rank}");
        nameLab.Text = !IsOwn ? $"{ColorType.Red}{MarkedText.Escape(IncClass.getUserName(dataVo.atk_short_user_name))}[-]"
            : leader is null ? "" : MarkedText.Escape(IncClass.getHeroName(leader));
        teamNumLab.Text = $"{dataVo.team_num}";
        teamNumLab.Node.Parent!.Active = IsOwn && dataVo.team_num > 0;
    }

    private void ShowButtons(bool isOnMap)
    {
        var isFighting = dataVo.battle_id > 0;
        // Either the state or the type is enough: the two mission types listed at the end may turn
        // in any state.
        var canTurn = dataVo.state is ArmyState.Stand or ArmyState.Mine or ArmyState.Move or ArmyState.AtkArmyTeam or ArmyState.Trading
            or ArmyState.StandPlanet or ArmyState.Discover or ArmyState.EventTask
            || dataVo.mission_type is MissionType.Battle_Walk or MissionType.Battle_AtkStar;
        enterBattleBt.Node.Active = isFighting;
        goBt.Node.Active = !isFighting && (IsInFort || dataVo.state == ArmyState.RaidRoom);
        callBackBt.Node.Active = !isFighting && canTurn && IsOwn && dataVo.mission_type > 0 && isOnMap;
        callBackQuickBt.Node.Active = dataVo.state == ArmyState.Back && IsOwn;
    }

    private void ShowTime()
    {
        // Support counts down to a fixed moment: start_time 1000 at server time 940 gives 60
        // seconds. The other states use need_time, and fights in a fort or against a fleet have no
        // clock.
        var seconds = dataVo.state switch
        {
            ArmyState.Support => dataVo.start_time - Common.userVo.system_time,
            ArmyState.AtkArmyTeam => 0,
            _ => IsInFort ? 0 : dataVo.need_time,
        };
        if (seconds > 0)
        {
            countdown.For(seconds);
            return;
        }

        battleTimeLab.Text = Countdown.NoTime;
        pickTimeLab.Text = "";
        // A fleet that returns or mines with no time left should be done, so the server is asked
        // what became of it.
        if (dataVo.state is ArmyState.Back or ArmyState.Mine)
        {
            Later(1, AskAgain);
        }
    }

    private void AskAgain() => Net.send(new send_ref_mission_list { mission_id = dataVo.id });

    private void Watch()
    {
        // The list makes way for the battle, and the callback handed to WatchBattle opens it
        // again.
        BattleListWin.Instance?.closeWin();
        Main.Instance.WatchBattle(dataVo.battle_id, dataVo.is_index, () => Main.Open<BattleListWin>());
    }

    private void GoToWindow()
    {
        BattleListWin.Instance?.closeWin();
        if (dataVo.state == ArmyState.RaidRoom)
        {
            // No window is opened here: the room's id has to be asked of the server first.
            Net.send(new send_get_room_id { is_index = true });
        }
        else if (dataVo.state == ArmyState.LeagueBaseBattle)
        {
            Main.Open<LeagueBaseWin>();
        }
        else if (dataVo.state == ArmyState.BaseBattleIndex)
        {
            Main.Open<BaseBattleWin>();
        }
    }

    /// <summary>The map follows a fleet that it shows; of the others it shows the place.</summary>
    private void LookAtFleet()
    {
        var isSeen = dataVo.state
            is not (ArmyState.Mine or ArmyState.AtkArmyTeam or ArmyState.Discover or ArmyState.Support or ArmyState.StandPlanet
            or ArmyState.EventTask);
        // Settled before leaveForPlace is called, so it tells whether the fleet's area was on show
        // before the move.
        var map = dataVo.map_area_id == Common.mapAreaId ? Map.Instance : null;
        IncClass.leaveForPlace(dataVo.map_area_id, dataVo.x, dataVo.y);
        if (isSeen && map is not null)
        {
            map.moveToTarget(dataVo.id, dataVo.sort_id, __isLock: true);
        }
        else if (isSeen)
        {
            // With no map of that area to turn to yet, the target is left in Common.
            Common.moveTargetId = dataVo.id;
            Common.moveTargetSortId = dataVo.sort_id;
        }
    }

    /// <summary>The ships of another league are its secret.</summary>
    private void ShowShips(bool isPressed)
    {
        // Own and allied fleets are open to view, and so are those whose league id lies below
        // NpcLeagueId.
        var isSecret = !IsOwn && !IsAllied && dataVo.user_guild_id >= Common.NpcLeagueId;
        // Letting go lands in the else branch and hides the box, as does a convoy or a first
        // captain without a ship.
        if (isPressed && !isSecret && dataVo is { state: not ArmyState.Trading, hero_list: [{ user_rig_info: not null }, ..] })
        {
            BattleListWin.Instance?.showRigList(dataVo);
        }
        else
        {
            BattleListWin.Instance?.hideRigList();
        }
    }
}
