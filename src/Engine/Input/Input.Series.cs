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

    private TouchArea? clicked;
    private Vector2 clickedPlace;
    private Key clickedBy;
    private double clickedTime = double.NegativeInfinity;
    private bool wasClosing;

    /// <summary>Tells what puts something away: one quick click after the other may do so, and each closes the next window.</summary>
    public Func<TouchArea, bool>? Closes { get; set; }

    /// <summary>What a press or a quick series of clicks holds on to.</summary>
    public IEnumerable<TouchArea> Held => pointers.Select(pointer => pointer.Area).Append(clicked).OfType<TouchArea>().Distinct();

    /// <summary>What was clicked stands for something else now: further clicks of the series miss it.</summary>
    public void EndSeries() => clicked = null;

    /// <summary>A node shows something else now: presses that are held there, and further clicks of a series, miss it.</summary>
    public void Renew(Node node)
    {
        bool IsThere(TouchArea? area)
        {
            var place = area?.Node;
            while (place is not null && place != node)
            {
                place = place.Parent;
            }

            return place is not null;
        }

        pointers.Where(pointer => !pointer.HasMoved && IsThere(pointer.Area)).ToList().ForEach(pointer => PointerLost(pointer.Id));
        if (IsThere(clicked))
        {
            EndSeries();
        }
    }

    private void BeginSeries(TouchArea area, Vector2 place, Key key)
    {
        clicked = area.StandsFor ?? area;
        clickedPlace = place;
        clickedBy = key;
        clickedTime = stage.Clock.Now;
        wasClosing = Closes?.Invoke(area) is true;
    }

    /// <summary>Whether a press belongs to a series that has hit something else.</summary>
    private bool IsUnseen(TouchArea area, Vector2 place, Key key)
    {
        if (stage.Clock.Now - clickedTime >= SecondsToSee || key != clickedBy || Vector2.Distance(place, clickedPlace) > DragThreshold)
        {
            return false;
        }

        // Who goes on clicking has still not looked.
        clickedTime = stage.Clock.Now;
        return (area.StandsFor ?? area) != clicked && !(wasClosing && Closes!(area));
    }
}
