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
    private bool isConveyAsked;

    private bool IsShielded => shieldTime.Left > 0;

    private void BindTimes()
    {
        (shieldBt.Node.Active, exileBt.Active) = (false, false);
        shieldTime.Write = exileTime.Write = IncClass.secondToTime;
        shieldTime.Ended = () =>
        {
            seenCity?.city_info?.shield_time = 0;
            showShield();
        };
        exileTime.Ended = () =>
        {
            exileBt.Active = false;
            functionBoxList.Relay();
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
            shieldTime.Until(seenCity?.city_info is { shield_time: > 0 } city ? Common.userVo.system_time + city.shield_time : 0);
            showShield();
        }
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
        if (left > 0 && left != seenExile)
        {
            exileTime.Until(Common.userVo.system_time + left);
            exileBt.Active = true;
        }
        else if (left <= 0 && map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.Exile)
        {
            AskForHome();
        }
        else if (left <= 0)
        {
            isConveyAsked = false;
        }

        seenExile = left;
    }

    /// <summary>Once, until the server has answered.</summary>
    private void AskForHome()
    {
        if (!isConveyAsked)
        {
            isConveyAsked = true;
            Net.send(new send_new_convey());
        }
    }
}
