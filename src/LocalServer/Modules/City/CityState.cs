namespace Voidrim.LocalServer;

/// <summary>What a player has built.</summary>
[Saved("city")]
internal sealed class CityState
{
    public List<BuildingState> Buildings { get; set; } = [];

    /// <summary>Pictures of the wreckage by its place.</summary>
    public Dictionary<int, string> Wreckage { get; set; } = [];

    /// <summary>The earliest time at which new wreckage appears.</summary>
    public int WreckageAt { get; set; }

    public BuildingState Of(short id)
    {
        if (Buildings.Find(building => building.Id == id) is not { } building)
        {
            Buildings.Add(building = new BuildingState { Id = id });
        }

        return building;
    }
}

/// <summary>What a battle at the city can damage.</summary>
internal abstract class Structure
{
    /// <summary>When it will be whole again.</summary>
    public int RepairEnds { get; set; }
}

/// <summary>A building, or a kind of tower with the places where it stands.</summary>
internal sealed class BuildingState : Structure
{
    /// <summary>The row of the building; the client knows it by this number too.</summary>
    public short Id { get; set; }

    public int Level { get; set; }

    /// <summary>The time from which its uncollected production counts.</summary>
    public int Since { get; set; }

    /// <summary>The upgrade under way, if any.</summary>
    public Work? Work { get; set; }

    /// <summary>In a socket: the piece of equipment that is plugged in; 0 for none.</summary>
    public int Module { get; set; }

    public List<TowerState> Towers { get; set; } = [];
}

internal sealed class TowerState : Structure
{
    public int Place { get; set; }

    public Work? Work { get; set; }
}

internal sealed class Work
{
    public long Id { get; set; }

    public int Ends { get; set; }

    public int Seconds { get; set; }

    public bool IsHelpAsked { get; set; }

    /// <summary>The members of the league who have helped.</summary>
    public List<long> Helpers { get; set; } = [];
}

/// <summary>Ids of works are unique in the world.</summary>
[Saved("work-ids")]
internal sealed class WorkIds
{
    public long Last { get; set; }
}

[Saved("work-ends")]
internal sealed record WorkEnds(long PlayerId, long WorkId);
