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
    private const float RimShare = 0.85f, GroundShare = 0.12f, Haze = 0.3f;

    /// <summary>Length and beam of a ground, in parts of the picture's width.</summary>
    private static readonly Vector2 Hull = new(0.86f, 0.58f);

    /// <param name="farness">From 0 to 1: signs have a colour of their own, and need less of a rim.</param>
    public static void Draw(in Painter painter, Picture ground, Picture glow, List<Rig> all, float farness)
    {
        painter.Pen.AddsLight = true;
        foreach (var rig in all)
        {
            // Without a graphics card so much light would cost more than all the ships.
            if (Bears(rig) && !painter.IsPlain)
            {
                painter.Put(glow, rig.Position, 0, painter.Growing(rig.Size * 1.7f), rig.Colour.Fade(Haze * rig.Opacity));
            }
        }

        painter.Pen.AddsLight = false;

        // Own ships lie uppermost: nobody else's ground covers theirs.
        for (var nearness = 0; nearness <= 2; nearness++)
        {
            DrawPart(painter, ground, all, nearness, Room + Rim, RimShare * (1 - (0.5f * farness)));
            DrawPart(painter, ground, all, nearness, Room, GroundShare);
        }
    }

    public static bool Bears(Rig rig) => rig is { _isHero: true, _isBuild: false, IsUnseen: false };

    private static void DrawPart(in Painter painter, Picture ground, List<Rig> all, int nearness, float around, float share)
    {
        foreach (var rig in all)
        {
            if (Bears(rig) && nearness == (rig.IsOwn ? 2 : rig.IsFriend ? 1 : 0))
            {
                var size = (rig.Size * Hull) + new Vector2(2 * around * painter.Unit);
                painter.Stretch(ground, rig.Position, rig.Heading, size, Colours.Deep.Mix(rig.Colour, share).Fade(rig.Opacity));
            }
        }
    }
}
