/*
 * Puts towers on the places around the city and removes them. A tower is an entry in the Towers
 * list of its kind, and a place can hold one tower across the open kinds. Placing checks kind,
 * place and limit before it charges resources and begins the work; either way the changed kind is
 * then told to the client through Buildings.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Placing towers around the city, and taking them down. Their kinds are raised as <see cref="Buildings"/> are.</summary>
public sealed class Towers : Module
{
    /// <summary>Some places stay free for the player to try.</summary>
    private const int InPlayground = 4;

    public override void FillPlayground(Player player)
    {
        // Take comes before Where, so a taken place among the first four is not replaced by a
        // later one. Zip then gives each kind at most one tower and stops when kinds or places run
        // out.
        var places = build_posi_config.GetList().Take(InPlayground).Where(place => !IsTaken(player, place.Id));
        foreach (var (kind, place) in KindsOf(player).Zip(places))
        {
            kind.Towers.Add(new() { Place = place.Id });
        }
    }

    public void Handle(Player player, send_make_build request)
    {
        var kind = KindsOf(player).Find(kind => kind.Id == request.build_id) ?? throw new Refusal(Say.NotReachedYet);
        if (!build_posi_config.GetList().Any(place => place.Id == request.build_posi_id) || IsTaken(player, request.build_posi_id))
        {
            throw new Refusal(Say.PlaceTaken);
        }

        if (CountOf(player) >= MostTowers(player))
        {
            throw new Refusal(Say.NoMoreTowers);
        }

        var level = build_up_config.Of(BuildSort.Fortress, kind.Level)!;
        // The result is not used. The call stands before the payment, so a refusal from it costs
        // the player nothing.
        Buildings.FindLine(player);
        player.LogType = Reason.Silent;
        player.PayResources(level.MakeGameMoney, level.MakeMetal, level.MakeParticle);
        kind.Towers.Add(new() { Place = request.build_posi_id, Work = World.Module<Buildings>().Begin(player, level.MakeTime) });
        World.Module<Buildings>().Tell(player, kind);
        player.Did(TaskSort.PlaceTower);
    }

    public void Handle(Player player, send_remove_build request)
    {
        var kind = KindsOf(player).Find(kind => kind.Id == request.id) ?? throw new Refusal(Say.TargetGone);
        var isInBattle = CityRepairs.IsUnderFire(player);
        // This must come before the removal, while the tower still counts. A task for three towers
        // then stays reached when the third is taken down.
        Goals.KeepReached(player);
        // During a battle the && stops before RemoveAll, so the tower stays.
        var isRemoved = !isInBattle && kind.Towers.RemoveAll(tower => tower.Place == request.build_posi_id) > 0;

        // Also with a refusal: the client has taken the tower away already.
        World.Module<Buildings>().Tell(player, kind);
        if (!isRemoved)
        {
            throw new Refusal(isInBattle ? Say.NotDuringBattle : Say.TargetGone);
        }
    }

    /// <summary>The kinds that are open to the player.</summary>
    internal static List<BuildingState> KindsOf(Player player) => Buildings.Built(player, BuildSort.Fortress);

    /// <summary>
    /// Towers still under construction count too, since they are listed as soon as their work
    /// begins.
    /// </summary>
    internal static int CountOf(Player player) => KindsOf(player).Sum(kind => kind.Towers.Count);

    private static bool IsTaken(Player player, int place) =>
        KindsOf(player).Exists(kind => kind.Towers.Exists(tower => tower.Place == place));

    /// <summary>
    /// Without a row for the level the limit is 0, and no tower can be placed.
    /// </summary>
    private static int MostTowers(Player player) =>
        build_up_config.Of(BuildSort.CityDef, Buildings.LevelOf(player, BuildSort.CityDef))?.EffNum2 ?? 0;
}
