using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What destroys itself to do its damage: rams and mines.</summary>
public sealed partial class Fight
{
    /// <summary>The equipment by which clients name and draw a mine.</summary>
    public const int MineEquipId = 13401;

    private const int MineMilliseconds = 20_000, MineScope = 200, MinesOfField = 3;
    private const float MineSpread = 0.8f;

    /// <summary>A victim that died before the ram landed would take the ram's hit with it.</summary>
    private const int SparedMilliseconds = 2000;

    private void BeginRam(Casting cast)
    {
        var ship = cast.Unit;
        ship.Victim = cast.Targets[0];
        ship.AreFightersOut = true;
        ship.Fighters.ForEach(fighter => fighter.Flight.IsAwayFromSlot = true);
        Play(cast, [new() { send_id = ship.Id, target_id = ship.Id }]);
    }

    /// <summary>Charges once it has closed in. From then on clients fly it; here it is gone at once.</summary>
    private void Ram(Unit ship, SkillStats skill)
    {
        if (!IsExposed(ship.Victim!) && ship.Target is { } next)
        {
            ship.Victim = next;
        }

        var victim = ship.Victim!;
        if (!IsExposed(victim) || ship.DistanceTo(victim) > skill.Scope || ship.Has(EffectKind.Held) || ship.Flight.IsTethered)
        {
            return;
        }

        victim.SparedUntil = Rounds + RoundsOf(SparedMilliseconds);
        shots.Add(AsShot(Strike(ship, victim, skill.Strength), WeaponType.Direct, BattleSkill.RammingSpeed));
        Destroy(ship, victim);
        EmptyHold(ship, shots[^1]);
    }

    /// <summary>Mines lie between the ship and its target.</summary>
    private void LayMines(Casting cast)
    {
        var ship = cast.Unit;
        var isField = cast.Id == BattleSkill.Minefield;
        var towards = (ship.Target?.Position ?? Middle) - ship.Position;
        var stats = new ShipStats { Hull = 1, Attack = isField ? cast.Damage : cast.Skill.Strength };
        for (var i = isField ? MinesOfField : 1; i > 0 && units.Count < Setup.MostUnits; i--)
        {
            var bearing = MathF.Atan2(towards.Y, towards.X) + Between(-MineSpread, MineSpread);
            var mine = new Unit(++lastId, UnitKind.Mine, ship.Fleet, ship.Tally, stats)
            {
                Mother = ship, ReadyAt = Rounds + RoundsToBuild, GoneAt = Rounds + RoundsOf(MineMilliseconds),
            };
            Announce(Add(mine, Vector2.Round(ship.Position + (Direction(bearing) * cast.Skill.Range))));
        }
    }

    /// <summary>
    /// Clients give all entries of a burst the damage of its main hit, and let none of them die. Those for whom that would be wrong get
    /// shots of their own, while the mine still exists.
    /// </summary>
    private void Lurk(Unit mine)
    {
        if (Nearest(mine, MineScope, isFighterMeant: false) is not { } first)
        {
            return;
        }

        var others = Enemies(mine, MineScope).Where(enemy => enemy != first).ToList();
        if (shots.Count + others.Count >= MostShots)
        {
            return;
        }

        var damage = (int)mine.Stats.Attack;
        var splash = new List<proto_battle_action_info>();
        foreach (var other in others.Where(other => other.IsAlive))
        {
            if (first.Hull >= damage && other.Hull > damage)
            {
                splash.Add(Book(mine, other, damage));
            }
            else if (!other.Tally.Ship.IsMain || other.Hull > damage)
            {
                shots.Add(AsShot(Book(mine, other, damage), WeaponType.Direct));
            }
        }

        shots.Add(AsShot(Book(mine, first, damage), WeaponType.Direct, BattleSkill.SleeperMine));
        shots[^1].target_list = splash;
        mine.Hull = 0;
    }
}
