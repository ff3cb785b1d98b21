using System.Numerics;

namespace Voidrim.Client;

/// <summary>
/// Few ships are drawn larger than the server thinks of them, so in a melee they would lie on each other. Their pictures are moved a
/// little aside instead, by a part of the hull at most. The greatest crowds stay where they are.
/// </summary>
internal static class Spacing
{
    /// <summary>Steps made before the battle is shown, so that it begins with all ships in sight.</summary>
    public const int StepsAtFirst = 60;

    /// <summary>In parts of the picture's width.</summary>
    internal const float Farthest = 0.2f;

    private const float FarthestInMass = 0.35f;

    private const float Slots = 130;
    private const float Push = 0.08f, Return = 0.99f;

    public static void Step(List<Rig> all)
    {
        for (var i = 0; i < all.Count; i++)
        {
            var one = all[i];
            if (!one._isHero || one._isBuild)
            {
                continue;
            }

            one.Aside *= Return;
            foreach (var fighter in one._formationArmyList)
            {
                Escort(one, fighter);
            }

            for (var j = 0; j < all.Count; j++)
            {
                if (all[j]._isTower || (j > i && all[j] is { _isHero: true, _isBuild: false }))
                {
                    Part(one, all[j]);
                }
            }
        }
    }

    /// <summary>
    /// Fighters fly farther out, as their ship is larger; on their way to a target they come back to their true place.
    /// </summary>
    private static void Escort(Rig leader, Rig fighter)
    {
        var away = fighter.Place - leader.Place;
        var share = Math.Clamp(2 - (away.Length() / Slots), 0, 1);
        fighter.Aside = Limited(((away * (leader.Battle.ShipScale - 1)) + leader.Aside) * share, leader);
    }

    private static void Part(Rig one, Rig other)
    {
        var (between, room) = (other.Position - one.Position, one.Reach + other.Reach);
        var share = between / room;
        var closeness = 1 - share.Length();
        if (closeness > 0)
        {
            // Mostly up and down, where hulls are narrow.
            var way = share.LengthSquared() > 0.0001f ? Vector2.Normalize(share * new Vector2(0.5f, 1)) : Vector2.UnitY;
            var step = way * (closeness * Push * room.Y);
            one.Aside = Limited(one.Aside - step, one);
            other.Aside = other._isTower ? default : Limited(other.Aside + step, other);
        }
    }

    private static Vector2 Limited(Vector2 aside, Rig ship)
    {
        var (length, most) = (aside.Length(), ship.Size * (ship.Battle.IsMass ? FarthestInMass : Farthest));
        return length > most ? aside * (most / length) : aside;
    }
}
