using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Nobody may attack a city under a shield.</summary>
public sealed class Shields : Module
{
    private const int MostSeconds = 365 * Calendar.Day;

    private StarSystems Systems => World.Module<StarSystems>();

    private Dictionary<long, int> Ends => World.Get<ShieldState>().Ends;

    /// <summary>Version 1 saved only how long a shield was meant to last, so it lasts that long from now.</summary>
    public override void Upgrade(int version)
    {
        foreach (var city in Systems.Things.Where(thing => version == 1 && thing.city_info is { shield_time: > 0 }).ToList())
        {
            Protect(city, city.city_info!.shield_time);
        }
    }

    public override void OnArrive(Player player, Player before)
    {
        if (before.World.Module<StarSystems>().CityOf(before)?.city_info is { shield_time: > 0 } city)
        {
            Protect(Systems.CityOf(player)!, city.shield_time);
        }
    }

    public override bool Use(Player player, ItemUse use)
    {
        if (use.Item.Item_Sort_Id != ItemSort.Shield)
        {
            return false;
        }

        if (World.Module<MarchOrders>().HasAttackOut(player))
        {
            throw new Refusal(Say.NoShieldWhileAttacking);
        }

        Protect(Systems.CityOf(player) ?? throw new Refusal(Say.TargetGone), use.Amount);
        return true;
    }

    /// <summary>Raises the city's shield, or adds to the time that it has left.</summary>
    public void Protect(proto_map_info city, int seconds)
    {
        var left = Math.Max(0, Ends.GetValueOrDefault(city.id) - Clock.Now);
        var end = Ends[city.id] = Clock.Now + (int)Math.Min(MostSeconds, (long)left + seconds);
        World.Plan(end, new ShieldEnds(city.id));
        Show(city);
    }

    /// <summary>An attack on another commander costs the attacker's own shield.</summary>
    public void Drop(proto_map_info city)
    {
        if (Ends.Remove(city.id))
        {
            city.city_info!.shield_time = 0;
            Show(city);
        }
    }

    /// <summary>Clients are told the seconds that are left, so a record is brought up to date whenever it goes out.</summary>
    internal void UpdateTimeLeft(proto_map_info thing)
    {
        if (thing.city_info is { } city && Ends.TryGetValue(thing.id, out var end))
        {
            city.shield_time = Math.Max(0, end - Clock.Now);
        }
    }

    internal void OnTime(ShieldEnds timer)
    {
        if (Ends.GetValueOrDefault(timer.CityId) <= Clock.Now && Ends.Remove(timer.CityId) && Systems.FindCity(timer.CityId) is { } city)
        {
            city.city_info!.shield_time = 0;
            Show(city);
        }
    }

    /// <summary>Enemies who are on their way are a danger only to a city without a shield.</summary>
    private void Show(proto_map_info city)
    {
        Systems.Put(city);
        if (World.Find(city.user_id) is { } owner)
        {
            World.Module<Missions>().TellOwner(owner);
        }
    }
}

[Saved("shields")]
internal sealed class ShieldState
{
    /// <summary>By id of the city.</summary>
    public Dictionary<long, int> Ends { get; set; } = [];
}

[Saved("shield-ends")]
internal sealed record ShieldEnds(long CityId);
