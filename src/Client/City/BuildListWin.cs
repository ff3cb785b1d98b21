/*
 * Lists the city's building queues as rows in a grid. Starting the window runs initData, which
 * empties the grid and adds rows in order: running works, free lines, then perhaps an offer of one
 * more. A row whose countdown ends calls initData again.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What is being built, and which builders are free.</summary>
public sealed class BuildListWin : BaseUI
{
    [Child("buildListBox/buildListGridBox/buildList")] private readonly Grid buildList = null!;

    public static BuildListWin? Instance => Windows.Find<BuildListWin>();

    public void initData()
    {
        buildList.Node.Clear();
        var works = Common.allBuildItemVos.Concat(Common.allFortressBuildItemVos)
            .Where(build => build is { missionId: > 0, nowTime: > 0 }).Cast<Build>().ToArray();
        Array.ForEach(works, build => Add().initData(build));

        var (lines, most) = (Common.userVo.now_build_line, Common.userVo.max_build_line);
        for (var free = lines - works.Length; free > 0; free--)
        {
            Add().showFreeBuild();
        }

        // With 2 lines, 2 works and a most of 3 the offer appears; with 1 work a free row stands
        // there instead.
        if (lines < most && works.Length >= lines)
        {
            Add().showGoVip();
        }

        buildList.Relay();
    }

    protected override void OnStart()
    {
        base.OnStart();
        initData();
    }

    private ItemBuildListWinBuildList Add() => Stage.Layouts.Create<ItemBuildListWinBuildList>(buildList.Node);
}
