using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Peoples a world from its seed: the commanders, where they live, and their leagues.</summary>
internal sealed class Settlers(World world)
{
    /// <summary>Cities that stood on the map of older worlds without anybody living in them had owners from this number on.</summary>
    private const long FirstEmptyCity = 1_000_000_000;

    /// <summary>Low enough for the arena's first bracket to have opponents.</summary>
    private const int AscendedLevel = 8;

    private const int VeteranLevel = 15;

    private readonly Random random = new(world.Seed);
    private readonly HashSet<string> names = new(
        world.Players.Select(player => player.Info.my_user_name), StringComparer.OrdinalIgnoreCase);

    public void Arrive()
    {
        var systems = world.Get<Galaxy>().Systems;
        foreach (var area in map_area_config.GetList())
        {
            var (count, lowest, highest) = Neighbourhood(area.Area_Sort);
            (lowest, highest) = (Seasoned(lowest), Seasoned(highest));
            var known = systems.GetValueOrDefault(area.Id);
            known?.RemoveAll(thing => thing.OwnerId >= FirstEmptyCity);
            foreach (var (number, place) in SystemMaker.FindHomes(world, area.Id, known, count).Index())
            {
                var commander = Settle(area.Id, place, lowest + ((highest + 1 - lowest) * (number + random.NextDouble()) / count));
                known?.Add(Cities.Build(commander));
            }
        }

        new FirstLeagues(world, random).Found();
    }

    /// <summary>How many live in a system of a kind, and their levels: the wilder, the older. It comes to two hundred.</summary>
    private static (int Count, int Lowest, int Highest) Neighbourhood(int areaSort) => areaSort switch
    {
        AreaSort.NewGuide => (24, 1, 8),
        AreaSort.Safe => (10, 3, 13),
        AreaSort.Camp => (8, 8, 18),
        AreaSort.Fight => (8, 9, 22),
        AreaSort.Danger => (5, 21, Career.TopLevel),
        _ => (2, 12, 20),
    };

    /// <summary>
    /// In the first world the veterans stand closer together, at what their age allows. One that is reached by ascension has no beginners.
    /// </summary>
    private int Seasoned(int level) =>
        world.Civilization > 0 ? AscendedLevel + (level * (Career.TopLevel - AscendedLevel) / Career.TopLevel)
        : level <= VeteranLevel ? level
        : VeteranLevel + ((level - VeteranLevel) * (Career.TopLevelIn(world) - VeteranLevel) / (Career.TopLevel - VeteranLevel));

    /// <param name="level">With the part of the way to the next.</param>
    private Player Settle(int area, Vector2 place, double level)
    {
        var commander = world.AddCommander();
        var career = new Career { Began = world.Clock.Now - Career.SecondsTo(level), Level = (int)level };
        career.Peak = Math.Min(Career.TopLevelIn(world), career.Level + (random.Next(2) == 0 ? 0 : random.Next(1, 9)));
        world.Get<Population>().Careers[commander.Id] = career;

        var info = commander.Info;
        do
        {
            info.my_user_name = NameMaker.AnyKind(random);
        }
        while (!names.Add(info.my_user_name));

        info.user_id = commander.Id;
        info.server_language = GameServers.Language;
        info.reg_time = career.Began;
        info.user_nickname = NameMaker.CodeNameOf(info.my_user_name);
        var portraits = user_head_pic_config.GetList().Select(row => row.HeadPic)
            .Where(picture => NameMaker.Suits(info.my_user_name, picture)).ToList();
        info.user_pic = portraits[random.Next(portraits.Count)].ToString();
        info.set_info = new proto_set_info();
        info.my_area_id = area;
        info.my_x = (int)place.X;
        info.my_y = (int)place.Y;
        Estate.Raise(commander, career.Level);
        return commander;
    }
}
