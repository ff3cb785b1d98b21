using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Members help each other build: each help takes time off a work and earns the helper honour. Commanders help one after the other, and
/// ask for help themselves while a player of their league is there.
/// </summary>
public sealed class LeagueHelp : Module
{
    public const int HonourPerHelp = 5, HonourPerDay = 200, MostSecondsToHelp = 20, SecondsBetweenPleas = 4 * Calendar.Minute;

    /// <summary>What one help takes off a work.</summary>
    public const int PercentOff = 2, LeastSecondsOff = 30;

    private const int LeastSecondsToHelp = 5;
    private const int MostPleas = 6, FirstPleas = 3, PleaSeconds = Calendar.Hour;

    private Leagues Leagues => World.Module<Leagues>();

    public override void Start() => Clock.Every(SecondsBetweenPleas, Look);

    public override void OnJoin(Player player, League league)
    {
        if (!player.IsCommander)
        {
            Stock(league);
        }

        // Works for which help was asked before there was anybody to give it.
        foreach (var call in Leagues.MembersOf(league).Where(member => !member.IsCommander).SelectMany(CallsOf).ToList())
        {
            PlanHelp(call.Owner, call.Work);
        }
    }

    public override void Enter(Player player)
    {
        if (Leagues.Of(player) is { } league)
        {
            Stock(league);
        }
    }

    public recv_get_build_help_list Handle(Player player, send_get_build_help_list request) => new()
    {
        build_list = Leagues.Of(player) is { } league ? OpenTo(player).ConvertAll(call => RecordOf(call, league)) : [],
        now_num = player.Get<HelperState>().Honour,
        max_num = HonourPerDay,
        ref_time = Clock.TodayEnds,
    };

    /// <summary>Help can be asked for once for each work.</summary>
    public void Handle(Player player, send_send_build_help request)
    {
        var league = Leagues.Require(player);
        var work = Buildings.Find(player, request.mission_id).Work;
        if (!work.IsHelpAsked)
        {
            work.IsHelpAsked = true;
            PlanHelp(player, work);
            Announce(player, league);
        }
    }

    /// <summary>Helps all who ask. Beyond the day's honour it is done for nothing.</summary>
    public recv_build_help Handle(Player player, send_build_help request)
    {
        var (league, calls, state) = (Leagues.Require(player), OpenTo(player), player.Get<HelperState>());
        if (calls.Count == 0)
        {
            throw new Refusal(Say.NobodyNeedsHelp);
        }

        calls.ForEach(call => Help(player, call.Owner, call.Work));
        var honour = Math.Min(HonourPerHelp * calls.Count, HonourPerDay - state.Honour);
        state.Honour += honour;
        if (honour > 0)
        {
            player.Give(GoodsSort.LeagueHonor, 0, honour);
            World.Module<LeagueMembers>().Honour(player, honour);
        }

        player.Push(new recv_ref_build_help_list
        {
            build_list = calls.ConvertAll(call => new proto_build_help_info { mission_id = call.Work.Id }),
            now_num = state.Honour, max_num = HonourPerDay, user_id = player.Id,
        });
        player.Tell(Say.WorksSpedUp, $"{calls.Count}");
        player.Did(TaskSort.HelpLeague, times: calls.Count);
        World.Module<LeagueNews>().Show(player);
        return new();
    }

    /// <summary>The window has closed. Changes go to all members anyway.</summary>
    public void Handle(Player player, send_close_build_help request)
    {
    }

    internal int WaitingFor(Player player) => OpenTo(player).Count;

    internal void OnTime(HelpArrives timer)
    {
        var owner = World.Find(timer.Player)!;
        if (Leagues.Of(owner) is { } league && CallsOf(owner).FirstOrDefault(call => call.Work.Id == timer.Work) is { } call
            && Leagues.MembersOf(league).Where(member => member.IsCommander && MayHelp(member, call, league))
            .ToList() is { Count: > 0 } helpers)
        {
            var helper = helpers[Dice.Next(helpers.Count)];
            Help(helper, owner, call.Work);
            World.Module<LeagueMembers>().Honour(helper, HonourPerHelp);
            World.Push(
                new recv_ref_build_help_list { build_list = [RecordOf(call, league)] }, player => league.Find(player.Id) is not null);
            PlanHelp(owner, call.Work);
        }
    }

    private static int MostHelpsIn(League league) => 5 + (league.Level / 2);

    /// <summary>Arena, raid gate and beacon have one level, and are never worked on.</summary>
    private static bool Grows(BuildingState building) =>
        !Buildings.IsDefence(building) && build_up_config.Of(build_config.GetObj(building.Id).BuildSortId, 2) is not null;

    private static bool MayHelp(Player helper, Call call, League league) =>
        call.Owner != helper && call.Work.Helpers.Count < MostHelpsIn(league) && !call.Work.Helpers.Contains(helper.Id);

    private static IEnumerable<Call> CallsOf(Player player) =>
        Buildings.Works(player).Where(entry => entry.Work.IsHelpAsked).Select(entry => new Call(player, entry.Building.Id, entry.Work));

    private static proto_build_help_info RecordOf(Call call, League league) => new()
    {
        short_user_name = call.Owner.ShortName(), user_pic = call.Owner.Info.user_pic, build_id = call.Building, mission_id = call.Work.Id,
        now_num = call.Work.Helpers.Count, max_num = MostHelpsIn(league),
    };

    private List<Call> OpenTo(Player helper) => Leagues.Of(helper) is not { } league ? [] :
    [
        .. Leagues.MembersOf(league).Where(member => !member.IsCommander).SelectMany(CallsOf)
            .Concat(PleasIn(league).Select(plea => new Call(World.Find(plea.Commander)!, plea.Building, plea.Work)))
            .Where(call => MayHelp(helper, call, league)),
    ];

    private List<Plea> PleasIn(League league) =>
        World.Get<PleaBook>().Pleas.FindAll(plea => plea.Work.Ends > Clock.Now && league.Find(plea.Commander) is not null);

    private void Help(Player helper, Player owner, Work work)
    {
        work.Helpers.Add(helper.Id);
        if (!owner.IsCommander)
        {
            owner.Push(new recv_push_build_help_user { short_user_name = helper.ShortName() });
            World.Module<Buildings>().Shorten(owner, work.Id, Math.Max(LeastSecondsOff, work.Seconds * PercentOff / 100));
        }
    }

    private void PlanHelp(Player owner, Work work) =>
        World.PlanIfMissing(Clock.Now + Dice.Next(LeastSecondsToHelp, MostSecondsToHelp), new HelpArrives(owner.Id, work.Id));

    /// <summary>A push cannot add a row to an open list, so it is asked for again.</summary>
    private void Announce(Player owner, League league)
    {
        foreach (var member in Leagues.MembersOf(league).Where(member => member != owner && member.IsOnline))
        {
            World.Module<LeagueNews>().Show(member);
            member.Push(new recv_push_build_help());
            member.Refetch(send_get_build_help_list.Id);
        }
    }

    private void Look()
    {
        foreach (var league in World.Online.GroupBy(Leagues.Of)
            .Where(members => members.Key is not null && members.All(one => WaitingFor(one) < MostPleas)))
        {
            if (AddPlea(league.Key!) is { } commander)
            {
                Announce(commander, league.Key!);
            }
        }
    }

    /// <summary>Makes requests by commanders, so that a new member finds the league at work.</summary>
    private void Stock(League league)
    {
        for (var count = PleasIn(league).Count; count < FirstPleas; count++)
        {
            AddPlea(league);
        }
    }

    /// <returns>Who asks; null if all commanders of the league do so already.</returns>
    private Player? AddPlea(League league)
    {
        var pleas = World.Get<PleaBook>().Pleas;
        pleas.RemoveAll(plea => plea.Work.Ends <= Clock.Now);
        var commanders = Leagues.MembersOf(league).Where(member => member.IsCommander).ToArray();
        Dice.Shuffle(commanders);
        if (Array.Find(commanders, commander => !pleas.Exists(plea => plea.Commander == commander.Id)) is not { } asker)
        {
            return null;
        }

        var buildings = asker.Get<CityState>().Buildings.FindAll(building => building.Level > 0 && Grows(building));
        var helpers = commanders.Where(other => other != asker).Take(Dice.Next(MostHelpsIn(league))).Select(other => other.Id);
        var work = new Work { Id = ++World.Get<WorkIds>().Last, Ends = Clock.Now + PleaSeconds, Helpers = [.. helpers] };
        pleas.Add(new(asker.Id, buildings[Dice.Next(buildings.Count)].Id, work));
        return asker;
    }

    /// <summary>A call for help, by a player or a commander.</summary>
    private sealed record Call(Player Owner, short Building, Work Work);
}

/// <summary>A commander's call for help. Commanders grow with their age, so its work stands in no city.</summary>
internal sealed record Plea(long Commander, short Building, Work Work);

[Saved("league-pleas")]
internal sealed class PleaBook
{
    public List<Plea> Pleas { get; set; } = [];
}

[Saved("league-helper")]
internal sealed class HelperState : DailyState
{
    public int Honour { get; set; }
}

[Saved("help-arrives")]
internal sealed record HelpArrives(long Player, long Work);
