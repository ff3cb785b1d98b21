using System.Numerics;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>A player who gives sensible orders in a fight, from no more than the screen shows.</summary>
public static class FieldCommander
{
    /// <summary>
    /// Every two seconds: all go for the enemy that is soonest destroyed, a ship that is nearly lost falls back behind the others, and
    /// skills are cast once the enemy is close.
    /// </summary>
    public static void Command(Fight fight, long player)
    {
        const float NearlyLost = 0.3f, Close = 1000, Retreat = 350;
        if (fight.Rounds == 0)
        {
            fight.Obey(new(OrderKind.Watch, player));
        }

        if (fight.Rounds % (2 * Fight.RoundsPerSecond) != 0)
        {
            return;
        }

        var ships = fight.Snapshot().army_list.Where(unit => unit.is_hero)
            .Select(unit => (Id: unit.id, Place: new Vector2(unit.x, unit.y), Record: unit)).ToList();
        var (own, enemies) = (ships.FindAll(ship => ship.Record.user_id == player), ships.FindAll(ship => ship.Record.user_id != player));
        var target = enemies.MinBy(enemy => enemy.Record.now_hp * Math.Max(500, own.Average(ship => (ship.Place - enemy.Place).Length())));
        foreach (var (id, place, ship) in own)
        {
            var away = enemies.Select(enemy => place - enemy.Place).MinBy(way => way.Length());
            var refuge = place + (away / Math.Max(1, away.Length()) * Retreat);
            var fallsBack = ship.now_hp < ship.max_hp * NearlyLost && own.Count > 1 && away.Length() < Close;
            fight.Obey(fallsBack
                ? new(OrderKind.Move, player) { Units = [id], X = (int)refuge.X, Y = (int)refuge.Y }
                : new(OrderKind.Target, player) { Units = [id], TargetId = target.Id });
            var isRepair = ship.fire_list[0].skill_id == BattleSkill.RepairDrones;
            if (isRepair ? own.Exists(each => each.Record.now_hp < each.Record.max_hp * 0.8f) : away.Length() < Close)
            {
                fight.Obey(new(OrderKind.Skill, player) { Units = [id] });
            }
        }
    }
}
