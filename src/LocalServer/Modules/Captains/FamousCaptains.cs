using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Now and then a legendary captain visits the quarters, and stays until gifts and <see cref="CaptainTrials"/> have made a friend who
/// can be recruited.
/// </summary>
public sealed class FamousCaptains : Module
{
    private const int FirstFriendship = 5;
    private const double VisitChance = 0.4;

    /// <summary>At the latest so many refreshes bring the next visitor: until then all gifts and trials lie idle.</summary>
    private const int SureWithin = 3;

    private static IEnumerable<hero_config> Legends => hero_config.GetList().Where(row => row.Rank == CaptainRules.Legendary);

    /// <summary>The first visitor comes at the first look, so that there is somebody to challenge.</summary>
    public recv_get_hero_famous_list Handle(Player player, send_get_hero_famous_list request)
    {
        if (!player.Get<FamousState>().HasBegun)
        {
            Visit(player);
        }

        var tries = player.Get<TrialTries>();
        return new()
        {
            now_atk_num = tries.Used, max_atk_num = tries.Most, need_money = CaptainTrials.PriceFor(player),
            hero_list = [.. Legends.Select(row => RecordOf(player, row)).OrderBy(hero => (hero.is_have, -hero.good_num))],
        };
    }

    public recv_get_hero_famous_info Handle(Player player, send_get_hero_famous_info request) =>
        new() { hero_info = RecordOf(player, Require(player, request.hero_id).Captain.Row) };

    public recv_hero_famous_lib_send_item Handle(Player player, send_hero_famous_lib_send_item request)
    {
        var friend = Require(player, request.hero_id);
        if (item_config.Find(request.item_id) is not { Item_Sort_Id: ItemSort.HeroGift } gift)
        {
            throw new Refusal(Say.WrongInput);
        }

        if (friend.Friendship >= Math.Min(gift.MaxNum, CaptainRules.FullFriendship))
        {
            throw new Refusal(Say.GiftNotImpressive);
        }

        player.Pay(GoodsSort.Item, gift.Id, 1);
        Befriend(player, friend, gift.Num);
        return new() { good_num = friend.Friendship };
    }

    /// <summary>One who is dismissed later is a stranger again.</summary>
    public recv_recruito_famous Handle(Player player, send_recruito_famous request)
    {
        var friend = Require(player, request.hero_id);
        if (friend.Friendship < CaptainRules.FullFriendship || Serves(player, friend.Captain.Row))
        {
            throw new Refusal(Say.NotReachedYet);
        }

        Recruiting.RequireRoom(player);
        World.Module<Quarters>().Welcome(player, friend.Captain);
        player.Did(TaskSort.Recruit, request.hero_id);
        World.Module<Chat>().Announce(NoticeId.FamousCaptain, player, more: new() { name = $"hero_config_name_{friend.Captain.HeroId}" });
        return new() { hero_id = request.hero_id };
    }

    public override void ShowRedPoints(Player player) =>
        World.Module<RedPoints>().Show(player, RedPointId.CaptainsToHire, player.Get<FamousState>().Met.Values
        .Count(friend => friend.Friendship == CaptainRules.FullFriendship && !Serves(player, friend.Captain.Row)));

    public override void FillPlayground(Player player) => Visit(player);

    internal static FamousFriend Require(Player player, long hero) =>
        player.Get<FamousState>().Met.Values.FirstOrDefault(friend => friend.Captain.HeroId == hero) ?? throw new Refusal(Say.TargetGone);

    /// <summary>One at a time: the next may come when the last has been won over.</summary>
    internal void MayVisit(Player player)
    {
        var state = player.Get<FamousState>();
        if (state.Visitor == 0 && (++state.RefreshesAlone >= SureWithin || World.Random.NextDouble() < VisitChance))
        {
            Visit(player);
        }
    }

    /// <summary>The captain has joined the player, by whatever way, and makes room for the next visitor.</summary>
    internal void EndVisit(Player player, int hero)
    {
        var state = player.Get<FamousState>();
        if (state.Met.Remove(hero))
        {
            state.Visitor = state.Visitor == hero ? 0 : state.Visitor;
            player.Refetch(send_hero_root_list.Id);
            ShowRedPoints(player);
        }
    }

    internal void Befriend(Player player, FamousFriend friend, int gain)
    {
        friend.Friendship = Math.Min(CaptainRules.FullFriendship, friend.Friendship + gain);
        if (friend.Friendship == CaptainRules.FullFriendship)
        {
            player.Get<FamousState>().Visitor = 0;
            player.Refetch(send_hero_root_list.Id);
            ShowRedPoints(player);
        }

        player.Push(new recv_ref_hero_famous_list { hero_list = [RecordOf(player, friend.Captain.Row)] });
    }

    private static bool Serves(Player player, hero_config row) => player.Get<Hangar>().Captains.Exists(captain => captain.HeroId == row.Id);

    /// <summary>Always the same, so that a stranger's card keeps its promise.</summary>
    private static Captain Stranger(hero_config row) => Captain.Roll(row, new(row.Id));

    private static proto_hero_info RecordOf(Player player, hero_config row)
    {
        var friend = player.Get<FamousState>().Met.GetValueOrDefault(row.Id);
        var own = player.Get<Hangar>().Captains.Find(captain => captain.HeroId == row.Id);
        var record = new FleetRecords(player).Of(own ?? friend?.Captain ?? Stranger(row));
        record.is_have = own is not null;
        record.need_good_num = CaptainRules.FullFriendship;
        record.good_num = record.is_have ? CaptainRules.FullFriendship : friend?.Friendship ?? 0;
        return record;
    }

    private void Visit(Player player)
    {
        var state = player.Get<FamousState>();
        var strangers = Legends.Where(row => !Serves(player, row) && !state.Met.ContainsKey(row.Id));
        if (state.Visitor == 0 && Features.Has(player, FunId.isOpenChallenge) && strangers.MinBy(_ => World.Random.Next()) is { } famous)
        {
            state.HasBegun = true;
            state.RefreshesAlone = 0;
            state.Visitor = famous.Id;
            state.Met[famous.Id] = new() { Captain = Stranger(famous), Friendship = FirstFriendship };
        }
    }
}

internal sealed class FamousFriend
{
    public Captain Captain { get; set; } = new();

    public int Friendship { get; set; }
}

[Saved("famous-captains")]
internal sealed class FamousState
{
    /// <summary>By the captain's row.</summary>
    public Dictionary<int, FamousFriend> Met { get; set; } = [];

    /// <summary>Somebody has come already.</summary>
    public bool HasBegun { get; set; }

    /// <summary>The row of the one who is in the quarters now; 0 for none.</summary>
    public int Visitor { get; set; }

    /// <summary>Refreshes of the recruits since the last visitor that brought no other.</summary>
    public int RefreshesAlone { get; set; }
}
