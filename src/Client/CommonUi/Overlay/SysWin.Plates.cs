using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Where the plates lie: the signs close up over the gaps of hidden ones, and the world gets what is left of the screen.</summary>
public sealed partial class SysWin
{
    private const float TrayGap = 8;

    [Child("AnchorTopRight/activeOpenBt")] private readonly Node activeOpenBt = null!;
    [Child("AnchorTopRight/worldMapBt")] private readonly Node worldMapBt = null!;
    [Child("AnchorTopLeft/playerBox")] private readonly Node playerBox = null!;
    [Child("AnchorTopRight/metalNumBox")] private readonly Node metalNumBox = null!;

    private Node[] sides = [];

    /// <summary>Signs that come and go. They have the end of their row, and their places there, so that they push no other aside.</summary>
    private Node[] guests = [];

    /// <summary>What the two bands of plates leave free of the screen; y down, around the middle.</summary>
    public SKRect Free => new(
        -Stage.Size.X / 2, payActiveList.Node.BoxOnScreen().Bottom, Stage.Size.X / 2, arrowLeftBt.Node.BoxOnScreen().Top);

    /// <summary>
    /// Adds what is taken: the upper edge, the functions unless they are slid away, and each plate with the room between it and its edge.
    /// </summary>
    public void AddCovered(List<SKRect> taken)
    {
        var edge = Stage.Size / 2;
        taken.Add(new(-edge.X, -edge.Y, edge.X, metalNumBox.BoxOnScreen().Bottom));
        functionList.AddCovered(taken);
        foreach (var sign in guests)
        {
            if (sign.Active)
            {
                taken.Add(sign.BoxOnScreen() with { Bottom = edge.Y });
            }
        }

        foreach (var side in sides)
        {
            for (var i = 0; i < side.Children.Count; i++)
            {
                var plate = side.Children[i];
                if (plate.IsShown && plate != functionList.Node && plate != leagueBuffList.Node)
                {
                    var box = plate.BoxOnScreen();
                    taken.Add(box.MidY < 0 ? box with { Top = -edge.Y } : box with { Bottom = edge.Y });
                }
            }
        }
    }

    protected override void OnDestroy()
    {
        Stage.Resized -= CloseUpLater;
        base.OnDestroy();
    }

    private void BindPlates()
    {
        guests = [mainTaskBt, repairTipBt];
        sides = [playerBox.Parent!, worldMapBt.Parent!, arrowLeftBt.Node.Parent!, leftFunctionList.Node.Parent!, battleListBt.Parent!];
        Stage.Resized += CloseUpLater;
    }

    /// <summary>The layout must have found its new place.</summary>
    private void CloseUpLater() => Stage.PostLast(() =>
    {
        if (Alive)
        {
            CloseUp();
        }
    });

    private void CloseUp()
    {
        payActiveList.Relay();
        functionBoxList.Relay();
        var offers = payActiveList.Node.Children.Count(sign => sign.Active) * payActiveList.Cell.X;
        Put(activeOpenBt, payActiveList.Node.BoxOnScreen().Right - offers - TrayGap - WidthOf(activeOpenBt));

        if (Windows.IsOpen(WinName.BattleListWin) && !battleListBt.Active)
        {
            // Its own signs are away until another window opens over it, and the others keep their places.
            return;
        }

        leftFunctionList.Relay();
        var left = leftFunctionList.Node.BoxOnScreen().Left;
        var x = left + (leftFunctionList.Node.Children.Count(sign => sign.Active && !guests.Contains(sign)) * leftFunctionList.Cell.X);
        foreach (var tray in (ReadOnlySpan<Node[]>)[[battleListBt, gatherBt, fortressBt], [worldMapBt], guests])
        {
            x += x > left ? TrayGap : 0;
            foreach (var sign in tray)
            {
                Put(sign, x);
                x += sign.Active || tray == guests ? WidthOf(sign) : 0;
            }
        }
    }

    private static float WidthOf(Node sign) => sign.Get<Widget>()!.Width;

    private static void Put(Node sign, float left) => sign.WorldPosition = sign.WorldPosition with { X = left + (WidthOf(sign) / 2) };
}
