using Voidrim.Driver;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer who has read the help of the captains' windows.</summary>
public abstract class CaptainErrand : Errand
{
    protected CaptainErrand()
        : base(pause: 0.4)
    {
        Driver = GameDriver.InGame();
    }

    protected static int Held(int item) => IncClass.getBagGoodsInfo(GoodsSort.Item, item)?.num ?? 0;

    protected void Confirm() => Click(GameDriver.Yes);
}
