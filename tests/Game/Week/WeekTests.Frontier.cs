using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>
/// The fights in the open systems, to which the fleet flies from the camp's: giants, cities, fortresses and what leagues hold.
/// </summary>
public sealed partial class WeekTests
{
    /// <summary>All things in the open systems, the nearest system first.</summary>
    private static IEnumerable<MapThing> Frontier(Player me) =>
        map_area_config.GetList().Where(area => area.Area_Sort == AreaSort.Fight)
        .OrderBy(area => Roads.Find(me.Info.my_area_id, area.Id)!.Count).SelectMany(area => me.World.Module<StarSystems>().Of(area.Id));

    private MapThing Nearest(Func<Player, MapThing, bool> fits) => Ask(me => Frontier(me).First(thing => fits(me, thing)));

    /// <summary>Goes there as a link does, and chooses what to do.</summary>
    /// <param name="button">Of the ring round the target.</param>
    private void Aim(MapThing thing, string button = "attackArmyBt")
    {
        GoToMap();
        IncClass.gotoMoveToMap(thing.Area, thing.X, thing.Y);
        Settle(6);
        ClearScreen();
        Press(() => Tap(Map.Instance!.selectMapItem(thing.Id, thing.Sort)?.movieTexture.Node), "target on the map");
        Press(button);
    }

    /// <summary>Commanders of the league call one when somebody looks.</summary>
    private void JoinRally()
    {
        Repair();
        GoToMap();
        Press("gatherBt");
        Skip(5);
        Press("enterBattleBt");
        SendFleet();
    }

    /// <summary>Its wounds stay, so it is attacked again at once.</summary>
    private void AttackGiant()
    {
        const int MostAttacks = 3;
        Repair();
        var giant = Nearest((me, thing) => thing is { Sort: MapItemSort.Boss, BattleId: 0 }
            && me.World.Module<MapBattles>().RestLeft(thing) == 0);
        bool Lives() => Ask(me => me.World.Module<StarSystems>().Find(giant.Area, giant.Id, giant.Sort) is not null);
        for (var attacks = 0; attacks < MostAttacks && Lives(); attacks++)
        {
            Aim(giant);
            Press("warBt");
            SendFleet();
            Repair();
        }
    }

    /// <summary>The weakest out there, for a city's towers fight too.</summary>
    private void AttackCommander() => AttackCity(cities => cities[0]);

    /// <param name="choose">From the weakest to the strongest.</param>
    private void AttackCity(Func<List<MapThing>, MapThing> choose)
    {
        Repair();
        Aim(choose(Ask(me => Frontier(me)
            .Where(thing => thing is { Sort: MapItemSort.City, BattleId: 0 } && !me.World.Module<Shields>().Protects(thing)
                && !MapBattles.AreAllies(me, me.World.Find(thing.OwnerId)))
            .OrderBy(city => me.World.Find(city.OwnerId)!.Info.fire_power).ToList())));
        SendFleet();
    }

    /// <summary>Only officers call a rally against it, so the newcomer founds a league, and takes the nearest that is free.</summary>
    private void TakeStargate()
    {
        Repair();
        if (Common.userVo.guild_post != LeaguePost.Head)
        {
            FoundLeague();
        }

        Besiege(MapItemSort.StarGate);
    }

    /// <summary>The stargate has opened the way to it.</summary>
    private void TakePlanet()
    {
        Repair();
        Besiege(MapItemSort.Planet);
    }

    /// <summary>Others come soon after a member has entered. The fleet joins the guards, and is called home when they have held.</summary>
    private void DefendHolding()
    {
        Repair();
        bool IsAttacked(Player me, Holding held) => me.World.Module<Sieges>().IsAttacked(me.World.Module<Holdings>().Of(held.Id));
        Holding? Attacked(Player me) => me.World.Module<Leagues>().Of(me)!.Holdings.Find(held => IsAttacked(me, held));
        SkipUntil(me => Attacked(me) is not null, "an attack on what the league holds", step: Calendar.Minute);
        var held = Ask(Attacked)!;
        Aim(Nearest((_, thing) => thing.Is(held.Id, held.Sort)), "lookArmyBt");
        Press("joinBt");
        PickAndSend();
        SkipUntil(me => !IsAttacked(me, held), "the end of the attack");
        ClearScreen();
        if (Ask(me => me.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.StandPlanet)))
        {
            Aim(Nearest((_, thing) => thing.Is(held.Id, held.Sort)), "lookArmyBt");
            Press("userShipBt", "backBt", "confirmBt");
        }

        WaitForFleets();
    }

    /// <summary>The nearest of another camp whose guard stands.</summary>
    private void StormFortress()
    {
        Repair();
        Aim(Nearest((me, thing) => thing is { Sort: MapItemSort.Fortress, BattleId: 0 }
            && thing.Camp != me.Get<CampState>().Camp && !me.World.Module<Fortresses>().IsUnguarded(thing)));
        SendFleet();
    }

    private void Besiege(int sort)
    {
        Aim(Nearest((me, thing) => thing.Sort == sort && me.World.Module<Sieges>()
            .ObstacleFor(me.World.Module<Leagues>().Of(me)!, me.World.Module<Holdings>().Of(thing.Id)) is null));
        Press("member5Bt");
        _ = Tap("buyGoodsBt") && Tap("confirmBt");
        Press("supportBt");
        SendFleet();
    }

    private void FoundLeague()
    {
        if (IsInLeague)
        {
            GoToCity();
            Press("leagueBt", "memberBt", "leaveBt", "confirmBt");
            Skip(LeagueSearch.SecondsAfterLeaving);
        }

        while (Common.userVo.game_money < LeagueSearch.FoundingPrice)
        {
            Skip(Calendar.Hour);
            Harvest();
        }

        GoToCity();
        Press("leagueBt", "createBt");
        Write("leagueNameBt", "editLeagueNameBox/inputLeagueName", "Night Owls");
        Write("codeNameBt", "editCodeNameBox/inputCodeName", "OWL");
        Press("createBt");
        ClearScreen();
        SkipUntil(me => me.World.Module<Leagues>().Of(me)!.Members.Count > Fleet.Size, "commanders to join");

        void Write(string button, string field, string text)
        {
            Press(button);
            Driver.Type($"Main/JoinLeagueWin/createLeagueBox/{field}", text);
            Press("confirmBt");
        }
    }
}
