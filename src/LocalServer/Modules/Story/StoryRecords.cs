using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The two records of each battle of the story, whose replays anybody can watch: the fastest victory, and that with the least power.
/// </summary>
public sealed class StoryRecords : Module
{
    /// <summary>The levels by which the commander who sets the first record is ahead of the battle.</summary>
    private const int PioneerLead = 3;

    private Dictionary<long, List<proto_chapter_user_info>> Holders => World.Get<StoryRecordBook>().Holders;

    /// <summary>Where nobody has fought yet, another commander goes first, so that there is something to learn from.</summary>
    internal List<proto_chapter_user_info> HoldersOf(StoryLevel level)
    {
        if (level.Row.Chapter > chapter_config.Prologue && Holders.TryAdd(level.Tag, []))
        {
            var pioneer = World.Module<Commanders>().OfLevel(level.BuildingLevel + PioneerLead);
            var fleet = Fleets.Strongest(pioneer);
            fleet.Captains = [.. fleet.Captains.Take(level.Row.MostShips)];
            World.Module<Campaign>().Fight(pioneer, fleet, level, isInstant: true);
        }

        return Holders.GetValueOrDefault(level.Tag, []);
    }

    internal void Note(StoryLevel level, long battleId, Outcome outcome)
    {
        if (!Holders.TryGetValue(level.Tag, out var holders))
        {
            return;
        }

        var winner = outcome.Fleets[0];
        var (owner, before) = (winner.Fleet.Owner, holders.ConvertAll(holder => holder.battle_id));
        var power = FieldPower.Of(winner.Fleet);
        foreach (var (sort, value) in new[] { (RaidRecordSort.Fastest, outcome.Seconds), (RaidRecordSort.Weakest, power) })
        {
            holders.RemoveAll(holder => holder.sort == sort && holder.value > value);
            if (!holders.Exists(holder => holder.sort == sort))
            {
                holders.Add(new()
                {
                    sort = sort, value = value, battle_id = battleId, user_id = owner.user_id, user_pic = owner.user_pic,
                    short_user_name = owner.short_user_name,
                });
            }
        }

        bool IsHeld(long battle) => holders.Exists(holder => holder.battle_id == battle);
        outcome.IsRecord = IsHeld(battleId);
        before.FindAll(battle => !IsHeld(battle)).ForEach(battle => World.Module<Reports>().Pin(battle, isPinned: false));
    }
}

[Saved("story-records")]
internal sealed class StoryRecordBook
{
    /// <summary>By <see cref="StoryLevel.Tag"/>.</summary>
    public Dictionary<long, List<proto_chapter_user_info>> Holders { get; set; } = [];
}
