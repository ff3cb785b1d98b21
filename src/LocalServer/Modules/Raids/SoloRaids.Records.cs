using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The two records of each raid, whose replays anybody can watch: the fastest victory, and that with the least power.</summary>
public sealed partial class SoloRaids
{
    /// <summary>The levels by which the commander who sets the first records is ahead of the raid.</summary>
    private const int PioneerLead = 2;

    private List<RaidRecord> Records => World.Get<RaidRecords>().All;

    private List<proto_chapter_user_info> HoldersOf(fb_config raid) =>
    [
        .. from record in Records
           where record.RaidId == raid.Id
           let holder = World.Find(record.UserId)!
           select new proto_chapter_user_info
           {
               user_id = holder.Id, short_user_name = holder.ShortName(), user_pic = holder.Info.user_pic,
               sort = record.Sort, value = record.Value, battle_id = record.BattleId,
           },
    ];

    /// <summary>
    /// Where nobody has won yet, a commander who can goes first, so that there is something to learn from and to beat.
    /// </summary>
    private void SendPioneer(fb_config raid)
    {
        var pioneer = World.Module<Commanders>().OfLevel(raid.LimitLv + PioneerLead);
        if (!Records.Exists(record => record.RaidId == raid.Id) && Buildings.LevelOf(pioneer, BuildSort.Core) >= raid.LimitLv)
        {
            Fight(
                FightFleets.Whole(pioneer, Fleets.Strongest(pioneer), Side.Attackers) with { IsLikeness = true }, raid, BattleCall.Instant);
        }
    }

    private void NoteRecords(fb_config raid, long battleId, Outcome outcome)
    {
        if (outcome.Winner == Side.Attackers)
        {
            var winner = outcome.Of(Side.Attackers).Single();
            Claim(new(raid.Id, RaidRecordSort.Fastest, winner.UserId, outcome.Seconds, battleId));
            Claim(new(raid.Id, RaidRecordSort.Weakest, winner.UserId, FieldPower.Of(winner.Fleet), battleId));
            outcome.IsRecord = IsRecord(battleId);
        }
    }

    private bool IsRecord(long battleId) => Records.Exists(record => record.BattleId == battleId);

    /// <summary>The lowest value holds a record, and its battle is kept for as long as it does.</summary>
    private void Claim(RaidRecord claim)
    {
        var held = Records.Find(record => (record.RaidId, record.Sort) == (claim.RaidId, claim.Sort));
        if (held?.Value <= claim.Value)
        {
            return;
        }

        Records.Add(claim);
        if (held is not null && Records.Remove(held) && !IsRecord(held.BattleId))
        {
            World.Module<Reports>().Pin(held.BattleId, isPinned: false);
        }
    }
}
