using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A small chart of the star systems of the first age, each a node "stellar_" + its number, placed as the table says.</summary>
public sealed class ItemChooseRoadWinClass0_All : Component
{
    /// <summary>From the galaxy's units to the chart's; it is stretched upwards, so that the names have room.</summary>
    private static readonly Vector2 Scale = new(0.335f, 0.46f);

    private static readonly string[] Suns = ["Yellow", "Blue", "Red", "White"];

    [Child("positionList")] public readonly Node positionList = null!;

    protected override void OnCreate()
    {
        foreach (var area in map_area_config.GetList().Where(area => area is { Civilization_Lv: 0, Area_Sort: not AreaSort.Exile }))
        {
            var stellar = Stage.Layouts.Create("ItemStellar", positionList)!;
            (stellar.Name, stellar.Position) = ($"stellar_{area.Id}", new Vector2(area.UI_X, area.UI_Y) * Scale);
            stellar.Find<Sprite>("starImg")!.PictureName = $"Sun_{Suns[area.Id % Suns.Length]}_1";
        }
    }
}
