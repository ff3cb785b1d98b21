using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// Buttons of which one is chosen. Their pictures end in 0, and in 1 for the chosen one.
/// <code>
/// tabs = new Tabs([itemTypeBt, materialTypeBt], showTab) { Pages = [itemBox, materialBox] };   // in OnCreate
/// tabs.Choose(0);                                                                            // in OnStart or initData
/// </code>
/// </summary>
public sealed class Tabs
{
    private readonly Button[] buttons;
    private readonly Action<int>? changed;

    /// <param name="changed">Gets the index of the tab whenever one is clicked or chosen.</param>
    public Tabs(Button[] buttons, Action<int>? changed = null)
    {
        this.buttons = buttons;
        this.changed = changed;
        foreach (var (index, button) in buttons.Index())
        {
            button.Click = _ => Choose(index);
        }

        Mark();
    }

    /// <summary>The place of the chosen tab, from 0.</summary>
    public int Index { get; private set; }

    public Button Chosen => buttons[Index];

    /// <summary>What each tab shows; the others' pages are hidden. Several tabs may share a page.</summary>
    public Node[] Pages { get; init; } = [];

    /// <summary>Asked before a tab opens. If it refuses, it tells the player why.</summary>
    public Predicate<int>? MayOpen { get; init; }

    /// <summary>Chooses a tab as a click would.</summary>
    public void Choose(int index)
    {
        if (MayOpen?.Invoke(index) is false)
        {
            return;
        }

        Index = index;
        Mark();
        foreach (var page in Pages)
        {
            page.Active = page == Pages[index];
        }

        changed?.Invoke(index);
    }

    private void Mark()
    {
        foreach (var button in buttons)
        {
            button.PictureName = button.PictureName[..^1] + (button == Chosen ? '1' : '0');
        }
    }
}
