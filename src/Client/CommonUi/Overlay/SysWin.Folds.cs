using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// What the overlay keeps folded, so that the world stays in sight: the offers behind one sign, the rarer functions behind the arrow,
/// and in the city what is of use on the map. A fold bears a red point while something behind it does.
/// </summary>
public sealed partial class SysWin
{
    private const float TrayGap = 10;
    private const float SignSize = 48;

    [Child("AnchorTopLeft/offersBt")] private readonly Button offersBt = null!;
    [Child("AnchorTopLeft/offersBt/redPoint")] private readonly Node offersPoint = null!;
    [Child("AnchorBottomRight/arrowLeftBt/redPoint")] private readonly Node morePoint = null!;
    [Child("AnchorBottomLeft/leftFunctionList/nearMapBt")] private readonly Node nearMapBt = null!;
    [Child("AnchorBottomLeft/leftFunctionList/collectBt")] private readonly Node collectBt = null!;
    [Child("AnchorBottomLeft/leftFunctionList/policyBt")] private readonly Node policyBt = null!;
    [Child("AnchorTopRight/worldMapBt")] private readonly Node worldMapBt = null!;
    [Child("AnchorTopLeft/playerBox")] private readonly Node playerBox = null!;
    [Child("AnchorTopRight/metalNumBox")] private readonly Node metalNumBox = null!;

    private Node[] sides = [];
    private float arrowX;

    /// <summary>Signs that only the map shows at once, and the one that only the city does.</summary>
    private IEnumerable<Node> SceneSigns => [nearMapBt, collectBt, gatherBt, fortressBt, worldMapBt, policyBt];

    /// <summary>What the two bands of plates leave free of the screen; y down, around the middle.</summary>
    public SKRect Free => new(-Stage.Size.X / 2, playerBox.BoxOnScreen().Bottom, Stage.Size.X / 2, arrowLeftBt.Node.BoxOnScreen().Top);

    /// <summary>
    /// Adds what is taken while nothing is unfolded: the upper edge, and each plate with the room between it and its edge.
    /// </summary>
    public void AddCovered(List<SKRect> taken)
    {
        var edge = Stage.Size / 2;
        taken.Add(new(-edge.X, -edge.Y, edge.X, metalNumBox.BoxOnScreen().Bottom));
        foreach (var side in sides)
        {
            for (var i = 0; i < side.Children.Count; i++)
            {
                var plate = side.Children[i];
                if (plate.IsShown && plate != payActiveList.Node && plate != functionList.Node && plate != leagueBuffList.Node)
                {
                    var box = plate.BoxOnScreen();
                    taken.Add(box.MidY < 0 ? box with { Top = -edge.Y } : box with { Bottom = edge.Y });
                }
            }
        }
    }

    /// <summary>Shows the offers, or folds them away.</summary>
    public void showOffers(bool isShown) => payActiveList.Node.Active = isShown;

    /// <summary>Unfolds what a control of the overlay lies behind; false if it is in sight.</summary>
    public bool Reveal(Node control)
    {
        if (control.Parent == payActiveList.Node && !payActiveList.Node.Active)
        {
            showOffers(true);
            return true;
        }

        if (functionList.IsFolded(control) || (!functionList.IsOpen && !control.Active && SceneSigns.Contains(control)))
        {
            SlideFunctions(isOpen: true, isAtOnce: false);
            return true;
        }

        return false;
    }

    private void BindFolds()
    {
        sides = [playerBox.Parent!, worldMapBt.Parent!, arrowLeftBt.Node.Parent!, leftFunctionList.Node.Parent!, battleListBt.Parent!];
        arrowX = arrowLeftBt.Node.X;
        offersBt.Click = _ => showOffers(!payActiveList.Node.Active);
        showOffers(false);
        mainTaskBt.Active = false;
    }

    /// <summary>The player has come to another view, or has folded or unfolded the functions.</summary>
    private void ChangeFolds()
    {
        foreach (var sign in SceneSigns)
        {
            sign.Active = true;
        }

        // It hides again what is not open yet, and comes back to ShowFolds.
        IncClass.getUnlockFunList();
    }

    private void ShowFolds()
    {
        if (!functionList.IsOpen)
        {
            foreach (var sign in SceneSigns)
            {
                sign.Active &= isOnMap != (sign == policyBt);
            }
        }

        buildFreeBt.Node.Active = !isOnMap;
        leftFunctionList.Relay();
        var x = leftFunctionList.Node.X + (leftFunctionList.Node.Children.Count(sign => sign.Active) * SignSize) + TrayGap;
        foreach (var sign in (ReadOnlySpan<Node>)[battleListBt, gatherBt, fortressBt])
        {
            sign.X = x + (SignSize / 2);
            x += sign.Active ? SignSize : 0;
        }

        arrowLeftBt.Node.X = arrowRightBt.Node.X = arrowX - functionList.RowWidth;
        arrowLeftBt.Node.Active = !functionList.IsOpen && functionList.HasMore;
        arrowRightBt.Node.Active = functionList.IsOpen;
    }

    private void ShowFoldedNews()
    {
        offersPoint.Active = !payActiveList.Node.Active && HasNews(payActiveList.Node);
        morePoint.Active = functionList.HasNewsFolded;
    }

    private static bool HasNews(Node list)
    {
        for (var i = 0; i < list.Children.Count; i++)
        {
            if (list.Children[i] is { Active: true } sign && sign.Find("redPoint") is { Active: true })
            {
                return true;
            }
        }

        return false;
    }
}
