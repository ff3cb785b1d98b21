namespace Voidrim.LocalServer;

/// <summary>
/// When a module gets its turn, whenever all are called: at the start of a world, for a player who enters, for the playground's commander.
/// Within one turn they go by name.
/// </summary>
public enum ModuleOrder
{
    /// <summary>A newcomer gets his name and his city.</summary>
    Newcomers,

    /// <summary>Deeds are counted, for those who read the counts.</summary>
    Counts,

    /// <summary>Buildings have their levels.</summary>
    City,

    /// <summary>Captains, ships and fleets are there.</summary>
    Ships,

    /// <summary>Where nothing else is said: battles are resumed, the playground's commander gets a league.</summary>
    Usual,

    /// <summary>Those whose battles have just been resumed.</summary>
    AfterBattles,

    /// <summary>Those who need ships, battles and leagues.</summary>
    AfterLeagues,

    /// <summary>Leagues have their planets, their gates and their gifts.</summary>
    Holdings,

    /// <summary>The playground's commander has become the lord of a planet.</summary>
    AfterHoldings,

    /// <summary>What goes on in leagues and in the arena.</summary>
    LeagueLife,

    /// <summary>Those who tell of all that the others have given.</summary>
    News,

    /// <summary>Those who rank worlds and people by all of it.</summary>
    Rankings,

    /// <summary>Whatever nobody has claimed by now is set free.</summary>
    Last,
}
