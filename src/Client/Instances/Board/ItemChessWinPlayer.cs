/*
 * Shows one seat's player on the board: ship, portrait, waiting time and, for the player's own
 * token, arrows to the cells next to it. The board calls initData with new data and then Stand,
 * once it knows how many tokens share the cell. The clock's node doubles as the waiting state:
 * IsWaiting reads whether it is active, and the arrows' strength and the ship's faintness follow
 * from that.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A player's token on the board.</summary>
public sealed class ItemChessWinPlayer : Component
{
    private const double StepSeconds = 0.3;
    private const float PortraitPlace = 50, RowHeight = 49, DownAlpha = 0.35f, MatesRim = 0.3f, WaitingSteps = 0.4f;

    [Child("lookBt")] public readonly Button lookBt = null!;
    [Child("lookBt/headImg")] private readonly Sprite headImg = null!;
    [Child("lookBt/rimImg")] private readonly Node rimImg = null!;
    [Child("lookBt/myImg")] private readonly Node myImg = null!;
    [Child("lookBt/battleImg")] private readonly Node battleImg = null!;
    [Child("lookBt/timeLab")] private readonly Countdown timeLab = null!;
    [Child("shipImg")] private readonly Node shipImg = null!;
    [Child("nowPointImg")] private readonly Node nowPointImg = null!;
    [Child("rightArrowImg")] private readonly Node rightArrowImg = null!;
    [Child("downArrowImg")] private readonly Node downArrowImg = null!;
    [Child("leftArrowImg")] private readonly Node leftArrowImg = null!;
    [Child("upArrowImg")] private readonly Node upArrowImg = null!;

    /// <summary>Null while nobody has this seat.</summary>
    public proto_mystery_user_info? dataVo { get; private set; }

    /// <summary>
    /// An empty seat asks for the row with id 0.
    /// </summary>
    public fb_mystery_prof_config skillConfigVo => fb_mystery_prof_config.GetObj(dataVo?.prof_id ?? 0);

    /// <summary>The player waits for the next step, or for the fleet's revival.</summary>
    public bool IsWaiting => timeLab.Node.Active;

    public int SecondsLeft => timeLab.Left;

    public bool AwaitsRevival => IsWaiting && dataVo?.team_state == 1;

    /// <param name="isShown">Whether the board shows a cell at a position.</param>
    public void initData(proto_mystery_user_info player, Func<int, bool> isShown)
    {
        var (place, isOwn) = (ItemChessWinPoint.PlaceOf(player.position), player.user_id == Common.userId);
        // Needs the old dataVo, so it runs before the new one is stored. A token's first data puts
        // it in place at once, a new position makes it glide, and an unchanged one starts no new
        // move.
        if (dataVo is null)
        {
            Node.Position = place;
        }
        else if (dataVo.position != player.position)
        {
            Node.MoveTo(place, StepSeconds, Ease.QuadOut);
        }

        dataVo = player;
        Node.Active = true;
        headImg.PictureName = player.head_pic;
        // Being shown isn't enough: the last cell of a row plus 1 is the first cell of the next
        // row, which exists but isn't a neighbour.
        bool Leads(int step) => isOwn && isShown(player.position + step) && BoardGrid.AreAdjacent(player.position, player.position + step);
        rightArrowImg.Active = Leads(1);
        leftArrowImg.Active = Leads(-1);
        upArrowImg.Active = Leads(BoardGrid.Width);
        downArrowImg.Active = Leads(-BoardGrid.Width);
        nowPointImg.Active = isOwn;
        myImg.Active = isOwn;
        rimImg.Alpha = isOwn ? 1 : MatesRim;
        battleImg.Active = player.battle_id > 0;
        lookBt.Tip = IncClass.getUserName(player.short_user_name);
        // Set before ShowSteps and AwaitsRevival, which both read IsWaiting and so this node.
        timeLab.Node.Active = player.last_time > 0;
        timeLab.For(player.last_time);
        ShowSteps();
        shipImg.Alpha = AwaitsRevival ? DownAlpha : 1;
    }

    /// <summary>Those who share a cell stand in rows, each ship beside its commander.</summary>
    /// <param name="row">From the top.</param>
    public void Stand(int row, int rows)
    {
        var isAlone = rows < 2;
        // Rows are centred on the cell, 49 apart: three stand at 49, 0 and -49, two at 24.5 and
        // -24.5. A lone portrait is raised by 50 instead.
        var height = isAlone ? PortraitPlace : RowHeight * (((rows - 1) / 2f) - row);
        lookBt.Node.Position = new(-PortraitPlace, height);
        (shipImg.Position, shipImg.Scale) = isAlone ? (new Vector2(4, -10), Vector2.One) : (new(24, height), new(rows == 2 ? 0.8f : 0.62f));
    }

    protected override void OnCreate()
    {
        timeLab.Write = IncClass.secondToTime2;
        timeLab.Ended = () =>
        {
            // Ends IsWaiting, so it has to come before ShowSteps, which would otherwise leave the
            // arrows faint.
            timeLab.Node.Active = false;
            ShowSteps();
        };
    }

    /// <summary>The cells around it are faint while it can't go there yet.</summary>
    private void ShowSteps() =>
        Array.ForEach([rightArrowImg, downArrowImg, leftArrowImg, upArrowImg], step => step.Alpha = IsWaiting ? WaitingSteps : 1);
}
