using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Friendly battles against a famous captain, whose fleet is made to the player's measure and fights harder as the friendship grows.
/// </summary>
public sealed class CaptainTrials : Module, IBattleOwner
{
    internal const int FreeTries = 3, TriesPerPurchase = 2;

    private const int MostPurchases = 3, FriendshipPerVictory = 8;

    /// <summary>The captain's power as a share of the player's, without any friendship and at its height.</summary>
    private const float FirstShare = 0.55f, LastShare = 0.85f;

    /// <summary>The row of the battle map.</summary>
    private const int Backdrop = 5;

    /// <summary>0 when no more are for sale today.</summary>
    internal static int PriceFor(Player player) =>
        player.Get<TrialTries>().Purchases < MostPurchases ? price_config.Of("CaptainTrials") : 0;

    public override void OnNewDay(Player player)
    {
        if (Features.Has(player, FunId.isOpenChallenge))
        {
            player.Refetch(send_get_hero_famous_list.Id);
        }
    }

    public recv_buy_atk_hero_famous Handle(Player player, send_buy_atk_hero_famous request)
    {
        Features.Require(player, FunId.isOpenChallenge);
        var tries = player.Get<TrialTries>();
        player.Pay(GoodsSort.Money, 0, PriceFor(player) is > 0 and var price ? price : throw new Refusal(Say.NoMoreChallengeTries));
        tries.Purchases++;

        // The reply does not tell whether there are more.
        player.Refetch(send_get_hero_famous_list.Id);
        return new() { atk_num = tries.Most };
    }

    public recv_team_atk_famous Handle(Player player, send_team_atk_famous request)
    {
        Features.Require(player, FunId.isOpenChallenge);
        var (tries, order) = (player.Get<TrialTries>(), request.atk_info ?? throw new Refusal(Say.WrongInput));
        var friend = FamousCaptains.Require(player, order.one2);
        var refusal = World.Module<Battles>().Find(tries.BattleId) is not null ? Say.NotDuringBattle
            : friend.Friendship >= CaptainRules.FullFriendship ? Say.NotPossibleNow
            : tries.Used >= tries.Most ? Say.NoChallengeTries
            : 0;
        if (refusal > 0)
        {
            throw new Refusal(refusal);
        }

        var own = FightFleets.Whole(player, Fleets.Pick(player, order.hero_id_list, order.formation_id, inAnyState: true), Side.Attackers);
        tries.Used++;
        tries.BattleId = World.Module<Battles>().Open(
            new() { Kind = ServerBattleType.Server_General, Backdrop = Backdrop, Fleets = [own, FleetOf(friend, player)] }, this,
            tag: order.one2);
        return new();
    }

    /// <param name="tag">The captain's row.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        var player = World.Find(outcome.Fleets[0].UserId)!;
        if (outcome.Winner == Side.Attackers && player.Get<FamousState>().Met.GetValueOrDefault((int)tag) is { } friend)
        {
            player.Tell(Say.WellFought, $"{Math.Min(FriendshipPerVictory, CaptainRules.FullFriendship - friend.Friendship)}");
            World.Module<FamousCaptains>().Befriend(player, friend, FriendshipPerVictory);
            player.Did(TaskSort.WinBattle, (int)ServerBattleType.Server_General);
        }
    }

    /// <summary>The finest ship of the captain's type, and more escorts the better the two know each other.</summary>
    private static FightFleet FleetOf(FamousFriend friend, Player player)
    {
        const int FinestHull = 7, EscortHull = 2, FewestShips = 3;
        var (hero, closeness) = (friend.Captain.Row, (float)friend.Friendship / CaptainRules.FullFriendship);
        int rank = player.Get<Hangar>().Ships.Max(ship => ship.Design.Rank);
        FightShip ShipAt(int place)
        {
            var sort = place == 0 ? (100 * hero.RigTypeId) + FinestHull : (100 * (1 + ((hero.Id + place) % RigType.Cruiser))) + EscortHull;
            var ship = FightFleets.Unowned(
                rig_config.Of(sort, rank)!, equipLevel: rank, rig_position_config.MainWeaponOf(sort), place);
            return place == 0 ? ship with { HeroId = hero.Id, HeroRank = hero.Rank } : ship;
        }

        var ships = FightFleets.OfPower(
            float.Lerp(FirstShare, LastShare, closeness) * Towns.MeasureOf(player),
            Enumerable.Range(0, FewestShips + (int)(closeness * FewestShips)).Select(ShipAt));
        return new(Side.Defenders, ships) { Owner = FightFleets.Computer($"hero_config_name_{hero.Id}") };
    }
}

[Saved("trial-tries")]
internal sealed class TrialTries : DailyState
{
    public int Used { get; set; }

    public int Purchases { get; set; }

    /// <summary>The latest trial, which may be over.</summary>
    public long BattleId { get; set; }

    internal int Most => CaptainTrials.FreeTries + (Purchases * CaptainTrials.TriesPerPurchase);
}
