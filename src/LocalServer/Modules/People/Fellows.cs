using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The commanders in a player's league: they donate, claim wages and write on the board; with a post they answer applications, and as its
/// head they give posts, and have a minister buy effects.
/// </summary>
public sealed class Fellows : Module
{
    public const int SecondsBetweenLooks = 75, SecondsToAnswer = 8;

    /// <summary>A league that only its commanders feed takes most of a day to its third level.</summary>
    private const int SecondsBetweenDonations = 15 * Calendar.Minute;

    private const int FirstReplies = 3;
    private const float NearlyFull = 0.75f;

    /// <summary>From which honour level a head gives which post, the highest first.</summary>
    private static readonly (int Level, sbyte Post)[] Career =
        [(4, LeaguePost.Cabinet), (3, LeaguePost.General), (2, LeaguePost.Assistant)];

    private Leagues Leagues => World.Module<Leagues>();

    private LeagueBoard Board => World.Module<LeagueBoard>();

    public override void Start()
    {
        Clock.Every(SecondsBetweenLooks, () => World.Online.ToList().ForEach(Look));
        Clock.Every(SecondsBetweenDonations, () => World.Online.Select(Leagues.Of).OfType<League>().Distinct().ToList().ForEach(Donate));
    }

    public override void OnJoin(Player player, League league)
    {
        if (!player.IsCommander)
        {
            KeepTalking(league);
        }
    }

    internal void AnswerSoon(League league) => World.Plan(Clock.Now + SecondsToAnswer, new FellowAnswers(league.Id));

    internal void OnTime(FellowAnswers timer)
    {
        if (Leagues.Find(timer.League) is { } league)
        {
            Answer(league);
        }
    }

    private void Look(Player player)
    {
        if (Leagues.Of(player) is not { } league || Anybody(league) is not { } fellow)
        {
            return;
        }

        World.Try(() => World.Module<LeagueWages>().Handle(fellow, new send_receive_guild_wage()));
        KeepTalking(league);
        Promote(player, league);
        AnswerApplicants(league);
        Spend(league);
    }

    private void Donate(League league)
    {
        if (Anybody(league) is { } fellow)
        {
            // Nobody keeps a commander's accounts: they have what they give.
            World.Try(() =>
            {
                fellow.Give(GoodsSort.GameMoney, 0, LeagueDonations.Price);
                World.Module<LeagueDonations>().Handle(fellow, new send_guild_donate());
            });
        }
    }

    /// <summary>
    /// Where a commander leads the league, the cheapest effect is bought when the treasury is nearly full. The head leaves that to a
    /// minister.
    /// </summary>
    private void Spend(League league)
    {
        var (head, shop) = (World.Find(league.Head.Id)!, World.Module<LeagueShop>());
        if (head.IsCommander && league.Money >= League.MostMoneyAt(league.Level) * NearlyFull
            && shop.Handle(head, new send_get_exchange_list()).shop_list
                .Where(offer => offer is { price_goods_sort: GoodsSort.LeagueGameMoney, num: > 0 })
                .MinBy(offer => offer.price) is { } effect)
        {
            var buyer = OfficersWith(league, LeaguePower.Shop_Buff).FirstOrDefault(officer => officer != head) ?? head;
            World.Try(() => shop.Handle(buyer, new send_guild_buy_shop { id = effect.id, num = 1 }));
        }
    }

    private void Promote(Player player, League league)
    {
        var member = league.Find(player.Id)!;
        var level = guild_honor_config.Of(member.Honour)?.Lv ?? 0;
        var post = Array.Find(Career, step => step.Level <= level).Post;
        if (post > 0 && World.Find(league.Head.Id)!.IsCommander
            && guild_post_config.GetObj(post).Order > guild_post_config.GetObj(member.Post).Order)
        {
            World.Try(() => World.Module<LeagueMembers>().Appoint(player, league, post));
        }
    }

    /// <summary>A commander to whom a player has given such a post takes in who waits, one at each look.</summary>
    private void AnswerApplicants(League league)
    {
        if (league.Applicants.Count > 0 && !World.Find(league.Head.Id)!.IsCommander
            && OfficersWith(league, LeaguePower.IsExE_App).FirstOrDefault() is { } officer)
        {
            var answer = new send_update_user_guild_app { user_guild_appid = league.Applicants[0], isok = true };
            World.Try(() => World.Module<LeagueMembers>().Handle(officer, answer));
            World.Module<LeagueSearch>().ShowApplicants(league);
        }
    }

    /// <summary>A commander who leads the league opens a topic when none is open.</summary>
    private void KeepTalking(League league)
    {
        var head = World.Find(league.Head.Id)!;
        if (!head.IsCommander || Board.IsLeftToPlayers(league) || (Board.TopicOf(league) is { } topic && Board.SecondsLeft(topic) > 0))
        {
            return;
        }

        var topics = talk_config.On(TalkCue.Topic);
        Board.Open(league, head, topics[Clock.Today % topics.Count].En);
        for (var count = 0; count < FirstReplies; count++)
        {
            Answer(league);
        }
    }

    private void Answer(League league)
    {
        if (Board.TopicOf(league) is { } topic && Anybody(league) is { } fellow)
        {
            var phrases = talk_config.On(TalkCue.Reply);
            var phrase = phrases[topic.Replies.Count(reply => World.Find(reply.Author)!.IsCommander) % phrases.Count];
            World.Try(() => Board.Handle(fellow, new send_discuss_user_info { id = topic.First.Id, info = phrase.En }));
        }
    }

    private IEnumerable<Player> OfficersWith(League league, int right) => Leagues.MembersOf(league)
        .Where(member => member.IsCommander && guild_post_config.GetObj(member.Info.guild_post).Allows(right));

    private Player? Anybody(League league) =>
        Leagues.MembersOf(league).Where(member => member.IsCommander).ToList() is { Count: > 0 } fellows
            ? fellows[Dice.Next(fellows.Count)]
            : null;
}

[Saved("fellow-answers")]
internal sealed record FellowAnswers(long League);
