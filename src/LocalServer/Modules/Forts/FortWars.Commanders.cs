namespace Voidrim.LocalServer;

/// <summary>The commanders who fight along, with likenesses of their fleets that are matched to the player's.</summary>
public sealed partial class FortWars
{
    private const int SecondsBetweenMoves = 6, MostAssaultsALeague = 2;

    /// <summary>Commanders leave the other places of a side to players.</summary>
    private const int MostCommandersASide = 2;

    private const float WeakestShare = 0.35f, StrongestShare = 0.75f;

    /// <summary>Nothing happens while no player is there to answer it.</summary>
    private void LetCommandersMove(long leagueId, int begins) => Clock.At(Math.Max(begins, Clock.Time) + SecondsBetweenMoves, () =>
    {
        if (Find(leagueId, begins) is not { } war || Clock.Now + SecondsToReinforce >= war.Ends)
        {
            return;
        }

        LetCommandersMove(leagueId, begins);
        if (World.Online.Any())
        {
            foreach (var league in war.Leagues.Select(Leagues.Find).OfType<League>())
            {
                Move(war, league);
            }
        }
    });

    /// <summary>A player's assault gets help at once; all else happens now and then, and rather towards the middle.</summary>
    private void Move(FortWar war, League league)
    {
        const double ChanceToMove = 0.3;
        var random = World.Random;
        var open = war.Forts.FindAll(fort => RefusalOf(war, fort, league.Id) is null && Helpers(fort) < MostCommandersASide);
        var target = open.Find(fort => Helpers(fort) == 0 && fort.Teams.Exists(team => team.Side == fort.SideOf(league.Id)));
        if (target is null && random.NextDouble() < ChanceToMove)
        {
            var mayDeclare = war.Forts.Count(fort => fort.Attacker == league.Id) < MostAssaultsALeague;
            target = open.Where(fort => fort.Attacker > 0 || mayDeclare)
                .MaxBy(fort => random.NextDouble() * (fort.Depth + (fort.Attacker > 0 ? 2 : 0) + (fort.Holder == 0 ? 1 : 0)));
        }

        var busy = war.Forts.SelectMany(fort => fort.Teams).Select(team => team.Owner.user_id).ToHashSet();
        var free = Leagues.MembersOf(league).Where(member => member.IsCommander && !busy.Contains(member.Id));
        if (target is not null && free.MaxBy(_ => random.Next()) is { } commander)
        {
            var power = war.Measure * float.Lerp(WeakestShare, StrongestShare, random.NextSingle());
            var ships = FightFleets.Matched(commander, Fleets.Strongest(commander), power);
            Enlist(commander, war, target, new(target.SideOf(league.Id), ships) { Owner = commander.Card(), IsLikeness = true });
        }

        int Helpers(Fort fort) => fort.Teams.Count(team => team.IsLikeness && team.Side == fort.SideOf(league.Id));
    }
}
