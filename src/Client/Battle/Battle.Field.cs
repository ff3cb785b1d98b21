using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The ships that are on the field, the step that moves everything, and the films that are played there.</summary>
public sealed partial class Battle
{
    /// <summary>With so many films on the field, nobody misses the burst of one more bullet; fewer without a graphics card.</summary>
    private const int MostBombs = 600, MostBombsPlain = 160;

    /// <summary>How much all ships shrink in a step while more arrive.</summary>
    private const float ShrinkPace = 0.5f / Flight.StepsPerSecond;

    /// <summary>Every ship, tower and building, in the order in which they were built.</summary>
    public readonly List<Rig> allRigList = [];

    /// <summary>The ships that take the player's orders.</summary>
    public readonly List<Rig> myRigList = [];

    private readonly Dictionary<int, Rig> rigsById = [];

    /// <summary>Ships that have left the field: nobody waits for them.</summary>
    private readonly HashSet<int> goneIds = [];

    private bool hasLosses;

    /// <summary>Where the last ship of the other side has left the field.</summary>
    private Vector2? LastLoss { get; set; }

    public Rig? selectRig(int id) => rigsById.GetValueOrDefault(id);

    public List<Rig> selectRigListByTeamId(int id) => allRigList.FindAll(rig => rig._teamLeaderId == id);

    /// <summary>Whether all ships that are left belong to one player.</summary>
    public bool checkBattleIsOver() => allRigList.TrueForAll(rig => rig._userId == allRigList[0]._userId);

    /// <summary>Marks the ship that speaks in a dialogue.</summary>
    /// <param name="armyId">0 for a speaker who is in no ship; fighters have none either.</param>
    public void chooseRig(int armyId)
    {
        cancelAllTalk();
        allRigList.Find(rig => armyId > 0 && rig._armyId == armyId)?.chooseAndTalk();
    }

    public void cancelAllTalk() => allRigList.ForEach(static rig => rig.cancelTalk());

    /// <summary>Plays a film once, at a place; null if there is no such film.</summary>
    internal FrameMovie? Play(string film, Vector2 place) =>
        Cache.Find(film) is { } reel ? Cache.movieList.Take().initData(reel, place) : null;

    /// <summary>Plays a film on a ship for some steps. If the ship shows it already, that one goes on for so long.</summary>
    internal FrameMovie? PlayOn(string film, Rig rig, int steps)
    {
        var reel = Cache.Find(film);
        foreach (var running in Cache.movieList.Active)
        {
            if (running.Shows(reel, rig))
            {
                running.Prolong(steps);
                return running;
            }
        }

        if (Play(film, rig.Position) is not { } movie)
        {
            return null;
        }

        movie._target = rig;
        movie.Width = rig.Size * 1.1f;
        movie.Life = reel!.Loops ? steps : Math.Min(steps, reel.Steps);
        return movie;
    }

    /// <summary>A projectile bursts in open space.</summary>
    internal FrameMovie? Explode(FirePoint weapon, Vector2 place, float volume = 0.5f)
    {
        Sounds.Play(weapon._bombSound, place, volume: volume);
        var isSeen = weapon._skillId > 0 || Cache.movieList.Active.Length < (Stage.IsPlain ? MostBombsPlain : MostBombs);
        var bomb = isSeen && weapon._bombEffect is { } reel ? Cache.movieList.Take().initData(reel, place) : null;

        // Ordinary fire must not hide the ships; a skill may.
        bomb?.Scale = weapon._skillId > 0 ? 1 : 0.55f;
        return bomb;
    }

    /// <summary>A projectile bursts on a ship.</summary>
    /// <param name="way">Where it was flying.</param>
    internal void Explode(FirePoint weapon, in HitRig hit, Vector2 way, bool isSmall)
    {
        const float SmallWidth = 54;
        if (Explode(weapon, hit.Place, isSmall ? 0.25f : 0.5f) is { } bomb && !weapon.IsGreatBomb)
        {
            bomb._target = hit._targetRig;
            bomb._position = hit._targetPosition;
            bomb.OutlivesTarget = true;
            bomb.Width = isSmall || hit._targetRig.IsSmall ? SmallWidth : 0;
        }

        hit._targetRig.ShowImpact(hit.Place, way, isSmall ? 1 : 3);
    }

    /// <summary>A ship has left the field; the lists lose it at the end of the step.</summary>
    internal void Forget(Rig rig)
    {
        rigsById.Remove(rig._id);
        goneIds.Add(rig._id);
        hasLosses = true;
        if (rig is { IsFriend: false, IsSmall: false })
        {
            LastLoss = rig.Position;
            if (isChestDue)
            {
                TossChest();
            }
        }
    }

    /// <summary>
    /// After each death: a side falls with its main ship, a player without ships only watches, and a replay ends with its last fight.
    /// </summary>
    internal void checkIsBattleOver(Rig dead, Rig? killer)
    {
        var outlivesMainShip = battleType.Has(ServerBattleTrait.OutlivesMainShip);
        var sideFalls = dead._isMainRig && !outlivesMainShip;
        var (camps, fightGoesOn) = (0L, false);
        foreach (var rig in allRigList)
        {
            if (sideFalls && rig._camps == dead._camps)
            {
                rig.readyDead(killer);
            }
            else if (rig.Alive && (outlivesMainShip || rig._nowHp > 0))
            {
                fightGoesOn |= camps != 0 && rig._camps != camps;
                camps = rig._camps;
            }
        }

        if (sideFalls || !fightGoesOn)
        {
            EndReplaySoon();
        }
        else if (dead.IsOwn && IsLive && !myRigList.Exists(static rig => rig is { Alive: true, _nowHp: > 0 }))
        {
            setIsLookViewBattle(true);
        }
    }

    protected override void OnFixedStep()
    {
        if (isFirstLoad)
        {
            return;
        }

        Now++;
        StepReplay();
        fireAction();
        foreach (var rig in allRigList)
        {
            rig.Step();
        }

        ShipScale = MathF.Max(ScaleGoal, ShipScale - ShrinkPace);
        if (allRigList.Count <= MostSpaced)
        {
            Spacing.Step(allRigList);
        }

        RemoveLosses();
        Cache.Step();
        Sparks.Step();
        Meteorites.Step();
        plateLayer.Step();
        StepOverlay();
        AskForQuietShips();
        rigLayer.Node.Redraw();
        effectLayer.Node.Redraw();
        plateLayer.Node.Redraw();
    }

    private void RemoveLosses()
    {
        if (hasLosses)
        {
            hasLosses = false;
            allRigList.RemoveAll(static rig => !rig.Alive);
            myRigList.RemoveAll(static rig => !rig.Alive);
        }
    }

    /// <summary>Nothing of one battle reaches into the next.</summary>
    private void ClearField()
    {
        CancelAll();
        Cache.clearCache();
        Sparks.Clear();
        Sparks.IsThrifty = Stage.IsPlain;
        Meteorites.Clear();
        plateLayer.Clear();
        allRigList.Clear();
        myRigList.Clear();
        rigsById.Clear();
        goneIds.Clear();
        actionList.Clear();
        ruleList.Clear();
        userInfoVos.Clear();
        userCampsList.Clear();
        Array.ForEach(myHeroHeadList, head => head.clearData());
        Now = 0;
        __checkNum = 0;
        waitsUntil = 0;
        nextCheck = FirstCheckSteps;
        Sounds = new(this);
        replay = null;
        Station = null;
        LastLoss = null;
        nowTeamHead = null;
        _isAllOrder = false;
        isFirstLoad = true;
        ResetCamera();
    }
}
