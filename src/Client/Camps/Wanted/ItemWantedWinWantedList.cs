/*
 * Shows one person in the lists of WantedWin and keeps the entry, so that the window can fill the
 * row again when the player's values change.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Somebody who is wanted, or in exile.</summary>
public sealed class ItemWantedWinWantedList : Component
{
    [Child("userImg")] private readonly Sprite userImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("userLeagueNameLab")] private readonly Label userLeagueNameLab = null!;
    [Child("wantedPointsNumLab")] private readonly Label wantedPointsNumLab = null!;

    /// <summary>
    /// Starts as an empty entry, so it can be read before the first initData.
    /// </summary>
    public proto_user_wanted_info dataVo { get; private set; } = new();

    /// <summary>The player's own points may be newer than the list.</summary>
    public void initData(proto_user_wanted_info user)
    {
        // If the list says 10 and Common.userVo says 4, the own row shows 4; dataVo keeps the 10.
        var points = user.user_id == Common.userId ? Common.userVo.wanted_num : user.wanted_num;
        dataVo = user;
        userImg.PictureName = user.user_pic;
        nameLab.Text = IncClass.getUserName(user.short_user_name);
        CampTexts.ShowLeague(userLeagueNameLab, user.short_guild_info);
        wantedPointsNumLab.Text = IncClass.Inter(Say.WantedPoints, points);
        IncClass.setWantedColor(wantedPointsNumLab, points);
    }
}
