using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Cuts off what reaches beyond the box of its node.</summary>
public sealed class Clip : Component
{
    private Panel panel = null!;
    private Widget area = null!;

    protected override void OnCreate()
    {
        panel = Node.GetOrAdd<Panel>();
        area = Node.Get<Widget>()!;
        panel.Clip = area.Box;
    }

    /// <summary>A snug box changes its height with what it holds.</summary>
    protected override void OnFrame()
    {
        if (panel.Clip != area.Box)
        {
            panel.Clip = area.Box;
        }
    }
}
