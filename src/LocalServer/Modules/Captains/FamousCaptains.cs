using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Now and then a legendary captain visits the quarters, and stays until gifts have made a friend who can be recruited.</summary>
public sealed class FamousCaptains : Module
{
    private const int NotImpressed = 9356;
    private const int FirstFriendship = 5;
    private const double VisitChance = 0.15;

    public recv_get_hero_famous_info Handle(Player player, send_get_hero_famous_info request)
    {
        var friend = Require(player, request.hero_id);
        var record = new FleetRecords(player).Of(friend.Captain);
        (record.good_num, record.need_good_num) = (friend.Friendship, CaptainRules.FullFriendship);
        return new() { hero_info = record };
    }

    public recv_hero_famous_lib_send_item Handle(Player player, send_hero_famous_lib_send_item request)
    {
        var friend = Require(player, request.hero_id);
        if (item_config.Find(request.item_id) is not { Item_Sort_Id: ItemSort.HeroGift } gift)
        {
            throw new Refusal(Refusals.WrongInput);
        }

        if (friend.Friendship >= Math.Min(gift.MaxNum, CaptainRules.FullFriendship))
        {
            throw new Refusal(NotImpressed);
        }

        player.Pay(GoodsSort.Item, gift.Id, 1);
        friend.Friendship = Math.Min(CaptainRules.FullFriendship, friend.Friendship + gift.Num);
        if (friend.Friendship == CaptainRules.FullFriendship)
        {
            player.Get<FamousState>().Visitor = 0;
            World.Module<Recruiting>().Invite(player, friend.Captain);
        }

        return new() { good_num = friend.Friendship };
    }

    public override void FillPlayground(Player player) => Visit(player);

    /// <summary>One at a time: the next comes when the last has been recruited.</summary>
    internal void MayVisit(Player player)
    {
        if (World.Random.NextDouble() < VisitChance && !player.Get<RecruitingState>().Offers.Exists(offer => offer.Until == 0))
        {
            Visit(player);
        }
    }

    private static FamousFriend Require(Player player, int hero) =>
        player.Get<FamousState>().Met.GetValueOrDefault(hero) ?? throw new Refusal(Refusals.TargetGone);

    private void Visit(Player player)
    {
        var (state, captains) = (player.Get<FamousState>(), player.Get<Hangar>().Captains);
        var strangers = hero_config.GetList().Where(row => row.Rank == CaptainRules.Legendary && !captains.Exists(captain => captain.HeroId == row.Id));
        if (state.Visitor == 0 && strangers.MinBy(_ => World.Random.Next()) is { } famous)
        {
            state.Visitor = famous.Id;
            state.Met[famous.Id] = new() { Captain = Captain.Roll(famous, World.Random), Friendship = FirstFriendship };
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

    /// <summary>The row of the one who is in the quarters now; 0 for none.</summary>
    public int Visitor { get; set; }
}
