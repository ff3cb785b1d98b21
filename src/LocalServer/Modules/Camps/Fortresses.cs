/*
 * Pairs the camps' fortresses into fronts and keeps their wars, from the first look to the pay of
 * the winner's helpers. Most questions go through Find, which turns a star system into a front and
 * a side, 0 or 1, so that the other side is 1 - side. Find calls WarAt, which begins a new war
 * when a round is over and plays the current one up to now; so even a question can move a war on.
 * Help and SettleVictory change that war and enlist players, and Enlist plans the timer on which
 * OnTime pays them.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The camps' fortresses. Each is paired with one of another camp, and the pairs go through their wars at different times.
/// </summary>
public sealed class Fortresses : Module
{
    private const int Reach = 700, TowerReach = 420;
    private const int RestSeconds = 10 * Calendar.Minute, StormDamage = 1500, StormFame = 150, StormMarks = 120, VictoryMarks = 100;

    private const int SecondsBetweenLooks = 5;

    /// <summary>By star system: the state of its fortress that the map was last told.</summary>
    private readonly Dictionary<int, sbyte> shownStates = [];

    /// <summary>
    /// Built once from the config tables. The index of a pair is its front number, which keys the
    /// saved wars, is carried by the timers and sets when a round begins, so the order of the pairs
    /// matters.
    /// </summary>
    private Site[][]? fronts;

    /// <summary>The first half of each camp's fortresses faces the second half of the next camp's.</summary>
    private Site[][] Fronts => fronts ??= Pair(
    [
        .. Reputation.CampIds.Select(camp => map_area_config.GetList()
            .Where(area => area.Resources.Any(id => map_res_config.GetObj(id).Map_Sort_Id == MapItemSort.Fortress && id % 10 == camp))
            .Select(area => new Site(camp, area.Id)).ToList()),
    ]);

    public override void Start() => Clock.Every(SecondsBetweenLooks, ShowChanges);

    public recv_get_world_camp_fort_list Handle(Player player, send_get_world_camp_fort_list request) => new()
    {
        fort_list =
        [
            .. Fronts.SelectMany(front => front).Where(site => site.Camp == request.world_camp_id).OrderBy(site => site.Area)
                .Select(site => RecordIn(site.Area)!),
        ],
    };

    public recv_get_world_camp_fort_info Handle(Player player, send_get_world_camp_fort_info request)
    {
        if (Find(request.map_area_id) is not var (war, front, side) || Fronts[front][side].Camp != request.world_camp_id)
        {
            throw new Refusal(Say.TargetGone);
        }

        // Experience shows as progress within a level: 2500 points are level 3 with 100 of 1200.
        // The maximum is sent as 0 outside the war and at the top level.
        var (record, level) = (RecordIn(request.map_area_id)!, war.LevelOf(side, Clock.Now));
        return new()
        {
            world_camp_info = new()
            {
                base_info = record, army_lv = level, now_army_exp = war.ExpOf(side, Clock.Now) % FortressWar.ExpPerLevel,
                max_army_exp = record.state == FortressState.AtWar && level < FortressWar.TopLevel ? FortressWar.ExpPerLevel : 0,
                last_army_time = Math.Max(0, war.Sides[side].NextArmy - Clock.Now), need_army_time = FortressWar.ArmySeconds,
            },
        };
    }

    /// <summary>The fortress of a star system. Its count is the seconds that its state still lasts.</summary>
    internal proto_world_camp_fort_info? RecordIn(int area)
    {
        if (Find(area) is not var (war, front, side))
        {
            return null;
        }

        var record = RecordOf(war, front, side);
        // The enemy's record comes from RecordOf, because RecordIn would ask for its enemy in turn
        // and never end.
        record.battle_fort_info = record.state == FortressState.AtWar ? RecordOf(war, front, 1 - side) : null;
        return record;
    }

    /// <summary>Whether an event's camp has a fortress in its star system, which gains by help until its war is decided.</summary>
    internal bool GainsBy(MapThing thing) =>
        Find(thing.Area) is ({ Loser: null }, var front, var side) && Fronts[front][side].Camp == thing.Camp;

    /// <summary>The camp that is at war with the fortress of a star system; 0 for none.</summary>
    internal sbyte EnemyIn(int area) =>
        Find(area) is var (war, front, side) && war.PhaseOf(side, Clock.Now).State == FortressState.AtWar
            ? Fronts[front][1 - side].Camp
            : default;

    /// <summary>
    /// An undecided war has no loser, so this is false until one side falls, and then stays true
    /// for that side until the next round replaces the war.
    /// </summary>
    internal bool HasFallen(int area) => Find(area) is var (war, _, side) && war.Loser == side;

    /// <summary>Its guard has just been beaten, or it has fallen: there is nobody to fight.</summary>
    internal bool IsUnguarded(MapThing thing) => thing.Sort == MapItemSort.Fortress
        && Find(thing.Area) is var (war, _, side) && (war.Loser == side || war.Sides[side].RestEnds > Clock.Now);

    /// <summary>How far it and the towers around it reach, and its ruin.</summary>
    internal void Show(MapThing thing, proto_map_info record)
    {
        var isRuin = thing.Sort == MapItemSort.Fortress && HasFallen(thing.Area);
        record.pic = isRuin ? $"Camp_Ruin_{thing.Camp}" : "";
        record.atk_area = isRuin ? 0 : thing.Sort == MapItemSort.Tower ? TowerReach : Reach;
    }

    internal void Help(Player player, int area, int hull, int exp, int armySeconds)
    {
        if (Find(area) is not ({ Loser: null } war, var front, var side))
        {
            return;
        }

        var fortress = war.Sides[side];
        fortress.Hull += hull;
        fortress.Drill += exp;
        fortress.MaxHull = Math.Max(fortress.MaxHull, fortress.Hull);
        // Help brings the next army forward, but not into the past: if it is due in 120 seconds
        // and gains 300, it comes now. The blow itself falls when the war is next played.
        fortress.NextArmy = Math.Max(Clock.Now, fortress.NextArmy - armySeconds);
        Enlist(player, war, front, side);
    }

    internal void CheckAttack(Player player, MapThing fortress)
    {
        if (fortress.Camp == player.Get<CampState>().Camp)
        {
            throw new Refusal(Say.FortressOfOwnCamp);
        }

        if (IsUnguarded(fortress))
        {
            throw new Refusal(HasFallen(fortress.Area) ? Say.FortressInRuins : Say.FortressGatesClosed);
        }
    }

    /// <summary>A victory over its guard damages a fortress. Its camp remembers that, and its enemy pays for it.</summary>
    internal void SettleVictory(MapThing fortress, Outcome outcome)
    {
        if (Find(fortress.Area) is not var (war, front, side))
        {
            return;
        }

        var enemy = Fronts[front][1 - side].Camp;
        // A player with several fleets in the battle is rewarded and blamed once.
        foreach (var fleet in outcome.Of(Side.Attackers).DistinctBy(fleet => fleet.UserId))
        {
            var player = World.Find(fleet.UserId)!;
            fleet.Loot.AddRange([new(Reputation.MarksOf(enemy), 0, StormMarks), new(GoodsSort.Fame, enemy, StormFame)]);
            player.Give(GoodsSort.Fame, fortress.Camp, -2 * StormFame);
            World.Module<Wanted>()
                .Blame(player, Say.StormRemembered, $"world_camp_config_name_{fortress.Camp}", $"{2 * StormFame}");
            if (war.Loser is null)
            {
                // The attackers count as helpers of the enemy side. This has to come before the
                // hit below, which may decide the war: those who strike the last blow are still
                // enlisted.
                Enlist(player, war, front, 1 - side);
            }
        }

        war.Sides[side].RestEnds = Clock.Now + RestSeconds;
        // A battle may be settled after the fortress has fallen; then a further hit would
        // overwrite the loser and the time of the decision.
        if (war.Loser is null)
        {
            war.Hit(side, StormDamage, Clock.Now);
        }
    }

    internal void OnTime(FortressWarEnds timer)
    {
        // WarAt has played the war to its end by now, and at that time a war without a fallen side
        // is decided by hull. The timer comes 110 minutes into a round of 120, so the same war is
        // still there; if a new round has begun, its war has no loser yet and nobody is paid.
        if (WarAt(timer.Front) is not { Loser: { } loser } war)
        {
            return;
        }

        foreach (var player in war.Sides[1 - loser].Helpers.Select(World.Find).OfType<Player>())
        {
            var marks = Reputation.MarksOf(Fronts[timer.Front][1 - loser].Camp);
            if (player.IsOnline)
            {
                player.Give(marks, 0, VictoryMarks);
                player.Tell(Say.FortressWarWon, $"{VictoryMarks}");
            }
            else
            {
                World.Module<Mails>().Reward(player, [new(marks, 0, VictoryMarks)], Words.KeyOf("Fortress events"));
            }
        }

        // Without this, another timer in the same round would pay them again.
        war.Sides.ForEach(side => side.Helpers.Clear());
    }

    /// <summary>
    /// With three camps of four fortresses, the first two of camp 0 face the last two of camp 1,
    /// those of camp 1 face camp 2, and those of camp 2 face camp 0: six fronts, each fortress in
    /// one. Of an odd number, the middle fortress gets no front.
    /// </summary>
    private static Site[][] Pair(List<List<Site>> camps) =>
    [
        .. camps.SelectMany((own, i) =>
            own.Take(own.Count / 2).Zip(camps[(i + 1) % camps.Count].TakeLast(own.Count / 2), (one, other) => new[] { one, other })),
    ];

    /// <summary>Players who look at a star system see its fortress go to war, fall and rise again.</summary>
    private void ShowChanges()
    {
        var systems = World.Module<StarSystems>();
        foreach (var area in Fronts.SelectMany(front => front).Select(site => site.Area).Where(systems.IsWatched))
        {
            var state = RecordIn(area)!.state;
            // A system seen for the first time has no entry and is refreshed too. One that nobody
            // watched keeps its old entry, so a change missed meanwhile shows at the next look.
            if (!shownStates.TryGetValue(area, out var shown) || shown != state)
            {
                shownStates[area] = state;
                systems.Refresh(thing => thing.Sort == MapItemSort.Fortress && thing.Area == area);
            }
        }
    }

    private void Enlist(Player player, FortressWar war, int front, int side)
    {
        // A set, so helping often still earns one reward. It is paid at the end of the war's full
        // time, even if a fortress falls earlier.
        war.Sides[side].Helpers.Add(player.Id);
        World.PlanIfMissing(war.WarEnds(), new FortressWarEnds(front));
    }

    private (FortressWar War, int Front, int Side)? Find(int area) =>
        Array.FindIndex(Fronts, front => front[0].Area == area || front[1].Area == area) is >= 0 and var index
            ? (WarAt(index), index, Fronts[index][0].Area == area ? 0 : 1)
            : null;

    private FortressWar WarAt(int front)
    {
        // The start follows from the clock alone, shifted by an equal share of the round for each
        // front. With four fronts and a round of 7200 seconds, front 0 is shifted by 1800: at
        // 10000 the remainder of 11800 is 4600, so its round began at 5400 and the next begins at
        // 12600.
        var begins = Clock.Now - ((Clock.Now + (FortressWar.RoundSeconds / Fronts.Length * (front + 1))) % FortressWar.RoundSeconds);
        var wars = World.Get<FortressWars>().ByFront;
        if (wars.GetValueOrDefault(front) is not { } war || war.Begins != begins)
        {
            wars[front] = war = FortressWar.Begin(begins);
        }

        war.PlayUntil(Clock.Now);
        return war;
    }

    private proto_world_camp_fort_info RecordOf(FortressWar war, int front, int side)
    {
        // The count runs down within the phase: four minutes into the ten of building, 360 of 600
        // seconds are left. A decided war counts to the end of the round.
        var (site, (state, from, until)) = (Fronts[front][side], war.PhaseOf(side, Clock.Now));
        var thing = World.Module<StarSystems>().Of(site.Area).Find(thing => thing.Sort == MapItemSort.Fortress);
        return new()
        {
            world_camp_id = site.Camp, area_id = site.Area, x = thing?.X ?? 0, y = thing?.Y ?? 0, state = state,
            now_num = until - Clock.Now, max_num = until - from, now_hp = war.Sides[side].Hull, max_hp = war.Sides[side].MaxHull,
        };
    }

    private sealed record Site(sbyte Camp, int Area);
}

[Saved("fortress-wars")]
internal sealed class FortressWars
{
    /// <summary>
    /// By front: the war last looked at, which may belong to a past round until WarAt replaces it.
    /// </summary>
    public Dictionary<int, FortressWar> ByFront { get; set; } = [];
}

[Saved("fortress-war-ends")]
internal sealed record FortressWarEnds(int Front);
