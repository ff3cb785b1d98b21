using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Who may call a rally, and who may join it.</summary>
public sealed partial class Rallies
{
    /// <summary>Refuses a player who has no place in a rally, or in the defence against it.</summary>
    internal void CheckPlace(Player player, Rally rally)
    {
        if (Leagues.Of(player)!.Id != rally.League)
        {
            World.Module<Garrisons>().CheckPlace(player, World.Module<Holdings>().Of(rally.TargetId), joinsDefence: true);
            return;
        }

        var members = MembersOf(rally);
        var takesMore = rally.TargetSort == MapItemSort.City && World.Calendar.Next(WarHours).IsOpen;
        if (!takesMore && members.Exists(member => member.Player == player))
        {
            throw new Refusal(Say.InRallyAlready);
        }

        if (members.Count >= rally.Size)
        {
            throw new Refusal(Say.RallyFull);
        }
    }

    /// <summary>Refuses a second rally of a league against one target.</summary>
    internal void CheckCall(League league, MapThing target)
    {
        if (Book.Open.Exists(other => other.League == league.Id && TargetOf(other) == target))
        {
            throw new Refusal(Say.RallyCalledAlready);
        }
    }

    /// <summary>Keeps out a commander whose fleet would make an attack stronger than it is meant to be.</summary>
    internal static void CheckPower(Player commander, double gathered, double most)
    {
        if (gathered + Fleets.PowerOf(commander, Raiders.FleetOf(commander)) > most)
        {
            throw new Refusal(Say.RallyFull);
        }
    }
}
