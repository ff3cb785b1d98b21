using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Arranging formations, and placing and fusing tactics. A placed tactic stays in the bag: one copy may stand in several formations, but
/// only once in each.
/// </summary>
public sealed class Formations : Module
{
    private const int OpenForAll = 3;

    /// <summary>Places are whole numbers, so one on the edge of the field may lie just outside.</summary>
    private const float Rounding = 2;

    internal static int FusionFee => price_config.Of("TacticsFusion");

    /// <summary>How many formations the player may use, counted from the first.</summary>
    internal static int OpenCount(Player player) =>
        player.IsCommander || player.Get<FormationState>().AllOpenUntil > player.World.Clock.Now
            ? formation_config.GetList().Length
            : OpenForAll;

    internal static List<proto_formation_info> RecordsOf(Player player) =>
        [.. formation_config.GetList().Select(row => player.Get<Hangar>().FormationOf(row.Id).ToRecord())];

    internal static List<proto_formation_set_info> SetRecords() =>
        [.. Formation.Sets.Select(set => new proto_formation_set_info { num = set.Count, eff_num = set.Percent })];

    /// <summary>A formation that the player may use, or a refusal.</summary>
    internal static Formation Require(Player player, int id) =>
        formation_config.Find(id) is null ? throw new Refusal(Say.WrongInput)
        : id > OpenCount(player) ? throw new Refusal(Say.FormationNeedsMonthCard)
        : player.Get<Hangar>().FormationOf(id);

    /// <summary>Refuses to give up copies of a material that a formation needs.</summary>
    internal static void RequireFree(Player player, int material, int num)
    {
        var placed = player.Get<Hangar>().Formations.Select(formation => formation.CopiesOf(material)).DefaultIfEmpty().Max();
        if (player.Count(GoodsSort.Material, material) - placed < num)
        {
            throw new Refusal(placed > 0 ? Say.NoFreeTactic : Say.GoodsShort);
        }
    }

    public override void Enter(Player player)
    {
        if (EmptyClosed(player))
        {
            TellOnArrival(player, Say.FormationsClosed);
        }
    }

    public override void OnNewDay(Player player)
    {
        if (EmptyClosed(player))
        {
            player.Tell(Say.FormationsClosed);
        }

        if (player.Get<FormationState>().AllOpenUntil > 0)
        {
            player.Refetch(send_get_formation_list.Id);
        }
    }

    public recv_get_formation_list Handle(Player player, send_get_formation_list request) => ListOf(player);

    public recv_edit_formation Handle(Player player, send_edit_formation request)
    {
        var formation = Require(player, request.id);
        if (request.posi_list.Contains(null!)
            || !request.posi_list.Select(place => (int)place.position).Order().SequenceEqual(Enumerable.Range(0, Fleet.Size))
            || request.posi_list.Select(place => new Vector2(place.x, place.y))
            .Any(at => Vector2.Distance(at, FormationField.Limit(at)) > Rounding))
        {
            throw new Refusal(Say.WrongInput);
        }

        foreach (var place in request.posi_list)
        {
            formation.Places[place.position].X = place.x;
            formation.Places[place.position].Y = place.y;
        }

        return new() { formation_info = formation.ToRecord() };
    }

    public recv_load_formation Handle(Player player, send_load_formation request)
    {
        var formation = Require(player, request.id);
        var place = PlaceAt(formation, request.posi);
        if (request.mat_id != 0 && request.mat_id != place.Tactic
            && player.Count(GoodsSort.Material, TacticOf(request.mat_id).Id) <= formation.CopiesOf(request.mat_id))
        {
            throw new Refusal(Say.NoFreeTactic);
        }

        place.Tactic = request.mat_id;
        return new() { formation_info = formation.ToRecord() };
    }

    /// <summary>
    /// Two copies become one of the next level. Where the request names a place, the copy that stands there is one of the two.
    /// </summary>
    public void Handle(Player player, send_fusion_formation request)
    {
        const int Copies = 2;
        var tactic = TacticOf(request.mat_id);
        var next = tactic.NextLevel ?? throw new Refusal(Say.CoreAtTop);
        var place = request.formation_id == 0 ? null : PlaceAt(Require(player, request.formation_id), request.posi);
        if (request.to_num != 1 || (place is not null && place.Tactic != tactic.Id))
        {
            throw new Refusal(Say.WrongInput);
        }

        RequireFree(player, tactic.Id, place is null ? Copies : Copies - 1);
        player.PayResources(FusionFee, 0, 0);
        player.Pay(GoodsSort.Material, tactic.Id, Copies);
        player.Give(GoodsSort.Material, next.Id, 1);
        if (place is null)
        {
            return;
        }

        // Other formations that counted on the same copy get the fused one, too.
        place.Tactic = next.Id;
        var left = player.Count(GoodsSort.Material, tactic.Id);
        foreach (var formation in player.Get<Hangar>().Formations.Where(formation => formation.CopiesOf(tactic.Id) > left))
        {
            formation.Places.First(other => other.Tactic == tactic.Id).Tactic = next.Id;
        }

        player.PushChanges();
        player.Push(ListOf(player));
    }

    /// <summary>A set of three in the first formation, one other tactic, and a place left to fill.</summary>
    public override void FillPlayground(Player player)
    {
        player.Get<FormationState>().AllOpenUntil = int.MaxValue;
        foreach (var (place, tactic) in player.Get<Hangar>().FormationOf(1).Places.Zip([2104, 2103, 2102, 2603]))
        {
            place.Tactic = tactic;
        }
    }

    /// <summary>The last formations close with the month card. Their tactics could neither be taken off nor fused from then on.</summary>
    private static bool EmptyClosed(Player player)
    {
        var places = player.Get<Hangar>().Formations.FindAll(formation => formation.Id > OpenCount(player))
            .SelectMany(formation => formation.Places).Where(place => place.Tactic > 0).ToList();
        places.ForEach(place => place.Tactic = 0);
        return places.Count > 0;
    }

    private static recv_get_formation_list ListOf(Player player) =>
        new() { formation_list = RecordsOf(player), num = OpenCount(player), set_list = SetRecords(), need_formation_fusion = FusionFee };

    private static FormationPlace PlaceAt(Formation formation, int position) =>
        formation.Places.ElementAtOrDefault(position) ?? throw new Refusal(Say.WrongInput);

    private static material_config TacticOf(int id) =>
        material_config.Find(id) is { MaterialSortId: MaterialSort.Formation } tactic ? tactic : throw new Refusal(Say.WrongInput);
}

[Saved("formations")]
public sealed class FormationState
{
    /// <summary>A month card opens the last formations while it runs.</summary>
    public int AllOpenUntil { get; set; }
}
