/*
 * Lets players open, watch and join the battle for their own league's base. FortWars keeps and
 * runs the battles; the handlers here find the league's newest one and pass it on. KeepsHours
 * divides the leagues: under a commander the battle follows fixed hours and is made when somebody
 * first lists it, otherwise an officer has to open it. Listing the forts also makes the player a
 * watcher, who is sent changes until logging out.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A league's fight for its own base, against pirates and one rival. Where a player is the head, officers open it when they like;
/// commanders keep fixed hours.
/// </summary>
public sealed class LeagueBases : Module
{
    public const int SecondsToBegin = 30;

    /// <summary>The half hour in which the base battle rests.</summary>
    internal static readonly OpeningHours Hours = new(every: Calendar.Hour, lasts: 30 * Calendar.Minute, offset: 45 * Calendar.Minute);

    private FortWars Wars => World.Module<FortWars>();

    /// <summary>For the league's record: when its battle ends, 0 if one may be opened, -1 while the base rests.</summary>
    internal int EndTimeOf(League league) => Wars.Latest(league.Id) switch
    {
        { } war when Clock.Now < war.Ends => war.Ends,
        _ when KeepsHours(league) => World.Calendar.Next(Hours).Ends,
        { } war when Clock.Now < war.Begins + Hours.Every => -1,
        _ => 0,
    };

    /// <summary>
    /// Only an end of 0 makes a battle. While one runs, or where fixed hours apply, the end is
    /// positive and the request changes nothing, so asking twice does not open two.
    /// </summary>
    public recv_open_guild_battle_fort Handle(Player player, send_open_guild_battle_fort request)
    {
        var league = World.Module<Leagues>().Require(player, LeaguePower.Activity_Stronghold);
        var end = EndTimeOf(league);
        if (end < 0)
        {
            throw new Refusal(Say.BaseBattleRests);
        }

        if (end == 0)
        {
            // From this start, EndTimeOf gives the end for half an hour, then -1 until a full hour
            // after the beginning, and only then 0 again.
            Wars.Make(league.Id, Clock.Now + SecondsToBegin, Clock.Now + SecondsToBegin + Hours.Lasts, player);
        }

        return new();
    }

    /// <summary>
    /// Without a battle, the reply carries just the captain counts and nobody is made a watcher.
    /// </summary>
    public recv_get_guild_battle_fort_list Handle(Player player, send_get_guild_battle_fort_list request)
    {
        var reply = new recv_get_guild_battle_fort_list { now_num = Trips.CaptainsOut(player), max_num = Trips.MostCaptainsOut(player) };
        var league = World.Module<Leagues>().Require(player);
        if ((KeepsHours(league) ? Wars.Scheduled(league.Id, Hours, player) : Wars.Latest(league.Id)) is { } war)
        {
            var records = new FortRecords(war, player);
            Wars.Watch(player, war);
            reply.begin_time = war.Begins;
            reply.end_time = war.Ends;
            reply.battle_fort_list = war.Forts.ConvertAll(records.Of);
            reply.user_rank_list = records.Players();
        }

        return reply;
    }

    public recv_guild_battle_fort_lib_get_user_list Handle(Player player, send_guild_battle_fort_lib_get_user_list request) =>
        new() { guild_list = new FortRecords(WarOf(player), player).TeamsAt(request.battle_fort_id) };

    public void Handle(Player player, send_guild_battle_fort_log_out request) => Wars.Leave(player);

    /// <summary>
    /// Check must come first, since Send tests nothing itself.
    /// </summary>
    public void Handle(Player player, send_atk_guild_battle_fort request)
    {
        var war = WarOf(player);
        var (fort, fleet) = Wars.Check(player, war, request.atk_info);
        Wars.Send(player, war, fort, fleet);
    }

    internal bool KeepsHours(League league) => World.Find(league.Head.Id)!.IsCommander;

    /// <summary>
    /// The newest battle may already be over; Check refuses orders for it then.
    /// </summary>
    private FortWar WarOf(Player player) =>
        Wars.Latest(World.Module<Leagues>().Require(player).Id) ?? throw new Refusal(Say.NotPossibleNow);
}
