using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The works at every fortress. <see cref="fortress_work_config"/> has them in the order of a camp's three map objects.</summary>
internal static class FortressWork
{
    public const int FirstMapObject = 8001;

    public static fortress_work_config? At(MapThing thing)
    {
        var all = fortress_work_config.GetList();
        return thing.Sort == MapItemSort.FortressEvent ? all[(thing.ResId - FirstMapObject) % all.Length] : null;
    }

    /// <summary>What the player is told who has too little of the freight; 0 if there is enough.</summary>
    public static int ShortageOf(Player player, fortress_work_config work)
    {
        var freight = work.Cost[0];
        return player.Count(freight.Sort, 0) >= freight.Num ? 0 : freight.Sort switch
        {
            GoodsSort.Metal => Say.NotEnoughMetal,
            GoodsSort.Particle => Say.NotEnoughParticles,
            _ => Say.NotEnoughMoney,
        };
    }
}
