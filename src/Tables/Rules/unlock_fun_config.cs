namespace Voidrim.Tables;

public sealed partial class unlock_fun_config
{
    private const int Darkened = 2;
    private const int ByCivilization = 2;
    private const int Silent = 3;

    private static readonly RowIndex<int, unlock_fun_config> ByFeature = new(() => GetList(), row => row.FunId);

    public static unlock_fun_config? OfFeature(int feature) => ByFeature.First(feature);

    /// <summary>What a player who tries the closed feature is told to reach first; nothing when there is nothing to say.</summary>
    /// <param name="showType">2 asks for the civilization level, 3 for silence.</param>
    public string? Requirement(int showType) => showType switch
    {
        Silent => null,
        _ when AsksForCivilization(showType) =>
            NumberLists.ReadEntry(CivilizationLvArr) is { Length: > 0 } levels
                ? language_config.Text(Say.OpensInCivilization, user_up_civilization_config.NameOf(levels.Min()))
                : null,
        _ => ShowType == Darkened ? BuildingNeeded : null,
    };

    /// <summary>The building and the level that open the feature, in words; nothing if it waits for none.</summary>
    public string? BuildingNeeded =>
        BuildId > 0 && BuildLv > 0 ? language_config.Text(Say.NeedsBuildingLevel, build_config.GetObj(BuildId).Name, BuildLv) : null;

    /// <summary>Whether the hint is about the civilization; else it is about a building, which the city can show.</summary>
    /// <remarks>Everybody starts in the first age, so a feature of that age waits for its building.</remarks>
    public bool AsksForCivilization(int showType) =>
        CivilizationShowType == ByCivilization || (showType == ByCivilization && !NumberLists.ReadEntry(CivilizationLvArr).Contains(0));
}
