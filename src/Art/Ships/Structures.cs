/*
 * Builds solid models of small craft, stations, defences, rocks and wrecks, with craft lying along
 * X and Z as height. Each method collects simple solids in a new Model; mirrored or repeated parts
 * get a Model of their own, which is then added as a pair or turned into place. Wreck and Ruin
 * first make a whole ship or fortress and hand it to Break, which shares its faces out among
 * drifting pieces. Methods with an Rng draw from it in a fixed order, so an added or moved draw
 * changes what is picked after it.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Solids;

namespace Voidrim.Art.Ships;

/// <summary>Things in space that are not warships.</summary>
internal static class Structures
{
    public static Model Fighter(Livery paint)
    {
        var craft = new Model();
        craft.Prism(Outline.Mirrored(new(-3.2f, 0.5f), new(-2.2f, 0.9f), new(0.6f, 0.75f), new(4.4f, 0.1f)), 0, 1f, 0.3f, paint.Hull);
        // The canopy starts at 0.9, a little below the hull's top at 1, so that no gap shows
        // between them.
        craft.Prism(Outline.Mirrored(new(-0.4f, 0.35f), new(0.2f, 0.5f), new(1.5f, 0.28f), new(2.1f, 0f)), 0.9f, 1.4f, 0.2f, paint.Glass);
        // Wing, tip and engine are laid for one side only, and a single AddPair mirrors them
        // together.
        var wing = new Model();
        wing.Prism([new(-2.6f, 0.6f), new(-3.6f, 3.4f), new(-2.4f, 3.6f), new(1.2f, 0.7f)], 0.1f, 0.5f, 0.14f, paint.Second);
        wing.Prism([new(-3.7f, 3.3f), new(-3.9f, 3.75f), new(-0.6f, 3.75f), new(-1.4f, 3.3f)], 0, 0.65f, 0.12f, paint.Trim);
        wing.Add(Parts.Engine(paint, 0.55f, 1.7f), -4f, 1.1f, 0.5f);
        craft.AddPair(wing, 0, 0);
        return craft;
    }

    public static Model Missile(Livery paint)
    {
        var missile = new Model();
        missile.Bar(new(-3.2f, 0, 0), new(2.2f, 0, 0), 0.62f, 0.62f, paint.Hull.Smooth(), 16);
        // The nose starts where the body ends, at 2.2 and with the same radius of 0.62, so the
        // joint is flush.
        missile.Bar(new(2.2f, 0, 0), new(4.6f, 0, 0), 0.62f, 0.06f, paint.Trim with { Pattern = Pattern.Plain }, 16);
        // The band is 0.04 wider than the body it surrounds; at an equal radius the two surfaces
        // would coincide.
        missile.Bar(new(-0.4f, 0, 0), new(0.2f, 0, 0), 0.66f, 0.66f, paint.Trim with { Pattern = Pattern.Plain }, 16);
        missile.AddPair(Parts.Fin(paint, new(-3.2f, 0.4f), new(-4f, 1.7f), new(-2.8f, 1.7f), new(-1.4f, 0.4f), -0.1f), 0, 0);
        missile.Add(Parts.Engine(paint, 0.56f, 0.8f), -3.6f, 0);
        return missile;
    }

    public static Model Station(Livery paint, Rng rng)
    {
        var station = new Model();
        station.Ring(0, 0, 0, 3.4f, 0.42f, paint.Second, 64);
        station.Ring(0, 0, 0.36f, 3.4f, 0.1f, paint.Lamp, 64);
        // The count must stay even, because every second arm differs: with an odd one, two arms of
        // the same kind would meet where the circle closes.
        var arms = rng.Chance(0.5f) ? 6 : 4;
        for (var i = 0; i < arms; i++)
        {
            var arm = new Model();
            arm.Box(2.2f, 0, -0.2f, 3f, 0.4f, 0.45f, 0.1f, paint.Second);
            arm.Box(3.4f, 0, -0.3f, 1f, 1.1f, 1f, 0.18f, paint.Hull);
            arm.Box(3.4f, 0, 0.7f, 0.5f, 0.5f, 0.14f, 0.04f, i % 2 == 0 ? paint.Trim : paint.Dark);
            if (i % 2 == 0)
            {
                arm.Box(4.3f, 0, 0, 0.9f, 0.3f, 0.3f, 0.06f, paint.Dark);
                arm.Box(4.7f, 0, 0, 0.7f, 2.1f, 0.12f, 0, new Finish(0x1E4A8A) { Gloss = 1.2f }.Plated(0.3f));
                arm.Box(4.7f, 0, 0.1f, 0.08f, 2.2f, 0.1f, 0, paint.Hull);
            }

            // Each arm is laid along X and turned about the station's centre: with four arms, at
            // 0, 90, 180 and 270 degrees.
            station.Add(arm, 0, 0, 0, MathF.Tau * i / arms);
        }

        station.Prism(Outline.Polygon(0, 0, 1.7f, 8, MathF.PI / 8), -0.4f, 0.9f, 0.25f, paint.Hull);
        station.Prism(Outline.Polygon(0, 0, 1.1f, 8, MathF.PI / 8), 0.8f, 1.4f, 0.16f, paint.Second);
        station.Dome(0, 0, 1.4f, 0.7f, 0.5f, paint.Trim, 18);
        station.Ring(0, 0, 0.95f, 1.35f, 0.06f, paint.Lamp, 32);
        return station;
    }

    public static Model TurretTower(Livery paint)
    {
        var tower = new Model();
        tower.Prism(Outline.Polygon(0, 0, 3.6f, 6), -0.6f, 0.4f, 0.3f, paint.Second);
        for (var i = 0; i < 6; i++)
        {
            // Six posts stand on a circle of radius 3, the second at about (1.5, 2.6). Each lamp
            // sits at 0.8, the post's foot at 0.2 plus its height of 0.6.
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / 6);
            tower.Cylinder(cos * 3f, sin * 3f, 0.2f, 0.55f, 0.6f, paint.Hull, 12, 0.12f);
            tower.Cylinder(cos * 3f, sin * 3f, 0.8f, 0.2f, 0.08f, paint.Lamp, 8);
        }

        tower.Cylinder(0, 0, 0.3f, 2.3f, 0.5f, paint.Dark, 28, 0.1f);
        tower.Add(Parts.Turret(paint, 3f), 0, 0, 0.7f);
        return tower;
    }

    public static Model Fortress(Livery paint)
    {
        var fort = new Model();
        // Each of the three tiers begins 0.1 below the top of the one beneath, and the middle
        // turret sinks in by 0.05, so the stack has no gaps.
        fort.Prism(Outline.Polygon(0, 0, 4.4f, 6), -0.8f, 0.4f, 0.35f, paint.Hull);
        fort.Prism(Outline.Polygon(0, 0, 3.2f, 6), 0.3f, 1f, 0.25f, paint.Second);
        fort.Prism(Outline.Polygon(0, 0, 1.9f, 6), 0.9f, 1.8f, 0.25f, paint.Hull);
        for (var i = 0; i < 6; i++)
        {
            var bastion = new Model();
            bastion.Prism(Outline.Polygon(4.1f, 0, 1.15f, 8, MathF.PI / 8), -0.6f, 1f, 0.2f, paint.Second);
            bastion.Add(Parts.Turret(paint, 0.85f), 4.1f, 0, 1f);
            bastion.Box(2.6f, 0, 0.95f, 0.8f, 0.5f, 0.3f, 0.08f, paint.Trim);
            fort.Add(bastion, 0, 0, 0, MathF.Tau * i / 6);

            var wall = new Model();
            wall.Box(3.55f, 0, 0.35f, 0.3f, 2.4f, 0.35f, 0.08f, paint.Trim);
            wall.Box(3.1f, 0, 0.95f, 0.14f, 1.6f, 0.08f, 0, paint.Lamp);
            // The half step puts the walls at 30, 90, 150 degrees and so on, midway between the
            // bastions.
            fort.Add(wall, 0, 0, 0, MathF.Tau * (i + 0.5f) / 6);
        }

        fort.Add(Parts.Turret(paint, 1.5f, 3), 0, 0, 1.75f);
        return fort;
    }

    /// <summary>
    /// A ship of any type, broken into two to four pieces that drift apart, with holes in the hull and a last fire inside.
    /// </summary>
    public static Model Wreck(Rng rng)
    {
        // Ranks run from 1 to 4. The hulls are built directly, without Refit, so a wreck of rank 3
        // or 4 lacks the flank guns.
        var rank = 1 + rng.Below(4);
        var paint = new Livery(rng.Chance(0.3f) ? Side.Hostile : Side.Neutral, rank);
        Model whole = rng.Below(5) switch
        {
            0 => Frigate.Build(paint, rank, rng),
            1 => Destroyer.Build(paint, rank, rng),
            2 => Cruiser.Build(paint, rank, rng),
            3 => Carrier.Build(paint, rank, rng),
            _ => Battleship.Build(paint, rank, rng),
        };
        return Break(whole, paint, rng);
    }

    /// <summary>
    /// The fortress itself has no random parts, so ruins of one livery differ only by what Break
    /// draws.
    /// </summary>
    public static Model Ruin(Livery paint, Rng rng) => Break(Fortress(paint), paint, rng);

    /// <summary>A lump of rock, with veins in the colour of its ore if it is worth mining.</summary>
    public static Model Asteroid(Rng rng, SKColor? ore)
    {
        const int Rings = 22, Sides = 32;
        // One number fixes the whole relief; the offsets of 2 and 4 further down give ridges and
        // veins patterns of their own.
        var seed = rng.Below(10_000);
        var stretch = new Vector3(rng.Range(3.6f, 4.4f), rng.Range(2.8f, 3.8f), 3);
        // Without ore the vein is made from the default colour but never used, as both the veins
        // and the crystals check for ore first.
        Finish rock = new(0x7A6E66) { Gloss = 0.05f }, vein = new(ore ?? default) { Gloss = 1, Glow = (ore ?? default).Rgb() * 0.5f };
        var asteroid = new Model();
        for (var ring = 0; ring < Rings; ring++)
        {
            for (var side = 0; side < Sides; side++)
            {
                // Neighbouring quads ask Point for the same ring and side, so their corners match
                // exactly and the surface stays closed.
                Vector3 a = Point(ring, side), b = Point(ring, side + 1), c = Point(ring + 1, side + 1), d = Point(ring + 1, side);
                asteroid.Quad(a, b, c, d, ore is not null && Noise.Ridges(a * 0.45f, 2, seed + 4) > 0.72f ? vein : rock);
            }
        }

        // Turned so that the poles, where the faces crowd, do not look at the viewer.
        var turned = new Model();
        turned.Add(asteroid, Matrix4x4.CreateRotationX(MathF.PI / 2));
        for (var i = 0; ore is not null && i < 9; i++)
        {
            // Crystals of ore stand out of the rock where it faces the viewer.
            float turn = rng.Range(0, MathF.Tau), tilt = rng.Range(0.1f, 1f);
            // Crystals go into the model that is already turned, so their Z axis points at the
            // viewer. Their foot at 2.3 is below the rock's mean surface, at least 2.8 * 0.92, or
            // about 2.58, from the centre.
            var shard = new Model();
            shard.Lathe(0, 0, 2.3f, [new(0.42f, 0), new(0.36f, 0.9f), new(0, rng.Range(1.3f, 1.9f))], 6, vein, false);
            // The tilt must come before the turn: a crystal still upright would only spin on its
            // own axis, and all would then lean the same way. A tilt of at most 1 radian keeps
            // them on the near side.
            turned.Add(shard,
                Matrix4x4.CreateRotationY(tilt) * Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateScale(
                    stretch.X / 3.6f, stretch.Y / 3.6f, 1));
        }

        return turned;

        Vector3 Point(int ring, int side)
        {
            // Ring 0 is the lower pole, 11 the equator and 22 the upper pole. At the poles the
            // radius shrinks to almost nothing, so the quads there close to triangles.
            var (up, flat) = MathF.SinCos((ring / (float)Rings * MathF.PI) - (MathF.PI / 2));
            // Side 32 wraps to 0, so the last column ends on the very points where the first
            // began.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (side % Sides) / Sides);
            var p = new Vector3(cos * flat, sin * flat, up);
            // The noise is read on the unit sphere, before stretching, so the bumps are drawn out
            // along with the rock.
            var bumps = (Noise.Layers(p * 1.3f, 4, seed) * 0.5f) - (Noise.Ridges(p * 1.9f, 2, seed + 2) * 0.12f);
            return p * stretch * (0.92f + bumps);
        }
    }

    private static Model Break(Model whole, Livery paint, Rng rng)
    {
        int pieces = 2 + rng.Below(3), holes = rng.Below(1000);
        float lean = rng.Range(-0.5f, 0.5f), decay = rng.Range(0.16f, 0.34f), soot = rng.Range(0.45f, 0.8f);
        // The array holds one lasting Model for each piece; the bare query would make new, empty
        // ones whenever it was read.
        Model[] parts = [.. Enumerable.Range(0, pieces).Select(_ => new Model())];
        foreach (var face in whole.Faces)
        {
            Vector3 middle = (face.A + face.B + face.C) / 3;
            if (Noise.At(middle * 1.1f, holes) < decay)
            {
                // The cracks run slanted and jagged across the hull.
                var along = (middle.X + (middle.Y * lean) + (Noise.At(middle * 2, holes + 4) * 1.5f) + 4.5f) / 9;
                // Burnt faces lose their glow, so lamps and engines go dark and only the embers
                // added below still shine.
                var burnt = face.Finish with { Colour = face.Finish.Colour * soot, Glow = default, Gloss = 0.1f };
                // X from -4.5 to 4.5 is mapped to 0 to 1, stern first. With three pieces and no
                // slant or noise, X = 0 gives 1.5 and so piece 1, while X = 4.5 gives 3, which the
                // clamp brings back to 2.
                parts[Math.Clamp((int)(along * pieces), 0, pieces - 1)].Faces.Add(face with { Finish = burnt });
            }
        }

        var wreck = new Model();
        for (var i = 0; i < pieces; i++)
        {
            // Offsets are balanced about the middle, such as -1, 0 and 1 for three pieces, so the
            // wreck stays centred. Faces keep their place from the whole hull, so small shifts are
            // enough to part them.
            var drift = i - ((pieces - 1) / 2f);
            wreck.Add(parts[i], drift * 0.55f, rng.Range(-0.6f, 0.6f), 0, rng.Range(-0.32f, 0.32f), 0.88f);
        }

        var ember = Finish.Light(new(0xFFFF7A28), 0.9f);
        for (var i = 0; i < 22; i++)
        {
            // The first twelve bits lie close to the middle and four of them, 0, 3, 6 and 9, are
            // embers; the other ten are dark debris scattered up to 4 units out.
            float reach = i < 12 ? 1 : 4;
            wreck.Box(rng.Range(-reach, reach), rng.Range(-reach, reach) * 0.8f, rng.Range(0, 0.5f), rng.Range(0.08f, 0.34f),
                rng.Range(0.05f, 0.2f), 0.1f, 0.02f, i % 3 == 0 && i < 12 ? ember : paint.Dark);
        }

        return wreck;
    }
}
