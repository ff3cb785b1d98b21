using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Placing towers around the city, and taking them down.</summary>
public sealed class Towers : Module
{
    public void Handle(Player player, send_make_build request)
    {
        var kind = Buildings.Existing(player, request.build_id);
        var city = player.Get<CityState>();
        var level = build_up_config.Of(BuildSort.Fortress, Math.Max(1, kind.Level))!;
        if (!Buildings.MayStand(player, kind) || build_config.GetObj(kind.Id).BuildSortId != BuildSort.Fortress
            || build_posi_config.Find((short)request.build_posi_id) is null
            || city.Buildings.Exists(building => building.Towers.Exists(tower => tower.Place == request.build_posi_id))
            || city.Buildings.Sum(building => building.Towers.Count) >= MostTowers(player))
        {
            throw new Refusal(Refusals.NotReached);
        }

        Buildings.FindLine(player);
        player.LogType = Reason.Silent;
        player.PayResources(level.MakeGameMoney, level.MakeMetal, level.MakeParticle);
        kind.Level = Math.Max(1, kind.Level);
        var tower = new TowerState { Place = request.build_posi_id };
        kind.Towers.Add(tower);
        tower.Work = World.Module<Buildings>().Begin(player, level.MakeTime);
        World.Module<Buildings>().Tell(player, kind);
        player.Did(TaskSort.PlaceTower);
    }

    public void Handle(Player player, send_remove_build request)
    {
        var kind = Buildings.Existing(player, (short)request.id);
        kind.Towers.RemoveAll(tower => tower.Place == request.build_posi_id);
        World.Module<Buildings>().Tell(player, kind);
    }

    private static int MostTowers(Player player) =>
        build_up_config.Of(BuildSort.CityDef, Buildings.LevelOf(player, BuildSort.CityDef))?.EffNum2 ?? 0;
}
