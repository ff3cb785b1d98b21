/*
 * Shows one day of the sign-in as picked, open today, missed or out of reach. initData compares
 * the day with today and lets the clickable parts call the same pick action, so what a click does
 * is up to the caller.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A day of the sign-in's week.</summary>
public sealed class SignDay : Component
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("getImg")] private readonly Button getImg = null!;
    [Child("pickImg")] private readonly Node pickImg = null!;
    [Child("regainBt")] private readonly Button regainBt = null!;

    /// <param name="day">0 for Sunday.</param>
    public static string NameOf(sbyte day) => IncClass.Inter(Say.WeekDays).Split('|').ElementAtOrDefault(day) ?? "";

    /// <summary>The week's first day cannot be made up.</summary>
    public static bool IsMissed(proto_rec_info day, int today) => !day.is_rec && day.week_day > 0 && day.week_day < today;

    public void initData(proto_rec_info signVo, int today, Action pick)
    {
        var box = Node.Get<Button>()!;
        box.PictureName = signVo.week_day == today ? "Sign_GoodsBg1" : "Sign_GoodsBg0";
        nameLab.Text = NameOf(signVo.week_day);
        box.Click = getImg.Click = regainBt.Click = _ => pick();
        getImg.Node.Active = signVo.week_day == today && !signVo.is_rec;
        pickImg.Active = signVo.is_rec;
        regainBt.Node.Active = IsMissed(signVo, today);
        // Reads the two buttons set above. With today 3, unsigned days 1 and 2 can be made up, day
        // 3 can be signed, and days 0 and 4 do not react.
        box.Disabled = !getImg.Node.Active && !regainBt.Node.Active;
        itemGoods.ShowOrHide(signVo.goods_info);
        itemGoods.removeCollider();
        // A passed first day is dimmed like a picked one, since it cannot be made up.
        itemGoods.Node.Alpha = signVo.is_rec || (signVo.week_day == 0 && today > 0) ? 0.45f : 1;
    }
}
