using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The captains and ships that a player begins with.</summary>
internal static class FirstFleet
{
    /// <summary>Ships of every type, whose skills are worth seeing; the first five fly together.</summary>
    private static readonly (int Hero, int Sort, int Rank)[] Plenty =
    [
        (38, 507, 6), (32, 304, 5), (33, 401, 5), (25, 201, 5), (29, 104, 5), (20, 203, 4), (18, 407, 4), (17, 302, 3), (16, 502, 3),
        (9, 107, 2),
    ];

    private static readonly int[] SpareCaptains = [12, 27], SpareShips = [102, 204, 403];

    /// <summary>Their skills are open, so that there is something to do in the first battle.</summary>
    /// <returns>The captains.</returns>
    public static List<long> Give(Hangar hangar, Random random) =>
    [
        .. first_fleet_config.GetList().Select(row => Commission(
            hangar, Quarters.WhoComes(hangar, row.Goods[0].Id), rig_config.GetObj(row.Goods[1].Id),
            equipLevel: 1, deviceLevel: 1, random).Id),
    ];

    /// <summary>Something for every list and every button, with room left to raise it.</summary>
    public static void GivePlenty(Player player)
    {
        var (hangar, random) = (player.Get<Hangar>(), player.World.Random);
        var captains = new List<Captain>();
        foreach (var (hero, sort, rank) in Plenty)
        {
            var equipLevel = (rig_config.EquipLevelsPerRank * rank) - 2;
            var captain = Commission(hangar, hero_config.GetObj(hero), rig_config.Of(sort, rank)!, equipLevel, deviceLevel: rank, random);
            captain.Level = 6 * rank;
            captain.Lines = [.. Enumerable.Range(0, captain.Row.Rank / 2).Select(_ => RollLine(random))];
            captains.Add(captain);
        }

        Array.ForEach(SpareCaptains, hero => player.Give(GoodsSort.Hero, hero, 1));
        Array.ForEach(SpareShips, sort => player.Give(GoodsSort.Rig, rig_config.Of(sort, 1)!.Id, 1));
        hangar.Cores = [new() { Id = 1, Level = 12, Lines = [RollLine(random), RollLine(random)] }, new() { Id = 2, Level = 4 }];
        hangar.ShipOf(captains[0])!.CoreId = hangar.Cores[0].Id;
    }

    /// <summary>A new captain on a new ship.</summary>
    public static Captain Commission(Hangar hangar, hero_config hero, rig_config design, int equipLevel, int deviceLevel, Random random)
    {
        var ship = hangar.Add(new Ship { RigId = design.Id, Levels = [deviceLevel, .. Enumerable.Repeat(equipLevel, Ship.Slots - 1)] });
        var captain = hangar.Add(Captain.Roll(hero, random));
        captain.ShipId = ship.Id;
        return captain;
    }

    private static SkillLine RollLine(Random random) =>
        new((short)(Bonuses.FirstLine + random.Next((int)Stat.FighterAttack)), SkillLine.Best * random.Next(20, 80) / 100);
}
