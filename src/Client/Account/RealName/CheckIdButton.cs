using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The overlay's "checkIdBt": it shows the time that is left to a player whose age limits it, and leads to the proof of the age. When the
/// time is up, the game is locked.
/// </summary>
public sealed class CheckIdButton : Component
{
    [Child("timeLab")] private readonly Label timeLab = null!;

    private static bool IsLimited => Common.isNeedCheckId && Common.userAge < AccountRules.Adult;

    /// <summary>Checks again whether the play time is limited.</summary>
    public void Show()
    {
        Node.Active = IsLimited;
        if (IsLimited && !IsPending(checkIdTimer))
        {
            Repeat(1, checkIdTimer);
        }
    }

    protected override void OnCreate() => Node.GetOrAdd<TouchArea>().Click = OpenCheck;

    private static void OpenCheck(Node go)
    {
        if (Common.userAge is > 0 and < AccountRules.Adult)
        {
            IncClass.tipWin("您当前实名认证未满18周岁，每日在线时间及充值付费将受到一定限制!你也可以更换绑定的实名认证。");
            return;
        }

        CheckIdWin.Open();
    }

    private void checkIdTimer()
    {
        if (!IsLimited)
        {
            Cancel(checkIdTimer);
        }
        else if (Common.userVo.last_user_code_time-- > 0)
        {
            timeLab.Text = IncClass.Inter(Say.PlayTimeLeft, IncClass.secondToTime(Common.userVo.last_user_code_time));
        }
        else
        {
            Cancel(checkIdTimer);
            timeLab.Text = "";
            Main.Open<CheckIdWin>().showBoyTip();
        }
    }
}
