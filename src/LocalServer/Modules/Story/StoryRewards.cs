using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What the story pays. It grows with the level of the observatory that a battle takes.</summary>
internal static class StoryRewards
{
    private const int YardCrate = 62, CaptainsCrate = 63, BlueprintCrate = 65;

    /// <summary>By the level's place in its chapter: a field manual, gun parts, drive parts, armour plates, a skill chip.</summary>
    private static readonly Drop[] Finds =
        [new(GoodsSort.Item, 22, 1), new(GoodsSort.Material, 101, 2), new(GoodsSort.Material, 103, 1), new(GoodsSort.Material, 102, 2),
        new(GoodsSort.Material, 121, 1)];

    /// <summary>Every second chapter of the normal story ends with a ship.</summary>
    private static readonly int[] Ships = [2011, 3021, 4021, 5031, 3071];

    public static Drop[] OfLevel(StoryLevel level)
    {
        var (size, find) = (level.BuildingLevel * (level.BuildingLevel + 9), Finds[level.Row.Position - 1]);
        return [new(GoodsSort.Metal, 0, 40 * size), new(GoodsSort.GameMoney, 0, 60 * size),
            find with { Num = find.Num * (1 + (level.BuildingLevel / 6)) }];
    }

    public static List<proto_goods_info> OfChapter(int chapter, bool isElite) =>
    [
        isElite ? Goals.GoodsOf(GoodsSort.Item, BlueprintCrate, 1)
        : chapter % 2 == 0 ? Goals.ShipOf(Ships[(chapter / 2) - 1])
        : Goals.GoodsOf(GoodsSort.Item, YardCrate, (chapter + 1) / 2),
        Goals.GoodsOf(GoodsSort.Item, CaptainsCrate, (chapter + 1) / 2), Goals.GoodsOf(GoodsSort.Money, 0, 20 * (chapter + 1)),
    ];
}
