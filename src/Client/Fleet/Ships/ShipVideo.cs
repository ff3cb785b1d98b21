/*
 * Stages a small looping battle from table rows instead of playing a recorded film. Play stops
 * whatever runs, empties the field and starts Sequence, a routine that yields between its steps.
 * Sequence brings the ships in with FlyIn, lets Fire choose how a weapon looks, and ends with the
 * enemies bursting and the ship leaving. All pictures are children of field, so clearing it resets
 * the stage. Moves and fades run on their own beside the routine, which is why its waits must be
 * long enough for them.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The video of a ship class, staged from the tables: the ship flies in, meets outlaws of the type that it hunts, shows each of its
/// weapons and then its skill, and leaves. It repeats while it is shown.
/// </summary>
public sealed class ShipVideo : Component
{
    /// <summary>
    /// Each weapon gets an enemy of its own by index, so MostWeapons must not exceed the number of
    /// EnemyPosts, which is 3 as well.
    /// </summary>
    private const int MostWeapons = 3, Salvoes = 3, Fighters = 4;
    /// <summary>
    /// A salvo takes longer than a shot's flight, 0.7 against 0.6 seconds, so a shot lands before
    /// the next one leaves.
    /// </summary>
    private const double EntrySeconds = 1.4, SalvoSeconds = 0.7, ShotSeconds = 0.6;

    /// <summary>Places are shares of the frame, from its middle; sizes are shares of its height.</summary>
    private static readonly Vector2 Post = new(-0.27f, 0.05f), OffStage = new(0.6f, 0);

    private static readonly Vector2[] EnemyPosts = [new(0.24f, 0.28f), new(0.26f, -0.16f), new(0.36f, 0.06f)];

    [Child("field")] private readonly Node field = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;

    private Vector2 Frame => Node.Get<Widget>()!.Size;

    /// <summary>Plays from the beginning. A name that no class has leaves empty space.</summary>
    /// <param name="videoName">From <see cref="rig_sort_config.VideoName"/>.</param>
    public void Play(string videoName)
    {
        // The old routine has to end before the field is cleared, or it would go on putting
        // pictures on the new stage.
        StopRoutines();
        field.Clear();
        Caption("", "");
        // The length is tested too, since an empty name would otherwise match a class that has no
        // video name. An empty name thus just stops the video.
        if (rig_sort_config.GetList().FirstOrDefault(row => row.VideoName == videoName && videoName.Length > 0) is { } sort
            && rig_config.Of(sort.Id, 1) is { } design)
        {
            Run(Sequence(sort, design));
        }
    }

    private IEnumerator<Wait> Sequence(rig_sort_config sort, rig_config design)
    {
        // Prey must have at least one entry. If the outlaws of that type have no design, the
        // ship's own design plays the enemy.
        var prey = rig_config.Of(rig_sort_config.OutlawsOf(sort.Prey[0]), 1) ?? design;
        // Takes up to three weapons that have something to show, an effect or fighters. Equipment
        // with a skill is left out because the main weapon has its own scene below, and pieces
        // with the same ParentEquipId count once.
        var weapons = rig_position_config.OfSort(sort.Id).Select(slot => equip_config.GetObj(slot.EquipId))
            .Where(row => row.SkillId == 0 && (row.EffectName.Length > 0 || row.ArmyNum > 0)).DistinctBy(row => row.ParentEquipId)
            .Take(MostWeapons).ToList();
        while (true)
        {
            // Holds the start of each round while the video is out of sight; a round already begun
            // plays on.
            yield return Wait.Until(() => IsShown);
            // Enemies of the last round were merely faded out and the ship moved off, so they
            // would pile up without this.
            field.Clear();
            Caption(sort.StrName, rig_type_config.GetObj((sbyte)sort.RigTypeId).Name);
            // The minus brings the ship in from the left: it starts at -0.27 - 0.6 = -0.87 of the
            // frame's width, while the enemies come from the right.
            var ship = FlyIn(design.RigPic, Post, -OffStage, 0.5f);
            var enemies = Array.ConvertAll(EnemyPosts, post => FlyIn(Art.Pictures.Turned(prey.RigPic, MathF.PI), post, OffStage, 0.26f));
            // The flight takes 1.4 seconds and 0.6 more pass at rest, so that nobody fires before
            // reaching the post.
            yield return Wait.Seconds(EntrySeconds + 0.6);

            foreach (var (index, weapon) in weapons.Index())
            {
                Caption(weapon.EquipName, weapon.EquipInfo);
                // With three salvoes and the enemy's answer a weapon has four steps of 0.7
                // seconds, 2.8 in all.
                for (var salvo = 0; salvo < Salvoes; salvo++)
                {
                    Fire(weapon, ship, enemies[index]);
                    yield return Wait.Seconds(SalvoSeconds);
                }

                Shoot("Bullet_2@Hostile", "Bomb_0", enemies[index].Position, ship.Position);
                yield return Wait.Seconds(SalvoSeconds);
            }

            if (rig_position_config.MainWeaponOf(sort.Id) is { } device)
            {
                Caption(device.EquipName, device.EquipInfo);
                Flare(device.SkillPic, ship.Position);
                yield return Wait.Seconds(1.2);
                // A main weapon without an effect borrows the first weapon's. If there is none
                // either, Fire gets null and draws nothing.
                Array.ForEach(enemies, enemy => Fire(device.EffectName.Length > 0 ? device : weapons.FirstOrDefault(), ship, enemy));
                yield return Wait.Seconds(1.2);
            }

            foreach (var enemy in enemies)
            {
                Burst("Bomb_7", enemy.Position, 0.6f);
                enemy.FadeTo(0, 0.3);
                yield return Wait.Seconds(0.3);
            }

            yield return Wait.Seconds(0.8);
            // Squaring the share makes the ship start slowly and speed up: at half the time it has
            // covered a quarter of the way.
            ship.MoveTo(new Vector2(0.8f, Post.Y) * Frame, EntrySeconds, share => share * share);
            yield return Wait.Seconds(EntrySeconds);
        }
    }

    private void Caption(string title, string info)
    {
        titleLab.Text = title;
        infoLab.Text = info;
    }

    private Node Spawn(string picture, Vector2 place, float size)
    {
        var sprite = new Node("picture", field) { Position = place }.Add<Sprite>();
        sprite.PictureName = picture;
        sprite.Size = new(size * Frame.Y);
        sprite.KeepsShape = true;
        return sprite.Node;
    }

    /// <summary>
    /// The sprite starts without a picture, as the FilmPlayer on the same node provides the images.
    /// With again set, the film repeats until the node is destroyed.
    /// </summary>
    private Node SpawnFilm(string film, Vector2 place, float size, bool again)
    {
        var node = Spawn("", place, size);
        node.Add<FilmPlayer>().Play(film, again);
        return node;
    }

    private Node FlyIn(string picture, Vector2 post, Vector2 from, float size)
    {
        const double SwaySeconds = 1.8;
        var ship = Spawn(picture, (post + from) * Frame, size);
        // After arrival the ship sways up and down without end. Adding post.Y to the time gives
        // each post its own rhythm, such as 2.08 seconds at a height of 0.28 and 1.64 at -0.16, so
        // the ships don't move in step.
        ship.MoveTo(post * Frame, EntrySeconds, Ease.CubicOut)
            .Then(() => ship.MoveTo((post + new Vector2(0, 0.025f)) * Frame, SwaySeconds + post.Y, Ease.SineInOut).PingPong());
        return ship;
    }

    private void Fire(equip_config? weapon, Node ship, Node target)
    {
        // Shots leave ahead of the ship's middle, to the right, by 0.15 of the frame's height.
        // Fighters start from the middle itself.
        var muzzle = ship.Position + new Vector2(0.15f * Frame.Y, 0);
        // The order decides: a weapon with fighters launches them even if it has an effect too, a
        // laser draws a beam, and any other effect flies as a shot. Null or a weapon with none of
        // these shows nothing.
        if (weapon is { ArmyNum: > 0, ArmyPic.Length: > 0 })
        {
            Launch(weapon, ship.Position, target.Position);
        }
        else if (weapon is { HitType: WeaponType.Laser, EffectName.Length: > 0 })
        {
            var beam = new Node(weapon.EffectName, field).Add<Beam>();
            beam.Show($"{weapon.EffectName}_body", $"{weapon.EffectName}_head");
            beam.Span(muzzle, target.Position);
            beam.Node.FadeTo(0, ShotSeconds, share => share * share).Then(() => beam.Node.Destroy());
        }
        else if (weapon is { EffectName.Length: > 0 })
        {
            Shoot(weapon.EffectName, weapon.BombEffect, muzzle, target.Position);
        }
    }

    /// <summary>
    /// The end is fixed when the shot leaves; it doesn't follow a target that sways meanwhile.
    /// </summary>
    private void Shoot(string picture, string bomb, Vector2 start, Vector2 end)
    {
        var shot = SpawnFilm(picture, start, 0.2f, again: true);
        shot.Face(end - start);
        shot.MoveTo(end, ShotSeconds, share => share).Then(() =>
        {
            shot.Destroy();
            Burst(bomb, end, 0.24f);
        });
    }

    /// <summary>Fighters fan out, strafe the target and fly on.</summary>
    private void Launch(equip_config wing, Vector2 start, Vector2 end)
    {
        const double Seconds = 1.3;
        for (var i = 0; i < Fighters; i++)
        {
            // Spreads the fighters evenly about the straight line: the four stand at -0.21, -0.07,
            // 0.07 and 0.21 of the frame's height.
            var aside = new Vector2(0, (i - ((Fighters - 1) / 2f)) * 0.14f * Frame.Y);
            var fighter = Spawn(wing.ArmyPic, start, 0.09f);
            // A quarter of the spread remains at the target, so the fighters pass close to it
            // without sharing one point.
            var past = end + (aside / 4);
            // Each fighter takes 0.08 seconds longer than the one before, from 1.3 to 1.54, so
            // their bursts come one after another.
            fighter.MoveAlong([start, Vector2.Lerp(start, end, 0.45f) + aside, past], Seconds + (i * 0.08)).Then(() =>
            {
                Burst("Bomb_0", past, 0.2f);
                fighter.MoveTo(past + (OffStage * Frame), Seconds).Then(() => fighter.Destroy());
            });
        }
    }

    private void Burst(string film, Vector2 place, float size)
    {
        // Weapons may have no bomb effect; an empty name means no burst.
        if (film.Length > 0)
        {
            SpawnFilm(film, place, size, again: false).Destroy(1.5);
        }
    }

    /// <summary>The sign of the skill rises from the ship.</summary>
    private void Flare(string picture, Vector2 place)
    {
        const double Seconds = 2.2;
        // Effect and sign are both removed after 2.2 seconds, though the sign has finished rising
        // after a third of that.
        SpawnFilm("BattleRigEffect", place, 0.7f, again: true).Destroy(Seconds);
        var sign = Spawn(picture, place, 0.16f);
        sign.MoveTo(place + new Vector2(0, 0.32f * Frame.Y), Seconds / 3, Ease.CubicOut);
        sign.Destroy(Seconds);
    }
}
