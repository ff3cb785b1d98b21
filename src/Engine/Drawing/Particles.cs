/*
 * Throws off particles at a steady rate and moves, draws and drops them until their life is over.
 * Play sets the spray and emits its burst; after that OnFrame first moves the flying ones, then
 * emits what has come due, so new ones are drawn at their starting point. Positions and speeds are
 * kept in the units of Home, which is Space while that is alive and otherwise the node itself.
 * Draw and Extent both convert from there.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>A cloud of small pictures that fly off its node.</summary>
public sealed class Particles : Widget
{
    private readonly List<Particle> flying = [];
    private readonly Random random = new();
    private Spray? spray;
    private Picture? picture;
    private float age;
    /// <summary>
    /// Particles owed but not yet emitted. The fraction is carried over: 30 a second at 60 frames a
    /// second adds 0.5 each frame, which gives one particle every second frame.
    /// </summary>
    private float due;
    private Vector2 lastPlace;

    /// <summary>Where they fly, if not with the node: then the trail of a ship stays behind on the map.</summary>
    public Node? Space { get; set; }

    /// <summary>Multiplies the size and speed of those that are still to come.</summary>
    public float SizeScale { get; set; } = 1;

    /// <summary>None are flying, and none will come.</summary>
    public bool HasStopped => flying.Count == 0 && !IsSpraying;

    /// <summary>They may fly anywhere.</summary>
    public override SKRect Box => SKRect.Create(-1e6f, -1e6f, 2e6f, 2e6f);

    /// <summary>
    /// The real bounds of the flying particles, as Box is practically endless. Empty if none fly or
    /// the node's matrix can't be inverted, as with a scale of zero.
    /// </summary>
    protected internal override SKRect Extent
    {
        get
        {
            if (flying.Count == 0 || !Matrix3x2.Invert(Node.World, out var back))
            {
                return SKRect.Empty;
            }

            var toOwn = Home.World * back;
            // Size changes evenly from 1 to Growth times its start, so the larger of the two
            // bounds it at any age. The reach is the whole size, not half of it, which leaves room
            // for the corners of turned pictures.
            var growth = MathF.Max(1, spray!.Growth) * new Vector2(toOwn.M11, toOwn.M12).Length();
            var (least, most) = (Vector2.PositiveInfinity, Vector2.NegativeInfinity);
            foreach (ref var particle in CollectionsMarshal.AsSpan(flying))
            {
                var (place, reach) = (Vector2.Transform(particle.Position, toOwn), new Vector2(particle.Size * growth));
                (least, most) = (Vector2.Min(least, place - reach), Vector2.Max(most, place + reach));
            }

            // Turned to y down, so the highest point becomes the top edge.
            return new(least.X, -most.Y, most.X, -least.Y);
        }
    }

    /// <summary>
    /// Stop makes the age infinite, which fails this test for any length of spray.
    /// </summary>
    private bool IsSpraying => spray is not null && age < spray.Seconds;

    private Node Home => Space is { Alive: true } ? Space : Node;

    /// <summary>Begins anew; those that are flying go on.</summary>
    public void Play(Spray look)
    {
        (spray, picture, age, due) = (look, Stage.Pictures.Get(look.Picture), 0, look.Burst);
        // Must come before Emit, or the burst would be strewn along the way from an earlier place.
        lastPlace = Place();
        Emit();
    }

    /// <summary>No more will come; those that are flying end their way.</summary>
    public void Stop() => age = float.PositiveInfinity;

    protected internal override void Draw(Pen pen)
    {
        if (picture is null || spray is null)
        {
            return;
        }

        pen.AddsLight = spray.Glows;
        foreach (ref var particle in CollectionsMarshal.AsSpan(flying))
        {
            // From 0 at birth towards 1 at the end. With a Growth of 3, a particle of size 10
            // measures 20 at half its life.
            var share = particle.Age / particle.Life;
            var size = particle.Size * (1 + ((spray.Growth - 1) * share));
            pen.MoveTo(Home, particle.Position, particle.Turn);
            var box = SKRect.Create(-size / 2, -size / 2, size, size);
            if (pen.Sees(box))
            {
                picture.Draw(pen, box, Colour.Times(spray.From.Mix(spray.To, share)));
            }
        }
    }

    protected override void OnFrame()
    {
        if (HasStopped)
        {
            return;
        }

        var seconds = Stage.Clock.Delta;
        Fly(seconds);
        if (IsSpraying)
        {
            // Counts only the time the spray has left, so it needs the age from before this frame:
            // with 0.01 seconds left, a frame of 0.05 adds 0.01 seconds' worth.
            due += spray!.Rate * MathF.Min(seconds, spray.Seconds - age);
            age += seconds;
            Emit();
        }

        // Also reached in the frame in which the last particle dies, so that it vanishes from the
        // screen.
        Node.Redraw();
    }

    private Vector2 Place() => Home == Node ? Vector2.Zero : Home.FromWorld(Node.WorldPosition);

    private void Fly(float seconds)
    {
        // Drag is the share of speed lost in a second, whatever the frame rate: at 0.75, half a
        // second leaves 0.25 to the power of 0.5, which is half the speed.
        var slower = MathF.Pow(1 - spray!.Drag, seconds);
        var all = CollectionsMarshal.AsSpan(flying);
        var left = 0;
        foreach (var old in all)
        {
            var particle = old;
            particle.Age += seconds;
            particle.Speed *= slower;
            particle.Position += particle.Speed * seconds;
            particle.Turn += particle.Spin * seconds;
            if (particle.Age < particle.Life)
            {
                // Survivors move up into the gaps in their old order. The write index never passes
                // the one being read, so nothing unread is overwritten.
                all[left++] = particle;
            }
        }

        CollectionsMarshal.SetCount(flying, left);
    }

    private void Emit()
    {
        var place = Place();
        var forward = Direction();
        var count = (int)due;
        due -= count;
        for (var i = 0; i < count; i++)
        {
            // Spread over the way since the last frame, or a fast ship would leave heaps instead of a trail.
            var share = (i + 1f) / count;
            // Spread is the full angle in degrees: 60 gives up to 30 to either side.
            var angle = forward + ((random.NextSingle() - 0.5f) * spray!.Spread * MathF.PI / 180);
            var speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (spray.Speed.Any(random) * SizeScale);
            // Without spin a picture points along its flight; with spin it starts at a random
            // angle and turns either way.
            flying.Add(new Particle
            {
                Position = Vector2.Lerp(lastPlace, place, share),
                Speed = speed,
                Life = spray.Life.Any(random),
                Size = spray.Size.Any(random) * SizeScale,
                Turn = spray.Spin > 0 ? random.Next(360) : angle * 180 / MathF.PI,
                Spin = spray.Spin * ((random.NextSingle() * 2) - 1),
            });
        }

        lastPlace = place;
    }

    /// <summary>Where the node looks, seen from where the particles fly.</summary>
    private float Direction()
    {
        if (Home == Node)
        {
            return 0;
        }

        // Subtracting two converted points cancels the position and leaves only the direction.
        var ahead = Home.FromWorld(Node.ToWorld(Vector2.UnitX)) - Home.FromWorld(Node.WorldPosition);
        return MathF.Atan2(ahead.Y, ahead.X);
    }

    private struct Particle
    {
        public Vector2 Position;
        public Vector2 Speed;
        public float Age;
        public float Life;
        public float Size;
        public float Turn;
        public float Spin;
    }
}
