/*
 * Takes an agreement from offer to answer and tells both leagues of each step. An offer is stored
 * through Leagues with Ends at 0; Answer either has it accepted or removes it. Officers answer
 * through their handler, while a league led by a commander answers when the OfferRead timer comes
 * due. Look runs at intervals and lets such leagues make offers to players. Binds, Spares and
 * CheckAttack ask Leagues whether a clause holds between two leagues.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Offers of agreements and their answers. Leagues that commanders lead answer by themselves, and make an offer a day to a player who may
/// answer it. An agreement in force binds both until it runs out.
/// </summary>
public sealed partial class LeagueAgreements : Module
{
    /// <summary>
    /// The first also sets how long a commander's league waits before it looks again at an offer
    /// held up by a battle.
    /// </summary>
    public const int SecondsToAnswer = 12, SecondsBetweenLooks = 3 * Calendar.Minute;

    /// <summary>Rows of <see cref="guild_agreement_config"/>.</summary>
    public const int SpareCities = 1, SparePlanets = 2, FreePassage = 3, SpareFields = 4, DefendPlanets = 5;

    /// <summary>
    /// Sent in place of an end time, to tell clients that the agreement or offer no longer exists.
    /// </summary>
    private const int Gone = -1;

    /// <summary>A league that picks its members also picks its friends: it wants none so many times weaker than itself.</summary>
    private const int TooWeak = 10;

    private Leagues Leagues => World.Module<Leagues>();

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    /// <summary>
    /// A player without a league gets an empty list here, not a refusal.
    /// </summary>
    public recv_get_guild_agreement_list Handle(Player player, send_get_guild_agreement_list request) =>
        new() { guild_agreement_tlist = Leagues.Of(player) is { } own ? [.. Of(own).Select(agreement => RecordOf(agreement, own))] : [] };

    public recv_get_agreement_guild_list Handle(Player player, send_get_agreement_guild_list request) =>
        new() { guild_list = Leagues.Of(player) is { } own ? Strangers(own).ConvertAll(league => LeagueRecords.Of(league, player)) : [] };

    public recv_guild_agreement_invitation Handle(Player player, send_guild_agreement_invitation request)
    {
        var (own, other) = (Leagues.Require(player, LeaguePower.Agreement),
            Leagues.Find(request.guild_id) ?? throw new Refusal(Say.TargetGone));
        if (request.agreement_id_list.Count == 0)
        {
            throw new Refusal(Say.ChooseClause);
        }

        // Planned for every offer a player makes. OnTime ignores it unless a commander leads the
        // league that was asked.
        World.Plan(Clock.Now + SecondsToAnswer, new OfferRead(Offer(own, other, request.agreement_id_list).Id));
        return new();
    }

    /// <summary>Either side may say no to an offer; only the side that got it may say yes.</summary>
    public recv_guild_agreement_answer Handle(Player player, send_guild_agreement_answer request)
    {
        var own = Leagues.Require(player, LeaguePower.Agreement);
        // Only the player's own league's agreements are searched, so the id of a deal between
        // others counts as gone.
        var offer = Of(own).FirstOrDefault(agreement => agreement.Id == request.id) ?? throw new Refusal(Say.TargetGone);
        // An end above 0 means that it is already in force, and then it can be neither accepted
        // again nor withdrawn.
        if (offer.Ends > 0 || (request.is_ok && offer.To != own.Id))
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        if (request.is_ok && IsFoughtOver(offer))
        {
            // The window takes it for signed until it hears otherwise.
            Show(offer, isGone: false);
            throw new Refusal(Say.NotDuringBattle);
        }

        Answer(offer, request.is_ok, own);
        World.Module<LeagueNews>().Show(player);
        return new();
    }

    /// <summary>The window has closed. Changes go to all members anyway.</summary>
    public void Handle(Player player, send_guild_agreement_out request)
    {
    }

    internal bool Binds(Player one, Player other, int clause) =>
        Leagues.HaveAgreed(one.Info.short_guild_info.guild_id, other.Info.short_guild_info.guild_id, clause);

    /// <summary>Whether an agreement protects something from a player.</summary>
    /// <param name="holder">Who gathers at a field.</param>
    internal bool Spares(Player player, MapThing target, Player? holder = null) => Leagues.HaveAgreed(
        player.Info.short_guild_info.guild_id, holder?.Info.short_guild_info.guild_id ?? LeagueOf(target), ClauseFor(target));

    /// <summary>Refuses an attack that an agreement forbids.</summary>
    /// <inheritdoc cref="Spares"/>
    internal void CheckAttack(Player player, MapThing target, Player? holder = null)
    {
        if (Spares(player, target, holder))
        {
            throw new Refusal(Say.AgreementForbidsIt);
        }
    }

    /// <summary>The offers that wait for this player's answer.</summary>
    internal int WaitingFor(Player player) => Leagues.Of(player) is { } own && MayAnswer(player)
        ? Of(own).Count(agreement => agreement.To == own.Id && agreement.Ends == 0)
        : 0;

    internal void OnTime(OfferRead timer)
    {
        // The offer may have been answered or withdrawn since the timer was set, so it is looked
        // up anew and must still have no end.
        if (Leagues.Agreements.Find(agreement => agreement.Id == timer.Offer) is { Ends: 0 } offer
            && Leagues.Find(offer.To) is { } asked && IsLedByCommander(asked))
        {
            if (IsFoughtOver(offer))
            {
                // The same timer is set again, so the answer is put off by 12 seconds at a time
                // until the battle is over.
                World.Plan(Clock.Now + SecondsToAnswer, timer);
                return;
            }

            var power = LeagueRecords.PowerOf(Leagues.Find(offer.From)!, World);
            // An open league accepts everybody. Another one with a power of 5000 accepts from 500
            // upwards and declines below that.
            Answer(offer, asked.IsOpen || power >= LeagueRecords.PowerOf(asked, World) / TooWeak, asked);
        }
    }

    internal void OnTime(AgreementEnds timer) => World.Module<Holdings>().ShowClosedGates();

    /// <summary>
    /// Goes by the post alone and does not look at whether the player has a league.
    /// </summary>
    private static bool MayAnswer(Player player) => guild_post_config.GetObj(player.Info.guild_post).Allows(LeaguePower.Agreement);

    private bool IsLedByCommander(League league) => World.Find(league.Head.Id)!.IsCommander;

    private IEnumerable<Agreement> Of(League league) => Leagues.Agreements.Where(agreement => agreement.IsOf(league));

    /// <summary>
    /// Leaves out the league itself and any with which it has an offer or an agreement, whoever
    /// made it. One open offer therefore keeps a pair from getting a second.
    /// </summary>
    private List<League> Strangers(League own) =>
        [.. Leagues.All.Where(other => other != own && !Leagues.Agreements.Exists(agreement => agreement.IsBetween(own.Id, other.Id)))];

    private void Look()
    {
        // The filter runs player by player as the loop goes on. Once one officer's league has an
        // offer, WaitingFor is above 0 for the next officer of that league, and he is passed over.
        foreach (var player in World.Online.Where(player => MayAnswer(player) && !player.Get<EnvoyState>().HasCome
            && WaitingFor(player) == 0))
        {
            var own = Leagues.Require(player);
            var power = LeagueRecords.PowerOf(own, World);
            // Picks the nearest in power, stronger or weaker: for 1000, a league of 1200 is chosen
            // before one of 700. If there is no candidate, MinBy gives null and nothing happens.
            if (Strangers(own).Where(IsLedByCommander).MinBy(other => Math.Abs(LeagueRecords.PowerOf(other, World) - power)) is { } peer)
            {
                // Set only when an offer is really made, so a player for whom no league was found
                // is tried again at the next look.
                player.Get<EnvoyState>().HasCome = true;
                // Sparing cities is always offered if the table has that row, and each other
                // clause has an even chance. The query is lazy: the draws happen when the clauses
                // are read, not here.
                Offer(peer, own,
                    guild_agreement_config.GetList().Select(row => row.Id).Where(id => id == SpareCities || World.Random.Next(2) == 0));
            }
        }
    }

    /// <summary>
    /// Sets no timer, so an offer made by Look simply waits for an officer's answer.
    /// </summary>
    private Agreement Offer(League from, League to, IEnumerable<int> clauses)
    {
        var offer = Leagues.Offer(from, to, clauses);
        Show(offer, isGone: false);
        TellOfficers(to, Say.AgreementOffered, from);
        return offer;
    }

    private void Answer(Agreement offer, bool isYes, League by)
    {
        if (isYes)
        {
            Leagues.Accept(offer);
        }
        else
        {
            Leagues.Agreements.Remove(offer);
        }

        // Comes after the change, because the record takes its state and end from the agreement. A
        // removed offer can still be shown, as the object itself lives on.
        Show(offer, isGone: !isYes);
        // Only an answer from the side that was asked is reported. When the side that made the
        // offer withdraws it, no text is sent.
        if (by.Id == offer.To)
        {
            TellOfficers(Leagues.Find(offer.From)!, isYes ? Say.AgreementSigned : Say.AgreementDeclined, by);
        }
    }

    private void TellOfficers(League league, int text, League about)
    {
        foreach (var officer in Leagues.MembersOf(league).Where(member => member.IsOnline && MayAnswer(member)))
        {
            officer.Tell(text, about.Name);
        }
    }

    private void Show(Agreement agreement, bool isGone)
    {
        // Each side needs its own record, since the other league's card and the state of an offer
        // depend on who is looking.
        foreach (var side in new[] { Leagues.Find(agreement.From)!, Leagues.Find(agreement.To)! })
        {
            var record = RecordOf(agreement, side);
            record.end_time = isGone ? Gone : record.end_time;
            World.Push(new recv_ref_guild_agreement_list { guild_agreement_list = [record] }, player => side.Find(player.Id) is not null);
        }
    }

    /// <summary>Clients show nothing without an end, so an offer has the one that it would get now.</summary>
    private proto_guild_agreement_info RecordOf(Agreement agreement, League viewer) => new()
    {
        id = agreement.Id,
        tshort_guild_info = Leagues.Find(agreement.From == viewer.Id ? agreement.To : agreement.From)!.Card(),
        agreement_id_list = agreement.Clauses,
        start_time = agreement.Begins,
        end_time = agreement.Ends > 0 ? agreement.Ends : Clock.Now + Calendar.Week,
        state = agreement.Ends > 0 ? AgreementState.InForce
            : agreement.From == viewer.Id ? AgreementState.Offered
            : AgreementState.Received,
    };
}

[Saved("league-envoy")]
internal sealed class EnvoyState : DailyState
{
    public bool HasCome { get; set; }
}

/// <summary>
/// Holds only the id, so that the offer's state is read when the timer comes due and not when it is
/// set.
/// </summary>
[Saved("offer-read")]
internal sealed record OfferRead(long Offer);

[Saved("agreement-ends")]
internal sealed record AgreementEnds(long Agreement);
