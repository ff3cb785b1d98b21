/*
 * Stages the windows of planets and stargates by changing who holds them on the server and then
 * opening the window in the client. Rule enters the game and hands the place to the player's
 * league; Visit shows the window and leaves ownership as it is, so Rule has to come first wherever
 * the scene needs an owner. GatePanel and the remaining clicks then lead to a single panel.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>The windows of a league's planet and of a stargate.</summary>
internal sealed class HoldingsTour : Tour
{
    private const string Manor = "Main/ManorWin/AnchorCenter/manorInfoBox/", Stargate = "Main/StargateWin/AnchorCenter/stargateInfoBox/";
    private const string Admin = HoldingView.Admin + "/";
    private const int FreePlanet = 2401, FreeGate = 1, HeldGate = 3;

    public void PlanetFree() => Visit(ManorWin.Open, FreePlanet);

    public void Planet()
    {
        Rule(MapItemSort.Planet, FreePlanet);
        Visit(ManorWin.Open, FreePlanet);
    }

    public void Seeds()
    {
        Planet();
        Click(Manor + HoldingView.Facts + "expBox/addBt");
    }

    public void Transfer()
    {
        Planet();
        Click(Manor + Admin + "transferMoneyBt", Manor + "transferMoneyBox/barImg");
    }

    public void Lord()
    {
        // With isLord false the league holds the planet while its Lord stays 0, so the window
        // opens on a planet whose lord has yet to be set.
        Rule(MapItemSort.Planet, FreePlanet, isLord: false);
        Visit(ManorWin.Open, FreePlanet);
        Click(Manor + Admin + "setLordBt");
    }

    public void Garrison()
    {
        Planet();
        OnServer((world, player) =>
        {
            var planet = world.Module<StarSystems>().Find(planet_config.GetObj(FreePlanet).Map_Area_Id, FreePlanet, MapItemSort.Planet)!;
            // Take(2) accepts a league with fewer members: one member simply sends one fleet.
            foreach (var member in world.Module<Leagues>().MembersOf(world.Module<Leagues>().Of(player)!).Take(2))
            {
                var order = Outings.OrderOf(Fleets.Strongest(member), planet);
                world.Try(() => world.Module<MarchOrders>().Handle(member, new send_team_atk_map_goods { atk_info = order }));
            }
        });
        Click(Manor + Admin + "userShipBt");
    }

    public void GateForeign()
    {
        Enter(WinName.Map);
        FromRing(ThingIn(planet_line_config.GetObj(HeldGate).FromAreaId, MapItemSort.StarGate, HeldGate));
    }

    public void Gate()
    {
        Rule(MapItemSort.StarGate, FreeGate);
        Visit(StargateWin.Open, FreeGate);
    }

    public void OverTheGalaxy()
    {
        Rule(MapItemSort.Planet, FreePlanet);
        Show(() => Main.Open<CivilizationMapWin>());
        Visit(ManorWin.Open, FreePlanet);
    }

    public void Tax() => GatePanel("taxBt");

    public void Passage() => GatePanel("channelBt");

    public void Guards() => GatePanel("shipBt");

    public void Attacked()
    {
        Planet();
        // The attacker is whichever league holds gate 3, so that gate must have a holder when the
        // scene starts.
        OnServer((world, _) => world.Module<Besiegers>().Attack(
            world.Module<Leagues>().HolderOf(MapItemSort.StarGate, HeldGate)!, world.Module<Holdings>().Of(FreePlanet)));
        Driver.Run(1);
    }

    public void Battle()
    {
        Attacked();
        // The server and the client move on in small turns until the planet has a battle id. The
        // limit ends the loop after 400 rounds, that is 1,200 on the server through Advance and 20
        // seconds of running, even if no battle begins.
        for (var step = 0; step < 400 && ManorWin.Instance!.nowVo!.battle_id == 0; step++)
        {
            Driver.Server.Advance(3);
            Driver.Run(0.05);
        }

        Driver.Run(1);
    }

    private void Visit(Action<int> open, int id) => Show(() => open(id));

    private void GatePanel(string button)
    {
        Gate();
        Click(Stargate + Admin + button);
    }

    /// <summary>The player heads the league that holds a place.</summary>
    private void Rule(short sort, int id, bool isLord = true)
    {
        Enter();
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            var league = leagues.Of(player)!;
            if (league.Find(player.Id)!.Post != LeaguePost.Head)
            {
                leagues.Appoint(player, LeaguePost.Head);
            }

            // Places where the player is already lord are given back with Lord 0, so the new one
            // is the only one left. FindAll builds a separate list, which lets Hold change
            // Holdings while ForEach runs.
            league.Holdings.FindAll(held => held.Lord == player.Id).ForEach(held => leagues.Hold(league, held with { Lord = 0 }));
            leagues.Hold(league, new(sort, id, isLord ? player.Id : 0));
            world.Module<Holdings>().Of(id).Money = 48_500;
        });
    }
}
