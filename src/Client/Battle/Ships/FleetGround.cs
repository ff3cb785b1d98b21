using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// With many ships on the field each stands on a dark ground with a rim in its colour. Those of one owner run together, so that whole
/// fleets are seen at a glance, and where they meet.
/// </summary>
internal static class FleetGround
{
    /// <summary>In units of the screen: what is free around a hull, and the rim.</summary>
    private const float Room = 4, Rim = 1.6f;

    /// <summary>How much of the owner's colour is in the rim and in the ground, and how bright the haze around both is.</summary>
    private const float RimShare = 0.85f, GroundShare = 0.12f, OwnGroundShare = 0.4f, Haze = 0.3f;

    /// <summary>What a ship on its last legs keeps of its colour: the side that is losing grows dark.</summary>
    private const float LeastStrength = 0.3f;

    private const int Own = 2;

    /// <summary>Length and beam of a ground, in parts of the picture's width.</summary>
    private static readonly Vector2 Hull = new(0.86f, 0.58f);

    public static void Draw(in Painter painter, Picture ground, Picture glow, List<Rig> all)
    {
        painter.Pen.AddsLight = true;
        foreach (var rig in all)
        {
            // Without a graphics card so much light would cost more than all the ships.
            if (Bears(rig) && !painter.IsPlain)
            {
                painter.Put(glow, rig.Position, 0, painter.Growing(rig.Size * 1.7f), rig.Colour.Fade(Haze * StrengthOf(rig) * rig.Opacity));
            }
        }

        painter.Pen.AddsLight = false;

        // Own ships lie uppermost: nobody else's ground covers theirs.
        for (var nearness = 0; nearness <= Own; nearness++)
        {
            DrawPart(painter, ground, all, nearness, Room + Rim, RimShare);
            DrawPart(painter, ground, all, nearness, Room, nearness == Own ? OwnGroundShare : GroundShare);
        }
    }

    /// <summary>Ships that arrive wait for their pictures, and a ground without a hull would be an empty shell.</summary>
    public static bool Bears(Rig rig) => rig is { _isHero: true, _isBuild: false, IsUnseen: false, IsPictured: true };

    private static float StrengthOf(Rig rig) =>
        LeastStrength + ((1 - LeastStrength) * Math.Clamp(rig._nowHp / MathF.Max(1, rig._maxHp), 0, 1));

    private static void DrawPart(in Painter painter, Picture ground, List<Rig> all, int nearness, float around, float share)
    {
        foreach (var rig in all)
        {
            if (Bears(rig) && nearness == (rig.IsOwn ? Own : rig.IsFriend ? 1 : 0))
            {
                var size = (rig.Size * Hull) + new Vector2(2 * around * painter.Unit);
                var colour = Colours.Deep.Mix(rig.Colour, share * StrengthOf(rig));
                painter.Stretch(ground, rig.Position, rig.Heading, size, colour.Fade(rig.Opacity));
            }
        }
    }
}
