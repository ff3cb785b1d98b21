/*
 * A player picks a profession here and spends 40 energy at a time on its skill. Quartermaster and
 * rescuer help a fleet through Aid; the others act on a cell through UseSkillOn, which goes on to
 * Work or Clear. The scout's probe needs no request, since Clear calls SendProbe for each cleared
 * cell. Refusals come before energy is taken, so a refused skill costs nothing.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The professions of the board and their skills. The texts of their table name these numbers.</summary>
public sealed partial class MysteryBoards
{
    private const int SkillEnergy = 40, ProbeCells = 6, SupplyFights = 2;
    private const float SupplyAttack = 0.3f, GunnerAttack = 0.1f, ShotDamage = 0.2f, OutlawsFlee = 0.7f, ElitesFlee = 0.3f;

    private static int ChangeCrystals => price_config.Of("BoardProfession");

    public recv_get_prof_info_list Handle(Player player, send_get_prof_info_list request)
    {
        // Someone who is on no board sees a price of 0, like a walker who has not chosen yet.
        var walker = All.Select(board => board.Find(player.Id)).OfType<Walker>().FirstOrDefault();
        return new()
        {
            prof_list =
            [
                .. fb_mystery_prof_config.GetList().Select(job => new proto_prof_info
                {
                    id = job.Id, posi_num = job.Posi_Num, max_mp = job.Max_Mp, need_money = walker is null ? 0 : ProfessionPriceOf(walker),
                }),
            ],
        };
    }

    /// <summary>The first choice is free, and brings the energy for one skill. Nobody changes to the scout.</summary>
    public recv_set_prof Handle(Player player, send_set_prof request)
    {
        var (board, walker) = RequireRunning(player, request.tool_id);
        var isFirst = walker.Profession == Profession.None;
        // This leans on the order of the profession numbers: a first choice may begin at the
        // scout, a later one only at the quartermaster.
        Refuse(request.prof_id < (isFirst ? Profession.Scout : Profession.Quartermaster) || request.prof_id > Profession.Gunner
            || request.prof_id == walker.Profession, Say.WrongInput);
        Refuse(walker.BattleId > 0, Say.PlayerInFight);
        // The price has to be read before the profession is set, or the first choice would cost as
        // much as a change.
        player.Pay(GoodsSort.Money, 0, ProfessionPriceOf(walker));
        walker.Profession = request.prof_id;
        // The cap belongs to the profession, and is 0 without one, so charging comes after the
        // choice. On a change, adding 0 still cuts the energy down to the new cap.
        walker.Charge(isFirst ? SkillEnergy : 0);
        // The fleet stays where it is, but a new scout sees two cells far and lifts that fog now.
        board.Place(walker, walker.Position);
        Show(board);
        return new();
    }

    public recv_index_fb_mystery_use_skill Handle(Player player, send_index_fb_mystery_use_skill request)
    {
        var (board, walker) = RequireRunning(player, request.tool_id);
        Refuse(walker.BattleId > 0, Say.PlayerInFight);
        // A rescuer may act while down, and Aid lets it choose itself, so it can bring its own
        // fleet back.
        Refuse(walker.IsDown && walker.Profession != Profession.Rescuer, Say.FleetNotBackYet);
        Refuse(walker.Energy < SkillEnergy, Say.EnergyShort);
        var notice = new recv_index_fb_mystery_use_skill { user_id = player.Id, is_success = true };
        if (walker.Profession is Profession.Quartermaster or Profession.Rescuer)
        {
            // The target's id is noted in passing; the push below uses it to find whom to tell.
            Aid(walker, board.Find(notice.tuser_id = request.user_id) ?? throw new Refusal(Say.NoTeammateOnBoard));
        }
        else
        {
            notice.is_success = UseSkillOn(RequireEvent(board, request.position), board, walker);
        }

        // Others hear of it only where it concerns them: the notice opens a dialogue.
        World.Push(notice, other => other != player && other.Id == notice.tuser_id);
        Show(board);
        return notice;
    }

    private static int ProfessionPriceOf(Walker walker) => walker.Profession == Profession.None ? 0 : ChangeCrystals;

    private static void SendProbe(Board board, Walker walker)
    {
        // One probe for each cleared cell at most: a scout with 90 energy keeps 50 and lifts the
        // six nearest fog cells.
        if (walker is { Profession: Profession.Scout, Energy: >= SkillEnergy })
        {
            walker.Energy -= SkillEnergy;
            board.LiftFog(walker.Position, ProbeCells);
        }
    }

    private static void Aid(Walker walker, Walker target)
    {
        if (walker.Profession == Profession.Rescuer)
        {
            Refuse(target.BattleId > 0, Say.PlayerInFight);
            Refuse(!target.IsDamaged, Say.FleetUndamaged);
            Restore(target);
        }
        else
        {
            Refuse(target == walker, Say.NoTeammateOnBoard);
            // An end of 0 with two fights makes a buff that is counted in fights, not time. Given
            // again, it starts over at two and does not add up.
            Array.ForEach([walker, target], one => one.Add(new(BoardEffect.Attack, SupplyAttack, 0, SupplyFights)));
        }

        walker.Energy -= SkillEnergy;
    }

    /// <returns>Whether the cell is cleared.</returns>
    private bool UseSkillOn(Cell cell, Board board, Walker walker)
    {
        Refuse(!cell.Rule!.TakesSkillOf(walker.Profession), Say.WrongInput);
        Refuse(walker.Profession == Profession.Gunner && !BoardGrid.AreAdjacent(walker.Position, cell.Position), Say.OnlyNextCells);
        // Paid before the outcome, so a shot that drives nobody off costs the same, and the energy
        // of a cleared cell finds room below the cap.
        walker.Energy -= SkillEnergy;
        if (walker.Profession == Profession.Engineer)
        {
            // An engineer works from afar and is not placed on the cell. The effect is pushed
            // separately because the request itself is answered with the notice.
            PlayerOf(walker).Push(Work(board, walker, cell));
        }
        else if (World.Random.NextSingle() < FlightOf(cell.Rule.Type))
        {
            board.Place(walker, cell.Position);
            Clear(board, walker, cell);
        }
        else
        {
            // Damage stops at the least hull, so shots alone never clear a cell; a battle has to
            // finish it.
            Harm(cell, ShotDamage);
        }

        return cell.State == CellState.Cleared;
    }

    /// <summary>How likely those in a cell flee from a gunner's shot.</summary>
    private static float FlightOf(int type) => type switch
    {
        BoardEventType.Outlaws => OutlawsFlee,
        BoardEventType.Elite => ElitesFlee,
        _ => 0,
    };
}
