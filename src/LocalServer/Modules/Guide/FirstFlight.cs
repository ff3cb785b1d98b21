using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The guide's battle: the player's ships and two patrol boats against three raiders. It does no lasting damage.</summary>
public sealed class FirstFlight : Module, IBattleOwner
{
    private const int Raiders = 201, PatrolBoat = 1021, RaiderLeader = 2511, RaiderSkiff = 1511;

    private const int SecondsToMeet = 9;

    /// <summary>Of the player's fleet: enough to try orders and skills on, and too little to win.</summary>
    private const double RaidersShare = 0.6;

    public void Settle(long battleId, long tag, Outcome outcome)
    {
        var player = World.Find(outcome.Fleets[0].UserId)!;
        var state = player.Get<GuideState>();

        // A battle that has ended without the player is played anew.
        if (state.BattleId == battleId && player.IsOnline)
        {
            state.HasFought = true;

            // The guide has a ship built and a captain hired before the tasks would have paid for them.
            outcome.Fleets[0].Loot.AddRange(gift_config.Of("FirstFlight"));
            if (new_guide_config.Of(state.Sort, state.Step) is { IsServerStep: true })
            {
                // The player's game has stood still meanwhile, and would wait for the battle for ever.
                state.BattleId = 0;
                World.Module<Guide>().Return(player);
            }
        }
    }

    /// <summary>The fleets have met, and skills find their targets.</summary>
    internal bool IsEngaged(Player player) =>
        World.Module<Battles>().Find(player.Get<GuideState>().BattleId) is not { Rounds: < SecondsToMeet * Fight.RoundsPerSecond };

    internal void Open(Player player)
    {
        var (state, battles) = (player.Get<GuideState>(), World.Module<Battles>());
        if (state.HasFought || battles.Find(state.BattleId) is not null)
        {
            return;
        }

        var own = FightFleets.Whole(player, Fleets.Strongest(player), Side.Attackers);
        var raiders = FightFleets.OfPower(
            FieldPower.Of(own) * RaidersShare, new[] { RaiderLeader, RaiderSkiff, RaiderSkiff }.Select(ShipOf));
        state.BattleId = battles.Open(
            new FightSetup
            {
                Kind = ServerBattleType.Server_NewGuide,
                Fleets =
                [
                    own with { Ships = [.. own.Ships, ShipOf(PatrolBoat, own.Ships.Count), ShipOf(PatrolBoat, own.Ships.Count + 1)] },
                    new(Side.Defenders, raiders) { Owner = FightFleets.Computer(EnemyFleets.NameKeyOf(Raiders)) },
                ],
            },
            this);
    }

    /// <summary>A player who comes back to an unfinished battle gets it anew, with its lesson.</summary>
    internal void CallOff(Player player)
    {
        var state = player.Get<GuideState>();
        if (World.Module<Battles>().Find(state.BattleId) is { } fight)
        {
            state.BattleId = 0;
            fight.CallOff();
        }
    }

    private static FightShip ShipOf(int design, int place) =>
        FightFleets.Unowned(rig_config.GetObj(design), equipLevel: 1, device: null, place);
}
