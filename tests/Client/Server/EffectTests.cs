/*
 * Raises one level at a time and checks that the figures tied to its effects rise, both those that
 * windows show and those that the server works out. The Of... methods collect a Promise for each
 * source of effects; What_a_level_promises_is_kept sets each low, reads FiguresOf, sets it high
 * and reads again. Figures where less is better, such as times, are negated, so that one
 * comparison serves for all. The readings act on the real player, so they refill stocks and clear
 * away what they started. Two further tests cover full stores and VIP privileges.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Whatever a level promises in the tables, windows show and the server does.</summary>
public sealed class EffectTests
{
    /// <summary>
    /// Low and High are building levels; sciences go from 0 to High, and cores from 1 to TopCore.
    /// Plenty refills the stocks before each reading.
    /// </summary>
    private const int Low = 5, High = 20, TopCore = 30, Plenty = 100_000_000;

    /// <summary>Effects that no rule asks for by name: it reads them in the building's row.</summary>
    private const int Money = 1, Metal = 2, Particles = 3, RoomForMetal = 5, RoomForParticles = 6, MostTowers = 14;

    [Fact]
    public async Task What_a_level_promises_is_kept()
    {
        using var probe = await FleetTests.Entered(ServerSettings.Playground);
        probe.Server.Do(world =>
        {
            var me = world.Players.Single();
            // The spreads run the queries here, once. OfVip raises the VIP level while it is
            // collected, so the promises before it are measured with that level high at both
            // readings.
            Promise[] promises = [.. OfBuildings(me), .. OfSciences(me), .. OfCores(me), .. OfLeagues(me), OfVip(me)];
            // Assert.All goes through the whole list and reports the failures together, so one
            // broken effect does not hide the next.
            Assert.All(promises, promise =>
            {
                promise.SetHigh(false);
                // ToList is needed: a lazy query would first be read inside the loop, after
                // SetHigh(true), and would compare the high level with itself.
                var low = promise.Effects.Select(effect => FiguresOf(me, effect)).ToList();
                promise.SetHigh(true);
                foreach (var (effect, before) in promise.Effects.Zip(low))
                {
                    var after = FiguresOf(me, effect);
                    // Each figure in the list has to rise, so a window that promises more while
                    // the server gives the same fails, and so does the reverse.
                    Assert.All(before.Zip(after), figure =>
                        Assert.True(figure.First < figure.Second, $"{promise.Name}, effect {effect}: {figure.First} stays"));
                }
            });
        });
    }

    [Fact]
    public async Task What_the_stores_have_no_room_for_stays_in_the_mine()
    {
        using var probe = await FleetTests.Entered(ServerSettings.Playground);
        probe.Server.Do(world =>
        {
            const int Room = 10;
            var me = world.Players.Single();
            // The second figure is what an hour really brings. Reading it also empties the mine,
            // so the next line can set up another hour.
            var all = OutputOf(me, BuildId.Metal)[1];
            me.Get<CityState>().Buildings.Find(building => building.Id == BuildId.Metal)!.Since -= Calendar.Hour;
            // With room for only 10, the first harvest must fill the store to its limit and leave
            // the rest in the mine.
            me.Info.metal = me.Info.metal_max - Room;
            world.Module<Harvests>().Handle(me, new send_get_build_res { user_build_id = BuildId.Metal });
            Assert.Equal(me.Info.metal_max, me.Info.metal);
            me.Info.metal = 0;
            world.Module<Harvests>().Handle(me, new send_get_build_res { user_build_id = BuildId.Metal });
            // If an hour brings 1000, 10 went into the full store and 990 should still come; down
            // to 980 is accepted.
            Assert.InRange(me.Info.metal, all - (2 * Room), all - Room);
        });
    }

    [Fact]
    public async Task A_VIP_level_brings_more_builders_and_tries_and_free_minutes()
    {
        using var probe = await FleetTests.Entered(ServerSettings.Playground);
        probe.Server.Do(world =>
        {
            var me = world.Players.Single();
            List<double> Figures(bool isHigh)
            {
                SetVip(me, isHigh);
                // The count is what level 1 allows, in both runs, so a difference in the offer
                // comes from the VIP level and not from the purchases made.
                me.Get<SuppliesState>().Purchases[GoodsSort.Metal] = Privileges.At(1, Privilege.SupplyPurchases);
                // The building time is negated because it falls with the level: 600 seconds
                // against 540 become -600 and -540, which rises.
                return
                [
                    me.Info.now_build_line, -RecordOf(me, BuildId.Science).next_need_time,
                    world.Module<Supplies>().Handle(me, new send_get_buy_res_info())
                        .res_list.Single(offer => offer.goods_sort_id == GoodsSort.Metal).price,
                    world.Module<Arena>().Handle(me, new send_get_my_arena_service_info { type = ArenaMode.Champions }).max_num,
                    world.Module<Expeditions>().Handle(me, new send_get_expedition_info()).ref_num,
                ];
            }

            Assert.All(Figures(false).Zip(Figures(true)), figure => Assert.True(figure.First < figure.Second, $"It stays {figure.First}"));
        });
    }

    /// <summary>
    /// The row at level High only tells which effects the building has. Buildings without such a
    /// row, or whose first effect is not above 0, are left out, and a second effect is added only
    /// if there is one.
    /// </summary>
    private static IEnumerable<Promise> OfBuildings(Player me) =>
        from building in me.Get<CityState>().Buildings
        let level = build_up_config.Of(build_config.GetObj(building.Id).BuildSortId, High)
        where level is { EffId1: > 0 }
        select new Promise($"Building {building.Id}", [level.EffId1, .. level.EffId2 > 0 ? [level.EffId2] : Array.Empty<int>()], isHigh =>
        {
            building.Level = isHigh ? High : Low;
            // The level was written directly into the state, so the module is entered again to
            // work from it.
            me.World.Module<Buildings>().Enter(me);
        });

    /// <summary>
    /// Level 0 is the low side here, so the figure without the science is compared with the one at
    /// level 20.
    /// </summary>
    private static IEnumerable<Promise> OfSciences(Player me) =>
        from science in science_config.GetList()
        select new Promise($"Science {science.Id}", [science.EffId], isHigh => me.Get<Research>().Levels[science.Id] = isHigh ? High : 0);

    /// <summary>In a carrier, which has fighters too.</summary>
    private static IEnumerable<Promise> OfCores(Player me)
    {
        var hangar = me.Get<Hangar>();
        // First throws if the player owns no carrier, so the settings used must provide one.
        var carrier = hangar.Ships.First(ship => ship.Design.RigTypeId == RigType.Carrier);
        // Each core's row at level 30 is read column by column, and only columns above 0 become
        // effects; a core that adds nothing to dodging is not asked to raise it.
        return from row in magic_up_config.GetList()
               where row.Lv == TopCore
               let added = new (double Num, Stat Stat)[]
               {
                   (row.Atk, Stat.Attack), (row.Hp, Stat.Hull), (row.Hit, Stat.Hit), (row.Dodge, Stat.Dodge), (row.Range, Stat.Range),
                   (row.Speed, Stat.TravelSpeed), (row.Army_Atk, Stat.FighterAttack), (row.Army_Hp, Stat.FighterHull),
               }
               let effects = added.Where(one => one.Num > 0).Select(one => EffectId.For(one.Stat))
               select new Promise($"Core {row.MagicId}", [.. effects], isHigh =>
               {
                   // Any core with this id is removed first, so that the hangar holds just one, at
                   // the level wanted.
                   hangar.Cores.RemoveAll(core => core.Id == row.MagicId);
                   hangar.Cores.Add(new() { Id = row.MagicId, Level = isHigh ? TopCore : 1 });
                   // Fitting this core replaces the one from the promise before, so that only its
                   // own level makes the difference.
                   carrier.CoreId = row.MagicId;
               });
    }

    private static IEnumerable<Promise> OfLeagues(Player me)
    {
        var league = me.World.Module<Leagues>().Of(me)!;
        // Relies on the five league effects having consecutive ids that begin with
        // LeagueBuildSpeed; renumbering them would test the wrong ones.
        return from effect in Enumerable.Range(EffectId.LeagueBuildSpeed, 5)
               select new Promise("The league", [effect], isHigh =>
               {
                   // Clearing leaves a single effect in the league, at 0 or at 0.5, so the earlier
                   // ones cannot add to it.
                   league.Effects.Clear();
                   league.Effects.Add(new(effect, isHigh ? 0.5f : 0, int.MaxValue));
               });
    }

    private static Promise OfVip(Player me)
    {
        // The effects are read from the player's present level, so it has to be high before they
        // are listed.
        SetVip(me, isHigh: true);
        return new("VIP", [.. Privileges.EffectsOf(me).Select(entry => entry.Effect)], isHigh => SetVip(me, isHigh));
    }

    private static void SetVip(Player me, bool isHigh)
    {
        // Giving experience only adds to it. Without the reset, going from the last level back to
        // the first would leave the player at the last.
        me.Info.now_vip_exp = 0;
        me.Give(GoodsSort.VipExp, 0, vip_function_config.GetList().ElementAt(isHigh ? ^1 : 0).Exp);
    }

    /// <summary>What windows show of an effect, and what the server makes of it. The higher, the better for the player.</summary>
    private static List<double> FiguresOf(Player me, int effect)
    {
        var world = me.World;
        me.Info.game_money = me.Info.metal = me.Info.particle = Plenty;
        // An effect without a case of its own is looked for in the ships' numbers. If NumbersOf
        // does not know it either, the sum is 0 at both levels and the test fails, so a new effect
        // needs an entry in one of the two.
        return effect switch
        {
            Money => OutputOf(me, BuildId.Core),
            Metal or EffectId.MetalYield => OutputOf(me, BuildId.Metal),
            Particles or EffectId.ParticleYield => OutputOf(me, BuildId.Particle),
            RoomForMetal => [me.Info.metal_max],
            RoomForParticles => [me.Info.particle_max],
            EffectId.RoomForShips => [world.Module<ShipYard>().Handle(me, new send_get_make_list()).max_rig_num],
            EffectId.RoomForCaptains => [world.Module<Quarters>().Handle(me, new send_get_hero_list()).max_num],
            EffectId.BuildSpeed or EffectId.LeagueBuildSpeed => [-RecordOf(me, BuildId.Science).next_need_time],
            EffectId.RepairSpeed => RepairOf(me),
            EffectId.ResearchSpeed => [world.Module<CivilSciences>().List(me).add_par_exp],
            EffectId.FleetsOut => [world.Module<Dispatch>().Handle(me, new send_team_hero_list()).max_num],
            MostTowers => [TowersOf(me)],
            EffectId.StationHull => [CityDefence.StationOf(me).Hull],
            EffectId.TradeShips => [world.Module<TradePort>().Handle(me, new send_get_cargo_info()).max_cargo_rig_num],
            EffectId.TradeProfit => [ProfitOf(me)],
            EffectId.Cargo => [ProfitOf(me), OfShips(me, effect)],
            EffectId.SpyReports => [SpyTimeOf(me)],
            EffectId.SafeStock => [-MapBattles.Exposed(me).Metal],
            EffectId.CaptainExp => [ExperienceOf(me)],
            _ => [OfShips(me, effect)],
        };
    }

    /// <summary>What the window promises for an hour, and what has gathered after one.</summary>
    private static List<double> OutputOf(Player me, short id)
    {
        var info = me.Info;
        // FiguresOf has just filled both stocks, and a full store would leave the yield in the
        // mine.
        info.metal = info.particle = 0;
        me.Get<CityState>().Buildings.Find(building => building.Id == id)!.Since = me.World.Clock.Now - Calendar.Hour;
        var money = info.game_money;
        me.World.Module<Harvests>().Handle(me, new send_get_build_res { user_build_id = id });
        // The building brings one kind, so the other two terms add 0: with 120 metal the sum is 0
        // + 120 + 0. Money was not emptied, hence the difference.
        return [RecordOf(me, id).eff_num1, info.game_money - money + info.metal + info.particle];
    }

    private static proto_build_info RecordOf(Player me, short id) =>
        me.World.Module<Buildings>().Handle(me, new send_build_ref { user_build_id = id }).build_list.Single();

    /// <summary>How soon a ship would be whole, and is.</summary>
    private static List<double> RepairOf(Player me)
    {
        var (hangar, dock) = (me.Get<Hangar>(), me.World.Module<RepairDock>());
        // The ship needs a captain who is free.
        var ship = hangar.Ships.First(ship => hangar.CaptainOf(ship) is { } captain && hangar.StateOf(captain) == HeroState.Free);
        ship.Damage = 1;
        // Read before the repair begins, so that the time promised can be set against the time
        // really taken.
        var shown = new FleetRecords(me).Of(ship).repair_info!.rig_need_time;
        dock.Handle(me, new send_repair_rig { user_rig_id = ship.Id });
        var taken = ship.RepairEnds - me.World.Clock.Now;
        // Makes the ship whole at once, so that the reading at the other level can use it again.
        ship.Repair();
        return [-shown, -taken];
    }

    /// <summary>How many the player can place.</summary>
    private static int TowersOf(Player me)
    {
        var kind = Towers.KindsOf(me)[0];
        kind.Towers.Clear();
        // Places towers until one is refused; the number already standing picks the next free
        // place. With a limit of 3, the fourth attempt fails and the count stays 3.
        while (me.World.Try(() => me.World.Module<Towers>().Handle(me, new send_make_build
        {
            build_id = kind.Id, build_posi_id = build_posi_config.GetList()[kind.Towers.Count].Id,
        })))
        {
            // Ends the work on the tower just placed, so that the loop is stopped by the number of
            // towers and not by builders who are busy.
            kind.Towers[^1].Work = null;
        }

        return kind.Towers.Count;
    }

    /// <summary>
    /// The cast lets the prices add up as long; a sum of int would throw on overflow.
    /// </summary>
    private static long ProfitOf(Player me) => me.World.Module<TradePort>().Handle(me, new send_get_cargo_info())
        .cargo_list.SelectMany(goods => goods.planet_price_list).Sum(offer => (long)offer.game_money);

    private static int SpyTimeOf(Player me)
    {
        var (world, spies) = (me.World, me.World.Module<Spies>());
        var city = world.Module<StarSystems>().Things.First(thing => thing.Sort == MapItemSort.City && thing.OwnerId != me.Id);
        // One Detect item is given for each reading, so that the request that follows has one to
        // use.
        me.Give(GoodsSort.Item, GoodsIdEum.Detect, 1);
        spies.Handle(me, new send_map_ui_probe { id = city.Id, map_sort_id = MapItemSort.City });
        return spies.Look(me, city).spy_time;
    }

    /// <summary>
    /// Both levels book the same 1000 experience for the strongest fleet, so only the effect can
    /// change the sum over its captains.
    /// </summary>
    private static int ExperienceOf(Player me) => FightFleets.BookLosses(
        me, new(FightFleets.Whole(me, Fleets.Strongest(me), Side.Attackers)) { Exp = 1000 }).Sum(captain => captain.exp);

    /// <summary>The number that the effect raises, summed over all ships of the player.</summary>
    private static double OfShips(Player me, int effect) => me.Get<Hangar>().Ships
        .SelectMany(ship => NumbersOf(Fleets.StatsOf(me, ship))).Where(number => number.Effect == effect).Sum(number => number.Value);

    private static IEnumerable<(int Effect, double Value)> NumbersOf(ShipStats ship)
    {
        // Wings count as arms too, so an effect on hits, range or reloading is seen in a ship's
        // fighters as well as its guns.
        WeaponStats[] arms = [.. ship.Weapons, .. ship.Wings];
        // One number can stand under several effects: attack is listed for all ships, for the
        // ship's type and for the league. Reload is negated because a shorter cooling time is the
        // better one.
        return
        [
            (EffectId.For(Stat.Attack), ship.Attack), (EffectId.For(Stat.Attack, ship.Type), ship.Attack),
            (EffectId.LeagueAttack, ship.Attack),
            (EffectId.For(Stat.Hull), ship.Hull), (EffectId.For(Stat.Hull, ship.Type), ship.Hull),
            (EffectId.For(Stat.Hit), arms.Sum(weapon => weapon.Hit)), (EffectId.For(Stat.Dodge), ship.Dodge),
            (EffectId.For(Stat.Range), arms.Sum(weapon => weapon.Range)), (EffectId.For(Stat.Reload), -arms.Sum(weapon => weapon.CoolTime)),
            (EffectId.For(Stat.Reduction), ship.Less), (EffectId.LeagueReduction, ship.Less),
            (EffectId.For(Stat.TravelSpeed), ship.MapSpeed), (EffectId.LeagueTravelSpeed, ship.MapSpeed),
            (EffectId.For(Stat.FighterAttack), ship.Wings.Sum(wing => wing.Attack)),
            (EffectId.For(Stat.FighterHull), ship.Wings.Sum(wing => wing.Hull)),
            (EffectId.Gathering, ship.Gathering), (EffectId.LeagueGathering, ship.Gathering), (EffectId.Cargo, ship.Cargo),
        ];
    }

    /// <summary>
    /// SetHigh sets the level outright and does not step it, so it may be called in either order
    /// and more than once.
    /// </summary>
    private sealed record Promise(string Name, int[] Effects, Action<bool> SetHigh);
}
