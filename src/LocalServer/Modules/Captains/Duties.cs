namespace Voidrim.LocalServer;

/// <summary>Tells the windows of captains and ships who leaves, comes home, is damaged or repaired while they are open.</summary>
public sealed class Duties : Module
{
    /// <summary>By player who has opened one since the login: what was said of each captain.</summary>
    private readonly Dictionary<long, Dictionary<long, Duty>> told = [];

    public override void Enter(Player player) => told.Remove(player.Id);

    /// <summary>The player has just got the list.</summary>
    internal void Follow(Player player) => told[player.Id] = StatesOf(player);

    internal void Update(Player player)
    {
        if (!told.TryGetValue(player.Id, out var before))
        {
            return;
        }

        var (hangar, now) = (player.Get<Hangar>(), StatesOf(player));
        told[player.Id] = now;
        var changed = hangar.Captains.FindAll(captain => before.GetValueOrDefault(captain.Id) != now[captain.Id]);
        if (changed.Count > 0)
        {
            Quarters.Show(player, changed);
            Strengthening.Show(player, changed.Select(hangar.ShipOf).OfType<Ship>());
        }
    }

    private static Dictionary<long, Duty> StatesOf(Player player)
    {
        var hangar = player.Get<Hangar>();
        return hangar.Captains.ToDictionary(captain => captain.Id, captain =>
            new Duty(hangar.StateOf(captain), hangar.ShipOf(captain)?.Damage ?? 0, hangar.ShipOf(captain)?.RepairEnds ?? 0));
    }

    /// <param name="State">A <c>HeroState</c>.</param>
    private readonly record struct Duty(sbyte State, float Damage, int RepairEnds);
}
