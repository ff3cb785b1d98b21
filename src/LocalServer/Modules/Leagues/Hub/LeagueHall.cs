using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The league as its members see it in the hub: its record, notice and join condition, and the way to the head's star system.
/// </summary>
public sealed class LeagueHall : Module
{
    public const int MostNoticeLength = 200;
    private const int PlaygroundHonour = 12_000, PlaygroundApplicants = 3;

    /// <summary>After the playground's commander has joined a league.</summary>
    public override ModuleOrder Order => ModuleOrder.LeagueLife;

    private Leagues Leagues => World.Module<Leagues>();

    public override void FillPlayground(Player player)
    {
        var league = Leagues.Require(player);
        var member = league.Find(player.Id)!;
        member.Earn(PlaygroundHonour, World.Calendar.ThisWeek);
        if (member.Post == LeaguePost.Member)
        {
            World.Try(() => World.Module<LeagueMembers>().Appoint(player, league, LeaguePost.Cabinet));
        }

        league.Applicants.AddRange(World.Commanders.Where(commander => Leagues.Of(commander) is null).Select(loner => loner.Id)
            .Except(league.Applicants).Take(PlaygroundApplicants).ToList());
    }

    /// <summary>Donations and wages begin anew.</summary>
    public override void OnNewDay(Player player)
    {
        if (Leagues.Of(player) is not null)
        {
            player.Refetch(send_get_guild_info.Id);
        }
    }

    public recv_get_guild_info Handle(Player player, send_get_guild_info request)
    {
        var league = Leagues.Require(player);
        var record = RecordOf(league, player);
        record.member_list.ForEach(member => LeagueWages.FillIn(member, league, World));
        record.log_list = World.Module<LeagueLog>().Of(league);
        World.Module<LeagueNews>().Show(player);
        return new() { user_guild_info = record };
    }

    public recv_get_guild_head_area_info Handle(Player player, send_get_guild_head_area_info request) =>
        new() { map_area_id = HeadAreaOf(Leagues.Require(player)) };

    /// <summary>The request carries texts and condition alike; each takes its own right only if it has changed.</summary>
    public recv_update_guild_info Handle(Player player, send_update_guild_info request)
    {
        var league = Leagues.Require(player);
        if (request.condition is not (LeagueCondition.OpenToAll or LeagueCondition.ByApplication)
            || Math.Max(request.info.Length, request.info_Des.Length) > MostNoticeLength)
        {
            throw new Refusal(Say.WrongInput);
        }

        var isOpen = request.condition == LeagueCondition.OpenToAll;
        if (isOpen != league.IsOpen)
        {
            Leagues.Require(player, LeaguePower.IsExE_App);
        }

        if ((request.info, request.info_Des) != (LeagueRecords.AsReadBy(player, league.Notice),
            LeagueRecords.AsReadBy(player, league.Recruiting)))
        {
            Leagues.Require(player, LeaguePower.IsUpdate_GuildInfo);
            league.Notice = request.info;
            league.Recruiting = request.info_Des;
        }

        league.IsOpen = isOpen;
        Refetch(league, send_get_guild_info.Id, player);
        World.Module<LeagueSearch>().ShowInLists(league);
        return new();
    }

    /// <summary>The hub has closed. Changes go to all members anyway.</summary>
    public void Handle(Player player, send_guild_close request)
    {
    }

    /// <summary>The jump to the head's star system.</summary>
    public override bool Use(Player player, ItemUse use)
    {
        if (use.Item.Item_Sort_Id != ItemSort.LeagueTogether)
        {
            return false;
        }

        var area = HeadAreaOf(Leagues.Require(player));
        var reason = use.Request.num != 1 ? Say.WrongInput
            : area == player.Info.my_area_id ? Say.AlreadyWithLeader
            : map_area_config.GetObj(player.Info.my_area_id).Area_Sort == AreaSort.NewGuide ? Say.LeaguesBeyondStarterSystem
            : 0;
        if (reason > 0)
        {
            throw new Refusal(reason);
        }

        Cities.CheckMove(player, area);
        World.Module<Cities>().Resettle(player, area);
        player.Tell(Say.CityWithLeader);
        return true;
    }

    /// <summary>Members who are about to follow their head are told where he is now.</summary>
    internal void OnMoved(Player player)
    {
        if (Leagues.Of(player) is { } league && league.Head.Id == player.Id)
        {
            Refetch(league, send_get_guild_head_area_info.Id, player);
        }
    }

    /// <summary>Shows money, activity, level and wages to all members who are online.</summary>
    /// <param name="cause">The member who has changed them.</param>
    internal void ShowFunds(League league, Player cause)
    {
        foreach (var viewer in Leagues.MembersOf(league).Where(member => member.IsOnline))
        {
            var record = RecordOf(league, viewer);
            record.member_list.Clear();
            viewer.Push(new recv_ref_guild_info { user_guild_info = record, user_id = cause.Id });
        }

        World.Module<Holdings>().ShowFunds(league);
    }

    /// <summary>Lets the open hubs of the others ask again.</summary>
    private void Refetch(League league, ushort request, Player cause) =>
        Leagues.MembersOf(league).Where(member => member != cause).ToList().ForEach(member => member.Refetch(request));

    private proto_user_guild_info RecordOf(League league, Player viewer)
    {
        var record = LeagueRecords.Of(league, viewer);
        World.Module<LeagueDonations>().FillIn(record, viewer);
        record.goods_list_guild = LeagueWages.TotalOf(league);
        return record;
    }

    private int HeadAreaOf(League league) => World.Find(league.Head.Id)!.Info.my_area_id;
}
