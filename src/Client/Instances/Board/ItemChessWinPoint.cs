using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A cell of the board: fog, an event, or nothing; and the marks of the start, a beacon and a fight.</summary>
public sealed class ItemChessWinPoint : Component
{
    private const int GridWidth = 167, FogShapes = 7;
    private const double FadeSeconds = 0.5;

    [Child("tileBt")] public readonly Button tileBt = null!;
    [Child("pointNumLab")] private readonly Label pointNumLab = null!;
    [Child("fogImg")] private readonly Sprite fogImg = null!;
    [Child("startItem")] private readonly Node startItem = null!;
    [Child("eventItem")] private readonly Node eventItem = null!;
    [Child("eventItem/eventImg")] private readonly Sprite eventImg = null!;
    [Child("eventItem/rankImg")] private readonly Node rankImg = null!;
    [Child("eventItem/scoreLab")] private readonly Label scoreLab = null!;
    [Child("beaconItem")] private readonly Node beaconItem = null!;
    [Child("battleItem")] private readonly Node battleItem = null!;

    public proto_mystery_info dataVo { get; private set; } = new();

    public fb_mystery_rule_config ruleConfigVo => fb_mystery_rule_config.GetObj(dataVo.rule_id);

    /// <summary>It carries one of the player's beacons.</summary>
    public bool _isQuickMove => beaconItem.Active;

    public static Vector2 PlaceOf(int position) => GridWidth * new Vector2(BoardGrid.ColumnOf(position), BoardGrid.RowOf(position));

    public void initData(proto_mystery_info cell, bool isInitPoint)
    {
        var before = dataVo.state;
        dataVo = cell;
        Node.Position = PlaceOf(cell.position);
        pointNumLab.Text = $"{cell.position + 1}";
        startItem.Active = isInitPoint && cell.state == CellState.Cleared;
        var hasEvent = cell.state == CellState.Event;
        (tileBt.PictureName, tileBt.Tip) = hasEvent ? ($"BoardTile_{ruleConfigVo.Type}", ruleConfigVo.Name) : ("BoardTile_0", "");
        scoreLab.Node.Active = hasEvent;
        if (hasEvent)
        {
            eventImg.PictureName = ruleConfigVo.Pic;
            scoreLab.Text = Figures.Signed(cell.score);
            rankImg.Active = ruleConfigVo.Type is BoardEventType.Elite or BoardEventType.Boss;
        }

        if (cell.state == before)
        {
            return;
        }

        fogImg.PictureName = $"BoardFog_{Math.Abs(cell.position % FogShapes)}";
        Fade(eventItem, hasEvent);
        Fade(fogImg.Node, cell.state == CellState.Fog);
        if (cell.state == CellState.Fog)
        {
            fogImg.Node.StopTweens();
            fogImg.Node.Alpha = 1;
        }
    }

    public void ShowMarks(bool hasBeacon, bool hasFight)
    {
        beaconItem.Active = hasBeacon;
        battleItem.Active = hasFight;
    }

    private static void Fade(Node node, bool isShown)
    {
        node.StopTweens();
        if (isShown)
        {
            node.Active = true;
            node.Alpha = 0;
            node.FadeTo(1, FadeSeconds);
        }
        else if (node.Active)
        {
            node.FadeTo(0, FadeSeconds).Then(() => node.Active = false);
        }
    }
}
