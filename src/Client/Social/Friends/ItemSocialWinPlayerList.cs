/*
 * Shows one contact, keeps its record in dataVo for the window to compare, and hands itself over
 * when clicked. Its look as chosen or not is set from outside, through choose.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A friend, or the other side of a recent conversation.</summary>
public sealed class ItemSocialWinPlayerList : Component
{
    [Child("")] private readonly Button thisBt = null!;
    [Child("")] private readonly ContactCard card = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;
    [Child("functionBt")] private readonly Button functionBt = null!;

    public proto_friend_info dataVo { get; private set; } = null!;

    public void initData(proto_friend_info contact, Action<ItemSocialWinPlayerList> click)
    {
        dataVo = contact;
        redPoint.Active = contact.is_red;
        card.Show(contact);
        thisBt.Click = _ => click(this);
        functionBt.Click = _ => Main.Open<HeadFunctionWin>().initData(this);
    }

    public void choose(bool isChosen)
    {
        (thisBt.PictureName, functionBt.PictureName) = isChosen ? ("ChooseList1_1", "FunctionBt1") : ("ChooseList1_0", "FunctionBt0");
        // This can only put the point out: a row that is not chosen keeps its state, and one that
        // loses the choice does not get the point back.
        redPoint.Active &= !isChosen;
    }
}
