using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The playground's commander is lord of a league's planet and lives beside it: from the starter system no routes and no jumps lead away.
/// </summary>
public sealed class PlaygroundHome : Module
{
    /// <summary>After <see cref="Holdings"/> has made him the lord.</summary>
    public override ModuleOrder Order => ModuleOrder.AfterHoldings;

    public override void FillPlayground(Player player)
    {
        // A player who is filled up in the middle of a game stays where he is.
        var holdings = World.Module<Leagues>().Of(player)?.Holdings ?? [];
        if (World.Server.Settings.StartsAdvanced && map_area_config.GetObj(player.Info.my_area_id).Area_Sort == AreaSort.NewGuide
            && holdings.Find(holding => holding.Sort == MapItemSort.Planet && holding.Lord == player.Id) is { } planet)
        {
            World.Module<Cities>().Resettle(player, planet_config.GetObj(planet.Id).Map_Area_Id);

            // The way there leads through the choice of a camp.
            player.Get<CampState>().Camp = Reputation.CampIds.Last();
        }
    }
}
