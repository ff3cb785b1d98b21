/*
 * Turns a FortWar into the messages of the fort windows, for one viewer, without changing the
 * battle. Much depends on who looks: the loot follows the level of his command centre, the rent is
 * that of his league, and TeamsAt sends 0 as the power of fleets that are not on his league's
 * side. For his own side, PowerOf looks up the owner's fleet as it is now and falls back on the
 * battle's copy if player or fleet is not found.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A fort battle as a player's window reads it.</summary>
internal sealed class FortRecords(FortWar war, Player viewer)
{
    /// <summary>The computer's league that holds all forts at first.</summary>
    public const int Pirates = 2;

    private readonly World world = viewer.World;

    /// <summary>
    /// A viewer without a league sees 0.
    /// </summary>
    public int Rent => LeagueOf(viewer.Info.short_guild_info.guild_id) is { } league ? war.RentOf(league.Id) : 0;

    /// <summary>
    /// Times are sent as seconds left, not as moments. Between a declared attack and its battle,
    /// open_last_time stays at 1 or more even when StormAt has come, as 0 is what a fort without a
    /// pending attack sends. Garrison ships are grouped by design, so the rank of the first holds
    /// for the group.
    /// </summary>
    public proto_battle_fort_info Of(Fort fort) => new()
    {
        id = war.IdOf(fort.Number, world),
        list_front_id = war.Chart.FrontsOf(fort.Number).ConvertAll(front => war.IdOf(front, world)),
        battle_id = fort.BattleId,
        user_id_list = [.. fort.Teams.Select(team => team.Owner.user_id).Distinct()],
        open_last_time = fort is { Attacker: > 0, BattleId: 0 } ? Math.Max(1, fort.StormAt - world.Clock.Now) : 0,
        enter_last_time = Math.Max(0, fort.OpensAt - world.Clock.Now),
        short_guild_info = CardOf(fort.Holder),
        atk_guild_id = fort.Attacker,
        goods_list = Drop.Sum(FortRewards.LootOf(fort, viewer)),
        rig_list =
        [
            .. fort.Garrison.Ships.GroupBy(ship => ship.Stats.RigId)
                .Select(same => new proto_rig_num_info { rig_id = same.Key, rig_rank = (sbyte)same.First().Rank, num = same.Count() }),
        ],
        game_money = fort.Rent,
        power = FieldPower.Of(fort.Garrison),
    };

    /// <summary>Who has fleets at a fort, the attackers first. The power of the other side stays secret.</summary>
    public List<proto_guild_atk_info> TeamsAt(int id) => war.Find(id) is not { } fort ? [] :
    [
        .. fort.Teams.GroupBy(team => team.Side).OrderBy(side => side.Key).Select(side => new proto_guild_atk_info
        {
            short_guild_info = CardOf(fort.LeagueOf(side.Key)),
            user_list =
            [
                .. side.GroupBy(team => team.Owner.user_id).Select(teams => new proto_user_atk_info
                {
                    user_id = teams.Key, short_user_name = teams.First().Owner.short_user_name, num = teams.Sum(team => team.Ships.Count),
                    power = fort.LeagueOf(side.Key) == viewer.Info.short_guild_info.guild_id ? teams.Sum(PowerOf) : 0,
                }),
            ],
        }),
    ];

    /// <summary>
    /// Keeps the order of Standings and numbers it from 1. Players with equal honour still get
    /// different ranks, the lower id first.
    /// </summary>
    public List<proto_guild_rank_info> Players() =>
    [
        .. FortRewards.Standings(world, war).Select((entry, place) => new proto_guild_rank_info
        {
            rank = place + 1, user_id = entry.Player.Id, short_user_name = entry.Player.ShortName(), guild_honor = entry.Honour,
            short_guild_info = entry.Player.Info.short_guild_info,
        }),
    ];

    /// <summary>The ranking of the leagues, by the rent of their forts.</summary>
    public List<proto_guild_rank_info> Leagues() =>
    [
        .. war.Leagues.Select(LeagueOf).OfType<League>().Where(league => war.RentOf(league.Id) > 0)
            .OrderByDescending(league => war.RentOf(league.Id)).Select((league, place) => new proto_guild_rank_info
            {
                rank = place + 1, short_guild_info = league.Card(), power = war.RentOf(league.Id),
                user_num = war.Forts.Count(fort => fort.Holder == league.Id),
            }),
    ];

    /// <summary>A player finds the fleet's power as it was when he chose it.</summary>
    private int PowerOf(FightFleet team) =>
        world.Find(team.Owner.user_id) is { } owner && owner.Get<Hangar>().FindFleet(team.Id) is { } fleet
            ? Fleets.PowerOf(owner, fleet) : FieldPower.Of(team);

    /// <summary>
    /// Null if there is no such league; Rent, Leagues and CardOf each turn that into their own
    /// default.
    /// </summary>
    private League? LeagueOf(long id) => world.Module<Leagues>().Find(id);

    /// <summary>
    /// A fort with Holder 0 has no league to ask, so it gets a card that carries nothing but the
    /// Pirates id.
    /// </summary>
    private proto_short_guild_info CardOf(long league) => LeagueOf(league)?.Card() ?? new() { guild_id = Pirates };
}
