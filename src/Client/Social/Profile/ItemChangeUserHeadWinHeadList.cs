/*
 * Draws one portrait of the grid and keeps its data in dataVo. Picture and IsWorn are worked out
 * from that data when read, and ChangeUserHeadWin uses them for its preview and its first choice,
 * so initData has to run before either is read.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A portrait, dark while it is locked, with a mark for each of its conditions.</summary>
public sealed class ItemChangeUserHeadWinHeadList : Component
{
    private static readonly SKColor Locked = new(66, 66, 66);

    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("useImg")] private readonly Node useImg = null!;
    [Child("newTip")] private readonly Node newTip = null!;
    [Child("lockStateList")] private readonly Grid<ItemChangeUserHeadWinLockState> lockStateList = null!;

    public proto_user_pic_info dataVo { get; private set; } = null!;

    public string Picture => $"{user_head_pic_config.GetObj(dataVo.user_hero_pic_id).HeadPic}";

    /// <summary>
    /// The account stores the picture's name, so the names are compared and not the portrait ids.
    /// </summary>
    public bool IsWorn => Picture == Common.userVo.user_pic;

    public void initData(proto_user_pic_info portrait)
    {
        // Has to come first, because Picture and IsWorn below read dataVo.
        dataVo = portrait;
        headImg.PictureName = Picture;
        headImg.Colour = portrait.is_open_lock ? SKColors.White : Locked;
        useImg.Active = IsWorn;
        newTip.Active = portrait.is_new;
        lockStateList.Fill(portrait.type_list, (mark, condition) => mark.initData(condition), condition => condition.type_id);
    }
}
