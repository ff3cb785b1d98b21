using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Fits the city's modules into its sockets. There is one of each module, and it has the level of its socket. <see cref="CityDefence"/>
/// brings them into battle.
/// </summary>
public sealed class Sockets : Module
{
    private const int InPlayground = 3;

    /// <summary>Crystals for taking one module out to put another in.</summary>
    internal static int ReplacementPrice => price_config.Of("ModuleExchange");

    /// <summary>The pieces of equipment that are modules.</summary>
    private static IEnumerable<int> Pieces =>
        equip_config.GetList().Where(row => row is { Type: EquipType.CityModule, Lv: 1 }).Select(row => row.ParentEquipId);

    public override void FillPlayground(Player player)
    {
        foreach (var socket in Of(player).Take(InPlayground).Where(socket => socket.Module == 0))
        {
            socket.Module = Spare(player).First();
        }
    }

    public recv_get_fort_replace_info Handle(Player player, send_get_fort_replace_info request)
    {
        var socket = Require(player, request.user_build_id);
        return new()
        {
            equip_list =
            [
                .. Spare(player).Select(piece => equip_config.Of(piece, socket.Level)!).Select(row => new proto_goods_info
                {
                    goods_sort_id = GoodsSort.Equip, goods_id = (short)row.Id, num = 1, lv = row.Lv, now_equip_info = row.ToRecord(),
                }),
            ],
        };
    }

    public void Handle(Player player, send_lock_fort_equip request)
    {
        var socket = Require(player, request.build_id);
        if (equip_config.Find(request.equip_id) is not { } module || !Spare(player).Contains(module.ParentEquipId))
        {
            throw new Refusal(Say.WrongInput);
        }

        if (socket.Module > 0)
        {
            player.LogType = Reason.Silent;
            player.Pay(GoodsSort.Money, 0, ReplacementPrice);
        }

        socket.Module = module.ParentEquipId;
        World.Module<Buildings>().TellAll(player);
    }

    private static List<BuildingState> Of(Player player) => Buildings.Built(player, BuildSort.Module);

    private static BuildingState Require(Player player, long id) =>
        Of(player).Find(socket => socket.Id == id) ?? throw new Refusal(Say.NotReachedYet);

    private static IEnumerable<int> Spare(Player player) => Pieces.Except(Of(player).Select(socket => socket.Module));
}
