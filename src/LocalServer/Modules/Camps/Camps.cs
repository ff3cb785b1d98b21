using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A player who has beaten the warden of the starter system chooses a camp, and the city moves to that camp's home system. The choice is
/// offered too to players of older saves who live outside without a camp.
/// </summary>
public sealed class Camps : Module
{
    private const int WelcomeFame = 1000;

    public override void OnDeed(Player player, Deed deed)
    {
        if (deed is { Sort: TaskSort.Defeat, Thing: MapResId.GateWarden } && IsNewcomer(player))
        {
            var state = player.Get<CampState>();
            state.MayChoose = true;
            state.IsOfferDue = true;
        }
    }

    /// <summary>A player who has put the choice away, or was refused, need not beat the warden again.</summary>
    public override void Enter(Player player) => OfferAgain(player);

    /// <summary>
    /// Clients ask at every push while no warden is on their map, whoever has beaten it. A victory brings one offer, and so does each
    /// login and each look at what the starter system is about; otherwise there is no reply, since 0 opens the choice and any other result
    /// is shown as an error.
    /// </summary>
    public recv_check_new_convey? Handle(Player player, send_check_new_convey request)
    {
        var state = player.Get<CampState>();
        if (!state.IsOfferDue)
        {
            return null;
        }

        state.IsOfferDue = false;
        return new();
    }

    /// <summary>Without a camp it asks for the way back from exile.</summary>
    public recv_new_convey Handle(Player player, send_new_convey request)
    {
        if (request.world_camp_id == 0)
        {
            World.Module<Exile>().Release(player);
            return new();
        }

        var state = player.Get<CampState>();
        if (!MayChoose(player))
        {
            throw new Refusal(Say.NotReachedYet);
        }

        var home = map_area_config.GetList()
            .LastOrDefault(area => area.Area_Sort == AreaSort.Camp && area.World_Camp_Id == request.world_camp_id)
            ?? throw new Refusal(Say.WrongInput);
        World.Module<Cities>().Resettle(player, home.Id);
        if (state.Camp == 0)
        {
            player.Give(GoodsSort.Fame, request.world_camp_id, WelcomeFame);
            Raiders.GoEasyOn(player);
        }

        state.Camp = request.world_camp_id;
        state.MayChoose = false;
        state.IsOfferDue = false;
        return new();
    }

    internal static void OfferAgain(Player player) => player.Get<CampState>().IsOfferDue = MayChoose(player);

    /// <summary>Clients ask for the choice in the starter system alone.</summary>
    internal static void OfferOutside(Player player, int area)
    {
        var state = player.Get<CampState>();
        if (state.IsOfferDue && area == player.Info.my_area_id && !IsNewcomer(player))
        {
            state.IsOfferDue = false;
            player.Push(new recv_check_new_convey());
        }
    }

    /// <summary>
    /// The warden comes back for others. The player who has just beaten it must not see it, or the client would never ask.
    /// </summary>
    internal static bool IsHiddenFrom(Player player, MapThing thing) =>
        thing.ResId == MapResId.GateWarden && player.Get<CampState>().IsOfferDue;

    /// <summary>Whether the player's city is still in the starter system.</summary>
    internal static bool IsNewcomer(Player player) => map_area_config.GetObj(player.Info.my_area_id).Area_Sort == AreaSort.NewGuide;

    private static bool MayChoose(Player player) => player.Get<CampState>() is var state
        && (IsNewcomer(player) ? state.MayChoose : state.Camp == 0 && !player.IsCommander && !Exile.Holds(player));
}

[Saved("camp")]
internal sealed class CampState
{
    /// <summary>0 until the player has chosen.</summary>
    public sbyte Camp { get; set; }

    public bool MayChoose { get; set; }

    public bool IsOfferDue { get; set; }
}
