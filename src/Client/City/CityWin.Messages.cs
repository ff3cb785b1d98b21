/*
 * Requests the city's state from the server and puts the replies into the buildings, towers and
 * wreckage. refreshData and Resume send the requests; requestData receives the replies and hands
 * each to its loader. loadBuildList fills every entry first and only then runs what depends on the
 * whole: the amber button, other windows, and leads that waited for the buildings. A list may name
 * only some buildings, and the others keep their state.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the server says about the city.</summary>
public sealed partial class CityWin
{
    private const double EffectSeconds = 1;

    /// <summary>No list of buildings has come yet.</summary>
    private bool isFirstLoad = true;

    /// <summary>The lowest building that can be raised.</summary>
    internal Build? Lowest => buildings.Where(build => build is { missionId: < 1, needGameMoney: >= 1 }).MinBy(build => build.lv);

    /// <summary>Requests all buildings again.</summary>
    public void refreshData()
    {
        // Towers and their kinds are emptied before the request, so that the reply fills them
        // anew. The buildings keep their old data, with which FillBuilding compares the new level.
        sky.Colour = SkyBox.ColourOf(Common.userVo.my_area_id);
        Common.buildFortressVos.Clear();
        towers.ForEach(tower => tower.clearData());
        Net.send(send_get_build_list.Id);
    }

    public void Resume()
    {
        Net.send(send_get_build_list.Id);
        Net.send(send_get_user_atk_info.Id);
    }

    public void requestData(ServerData e)
    {
        // A hidden city drops its messages; initData shows it again before it requests everything
        // anew.
        if (!Node.IsShown)
        {
            return;
        }

        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_build_list reply:
                loadBuildList(reply.build_list);
                loadWreckageList(reply.wreckage_list);
                break;
            case recv_build_ref reply:
                loadBuildList(reply.build_list);
                break;
            case recv_build_up reply:
                buildLvUpTime(reply);
                break;
            // Only a result above 0 leads to a new list; any other goes to the last case, which
            // hands it to getResult alone.
            case recv_get_build_res { result: > 0 } reply:
                // The goods are on their way to the player, but stay where they were.
                IncClass.getResult(reply);
                Net.send(send_get_build_list.Id);
                break;
            case recv_get_user_atk_info reply:
                tipBattle(reply);
                break;
            case recv_ref_wreckage_list reply:
                loadWreckageList(reply.wreckage_list);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public void loadBuildList(List<proto_build_info> list)
    {
        foreach (var data in list)
        {
            // Such an entry is a kind of tower with the places where it stands, not one building,
            // so it goes to the shared list and the towers instead of FillBuilding.
            if (data.build_sort_id == BuildSort.Fortress)
            {
                Replace(Common.buildFortressVos, data);
                NoteUpgrade(data);
                FillTowers(data);
                BuildingSpeedUpWin.Instance?.Follow(data);
            }
            else
            {
                FillBuilding(data);
            }
        }

        LightOneSite();
        Windows.Refresh(Shown.Buildings);
        if (isFirstLoad)
        {
            isFirstLoad = false;
            Windows.Find<LoadingWin>()?.readyCloseWin();
        }

        // The wish is cleared even if no building can be raised, so it holds for one list only.
        if (Common.isTipMinLvBuildButton)
        {
            Common.isTipMinLvBuildButton = false;
            if (Lowest is { } lowest)
            {
                IncClass.prepareBuildUp(lowest.buildId);
            }
        }

        // Runs after the buildings are filled, because a lead such as LeadToHarvest reads their
        // state. The field is emptied before the call, so the lead runs once.
        if (awaited is { } lead)
        {
            awaited = null;
            lead();
        }

        showTowerRange(Stage.Preferences.GetInt(PrefsName.IsShowTowerRange));
        IncClass.autoOpenWin();
    }

    /// <summary>Pieces that are not named stay as they are.</summary>
    public void loadWreckageList(List<proto_wreckage_info> list)
    {
        // Positions count from 1: position 1 is wreckages[0]. Entries outside the range are
        // skipped, as they have no place in the array.
        foreach (var data in list.Where(data => data.position is >= 1 and <= CityRules.WreckagePlaces))
        {
            wreckages[data.position - 1].initData(data);
        }
    }

    /// <summary>Of the places where something can be built, the cheapest has the amber button.</summary>
    private void LightOneSite()
    {
        // Both costs are added: 300 and 200 come before 100 and 450, as 500 is less than 550.
        // Without any site the result is null, and no building gets the light.
        var cheapest = buildings.Where(build => build.IsSite).MinBy(build => build.dataVo!.need_met + build.dataVo.need_game_money);
        buildings.ForEach(build => build.LightSite(build == cheapest));
    }

    /// <summary>
    /// Keeps one entry for each build_id; the new one goes to the end of the list.
    /// </summary>
    private static void Replace(List<proto_build_info> list, proto_build_info data)
    {
        list.RemoveAll(old => old.build_id == data.build_id);
        list.Add(data);
    }

    private void FillBuilding(proto_build_info data)
    {
        // Modules have no building on the platform, so they are only stored.
        if (data.build_sort_id == BuildSort.Module)
        {
            Replace(Common.buildModuleVos, data);
            return;
        }

        // Settle hides the tower places; they appear once this building has a level. The entry
        // then goes on to fill the building itself.
        if (data is { build_sort_id: BuildSort.CityDef, lv: > 0 })
        {
            Common.maxTowerNum = (int)data.eff_num2;
            towers.ForEach(tower => tower.Node.Active = true);
        }

        if (Find(data.build_id) is not { } build)
        {
            return;
        }

        // Must be worked out before initData takes over the new data. The first data of a building
        // is no growth; after that, level 3 becoming 4 plays the effect, and 4 staying 4 does not.
        var hasGrown = build.dataVo is not null && build.lv < data.lv;
        build.initData(data);
        if (hasGrown)
        {
            ShowEffect(build.Node, "ItemCoreDeviceWinUpgradeEff");
            SoundAction.PlayUISound(SoundName.lvUpTip);
        }

        // The open bar's offers depend on work and cost, which may just have changed.
        if (build == nowBuild)
        {
            ShowFunctions(build);
        }

        BuildingSpeedUpWin.Instance?.Follow(build);
    }

    /// <summary>Light that rises from the platform.</summary>
    private static void ShowEffect(Node over, string film)
    {
        const float Height = 96;
        IncClass.playEffect(over, film, EffectSeconds).Y = Height;
    }

    private void buildLvUpTime(recv_build_up reply)
    {
        // A refused upgrade or a negative time changes nothing here.
        if (!IncClass.getBackResult(reply.result) || reply.time < 0)
        {
            return;
        }

        if (reply.build_sort_id == BuildSort.Fortress)
        {
            // The reply names the player's own id of a kind or building, not the buildId that Find
            // looks for. The stored entry is changed in place, so no new list is needed.
            if (Common.buildFortressVos.Find(kind => kind.id == reply.user_build_id) is { } kind)
            {
                kind.need_time = reply.time;
                kind.mission_id = reply.mission_id;
                NoteUpgrade(kind);
                Windows.Refresh(Shown.Buildings);
            }

            return;
        }

        if (buildings.Find(build => build.id == reply.user_build_id) is { } build)
        {
            build.StartWork(reply);
            if (build == nowBuild)
            {
                ShowFunctions(build);
            }
        }
    }

    private static void tipBattle(recv_get_user_atk_info reply) =>
        Main.Instance.OpenWhenFree(() => Main.Open<UnderAttackWin>().initData(reply));
}
