using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Asks for name and identity number where the law wants the player's age. Who must not play on without them gets a window that only
/// leads back to the login.
/// </summary>
public sealed class CheckIdWin : BaseUI
{
    private const string UnderEight = "未满8周岁的用户不可充值!";
    private const string UnderSixteen = "8周岁以上未满16周岁的用户，单次充值金额不得超过50元人民币，每月充值金额累计不得超过200元人民币!";
    private const string UnderEighteen = "16周岁以上未满18周岁的用户，单次充值金额不得超过100元人民币，每月充值金额累计不得超过400元人民币";

    [Child("confirmBt")] private readonly Button confirmBt = null!;
    [Child("inputName")] private readonly InputField inputName = null!;
    [Child("inputId")] private readonly InputField inputId = null!;
    [Child("goodsLab")] private readonly Label goodsLab = null!;
    [Child("timeLab")] private readonly Label timeLab = null!;

    public static CheckIdWin? Instance => Windows.Find<CheckIdWin>();

    /// <summary>The player may close it again.</summary>
    public bool isAllowClose { get; set; }

    public override bool IsLocked => !isAllowClose && LoginWin.Instance is null && Common.userAge < AccountRules.Adult;

    /// <summary>For a player who wants to prove his age, and may also leave it.</summary>
    public static void Open()
    {
        Main.Open<CheckIdWin>().isAllowClose = true;
    }

    /// <summary>Whether a purchase is allowed at the player's age. If not, the player learns why.</summary>
    /// <param name="price">In yuan.</param>
    public static bool checkPayIsAllow(float price)
    {
        if (!Common.isNeedCheckId || Common.userAge >= AccountRules.Adult)
        {
            return true;
        }

        if (Common.userAge == 0)
        {
            Open();
            return false;
        }

        if (SpendingLimit.Allows(Common.userAge, price, Common.userVo.pay_all_money))
        {
            return true;
        }

        IncClass.tipWin(Common.userAge switch { < 8 => UnderEight, < 16 => UnderSixteen, _ => UnderEighteen });
        return false;
    }

    /// <summary>Tells what the proven age means.</summary>
    public static void tipAge()
    {
        IncClass.tipWin("实名验证成功!" + Common.userAge switch
        {
            < 8 => "\n" + UnderEight,
            < 16 => "\n" + UnderSixteen,
            < AccountRules.Adult => $"\n{UnderEighteen}!",
            _ => "",
        });
        SysWin.Instance?.ShowPlayTime();
    }

    /// <summary>Speaks of the time that has run out, not of purchases, and locks a window that the player had opened himself.</summary>
    public void showBoyTip()
    {
        goodsLab.Node.Active = false;
        timeLab.Node.Active = true;
        isAllowClose = false;
    }

    public override void closeWin()
    {
        if (!IsLocked)
        {
            base.closeWin();
            return;
        }

        var reason = Common.userAge > 0
            ? "未满18周岁的用户每日22时至次日8时将无法进行游戏，同时将会限制每日累积游戏时长!\n点击[取消]将返回登录界面。"
            : "未进行实名认证将无法再进行游戏，请先进行实名认证!\n点击[取消]将返回登录界面。";
        IncClass.confirmWin(reason, Deed.Notice, _ => { }, _ => IncClass.returnLoginWin(false));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        goodsLab.Node.Active = true;
        timeLab.Node.Active = false;
        confirmBt.Click = clickSend;
    }

    private void clickSend(Node go)
    {
        var mistake = inputName.Text.Length == 0 ? "名称不能为空!"
            : inputId.Text.Length == 0 ? "身份证号码不能为空!"
            : !CheckIDCard.CheckName(inputName.Text) ? "姓名格式不对!"
            : !CheckIDCard.CheckCard(inputId.Text, out _) ? "身份证号码不对!"
            : null;
        if (mistake is not null)
        {
            IncClass.tipTextWin(mistake);
            return;
        }

        Net.send(new send_user_code_attest { user_code = inputId.Text, user_code_name = inputName.Text });
    }
}
