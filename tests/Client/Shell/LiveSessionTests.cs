using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What the server tells while the player is in the game.</summary>
public sealed class LiveSessionTests : IDisposable
{
    private readonly GameDriver driver = GameDriver.InGame();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void Gains_reach_record_and_bag()
    {
        var before = Common.userVo.money;

        driver.Server.Do(world =>
        {
            world.Players.Single().Give(GoodsSort.Money, 0, 50);
            world.Players.Single().Give(GoodsSort.Item, 7, 3);
        });
        driver.Run(0.1);

        Assert.Equal(before + 50, Common.userVo.money);
        Assert.Equal(3, Data.userBagGoodsVos.Single(entry => entry.goods_id == 7).num);
    }
}
