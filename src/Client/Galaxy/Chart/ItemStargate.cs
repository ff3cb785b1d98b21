using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A route on a chart, in the colour of its stargate's holder, whose emblem stands about the middle.</summary>
public sealed class ItemStargate : Component
{
    private const double BlinkSeconds = 0.5;
    private const float GateRadius = 18;

    [Child("gateBox")] public readonly TouchArea gateBox = null!;
    [Child("lineImg")] private readonly RouteLine lineImg = null!;
    [Child("roadLine")] private readonly Sprite roadLine = null!;
    [Child("gateBox/leagueIconImg")] private readonly Sprite leagueIconImg = null!;
    [Child("gateBox/closedImg")] private readonly Node closedImg = null!;
    [Child("gateBox/battleStateImg")] private readonly Sprite battleStateImg = null!;

    private ItemStellar from = null!;
    private ItemStellar to = null!;
    private ChartView view;
    private bool isBlinking;

    /// <summary>How far along the line the stargate stands.</summary>
    private float share = 0.5f;

    /// <summary>The end at which a chosen route enters it, and whether that stops at the stargate.</summary>
    private (int Area, bool EndsAtGate)? road;

    public planet_line_config planetLineConfigVo { get; private set; } = null!;

    /// <summary>Null until the server has told of the stargate.</summary>
    public proto_planet_info? dataVo { get; private set; }

    /// <summary>Shows the emblem in any view: the stargate is a fleet's target.</summary>
    public bool IsTarget { get; set; }

    public void initData(planet_line_config row, ItemStellar fromCard, ItemStellar toCard)
    {
        planetLineConfigVo = row;
        from = fromCard;
        to = toCard;
        Node.Name = $"{row.FromAreaId}_{row.ToAreaId}";
    }

    public void initData(proto_planet_info gate)
    {
        dataVo = gate;
        Show(view);
    }

    public void Show(ChartView wanted)
    {
        view = wanted;
        if (dataVo is not { } gate)
        {
            return;
        }

        var isLeagues = view == ChartView.Leagues;
        lineImg.IsDashed = closedImg.Active = isLeagues ? gate.is_no_pass : IncClass.checkGateIsNoPass(gate);
        lineImg.Colour = isBlinking && !lineImg.IsDashed ? Colours.Amber : gate.HasLeague ? gate.HolderColour : Colours.LineStrong;
        gateBox.Node.Active = isLeagues || IsTarget || (view == ChartView.Plain && lineImg.IsDashed);
        (leagueIconImg.PictureName, leagueIconImg.Colour) = gate.HasLeague
            ? (gate.Emblem, ColorType.NoColor)
            : ("Icon:Orbit", Colours.Muted);
        battleStateImg.PictureName = !isLeagues ? ""
            : planetLineConfigVo.LeadsToSafety || gate is { HasLeague: true, guild_id_list: [] } ? ItemStellar.NoAttackIcon
            : gate.IsOpenToAttack && gate.IsGateInReach ? ItemStellar.CanAttackIcon
            : "";
    }

    /// <summary>Follows its two systems.</summary>
    public void Span()
    {
        var (start, end) = (from.Node.Position, to.Node.Position);
        var middle = Vector2.Lerp(start, end, share);
        lineImg.Span(start, end);
        gateBox.Node.Position = middle;
        roadLine.Node.Active = road is not null;
        if (road is var (area, endsAtGate))
        {
            roadLine.Span(area == from.Id ? start : end, endsAtGate ? middle : area == from.Id ? end : start);
        }
    }

    /// <summary>
    /// Moves the stargate as little as takes it out from under the systems' names. Once is enough: zooming only makes room.
    /// </summary>
    public void KeepClearOf(List<ItemStellar> cards)
    {
        float RoomAt(float along) => cards.Min(card => card.DistanceTo(Vector2.Lerp(from.Node.Position, to.Node.Position, along)));
        share = Enumerable.Range(25, 51).Select(percent => percent / 100f)
            .MaxBy(along => (MathF.Min(GateRadius, RoomAt(along)), -MathF.Abs(along - 0.5f)));
        Span();
    }

    /// <param name="fromArea">Null takes the chosen route off it.</param>
    public void ShowRoad(int? fromArea, bool endsAtGate = false)
    {
        road = fromArea is { } area ? (area, endsAtGate) : null;
        Span();
    }

    /// <summary>Says that the route may go on this way.</summary>
    public void Blink(bool isOn)
    {
        lineImg.Node.StopTweens();
        isBlinking = isOn;
        lineImg.Node.Alpha = 1;
        if (isOn)
        {
            lineImg.Node.FadeTo(0.3f, BlinkSeconds).PingPong();
        }

        Show(view);
    }
}
