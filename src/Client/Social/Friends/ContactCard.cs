using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Face, name and league of another player, in rows and in the player menu.</summary>
public sealed class ContactCard : Component
{
    [Child("userHeadImg")] private readonly Sprite userHeadImg = null!;
    [Child("userNameLab")] private readonly Label userNameLab = null!;
    [Child("leagueIconImg")] private readonly Sprite leagueIconImg = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("noLeagueTipsLab")] private readonly Node noLeagueTipsLab = null!;

    /// <summary>
    /// The record of a player whom the server has not listed. The names are already those to be shown, in whatever language.
    /// </summary>
    public static proto_friend_info Of(long userId, string userName, string userPic, short leagueIconId, string leagueName) => new()
    {
        user_id = userId, user_pic = userPic, time = Common.userVo.system_time, is_my_friend = Common.myFriendVos.Contains(userId),
        short_user_name = new() { is_no_key = true, user_name = userName, user_nickname = userName },
        short_guild_info = new() { is_no_key = true, guild_icon_id = leagueIconId, guild_name = leagueName, guild_nickname = leagueName },
    };

    public void Show(proto_friend_info player)
    {
        var league = player.short_guild_info;
        userHeadImg.PictureName = player.user_pic;
        userNameLab.Text = IncClass.getUserName(player.short_user_name);
        leagueIconImg.Node.Active = leagueNameLab.Node.Active = league.guild_icon_id > 0;
        noLeagueTipsLab.Active = league.guild_icon_id <= 0;
        leagueIconImg.PictureName = $"league{league.guild_icon_id}";
        leagueNameLab.Text = IncClass.getGuildName(league);
    }
}
