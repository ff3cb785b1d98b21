using System.Globalization;
using System.Text.RegularExpressions;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Battles from a description, for tests, pictures and benchmarks. A side is a list of words:
/// <c>3011</c> a ship by its row, with its own skill; <c>3011:128</c> with the device of that piece, <c>3011:0</c> without any;
/// <c>t61</c> a tower by its piece; <c>1000</c> the station; <c>1511*20</c> twenty of them; <c>@30</c> lets those after it arrive in
/// the 30th second. Equipment has the first level of the ship's rank. Every five ships are a fleet.
/// </summary>
public static partial class Skirmish
{
    /// <summary>The player commands the first fleet of the attackers, and is taken to the battle screen.</summary>
    public static long Open(Player player, string attackers, string defenders, Func<FightSetup, FightSetup>? change = null)
    {
        var setup = Of(attackers, defenders, player.Card());
        return player.World.Module<Battles>().Open(change?.Invoke(setup) ?? setup, call: BattleCall.Enter);
    }

    public static FightSetup Of(string attackers, string defenders, proto_short_user_info? commander = null)
    {
        const int Stocked = 5000;
        List<FightFleet> fleets = [.. FleetsOf(Side.Attackers, attackers), .. FleetsOf(Side.Defenders, defenders)];
        fleets[0] = fleets[0] with { Owner = commander ?? fleets[0].Owner };
        var setup = new FightSetup { Fleets = fleets, MostUnits = int.MaxValue };
        return fleets.Exists(fleet => fleet.Ships.Any(ship => ship.IsMain))
            ? setup with
            {
                Kind = ServerBattleType.Server_MapCity, Backdrop = map_battle_config.City, Plunder = new(Stocked, Stocked, Stocked),
            }
            : setup;
    }

    private static IEnumerable<FightFleet> FleetsOf(Side side, string description)
    {
        const int Raiders = 203;
        var (ships, buildings, second) = (new List<(int Second, Match Word)>(), new List<FightShip>(), 0);
        foreach (var word in description.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => Word().Match(word)))
        {
            var id = Number(word, "id") ?? throw new ArgumentException($"Cannot read \"{description}\".");
            for (var i = Number(word, "count") ?? 1; i > 0; i--)
            {
                switch (word.Groups["sign"].Value)
                {
                    case "@":
                        second = id;
                        break;
                    case "t":
                        var place = (buildings.Count % build_posi_config.GetList().Count()) + 1;
                        buildings.Add(FightFleets.Tower(ShipStats.OfTower(equip_config.Of(id, 1)!), place));
                        break;
                    case "" when RigType.IsBuilding(rig_config.GetObj(id).RigTypeId):
                        buildings.Add(FightFleets.Station(ShipStats.Of(rig_config.GetObj(id), 1)));
                        break;
                    default:
                        ships.Add((second, word));
                        break;
                }
            }
        }

        var fleets = ships.GroupBy(ship => ship.Second, ship => ship.Word).SelectMany(wave =>
            wave.Chunk(Fleet.Size).Select(five => new FightFleet(side, [.. five.Select(ShipOf)]) { ArrivesAt = wave.Key }));
        return fleets.Concat(buildings.Count > 0 ? [new(side, buildings)] : []).Select(fleet => fleet with
        {
            Owner = FightFleets.Computer(EnemyFleets.NameKeyOf(Raiders)),
        });
    }

    private static FightShip ShipOf(Match word, int place)
    {
        const int Metal = 100;
        var design = rig_config.GetObj(Number(word, "id")!.Value);
        var piece = Number(word, "device") ?? rig_position_config.MainWeaponOf(design.RigSortId)!.ParentEquipId;
        var device = equip_config.Of(piece, design.Rank) ?? equip_config.Of(piece, 1);
        var hero = hero_config.GetList().First(row => row.RigTypeId == design.RigTypeId && row.Id > place * Fleet.Size);
        return FightFleets.Unowned(design, (rig_config.EquipLevelsPerRank * (design.Rank - 1)) + 1, device, place) with
        {
            HeroId = hero.Id, HeroRank = hero.Rank, Drops = [new(GoodsSort.Metal, 0, Metal), new(GoodsSort.Item, GoodsIdEum.Repair, 1)],
        };
    }

    private static int? Number(Match word, string name) =>
        word.Groups[name].Success ? int.Parse(word.Groups[name].Value, CultureInfo.InvariantCulture) : null;

    [GeneratedRegex(@"^(?<sign>[t@]?)(?<id>\d+)(:(?<device>\d+))?(\*(?<count>\d+))?$")]
    private static partial Regex Word();
}
