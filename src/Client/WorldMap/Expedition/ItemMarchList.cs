/*
 * Shows one town of the expedition and its box, all derived from the record in dataVo and from
 * isAllow. The window stores the record, sets isAllow by whether the town before is done, and only
 * then calls initData. Until that first call OnCreate keeps both buttons disabled. Claiming the
 * box is sent from here, while the click on the town is wired up by the window.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A town of the expedition, and the box behind it.</summary>
public sealed class ItemMarchList : Component
{
    private const float Emptied = 0.25f;

    [Child("townBt")] public readonly Button townBt = null!;
    [Child("townBt/heroImg")] private readonly Sprite heroImg = null!;
    [Child("townBt/userLv")] private readonly Label userLv = null!;
    [Child("townBt/battleImg")] private readonly Node battleImg = null!;
    [Child("townBt/heroBg")] private readonly Node heroBg = null!;
    [Child("townBt/aimImg")] private readonly Node aimImg = null!;
    [Child("numLab")] private readonly Label numLab = null!;
    [Child("completedImg")] private readonly Node completedImg = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("boxBt")] private readonly Button boxBt = null!;
    [Child("arrow1")] private readonly Node arrow1 = null!;
    [Child("arrow2")] private readonly Node arrow2 = null!;

    /// <summary>Has the position 0 until the server has told of the town.</summary>
    public proto_expedition_info dataVo { get; set; } = new();

    public int position => dataVo.position;

    public bool isPass => dataVo.is_pass;

    public bool isReceive => dataVo.is_receive;

    /// <summary>Freed, and its box taken: the road leads on.</summary>
    public bool IsDone => isPass && isReceive;

    /// <summary>The road has come this far.</summary>
    public bool isAllow { get; set; }

    /// <summary>Where its box lies among the towns.</summary>
    public Vector2 BoxPlace => Node.Position + boxBt.Node.Position;

    /// <summary>
    /// Attack and claim exclude each other, as one needs the town not yet passed and the other
    /// needs it passed. With isAllow set, a passed town whose box is untouched gives only the
    /// claim; once the box is taken both are off and completedImg shows.
    /// </summary>
    public void initData(bool isBattleUnderWay)
    {
        var (mayAttack, mayClaim) = (isAllow && !isPass, isAllow && isPass && !isReceive);
        heroImg.PictureName = dataVo.pic;
        userLv.Text = $"Lv.{dataVo.lv}";
        numLab.Text = IncClass.Inter(Say.Town, position);
        townBt.Disabled = !mayAttack;
        aimImg.Active = mayAttack;
        arrow1.Active = mayAttack;
        boxBt.Disabled = !mayClaim;
        arrow2.Active = mayClaim;
        completedImg.Active = IsDone;
        lockImg.Active = !isAllow;
        battleImg.Active = mayAttack && isBattleUnderWay;
        heroBg.Active = true;
        boxBt.Node.Alpha = isReceive ? Emptied : 1;
    }

    protected override void OnCreate()
    {
        boxBt.Click = _ => rewardGift();
        townBt.Disabled = true;
        boxBt.Disabled = true;
        heroBg.Active = false;
    }

    private void rewardGift()
    {
        // The town counts as done without waiting for a reply, and the disabled button stops a
        // second request. The arrow, the marks and the next town follow when initData runs again.
        Net.send(new send_expedition_receive_goods { position = position });
        boxBt.Disabled = true;
        dataVo.is_receive = true;
    }
}
