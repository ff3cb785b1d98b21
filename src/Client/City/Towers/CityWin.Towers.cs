using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The towers around the city.</summary>
public sealed partial class CityWin
{
    /// <summary>The circles cross the whole city, which must stay readable.</summary>
    private const float RangeOpacity = 0.45f;

    /// <summary>When the upgrade of each kind of tower ends. Its record only tells what was left when it came.</summary>
    private readonly Dictionary<short, int> upgradeEnds = [];

    /// <summary>Draws how far the towers reach.</summary>
    /// <param name="isShow">1 to show it.</param>
    public void showTowerRange(int isShow)
    {
        foreach (var tower in towers)
        {
            if (isShow == 1 && tower.dataVo is { } data)
            {
                tower.rangeImg ??= new Node("rangeImg", tower.Node).Add<Sprite>();
                tower.rangeImg.PictureName = "ItemBattleMapAtkRange";
                tower.rangeImg.Size = new(2 * (data.now_equip_info?.atk_range ?? 0));
                tower.rangeImg.Node.Alpha = RangeOpacity;
                tower.rangeImg.Node.MoveFirst();
            }
            else if (tower.rangeImg is { } range)
            {
                range.Node.DestroyNow();
                tower.rangeImg = null;
            }
        }
    }

    /// <summary>Shows the tower that is being built, or else a free place.</summary>
    internal void LeadToTowers() => OnceShown(ShowTowerWork);

    private void ShowTowerWork()
    {
        if (DefenceLevels.CityDefence is { lv: < 1 })
        {
            IncClass.gotoBuildUp(BuildId.CityDef);
        }
        else if (towers.Exists(place => place.missionId > 0))
        {
            Main.Open<BuildListWin>();
        }
        else if (towers.Find(place => place.lv == 0) is { } free)
        {
            showTowerPlace(free.position);
        }
    }

    /// <summary>Seconds that the upgrade of a kind of tower still takes.</summary>
    internal int SecondsLeftOf(proto_build_info kind) =>
        Math.Max(0, upgradeEnds.GetValueOrDefault(kind.build_id) - Common.userVo.system_time);

    private void NoteUpgrade(proto_build_info kind) => upgradeEnds[kind.build_id] = Common.userVo.system_time + kind.need_time;

    /// <summary>A kind of tower stands in several places, each with its own health and work.</summary>
    private void FillTowers(proto_build_info data)
    {
        foreach (var tower in towers)
        {
            if (data.posi_list.Find(place => place.id == tower.position) is { } place)
            {
                tower.initData(data, place);
                BuildingSpeedUpWin.Instance?.Follow(tower);
            }
            else if (tower.dataVo?.build_id == data.build_id)
            {
                tower.clearData();
            }
        }
    }
}
