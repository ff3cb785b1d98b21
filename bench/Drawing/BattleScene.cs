using System.Numerics;
using SkiaSharp;
using Voidrim.Client;
using Voidrim.Engine;
using Skin = Voidrim.Engine.Skin;

namespace Voidrim.Bench.Drawing;

/// <summary>
/// A great battle: 500 ships with flame, hull bar and name, 1,500 projectiles and 300 labels, all of them moving, under an open window.
/// Everything of a kind has a depth of its own, as battles have it, so that it is drawn together.
/// </summary>
internal sealed class BattleScene
{
    private const int Ships = 500;
    private const int Projectiles = 1500;
    private const int Labels = 300;
    private readonly Random random = new(1);

    /// <param name="isPlain">As on a machine without a graphics card.</param>
    public BattleScene(bool isPlain = false)
    {
        var pictures = new PictureStore();
        pictures.Add(new SkinNames());
        pictures.Add(new BattleShapes());
        pictures.Add(new ArtPictures());
        Stage = new Stage(pictures) { IsPlain = isPlain };
        Stage.Resize(1920, 1080);

        var world = new Node("battle", Stage.Root);
        world.Add<Panel>();
        for (var i = 0; i < Ships; i++)
        {
            AddShip(world, i);
        }

        for (var i = 0; i < Projectiles; i++)
        {
            var shot = Put(Moving("shot", world, speed: 6), "bullet", 6);
            shot.Glows = true;
        }

        for (var i = 0; i < Labels; i++)
        {
            Write(Moving("damage", world, speed: 1), $"-{random.Next(100, 9999)}", 7);
        }

        OpenWindow();
        while (Stage.Pictures.Open > 0 || Stage.Clock.Frame < 100)
        {
            Frame().Dispose();
            Thread.Sleep(2);
        }
    }

    public Stage Stage { get; }

    public SKPicture Frame() => Stage.NextFrame();

    /// <summary>Ends the battle; the window stays open.</summary>
    public void Rest()
    {
        Stage.Root.Find("battle")!.DestroyNow();
        for (var i = 0; i < 60; i++)
        {
            Frame().Dispose();
        }
    }

    private static Sprite Put(Node node, string picture, int depth)
    {
        var sprite = node.Add<Sprite>();
        sprite.PictureName = picture;
        sprite.MakeNativeSize();
        sprite.Depth = depth;
        return sprite;
    }

    private static void Write(Node node, string text, int depth)
    {
        var label = node.Add<Label>();
        label.Style = TextStyle.Caption;
        label.Align = Align.Centre;
        label.Text = text;
        label.Depth = depth;
    }

    private void AddShip(Node world, int number)
    {
        var ship = Moving($"ship{number}", world, speed: 0.5f);
        var body = new Node("rigSprite", ship) { Turn = number * 7 };
        var hullPicture = Put(new Node("rigPng", body), $"Rig_{(number % 4) + 1}_{number % 12}_3", 1);
        hullPicture.FitInto(64, 64);
        var fire = Put(new Node("shipFire", body) { X = -40 }, "shipFlame", 0);
        fire.Glows = true;

        var plate = new Node("plate", ship) { Y = 34 };
        Put(new Node("hpBg", plate), "hullTrack", 3);
        var hull = Put(new Node("hpPro", plate), "hullLoad", 4);
        hull.Fill = ((number % 10) + 1) / 10f;
        Write(new Node("rigName", plate) { Y = 12 }, $"Ship {number}", 5);
    }

    private Node Moving(string name, Node parent, float speed)
    {
        var node = new Node(name, parent) { Position = new(random.Next(-660, 660), random.Next(-370, 370)) };
        node.Add<Drift>().Speed = new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * speed;
        return node;
    }

    private void OpenWindow()
    {
        var window = new Node("window", Stage.Root);
        window.Add<Panel>();
        window.Add<WindowGround>().Size = new(900, 500);
        for (var i = 0; i < 40; i++)
        {
            var row = new Node($"row{i}", window) { Position = new(-300 + (i % 4 * 200), 150 - (i / 4 * 40)) };
            var ground = Put(row, i == 3 ? "ListBt1" : "ListBt0", 0);
            ground.Size = new(190, 36);
            Write(row, $"Row {i}", 0);
        }
    }

    private sealed class Drift : Component
    {
        public Vector2 Speed { get; set; }

        protected override void OnFixedStep()
        {
            if (Node.Children.Count > 0)
            {
                Node.Children[0].Turn += Speed.X;
            }

            var next = Node.Position + Speed;
            if (MathF.Abs(next.X) > 660 || MathF.Abs(next.Y) > 370)
            {
                Speed = -Speed;
            }

            Node.Position = next;
        }
    }

    private sealed class WindowGround : Widget
    {
        protected internal override void Draw(Pen pen) => Skin.WindowFrame.Draw(pen.Canvas, Box);
    }
}
