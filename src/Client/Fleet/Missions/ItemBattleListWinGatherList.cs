/*
 * Shows one rally as a row and lets the player join it, look at it or jump to its target. OnCreate
 * binds the handlers once, and they read dataVo when they run, so initData can swap the rally
 * without binding again. Offer is for another kind of list: it replaces the join and countdown
 * handlers and decides anew whether joining is possible.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A rally of the player's league, or against it.</summary>
public sealed class ItemBattleListWinGatherList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("nameLab1")] private readonly Label nameLab1 = null!;
    [Child("nameLab2")] private readonly Label nameLab2 = null!;
    [Child("positionLab2")] private readonly Label positionLab2 = null!;
    [Child("battleStateLab")] private readonly Label battleStateLab = null!;
    [Child("battleTimeLab")] private readonly Countdown battleTimeLab = null!;
    [Child("enterBattleBt")] private readonly Button enterBattleBt = null!;
    [Child("joinedLab")] private readonly Node joinedLab = null!;
    [Child("viewBt")] private readonly Button viewBt = null!;

    public proto_mass_info dataVo { get; private set; } = new();

    /// <summary>While this activity runs, a player may send several fleets to a rally against a city.</summary>
    private static bool IsRallyActivityOn => Common.activeList.Exists(
        entry => entry.type == EventKind.LeagueWar && entry.begin_time < Common.userVo.system_time
            && Common.userVo.system_time < entry.end_time);

    public void initData(proto_mass_info rally)
    {
        dataVo = rally;
        var target = rally.tshort_guild_info;
        // The users of the side whose guild id is the attacker's. Without such a side the list is
        // empty, so the count below is 0 and the leader's name stays blank.
        var callers = rally.guild_list.Find(league => league.short_guild_info.guild_id == rally.atk_guild_id)?.user_list ?? [];
        // Looks through the users of all sides, so a defender counts as taking part too.
        var takesPart = rally.guild_list.Exists(side => side.user_list.Exists(user => user.user_id == Common.userId));
        Node.Get<Sprite>()!.PictureName = target.guild_id == Common.userVo.short_guild_info.guild_id
            ? "RightOtherBgGather" : "RightMyBgGather";
        // A player who is not in the rally may join. One who is in it may join again just while
        // the activity runs and the target is a city.
        ShowJoin(!takesPart || (IsRallyActivityOn && rally.tsort_id == MapItemSort.City));
        battleStateLab.Text = IncClass.Inter(Say.NameAndValue, IncClass.getTeamState(ArmyState.Support), callers.Count);
        headImg.PictureName = rally.tpic;
        leagueIcon.PictureName = target.guild_id > 0 ? $"league{target.guild_icon_id}" : "";
        nameLab1.Text = callers is [var leader, ..] ? IncClass.getUserName(leader.short_user_name) : "";
        nameLab2.Text = rally.target_name;
        positionLab2.Text = ItemBattleListWinBattleList.LinkTo(rally.tmap_area_id, rally.tx, rally.ty);
        if (rally.need_time > 0)
        {
            battleTimeLab.For(rally.need_time);
        }
    }

    /// <summary>For a list in which a planet's ships join, and not the player's.</summary>
    /// <param name="join">None if they have joined.</param>
    /// <param name="ask">Asks for the list again.</param>
    public void Offer(Action? join, Action ask)
    {
        // Overrides the choice initData made, so call this after initData; a later initData would
        // set the buttons by its own rule again.
        ShowJoin(join is not null);
        enterBattleBt.Click = _ => join?.Invoke();
        battleTimeLab.Ended = () => Later(1, ask);
    }

    protected override void OnCreate()
    {
        // The window may be gone when the delay is over, hence the check for null.
        battleTimeLab.Ended = () => Later(1, () => BattleListWin.Instance?.refreshData());
        enterBattleBt.Click = _ => Join();
        viewBt.Click = _ => Main.Open<GatherInfoWin>().initData(dataVo.id);
        positionLab2.Node.Get<TouchArea>()!.Click = _ => IncClass.leaveForPlace(dataVo.tmap_area_id, dataVo.tx, dataVo.ty);
    }

    private void ShowJoin(bool mayJoin)
    {
        enterBattleBt.Node.Active = mayJoin;
        joinedLab.Active = !mayJoin;
    }

    private void Join()
    {
        // The map knows more of a target that it shows: whose it is and how strong.
        var target = Common.mapDataVo?.map_list.Find(thing => thing.id == dataVo.ttool_id && thing.sort_id == dataVo.tsort_id) ?? new()
        {
            id = dataVo.ttool_id, sort_id = (short)dataVo.tsort_id, short_guild_info = dataVo.tshort_guild_info,
            map_area_id = dataVo.tmap_area_id, x = dataVo.tx, y = dataVo.ty,
            power = dataVo.guild_list.Where(league => league.short_guild_info.guild_id != dataVo.atk_guild_id)
                .Sum(league => league.user_list.Sum(user => user.power)),
        };
        WarWin.Open(new(BattleType.SupportBattle, target, dataVo.target_name) { MissionId = dataVo.id });
    }
}
