using Material.Icons;
using Skin = Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The buttons for orders in battle.</summary>
internal sealed class OrderLooks : Looks
{
    public OrderLooks()
    {
        Pair(["FunctionBt"], on => Order(MaterialIconKind.DotsHorizontal, on));
        Pair(["FunctionBt1_"], on => Order(MaterialIconKind.SelectAll, on));
        Pair(["FunctionBt2_"], on => Order(MaterialIconKind.Robot, on));
        Pair(["FunctionBt3_"], on => Order(MaterialIconKind.Flash, on));
        Pair(["FunctionBt4_"], on => Order(MaterialIconKind.ViewGrid, on));
    }

    private static Look Order(MaterialIconKind icon, bool on)
    {
        var sign = Skin.Motifs.Icon(icon, on ? Skin.Colours.Cyan : Skin.Colours.Muted);
        return new(56, 56, (canvas, box, state) =>
        {
            // A quiet button has no ground of its own, and these stand over the world.
            Skin.ChipFace.Draw(canvas, box);
            Skin.ButtonFace.Draw(canvas, box, on ? Skin.ButtonKind.Normal : Skin.ButtonKind.Quiet, state, "", sign);
        });
    }
}
