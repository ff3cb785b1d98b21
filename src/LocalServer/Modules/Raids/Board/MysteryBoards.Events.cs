/*
 * A request for an event cell either opens a battle through Attack or is done at once by Work. A
 * battle comes back later through Settle, which finds the board by its tag and the fleet by its
 * BattleId. Both ways meet in Clear, which scores the cell, brings energy, and shows the boss or
 * ends the run. Hulls are kept as shares from 0 to 1 between events, and become whole points only
 * for a battle or a client.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The events of the board: fights, and work that has an effect.</summary>
public sealed partial class MysteryBoards
{
    private const int FightSeconds = 150, SecondsDown = 40, Backdrop = 6;

    /// <summary>Time to read the last report before the result shows.</summary>
    private const int SecondsToRead = 15;

    /// <summary>What each difficulty adds to the enemies' power.</summary>
    private const float GrowthPerDifficulty = 0.06f;

    /// <summary>The share of its hull that a ship keeps in any event: only a battle sinks it.</summary>
    private const float LeastHull = 0.05f;

    private Battles Battles => World.Module<Battles>();

    /// <summary>A fleet that has cleared a cell stands on it. It need not sit out its last step first, but its last work.</summary>
    public recv_index_fb_mystery_rum_event Handle(Player player, send_index_fb_mystery_rum_event request)
    {
        var (board, walker) = RequireFit(player, request.tool_id);
        var cell = RequireEvent(board, request.position);
        Refuse(!BoardGrid.AreAdjacent(walker.Position, cell.Position), Say.OnlyNextCells);
        Refuse(WaitOf(walker) > StepSeconds, Say.FleetStillMoving);
        var reply = new recv_index_fb_mystery_rum_event();
        if (cell.Rule!.IsBattle)
        {
            Attack(board, walker, cell);
        }
        else
        {
            // The fleet moves first because Clear, called by Work, may send a scout's probe from
            // where the fleet stands.
            board.Place(walker, cell.Position);
            reply = Work(board, walker, cell);
            HoldUp(walker, cell.Rule.Seconds);
        }

        Show(board);
        return reply;
    }

    /// <summary>Both sides keep their damage, so a team can wear down what one fleet cannot beat.</summary>
    /// <param name="tag">The board.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        // BattleId is set back to 0 below, so a second outcome of the same battle finds no fleet
        // and changes nothing.
        if (Find(tag) is not { } board || board.Walkers.Find(one => one.BattleId == battleId) is not { } walker)
        {
            return;
        }

        // The cast keeps the fraction: 150 of 600 points is 0.25, where whole numbers would give
        // 0.
        static float ShareOf(ShipOutcome ship) => (float)ship.Hull / ship.Ship.Stats.Hull;
        var cell = board.At(walker.Target)!;
        var defenders = new Queue<ShipOutcome>(outcome.Of(Side.Defenders).Single().Ships);
        // Sunk defenders were not sent into the battle, so the outcome lists only the others, in
        // order. With hulls of 1, 0 and 0.5 there are two results: the first goes to place one,
        // the second to place three, and the 0 stays.
        cell.Hulls = cell.Hulls.ConvertAll(hull => hull > 0 ? ShareOf(defenders.Dequeue()) : 0);
        foreach (var ship in outcome.Of(Side.Attackers).Single().Ships)
        {
            walker.Hulls[ship.Ship.CaptainId] = ShareOf(ship);
        }

        walker.BattleId = 0;
        // Fights of 1 means that this was the last one, so the buff goes; 2 becomes 1. A buff with
        // 0 is not counted in fights and stays at 0.
        walker.Buffs = [.. walker.Buffs.Where(buff => buff.Fights != 1)
            .Select(buff => buff with { Fights = Math.Max(0, buff.Fights - 1) })];
        if (cell.Hulls.TrueForAll(hull => hull == 0))
        {
            // Scrap, toward the repairs.
            var (own, score) = (outcome.Of(Side.Attackers).Single(), walker.Score);
            own.Loot.Add(new(GoodsSort.Metal, 0, cell.Rule!.Score * board.Raid.Hard));
            // Place comes before Clear so that a probe starts from the new cell. The score was
            // noted earlier, so the difference below is what this cell brought.
            board.Place(walker, cell.Position);
            var energy = Clear(board, walker, cell);
            own.Paid.Add(new(GoodsSort.BoardScore, 0, walker.Score - score));
            own.Paid.Add(new(GoodsSort.BoardEnergy, 0, energy));
        }

        // A commander's fight leaves the reading time alone, since nobody reads its report. IsOver
        // waits for this time even when the run has ended.
        board.ReportReadAt = PlayerOf(walker).IsCommander ? board.ReportReadAt : Clock.Now + SecondsToRead;
        if (walker.IsDown)
        {
            walker.ReadyAt = Clock.Now + (walker.Profession == Profession.Rescuer ? SecondsDown / 2 : SecondsDown);
        }

        Show(board);
    }

    /// <summary>
    /// Rounding up keeps a damaged ship afloat: a share of 0.0004 of 1000 points gives 1, and only
    /// a share of 0 gives 0. Settle depends on it, as it expects a result for each hull above 0.
    /// </summary>
    private static int HullOf(int whole, float share) => (int)MathF.Ceiling(whole * share);

    /// <summary>
    /// With a share of 0.2, a hull of 0.5 falls to 0.3 and one of 0.1 stops at 0.05. One already at
    /// 0.03 stays there, and a sunk one stays at 0 instead of rising to the least hull.
    /// </summary>
    private static float Harmed(float hull, float share) => Math.Max(Math.Min(hull, LeastHull), hull - share);

    private static void Harm(Cell cell, float share) => cell.Hulls = cell.Hulls.ConvertAll(hull => Harmed(hull, share));

    /// <summary>
    /// Fog, cleared cells and positions off the board are all refused alike. A cell that is being
    /// fought for is refused too, so two fleets never fight for it at once.
    /// </summary>
    private static Cell RequireEvent(Board board, int position)
    {
        var cell = board.At(position) is { State: CellState.Event } found ? found : throw new Refusal(Say.NothingLeftOnCell);
        return board.IsFoughtFor(cell) ? throw new Refusal(Say.TeammateFightsForCell) : cell;
    }

    /// <summary>The defenders that are left on a cell.</summary>
    private static List<FightShip> DefendersOf(Board board, Cell cell)
    {
        if (cell.Rule is not { IsBattle: true } rule)
        {
            return [];
        }

        var raid = board.Raid;
        // The first difficulty adds nothing; at the third the factor is 1 + 0.06 * 2 = 1.12.
        var ships = FightFleets.OfPower(
            board.Power * rule.Strength * (1 + (GrowthPerDifficulty * (raid.Hard - 1))),
            rule.ShipTypes.Select((type, place) => RaidFleets.ShipOf(raid, type, raid.EquipLv, place)));
        // Ships and hulls are paired by place, which works because Put gave the cell one hull for
        // each ship type of its rule.
        return [.. ships.Zip(cell.Hulls, (ship, share) => ship with { Hull = HullOf(ship.Stats.Hull, share) })
            .Where(ship => ship.Hull > 0)];
    }

    private FightFleet WholeFleetOf(Board board, Walker walker, Bonuses? bonuses = null) =>
        FightFleets.Whole(PlayerOf(walker), RoomOf(board).Find(walker.Id)!.Fleet, Side.Attackers, bonuses);

    private void Attack(Board board, Walker walker, Cell cell)
    {
        // Strengths add up: a supply of 0.3 and a gunner's 0.1 give 0.4. The gunner's part goes to
        // the whole team, and a second gunner would add no more.
        var own = WholeFleetOf(board, walker, new()
        {
            [Stat.Attack] = walker.StrengthOf(BoardEffect.Attack) + walker.StrengthOf(BoardEffect.Haze) + (board.Has(Profession.Gunner)
                ? GunnerAttack
                : 0),
            [Stat.Reduction] = walker.StrengthOf(BoardEffect.Shield),
        });
        // Sunk ships stay behind. Settle then writes only the ships that fought, so the others
        // keep their 0.
        var ships = own.Ships.Select(ship => ship with { Hull = HullOf(ship.Stats.Hull, walker.Hulls[ship.CaptainId]) })
            .Where(ship => ship.Hull > 0);
        var name = $"fb_mystery_rule_config_name_{cell.RuleId}";
        var setup = new FightSetup
        {
            Kind = ServerBattleType.Server_Raid, Backdrop = Backdrop, Seconds = FightSeconds,
            Fleets =
            [
                own with { Ships = [.. ships], IsLikeness = PlayerOf(walker).IsCommander },
                new(Side.Defenders, DefendersOf(board, cell)) { Owner = FightFleets.Computer(name) },
            ],
        };
        walker.Target = cell.Position;
        // The board's id goes along as the tag by which Settle finds it again. Together with
        // Target, a BattleId above 0 also bars the cell to teammates.
        walker.BattleId = Battles.Open(setup, this, board.Id, new() { name = name }, BattleCall.None);
    }

    /// <summary>Clears a cell that has no defenders.</summary>
    /// <returns>What came of it.</returns>
    private recv_index_fb_mystery_rum_event Work(Board board, Walker walker, Cell cell)
    {
        var effects = fb_mystery_rule_config.GetList().Where(row => row.EffId > 0).ToList();
        // A cell whose rule has no effect of its own draws one at random from the rules that have,
        // but its score and energy still come from its own rule.
        var rule = cell.Rule!.EffId > 0 ? cell.Rule : effects[World.Random.Next(effects.Count)];
        var strength = rule.EffId == BoardEffect.Metal ? rule.EffNum * board.Raid.Hard : rule.EffNum;
        Clear(board, walker, cell);
        switch (rule.EffId)
        {
            case BoardEffect.Mend:
                walker.Mend(strength);
                break;
            case BoardEffect.Mines:
                // The table's number has to be negative here, as Harmed takes the loss as a
                // positive share: -0.1 turns a hull of 0.5 into 0.4.
                walker.Hulls = walker.Hulls.ToDictionary(ship => ship.Key, ship => Harmed(ship.Value, -strength));
                break;
            case BoardEffect.TeamEnergy:
                board.Walkers.ForEach(member => member.Charge((int)strength));
                break;
            case BoardEffect.LiftFog:
                board.LiftFog(cell.Position, (int)strength);
                break;
            case BoardEffect.Beacon:
                walker.BeaconsFound += (int)strength;
                break;
            case BoardEffect.Metal:
                PlayerOf(walker).Give(GoodsSort.Metal, 0, (int)strength);
                break;
            case BoardEffect.Salvo:
                // The salvo reaches elites and boss wherever they are, even in fog. It sinks
                // nothing, so it cannot clear a cell.
                board.Elites.Append(board.Boss).ToList().ForEach(enemy => Harm(enemy, strength));
                break;
            default:
                walker.Add(new(rule.EffId, strength, Clock.Now + rule.EffSeconds, rule.EffFights));
                break;
        }

        return new() { eff_id = rule.EffId, eff_num = strength, eff_time = rule.EffSeconds, eff_limit_num = rule.EffFights };
    }

    /// <returns>The energy that it has brought, some of which a scout spends at once.</returns>
    private int Clear(Board board, Walker walker, Cell cell)
    {
        var (rule, before) = (cell.Rule!, walker.Energy);
        cell.State = CellState.Cleared;
        walker.Score += rule.Score;
        // A quartermaster gets half as much again, rounded down: 15 becomes 22.
        walker.Charge(walker.Profession == Profession.Quartermaster ? rule.Energy * 3 / 2 : rule.Energy);
        // Measured after the cap and before the probe: at 95 of 100, a cell worth 10 brings 5, and
        // what a scout then spends is not taken off.
        var energy = walker.Energy - before;
        SendProbe(board, walker);
        if (cell.IsBoss)
        {
            // Beating the boss ends the run at once, but a fight that was settled after the end
            // must not move the end later.
            board.Ends = Math.Min(board.Ends, Clock.Now);
            board.ReportReadAt = Clock.Now + SecondsToRead;
        }
        else if (!board.ShowsBoss && board.Elites.All(elite => elite.State == CellState.Cleared))
        {
            board.Boss.Reveal();
        }

        return energy;
    }
}
