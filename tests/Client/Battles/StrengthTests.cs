/*
 * Starts battles of many kinds on a local server and checks the power that the player is told
 * beforehand. Each helper reads the shown number, brings the fight about and hands both to
 * Compare, which measures the defenders in the battle's own setup. Where a fight is offered as a
 * fair match, Offer fights it many times with other fleets and notes the share of victories. Both
 * gather results in fields, so that one run reports all mismatches at the end. The steps share one
 * world and change it, with damage, clock, level and league, so their order matters.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Every strength that is shown before a fight is the strength that fights, or it is not told: the arena, the wormhole, the story, trials,
/// team raids and invasions name none.
/// </summary>
public sealed class StrengthTests(ITestOutputHelper output) : MapBattleErrand
{
    /// <summary>
    /// The first four are passed to Place as the kind of thing to put on the map; Searches is how
    /// often the wormhole and the arena are asked for an opponent.
    /// </summary>
    private const int OutlawsInWaves = 214, Squid = 1801, Call = 2211, Sentry = 2301, Searches = 3;

    private readonly List<string> wrong = [];

    /// <summary>By kind of fight: of a hundred battles, how many are won with the power that its offers tell.</summary>
    private readonly Dictionary<string, List<int>> won = [];

    private Battles Battles => World.Module<Battles>();

    [Fact]
    public async Task Every_kind_of_battle_is_fought_with_the_power_that_was_shown()
    {
        await Enter();
        // The fights begin with ships that are not whole, so that a power shown for undamaged
        // ships can be told from the one that fights.
        Probe.Server.Do(_ => World.Commanders.ToList().ForEach(one => one.Get<Hangar>().Ships.ForEach(ship => ship.Damage = 0.3f)));
        // Strongest first, and each attack uses one up. Eight calls of Attack, the posted fleet
        // that is attacked and the two players of Field take eleven commanders; with fewer,
        // Dequeue throws.
        var rivals = new Queue<Player>(World.Commanders.OrderByDescending(one => one.Info.fire_power));

        var (giant, hunt) = (Place(Squid), Place(Call));
        hunt.TaskId = task_config.GetList().First(task => task.Task_SortId == TaskSort.Hunt).Id;
        Attack(Place(OutlawsInWaves));
        Attack(Place(Sentry));
        Attack(hunt, isOffer: true);
        // The giant is wounded to a third of its hulls before it is looked at, so that the window
        // and the battle both have to reckon with the wounds.
        Do(() => World.Get<Wounds>().Hulls[giant.Id] =
            World.Module<MapBattles>().EnemiesAt(giant).Single().Ships.ToDictionary(ship => ship.ArmyId, ship => ship.Hull / 3));
        Attack(giant);
        Attack(Existing(MapItemSort.Fortress));
        Attack(Existing(MapItemSort.ManorBuildBattery));
        Attack(Post(rivals.Dequeue(), giant));
        Attack(Existing(MapItemSort.City));
        Field(rivals.Dequeue(), rivals.Dequeue());
        Siege(MapItemSort.StarGate);
        Siege(MapItemSort.Planet);
        Raid();
        Expedition();
        Fort();
        Bounties(level: 5);
        Bounties(level: 14);
        Board();
        Wormhole();
        Arena();
        Assert.Empty(wrong);
        // It is the average of a kind that counts: shares of 60 and 100 make 80 and pass, although
        // one alone would fail.
        Assert.All(won.Values, shares => Assert.InRange(shares.Average(), 75, 100));

        // Finds a thing that the next rival can attack: outside the safe areas, not the player's
        // own, not where the fortress has fallen and not an ally's. It peeks at the queue because
        // Attack takes out that same rival afterwards.
        MapThing Existing(short sort) => Do(() => map_area_config.GetList().Where(area => !area.IsSafe)
            .SelectMany(area => Systems.Of(area.Id)).First(thing => thing.Sort == sort && thing.OwnerId != Me.Id
            && !World.Module<Fortresses>().HasFallen(thing.Area)
            && !MapBattles.AreAllies(rivals.Peek(), World.Find(thing.OwnerId))));

        void Attack(MapThing target, bool isOffer = false)
        {
            Probe.Server.Do(_ => Systems.Put(target));
            // Both numbers are read before the attacker is sent, as a player would see them when
            // deciding.
            var (card, report) = (Do(() => target.SeenBy(Me)).power, Do(() => Look(target)));
            // Arguments are evaluated from left to right, so Peek and Dequeue give the same rival.
            // Swapped, the fleet would be posted by one player and sent by another.
            var battle = Send(rivals.Peek(), Post(rivals.Dequeue(), target), target);
            var name = $"{Do(() => Battles.Find(battle)!.Setup.Kind)} {target.ResId}";
            Compare($"{name}, in its window", report, battle);
            if (isOffer)
            {
                Offer("Events", report, DefendersOf(battle));
            }

            if (target.Sort == MapItemSort.City)
            {
                // A city tells no power on the map; it has to be probed first, which Look does.
                Assert.Equal(0, card);
            }
            else
            {
                Compare($"{name}, on the map", card, battle);
            }
        }
    }

    /// <summary>The power that the window of a thing tells, of a city after the first probe.</summary>
    private int Look(MapThing target)
    {
        // An event tells its power through its task info, in need_num, and not through the scouts'
        // report.
        if (target.Sort == MapItemSort.Event)
        {
            return World.Module<CampEvents>().Handle(Me, new send_get_map_event_info { map_id = target.Id }).task_info!.need_num;
        }

        if (target.Sort == MapItemSort.City)
        {
            // Before the probe the report must give 0. The item is given first because the probe
            // is to be made with it, and the report is then asked for again.
            Assert.Equal(0, Report().fire_power);
            Me.Give(GoodsSort.Item, GoodsIdEum.Detect, 1);
            World.Module<Spies>().Handle(Me, new send_map_ui_probe { id = target.Id, map_sort_id = MapItemSort.City });
        }

        return Report().fire_power;

        recv_map_ui_probe_map_info Report() => World.Module<Scouts>().Handle(Me, new() { id = target.Id, map_sort_id = target.Sort });
    }

    /// <summary>The cards of a field's window show who gathers there; the field itself tells nothing.</summary>
    private void Field(Player holder, Player rival)
    {
        var mines = World.Module<Mines>();
        // The field must be empty, so that the fleet of the holder is the one whose ships are
        // added up below.
        var field = Do(() => Systems.Of(Me.Info.my_area_id).First(thing => thing.Sort == MapItemSort.Metal && !mines.WorkAt(thing).Any()));
        var guest = Post(holder, field);
        Do(() => Orders.Handle(holder, new send_team_atk_map_goods { atk_info = Order(guest, field.Id) }));
        // The guest needs time to arrive; until then there is no mine to look into.
        Until(() => mines.Handle(Me, new send_map_res_data_get_mine_info { map_id = field.Id }).mine_list.Count > 0);
        var ships = Do(() => mines.Handle(Me, new send_map_res_data_get_team_list { mission_id = guest.Id }).hero_list);
        var battle = Send(rival, Post(rival, field), field);
        Compare("Field", ships.Sum(ship => ship.user_rig_info!.power), battle);
        Assert.Equal(0, Do(() => field.SeenBy(Me)).power);
    }

    private void Siege(short sort)
    {
        // The search itself starts the siege: Attack is tried for one league after another until
        // it succeeds, and First stops at that holding. Enumerating it again would start further
        // sieges.
        var holding = Do(() => Systems.Things.First(thing => thing.Sort == sort && thing.BattleId == 0
            && World.Module<Leagues>().All.Any(league => World.Module<Besiegers>().Attack(league, World.Module<Holdings>().Of(thing.Id)))));
        var (card, window) = (0, 0);
        // The numbers are read anew on each pass while no battle has begun. The pass that finds
        // the battle leaves them alone, so what is kept is the last state before the fight.
        Until(() =>
        {
            var isBegun = holding.BattleId > 0;
            if (!isBegun)
            {
                Systems.Put(holding);
                card = holding.SeenBy(Me).power;
                window = World.Module<Holdings>().RecordOf(holding.Sort, (int)holding.Id, Me).team_power;
            }

            return isBegun;
        });
        Compare($"Holding {sort}, on the map", card, holding.BattleId);
        Compare($"Holding {sort}, in its window", window, holding.BattleId);
    }

    /// <summary>From the level on at which the camps open.</summary>
    private void Bounties(int level)
    {
        Probe.Server.Do(_ => Estate.Raise(Me, level));
        Probe.Server.Advance(Calendar.Day);
        var bounties = Do(() => World.Module<Wanted>().Handle(Me, new send_get_world_camp_user_reward()).user_list);
        Assert.Equal(3, bounties.Count);
        foreach (var target in bounties.Select(bounty => bounty.user_info!))
        {
            var (own, owner) = (Do(() => Fleets.WholePowerOf(Me, Fleets.Strongest(Me))), Do(() => World.Find(target.user_id)!));
            // The power told for a bounty must match exactly here, without the tolerance of
            // Compare.
            Assert.Equal(Do(() => FieldPower.Of(MapBattles.DefendersOfCity(owner))), target.power);
            // The fleets that try the city have the player's own power, since the bounties are
            // offered to him by his strength. Three cities at each of two levels give six shares
            // to average.
            Offer("Bounties", own, Do(() => MapBattles.DefendersOfCity(owner)), owner);
        }
    }

    private void Raid()
    {
        var raids = World.Module<SoloRaids>();
        var kind = Do(() => raids.Handle(Me, new send_get_fb_list()).fb_list[0]);
        Do(() => raids.Handle(Me, new send_team_atk_fb { atk_info = Team(kind.fb_type_id, hard: 1) }));
        // The list is asked for again, since the battle's id appears in it after the attack has
        // been sent. The power comes from the list read before.
        Compare("Raid", kind.hard_list[0].power, Do(() => raids.Handle(Me, new send_get_fb_list()).fb_list[0].battle_id));
        // Each solo raid at its first difficulty is tried by fleets exactly as strong as its
        // enemies.
        foreach (var first in RaidKind.Solo.Select(one => fb_config.Of(one, 1)!))
        {
            var enemies = SoloRaids.EnemiesOf(first);
            Offer("Raids", FieldPower.Of(enemies), enemies);
        }
    }

    /// <summary>Outlaws whom a teammate has already shot at.</summary>
    private void Board()
    {
        var boards = World.Module<MysteryBoards>();
        Do(() =>
        {
            // The room is made by hand with two seats, the player's and a strong mate's, and Begin
            // returns the id that the room keeps.
            var room = new Room { Id = 1, RaidId = fb_config.Of(RaidKind.Board, 1)!.Id };
            room.Members.AddRange(new[] { Me, Strongest() }.Select((mate, seat) =>
                new RoomMember { Id = mate.Id, Seat = seat + 1, Fleet = Fleets.Strongest(mate) }));
            World.Module<Rooms>().All.Add(room);
            return room.ToolId = boards.Begin(room);
        });
        var board = Do(() => boards.Find(1)!);
        var rule = fb_mystery_rule_config.GetList().First(rule => rule.IsBattle);
        var cell = new Cell
        {
            Position = board.Start + 1, RuleId = (short)rule.Id, State = CellState.Event, Hulls = [.. rule.ShipTypes.Select(_ => 0.4f)],
        };
        // Puts the prepared battle next to the start, in place of any cell there, so that the
        // position is found once.
        board.Cells = [.. board.Cells.Where(other => other.Position != cell.Position), cell];
        // The ships are read before the event begins, with hulls at 0.4, so the sum must already
        // count the damage.
        var ships = Do(() => boards.Handle(Me, new send_get_index_fb_mystery_rule { tool_id = 1, position = cell.Position }).hero_list);
        Do(() => boards.Handle(Me, new send_set_prof { tool_id = 1, prof_id = Profession.Gunner }));
        Do(() => boards.Handle(Me, new send_index_fb_mystery_rum_event { tool_id = 1, position = cell.Position }));
        Compare("Mystery board", ships.Sum(ship => ship.user_rig_info!.power), board.Walkers.Find(walker => walker.Id == Me.Id)!.BattleId);
    }

    /// <summary>It names no power, but chooses cities for the fleet that is to go there.</summary>
    private void Wormhole()
    {
        var wormholes = World.Module<Wormholes>();
        // Undoes the damage set at the start for the player's own ships before the search uses his
        // fleet.
        Probe.Server.Do(_ => Me.Get<Hangar>().Ships.ForEach(ship => ship.Damage = 0));
        Do(() => wormholes.Handle(Me, new send_edit_convey_team { atk_info = Team(0) }));
        for (var search = 0; search < Searches; search++)
        {
            var city = Do(() => World.Find(wormholes.Handle(Me, new send_collect_convey_info()).user_info!.user_id)!);
            Offer("Wormholes", Fleets.PowerOf(Me, Fleets.Strongest(Me)), Do(() => MapBattles.DefendersOfCity(city)), city);
        }
    }

    /// <summary>The first opponents of a season.</summary>
    private void Arena()
    {
        var (arena, own) = (World.Module<Arena>(), Do(() => Fleets.WholePowerOf(Me, Fleets.Strongest(Me))));
        var ranks = Do(() => Me.Get<Hangar>().Ships.ConvertAll(ship => (int)rig_config.GetObj(ship.RigId).Rank));
        // Takes the first row that is high enough and allows every ship's rank. With a power of
        // 1500 and rows of 1000, 2000 and 5000, it is 2000, or 5000 if a ship's rank is not
        // allowed at 2000.
        var bracket = arena_service_config.GetList().First(row => row.Power >= own && ranks.TrueForAll(row.AllowsRank));
        Do(() => arena.Handle(Me, new send_set_arena_server_team { type = ArenaMode.Champions, team_info = Team(bracket.Interval) }));
        for (var search = 0; search < Searches; search++)
        {
            long Battle() => arena.Handle(Me, new send_get_my_arena_service_info { type = ArenaMode.Champions }).battle_id;
            Do(() => World.Module<ArenaMatches>().Handle(Me, new send_arena_server_star_match { type = ArenaMode.Champions }));
            Until(() => Battle() > 0);
            Offer("Arena", own, DefendersOf(Do(Battle)));
            // The next search waits until this battle is over, or Battle would still return the
            // old id.
            Until(() => Battle() <= 0);
        }
    }

    private void Expedition()
    {
        var expedition = World.Module<Expeditions>();
        var town = Do(() => expedition.Handle(Me, new send_get_expedition_info()).user_list[0]);
        // The town is read before this attack, so the powers added up below are those offered and
        // not what is left.
        Do(() => expedition.Handle(Me, new send_team_atk_expedition { atk_info = Team(1) }));
        Compare(
            "Expedition", town.rig_list.Sum(ship => ship.power), Do(() => expedition.Handle(Me, new send_get_expedition_info()).battle_id));
    }

    private void Fort()
    {
        const int Outer = 14;
        var forts = World.Module<BaseBattles>();
        // The player first joins a league that still has room, as the fort is attacked by a
        // member.
        Probe.Server.Do(world => world.Module<Leagues>().Join(
            Me, world.Module<Leagues>().All.First(league => league.Members.Count < League.MostMembersAt(league.Level))));
        proto_battle_fort_info Look() =>
            forts.Handle(Me, new send_get_battle_fort_list()).battle_fort_list.Single(fort => fort.id == Outer);
        var power = Do(Look).power;
        // The power is read before the clock moves to the start of the next fort hours, when the
        // attack can be sent.
        Probe.Server.Advance(Do(() => World.Calendar.Next(BaseBattles.Hours).Begins) - Do(() => World.Clock.Now));
        Do(() => forts.Handle(Me, new send_team_atk_battle_fort { atk_info = Team(Outer) }));
        Until(() => Look().battle_id > 0);
        Compare("Fort", power, Do(Look).battle_id);
        Offer("Forts", power, DefendersOf(Do(Look).battle_id));
    }

    /// <summary>Tries a fight that is offered as fit for the player with other fleets of the power that is told of it.</summary>
    private void Offer(string what, int power, IEnumerable<FightFleet> enemies, Player? city = null)
    {
        const int Compared = 10, Seeds = 5;
        // Takes the ten commanders nearest to the told power and scales their ships to it, so that
        // it is the number that is tested and not one certain fleet. Against a city the attackers
        // also get what CityDefence gives them.
        var fleets = Do(() => World.Commanders.OrderBy(one => Math.Abs(one.Info.fire_power - power)).Take(Compared).Select(one =>
        {
            var fleet = FightFleets.Whole(one, Fleets.Strongest(one), Side.Attackers, city is null ? null : CityDefence.ForAttackers(city));
            return fleet with { Ships = FightFleets.OfPower(power, fleet.Ships) };
        }).ToList());
        // Each fleet fights with seeds 0 to 4, so there are 50 fights, run in parallel apart from
        // the server. A fight counts when the attackers win; 38 victories give 100 * 38 / 50 = 76.
        var victories = fleets.AsParallel().Sum(fleet => Enumerable.Range(0, Seeds).Count(seed =>
        {
            var fight = new Fight(new FightSetup { Fleets = [fleet, .. enemies] }, seed);
            fight.Run([]);
            return fight.Outcome!.Winner == Side.Attackers;
        }));
        // An existing list is kept, so several offers of one kind are averaged together.
        won.TryAdd(what, []);
        won[what].Add(100 * victories / (Compared * Seeds));
        output.WriteLine($"{what}: {won[what][^1]} % won with {power}");
    }

    /// <summary>
    /// The meaning of place depends on the message it goes into: a raid's type, a fort's id or an
    /// arena bracket.
    /// </summary>
    private proto_team_atk Team(long place, int hard = 0) =>
        new() { hero_id_list = Fleets.Strongest(Me).Captains, formation_id = 1, one2 = place, one3 = hard };

    /// <summary>
    /// The list is made inside the call, so nothing is left to be read from the battle later.
    /// </summary>
    private List<FightFleet> DefendersOf(long battle) =>
        Do(() => Battles.Find(battle)!.Setup.Fleets.Where(fleet => fleet.Side == Side.Defenders).ToList());

    private void Compare(string what, int shown, long battle)
    {
        const double Tolerance = 0.1;
        var fights = FieldPower.Of(DefendersOf(battle));
        // The allowance is a tenth of what fights: against 1000, a shown 1050 passes and 1150 is
        // noted. If nothing fights, just 0 passes.
        if (Math.Abs(shown - fights) > Tolerance * fights)
        {
            wrong.Add($"{what}: {shown} shown, {fights} fight");
        }
    }
}
