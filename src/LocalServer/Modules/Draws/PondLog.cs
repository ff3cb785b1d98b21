using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What has been won at the pond. Commanders come to it only while a player looks on.</summary>
public sealed class PondLog : Module
{
    private const int LinesKept = 30, FirstLines = 8, BetweenVisits = 15;

    private readonly HashSet<long> watchers = [];

    private List<proto_guild_log_info> Lines => World.Get<PondLines>().Lines;

    public void Handle(Player player, send_out_pond_item request) => watchers.Remove(player.Id);

    public override void Start() => Clock.Every(BetweenVisits, () =>
    {
        watchers.RemoveWhere(id => World.Find(id) is not { IsOnline: true });

        // A client that sleeps must not wake to hours of lines.
        if (watchers.Any(id => Clock.Now - World.Find(id)!.LastHeard <= Calendar.Minute))
        {
            SendCommander();
        }
    });

    /// <summary>The lines so far, the newest first; the player is told of new ones until he leaves.</summary>
    internal List<proto_guild_log_info> Watch(Player player)
    {
        for (var line = Lines.Count; line < FirstLines; line++)
        {
            SendCommander();
        }

        watchers.Add(player.Id);
        return [.. Lines];
    }

    internal void Note(Player winner, Prize prize)
    {
        var name = prize.Sort == GoodsSort.Item ? "item_config_itemname" : "material_config_matname";
        var line = new proto_guild_log_info
        {
            time = Clock.Now, key_id = Say.PondWon, parameter_list = [winner.Info.my_user_name, $"{name}_{prize.GoodsId}", $"{prize.Num}"],
        };
        World.Get<PondLines>().Lines = [line, .. Lines.Take(LinesKept - 1)];
        World.Push(new recv_ref_pond_goods_log { log_info = line }, reader => watchers.Contains(reader.Id));
    }

    private void SendCommander()
    {
        if (World.Commanders.Count > 0)
        {
            World.Module<Pond>().Visit(World.Commanders.ElementAt(World.Random.Next(World.Commanders.Count)));
        }
    }
}

[Saved("pond-log")]
internal sealed class PondLines
{
    public List<proto_guild_log_info> Lines { get; set; } = [];
}
