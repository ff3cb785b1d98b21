/*
 * Keeps the map of forts, the hours and the number of free ships up to date, and decides what a
 * click on a fort leads to. OnCreate sets up the poll and the countdowns, OnStart asks for the
 * first list, and the subclass sends the requests and feeds the replies back through ShowBattle,
 * ShowFort and refreshShipNum. ShowState alone sets _isOpen, which bars attacks outside the hours
 * and is passed on to the forts. showInfo sets nowBaseItem, from which openWarWin and UpdateTeams
 * work.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the windows of both fort battles share: the map, the hours, and what a click on a fort does.</summary>
public abstract partial class FortWin : BaseUI, IChatPreview, IRefreshable, IResumable
{
    private const int SecondsBetweenAsks = 8;

    [Child("mapBox")] private readonly FortMap map = null!;
    [Child("AnchorTop/startTime")] private readonly Label startTime = null!;
    [Child("AnchorTop/startTime")] private readonly Countdown untilStart = null!;
    [Child("AnchorTop/endTime")] private readonly Countdown endTime = null!;
    [Child("AnchorTopRight/closeBt")] private readonly Button closeBt = null!;
    [Child("AnchorTopRight/shipNum")] private readonly Label shipNum = null!;
    [Child("AnchorTopRight/leagueMoney")] private readonly Node leagueMoney = null!;
    [Child("AnchorTopRight/leagueMoney/numLab")] private readonly Label leagueMoneyLab = null!;
    [Child("AnchorBottomLeft/chatBt")] private readonly TouchArea chatBt = null!;
    [Child("AnchorBottomLeft/chatBt/chatTxt")] private readonly Label chatTxt = null!;
    [Child("AnchorBottomLeft/repairTipBt")] private readonly Button repairTipBt = null!;
    [Child("AnchorBottomLeft/repairTipBt/redPoint")] private readonly Node repairPoint = null!;

    private Poll listPoll = null!;
    private int _maxShipNum;

    /// <summary>Replies under way that are for an open list of teams; the others open it.</summary>
    private int teamUpdates;

    public Shown Shows => Shown.Fleets | Shown.League;

    /// <summary>The battle has begun and is not over.</summary>
    public bool _isOpen { get; private set; }

    /// <summary>The fort that was clicked last.</summary>
    public ItemBaseBattlePositionList? nowBaseItem { get; private set; }

    protected FortMap Forts => map;

    /// <summary>The window closes for a battle or a replay, which needs what <see cref="Common"/> says of it.</summary>
    protected static bool LeavesForBattle => Common.ReadyLoadScene == WinName.Battle;

    protected abstract BattleType Kind { get; }

    public virtual void refreshData()
    {
        listPoll.Now();

        // Replies may have been lost with the line.
        teamUpdates = 0;
    }

    public void Resume() => refreshData();

    public void showChat(string text) => chatTxt.Text = text;

    public void ShowRepairTip(bool isLit) => repairPoint.Active = isLit;

    public void openWarWin()
    {
        enemyBox.Active = false;
        // After this test nowBaseItem is not null, which the code below relies on.
        if (!_isOpen || nowBaseItem is null or { _state: FortState.Battle } or { _enterLastTime: > 0 })
        {
            IncClass.tipTextWin(Say.CannotAttackFortNow);
            return;
        }

        if (!IncClass.tipUnlockFun(FunId.isOpenBaseBattle))
        {
            return;
        }

        // The server would say so only after a fleet has been put together.
        var hasLeague = Common.userVo.short_guild_info.guild_id > 0;
        // Another league's attack bars the way, except at the league's own fort. For a player of
        // league 7, a fort of league 9 attacked by 12 is refused, attacked by 7 it is allowed, and
        // a fort of league 7 is allowed whoever attacks it.
        if (!hasLeague || (nowBaseItem is { IsOwn: false, dataVo.atk_guild_id: > 0 and var attacker } && !FortNames.IsOwnLeague(attacker)))
        {
            IncClass.tipTextWin(hasLeague ? Say.OtherLeagueAttacksFort : Say.InNoLeague);
            return;
        }

        WarWin.Open(new(Kind)
        {
            Subject = nowBaseItem._id, EnemyPower = nowBaseItem is { IsOwn: false, dataVo: { } fort } ? fort.power : 0,
        });
    }

    public override void closeWin()
    {
        base.closeWin();
        CancelAll();
        // A battle about to load still needs the type, and a type of another kind is not this
        // window's to clear.
        if (!LeavesForBattle && Common.battleType == Kind)
        {
            Common.battleType = BattleType.None;
        }

        IncClass.playMusicOfView();
    }

    protected abstract void AskForList();

    protected abstract void AskForTeams(int fortId);

    protected abstract string PictureOf(int fortId);

    protected override void OnCreate()
    {
        base.OnCreate();
        listPoll = new Poll(this, AskForList);
        closeBt.Click = clickCloseWin;
        chatBt.Click = _ => Main.Open<ChatWin>();
        repairTipBt.Click = _ => Main.Open<RepairWin>();
        endTime.Write = left => IncClass.Inter(Say.FortBattleEndsIn, IncClass.secondToTime(left));
        // The end comes from the countdown, with no message from the server. Each fort is told
        // separately, because it keeps its own flag for the running battle.
        endTime.Ended = () =>
        {
            ShowState(IncClass.Inter(Say.FortBattleOverToday));
            map.itemList.ForEach(fort => fort.EndBattle());
        };
        BindBoxes();
    }

    protected override void OnStart()
    {
        base.OnStart();
        SoundAction.PlayMusic("battle");
        showChat(SysWin.Instance?.ChatLine ?? "");
        refreshData();
    }

    /// <param name="notYet">What is said before the beginning.</param>
    protected void ShowBattle(List<proto_battle_fort_info> forts, int begins, int ends, string notYet)
    {
        var now = Common.userVo.system_time;
        // For hours from 1000 to 2000, 999 is too early, 1000 and 1999 are open, and 2000 is over.
        // ShowState sets _isOpen, so it comes before the lines that read it.
        ShowState(now < begins ? notYet : now < ends ? null : IncClass.Inter(Say.FortBattleOverToday));
        endTime.Until(_isOpen ? ends : 0);
        // Hidden before the start and shown during the battle; after the end it stays as it was.
        leagueMoney.Active = now >= begins && (_isOpen || leagueMoney.Active);
        if (now < begins)
        {
            untilStart.Write = left => $"{notYet} ({IncClass.secondToTime2(left)})";
            untilStart.Until(begins);
            // Asks again at the start itself if that is nearer than 8 seconds: with 3 seconds left
            // the wait is 3.
            listPoll.After(Math.Min(SecondsBetweenAsks, begins - now));
        }

        forts.ForEach(fort => map.Find(fort.id)?.initData(fort, PictureOf(fort.id), _isOpen));
        // Comes after all forts have their data, since the lanes depend on who holds the forts
        // before them.
        map.setPositionIsEnable();
    }

    /// <param name="isOwnArrival">Whose fleet has arrived; null if none has.</param>
    protected void ShowFort(proto_battle_fort_info? fort, bool? isOwnArrival)
    {
        if (fort is not null && map.Find(fort.id) is { } position)
        {
            position.initData(fort, PictureOf(fort.id), _isOpen);
            if (isOwnArrival is { } isOwn)
            {
                position.ShowArrival(isOwn);
            }
        }

        // A change of holder can open or close lanes to other forts, so all are worked out anew.
        map.setPositionIsEnable();
    }

    /// <summary>Asks anew who has fleets at the chosen fort, if that is the one that has changed.</summary>
    protected void UpdateTeams(proto_battle_fort_info? changed)
    {
        // A null change has no id and matches no fort.
        if (nowBaseItem is { } chosen && chosen._id == changed?.id)
        {
            teamUpdates++;
            AskForTeams(chosen._id);
        }
    }

    /// <summary>Whether the teams that have come are an update, and not what a click has asked for.</summary>
    protected bool TakeTeamUpdate()
    {
        var isUpdate = teamUpdates > 0;
        // UpdateTeams adds one for each request and a reply takes one off; at 0 the reply belongs
        // to a click.
        teamUpdates -= isUpdate ? 1 : 0;
        return isUpdate;
    }

    /// <summary>The hours have changed.</summary>
    protected void AskAgain() => listPoll.Again();

    protected void refreshShipNum(int busy, int? most = null)
    {
        // Without a new maximum the last one holds: 3 busy of 10 leaves 7, and a later 4 alone
        // leaves 6.
        _maxShipNum = most ?? _maxShipNum;
        shipNum.Text = Figures.OutOf(Math.Max(0, _maxShipNum - busy), _maxShipNum);
    }

    protected void ShowMoney(long money) => leagueMoneyLab.Text = Figures.Whole(money);

    /// <summary>
    /// The first case that fits decides. A fight or a fleet of the player comes before ownership,
    /// so the league's own fort under attack shows its teams, and only a quiet one is reported as
    /// its own.
    /// </summary>
    protected void showInfo(ItemBaseBattlePositionList position)
    {
        nowBaseItem = position;
        if (position.dataVo is not { } fort)
        {
            IncClass.tipTextWin(Say.CannotAttackFortNow);
        }
        else if (!position.IsReached)
        {
            IncClass.tipTextWin(Say.NoLaneToFort);
        }
        else if (position is { _state: FortState.Battle, _isHaveMe: true })
        {
            // The question lapses once the fort is no longer in battle; the state is read anew
            // from position, but the battle id is that of the click.
            IncClass.confirmWin(IncClass.Inter(Say.AskGoToBattleHere), "@Watch", _ => goBattle(fort.battle_id))
                .IsMoot = () => position._state != FortState.Battle;
        }
        else if (position._state != FortState.Idle || position._isHaveMe)
        {
            AskForTeams(fort.id);
        }
        else if (position.IsOwn)
        {
            IncClass.tipTextWin(Say.OwnFort);
        }
        else if (position._enterLastTime > 0)
        {
            IncClass.tipTextWin(IncClass.Inter(Say.FortOpensIn, IncClass.secondToTime2(position._enterLastTime)));
        }
        else if (FortNames.IsGarrison(position._leagueId))
        {
            // A garrison is shown in the box first; another league's fort leads straight to
            // openWarWin.
            showEnemyBox(position);
        }
        else
        {
            openWarWin();
        }
    }

    /// <param name="text">Null while the battle runs.</param>
    private void ShowState(string? text)
    {
        // Stopped first, because this countdown shares its node with startTime and would write
        // over the text set below.
        untilStart.Until(0);
        _isOpen = endTime.Node.Active = text is null;
        startTime.Node.Active = !_isOpen;
        startTime.Text = text ?? "";
    }

    private void goBattle(long battleId)
    {
        Main.Instance.EnterBattle(battleId, Kind, Common.isIndex);
    }
}
