using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Cuts off what reaches beyond the box of its node.</summary>
public sealed class Clip : Component
{
    protected override void OnCreate() => Node.GetOrAdd<Panel>().Clip = Node.Get<Widget>()!.Box;
}
