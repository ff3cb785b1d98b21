using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A cell of the board: fog, an event, or nothing; and the marks of the start, a beacon and a fight.</summary>
public sealed class ItemChessWinPoint : Component
{
    private const int GridWidth = 167;

    /// <summary>Ground and fog go on from cell to cell, and begin again after so many.</summary>
    private const int GroundPeriod = 4;

    /// <summary>The look of an event that is over.</summary>
    private const int Spent = 7;

    private const double FadeSeconds = 0.5;

    /// <summary>Ships leave more of their picture empty than things do.</summary>
    private const float FleetSize = 132, ThingSize = 112;

    [Child("tileBt")] public readonly Button tileBt = null!;
    [Child("pointNumLab")] private readonly Label pointNumLab = null!;
    [Child("rimImg")] private readonly Node rimImg = null!;
    [Child("deckImg")] private readonly Sprite deckImg = null!;
    [Child("hoverImg")] private readonly Node hoverImg = null!;
    [Child("fogImg")] private readonly Sprite fogImg = null!;
    [Child("startItem")] private readonly Node startItem = null!;
    [Child("eventItem")] private readonly Node eventItem = null!;
    [Child("eventItem/eventImg")] private readonly Sprite eventImg = null!;
    [Child("eventItem/rankImg")] private readonly Sprite rankImg = null!;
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
        var isSpent = cell is { state: CellState.Cleared, rule_id: > 0 };
        (tileBt.PictureName, tileBt.Tip) =
            hasEvent ? ($"BoardTile_{ruleConfigVo.Type}", ruleConfigVo.Name) : ($"BoardTile_{(isSpent ? Spent : 0)}", "");

        // An event has a face that lights up by itself.
        hoverImg.Active &= cell.state == CellState.Cleared;
        tileBt.Node.Get<TouchArea>()!.Hover = cell.state == CellState.Cleared ? isOver => hoverImg.Active = isOver : null;
        scoreLab.Node.Active = hasEvent;
        if (hasEvent)
        {
            eventImg.PictureName = ruleConfigVo.Pic;
            eventImg.Size = new(ruleConfigVo.IsBattle ? FleetSize : ThingSize);
            scoreLab.Text = Figures.Signed(cell.score);
            rankImg.Node.Active = ruleConfigVo.Type is BoardEventType.Elite or BoardEventType.Boss;
            (rankImg.PictureName, rankImg.Colour) =
                ruleConfigVo.Type == BoardEventType.Boss ? ("Icon:Crown", Colours.Amber) : ("Icon:Skull", Colours.Danger);
        }

        var ground = $"{BoardGrid.ColumnOf(cell.position) % GroundPeriod}_{BoardGrid.RowOf(cell.position) % GroundPeriod}";
        deckImg.PictureName = $"BoardDeck_{ground}";
        fogImg.PictureName = $"BoardFog_{ground}";
        if (cell.state == before)
        {
            return;
        }

        Fade(eventItem, hasEvent);
        Fade(fogImg.Node, cell.state == CellState.Fog);
        if (cell.state == CellState.Fog)
        {
            fogImg.Node.StopTweens();
            fogImg.Node.Alpha = 1;
        }
    }

    /// <param name="isShown">Whether the board shows a cell at a position. Between two cells there is no edge to see.</param>
    public void ShowRim(Func<int, bool> isShown)
    {
        var position = dataVo.position;
        rimImg.Active = !Array.TrueForAll([1, -1, BoardGrid.Width, -BoardGrid.Width],
            step => BoardGrid.AreAdjacent(position, position + step) && isShown(position + step));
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
