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
        foreach (var city in Systems.Things.Where(thing => thing is { Sort: MapItemSort.City, Until: > 0 }).ToList())
        {
            if (version == 1)
            {
                Protect(city, city.Until);
            }

            city.Until = 0;
        }
    }

    public override void OnArrive(Player player, Player before)
    {
        if (before.World.Module<StarSystems>().CityOf(before) is { } city
            && before.World.Module<Shields>().TimeLeft(city) is > 0 and var left)
        {
            Protect(Systems.CityOf(player)!, left);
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
    public void Protect(MapThing city, int seconds)
    {
        var end = Ends[city.Id] = Clock.Now + (int)Math.Min(MostSeconds, (long)TimeLeft(city) + seconds);
        World.Plan(end, new ShieldEnds(city.Id));
        Show(city);
    }

    /// <summary>An attack on another commander costs the attacker's own shield.</summary>
    public void Drop(MapThing city)
    {
        if (Ends.Remove(city.Id))
        {
            Show(city);
        }
    }

    /// <summary>The seconds that a city's shield still lasts.</summary>
    internal int TimeLeft(MapThing city) => Math.Max(0, Ends.GetValueOrDefault(city.Id) - Clock.Now);

    internal bool Protects(MapThing thing) => TimeLeft(thing) > 0;

    internal void OnTime(ShieldEnds timer)
    {
        if (Ends.GetValueOrDefault(timer.CityId) <= Clock.Now && Ends.Remove(timer.CityId) && Systems.FindCity(timer.CityId) is { } city)
        {
            Show(city);
        }
    }

    /// <summary>Enemies who are on their way are a danger only to a city without a shield.</summary>
    private void Show(MapThing city)
    {
        Systems.Put(city);
        if (World.Find(city.OwnerId) is { } owner)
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
