/*
 * Deals a player daily escort contracts at a planet and carries each from offer to reward. OfferTo
 * deals or looks up the offer, and Keep stores it in the player's EscortBook. An accepted contract
 * travels as an id on the fleet's journey, so whether it is under way is read from the Hangar and
 * not stored. Arrive sends the fleet on from the planet to a stargate, and on the next call marks
 * the contract done. The player then claims the reward, or PayOff mails it if the league has lost
 * the planet.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A planet with a lord has contracts for each member every day: a fleet fetches a convoy there and brings it to one of the system's
/// stargates. A contract whose fleet is recalled or driven off is open again.
/// </summary>
public sealed class Escorts : Module
{
    /// <summary>
    /// MostContracts spaces the ids of one day from those of the next: day 7 starts at 700, day 8
    /// at 800. A day's count above 100 would make them overlap.
    /// </summary>
    private const int BestDealtRank = 3, LeastContracts = 2, MostContracts = 100;
    private const int MoneyPerRank = 3_000, HonourPerRank = 10, TreasuryPerRank = 300, ExpPerRank = 10;

    /// <summary>Of the player's strongest fleet, so that the top rank takes nearly all of it.</summary>
    private const float PowerPerRank = 0.16f;

    private static int RenewalPrice => price_config.Of("EscortContract");

    private Holdings Holdings => World.Module<Holdings>();

    public override void Enter(Player player) => player.Info.ref_day_time = Clock.TodayEnds;

    public override void OnLeave(Player player, League league) => PayOff(player);

    public override void OnArrive(Player player, Player before) => PayOff(player);

    /// <summary>
    /// Showing the list also keeps it, which fixes the needed power for the day even if the
    /// player's fleets change afterwards.
    /// </summary>
    public recv_get_planet_shop_info Handle(Player player, send_get_planet_shop_info request)
    {
        var planet = Require(player, request.map_goods_id);
        return new() { task_list = RecordsOf(player, Keep(player, planet, OfferTo(player, planet))), need_money = RenewalPrice };
    }

    /// <summary>Every contract that is paid for rises by a rank or two.</summary>
    public recv_ref_planet_task_list Handle(Player player, send_ref_planet_task_list request)
    {
        var planet = Require(player, request.map_goods_id);
        var offer = OfferTo(player, planet);
        var renewable = offer.Contracts.FindAll(contract => contract.Rank < LeagueRules.TopEscortRank);
        // The price counts the contracts below the top rank, so four of them cost four times
        // RenewalPrice. With none, the refusal is thrown before Pay is called.
        player.Pay(
            GoodsSort.Money, 0, renewable.Count > 0 ? renewable.Count * RenewalPrice : throw new Refusal(Say.ContractsCannotImprove));
        // Next(1, 3) gives 1 or 2, as its upper bound is exclusive. The needed power rises along
        // with the rank.
        renewable.ForEach(contract => contract.Rank = Math.Min(LeagueRules.TopEscortRank, contract.Rank + World.Random.Next(1, 3)));
        return new() { task_list = RecordsOf(player, Keep(player, planet, offer)) };
    }

    public recv_planet_acc_task Handle(Player player, send_planet_acc_task request)
    {
        var (planet, order) = (Require(player, request.map_goods_id), request.atk_info ?? throw new Refusal(Say.WrongInput));
        var offer = OfferTo(player, planet);
        var contract = offer.Contracts.Find(one => one.Id == request.posi) ?? throw new Refusal(Say.ContractGone);
        if (IsTaken(player, planet.Id, contract))
        {
            throw new Refusal(Say.ContractTaken);
        }

        var target = World.Module<StarSystems>().Find(planet.Areas[0], planet.Id, MapItemSort.Planet)!;
        // Onward holds the gate still to be visited after the planet, and ContractId lets Arrive
        // find the contract again.
        var journey = Journey.To(target, MissionType.Esc_StarGate) with { ContractId = contract.Id, Onward = WayOf(planet.Id, contract) };
        var trip = World.Module<Trips>().Plan(player, order, journey);
        if (Fleets.PowerOf(player, trip.Fleet) < contract.Power)
        {
            throw new Refusal(Say.FleetTooWeakForContract);
        }

        World.Module<MarchOrders>().Send(player, order, trip, null);
        // The offer must be in the book before the fleet arrives, since Arrive looks the contract
        // up there and does not deal anew.
        Keep(player, planet, offer);
        Holdings.Changed(planet);
        return new();
    }

    /// <summary>The planet has its share of the reward.</summary>
    public recv_planet_finsh_task Handle(Player player, send_planet_finsh_task request)
    {
        // Unlike the other requests, this one needs no lord, so a reward can still be claimed
        // after he is recalled.
        var planet = Holdings.RequireOwn(player, request.map_goods_id, MapItemSort.Planet);
        var offer = OfferTo(player, planet);
        var contract = offer.Contracts.Find(one => one.Id == request.posi && one.IsDone) ?? throw new Refusal(Say.NotReachedYet);
        player.Give(GoodsSort.GameMoney, 0, MoneyPerRank * contract.Rank);
        player.Give(GoodsSort.LeagueHonor, 0, HonourPerRank * contract.Rank);
        World.Module<LeagueMembers>().Honour(player, HonourPerRank * contract.Rank);
        // Removing the contract keeps its reward from being claimed twice.
        Keep(player, planet, offer).Contracts.Remove(contract);
        planet.Money += TreasuryPerRank * contract.Rank;
        planet.Grow(ExpPerRank * contract.Rank);
        Holdings.Changed(planet);
        return new();
    }

    /// <summary>The contracts that wait for a fleet, or for their reward to be taken.</summary>
    internal int CountFor(Player player, HoldingState state) =>
        state.IsGate || state.Holder != player.Info.short_guild_info.guild_id || Holdings.LordOf(state) is null ? 0
            : OfferTo(player, state).Contracts.Count(contract => FleetOn(player, state.Id, contract) is null);

    /// <summary>An escort has reached the planet or a point of its way.</summary>
    internal void Arrive(Player player, MapThing fleet, Journey journey)
    {
        // A stop still ahead means that the fleet is at the planet: the stop is taken off the list
        // and flown to. An empty list means that the way is done.
        if (journey.Onward is [var next, .. var rest])
        {
            journey.Onward = rest;
            World.Module<Marches>().Fly(fleet, new(next.x, next.y), null, ArmyState.BusinessTask);
            return;
        }

        var offer = player.Get<EscortBook>().ByPlanet.GetValueOrDefault((int)journey.TargetId);
        offer?.Contracts.Find(contract => contract.Id == journey.ContractId)?.IsDone = true;
        World.Module<Marches>().Return(player, fleet);
        // This has to follow IsDone, because it pays for finished contracts alone. It matters when
        // the league lost the planet during the flight.
        PayOff(player);
    }

    /// <summary>What was earned at planets that the player's league does not hold any more comes by mail.</summary>
    internal void PayOff(Player player)
    {
        var league = World.Module<Leagues>().Of(player);
        // Finished contracts leave the book while they are gathered, so a second call pays
        // nothing. Those still in flight stay and are paid on arrival.
        var done = player.Get<EscortBook>().ByPlanet.Values
            .Where(offer => league is null || Holdings.Of(offer.Planet).Holder != league.Id).SelectMany(Finished).ToList();
        // Ranks 2 and 3 add up to 5 and bring one mail with 15,000 money and 50 honour. The planet
        // gets no share.
        if (done.Sum(contract => contract.Rank) is > 0 and var ranks)
        {
            World.Module<Mails>().Reward(
                player, [new(GoodsSort.GameMoney, 0, MoneyPerRank * ranks), new(GoodsSort.LeagueHonor, 0, HonourPerRank * ranks)],
                Words.KeyOf("Escorts"));
        }

        static List<Contract> Finished(EscortOffer offer)
        {
            var finished = offer.Contracts.FindAll(contract => contract.IsDone);
            offer.Contracts.RemoveAll(finished.Contains);
            return finished;
        }
    }

    /// <summary>
    /// Both ids are compared, because planets deal the same contract ids on the same day.
    /// </summary>
    private static Fleet? FleetOn(Player player, int planet, Contract contract) =>
        player.Get<Hangar>().Fleets.Find(fleet => (fleet.Journey.TargetId, fleet.Journey.ContractId) == (planet, contract.Id));

    private static bool IsTaken(Player player, int planet, Contract contract) =>
        contract.IsDone || FleetOn(player, planet, contract) is not null;

    private static EscortOffer Keep(Player player, HoldingState planet, EscortOffer offer) =>
        player.Get<EscortBook>().ByPlanet[planet.Id] = offer;

    /// <summary>
    /// The gate follows from the id, so the list and the journey name the same one: with 4 gates,
    /// contract 702 goes to index 2. The system needs at least one gate.
    /// </summary>
    private static List<proto_area_x_y_info> WayOf(int planet, Contract contract)
    {
        var area = planet_config.GetObj(planet).Map_Area_Id;
        var gates = planet_line_config.GetList().Select(route => route.PositionIn(area)).Where(place => place is not null).ToList();
        var (x, y) = gates[contract.Id % gates.Count]!.Value;
        return [new() { map_area_id = area, x = x, y = y }];
    }

    private static List<proto_task_info> RecordsOf(Player player, EscortOffer offer) =>
        offer.Contracts.ConvertAll(contract => new proto_task_info
    {
        tool_id = contract.Id, rank = (sbyte)contract.Rank, active_num = contract.Power, target_list = WayOf(offer.Planet, contract),
        is_finish = contract.IsDone, now_num = IsTaken(player, offer.Planet, contract) ? 1 : 0,
        goods_list = Drop.Sum(
        [
            new(GoodsSort.GameMoney, 0, MoneyPerRank * contract.Rank), new(GoodsSort.LeagueHonor, 0, HonourPerRank * contract.Rank),
            new(GoodsSort.LeagueGameMoney, 0, TreasuryPerRank * contract.Rank),
        ]),
    });

    private HoldingState Require(Player player, long id) =>
        Holdings.RequireOwn(player, id, MapItemSort.Planet) is var planet && Holdings.LordOf(planet) is not null
            ? planet : throw new Refusal(Say.AppointLordFirst);

    /// <summary>Today's contracts, and older ones that are taken. They are dealt alike each time, until they are kept.</summary>
    private EscortOffer OfferTo(Player player, HoldingState planet)
    {
        var kept = player.Get<EscortBook>().ByPlanet.GetValueOrDefault(planet.Id);
        if (kept?.Day == Clock.Today)
        {
            return kept;
        }

        // Contracts under way or awaiting their reward outlive their day; open ones are dropped.
        var taken = kept?.Contracts.FindAll(contract => IsTaken(player, planet.Id, contract)) ?? [];
        // The same player, planet and day give the same seed and so the same ranks. Overflow may
        // wrap here, as any int will do.
        var random = new Random(unchecked((int)player.Id + (31 * planet.Id) + (7919 * Clock.Today)));
        // A strongest fleet of power 10,000 gives a step of about 1,600, so rank 3 needs about
        // 4,800.
        var step = (int)(PowerPerRank * Fleets.WholePowerOf(player, Fleets.Strongest(player)));
        var count = LeastContracts + planet_shop_up_config.GetObj(planet.Level).HeroNum;

        // A window that still shows yesterday's names none of today's.
        var dealt = Enumerable.Range(Clock.Today * MostContracts, count)
            .Select(id => new Contract { Id = id, Rank = random.Next(1, BestDealtRank + 1), PowerPerRank = step });
        // The spread runs the lazy query just once; running it again would draw other ranks.
        return new(planet.Id, Clock.Today, [.. taken, .. dealt]);
    }
}

internal sealed class Contract
{
    public int Id { get; set; }

    /// <summary>The number of stars that the contract shows.</summary>
    public int Rank { get; set; }

    /// <summary>
    /// Fixed when the contract is dealt, so a renewal changes only the rank.
    /// </summary>
    public int PowerPerRank { get; set; }

    public bool IsDone { get; set; }

    /// <summary>What the escort needs.</summary>
    internal int Power => Rank * PowerPerRank;
}

internal sealed record EscortOffer(int Planet, int Day, List<Contract> Contracts);

[Saved("escorts")]
internal sealed class EscortBook
{
    /// <summary>
    /// Keyed by planet id. Entries stay when the planet is lost, which lets PayOff find what is
    /// still owed.
    /// </summary>
    public Dictionary<int, EscortOffer> ByPlanet { get; set; } = [];
}
