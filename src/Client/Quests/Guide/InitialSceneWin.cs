/*
 * Plays the opening scene in cues that arrive through refreshData, while OnFrame moves the fleets.
 * A fleet stands still until its ArmyRoad exists, so making the road is what starts its flight.
 * The raiders head for the space node and the player's fleet chases the raiders. The scene calls
 * back to NewGuideWin twice: some seconds after the raiders set out, and when the fleets meet.
 */
using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// The scene before the first battle: raiders make for the city, and its fleet flies to meet them. The guide gives the cues.
/// </summary>
public sealed class InitialSceneWin : WindowBase
{
    private const int RaidersArrive = 1, RaidersSetOut = 2, FleetArrives = 3;
    private const float _mySpeed = 120, _otherSpeed = 60, MeetingDistance = 30, TeamScale = 0.8f;
    private const double SetOutSeconds = 4;

    [Child("space")] private readonly Node space = null!;
    [Child("roadLayer")] private readonly Node roadLayer = null!;
    [Child("meRig")] private readonly Node myRig = null!;
    [Child("otherRig")] private readonly Node otherRig = null!;
    [Child("meRig/movieTexture")] private readonly Node myTeam = null!;
    [Child("otherRig/movieTexture")] private readonly Node otherTeam = null!;
    [Child("meRig/movieTexture/TeamRig{1..5}")] private readonly Node[] myShips = null!;
    [Child("otherRig/movieTexture/TeamRig{1..3}")] private readonly Node[] otherShips = null!;

    private ArmyRoad? myRoad;
    private ArmyRoad? otherRoad;
    private int _movieId;
    private bool _isBattle;

    public static InitialSceneWin? Instance => Windows.Find<InitialSceneWin>();

    /// <summary>
    /// The number is kept even if no case matches it, because autoAddMy compares against it later.
    /// </summary>
    public void refreshData(int movieId)
    {
        _movieId = movieId;
        switch (movieId)
        {
            case RaidersArrive:
                Run(BringIn(otherRig, otherShips));
                break;
            case RaidersSetOut:
                otherRoad ??= ArmyRoad.Make(roadLayer, "ArmyRoad_0");
                Later(SetOutSeconds, autoAddMy);
                break;
            case FleetArrives:
                // The road is made only after the last ship has appeared, so the fleet does not
                // fly off half assembled.
                Run(BringIn(myRig, myShips, then: () => myRoad ??= ArmyRoad.Make(roadLayer, "GuideRoad")));
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Hidden fleets still count in the distance check of OnFrame, so their places in the
        // layout must lie at least MeetingDistance apart.
        myRig.Active = otherRig.Active = false;
        myTeam.Scale = otherTeam.Scale = new(TeamScale);
        Array.ForEach([.. myShips, .. otherShips], ship => ship.Active = false);
    }

    protected override void OnFrame()
    {
        if (_isBattle)
        {
            return;
        }

        // The goal is read anew each frame, so the player's fleet bends its way after the moving
        // raiders.
        Fly(myRig, myTeam, myRoad, otherRig.Position, _mySpeed);
        Fly(otherRig, otherTeam, otherRoad, space.Position, _otherSpeed);
        if (Vector2.Distance(myRig.Position, otherRig.Position) < MeetingDistance)
        {
            // Set before the guide is called, this stops both fleets and lets the meeting be
            // reported only once.
            _isBattle = true;
            NewGuideWin.Instance?.sendGetNextSetp();
        }
    }

    /// <summary>
    /// Ships pop up about 0.1 seconds apart while each takes 0.45 to grow, so they overlap: with
    /// five ships, then runs after about 0.5 seconds, while the last is still growing.
    /// </summary>
    private static IEnumerator<Wait> BringIn(Node fleet, Node[] ships, Action? then = null)
    {
        fleet.Active = true;
        foreach (var ship in ships)
        {
            ship.Active = true;
            ship.Scale = Vector2.Zero;
            var jump = new Node("Eff_Send1", ship);
            jump.Add<FilmPlayer>().Play(jump.Name);
            SoundAction.PlayAudio(SoundName.Disappear, ship);
            jump.Destroy(0.5);
            ship.ScaleTo(1, 0.45, Ease.QuartOut);
            yield return Wait.Seconds(0.1);
        }

        then?.Invoke();
    }

    /// <summary>A fleet flies once it has a road.</summary>
    private void Fly(Node fleet, Node team, ArmyRoad? road, Vector2 goal, float speed)
    {
        var way = goal - fleet.Position;
        // A zero vector has no direction, and normalizing it would turn the position into NaN.
        if (road is not null && way != Vector2.Zero)
        {
            team.Face(way);
            // The step is capped at the way left, so a fleet never overshoots: at speed 120 and a
            // frame of 0.05 seconds it could go 6, but with 4 left it goes 4.
            fleet.Position += Vector2.Normalize(way) * MathF.Min(way.Length(), speed * Stage.Clock.Delta);
            road.Lay(fleet.Position, goal);
        }
    }

    private void autoAddMy()
    {
        // If another cue came during the wait, this timer is stale, and calling the guide would
        // skip a step.
        if (_movieId == RaidersSetOut)
        {
            NewGuideWin.Instance?.sendGetNextSetp();
        }
    }
}
