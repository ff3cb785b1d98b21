using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Exile clears all wanted points. A player may choose it; at the highest wanted level there is no choice.</summary>
public sealed class Exile : Module
{
    public const int Seconds = 30 * Calendar.Minute;

    /// <summary>
    /// From this number of wanted points on the player has no choice. Other commanders, whom nobody banishes, stay below.
    /// </summary>
    internal static int Points => wanted_status_config.GetList().Max(level => level.MinNum);

    private const int SecondsToSentence = 20;

    /// <summary>A client's clock may be a little ahead.</summary>
    private const int Leeway = 3;

    internal static bool Holds(Player player) => map_area_config.GetObj(player.Info.my_area_id).IsExile;

    public override void Enter(Player player) =>
        player.Info.exile_last_time = Holds(player) ? Math.Max(0, player.Get<ExileState>().Ends - Clock.Now) : 0;

    public recv_delivery_area Handle(Player player, send_delivery_area request)
    {
        Banish(MayBeBanished(player) ? player : throw new Refusal(Say.NotPossibleNow));
        return new();
    }

    /// <summary>The client asks for this when its count has run out.</summary>
    internal void Release(Player player)
    {
        var state = player.Get<ExileState>();
        if (!Holds(player) || state.Ends > Clock.Now + Leeway)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        // The client asks again by itself, until the battle is over.
        if (World.Module<StarSystems>().CityOf(player) is { BattleId: > 0 })
        {
            return;
        }

        World.Module<Cities>().Resettle(player, map_area_config.GetObj(state.Home).Id);
        player.Info.exile_last_time = 0;
        player.Give(GoodsSort.Wanted, 0, -player.Info.wanted_num);
    }

    /// <summary>The sentence waits until the battle that has earned it is settled.</summary>
    internal void Judge(Player player)
    {
        if (IsDue(player))
        {
            World.PlanIfMissing(Clock.Now + SecondsToSentence, new SentenceIsDue(player.Id));
        }
    }

    internal void OnTime(SentenceIsDue timer)
    {
        var player = World.Find(timer.PlayerId)!;
        if (IsDue(player) && World.Try(() => Banish(player)))
        {
            player.Tell(Say.ExiledForPoints);
        }
        else
        {
            Judge(player);
        }
    }

    private static bool MayBeBanished(Player player) =>
        map_area_config.GetObj(player.Info.my_area_id).Area_Sort is not (AreaSort.NewGuide or AreaSort.Exile);

    private static bool IsDue(Player player) =>
        !player.IsCommander && MayBeBanished(player) && player.Info.wanted_num >= Points;

    private void Banish(Player player)
    {
        var (home, state) = (player.Info.my_area_id, player.Get<ExileState>());
        World.Module<Cities>().Resettle(player, map_area_config.GetList().First(area => area.IsExile).Id);
        state.Home = home;
        state.Ends = Clock.Now + Seconds;
        player.Info.exile_last_time = Seconds;
    }
}

[Saved("exile")]
internal sealed class ExileState
{
    /// <summary>The star system to which the city returns.</summary>
    public int Home { get; set; }

    public int Ends { get; set; }
}

[Saved("sentence-is-due")]
internal sealed record SentenceIsDue(long PlayerId);
