using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What players, and the features that open battles, can ask of a fight between two rounds.</summary>
public sealed partial class Fight
{
    /// <summary>A wreck has left the clients' screens by then, so that its id is free again.</summary>
    public const int RoundsUntilRevival = 5 * RoundsPerSecond;

    private readonly List<FightOrder> orders = [];
    private readonly List<FightOrder> purchases = [];
    private readonly HashSet<long> present = [], inFormation = [];

    /// <summary>The orders that were obeyed, stamped with their rounds.</summary>
    public IReadOnlyList<FightOrder> Orders => orders;

    /// <summary>The players who have the battle on their screens.</summary>
    public IReadOnlyCollection<long> Present => present;

    public bool KeepsFormation(long userId) => inFormation.Contains(userId);

    /// <summary>The uses that a ship's skill has left.</summary>
    public int SkillUsesOf(int unitId) => known.GetValueOrDefault(unitId)?.SkillUses ?? 0;

    /// <returns>False if the order changes nothing: it is not the player's to give, or cannot be carried out now.</returns>
    public bool Obey(FightOrder order)
    {
        if (Outcome is not null || (order.Kind != OrderKind.Join && SideOf(order.UserId) is null) || !CarryOut(order))
        {
            return false;
        }

        orders.Add(order with { Round = Rounds });
        return true;
    }

    private static void LetSteer(List<Unit> ships, bool isAuto) =>
        ships.ForEach(ship =>
        {
            ship.IsAuto = isAuto;
            ship.CastsAlone |= isAuto;
            ship.OrderedTarget = null;
            ship.OrderedPlace = null;
            ship.IsPosted = false;
        });

    private bool CarryOut(FightOrder order)
    {
        var own = units.FindAll(unit => unit.Kind == UnitKind.Ship && unit.UserId == order.UserId);
        var named = own.FindAll(ship => order.Units.Contains(ship.Id));
        switch (order.Kind)
        {
            case OrderKind.Watch:
                LetSteer(own, isAuto: true);

                // The newcomers' first flight teaches to cast, so it leaves all skills to the player.
                own.ForEach(ship => ship.CastsAlone = Setup.Kind != ServerBattleType.Server_NewGuide);
                present.Add(order.UserId);
                return true;
            case OrderKind.Leave when present.Remove(order.UserId):
            case OrderKind.Auto:
                LetSteer(own, isAuto: true);
                return true;
            case OrderKind.Formation:
                return inFormation.Remove(order.UserId) || inFormation.Add(order.UserId);
            case OrderKind.Move when named.Count > 0:
                SendTo(named, new(order.X, order.Y));
                return true;
            case OrderKind.Target when named.Count > 0 && known.GetValueOrDefault(order.TargetId) is { IsAlive: true, IsHero: true } target
                && target.Side != named[0].Side:
                LetSteer(named, isAuto: false);
                named.ForEach(ship => ship.OrderedTarget = target);
                return true;

            // The client counts the cool-down by itself, and may be a little ahead.
            case OrderKind.Skill when named is [{ SkillUses: > 0, SkillWait: <= Flight.RoundMilliseconds, IsSkillOrdered: false } caster]:
                SpendUse(caster);
                caster.CastsAlone = false;
                return caster.IsSkillOrdered = true;
            case OrderKind.Join when order.Fleet is { } fleet && MayJoin(fleet):
                Enlist(fleet);
                return true;
            case OrderKind.Revive:
                return Revive(order.UserId, order.Units, 1);
            case OrderKind.ShopSkill when order.Bought is { Kind: ShopSkillKind.SecondWind } wind:
                return Revive(order.UserId, known.Keys, wind.Strength);
            case OrderKind.ShopSkill when order.Bought is not null:
                purchases.Add(order);
                return true;
            default:
                return false;
        }
    }

    /// <summary>Only the computer can fight on both sides.</summary>
    private bool MayJoin(FightFleet fleet) => fleet.Owner.user_id == 0 || SideOf(fleet.Owner.user_id) != Other(fleet.Side);

    /// <summary>In formation, or else in a ring. A ship goes on firing at its target for as long as that is in range.</summary>
    private void SendTo(List<Unit> ships, Vector2 place)
    {
        const float Ring = 90;
        LetSteer(ships, isAuto: false);
        var centre = ships.Aggregate(Vector2.Zero, (sum, ship) => sum + PlaceInFormation(ship)) / ships.Count;
        foreach (var (number, ship) in ships.Index())
        {
            ship.IsPosted = true;
            ship.OrderedPlace = place + (KeepsFormation(ship.UserId) || ships.Count == 1
                ? PlaceInFormation(ship) - centre
                : Direction(MathF.Tau * number / ships.Count) * Ring);
        }
    }

    private Vector2 PlaceInFormation(Unit ship) => Turned(ship.Side, new Vector2(ship.Tally.Ship.X, ship.Tally.Ship.Y) * FormationScale);

    /// <summary>Brings back the first of the units that is a wreck of the player's.</summary>
    private bool Revive(long userId, IEnumerable<int> ids, float hullShare)
    {
        var wreck = ids.Select(id => known.GetValueOrDefault(id)).FirstOrDefault(unit =>
            unit is { Kind: UnitKind.Ship, IsAlive: false } && unit.UserId == userId && Rounds >= unit.GoneAt + RoundsUntilRevival
            && !revivals.Exists(revival => revival.Wreck == unit));
        if (wreck is not null)
        {
            revivals.Add((wreck, hullShare));
        }

        return wreck is not null;
    }

    /// <summary>They come from nobody, and look like the ships' skills that do the same.</summary>
    private void PlayShopSkills()
    {
        foreach (var order in purchases)
        {
            var (bought, side) = (order.Bought!, SideOf(order.UserId)!.Value);
            var (kind, look) = bought.Kind switch
            {
                ShopSkillKind.Broadside => (EffectKind.Reload, BattleSkill.Overclock),
                ShopSkillKind.SharedShield => (EffectKind.Less, BattleSkill.RallyBeacon),
                ShopSkillKind.FieldRepairs => (EffectKind.Repair, BattleSkill.RepairDrones),
                ShopSkillKind.HeavyNet => (EffectKind.Slow, BattleSkill.GravityNet),
                _ => (EffectKind.Burn, BattleSkill.SlowBurn),
            };
            var isHostile = kind is EffectKind.Slow or EffectKind.Burn;
            var buyer = known.Values.FirstOrDefault(unit => unit.UserId == order.UserId);
            var targets = inSight[(int)(isHostile ? side : Other(side))].FindAll(unit => unit.Kind == UnitKind.Ship && buyer is not null);
            var milliseconds = Math.Max(1, bought.Seconds) * 1000;
            foreach (var target in targets)
            {
                var isOfHull = kind is EffectKind.Repair or EffectKind.Burn;
                var amount = bought.Strength * (isOfHull ? target.Stats.Hull * 1000f / milliseconds : 1);
                Affect(target, kind, look, amount, milliseconds, buyer);
                if (kind == EffectKind.Slow)
                {
                    KeepCourse(target, (int)(bought.Strength * milliseconds));
                }

                if (kind == EffectKind.Reload)
                {
                    Array.ForEach(target.Guns, gun => gun.Wait = 0);
                }
            }

            skills.Add(new()
            {
                action_type = BattleActionType.Skill, skill_id = look,
                target_list = targets.ConvertAll(target => new proto_battle_action_info { target_id = target.Id, time = milliseconds }),
            });
        }

        purchases.Clear();
    }
}
