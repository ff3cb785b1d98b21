/*
 * Carries out what league members ask about one another, and pushes the changed member records to
 * everyone in the league who is online. Handlers look up the league with Leagues.Require, some
 * naming a power, and the one for posts and expelling also compares ranks with RequireAbove. New
 * posts go through Appoint and departures through Leave; both make their own checks before Leagues
 * changes anything. OnJoin, OnLeave, Honour, Show and Appoint all end in Push, which builds
 * records from the league's present state, so a change must be made before it is shown.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What members do about each other: applications, posts, expelling and leaving. Nobody has a say over an equal or a higher post.
/// </summary>
public sealed class LeagueMembers : Module
{
    private Leagues Leagues => World.Module<Leagues>();

    /// <summary>An application has the id of the applicant.</summary>
    public recv_get_user_guild_app_list Handle(Player player, send_get_user_guild_app_list request) => new()
    {
        app_list =
        [
            .. Leagues.Require(player).Applicants.Select(World.Find).OfType<Player>().Select(applicant => new proto_guild_app_info
            {
                id = applicant.Id, short_user_name = applicant.ShortName(), user_pic = applicant.Info.user_pic,
                power = applicant.Info.fire_power,
            }),
        ],
    };

    public recv_update_user_guild_app Handle(Player player, send_update_user_guild_app request)
    {
        var league = Leagues.Require(player, LeaguePower.IsExE_App);
        // The id must be on the league's list and also belong to a known player; if either fails,
        // the refusal is the same.
        if (!league.Applicants.Contains(request.user_guild_appid) || World.Find(request.user_guild_appid) is not { } applicant)
        {
            throw new Refusal(Say.ApplicationGone);
        }

        if (request.isok)
        {
            World.Module<LeagueSearch>().Admit(applicant, league);
            if (!applicant.IsCommander)
            {
                World.Module<Mails>().Send(applicant, MailKind.LeagueJoined, null, league.Name);
            }
        }
        else
        {
            World.Module<LeagueSearch>().TurnDown(applicant, league);
        }

        World.Module<LeagueNews>().Show(player);
        return new() { user_guild_appid = applicant.Id };
    }

    public void Handle(Player player, send_update_guild_post request)
    {
        // The kind of change decides which power is asked for. An unknown kind is refused before
        // the league is even looked up.
        var league = Leagues.Require(player, request.type switch
        {
            PostChange.Give => LeaguePower.Job_Change,
            PostChange.HandOver => LeaguePower.Crown,
            PostChange.Expel => LeaguePower.Fired,
            _ => throw new Refusal(Say.WrongInput),
        });
        var member = league.Find(request.user_id) ?? throw new Refusal(Say.PlayerNotFound);
        var other = World.Find(member.Id)!;
        // This holds for all three changes. It also keeps an officer from naming himself, since
        // his own post is not below his own.
        RequireAbove(player, guild_post_config.GetObj(member.Post));
        switch (request.type)
        {
            case PostChange.Give:
                var post = guild_post_config.Find(request.post_id) ?? throw new Refusal(Say.WrongInput);
                // The new post must be below the officer's as well as the old one, so nobody can
                // raise a member to his own rank.
                RequireAbove(player, post);
                Appoint(other, league, (sbyte)post.Id);
                break;
            case PostChange.HandOver:
                Appoint(other, league, LeaguePost.Head);
                break;
            case PostChange.Expel:
                // A member who is lord of a holding cannot be expelled: Leave refuses, and then no
                // mail is sent either.
                Leave(other, league, isExpelled: true);
                if (!other.IsCommander)
                {
                    World.Module<Mails>().Send(other, MailKind.LeagueLeft, null, league.Name);
                }

                break;
        }
    }

    public void Handle(Player player, send_quit_guild request)
    {
        Leave(player, Leagues.Require(player));
        // Only those who quit get this call; the path for expelling does not make it.
        World.Module<LeagueSearch>().LetSearchAgain(player);
    }

    public recv_quit_planet_head Handle(Player player, send_quit_planet_head request)
    {
        var league = Leagues.Require(player);
        // Both numbers must be 0 for the player to count as having no seat; one that is set is
        // enough to go on.
        if (!request.is_quit || player.Info is { map_area_id: 0, planet_line_id: 0 })
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        // FindAll makes a list of its own, so the loop is not disturbed if Seat replaces entries
        // in league.Holdings. A lord of 0 means none.
        foreach (var holding in league.Holdings.FindAll(holding => holding.Lord == player.Id))
        {
            World.Module<Lords>().Seat(World.Module<Holdings>().Of(holding.Id), 0);
        }

        World.Get<HoldingBook>().LordChanges[player.Id] = Clock.Now;
        player.Info.map_area_id = 0;
        player.Info.planet_line_id = 0;
        // Comes last, so that the record is built after both fields are cleared.
        Show(league, player);
        return new();
    }

    public recv_get_user_city_info Handle(Player player, send_get_user_city_info request)
    {
        // The search covers only the asker's own league, so cities of outsiders cannot be looked
        // up this way.
        var member = Leagues.Require(player).Find(request.user_id) ?? throw new Refusal(Say.PlayerNotFound);
        var owner = World.Find(member.Id)!;
        return new()
        {
            map_info = World.Module<MapRecords>().Of(
                player, World.Module<StarSystems>().CityOf(owner) ?? throw new Refusal(Say.TargetGone)),
            user_info = new()
            {
                user_id = owner.Id, short_user_name = owner.ShortName(), user_pic = owner.Info.user_pic,
                short_guild_info = owner.Info.short_guild_info,
            },
        };
    }

    /// <summary>
    /// The player must already be in league.Members, because Show looks him up there and counts on
    /// finding him.
    /// </summary>
    public override void OnJoin(Player player, League league) => Show(league, player);

    /// <summary>Everybody is shown anew, because another may have become the head, and so is what the league pays in all.</summary>
    public override void OnLeave(Player player, League league)
    {
        World.Module<LeagueHall>().ShowFunds(league, player);
        Push(league, league.Members, gone: player);
    }

    /// <summary>Adds to a player's honour in his league, if he has one, and shows it with the wages that it brings.</summary>
    internal void Honour(Player player, int honour)
    {
        // A player without a league earns nothing, and no refusal is raised.
        if (Leagues.Of(player) is { } league)
        {
            // Must precede both calls below, since wages are worked out from the member's total
            // honour.
            league.Find(player.Id)!.Earn(honour, World.Calendar.ThisWeek);
            World.Module<LeagueHall>().ShowFunds(league, player);
            Show(league, player);
        }
    }

    /// <summary>Shows a member's new post, honour or wages to all who are online.</summary>
    internal void Show(League league, Player member) => Push(league, [league.Find(member.Id)!]);

    /// <summary>
    /// Checks the seats but not the right to appoint, which is left to the caller.
    /// </summary>
    internal void Appoint(Player member, League league, sbyte post)
    {
        // The member himself is not counted, so giving him the post he already has takes no
        // further seat. With two seats, one other holder lets him in and two others refuse him.
        if (league.Members.Count(other => other.Id != member.Id && other.Post == post) >= guild_post_config.GetObj(post)
            .SeatsAt(league.Level))
        {
            throw new Refusal(Say.PostFull);
        }

        Leagues.Appoint(member, post);
        World.Module<LeagueLog>().Note(league, Say.RecordNewPost, member.Info.my_user_name, $"guild_post_config_name_{post}");
        // The whole roster is sent, so that any other post that Leagues.Appoint changes is shown
        // too.
        Push(league, league.Members);
        World.Module<Chat>().Announce(NoticeId.NewPost, member, league, new() { name = $"guild_post_config_name_{post}" });
    }

    private static void RequireAbove(Player officer, guild_post_config post)
    {
        // A higher Order is a higher post, and equals are refused: an officer of order 3 may act
        // on order 2, but not on 3.
        if (guild_post_config.GetObj(officer.Info.guild_post).Order <= post.Order)
        {
            throw new Refusal(Say.PostNotBelowYours);
        }
    }

    private void Leave(Player member, League league, bool isExpelled = false)
    {
        // Stands before every change, so a refusal leaves the member, his rallies and the league
        // as they were.
        if (league.Holdings.Exists(holding => holding.Lord == member.Id))
        {
            throw new Refusal(Say.LordMustResignFirst);
        }

        if (isExpelled)
        {
            // Done while the member still belongs to the league.
            World.Module<Rallies>().CallOff(member);
        }

        Leagues.Leave(member);
        World.Module<Chat>().Announce(NoticeId.MemberLeft, member, league);
    }

    /// <param name="gone">Is sent without a post.</param>
    private void Push(League league, List<LeagueMember> changed, Player? gone = null)
    {
        foreach (var viewer in World.Online.Where(viewer => league.Find(viewer.Id) is not null))
        {
            // Each viewer gets newly made records in a new list, so adding the leaver below
            // touches neither league.Members nor another viewer's message.
            var records = changed.ConvertAll(member => LeagueRecords.Of(member, World));
            records.ForEach(record => LeagueWages.FillIn(record, league, World));
            if (gone is not null)
            {
                // Added after the wages are filled in, because FillIn works from a member's record
                // and the leaver has only an id and a name here.
                records.Add(new() { user_id = gone.Id, short_user_name = gone.ShortName() });
            }

            viewer.Push(new recv_ref_guild_member_list
            {
                member_list = records, now_num = league.Members.Count, max_num = League.MostMembersAt(league.Level),
            });
        }
    }
}
