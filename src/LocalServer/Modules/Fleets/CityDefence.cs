using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What a city brings into a battle at its walls: station and towers, and modules that help all defenders or hinder attackers.
/// </summary>
public static class CityDefence
{
    /// <summary>The home station, whose fall ends the battle.</summary>
    public static ShipStats StationOf(Player owner)
    {
        var (design, bonuses) = (rig_config.GetObj(rig_config.Station), ForDefenders(owner));
        bonuses[Stat.Hull] += Effects.Of(owner)[EffectId.StationHull] / design.MaxHp;
        return ShipStats.Of(design, equipLevel: 1, bonuses: bonuses);
    }

    /// <summary>The towers that are ready, by the row of their place.</summary>
    public static List<(int Place, ShipStats Stats)> TowersOf(Player owner)
    {
        var bonuses = ForDefenders(owner);
        return
        [
            .. from kind in owner.Get<CityState>().Buildings
               from tower in kind.Towers
               where tower.Work is null
               select (tower.Place,
               ShipStats.OfTower(equip_config.GetObj(build_config.GetObj(kind.Id).EquipId).AtLevel(kind.Level), bonuses)),
        ];
    }

    public static Bonuses ForDefenders(Player owner) => ForDefenders(ModulesOf(owner));

    public static Bonuses ForAttackers(Player owner) => ForAttackers(ModulesOf(owner));

    public static Bonuses ForDefenders(IEnumerable<equip_config> modules)
    {
        var bonuses = new Bonuses();
        foreach (var module in modules)
        {
            bonuses[Stat.Attack] += module.Atk_Pro;
            bonuses[Stat.Hull] += module.Hp_Pro;
            bonuses[Stat.Hit] += module.Hit;
            bonuses[Stat.Dodge] += module.Dodge;
            bonuses[Stat.Reduction] += module.Less;
            bonuses[Stat.Reload] += module.LossCoolTime;
            bonuses.ExtraRange += module.AtkRange;
        }

        return bonuses;
    }

    public static Bonuses ForAttackers(IEnumerable<equip_config> modules)
    {
        var bonuses = new Bonuses();
        foreach (var module in modules)
        {
            bonuses[Stat.Speed] -= module.LessSpeed;
            bonuses[Stat.Hit] -= module.LessHit;
            bonuses[Stat.Dodge] -= module.LessDodge;
        }

        return bonuses;
    }

    /// <summary>A module has the level of its socket.</summary>
    private static IEnumerable<equip_config> ModulesOf(Player owner) =>
        owner.Get<CityState>().Buildings.Select(socket => equip_config.Of(socket.Module, socket.Level)).OfType<equip_config>();
}
