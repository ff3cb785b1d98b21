using Voidrim.Driver;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The days that follow are played in tests/Game.</summary>
public sealed class FirstHourTests : NewcomerErrand
{
    private const int QuarterHour = 900;

    [Fact]
    public void The_tasks_lead_through_the_first_hour()
    {
        PlayFirstHour();
        Assert.True(Driver.Stage.Clock.Now < QuarterHour, "So much waiting is not for beginners");

        // The outlaws of the first hour have left enough for a frigate's first star.
        var frigate = rig_config.Of(101, 1)!;
        Assert.True(IncClass.getGoodsVo(GoodsSort.Material, frigate.UpMatId)._nowNum >= frigate.UpMatNum);

        // At the next start everything is as it was.
        var (next, metal) = (Next!.task_id, Common.userVo.metal);
        ComeBack(GameDriver.Noon + QuarterHour);
        Assert.Equal((next, metal), (Next!.task_id, Common.userVo.metal));
    }
}
