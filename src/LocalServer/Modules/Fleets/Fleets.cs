using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Keeps captains and ships, makes fleets of them, and knows how strong they are.</summary>
public sealed class Fleets : Module
{
    /// <summary>After the city, and before the features that need ships.</summary>
    public override ModuleOrder Order => ModuleOrder.Ships;

    /// <summary>A ship as windows show it: with captain, core and sciences, but in no formation.</summary>
    internal static ShipStats StatsOf(Player player, Ship ship) => StatsOf(player.Get<Hangar>(), Effects.Of(player), ship);

    /// <summary>A fleet's ships as they go into battle. Wrecks and ships in the dock keep their place empty.</summary>
    /// <param name="local">What the place of the battle adds, such as <see cref="CityDefence.ForDefenders(Player)"/>.</param>
    /// <param name="withWrecks">For battles that are fought with whole ships, whatever their state.</param>
    internal static List<FleetShip> LineUp(Player player, Fleet fleet, Bonuses? local = null, bool withWrecks = false)
    {
        var (hangar, effects) = (player.Get<Hangar>(), Effects.Of(player));
        var formation = hangar.FormationOf(fleet.Formation);
        var ships = new List<FleetShip>();
        foreach (var (position, id) in fleet.Captains.Index())
        {
            if (hangar.FindCaptain(id) is { } captain && hangar.ShipOf(captain) is { } ship && (withWrecks || ship.IsFit))
            {
                var (bonuses, place) = (Bonuses.Of(effects, ship.Design.RigTypeId).Add(local), formation.Places[position]);
                formation.AddTo(bonuses, position);
                ships.Add(new(captain, ship, ShipStats.Of(hangar, ship, bonuses), position, place.X, place.Y));
            }
        }

        return ships;
    }

    /// <summary>The sum of the powers that the cards of its ships show: a damaged ship counts less, a wreck nothing.</summary>
    internal static int PowerOf(Player player, Fleet fleet) => PowerOf(player, fleet, (ship, full) => ship.HullLeft(full));

    /// <summary>The same once all are repaired, for battles that are fought with whole ships and to measure a player by.</summary>
    internal static int WholePowerOf(Player player, Fleet fleet) => PowerOf(player, fleet, (_, full) => full);

    /// <summary>A player's five strongest ships, for rankings and as an opponent. Nobody becomes busy by it.</summary>
    internal static Fleet Strongest(Player player, Func<Captain, bool>? mayGo = null)
    {
        var (hangar, effects) = (player.Get<Hangar>(), Effects.Of(player));
        var best = hangar.Captains.Where(captain => hangar.ShipOf(captain) is not null && (mayGo?.Invoke(captain) ?? true))
            .OrderByDescending(captain => StatsOf(hangar, effects, hangar.ShipOf(captain)!).Power).Take(Fleet.Size);
        return new() { Captains = [.. best.Select(captain => captain.Id)], Formation = hangar.Defence.Formation };
    }

    /// <summary>Who would defend the city now. For each of the chosen who cannot, the strongest who is at home takes the place.</summary>
    internal static Fleet DefendersOf(Player player)
    {
        var hangar = player.Get<Hangar>();
        var chosen = hangar.Defence;
        if (chosen.Captains.Count == 0)
        {
            return Strongest(player, hangar.IsReady);
        }

        var reserve = Strongest(player, captain => hangar.IsReady(captain) && !chosen.Captains.Contains(captain.Id)).Captains;
        var next = 0;
        return new()
        {
            Formation = chosen.Formation,
            Captains =
            [
                .. chosen.Captains.Select(id =>
                    hangar.FindCaptain(id) is { } captain && hangar.IsReady(captain) ? id : reserve.ElementAtOrDefault(next++)),
            ],
        };
    }

    /// <summary>How many fleets may be out at once: one, until the dock is built.</summary>
    internal static int MostOut(Player player) => Math.Max(1, (int)Effects.Of(player)[EffectId.FleetsOut]);

    /// <summary>The fleet that a request asks for, or a refusal. Nothing changes until it is sent out.</summary>
    /// <param name="inAnyState">For battles that also take ships that are away, wrecked or in the dock.</param>
    internal static Fleet Pick(Player player, IReadOnlyList<long> captains, int formation, bool inAnyState = false)
    {
        var (hangar, info) = (player.Get<Hangar>(), player.Info);
        if (captains.Count is < 1 or > Fleet.Size || captains.Distinct().Count() < captains.Count)
        {
            throw new Refusal(Say.WrongInput);
        }

        foreach (var id in captains)
        {
            var captain = hangar.FindCaptain(id) ?? throw new Refusal(Say.TargetGone);
            if (!inAnyState && hangar.StateOf(captain) != HeroState.Free)
            {
                throw new Refusal(Say.CaptainBusy);
            }

            if (hangar.ShipOf(captain) is not { } ship || !(inAnyState || ship.IsFit) || ship.Design.Rank < info.civilization_min_rank
                || ship.Design.Rank > info.civilization_max_rank)
            {
                throw new Refusal(Say.NotReachedYet);
            }
        }

        if (!inAnyState)
        {
            CheckLeave(player, captains);
        }

        return new() { Captains = [.. captains], Formation = Formations.Require(player, formation_config.GetObj(formation).Id).Id };
    }

    /// <summary>Ships that fight for the city count as at home, but stay until the battle is over, whoever leads them by then.</summary>
    internal static void CheckLeave(Player player, IReadOnlyList<long> captains)
    {
        var hangar = player.Get<Hangar>();
        var ships = captains.Select(hangar.FindCaptain).OfType<Captain>().Select(hangar.ShipOf).OfType<Ship>();
        if (ships.Any(ship => IsDefending(player, ship)))
        {
            throw new Refusal(Say.NotDuringBattle);
        }
    }

    /// <summary>Whether a ship fights for its city at this moment.</summary>
    internal static bool IsDefending(Player player, Ship ship) => player.World.Module<Battles>().Find(player.Info.battle_id) is { } battle
        && battle.Fleets.Where(side => side.UserId == player.Id).SelectMany(side => side.Ships).Any(tally => tally.Ship.ShipId == ship.Id);

    /// <summary>From now on its captains are busy, and no longer in the guard.</summary>
    internal Fleet SendOut(Player player, Fleet fleet)
    {
        Add(player, fleet);
        World.Module<RepairDock>().Update(player);
        return fleet;
    }

    /// <summary>Gives a new fleet its id and its number.</summary>
    internal Fleet Add(Player player, Fleet fleet)
    {
        var fleets = player.Get<Hangar>().Fleets;
        fleet.Id = World.Module<StarSystems>().NewId();
        fleet.Number = Enumerable.Range(1, fleets.Count + 1).First(number => !fleets.Exists(other => other.Number == number));
        fleets.Add(fleet);
        return fleet;
    }

    /// <summary>Its captains are free again; the ships keep their damage.</summary>
    internal static void Disband(Player player, Fleet fleet)
    {
        player.Get<Hangar>().Fleets.Remove(fleet);
        player.World.Module<RepairDock>().Update(player);
    }

    /// <summary>
    /// Counts the power anew, and lets those who are the strongest now stand guard. Call it after whatever changes ships' numbers.
    /// </summary>
    internal static void Regroup(Player player)
    {
        Refresh(player);
        player.World.Module<Guards>().Muster(player);
    }

    /// <summary>Counts the player's power anew, without a look at the guard.</summary>
    internal static void Refresh(Player player)
    {
        var (hangar, effects) = (player.Get<Hangar>(), Effects.Of(player));
        player.Info.fire_power = hangar.Ships.Sum(ship => StatsOf(hangar, effects, ship).Power);
    }

    public override void OnFirstEnter(Player player)
    {
        var (info, hangar) = (player.Info, player.Get<Hangar>());
        var civilization = user_up_civilization_config.Of(0)!;
        info.civilization_min_rank = civilization.Min_Rank;
        info.civilization_max_rank = civilization.Max_Rank;

        // The fleets of an older save have been given their ships already.
        if (hangar.Ships.Count == 0)
        {
            FirstFleet.Give(hangar, World.Random);
            World.Module<Guards>().Muster(player);
        }
    }

    public override void FillPlayground(Player player)
    {
        FirstFleet.GivePlenty(player);
        World.Module<Guards>().Muster(player);
    }

    /// <summary>Only the guard comes along. Its id was the old map's, and it will take its post on the new one.</summary>
    public override void OnArrive(Player player, Player before)
    {
        var fleets = player.Get<Hangar>().Fleets;
        fleets.RemoveAll(fleet => fleet is not { IsGuard: true, CaptainState: HeroState.Free });
        fleets.ForEach(fleet => fleet.Id = World.Module<StarSystems>().NewId());
    }

    public override void Enter(Player player) => Refresh(player);

    /// <summary>
    /// Gifts always find room, however full the quarters and the yard are. Only spare ones can be paid with, the newest first.
    /// </summary>
    public override bool Keep(Player player, sbyte sort, int id, int num)
    {
        if (sort == GoodsSort.Hero)
        {
            var hangar = player.Get<Hangar>();
            SpareCaptains(hangar, id).TakeLast(-num).ToList().ForEach(captain => hangar.Captains.Remove(captain));
            for (var i = 0; i < num; i++)
            {
                hangar.Add(Captain.Roll(hero_config.GetObj(id), World.Random));
            }
        }
        else if (sort == GoodsSort.Rig)
        {
            var hangar = player.Get<Hangar>();
            SpareShips(hangar, id).TakeLast(-num).ToList().ForEach(ship => hangar.Ships.Remove(ship));
            for (var i = 0; i < num; i++)
            {
                hangar.Add(new Ship { RigId = rig_config.GetObj(id).Id });
            }

            Refresh(player);
        }
        else
        {
            return false;
        }

        World.Module<Quarters>().ShowRedPoints(player);
        return true;
    }

    public override int? Count(Player player, sbyte sort, int id) => sort switch
    {
        GoodsSort.Hero => SpareCaptains(player.Get<Hangar>(), id).Count(),
        GoodsSort.Rig => SpareShips(player.Get<Hangar>(), id).Count(),
        _ => null,
    };

    private static int PowerOf(Player player, Fleet fleet, Func<Ship, int, int> hullOf)
    {
        var (hangar, effects) = (player.Get<Hangar>(), Effects.Of(player));
        return fleet.Captains.Select(hangar.FindCaptain).OfType<Captain>().Select(hangar.ShipOf).OfType<Ship>().Sum(ship =>
        {
            var stats = StatsOf(hangar, effects, ship);
            return FleetPower.Left(stats.Power, hullOf(ship, stats.Hull), stats.Hull);
        });
    }

    private static ShipStats StatsOf(Hangar hangar, Effects effects, Ship ship) =>
        ShipStats.Of(hangar, ship, Bonuses.Of(effects, ship.Design.RigTypeId));

    private static IEnumerable<Captain> SpareCaptains(Hangar hangar, int hero) =>
        hangar.Captains.Where(captain => captain.HeroId == hero && captain.ShipId == 0);

    private static IEnumerable<Ship> SpareShips(Hangar hangar, int design) =>
        hangar.Ships.Where(ship => ship.RigId == design && hangar.CaptainOf(ship) is null);
}
