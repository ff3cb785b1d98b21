using System.Numerics;

namespace Voidrim.Engine;

/// <summary>
/// Clicks that follow each other quickly at one place, such as a double click. The player decided on all of them by what the first has
/// hit, so the others count only there, and not on what has come under the pointer since: a dialog's button, or the next row of a list.
/// </summary>
public sealed partial class Input
{
    /// <summary>So long a player needs to see that something else lies there now.</summary>
    public const double SecondsToSee = 0.4;

    /// <summary>So long a player needs to see what he did not expect.</summary>
    private const double SecondsToNotice = 1;

    /// <summary>What changes so soon after a click is its answer, which the player awaits since then.</summary>
    private const double SecondsToAnswer = 0.2;

    /// <summary>What has lately come to show something else, and when.</summary>
    private readonly List<(Node Node, double Time)> renewed = [];

    private TouchArea? clicked;
    private Vector2 clickedPlace;
    private Key clickedBy;
    private double clickedTime = double.NegativeInfinity;
    private string? clickedKind;
    private string clickedName = "";
    private bool isPaused;

    /// <summary>
    /// Names what may be done in one quick series whatever it hits, such as closing one window after the other. Null for all else.
    /// </summary>
    public Func<TouchArea, string?>? KindOf { get; set; }

    public double SecondsSinceClick => stage.Clock.Now - clickedTime;

    /// <summary>What a press or a quick series of clicks holds on to.</summary>
    public IEnumerable<TouchArea> Held => pointers.Select(pointer => pointer.Area).Append(clicked).OfType<TouchArea>().Distinct();

    /// <summary>What was clicked stands for something else now: further clicks of the series miss it.</summary>
    public void EndSeries() => clicked = null;

    /// <summary>
    /// What was clicked has another price now, or has made way for the next of its kind: that takes further clicks as soon as the player
    /// can have seen it.
    /// </summary>
    public void PauseSeries() => isPaused = true;

    /// <summary>
    /// A node shows something else now, or stands where another thing stood. What was meant for that misses: a press that is held there or
    /// comes at once, and further clicks of a series.
    /// </summary>
    /// <param name="since">When it changed, if not just now.</param>
    public void Renew(Node node, double? since = null)
    {
        pointers.Where(pointer => !pointer.HasMoved && IsWithin(pointer.Area, node)).ToList().ForEach(pointer => PointerLost(pointer.Id));
        if (IsWithin(clicked, node))
        {
            EndSeries();
        }

        renewed.RemoveAll(entry => !IsNew(entry.Time));
        var time = since ?? stage.Clock.Now;
        renewed.Add((node, time - clickedTime is >= 0 and < SecondsToAnswer ? clickedTime : time));
    }

    /// <summary>The same for a button that decides or costs something, and comes where nobody expects it: it takes longer to see.</summary>
    public void RenewUnexpected(Node node) => Renew(node, stage.Clock.Now + SecondsToNotice - SecondsToSee);

    /// <summary>Whether a press can only have been aimed at what lay there before. Harmless ones count all the same.</summary>
    public bool HasJustCome(TouchArea area) => KindOf?.Invoke(MeantBy(area)) is null
        && renewed.Exists(entry => IsNew(entry.Time) && IsWithin(area, entry.Node));

    /// <summary>Whether a change is so recent that nobody can have reacted to it.</summary>
    public bool IsNew(double time) => stage.Clock.Now - time < SecondsToSee;

    private static TouchArea MeantBy(TouchArea area) => area.StandsFor ?? area;

    private static bool IsWithin(TouchArea? area, Node node)
    {
        var place = area?.Node;
        while (place is not null && place != node)
        {
            place = place.Parent;
        }

        return place is not null;
    }

    private void BeginSeries(TouchArea area, Vector2 place, Key key)
    {
        clicked = MeantBy(area);
        clickedPlace = place;
        clickedBy = key;
        clickedTime = stage.Clock.Now;
        clickedKind = KindOf?.Invoke(clicked);
        clickedName = clicked.Node.Name;
    }

    /// <summary>Whether a press was aimed at what lay there before, or belongs to a series that has hit something else.</summary>
    private bool IsUnseen(TouchArea area, Vector2 place, Key key)
    {
        // A press that misses the new thing still belongs to its series.
        var isUnseen = FollowsTooSoon(area, place, key) | HasJustCome(area);
        isPaused &= isUnseen;
        return isUnseen;
    }

    private bool FollowsTooSoon(TouchArea area, Vector2 place, Key key)
    {
        if (stage.Clock.Now - clickedTime >= SecondsToSee || key != clickedBy || Vector2.Distance(place, clickedPlace) > DragThreshold)
        {
            return false;
        }

        var meant = MeantBy(area);
        if (isPaused && meant.Node.Name == clickedName)
        {
            return true;
        }

        // Who goes on clicking has still not looked.
        clickedTime = stage.Clock.Now;
        return meant != clicked && (clickedKind is null || clickedKind != KindOf!(meant));
    }
}
