using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The route of a fleet: faint behind it, moving arrows ahead of it. It keeps its width at every zoom.</summary>
public sealed class ArmyRoad : Component
{
    private const float Width = 18;
    private const float TrailWidth = 2;
    private const double SecondsPerArrow = 0.6;

    private Sprite road = null!;
    private Sprite trail = null!;

    /// <summary>"ArmyRoad_0" for a hostile fleet, 1 for an own one, 2 for one of the league or that no camp makes an enemy.</summary>
    public string PictureName
    {
        get => road.PictureName;
        set => road.PictureName = value;
    }

    /// <summary>Colour of the way that lies behind.</summary>
    public SKColor TrailColour
    {
        set => trail.Colour = value;
    }

    public static ArmyRoad Make(Node layer, string picture)
    {
        var road = new Node("ArmyRoad", layer).Add<ArmyRoad>();
        road.PictureName = picture;
        return road;
    }

    /// <summary>Leads from the fleet to where it goes.</summary>
    public void Lay(Vector2 fleet, Vector2 end)
    {
        // Never longer than the map, however far away a wrong end may be.
        var way = end - fleet;
        var most = new Vector2(Common.MapWidth, Common.MapHeight).Length();
        road.Span(fleet, way.Length() > most ? fleet + (Vector2.Normalize(way) * most) : end);
    }

    /// <summary>Shows where the fleet has come from.</summary>
    public void LayTrail(Vector2 start, Vector2 fleet)
    {
        trail.Node.Active = true;
        trail.Span(start, fleet);
    }

    protected override void OnCreate()
    {
        trail = new Node("trail", Node) { Active = false }.Add<Sprite>();
        trail.PictureName = "Plain";
        road = new Node("road", Node).Add<Sprite>();
        road.IsTiled = true;
        trail.Depth = road.Depth = MapDepth.Road;
        Fit();
    }

    protected override void OnFrame()
    {
        Fit();
        road.Shift = (float)(Stage.Clock.Now / SecondsPerArrow % 1);
    }

    private void Fit()
    {
        road.Height = Width * Common.mapSize;
        trail.Height = TrailWidth * Common.mapSize;
    }
}
