/*
 * Runs the mystery board raid on the server, from dealing the cells to handing the final scores to
 * TeamRaids. Begin builds a board under its room's id and starts a chain of one-second ticks; Tick
 * sets the next one itself until the board is over, and Start picks the chain up again after a
 * restart. Requests pass through Require, RequireRunning or RequireFit, each stricter than the one
 * before, then change the walker and call Show. Refusals are thrown as Refusal before the walker
 * is changed. A walker's ReadyAt serves both as the wait between steps and as the time when a
 * beaten fleet returns.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The mystery board: a team of three walks through fog and clears events, until the boss falls or the time is up. Fights that have begun
/// are fought out.
/// </summary>
public sealed partial class MysteryBoards : Module, ITeamRaid, IBattleOwner
{
    private const int Seconds = 15 * Calendar.Minute, StepSeconds = 2;
    private const int MetalPerRank = 60;

    /// <summary>Clients count by themselves, and may be so many seconds ahead.</summary>
    private const int Leeway = 1;

    /// <summary>What a beaten fleet has when it comes back by itself.</summary>
    private const float HullAfterWaiting = 0.5f;

    private static int RevivalCrystals => price_config.Of("BoardRevival");

    private static int BeaconCrystals => price_config.Of("BoardBeacon");

    /// <summary>After the battles have been resumed.</summary>
    public override ModuleOrder Order => ModuleOrder.AfterBattles;

    public sbyte Kind => RaidKind.Board;

    /// <summary>Open while the invasion pauses.</summary>
    public OpeningHours Hours { get; } = new(every: Calendar.Hour, lasts: 50 * Calendar.Minute, offset: 30 * Calendar.Minute);

    public int MostMembers => 3;

    private List<Board> All => World.Get<BoardBook>().Boards;

    private Rooms Rooms => World.Module<Rooms>();

    public override void Start()
    {
        // Tick takes the room of a board for granted when it ends the raid, so a board without a
        // room must go before any tick is set.
        All.RemoveAll(board => !Rooms.All.Exists(room => room.Id == board.Id));
        foreach (var room in Rooms.All.FindAll(room => room.HasBegun && room.Raid.Fb_Type_Id == Kind))
        {
            if (Find(room.Id) is not { } board)
            {
                // The save has lost its board.
                World.Module<TeamRaids>().End(room, TeamRaids.StepsOf(room, FullScore), _ => 0);
                // No tick may be set here, because Tick counts on finding the board.
                continue;
            }

            // A walker whose battle was not resumed would count as fighting for good, and be
            // refused every step and repair. This needs the battles to be back already, hence the
            // module's Order.
            board.Walkers.FindAll(walker => Battles.Find(walker.BattleId) is null).ForEach(walker => walker.BattleId = 0);
            Clock.After(1, () => Tick(room.Id));
        }
    }

    /// <summary>
    /// The board takes the room's id, which is also what clients send back as tool_id. Hulls hold a
    /// share for each captain, where 1 is undamaged.
    /// </summary>
    public long Begin(Room room)
    {
        var board = new Board
        {
            Id = room.Id, RaidId = room.RaidId, Start = BoardDealer.Start, Ends = Clock.Now + Seconds,
            Cells = BoardDealer.Deal(World.Random),
            Walkers = room.Members.ConvertAll(member =>
                new Walker { Id = member.Id, Hulls = member.Fleet.Captains.ToDictionary(id => id, _ => 1f) }),
        };
        // WholeFleetOf needs the board, so the power is set after the board is built. The cast
        // drops the fraction: an average of 100.7 becomes 100.
        board.Power = (int)board.Walkers.Average(walker => FieldPower.Of(WholeFleetOf(board, walker)));
        board.Walkers.ForEach(walker => board.Place(walker, board.Start));
        All.Add(board);
        Clock.After(1, () => Tick(room.Id));
        return board.Id;
    }

    internal Board? Find(long id) => All.Find(board => board.Id == id);

    /// <summary>
    /// A position with the walker's own beacon can be reached from anywhere and without waiting.
    /// Any other must be a cleared neighbour; one outside the board gives null for its state, which
    /// is not Cleared, and is refused too.
    /// </summary>
    public recv_index_fb_mystery_go_on_walk Handle(Player player, send_index_fb_mystery_go_on_walk request)
    {
        var (board, walker) = RequireFit(player, request.tool_id);
        if (!walker.Beacons.Contains(request.position))
        {
            Refuse(board.At(request.position)?.State != CellState.Cleared || !BoardGrid.AreAdjacent(walker.Position, request.position),
                Say.OnlyNextCells);
            // With ReadyAt at 102, a step at 101 leaves a wait of 1 and passes, while one at 100
            // leaves 2 and is refused.
            Refuse(WaitOf(walker) > Leeway, Say.FleetStillMoving);
            // A scout's steps cost no time. The new wait counts from now, not from the old
            // ReadyAt, so a second of leeway is not carried over.
            HoldUp(walker, walker.Profession == Profession.Scout ? 0 : StepSeconds);
        }

        board.Place(walker, request.position);
        Show(board);
        return new() { position = request.position };
    }

    public recv_mystery_record_posi Handle(Player player, send_mystery_record_posi request)
    {
        // The beacon goes where the walker stands; the request names no position. Free beacons are
        // used up first, and after them the player must have agreed to pay.
        var (board, walker) = RequireFit(player, request.tool_id);
        Refuse(walker.Beacons.Contains(walker.Position), Say.BeaconHereAlready);
        if (walker.BeaconsLeft > 0)
        {
            walker.FreeBeaconsSet++;
        }
        else
        {
            Refuse(!request.is_money, Say.NotPossibleNow);
            player.Pay(GoodsSort.Money, 0, BeaconCrystals);
        }

        walker.Beacons.Add(walker.Position);
        Show(board);
        return new();
    }

    /// <summary>The price is the server's, but never more than the player has seen.</summary>
    public recv_repair_fb_mystery_rig Handle(Player player, send_repair_fb_mystery_rig request)
    {
        // RequireFit would be too strict here: a walker without a profession may repair, and so
        // may a beaten one whose wait is over but for the leeway.
        var (board, walker) = RequireRunning(player, request.tool_id);
        var price = RepairPriceOf(board, walker);
        Refuse(walker.BattleId > 0, Say.PlayerInFight);
        Refuse(walker.IsDown && WaitOf(walker) > Leeway, Say.FleetNotBackYet);
        // At a price of 150, a request that names 150 or more goes through and pays 150, and one
        // that names 149 is refused.
        Refuse(price > request.need_met, Say.NotPossibleNow);
        player.PayResources(0, price, 0);
        walker.Mend(1);
        Show(board);
        return new();
    }

    public recv_mystery_relive_user Handle(Player player, send_mystery_relive_user request)
    {
        var (board, walker) = RequireRunning(player, request.tool_id);
        Refuse(!walker.IsDown, Say.NotPossibleNow);
        player.Pay(GoodsSort.Money, 0, RevivalCrystals);
        Restore(walker);
        Show(board);
        return new();
    }

    /// <summary>
    /// The score for clearing every event in the rule table, from which StepsOf makes the steps.
    /// Three events of 10 and two of 25 give 80.
    /// </summary>
    private static int FullScore => fb_mystery_rule_config.GetList().Sum(rule => rule.Count * rule.Score);

    private static void Refuse(bool isRefused, int text)
    {
        if (isRefused)
        {
            throw new Refusal(text);
        }
    }

    /// <summary>
    /// IsDown is read before Mend restores the hulls. A beaten walker may move at once, while one
    /// that still stands keeps the rest of its step's wait.
    /// </summary>
    private static void Restore(Walker walker)
    {
        walker.ReadyAt = walker.IsDown ? 0 : walker.ReadyAt;
        walker.Mend(1);
    }

    private (Board Board, Walker Walker) Require(Player player, long id) =>
        Find(id) is { } board && board.Find(player.Id) is { } walker ? (board, walker) : throw new Refusal(Say.TargetGone);

    /// <summary>The player's board for a request that changes it, or a refusal once its time is up.</summary>
    private (Board Board, Walker Walker) RequireRunning(Player player, long id)
    {
        var (board, walker) = Require(player, id);
        // A board stays in the list after its end until a tick removes it, so finding it is not
        // enough. The second of Ends itself is already too late.
        Refuse(Clock.Now >= board.Ends, Say.BoardTimeUp);
        return (board, walker);
    }

    /// <summary>For what takes a profession, and a fleet that is neither fighting nor beaten.</summary>
    private (Board Board, Walker Walker) RequireFit(Player player, long id)
    {
        var (board, walker) = RequireRunning(player, id);
        Refuse(walker.Profession == Profession.None, Say.ChooseProfession);
        Refuse(walker.BattleId > 0, Say.PlayerInFight);
        Refuse(walker.IsDown, Say.FleetNotBackYet);
        return (board, walker);
    }

    private Room RoomOf(Board board) => Rooms.All.Find(room => room.Id == board.Id)!;

    private Player PlayerOf(Walker walker) => World.Find(walker.Id)!;

    private int WaitOf(Walker walker) => Math.Max(0, walker.ReadyAt - Clock.Now);

    /// <summary>
    /// Haste is a share of the wait, and the result is cut to whole seconds: 2 seconds with a haste
    /// of 0.25 are 1.5, so 1.
    /// </summary>
    private void HoldUp(Walker walker, int seconds) =>
        walker.ReadyAt = Clock.Now + (int)(seconds * (1 - walker.StrengthOf(BoardEffect.Haste)));

    /// <summary>
    /// Each ship costs by its rank and the share of hull it lacks. Rank 4 at 0.75 and rank 2 at 0.5
    /// make 60 * (1 + 1) = 120 metal. One engineer on the board halves this for the whole team, and
    /// a fraction is rounded up.
    /// </summary>
    private int RepairPriceOf(Board board, Walker walker)
    {
        var metal = MetalPerRank * WholeFleetOf(board, walker).Ships.Sum(ship => ship.Rank * (1 - walker.Hulls[ship.CaptainId]));
        return (int)MathF.Ceiling(board.Has(Profession.Engineer) ? metal / 2 : metal);
    }

    /// <summary>Once a second: beaten fleets come back, effects run out, and the commanders do their share.</summary>
    private void Tick(long id)
    {
        var board = Find(id)!;
        if (board.IsOver(Clock.Now))
        {
            var room = RoomOf(board);
            // The board leaves the list and no further tick is set, so End is called once. The
            // scores are still read from the local variable.
            All.Remove(board);
            World.Module<TeamRaids>().End(room, TeamRaids.StepsOf(room, FullScore), player => board.Find(player.Id)!.Score);
            return;
        }

        // Set before the work below, so that an exception there does not break the chain of ticks.
        Clock.After(1, () => Tick(id));
        var back = board.Walkers.FindAll(walker => walker.IsDown && WaitOf(walker) == 0);
        back.ForEach(walker => walker.Mend(HullAfterWaiting));
        // The sum makes RemoveAll run for every walker, even when fleets have come back. Buffs
        // that count fights are left alone here, and the board is shown once at most.
        if (back.Count + board.Walkers.Sum(walker => walker.Buffs.RemoveAll(buff => buff.Fights == 0 && buff.Ends <= Clock.Now)) > 0)
        {
            Show(board);
        }

        foreach (var walker in board.Walkers.Where(walker => PlayerOf(walker).IsCommander))
        {
            World.Try(() => PlayFor(board, walker));
        }
    }
}
