/*
 * Turns a commander's level into what they own. Raise is the way up: it sets the civilization
 * bounds, then the city, the ships with their captains, the sciences and the stores, and leaves
 * levels that are already higher alone. Limit is the way down: it cuts what exceeds a level, then
 * calls Raise to fill what lies below it. FillStores also serves alone, between levels, and
 * PartTwins needs only a hangar.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What a commander has at a level: city, sciences, captains and ships.</summary>
public static class Estate
{
    private const int MostShips = 7;

    /// <summary>The first of the ten city modules.</summary>
    private const int FirstModule = 71;

    /// <summary>Hot barrels, steady hands, double plating, sidestep.</summary>
    private static readonly int[] Sciences = [101, 102, 201, 202];

    /// <summary>Keeps what the commander has, and brings it up to the level.</summary>
    public static void Raise(Player commander, int level)
    {
        // The seed mixes commander, level and world, so the same holdings at the same level grow
        // the same way again. One generator runs through city and then ships: an added draw or a
        // changed order shifts all that follows. Overflow may wrap, since only the mixing matters.
        var random = new Random(unchecked((((int)commander.Id * Career.TopLevel) + level) ^ commander.World.Seed));
        var rank = RankAt(level);
        var civilization = user_up_civilization_config.GetList().First(row => row.Build_Max >= level && row.Max_Rank >= rank);
        var info = commander.Info;
        info.civilization_max_build_lv = civilization.Build_Max;
        info.civilization_min_rank = civilization.Min_Rank;
        info.civilization_max_rank = civilization.Max_Rank;

        RaiseCity(commander.Get<CityState>(), level, random);
        RaiseShips(commander.Get<Hangar>(), level, rank, random);
        // Nothing is studied before level 6, which gives 2; level 30 gives 10.
        foreach (var science in level < 6 ? [] : Sciences)
        {
            commander.Get<Research>().Levels[science] = level / 3;
        }

        FillStores(commander, level);
        Fleets.Refresh(commander);
    }

    /// <summary>The commanders of older saves had more than their age allows players.</summary>
    internal static void Limit(Player commander, int level)
    {
        var (city, hangar, research) = (commander.Get<CityState>(), commander.Get<Hangar>(), commander.Get<Research>());
        foreach (var building in city.Buildings)
        {
            building.Level = Math.Min(building.Level, level);
        }

        // The places depend on the level of the city's defence, so they are counted after the
        // buildings have been lowered.
        var places = TowerPlaces(city).Select(place => (int)place.Id).ToHashSet();
        city.Buildings.ForEach(building => building.Towers.RemoveAll(tower => !places.Contains(tower.Place)));
        foreach (var ship in hangar.Ships)
        {
            var rank = Math.Min(ship.Design.Rank, RankAt(level));
            ship.RigId = rig_config.Of(ship.Design.RigSortId, rank)!.Id;
            ship.Levels[0] = Math.Min(ship.Levels[0], rig_config.DeviceLevelsPerRank * rank);
            for (var slot = 1; slot < Ship.Slots; slot++)
            {
                ship.Levels[slot] = Math.Min(ship.Levels[slot], rig_config.EquipLevelsPerRank * rank);
            }
        }

        hangar.Captains.ForEach(captain => captain.Level = Math.Min(captain.Level, 2 * level));
        // Raise skips sciences below level 6, so they are set here for low levels too: 1 at level
        // 5, 0 at level 2.
        Array.ForEach(Sciences, science => research.Levels[science] = level / 3);
        Raise(commander, level);
    }

    /// <summary>In older saves one captain could serve a commander twice: somebody like him takes the second place.</summary>
    internal static void PartTwins(Hangar hangar)
    {
        // The first of each group keeps his name. The list is fixed beforehand because the loop
        // changes the very ids it is grouped by.
        foreach (var twin in hangar.Captains.GroupBy(captain => captain.HeroId).SelectMany(same => same.Skip(1)).ToList())
        {
            var hero = hero_config.GetObj(twin.HeroId);
            // The nearest rank among unused heroes for the same type of ship; without one the twin
            // stays as he is. The hangar is searched anew for each twin, so two never get the same
            // substitute.
            twin.HeroId = hero_config.GetList()
                .Where(other => other.RigTypeId == hero.RigTypeId && !hangar.Captains.Exists(captain => captain.HeroId == other.Id))
                .MinBy(other => Math.Abs(other.Rank - hero.Rank))?.Id ?? twin.HeroId;
        }
    }

    /// <summary>There is always something to plunder, and enough to donate.</summary>
    public static void FillStores(Player commander, int level)
    {
        // At level 10 the stock is 1,000 * 10 * 14 = 140,000. Stores are only topped up to these
        // floors, never reduced.
        var (info, stock) = (commander.Info, 1_000 * level * (level + 4));
        info.money = Math.Max(info.money, 100 * level);
        info.game_money = Math.Max(info.game_money, 2 * stock);
        info.metal = Math.Max(info.metal, stock);
        info.particle = Math.Max(info.particle, stock / 2);
    }

    /// <summary>
    /// Whole division gives rank 1 up to level 4, rank 2 from level 5, rank 3 from level 8 and rank
    /// 9 at level 30.
    /// </summary>
    private static int RankAt(int level) => 1 + ((level - 1) * 2 / 7);

    private static void RaiseCity(CityState city, int level, Random random)
    {
        foreach (var row in build_config.GetList())
        {
            var (building, isDefence) = (city.Of(row.Id), row.BuildSortId is BuildSort.Module or BuildSort.Fortress);
            // Read as it stands at this moment, so a needed building that comes earlier in the
            // table already has its new level.
            var basis = row.Need_Build_Id == 0 ? level : city.Of((short)row.Need_Build_Id).Level;
            if (basis >= row.NeedUserLv)
            {
                // The core matches the level exactly, others trail by up to two. Modules and
                // fortresses trail the building they need instead.
                var reached = row.BuildSortId == BuildSort.Core ? level : Math.Max(1, (isDefence ? basis : level) - random.Next(3));
                // A kind without a row for that level stays at 1.
                building.Level = build_up_config.Of(row.BuildSortId, reached) is null ? 1 : Math.Max(building.Level, reached);
            }
        }

        List<BuildingState> Built(int kind) =>
            city.Buildings.FindAll(one => one.Level > 0 && build_config.GetObj(one.Id).BuildSortId == kind);
        foreach (var (number, socket) in Built(BuildSort.Module).Index())
        {
            socket.Module = FirstModule + number;
        }

        var kinds = Built(BuildSort.Fortress);
        // Standing towers are taken to fill the first places, so only the places after that many
        // get a new one.
        foreach (var place in TowerPlaces(city).Skip(kinds.Sum(kind => kind.Towers.Count)))
        {
            kinds[random.Next(kinds.Count)].Towers.Add(new() { Place = place.Id });
        }
    }

    private static IEnumerable<build_posi_config> TowerPlaces(CityState city) =>
        build_posi_config.GetList().Take(build_up_config.Of(BuildSort.CityDef, city.Of(BuildId.CityDef).Level)?.EffNum2 ?? 0);

    private static void RaiseShips(Hangar hangar, int level, int rank, Random random)
    {
        // Chosen only before the first ship, so that later levels keep the formation.
        if (hangar.Ships.Count == 0)
        {
            hangar.Defence.Formation = 1 + random.Next(formation_config.GetList().Length);
        }

        // Two ships at level 1, three at level 2, and all seven from level 14. Free captains and
        // designs are worked out again on each pass, as the last one took a captain.
        while (hangar.Ships.Count < Math.Min(MostShips, 2 + ((level + 1) / 3)))
        {
            // The later designs of those that the yard can build, under the best captains who would serve at this level.
            var free = hero_config.GetList()
                .Where(hero => hero.Rank <= 2 + (level / 7) && !hangar.Captains.Exists(captain => captain.HeroId == hero.Id)).ToList();
            // Requiring a free captain of the same type here means that the choice of heroes below
            // is never empty.
            var designs = rig_sort_config.GetList().Where(sort => sort.IsAllowMake).Select(sort => rig_config.Of(sort.Id, 1)!)
                .Where(design => design.BuildLv <= level && free.Exists(hero => hero.RigTypeId == design.RigTypeId))
                .OrderByDescending(design => design.BuildLv).Take(12).ToList();
            var design = designs[random.Next(designs.Count)];
            var heroes = free.Where(hero => hero.RigTypeId == design.RigTypeId).OrderByDescending(hero => hero.Rank).Take(3).ToList();
            FirstFleet.Commission(hangar, heroes[random.Next(heroes.Count)], design, equipLevel: 1, deviceLevel: 1, random);
        }

        foreach (var ship in hangar.Ships)
        {
            // One ship in three lags a rank behind, but none falls below the rank it has.
            var reached = Math.Max(ship.Design.Rank, rank - (random.Next(3) == 0 ? 1 : 0));
            ship.RigId = rig_config.Of(ship.Design.RigSortId, reached)!.Id;
            ship.Levels[0] = Math.Max(ship.Levels[0], (rig_config.DeviceLevelsPerRank * reached) - 1);
            for (var slot = 1; slot < Ship.Slots; slot++)
            {
                // At level 10 this is 12 to 15, unless the rank allows less.
                ship.Levels[slot] = Math.Max(
                    ship.Levels[slot], Math.Min(rig_config.EquipLevelsPerRank * reached, (level * 3 / 2) - random.Next(4)));
            }
        }

        // At level 1 the draw can fall below zero; the captain's own level then stands.
        hangar.Captains.ForEach(captain => captain.Level = Math.Max(captain.Level, (2 * level) - random.Next(5)));
    }
}
