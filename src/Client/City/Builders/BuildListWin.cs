using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What is being built, and which builders are free.</summary>
public sealed class BuildListWin : BaseUI, IRefreshable
{
    /// <summary>More than a city has work for. A row is made for each, so a server's number must not be taken on trust.</summary>
    private const int MostLines = 50;

    [Child("buildListBox/buildListGridBox/buildList")] private readonly Grid<ItemBuildListWinBuildList> buildList = null!;

    public static BuildListWin? Instance => Windows.Find<BuildListWin>();

    public Shown Shows => Shown.Buildings;

    public void initData()
    {
        var works = Common.allBuildItemVos.Concat(Common.allFortressBuildItemVos)
            .Where(build => build is { missionId: > 0, nowTime: > 0 }).ToArray();
        var (lines, most) = (Math.Min(Common.userVo.now_build_line, MostLines), Common.userVo.max_build_line);
        var count = works.Length < lines ? lines : works.Length + (lines < most ? 1 : 0);
        buildList.Fill(Enumerable.Range(0, count), (row, line) =>
        {
            if (line < works.Length)
            {
                row.initData(works[line]);
            }
            else if (line < lines)
            {
                row.showFreeBuild();
            }
            else
            {
                row.showGoVip();
            }
        }, line => line < works.Length ? works[line].missionId : line < lines);
    }

    public void refreshData() => initData();

    protected override void OnStart()
    {
        base.OnStart();
        initData();
    }
}
