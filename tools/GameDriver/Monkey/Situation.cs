namespace Voidrim.Driver;

/// <summary>Where a round of the monkey can begin: in a raid, in exile, without a league.</summary>
/// <param name="NewGame">Makes a game in a language.</param>
/// <param name="Arrange">Leads from its login to the situation.</param>
public sealed record Situation(string Name, Func<string, GameDriver> NewGame, Action<GameDriver> Arrange);
