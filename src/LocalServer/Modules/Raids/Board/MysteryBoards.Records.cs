/*
 * Boards become messages here, with times sent as seconds left. NewsFor gathers what one viewer
 * may see; Show pushes it to the players online after a change, and the request for the whole
 * board wraps the same news in a fuller message. CardsOf puts the board's hull shares onto the
 * ships, and the cell records hold back what lies in fog.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The board as clients read it.</summary>
public sealed partial class MysteryBoards
{
    /// <summary>Shows the result to a player who comes back to a board that has closed meanwhile.</summary>
    public void Handle(Player player, send_get_index_fb_mystery_info request)
    {
        // This comes before the board is looked up, because a closed one is answered from the
        // result kept with the player.
        if (player.Get<TeamRaidState>() is { LastResult: not null } state && state.LastRoom == request.tool_id)
        {
            player.Push(new recv_index_fb_state { room_id = state.LastRoom, fb_type_id = Kind, tool_id = request.tool_id });
            return;
        }

        var (board, walker) = Require(player, request.tool_id);
        var news = NewsFor(board, walker);
        // The time left runs to the later of the run's end and the reading of the last report, the
        // same moment that IsOver compares with.
        player.Push(new recv_get_index_fb_mystery_info
        {
            posi_list = news.posi_list, user_list = news.user_list, record_posi = news.record_posi, need_repair_met = news.need_repair_met,
            is_show_boss = news.is_show_boss, now_elite_num = news.now_elite_num, max_elite_num = news.max_elite_num,
            last_time = Math.Max(0, Math.Max(board.Ends, board.ReportReadAt) - Clock.Now),
            hero_list = CardsOf(board, walker), fb_id = board.RaidId, init_posi = board.Start,
            posi_need_money = BeaconCrystals, revive_need_money = RevivalCrystals,
            fb_score_list = TeamRaids.StepsOf(RoomOf(board), FullScore),
        });
    }

    public recv_get_index_fb_mystery_user_info Handle(Player player, send_get_index_fb_mystery_user_info request)
    {
        var board = Require(player, request.tool_id).Board;
        var wanted = board.Walkers.FindAll(walker => request.user_id_list.Contains(walker.Id));
        // Ids that are not on this board simply drop out. The ships go along only here; the
        // regular news sends teammates with an empty list to stay small.
        return new() { type = request.type, user_list = wanted.ConvertAll(walker => RecordOf(board, walker, CardsOf(board, walker))) };
    }

    public recv_get_index_fb_mystery_rule Handle(Player player, send_get_index_fb_mystery_rule request)
    {
        var board = Require(player, request.tool_id).Board;
        // Fog and cleared cells give an empty list instead of a refusal, so asking does not reveal
        // what the fog hides.
        var ships = board.At(request.position) is { State: CellState.Event } cell ? DefendersOf(board, cell) : [];
        // Ids count the ships that are left, not their places in the rule: with the first of three
        // sunk, the other two are 1 and 2.
        return new()
        {
            hero_list = [.. ships.Select((ship, place) =>
                new proto_hero_info { user_rig_id = place + 1, user_rig_info = ShipRecords.Of(ship) })],
        };
    }

    /// <summary>The fog keeps its secrets, but for where the boss is: clients leave that cell out.</summary>
    private static proto_mystery_info RecordOf(Cell cell) => cell.State == CellState.Fog || cell.Rule is not { } rule
        ? new() { position = cell.Position, state = cell.State, rule_id = cell.IsBoss ? cell.RuleId : default }
        : new() { position = cell.Position, state = cell.State, rule_id = cell.RuleId, mp = (sbyte)rule.Energy, score = rule.Score };

    private proto_mystery_user_info RecordOf(Board board, Walker walker, List<proto_hero_info> cards)
    {
        var player = PlayerOf(walker);
        // Settle leaves Target as it was, so to_position alone does not mean a fight; battle_id
        // above 0 does. A buff counted in fights has an end of 0 and shows 0 seconds, with
        // last_num telling how long it holds.
        return new()
        {
            user_id = player.Id, short_user_name = player.ShortName(), head_pic = player.Info.user_pic, server_id = World.Id,
            short_guild_info = player.Info.short_guild_info, num_code = (sbyte)RoomOf(board).Find(player.Id)!.Seat, hero_list = cards,
            position = walker.Position, to_position = walker.Target, battle_id = walker.BattleId, last_time = WaitOf(walker),
            team_state = (sbyte)(walker.IsDown ? 1 : 0), prof_id = walker.Profession, now_score = walker.Score,
            now_mp = walker.Energy, max_mp = walker.MostEnergy, loss_mp = SkillEnergy, now_posi_num = walker.BeaconsLeft,
            max_posi_num = walker.MostBeacons,
            eff_list = walker.Buffs.ConvertAll(buff => new proto_eff_info
            {
                eff_id = buff.Effect, eff_num = buff.Strength, last_num = buff.Fights, last_time = Math.Max(0, buff.Ends - Clock.Now),
            }),
        };
    }

    /// <summary>The ships as they are on the board, whatever they are in the hangar.</summary>
    private List<proto_hero_info> CardsOf(Board board, Walker walker)
    {
        // Each captain with a ship needs an entry in the walker's Hulls, or the lookup below
        // throws. Captains without a ship are passed over.
        var cards = new FleetRecords(PlayerOf(walker)).CaptainsOf(RoomOf(board).Find(walker.Id)!.Fleet);
        foreach (var card in cards)
        {
            card.state = HeroState.Free;
            if (card.user_rig_info is { base_info: { } numbers } ship)
            {
                // The same rounding as for battles, so a client sees the points with which the
                // ship would fight.
                ShipRecords.SetHull(ship, HullOf(numbers.max_hp, walker.Hulls[card.user_hero_id]));
                ship.repair_info = null;
            }
        }

        return cards;
    }

    /// <summary>
    /// Beacons, repair price and ship hulls are the viewer's own, so this is built anew for each
    /// player and cannot be shared. The elite number counts those still standing: with one of three
    /// beaten it is 2 of 3.
    /// </summary>
    private recv_ref_index_fb_mystery_user_list NewsFor(Board board, Walker viewer) => new()
    {
        posi_list = board.Cells.ConvertAll(RecordOf), user_list = board.Walkers.ConvertAll(walker => RecordOf(board, walker, [])),
        record_posi = [.. viewer.Beacons], need_repair_met = RepairPriceOf(board, viewer), is_show_boss = board.ShowsBoss,
        now_elite_num = (sbyte)board.Elites.Count(cell => cell.State != CellState.Cleared), max_elite_num = (sbyte)board.Elites.Count(),
        hero_list =
        [
            .. from card in CardsOf(board, viewer)
               let ship = card.user_rig_info
               where ship?.base_info is not null
               select new proto_mystery_hero_hp_info
               {
                   // These points already follow the board, since CardsOf has set them from the
                   // hull shares.
                   user_hero_id = card.user_hero_id, now_hp = ship.now_hp, max_hp = ship.base_info!.max_hp, is_kill = ship.is_kill,
               },
        ],
    };

    private IEnumerable<Player> Audience(Board board) => board.Walkers.Select(PlayerOf).Where(player => player.IsOnline);

    /// <summary>
    /// Call it after the last change, as it sends the state of that moment. The walker is found for
    /// sure, because the audience is drawn from the board's own walkers.
    /// </summary>
    private void Show(Board board)
    {
        foreach (var player in Audience(board))
        {
            player.Push(NewsFor(board, board.Find(player.Id)!));
        }
    }
}
