using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Three captains at a time offer their services. Others come for crystals, or for nothing after a while.</summary>
public sealed class Recruiting : Module
{
    private const int Places = 3, FreeEvery = 30 * Calendar.Minute;
    private const int Stay = 8 * Calendar.Hour, OutstandingStay = 2 * Calendar.Hour;

    /// <summary>At the latest the last of so many offers in a row is outstanding.</summary>
    private const int SureWithin = 30;

    private const double GiftChance = 0.2;

    /// <summary>The first visit shows what there is to hope for.</summary>
    private static readonly int[] FirstRanks = [2, 3, 1];

    private static int RefreshCrystals => price_config.Of("Recruits");

    public recv_hero_root_list Handle(Player player, send_hero_root_list request)
    {
        var board = player.Get<RecruitingState>();
        if (Clock.Now >= board.Drawn + Stay)
        {
            Draw(player, board);
        }

        return ListOf(player);
    }

    /// <summary>The gifts go into the bag at once; the window shows them as the player takes them.</summary>
    public recv_update_hero_root Handle(Player player, send_update_hero_root request)
    {
        var board = player.Get<RecruitingState>();
        if (!Clock.HasCome(board.FreeAt))
        {
            player.Pay(GoodsSort.Money, 0, RefreshCrystals);
        }
        else
        {
            board.FreeAt = Clock.Now + FreeEvery;
        }

        World.Module<FamousCaptains>().MayVisit(player);
        Draw(player, board);
        var list = ListOf(player);
        list.goods_list = [.. board.Offers.Where(_ => World.Random.NextDouble() < GiftChance).Select(offer => GiveGift(player, offer))];
        player.LogType = Reason.Silent;
        player.Push(list);
        return new();
    }

    public recv_recruit_hero Handle(Player player, send_recruit_hero request)
    {
        var board = player.Get<RecruitingState>();
        var offer = Waiting(board).FirstOrDefault(offer => offer.Captain.Id == request.id) ?? throw new Refusal(Say.TargetGone);
        RequireRoom(player);
        player.PayResources(PriceOf(offer), 0, 0);
        board.Offers.Remove(offer);
        World.Module<Quarters>().Welcome(player, offer.Captain);
        player.Did(TaskSort.Recruit, offer.Captain.HeroId);
        return new() { position = offer.Place };
    }

    internal static void RequireRoom(Player player)
    {
        if (player.Get<Hangar>().Captains.Count >= Quarters.RoomOf(player))
        {
            throw new Refusal(Say.QuartersFull);
        }
    }

    /// <summary>The captain has come another way.</summary>
    internal void EndOffer(Player player, int hero)
    {
        if (player.Get<RecruitingState>().Offers.RemoveAll(offer => offer.Captain.HeroId == hero) > 0)
        {
            player.Refetch(send_hero_root_list.Id);
        }
    }

    private static int PriceOf(CaptainOffer offer) => recruit_config.GetObj(offer.Captain.Row.Rank).Money;

    /// <summary>The captain has an id from the start, so that the client knows it after recruiting.</summary>
    private static void Add(Player player, Captain captain, int place, int until)
    {
        captain.Id = ++player.Get<Hangar>().LastId;
        player.Get<RecruitingState>().Offers.Add(new(captain, place, until));
    }

    private IEnumerable<CaptainOffer> Waiting(RecruitingState board) => board.Offers.Where(offer => Clock.Now < offer.Until);

    private recv_hero_root_list ListOf(Player player)
    {
        var (board, hangar, records) = (player.Get<RecruitingState>(), player.Get<Hangar>(), new FleetRecords(player));
        return new()
        {
            hero_list =
            [
                .. Waiting(board).Select(offer =>
                {
                    var record = records.Of(offer.Captain);
                    record.posi = (sbyte)offer.Place;
                    record.game_money = PriceOf(offer);
                    record.last_time = Math.Max(0, offer.Until - Clock.Now);
                    record.rig_type_num = (short)hangar.Ships.Count(ship => ship.Design.RigTypeId == record.rig_type_id);

                    // The ship that waits for him, if there is one.
                    record.user_rig_id = hangar.Ships.Find(
                        ship => ship.Design.RigTypeId == record.rig_type_id && hangar.CaptainOf(ship) is null)?.Id ?? 0;
                    return record;
                }),
            ],
            ref_time = Math.Max(0, board.FreeAt - Clock.Now),
            need_money = RefreshCrystals,
            now_num = hangar.Captains.Count,
            max_num = Quarters.RoomOf(player),
            hero_famous_id = player.Get<FamousState>().Visitor,
            rank_now_num = board.SinceOutstanding,
            rank_max_num = SureWithin,
        };
    }

    /// <summary>
    /// A ship without a captain attracts one of its type; a newcomer's first two offers can lead the frigates of the first fleet.
    /// </summary>
    private void Draw(Player player, RecruitingState board)
    {
        // The guide points at the second offer, however long the player has been away.
        var (hangar, isFirst) = (player.Get<Hangar>(), board.Drawn == 0 || player.Info.new_step_sortid == new_guide_config.FirstWorks);
        var emptyShip = hangar.Ships.Find(ship => hangar.CaptainOf(ship) is null);
        board.Offers.Clear();
        board.Drawn = Clock.Now;
        foreach (var place in Enumerable.Range(0, Places))
        {
            var rank = isFirst ? FirstRanks[place] : DrawRank();
            rank = ++board.SinceOutstanding >= SureWithin ? Math.Max(rank, CaptainRules.Outstanding) : rank;
            board.SinceOutstanding = rank >= CaptainRules.Outstanding ? 0 : board.SinceOutstanding;

            var type = (place == 0 ? (int?)emptyShip?.Design.RigTypeId : null) ?? (isFirst && rank > 1 ? RigType.Frigate : 0);
            bool IsOffered(int hero) => board.Offers.Exists(offer => offer.Captain.HeroId == hero);
            var row = hero_config.GetList().Where(row => row.Rank == rank)
                .MinBy(row => (hangar.Captains.Exists(captain => captain.HeroId == row.Id) || IsOffered(row.Id),
                    row.RigTypeId != type, World.Random.Next()))!;
            row = Quarters.WhoComes(hangar, row.Id, IsOffered);
            Add(player, Captain.Roll(row, World.Random), place, Clock.Now + (rank >= CaptainRules.Outstanding ? OutstandingStay : Stay));
        }
    }

    private int DrawRank()
    {
        var luck = World.Random.Next(100);
        return recruit_config.GetList().First(rank => (luck -= rank.Percent) < 0).Id;
    }

    /// <summary>Something small that is of use to captains.</summary>
    private proto_goods_info GiveGift(Player player, CaptainOffer offer)
    {
        var gift = item_config.GetList()
            .Where(row => row is { Item_Sort_Id: ItemSort.HeroWash } or { Item_Sort_Id: ItemSort.ExpBook or ItemSort.HeroGift, Rank: <= 2 })
            .MinBy(_ => World.Random.Next())!;
        player.Give(GoodsSort.Item, gift.Id, 1);
        return new() { goods_sort_id = GoodsSort.Item, goods_id = (short)gift.Id, num = 1, position = (short)offer.Place };
    }
}

/// <param name="Until">When the captain leaves.</param>
internal sealed record CaptainOffer(Captain Captain, int Place, int Until);

[Saved("recruiting")]
internal sealed class RecruitingState
{
    public List<CaptainOffer> Offers { get; set; } = [];

    /// <summary>When the offers came; 0 before the first visit.</summary>
    public int Drawn { get; set; }

    /// <summary>From when a refresh costs nothing.</summary>
    public int FreeAt { get; set; }

    /// <summary>Offers since the last outstanding one.</summary>
    public int SinceOutstanding { get; set; }
}
