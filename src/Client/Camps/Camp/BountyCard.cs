/*
 * Shows either the wanted commander or a notice why there is none. initData does all the work from
 * one reply and may be called again: it switches between infoBox and tipsLab, and fills the
 * details only when the bounty names a user.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The commander on whom a camp has put a price.</summary>
public sealed class BountyCard : Component
{
    [Child("campNameLab")] private readonly Label campNameLab = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/userImg")] private readonly Sprite userImg = null!;
    [Child("infoBox/userName")] private readonly Label userName = null!;
    [Child("infoBox/userLeagueNameLab")] private readonly Label userLeagueNameLab = null!;
    [Child("infoBox/battlePointNumLab")] private readonly Label battlePointNumLab = null!;
    [Child("infoBox/moneyNumLab")] private readonly Label moneyNumLab = null!;
    [Child("infoBox/fameNumLab")] private readonly Label fameNumLab = null!;
    [Child("infoBox/goBt")] private readonly Button goBt = null!;

    public void initData(sbyte camp, proto_world_camp_user_info? bounty)
    {
        var home = map_area_config.GetObj(Common.userVo.my_area_id);
        campNameLab.Text = world_camp_config.GetObj(camp).Name;
        infoBox.Active = bounty?.user_info is not null;
        tipsLab.Node.Active = bounty?.user_info is null;
        // The order of the cases matters. A bounty without a user means that today's has been
        // earned, wherever the player lives; only without any bounty does the player's home area
        // decide the words. With a user the text is set too, but its label is hidden.
        tipsLab.Text = Game.WordsOf(bounty is not null ? "@You have earned today's bounty. Ask again tomorrow."
            : home.IsSafe ? "@Bounties are for those who live outside the safe zone."
            : home.IsExile ? "@There are no bounties in exile."
            : "@Nobody has a price on their head today. Ask again tomorrow.");
        if (bounty?.user_info is not { } user)
        {
            return;
        }

        // Reuses the Subject already on the node, so filling the card again does not add a second.
        Node.GetOrAdd<Subject>().Set(user.user_id);
        userImg.PictureName = user.user_pic;
        userName.Text = IncClass.getUserName(user.short_user_name);
        CampTexts.ShowLeague(userLeagueNameLab, user.short_guild_info);
        battlePointNumLab.Text = Figures.Whole(user.power);
        // The rewards belong to the bounty, while name, power and place come from the user.
        moneyNumLab.Text = Figures.Signed(bounty.world_camp_money);
        fameNumLab.Text = IncClass.Inter(Say.Fame, Figures.Signed(bounty.world_camp_good_num));
        goBt.Text = IncClass.getPointName(user.area_id, user.x, user.y);
        // Assigned and not added, so a refilled card leads only to the latest commander's place.
        goBt.Click = _ => IncClass.leaveForPlace(user.area_id, user.x, user.y);
    }
}
