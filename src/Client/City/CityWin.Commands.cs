/*
 * Carries out the clicks that BindFunctions and Settle bind to the bar's buttons and the gates.
 * openWin goes by the clicked node's name: first its own cases, then the tables Functions and
 * Gates. Closing the bar sets nowBuild to null but leaves Common.nowBuild, so commands that close
 * it first read the building from Common.nowBuild.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the buttons of the city do.</summary>
public sealed partial class CityWin
{
    private void openWin(Node go)
    {
        hideBuildButtonList();
        switch (go.Name)
        {
            case "operationBt":
                ShowInfo(isUpgrade: false);
                break;
            case "lvUpBt":
                ShowInfo(isUpgrade: true);
                break;
            // Functions lists this button too, with an empty window, so its case must stay above
            // the lookup there.
            case "overviewBt":
                ShowOwnCity();
                break;
            case var name when Array.Find(Functions, function => function.Button == name) is { } function:
                Main.Instance.OpenWindow(function.Window);
                break;
            case var name when Array.Find(Gates, gate => gate.Button == name) is { } gate:
                // With FunId 0, as for wormholeBattleBt, the window opens at once; otherwise
                // tipUnlockFun must return true.
                if (gate.FunId == 0 || IncClass.tipUnlockFun(gate.FunId))
                {
                    Main.Instance.OpenWindow(gate.Window);
                }

                break;
        }
    }

    private static void ShowInfo(bool isUpgrade)
    {
        if (Common.nowBuild is not { } build)
        {
            return;
        }

        if (!build.IsTowerPlace)
        {
            Main.Open<BuildInfoWin>().initData(isUpgrade);
        }
        else if (isUpgrade)
        {
            SpaceTowerUpgradeWin.Show(build.buildId);
        }
        else
        {
            Main.Open<SpaceTowerInfoWin>();
        }
    }

    private static void ShowOwnCity()
    {
        if (Common.mapDataVo?.map_list.Find(thing => thing.sort_id == MapItemSort.City && thing.user_id == Common.userId) is { } city)
        {
            Main.Open<UserInfoWin>().dataVo = city;
        }
    }

    private void cancelBuild()
    {
        // The bar is still open here, so nowBuild is set. The mission's id is kept from the moment
        // of asking: once the building has another, the question is moot.
        if (nowBuild is { missionId: var work } build)
        {
            IncClass.confirmWin(
                IncClass.Inter(Say.AskCancelConstruction), Deed.Loss("@Stop building"),
                _ => Net.send(new send_build_cancel_up { mission_id = work })).IsMoot = () => build.missionId != work;
        }
    }

    private void sendGetQuickBuildMoney()
    {
        hideBuildButtonList();
        if (Common.nowBuild is { } build)
        {
            BuildingSpeedUpWin.Show(build);
        }
    }

    private void destroyBuild()
    {
        hideBuildButtonList();
        if (Common.nowBuild is { IsTowerPlace: true } tower)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskRemoveTower), Deed.Loss("@Demolish"), _ => Remove(tower));
        }
    }

    /// <summary>
    /// Empties the place without waiting for an answer. clearData comes last, since the steps above
    /// still read the tower's id and position.
    /// </summary>
    private static void Remove(Build tower)
    {
        Net.send(new send_remove_build { id = tower.id, build_posi_id = tower.position });
        Common.buildFortressVos.Find(kind => kind.id == tower.id)?.posi_list.RemoveAll(place => place.id == tower.position);
        tower.clearData();
    }
}
