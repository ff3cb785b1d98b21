using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Battles that begin without the player's doing.</summary>
public sealed partial class Main
{
    /// <summary>Their warnings wait until the player is free.</summary>
    private readonly List<recv_battle_open> unannounced = [];

    private static void mapTowerAtk(recv_planet_build_atk_team message)
    {
        if (message.is_team_death && Common.mapDataVo?.map_list is { } objects
            && objects.FindIndex(item => item.id == message.def_id) is var index and >= 0)
        {
            objects.RemoveAt(index);
        }

        if (Map.Instance is { IsShown: true } map)
        {
            // A planet's patrols fire like its batteries.
            (map.selectMapItem(message.atk_id, MapItemSort.ManorBuildBattery) ?? map.selectMapItem(message.atk_id, MapItemSort.ArmyTeam))
                ?.sendFire(message);
        }
    }

    private void goBattle(long battle)
    {
        // A battle that is loading, or still fought, is not replaced by another: that one is found where it was begun.
        if (IncClass.isShown(WinName.Battle) ? Windows.IsOpen(WinName.BattleReportWin) : Common.ReadyLoadScene != WinName.Battle)
        {
            Common.openBattleType = Battle.Live;
            Common.battleId = battle;
            openScene(WinName.Battle);
        }
    }

    /// <summary>To be done once, when the player is back from a battle.</summary>
    internal Action? AfterBattle { get; set; }

    private void tipGoBattle(recv_battle_open message)
    {
        const long CampsFrom = -1_000_000;
        var kind = (ServerBattleType)message.battle_type_id;
        if (IncClass.isShown(WinName.Battle) || kind is ServerBattleType.Server_Sneak || message.battle_id == Common.userVo.battle_id)
        {
            return;
        }

        if (kind.Has(ServerBattleTrait.IsArena))
        {
            EnterBattle(message.battle_id, BattleType.Arena, message.is_index);
        }
        else if (message.camps is <= CampsFrom or >= 0 && map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort != AreaSort.NewGuide)
        {
            WarnOfBattle(message);
        }
        else
        {
            JoinOwnBattle(message.battle_id, message.is_index);
        }
    }

    /// <summary>Enters a battle that has called the player away. Afterwards he is back at what he was doing.</summary>
    /// <param name="comeBack">Opens what was closed to tell him of the battle.</param>
    internal void JoinOwnBattle(long battle, bool isIndex, Action? comeBack = null)
    {
        comeBack ??= WayBack();
        InterruptForBattle();
        OpenBattle(Battle.Live, battle, BattleType.Sigle, isIndex, comeBack);
    }

    /// <param name="kind">Says where the player comes back to afterwards.</param>
    /// <param name="isIndex">The battle runs on the servers' common one.</param>
    internal void EnterBattle(long battle, BattleType kind, bool isIndex) => OpenBattle(Battle.Live, battle, kind, isIndex);

    /// <summary>
    /// Enters a battle that is under way. The kind that some window has left behind must not hold the player in it, nor lead him back to
    /// that window.
    /// </summary>
    /// <param name="comeBack">Opens what the player has left for it.</param>
    internal void WatchBattle(long battle, bool isIndex, Action? comeBack = null) =>
        OpenBattle(Battle.Live, battle, BattleType.None, isIndex, comeBack);

    /// <inheritdoc cref="EnterBattle"/>
    internal void ReplayBattle(long battle, BattleType kind, bool isIndex, Action? comeBack = null) =>
        OpenBattle(Battle.Replay, battle, kind, isIndex, comeBack);

    private void OpenBattle(int mode, long battle, BattleType kind, bool isIndex, Action? comeBack = null)
    {
        AfterBattle = comeBack;
        Common.openBattleType = mode;
        Common.battleType = kind;
        Common.battleId = battle;
        Common.isIndex = isIndex;
        openScene(WinName.Battle);
    }

    /// <summary>A warning that is open tells of the new battle; any other question is answered first.</summary>
    private void WarnOfBattle(recv_battle_open message)
    {
        if (Windows.IsOpen(WinName.BattleWarningWin))
        {
            BattleWarningWin.Show(message);
            return;
        }

        unannounced.Add(message);
        OpenWhenFree(() => AnnounceBattle(message), () => !unannounced.Contains(message));
    }

    private void AnnounceBattle(recv_battle_open message)
    {
        unannounced.Remove(message);
        if (IncClass.isShown(WinName.Battle))
        {
            return;
        }

        if (Stage.Preferences.GetInt(PrefsName.BattleWarning) != 0)
        {
            SysWin.Instance?.pushBattleWarning(message);
            return;
        }

        var holding = HoldingWin.WayBack();
        Windows.Close(WinName.ManorWin, WinName.NpcInfoWin, WinName.StargateWin, WinName.WarWin);
        BattleWarningWin.Show(message, holding);
    }

    /// <summary>A battle that has ended while its warning waited needs none any more.</summary>
    private void ForgetBattle(string id) => unannounced.RemoveAll(battle => $"{battle.battle_id}" == id);
}
