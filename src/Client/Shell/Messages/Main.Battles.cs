using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The window that warns of an attack.</summary>
public interface IBattleWarning
{
    void initData(recv_battle_open battle);
}

/// <summary>The map, as far as batteries fire on it.</summary>
public interface IMapFire
{
    /// <summary>The battery fires at the fleet, if both are in view.</summary>
    void sendFire(recv_planet_build_atk_team shot);
}

/// <summary>Battles that begin without the player's doing.</summary>
public sealed partial class Main
{
    /// <summary>Kinds of battles, as <see cref="Common.battleType"/> has them.</summary>
    internal const int TeamRaid = 21;
    private const int OwnCity = 1;
    private const int Arena = 10;
    private const int SharedRaid = 23;

    private static void mapTowerAtk(recv_planet_build_atk_team message)
    {
        if (message.is_team_death && Common.mapDataVo?.map_list is { } objects && objects.FindIndex(item => item.id == message.def_id) is var index and >= 0)
        {
            objects.RemoveAt(index);
        }

        Windows.Find<IMapFire>(WinName.Map)?.sendFire(message);
    }

    private void goBattle(long battle)
    {
        // While the scene loads, the battle that it loads for stays.
        if (IncClass.isShown(WinName.Battle) || Common.ReadyLoadScene != WinName.Battle)
        {
            (Common.openBattleType, Common.battleId) = (LiveBattle, battle);
            openScene(WinName.Battle);
        }
    }

    private void tipGoBattle(recv_battle_open message)
    {
        const int Seen = 21;
        const long CampsFrom = -1_000_000;
        if (IncClass.isShown(WinName.Battle) || message.battle_type_id == Seen || message.battle_id == Common.userVo.battle_id)
        {
            return;
        }

        if (message.battle_type_id is 7 or 18)
        {
            EnterBattle(message.battle_id, Arena, message.is_index);
        }
        else if (message.camps is <= CampsFrom or >= 0 && map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort != AreaSort.NewGuide)
        {
            WarnOfBattle(message);
        }
        else
        {
            EnterBattle(message.battle_id, OwnCity, message.is_index);
        }
    }

    internal void EnterBattle(long battle, int kind, bool isIndex)
    {
        (Common.openBattleType, Common.battleType, Common.battleId, Common.isIndex) = (LiveBattle, kind, battle, isIndex);
        openScene(WinName.Battle);
    }

    private void WarnOfBattle(recv_battle_open message)
    {
        if (Stage.Preferences.GetInt(PrefsName.BattleWarning) != 0)
        {
            Windows.Find<IOverlayNews>(WinName.SysWin)?.pushBattleWarning(message);
            return;
        }

        Windows.Close(WinName.ManorWin, WinName.NpcInfoWin, WinName.StargateWin, WinName.WarWin);
        IncClass.showBattleWarningWin();
        Windows.Find<IBattleWarning>(WinName.BattleWarningWin)?.initData(message);
    }
}
