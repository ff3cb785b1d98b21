namespace Voidrim.Engine;

/// <summary>What the mouse pointer looks like.</summary>
public enum Cursor
{
    Arrow,
    Hand,
    Text,
}

/// <summary>How things answer the mouse before they are pressed.</summary>
public sealed partial class Input
{
    private const double TipDelay = 0.4;

    /// <summary>Things come and go under a mouse that stands still; so often it is looked at what lies there.</summary>
    private const double LookSeconds = 0.1;

    private TouchArea? hovered;
    private Tooltip? tooltip;
    private bool hasMouse;
    private bool isPointedAt;
    private double tipTime = double.MaxValue;
    private double nextLook;

    public Cursor Cursor => hovered switch
    {
        not { IsShown: true, Disabled: false } => Cursor.Arrow,
        _ when hovered.Node.Get<InputField>() is not null => Cursor.Text,
        _ => hovered.Invites ? Cursor.Hand : Cursor.Arrow,
    };

    /// <summary>
    /// Only what the mouse has moved on is named. What merely appears under it, such as a battle's button after the click that began
    /// the battle, would keep its name over the game.
    /// </summary>
    private void PointAt(TouchArea? area)
    {
        // A player who reads one name after the other waits only for the first.
        var delay = tooltip is { IsShown: true } ? 0 : TipDelay;
        HoverOver(area);
        if (!isPointedAt)
        {
            isPointedAt = true;
            tipTime = stage.Clock.Now + delay;
        }
    }

    private void HoverOver(TouchArea? area)
    {
        if (hovered == area)
        {
            return;
        }

        if (hovered is { Alive: true } before)
        {
            Touch(before, before.IsPressed, false);
            Tell(before, () => before.Hover?.Invoke(false));
        }

        HideTip();
        hovered = area;
        isPointedAt = false;
        if (area is not null)
        {
            Touch(area, area.IsPressed, true);
            Tell(area, () => area.Hover?.Invoke(true));
        }
    }

    private void KeepHover()
    {
        var now = stage.Clock.Now;
        if (hasMouse && pointers.Count == 0 && now >= nextLook)
        {
            nextLook = now + LookSeconds;
            HoverOver(Hit(Position));
        }

        if (now >= tipTime && hovered is { IsShown: true, Tip.Length: > 0 })
        {
            tipTime = double.MaxValue;
            tooltip = tooltip is { Alive: true } ? tooltip : new Node("Tooltip", stage.Root).Add<Tooltip>();
            tooltip.Show(hovered);
        }
    }

    private void HideTip()
    {
        tipTime = double.MaxValue;
        tooltip?.Node.Active = false;
    }
}
