using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>One of the three works at every fortress: what a fleet brings, and what that does for the fortress.</summary>
internal sealed record FortressWork(int TaskId, Drop Cost, int ShortText, int Hull = 0, int Exp = 0, int ArmySeconds = 0)
{
    private const int FirstMapObject = 8001;

    /// <summary>In the order of each camp's three map objects.</summary>
    private static readonly FortressWork[] All =
    [
        new(8101, new(GoodsSort.GameMoney, 0, 4000), Say.NotEnoughMoney, ArmySeconds: 240),
        new(8102, new(GoodsSort.Metal, 0, 3000), Say.NotEnoughMetal, Hull: 600),
        new(8103, new(GoodsSort.Particle, 0, 2000), Say.NotEnoughParticles, Exp: 600),
    ];

    public static FortressWork? At(proto_map_info thing) =>
        thing.sort_id == MapItemSort.FortressEvent ? All[(thing.res_id - FirstMapObject) % All.Length] : null;
}
