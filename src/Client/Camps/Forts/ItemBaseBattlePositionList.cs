using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

public enum FortState
{
    Idle,

    /// <summary>An attack is declared, and both sides may still send fleets.</summary>
    Countdown,
    Battle,
}

/// <summary>A fort on the map of either fort battle.</summary>
public sealed class ItemBaseBattlePositionList : Component
{
    private const int PressingSeconds = 10;
    private const float RoomAroundName = 12, MiddleSize = 1.3f, OwnSize = 1.15f, FaintGlow = 0.45f;

    [Child("bt")] private readonly Button bt = null!;
    [Child("holderImg")] private readonly Sprite holderImg = null!;
    [Child("ownImg")] private readonly Node ownImg = null!;
    [Child("targetImg")] private readonly Node targetImg = null!;
    [Child("battleEffect")] private readonly FilmPlayer battleEffect = null!;
    [Child("battleImg")] private readonly Node battleImg = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("tagImg")] private readonly Sprite tagImg = null!;
    [Child("leagueImg")] private readonly Sprite leagueImg = null!;
    [Child("startTipImg")] private readonly Sprite startTipImg = null!;
    [Child("battleTipImg")] private readonly Node battleTipImg = null!;
    [Child("battleTime")] private readonly Label battleTime = null!;
    [Child("battleTime")] private readonly Countdown timer = null!;

    private int entersAt;
    private bool hasLane, isMiddle, isRunning;

    public Button Button => bt;

    public int _id { get; set; }

    /// <summary>Null until the server has told of it.</summary>
    public proto_battle_fort_info? dataVo { get; private set; }

    public long _leagueId => dataVo?.short_guild_info.guild_id ?? 0;

    public FortState _state =>
        dataVo is { battle_id: > 0 } ? FortState.Battle : dataVo is { open_last_time: > 0 } ? FortState.Countdown : FortState.Idle;

    public bool _isHaveMe => dataVo?.user_id_list.Contains(Common.userId) ?? false;

    /// <summary>Seconds until it may be attacked.</summary>
    public int _enterLastTime => Math.Max(0, entersAt - Common.userVo.system_time);

    public bool IsOwn => FortNames.IsOwnLeague(_leagueId);

    /// <summary>It lies in the outer ring, or the player's league holds it, a fort before it, or is attacking it.</summary>
    public bool IsReached => hasLane || IsOwn || _isHaveMe || FortNames.IsOwnLeague(dataVo?.atk_guild_id ?? 0);

    /// <summary>The player's league may send fleets against it at this moment.</summary>
    public bool IsTarget => isRunning && dataVo is { } fort && !IsOwn && IsReached && _state != FortState.Battle && _enterLastTime == 0
        && Common.userVo.short_guild_info.guild_id > 0 && (fort.atk_guild_id == 0 || FortNames.IsOwnLeague(fort.atk_guild_id));

    /// <summary>It is bigger, and its signs stand in one row, between the names of the forts above and below.</summary>
    public void MakeMiddle()
    {
        isMiddle = true;
        startTipImg.Node.Position = new(66, -12);
        battleTime.Node.Position = new(86, -12);
        tagImg.Node.Position = leagueNameLab.Node.Position = new(6.5f, -38);
    }

    /// <param name="picture">Without the ending that tells the holder.</param>
    /// <param name="isOpen">Outside the battle's hours no time is shown.</param>
    public void initData(proto_battle_fort_info fort, string picture, bool isOpen)
    {
        (dataVo, isRunning) = (fort, isOpen);
        entersAt = Common.userVo.system_time + fort.enter_last_time;
        var isGarrison = FortNames.IsGarrison(_leagueId);
        bt.PictureName = picture + (isGarrison ? 0 : IsOwn ? 1 : 2);
        nameLab.Text = $"{fort.id % FortChart.IdsPerLevel}";
        leagueNameLab.Text = isGarrison ? "" : FortNames.HolderOf(fort);
        holderImg.Node.Active = tagImg.Node.Active = !isGarrison;
        holderImg.Colour = IsOwn ? Colours.League : Colours.Hostile;
        tagImg.PictureName = IsOwn ? "NameTagLeague" : "NameTagHostile";
        tagImg.Width = leagueNameLab.TextSize.X + RoomAroundName;
        LeagueSign.ShowEmblem(leagueImg, isGarrison ? 0 : fort.short_guild_info.guild_icon_id);
        startTipImg.PictureName = FortNames.IsOwnLeague(fort.atk_guild_id) ? "AtkTips1" : "AtkTips0";
        startTipImg.Node.Active = _state == FortState.Countdown;
        battleTipImg.Active = _isHaveMe;
        battleEffect.Node.Active = battleImg.Active = _state == FortState.Battle;
        if (_state == FortState.Battle)
        {
            battleEffect.Play("BattleEffect");
        }

        var seconds = fort.open_last_time > 0 ? fort.open_last_time : fort.enter_last_time;
        battleTime.Node.Active = isRunning && seconds > 0;
        timer.For(seconds);
    }

    public void ShowLane(bool isOpen)
    {
        hasLane = isOpen && dataVo is not null;
        isShowState();
    }

    /// <summary>The hours are over, and nothing can be attacked any more.</summary>
    public void EndBattle()
    {
        isRunning = false;
        isShowState();
    }

    /// <summary>Says for a moment that a fleet has arrived.</summary>
    public void ShowArrival(bool isOwn)
    {
        const float Away = 48, UpperPlates = 84;
        var tip = Stage.Layouts.Create(isOwn ? "ItemBaseBattleWinReinforceTips" : "ItemBaseBattleWinEnemyTips", Node)!;
        tip.Y = Away;
        if (tip.BoxOnScreen().Top < UpperPlates - (Stage.Size.Y / 2))
        {
            // The plates at the upper edge would hide it.
            tip.Y = -Away;
        }

        // Over the names of the forts around.
        tip.Add<Panel>().Depth = 1;
        tip.Destroy(1);
        SoundAction.PlayUISound(SoundName.Tip);
    }

    protected override void OnCreate()
    {
        timer.Write = IncClass.secondToTime2;
        timer.Tick = left => battleTime.Colour = left > PressingSeconds ? ColorType.NoColor : ColorType.RedColor;
        timer.Ended = () =>
        {
            battleTime.Node.Active = false;
            isShowState();
        };
    }

    private void isShowState()
    {
        var isClosed = !IsReached || _enterLastTime > 0;
        var isGarrison = FortNames.IsGarrison(_leagueId);

        // A league's fort keeps its colour, so that one sees who holds what.
        bt.Node.Alpha = !isClosed || IsOwn ? 1 : isGarrison ? 0.45f : 0.75f;
        lockImg.Active = isClosed && _state != FortState.Battle && !IsOwn;

        // The eye finds first what is the league's own, then what it can take.
        ownImg.Active = IsOwn;
        targetImg.Active = IsTarget;
        holderImg.Node.Alpha = IsOwn || IsTarget ? 1 : FaintGlow;
        var size = isMiddle ? MiddleSize : IsOwn ? OwnSize : 1;
        (bt.Node.Scale, ownImg.Scale, targetImg.Scale) = (new(size), new(isMiddle ? MiddleSize : 1), new(isMiddle ? MiddleSize : 1));
    }
}
