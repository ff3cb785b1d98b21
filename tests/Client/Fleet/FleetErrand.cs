/*
 * Gives window tests a signed-in player with a filled city, metal and money, and helpers that
 * click and read below the one window named in the constructor. Start makes the driver, enters the
 * game and waits for the city scene. Restart disposes the driver and starts another over the same
 * folder, so a new client loads what was written on the server. PassMidnight builds on Restart,
 * and a driver kept from before either call is no longer usable.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;

namespace Voidrim.Client.Tests;

/// <summary>A player of the ordinary world, in a city that has grown a little, who works on what makes a fleet stronger.</summary>
public abstract class FleetErrand : Errand
{
    protected const int CityLevel = 5;

    private readonly string window;

    protected FleetErrand(string window, int cityLevel = CityLevel)
        : base(pause: 0.4)
    {
        this.window = window;
        Start();
        OnServer(me =>
        {
            me.World.Module<Buildings>().Fill(me, cityLevel);
            me.Info.game_money = 10_000;
            me.Info.metal = 10_000;
            me.LogType = Reason.Silent;
        });
        Restart();
    }

    protected void Restart(int secondsLater = 0)
    {
        // Read before Dispose, so the next server goes on from this moment and not from the
        // default noon.
        var now = Driver.Server.Clock.Now;
        Driver.Dispose();
        Start(now + secondsLater);
    }

    /// <summary>Comes back shortly before the daily reset, and stays over it.</summary>
    protected void PassMidnight(Action? before = null)
    {
        // Added to the present time this gives a start at TodayEnds - 20, so the 20 seconds below
        // reach the reset. What before does still belongs to the old day.
        Restart(secondsLater: Driver.Server.Clock.TodayEnds - Driver.Server.Clock.Now - 20);
        before?.Invoke();
        Driver.Server.Advance(20);
        Driver.Run(1);
    }

    /// <summary>The ships of the player's guard as a battle gets them.</summary>
    protected IReadOnlyList<FightShip> InBattle()
    {
        IReadOnlyList<FightShip> ships = [];
        // OnServer has to run this before it returns, as the list is read right after it.
        OnServer(me => ships = FightFleets.Of(me, me.Get<Hangar>().Fleets[0], Side.Attackers).Ships);
        return ships;
    }

    protected void OpenAt(short building, string button)
    {
        CityWin.Instance!.showBuilding(building);
        Driver.Run(1);
        Driver.Click($"Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid/{button}");
        Driver.Run(0.5);
    }

    protected override string FullPath(string path) => $"Main/{window}/{path}";

    protected void Click(Component row, string path) => Click(row.Node.Find(path)!);

    protected List<T> Rows<T>()
        where T : Component => [.. Driver.Get($"Main/{window}").AllBelow<T>()];

    protected void Confirm()
    {
        Driver.Confirm();
        Driver.Run(0.5);
    }

    protected string Text(string path) => Driver.Text(FullPath(path));

    protected bool IsShown(string path) => Driver.Get(FullPath(path)).IsShown;

    private void Start(int time = GameDriver.Noon)
    {
        Driver = new GameDriver(settings: new ServerSettings { Folder = Folder, StartTime = time });
        Driver.Enter();
        Main.Instance.openScene(WinName.City);
        Driver.WaitUntil(() => Windows.IsOpen(WinName.SysWin) && !Driver.IsLoading, "the city", 20);
        Driver.Run(0.5);
    }
}
