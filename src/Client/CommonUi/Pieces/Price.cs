using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The number of a price on its label: red as long as the player has less, whatever changes meanwhile.</summary>
public sealed class Price : Component
{
    private Label label = null!;
    private int amount;
    private int held = -1;

    /// <summary>The currency, one of <see cref="GoodsSort"/>.</summary>
    public sbyte Sort { get; set; } = GoodsSort.Money;

    /// <summary>Tells what there is to pay with, if the price isn't paid from the player's own record.</summary>
    public Func<int>? Purse { get; set; }

    /// <summary>What costs nothing of this currency does not show it.</summary>
    public bool HidesZero { get; set; }

    public int Amount
    {
        get => amount;
        set
        {
            amount = value;
            held = -1;
            label.Text = Figures.Whole(value);
            if (HidesZero)
            {
                Node.Active = value > 0;
            }

            OnFrame();
        }
    }

    /// <summary>The player can't pay it.</summary>
    public bool IsShort => Held < amount;

    private int Held => Purse?.Invoke() ?? IncClass.getMoney(Sort);

    protected override void OnCreate() => label = Node.GetOrAdd<Label>();

    protected override void OnFrame()
    {
        var now = Held;
        if (now != held)
        {
            held = now;
            label.Colour = now < amount ? Colours.Danger : ColorType.NoColor;
        }
    }
}
