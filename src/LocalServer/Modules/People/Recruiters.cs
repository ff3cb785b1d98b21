using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>Once a day the head of a league with a free seat invites an established player who has no league.</summary>
public sealed class Recruiters : Module
{
    private const int SecondsBetweenLooks = 5 * Calendar.Minute;

    private Leagues Leagues => World.Module<Leagues>();

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    private void Look()
    {
        foreach (var player in World.Online.Where(player => Leagues.Of(player) is null && Raiders.IsEstablished(player)))
        {
            var (state, request) = (player.Get<RecruiterState>(), new send_guild_ask { t_user_id = player.Id });
            state.WasInvited = state.WasInvited || Leagues.All.Select(league => World.Find(league.Head.Id)!)
                .Any(head => head.IsCommander && World.Try(() => World.Module<Invitations>().Handle(head, request)));
        }
    }
}

[Saved("recruiters")]
internal sealed class RecruiterState : DailyState
{
    public bool WasInvited { get; set; }
}
