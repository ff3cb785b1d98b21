using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Income of one kind that waits for the lord of a planet or a stargate.</summary>
public sealed class WageBox : Component
{
    [Child("pickUpBox")] private readonly Button pickUpBox = null!;
    [Child("pickUpBox/pickUpNum")] private readonly Label pickUpNum = null!;

    public Action Click
    {
        set => pickUpBox.Click = _ => value();
    }

    public void Show(int amount)
    {
        Node.Active = amount > 0;
        pickUpNum.Text = Figures.Signed(amount);
    }
}
