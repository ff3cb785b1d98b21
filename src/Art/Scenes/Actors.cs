/*
 * Composes the picture for a kind of scene by placing ships, worlds, goods and lights on a stage.
 * Play picks one method, which makes its calls to the stage one after the other, with the
 * background first. An x is a share of the width while sizes go by the height, so a sideways step
 * taken from a size is divided by stage.Wide. The scenes share stage.Rng through World and Type as
 * well: a draw that is added, dropped or moved changes the choices that follow it.
 */
using SkiaSharp;

namespace Voidrim.Art.Scenes;

/// <summary>Who stands where in each kind of tableau.</summary>
internal static class Actors
{
    private static readonly SKColor Fire = Palette.Amber;

    public static void Play(SceneKind kind, Stage stage)
    {
        // A kind without a case of its own falls to Voyage instead of failing.
        Action<Stage> play = kind switch
        {
            SceneKind.Fleet => Fleet,
            SceneKind.Battle => Battle,
            SceneKind.Station => Station,
            SceneKind.Gate => Gate,
            SceneKind.Harvest => Harvest,
            SceneKind.Home => Home,
            SceneKind.Treasure => Treasure,
            SceneKind.Captain => Captain,
            SceneKind.Pirates => Pirates,
            SceneKind.Storm => Storm,
            SceneKind.Duel => Duel,
            _ => Voyage,
        };
        play(stage);
    }

    private static void Fleet(Stage stage)
    {
        World(stage, 0.84f, 0.3f, 1.25f);
        var flagship = (ShipType)stage.Rng.Below(5) + 1;
        stage.Ship(ShipType.Frigate, 2, Side.Own, 0.7f, 0.26f, 0.42f);
        stage.Ship(ShipType.Destroyer, 3, Side.Own, 0.24f, 0.3f, 0.55f);
        stage.Ship(flagship, 5, Side.Own, 0.5f, 0.56f, 1.1f);
    }

    private static void Battle(Stage stage)
    {
        World(stage, 0.12f, 0.2f, 0.9f);
        stage.Ship(Type(stage), 3, Side.Hostile, 0.8f, 0.36f, 0.85f);
        stage.Ship(Type(stage), 4, Side.Own, 0.22f, 0.6f, 0.95f, true);
        stage.Beam(Palette.Cyan, 0.4f, 0.55f, 0.7f, 0.38f);
        // The lights are placed by hand to suit the ships: this one at 0.72, 0.36 belongs to the
        // hostile ship at 0.8, 0.36, and the shield hit has the same size, 0.95, as the own ship.
        // Move a ship and its lights must follow.
        stage.Light(EffectKind.Explosion, 5, Fire, 0.72f, 0.36f, 0.55f);
        stage.Light(EffectKind.Explosion, 3, Fire, 0.56f, 0.22f, 0.25f);
        stage.Light(EffectKind.ShieldHit, 3, Palette.Cyan, 0.28f, 0.56f, 0.95f);
    }

    private static void Station(Stage stage)
    {
        World(stage, 0.2f, 0.36f, 1.3f);
        // The number is drawn when the function runs, not when it is handed over, so a second run
        // would give another station.
        stage.Put(size => SpaceObject.Draw(SpaceObjectKind.Station, size, stage.Rng.Below(99)), 0.62f, 0.46f, 0.95f);
        stage.Ship(ShipType.Frigate, 3, Side.Own, 0.3f, 0.62f, 0.42f, true);
    }

    private static void Gate(Stage stage)
    {
        stage.Put(size => Art.Sun.Draw((SunKind)stage.Rng.Below(5), 1, size), 0.12f, 0.18f, 1);
        stage.Put(size => Stargate.Draw(true, size), 0.62f, 0.46f, 1.05f);
        stage.Ship(Type(stage), 4, Side.Own, 0.34f, 0.58f, 0.62f, true);
    }

    private static void Harvest(Stage stage)
    {
        World(stage, 0.86f, 0.24f, 0.8f);
        for (var i = 0; i < 9; i++)
        {
            var kind = i % 2 == 0 ? SpaceObjectKind.OreAsteroid : SpaceObjectKind.Asteroid;
            // Drawn outside the function below, so a rock keeps its look however late or often it
            // is drawn.
            var seed = stage.Rng.Below(999);
            // Arguments are worked out from left to right, so the first draw is x and the second
            // y. The size grows from 0.14 for the first rock to 0.46 for the ninth.
            stage.Put(size => SpaceObject.Draw(kind, size, seed), stage.Rng.Next(), 0.25f + (stage.Rng.Next() * 0.5f), 0.14f + (i * 0.04f));
        }

        stage.Light(EffectKind.MiningBeam, 1, Palette.Cyan, 0.52f, 0.52f, 0.4f, 0.2f);
        stage.Put(size => SpaceObject.Draw(SpaceObjectKind.Cargo, size, 3, Side.Own, 0.2f), 0.32f, 0.47f, 0.62f);
    }

    private static void Home(Stage stage)
    {
        // The centre lies below the lower edge and the world is larger than the picture, so its
        // upper part serves as the ground.
        World(stage, 0.5f, 1.1f, 2.2f);
        for (var i = 0; i < 3; i++)
        {
            var kind = (BuildingKind)stage.Rng.Below(21);
            // The three stand at 0.2, 0.5 and 0.8, with the middle one larger and higher up.
            stage.Put(size => Building.Draw(kind, Building.Stages, size), 0.2f + (i * 0.3f), i == 1 ? 0.45f : 0.55f, i == 1 ? 0.95f : 0.7f);
        }
    }

    private static void Treasure(Stage stage)
    {
        stage.Light(EffectKind.BeamHead, 1, Palette.Amber, 0.5f, 0.46f, 1.7f);
        GoodsKind[] loot = [GoodsKind.Crystal, GoodsKind.Credits, GoodsKind.Card, GoodsKind.Key];
        if (stage.IsNarrow)
        {
            // A narrow picture has no room beside the chest.
            Chest(0.42f, 1.1f);
            stage.Put(size => ItemIcon.Thing(GoodsKind.Credits, size), 0.25f, 0.64f, 0.5f);
            stage.Put(size => ItemIcon.Thing(GoodsKind.Card, size), 0.76f, 0.64f, 0.5f);
            // Without this return the row of loot and a second chest would be put on top.
            return;
        }

        for (var i = 0; i < loot.Length; i++)
        {
            // The steps are -2, -1, 1 and 2, which leaves the middle free for the chest. With
            // stage.Wide at 2 a step is 0.18, so the goods stand at 0.14, 0.32, 0.68 and 0.86.
            var x = 0.5f + ((i < 2 ? i - 2 : i - 1) * 0.36f / stage.Wide);
            stage.Put(size => ItemIcon.Thing(loot[i], size), x, 0.52f, 0.36f);
        }

        Chest(0.48f, 0.72f);

        void Chest(float y, float width) =>
            stage.Put(size => ItemIcon.Thing(GoodsKind.Chest, size, Palette.Rank(1 + stage.Rng.Below(6)).Darker(0.2f)), 0.5f, y, width);
    }

    private static void Captain(Stage stage)
    {
        World(stage, 0.16f, 0.3f, 0.9f);
        stage.Ship(Type(stage), 5, Side.Own, 0.3f, 0.42f, 0.7f);
        // Captains are counted from 1, hence the 1 added to the draw.
        var who = People.Cast.Captain(1 + stage.Rng.Below(People.Cast.CaptainCount));
        stage.Put(size => Portrait.Bust(who, size), 0.74f, 0.52f, 1);
    }

    private static void Pirates(Stage stage)
    {
        World(stage, 0.82f, 0.2f, 0.9f);
        stage.Put(size => SpaceObject.Draw(SpaceObjectKind.Fortress, size, 1, Side.Hostile), 0.66f, 0.42f, 0.85f);
        stage.Ship(Type(stage), 3, Side.Hostile, 0.28f, 0.42f, 0.6f);
        stage.Ship(ShipType.Frigate, 2, Side.Hostile, 0.42f, 0.68f, 0.45f);
    }

    private static void Storm(Stage stage)
    {
        stage.Put(size => Art.Sun.Draw(SunKind.Red, 2, size), 0.88f, 0.2f, 1.3f);
        for (var i = 0; i < 7; i++)
        {
            float x = 0.1f + (i * 0.13f), y = 0.2f + (stage.Rng.Next() * 0.55f), size = 0.16f + (stage.Rng.Next() * 0.22f);
            var seed = stage.Rng.Below(999);
            // The trail is set off from the rock by half its size to the right and 0.35 of it
            // upwards. Only the sideways part is divided by stage.Wide: a rock of 0.3 on a stage
            // with Wide at 2 moves it by 0.075.
            stage.Light(EffectKind.EngineTrail, 1, Palette.AmberDeep, x + (size * 0.5f / stage.Wide), y - (size * 0.35f), size * 2.4f,
                MathF.PI - 0.6f);
            stage.Put(pixels => SpaceObject.Draw(SpaceObjectKind.Asteroid, pixels, seed), x, y, size);
        }

        stage.Ship(Type(stage), 4, Side.Own, 0.46f, 0.52f, 0.7f);
    }

    private static void Duel(Stage stage)
    {
        World(stage, 0.5f, 0.2f, 0.7f);
        stage.Ship(Type(stage), 6, Side.Own, 0.23f, 0.5f, 0.95f, true);
        // The two ships mirror each other around 0.5, where the light between them stands, so they
        // should move together.
        stage.Ship(Type(stage), 6, Side.Hostile, 0.77f, 0.5f, 0.95f);
        stage.Light(EffectKind.BeamHead, 2, Palette.Amber, 0.5f, 0.5f, 0.8f);
    }

    private static void Voyage(Stage stage)
    {
        stage.Put(size => Art.Sun.Draw((SunKind)stage.Rng.Below(5), 3, size), 0.8f, 0.28f, 1.1f);
        World(stage, 0.3f, 0.3f, 0.55f);
        World(stage, 0.56f, 0.62f, 0.3f);
        stage.Ship(Type(stage), 3, Side.Own, 0.3f, 0.66f, 0.5f);
    }

    /// <summary>
    /// The 1 is added after the cast, so a draw of 0 gives the type with value 1 and the type with
    /// value 0 does not come up.
    /// </summary>
    private static ShipType Type(Stage stage) => (ShipType)stage.Rng.Below(5) + 1;

    /// <summary>
    /// Kind and seed are drawn before the call to Put, so they come in this order whenever the
    /// function runs.
    /// </summary>
    private static void World(Stage stage, float x, float y, float size)
    {
        var kind = (PlanetKind)stage.Rng.Below(6);
        var seed = stage.Rng.Below(99);
        stage.Put(pixels => Planet.Draw(kind, seed, pixels), x, y, size);
    }
}
