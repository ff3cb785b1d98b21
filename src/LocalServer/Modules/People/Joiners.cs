namespace Voidrim.LocalServer;

/// <summary>Commanders without a league come to one that a player leads: quickly while it is small, later now and then.</summary>
public sealed class Joiners : Module
{
    public const int SecondsBetweenLooks = 40;

    private const int SmallLeague = 8, MostApplicants = 4;

    /// <summary>A league that is no longer small draws somebody at one look in so many.</summary>
    private const int LooksPerLatecomer = 10;

    private Leagues Leagues => World.Module<Leagues>();

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    private void Look()
    {
        foreach (var league in Leagues.All.Where(league => World.Find(league.Head.Id)!.IsOnline && !league.IsFull))
        {
            if (league.Members.Count < SmallLeague || World.Random.Next(LooksPerLatecomer) == 0)
            {
                Attract(league);
            }
        }
    }

    private void Attract(League league)
    {
        var loners = World.Commanders.Where(commander =>
            Leagues.Of(commander) is null && !league.Applicants.Contains(commander.Id)
                && commander.Get<LeaverState>().WaitsUntil <= Clock.Now).ToList();
        if (loners.Count == 0)
        {
            return;
        }

        var loner = loners[World.Random.Next(loners.Count)];
        if (league.IsOpen)
        {
            World.Module<LeagueSearch>().Admit(loner, league);
        }
        else if (league.Applicants.Count < MostApplicants)
        {
            World.Module<LeagueSearch>().Apply(loner, league);
        }
    }
}
