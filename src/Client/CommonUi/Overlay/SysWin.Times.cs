using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>States that run out: the city's shield, and exile.</summary>
public sealed partial class SysWin
{
    [Child("AnchorTopLeft/functionBox/shieldBt")] private readonly Button shieldBt = null!;
    [Child("AnchorTopLeft/functionBox/shieldBt/timeLab")] private readonly Countdown shieldTime = null!;
    [Child("AnchorTopLeft/functionBox/exileBt")] private readonly Node exileBt = null!;
    [Child("AnchorTopLeft/functionBox/exileBt/timeLab")] private readonly Countdown exileTime = null!;

    private proto_map_info? seenCity;
    private int seenExile;

    /// <summary>Server time before which the way home is not asked for again.</summary>
    private int nextConveyAsk;

    /// <summary>Seconds; the player's record has only those that were left when it came.</summary>
    public int ExileLeft => exileTime.Left;

    private bool IsShielded => shieldTime.Left > 0;

    private void BindTimes()
    {
        shieldBt.Node.Active = false;
        exileBt.Active = false;
        exileTime.Write = seconds => IncClass.Inter(Say.ExileTimeLeft, IncClass.secondToTime(seconds));
        shieldTime.Ended = showShield;
        exileTime.Ended = () =>
        {
            Common.userVo.exile_last_time = 0;
            refreshExile();
            AskForHome();
        };
        Repeat(1, CheckTimes);
    }

    /// <summary>The city's record arrives with the map's objects.</summary>
    private void CheckTimes()
    {
        if (Common.myCityVo != seenCity)
        {
            seenCity = Common.myCityVo;
            shieldTime.Until(CityShields.EndOf(seenCity));
            showShield();
        }

        refreshExile();
    }

    private void showShield()
    {
        shieldBt.Node.Active = seenCity is not null;
        shieldBt.PictureName = IsShielded ? "ShieldBt_1" : "ShieldBt_0";
        shieldTime.Node.Active = IsShielded;
        functionBoxList.Relay();
    }

    /// <summary>Counts the time of exile; who has none left is brought home.</summary>
    private void refreshExile()
    {
        var left = Common.userVo.exile_last_time;
        if (left != seenExile)
        {
            seenExile = left;
            exileTime.Until(left > 0 ? Common.userVo.system_time + left : 0);
            exileBt.Active = left > 0;
            functionBoxList.Relay();
        }

        if (left <= 0 && map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.Exile)
        {
            AskForHome();
        }
    }

    /// <summary>The request may be refused or lost, so it is repeated, but slowly.</summary>
    private void AskForHome()
    {
        if (Common.userVo.system_time >= nextConveyAsk)
        {
            nextConveyAsk = Common.userVo.system_time + AskAgainSeconds;
            Net.send(new send_new_convey());
        }
    }
}
