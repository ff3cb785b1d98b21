using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The battle screen: it plays back what the server computes, live or as a replay, and sends the player's orders. It is made once;
/// leaving only hides it, and every entry begins with <see cref="initData"/>.
/// </summary>
public sealed partial class Battle : WindowBase, IServerWindow
{
    /// <summary>The values of <see cref="Common.openBattleType"/>.</summary>
    public const int Live = 1, Replay = 2;
    private const double ReportSeconds = 4;

    private static readonly string[] Tracks = ["pvp", "pvb", "pvn"];

    [Child("field/moveLayer/rigLayer")] private readonly RigLayer rigLayer = null!;
    [Child("field/moveLayer/effectLayer")] private readonly EffectLayer effectLayer = null!;
    [Child("plateLayer")] private readonly PlateLayer plateLayer = null!;
    [Child("BattleWin/TopRight/exitBattleBt")] private readonly Button exitBt = null!;

    private long _battleId;
    private bool _isIndex;
    private bool _isInfinity;
    private bool isFirstLoad;

    public Battle()
    {
        Cache = new(this);
        Sounds = new(this);
        Meteorites = new(this);
    }

    public static Battle? Instance => Windows.Find<Battle>();

    /// <summary>The player's camp; -1 for a spectator, 0 in a replay.</summary>
    public long userCamps { get; private set; }

    public ServerBattleType battleType { get; private set; }

    public int battleTimeSecond { get; private set; }

    /// <summary>Fixed steps since the battle was entered: all that happens on the field counts in these.</summary>
    public int Now { get; private set; }

    public bool IsLive { get; private set; }

    /// <summary>The report is open, or about to be.</summary>
    internal bool IsOver => hasEnded || Windows.IsOpen(WinName.BattleReportWin);

    internal Cache Cache { get; }

    internal Sparks Sparks { get; } = new();

    internal BattleSounds Sounds { get; private set; }

    internal Meteorites Meteorites { get; }

    /// <summary>Makes the screen ready, and asks for the battle that <see cref="Common"/> names.</summary>
    public void initData()
    {
        Arm();
        if (IsLive)
        {
            Net.send(new send_get_battle_info { is_index = _isIndex, battle_id = _battleId });
        }
        else if (Common.openBattleType == Replay)
        {
            Net.send(new send_get_battle_video
            {
                is_index = _isIndex, battle_id = _battleId, chapter_level_id = Common.battleStoryLevelId, parent_fb_id = Common.raidTypeId,
                hard = Common.nowCHooseRaidHard,
            });
        }
    }

    public void requestData(ServerData e)
    {
        if (IsShown)
        {
            Take(Net.recv(e.HeadData, e._data));
        }
    }

    public override void closeWin()
    {
        if (!Node.Active)
        {
            return;
        }

        Net.send(new send_close_battle { is_index = _isIndex, battle_id = _battleId });
        Common.battleStoryLevelId = 0;
        Common.raidTypeId = 0;
        Common.nowCHooseRaidHard = 0;

        // A player who comes from another battle has yet to hear of the one in his own city.
        Common.isBackFromBattle = Common.userVo.battle_id == 0 || Common.userVo.battle_id == _battleId;
        Common.isIndex = false;
        ClearField();
        Node.Active = false;
        SysWin.Instance?.initData(false);
        Main.Instance.openScene(Common.PreScence);

        // Whether it has ended by itself or was left after its last shot.
        if (battleType == ServerBattleType.Server_NewGuide)
        {
            NewGuideWin.Instance?.sendGetNextSetp();
        }
    }

    /// <summary>The battle is over: the report takes the screen's place.</summary>
    public void battleOverGetReport()
    {
        if (!IsShown || Windows.IsOpen(WinName.BattleReportWin) || _isHaveHelpArmy)
        {
            return;
        }

        Cancel(battleTimer);
        Cancel(invadeRoundTimer);
        if (battleType == ServerBattleType.Server_Story && TalkWin.Instance is not null)
        {
            // What is said after the victory comes first.
            Later(ReportSeconds, battleOverGetReport);
        }
        else if (battleType == ServerBattleType.Server_NewGuide)
        {
            closeWin();
        }
        else if (!Windows.IsOpen(WinName.RaidEndWin))
        {
            OpenReport();
        }
    }

    internal static int Steps(int milliseconds) => (int)((long)milliseconds * Flight.StepsPerSecond / 1000);

    /// <summary>Shows the empty screen, ready for the first message.</summary>
    internal void Arm()
    {
        Node.Active = true;
        Common.isIndex |= Common.battleType == BattleType.BaseBattle;
        _battleId = Common.battleId;
        _isIndex = Common.isIndex;
        IsLive = Common.openBattleType == Live;
        userCamps = 0;
        battleType = 0;
        battleTimeSecond = 0;
        _isInfinity = false;
        ClearField();
        ResetOverlay();
        SoundAction.PlayMusic(Tracks[Common.random.Next(Tracks.Length)]);
        SoundAction.Prepare(SoundName.Win_PVP, SoundName.Win_GVG);
    }

    /// <summary>Plays one message of the server.</summary>
    internal void Take(IRecord? message)
    {
        switch (message)
        {
            case recv_get_battle_info reply:
                loadRes(reply);
                break;
            case recv_get_battle_video reply:
                getBattleVideo(reply);
                break;
            case recv_battle_send_new_step step:
                Run(TalkWhenSeen(step, _battleId));
                break;

            // Pushes of a battle that was left a moment ago may still be on their way.
            case var _ when isFirstLoad:
                IncClass.getResult(message);
                break;
            case recv_battle_action round:
                battleAction(round);
                break;
            case recv_battle_ref_team_info arrivals:
                getReinforcements(arrivals);
                break;
            case recv_battle_over:
                readyBattleOver();
                break;
            case recv_battle_move_x_y reply:
                moveActionBack(reply);
                break;
            case recv_battle_skill_hit reply:
                getSkillNum(reply);
                break;
            case recv_ref_battle_rig reply:
                checkIsDead(reply);
                break;
            case recv_get_battle_goods_list loot:
                getRewardInfo(loot);
                break;
            case recv_ref_battle_army_cooltime wave:
                refreshInvadeCoolTime(wave);
                break;
            case recv_get_invade_user_list reply:
                getInvadeInfo(reply);
                break;
            case recv_get_battle_skill reply:
                getInvadeScience(reply);
                break;
            case recv_get_invade_army_info reply:
                refreshInvadeRigInfo(reply);
                break;
            case recv_ref_invade_user_list players:
                refreshInvadeInfo(players);
                break;
            default:
                IncClass.getResult(message);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        rigLayer.Show(this);
        effectLayer.Show(this);
        plateLayer.Show(this);
        exitBt.Click = _ => clickCloseWin();
        leadEnemy.Click = AttackLeadEnemy;
        BindCamera();
        BindOrders();
        BindOverlay();
        BindRewards();
        BindSettings();
        BindInvade();
    }

    protected override void OnStart() => initData();

    /// <summary>Nobody could read the opening under the loading screen, and its box closes by itself.</summary>
    private IEnumerator<Wait> TalkWhenSeen(recv_battle_send_new_step step, long battle)
    {
        yield return Wait.Until(() => !IncClass.isShown(WinName.LoadingWin));
        if (IsShown && _battleId == battle)
        {
            getTalkStep(step);
        }
    }

    private static void getTalkStep(recv_battle_send_new_step step)
    {
        Common.talkStep = step.new_step;
        Common.talkStepSortId = step.sort_id;
        Main.Open<TalkWin>();
    }

    /// <summary>Why the player may not leave a battle that is still undecided; null if nothing holds him.</summary>
    private string? ReasonToStay() => IsGuided ? IncClass.Inter(Say.SeeBattleThrough) : BattleKind.Current switch
    {
        { Hold: > 0 and var text } => IncClass.Inter(text),
        { VipToLeave: var level } when Common.userVo.vip_lv < level => IncClass.Inter(Say.NeedsVipTitle, IncClass.getVipTitle(level)),
        _ => null,
    };

    private void loadRes(recv_get_battle_info reply)
    {
        if (reply.is_over && Common.battleType == BattleType.Invade)
        {
            // Its end was told while the line was down.
            RaidEndWin.Open(Common.roomId);
            return;
        }

        if (reply.is_over || reply.battle_info is not { } info)
        {
            Refuse(Say.BattleOver);
            return;
        }

        _battleId = info.battle_id;
        ShowAuto((ServerBattleType)info.battle_type != ServerBattleType.Server_RealTimeArena);
        ShowKeepFormation(reply.is_team);
        userCamps = reply.user_camps;
        startLoad(info);
    }

    /// <summary>There is nothing to show: the player learns why, and is led back.</summary>
    private void Refuse(int text)
    {
        IncClass.tipTextWin(text);
        Later(1, closeWin);
    }

    private void readyBattleOver()
    {
        Cancel(battleOverGetReport);
        Later(ReportSeconds, battleOverGetReport);
        AnnounceEnd();
    }

    private void OpenReport()
    {
        resultBox.Active = settingBox.Active = rewardBox.Active = rigTypeTipBox.Active = false;
        Main.Open<BattleReportWin>().battleId = _battleId;
    }

    private void clickCloseWin()
    {
        if (!IsLive)
        {
            closeWin();
        }
        else if (hasEnded)
        {
            battleOverGetReport();
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskLeaveBattle), "@Leave", _ => LeaveLive()).IsMoot = () => hasEnded || !IsShown;
        }
    }

    private void LeaveLive()
    {
        if (!checkBattleIsOver() && ReasonToStay() is { } reason)
        {
            IncClass.tipTextWin(reason);
        }
        else
        {
            closeWin();
        }
    }
}
