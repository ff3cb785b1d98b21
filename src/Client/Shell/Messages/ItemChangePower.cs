using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Says for a moment that the player's power has grown.</summary>
public sealed class ItemChangePower : Component
{
    private const double ShownSeconds = 1.5;
    private const int LastGuidedPart = 2;

    [Child("beforeNumLab")] private readonly Label beforeNumLab = null!;
    [Child("afterNumLab")] private readonly Label afterNumLab = null!;

    public static void Show(int before, int after)
    {
        // The tutorial gives the first ships; that is no progress of the player's own.
        if (after <= before || before < 1 || Common.userVo.new_step_sortid is >= 1 and <= LastGuidedPart)
        {
            return;
        }

        var main = Main.Instance;
        main.Node.Find(nameof(ItemChangePower))?.DestroyNow();
        var popup = main.Stage.Layouts.Create<ItemChangePower>(main.Node);
        popup.beforeNumLab.Text = Figures.Whole(before);
        popup.afterNumLab.Text = Figures.Whole(after);
        popup.Node.Destroy(ShownSeconds);
    }

    protected override void OnStart()
    {
        Node.GetOrAdd<Panel>().Depth = WordTipWin.OverAll;
        Node.Alpha = 0;
        Node.FadeTo(1, 0.2);
    }

    /// <summary>It shares the lane of words, and lets them go first.</summary>
    protected override void OnFrame() => Node.Y = -TipLanes.Upper - (Windows.Find<WordTipWin>()?.Height + TipLanes.Gap ?? 0);
}
