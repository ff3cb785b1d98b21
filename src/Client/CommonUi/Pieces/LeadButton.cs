using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Of the amber buttons in the rows of a list only one stays amber: the first that claims something, or else the first.</summary>
public sealed class LeadButton : Component
{
    private readonly List<Button> buttons = [];

    /// <summary>Finds the buttons anew, after the rows have changed.</summary>
    public void Collect()
    {
        buttons.RemoveAll(button => !button.Node.Alive);
        Collect(Node);
        Choose();
    }

    protected override void OnFrame() => Choose();

    private void Collect(Node node)
    {
        foreach (var child in node.Children)
        {
            if (child.Get<Button>() is { Kind: ButtonKind.Main } button && !buttons.Contains(button))
            {
                buttons.Add(button);
            }

            Collect(child);
        }
    }

    private void Choose()
    {
        if (buttons.Count < 2)
        {
            return;
        }

        var claim = IncClass.Inter(Say.Claim);
        Button? lead = null;
        foreach (var button in buttons)
        {
            if (button is { Node: { Alive: true, IsShown: true }, Disabled: false }
                && (lead is null || (button.Text == claim && lead.Text != claim)))
            {
                lead = button;
            }
        }

        foreach (var button in buttons)
        {
            if (button.Node.Alive)
            {
                button.Kind = button == lead ? ButtonKind.Main : ButtonKind.Normal;
            }
        }
    }
}
