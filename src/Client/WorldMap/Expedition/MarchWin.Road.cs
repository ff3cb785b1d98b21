using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The towns, and the road that leads from each to its box and on to the next.</summary>
public sealed partial class MarchWin
{
    private const int Towns = 12;

    [Child("cutBox/townPanel")] private readonly ScrollView townPanel = null!;
    [Child("cutBox/townPanel/townBox{1..12}")] private readonly ItemMarchList[] towns = null!;
    [Child("cutBox/townPanel/lineBox")] private readonly Node lineBox = null!;
    [Child("cutBox/townPanel/lineBox/road{1..23}")] private readonly Sprite[] roads = null!;
    [Child("cutBox/townPanel/lineBox/line{1..23}")] private readonly Sprite[] lines = null!;

    private void LayRoad()
    {
        // The road goes on behind the planets, of which those with rings are small.
        const float PlanetRadius = 30, BoxRadius = 34;
        Vector2[] stops = [.. towns.SelectMany(town => new[] { town.Node.Position, town.BoxPlace })
            .Select(stop => stop - lineBox.Position)];
        for (var leg = 0; leg < lines.Length; leg++)
        {
            var way = Vector2.Normalize(stops[leg + 1] - stops[leg]);
            var (behind, ahead) = leg % 2 == 0 ? (PlanetRadius, BoxRadius) : (BoxRadius, PlanetRadius);
            var (from, to) = (stops[leg] + (way * behind), stops[leg + 1] - (way * ahead));
            roads[leg].Span(from, to);
            lines[leg].Span(from, to);
        }
    }

    /// <summary>Towns that the list leaves out stay as they were.</summary>
    private void ShowTowns(List<proto_expedition_info> records)
    {
        foreach (var record in records.Where(record => record.position is >= 1 and <= Towns))
        {
            towns[record.position - 1].dataVo = record;
        }

        foreach (var (index, town) in towns.Index().Where(town => town.Item.position > 0))
        {
            town.isAllow = index == 0 || towns[index - 1].IsDone;
            town.initData(battleId > 0);
        }

        // The town whose turn it is stands near the middle, with the way that was come behind it.
        var current = Array.FindIndex(towns, town => !town.IsDone) is >= 0 and var first ? first : Towns - 1;
        townPanel.Show(towns[Math.Min(Towns - 1, current + 2)].Node);
        townPanel.Show(towns[Math.Max(0, current - 1)].Node);
        if (current == 0)
        {
            townPanel.Reset();
        }
        else if (current >= Towns - 2)
        {
            townPanel.ShowEnd();
        }
    }

    /// <summary>The road is lit as far as the player has come; its last leg lights up before his eyes.</summary>
    private void ShowLines()
    {
        const double Seconds = 0.8;
        foreach (var (leg, line) in lines.Index())
        {
            line.Node.StopTweens();
            line.Node.Active = leg % 2 == 0 ? towns[leg / 2].isPass : towns[leg / 2].IsDone;
            line.Fill = 1;
        }

        if (!towns[^1].IsDone && lines.LastOrDefault(line => line.Node.Active) is { } last)
        {
            last.Fill = 0;
            last.Node.Tween(Change.Fill, Seconds, Ease.QuadOut, share => last.Fill = share);
        }
    }
}
