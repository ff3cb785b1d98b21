using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Wreckage drifts by the city now and then; whoever collects it finds metal.</summary>
public sealed class Wreckage : Module
{
    private const int Pieces = 3, Pictures = 8;
    private const int Pause = Calendar.Hour;
    private const int Metal = 400;

    public void Handle(Player player, send_pick_wreckage request)
    {
        if (!player.Get<CityState>().Wreckage.Remove(request.posi))
        {
            throw new Refusal(Say.TargetGone);
        }

        player.Give(GoodsSort.Metal, 0, Metal);
        player.Push(new recv_ref_wreckage_list { wreckage_list = List(player) });
    }

    /// <summary>The wreckage around the city. When all is collected and the pause is over, new pieces appear.</summary>
    internal List<proto_wreckage_info> List(Player player)
    {
        var city = player.Get<CityState>();
        if (city.Wreckage.Count == 0 && city.WreckageAt <= Clock.Now)
        {
            city.WreckageAt = Clock.Now + Pause;
            while (city.Wreckage.Count < Pieces)
            {
                city.Wreckage[World.Random.Next(1, CityRules.WreckagePlaces + 1)] = $"Wreck_{World.Random.Next(Pictures)}";
            }
        }

        return [.. city.Wreckage.Select(piece => new proto_wreckage_info { position = piece.Key, pic = piece.Value })];
    }
}
