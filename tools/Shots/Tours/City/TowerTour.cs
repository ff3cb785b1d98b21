/*
 * Shows the space towers, from choosing and upgrading them to a battle in which they fight, and
 * the modules of the city. Raise prepares the city on the server, and OpenTowers and Modules then
 * go in through the defensive field. The later scenes click on from these, so they need the same
 * buildings and sockets to be present.
 */
using System.Numerics;
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Shots;

/// <summary>Space towers and city modules.</summary>
internal sealed class TowerTour : Tour
{
    private const string Kinds = "Main/SpaceTowerUpgradeWin/AnchorCenter";
    private const string Sockets = "Main/ModuleWin/AnchorCenter";
    /// <summary>
    /// The build id of the first kind. Battle adds place - 1 to it, so places 4, 5 and 6 get ids
    /// 64, 65 and 66.
    /// </summary>
    private const int FirstKind = 61;

    public void Choose() => FromCity("fortress6");

    public void Info() => FromBuilding("fortress1", "operationBt");

    public void Upgrade()
    {
        Raise(10, defences: 6);
        OpenTowers();
    }

    public void Upgrading()
    {
        Upgrade();
        Click($"{Kinds}/upgradeBox/upgradeBt");
        Driver.Run(20);
    }

    /// <summary>
    /// Opens the same window as Upgrade but without raising the city first, and that is the whole
    /// difference between the two.
    /// </summary>
    public void Capped() => OpenTowers();

    public void Locked()
    {
        EnterAsNewcomer();
        Open<SpaceTowerUpgradeWin>();
    }

    public void Ranges()
    {
        Capped();
        // The ranges are switched on in the window, which is then closed so that the wheel acts on
        // the view behind it.
        Click($"{Kinds}/rangeSwitchBt", "Main/SpaceTowerUpgradeWin/closeBt");
        Driver.Stage.Input.WheelTurned(Vector2.Zero, -8);
        Driver.Run(2);
    }

    public void AllKinds()
    {
        Raise(15, defences: 2);
        Choose();
    }

    /// <summary>The towers that the player has placed meet a neighbour's fleet.</summary>
    public void Battle()
    {
        Enter(WinName.Map);
        MapThing city = null!;
        OnServer((world, player) =>
        {
            world.Module<Buildings>().Fill(player, 15, defences: 12);
            // One line for each of the three towers ordered below, so that none has to wait for
            // another.
            player.Info.now_build_line = 3;

            // Else somebody would try the new towers first.
            player.Get<RaiderState>().LastDay = world.Clock.Today;
            for (var place = 4; place <= 6; place++)
            {
                world.Module<Towers>()
                    .Handle(player, new send_make_build { build_id = (short)(FirstKind + place - 1), build_posi_id = place });
            }
        });
        // Gives the towers time to be built before the attack is sent.
        Driver.Server.Advance(10 * Calendar.Minute);
        OnServer((world, player) =>
        {
            // Kept outside the lambda because the wait and the battle below read its BattleId. The
            // rival is the commander with the most fire power in the same area who is no ally.
            city = world.Module<StarSystems>().CityOf(player)!;
            var rival = world.Module<Commanders>().In(city.Area).Where(one => !MapBattles.AreAllies(player, one))
                .MaxBy(one => one.Info.fire_power)!;
            Raiders.Attack(rival, city);
        });
        // The id stays at 0 until the fleet has arrived and the fight exists, and only then is
        // there a battle to enter.
        Driver.WaitUntil(() => city.BattleId > 0, "the attack", 600);
        Main.Instance.EnterBattle(city.BattleId, BattleType.Sigle, isIndex: false);
        Driver.WaitForBattle();
        Driver.Run(11);
    }

    public void Modules()
    {
        Raise(10, defences: 6);
        FromBuilding("defensiveFieldBox", "moduleBt");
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

    private void OpenTowers() => FromBuilding("defensiveFieldBox", "towerBt");

    /// <summary>
    /// Enters first, then fills the city to the level with that many defences. Callers open their
    /// window afterwards, so it shows the raised state.
    /// </summary>
    private void Raise(int level, int defences)
    {
        Enter();
        OnServer((world, player) => world.Module<Buildings>().Fill(player, level, defences));
    }
}
