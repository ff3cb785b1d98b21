using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>Space towers and city modules.</summary>
internal sealed class TowerTour : Tour
{
    private const string Ground = "Main/CityWin/buildPanel/movePanel";
    private const string Kinds = "Main/SpaceTowerUpgradeWin/AnchorCenter";
    private const string Sockets = "Main/ModuleWin/AnchorCenter";
    private const int FirstKind = 61;

    public void Choose() => Touch(place: 6);

    public void Info()
    {
        Touch(place: 1);
        Click($"{Ground}/buildButtonList/buildButtonGrid/operationBt");
    }

    public void Upgrade()
    {
        EnterCity();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 10, defences: 6));
        Show(CityWin.Instance!.refreshData);
        Open<SpaceTowerUpgradeWin>();
    }

    public void Upgrading()
    {
        Upgrade();
        Click($"{Kinds}/upgradeBox/upgradeBt");
        Driver.Run(20);
    }

    public void Capped()
    {
        EnterCity();
        Open<SpaceTowerUpgradeWin>();
    }

    public void Empty() => Open<SpaceTowerUpgradeWin>();

    public void Ranges()
    {
        Capped();
        Click($"{Kinds}/rangeSwitchBt", "Main/SpaceTowerUpgradeWin/closeBt");
        Show(() => CityWin.Instance!.showTowerPlace(1));
    }

    public void AllKinds()
    {
        EnterCity();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 15, defences: 2));
        Show(CityWin.Instance!.refreshData);
        Touch(place: 6);
    }

    /// <summary>The towers that the player has placed meet a neighbour's fleet.</summary>
    public void Battle()
    {
        Enter(WinName.Map);
        proto_map_info city = null!;
        OnServer((world, player) =>
        {
            world.Module<Buildings>().Fill(player, 15, defences: 12);
            player.Info.now_build_line = 3;
            for (var place = 4; place <= 6; place++)
            {
                world.Module<Towers>().Handle(player, new send_make_build { build_id = (short)(FirstKind + place - 1), build_posi_id = place });
            }
        });
        Driver.Server.Advance(10 * Calendar.Minute);
        OnServer((world, player) =>
        {
            city = world.Module<StarSystems>().CityOf(player)!;
            var rival = world.Module<Commanders>().In(city.map_area_id).Where(one => !MapBattles.AreAllies(player, one)).MaxBy(one => one.Info.fire_power)!;
            Raiders.Attack(rival, city);
        });
        Driver.WaitUntil(() => city.battle_id > 0, "the attack", 600);
        Main.Instance.EnterBattle(city.battle_id, BattleType.Sigle, isIndex: false);
        Driver.WaitForBattle();
        Driver.Run(11);
    }

    public void Modules()
    {
        EnterCity();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, 10, defences: 6));
        Show(CityWin.Instance!.refreshData);
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + WinName.ModuleWin, 1);
        Open<ModuleWin>();
    }

    public void Module()
    {
        Modules();
        Click($"{Sockets}/position71");
    }

    public void Replace()
    {
        Module();
        Click($"{Sockets}/upgradeBox/changeBt");
    }

    public void Fit()
    {
        Modules();
        Click($"{Sockets}/position75");
    }

    private void EnterCity() => Enter(WinName.City);

    private void Touch(int place)
    {
        EnterCity();
        Show(() => CityWin.Instance!.showTowerPlace(place));
        Driver.ClickAt(Driver.Get($"{Ground}/fortress{place}").WorldPosition);
        Driver.Run(1);
    }
}
