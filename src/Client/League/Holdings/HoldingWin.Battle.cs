using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Sending a fleet: to attack, to join either side of a rally, or to be stationed.</summary>
public abstract partial class HoldingWin
{
    private Poll sidesPoll = null!;

    /// <summary>Where the player's fleets fly to.</summary>
    protected abstract proto_area_x_y_info Target { get; }

    protected abstract string TargetName { get; }

    /// <summary>Whether the player's league could attack it now.</summary>
    protected abstract bool IsInReach { get; }

    /// <summary>Whether the player's league has a way here; if not, the player is told what to take first.</summary>
    protected abstract bool checkIsAllowAttack();

    /// <summary>Whether the player may call a new attack; if not, the player is told why.</summary>
    protected abstract bool MayCallAttack();

    /// <summary>Opens again the planet or the stargate that is shown now; null if none is.</summary>
    internal static Action? WayBack() =>
        ManorWin.Instance?.nowVo is { id: var planet } ? () => ManorWin.Open(planet)
        : StargateWin.Instance?.nowVo is { id: var gate } ? () => StargateWin.Open(gate)
        : null;

    protected void getBattleInfo(proto_mass_info? rally)
    {
        if (rally is null || (nowVo!.mission_id < 1 && nowVo.battle_id < 1))
        {
            return;
        }

        var attacker = rally.guild_list.Find(league => league.short_guild_info.guild_id == rally.atk_guild_id)?.short_guild_info;
        var isListed = rally.guild_list.Exists(league => league.user_list.Exists(user => user.user_id == Common.userId));
        View.battleBox.initData(rally);
        View.ShowRally(attacker is null ? "" : IncClass.getGuildName(attacker), rally.need_time);
        View.joinBt.Node.Active = (IsOwn || attacker?.guild_id == MyLeague) && nowVo.battle_id == 0 && !isListed;
        View.joinedLab.Active = isListed;
        if (nowVo.battle_id > 0)
        {
            // Each answer tells what is left of both sides.
            sidesPoll.Again();
        }
    }

    /// <summary>A player to whom the box offers to join belongs to one of the sides, and needs no way to attack.</summary>
    private void Attack()
    {
        if (MyLeague == 0)
        {
            IncClass.tipTextWin(Say.OnlyLeaguesHoldThis);
        }
        else if (nowVo!.mission_id > 0)
        {
            Dispatch(BattleType.SupportBattle, nowVo.mission_id);
        }
        else if (!IsOwn && checkIsAllowAttack() && MayCallAttack())
        {
            Dispatch(BattleType.Sigle);
        }
    }

    private void userGarrisonArmy()
    {
        if (nowVo!.mission_id > 0)
        {
            IncClass.tipTextWin(Say.NoStationingUnderAttack);
            return;
        }

        Dispatch(BattleType.Sigle);
    }

    private void Dispatch(BattleType type, long rally = 0)
    {
        var target = new proto_map_info
        {
            id = id, sort_id = Sort, short_guild_info = nowVo!.short_guild_info, power = nowVo.team_power,
            map_area_id = Target.map_area_id, x = Target.x, y = Target.y,
        };
        WarWin.Open(new(type, target, TargetName) { MissionId = rally });
    }

    private void lookViewBattle()
    {
        var wayBack = WayBack();
        closeWin();
        Windows.Close(WinName.LeagueWin, WinName.CivilizationMapWin);
        Main.Instance.WatchBattle(nowVo!.battle_id, IncClass.checkIsIndexArea(Target.map_area_id), wayBack);
    }
}
