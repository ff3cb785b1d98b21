/*
 * Shows one side of a battle: who fought, their league and total power, and a grid with a card for
 * each ship. initData fills the labels of the player box and of the NPC box alike, and user_id
 * decides which of the two is seen.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player or the computer in a report, with the ships that they brought.</summary>
public sealed class ItemBattleReportListWinReportInfoList : Component
{
    [Child("playerBox")] private readonly Node playerBox = null!;
    [Child("npcBox")] private readonly Node npcBox = null!;
    [Child("playerBox/headImg")] private readonly Sprite headImg = null!;
    [Child("playerBox/nameLab")] private readonly Label nameLab = null!;
    [Child("playerBox/battlePoint")] private readonly Label battlePoint = null!;
    [Child("playerBox/leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("playerBox/leagueNameLab/leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("npcBox/nameLab")] private readonly Label npcNameLab = null!;
    [Child("npcBox/battlePoint")] private readonly Label npcBattlePoint = null!;
    [Child("npcBox/leagueIcon")] private readonly Sprite npcIcon = null!;
    [Child("friendlyImg")] private readonly Node friendlyImg = null!;
    [Child("enemyImg")] private readonly Node enemyImg = null!;
    [Child("rigListBox/rigListGridBox/rigList")] private readonly Grid<ItemBattleReportListWinReportBoxRigList> rigList = null!;

    public void initData(proto_user_report_info user, bool isFoe)
    {
        var league = user.short_guild_info;
        // The two tests are opposites for whole ids: 1 and above shows the player box, 0 and below
        // the NPC box, so one of them is always visible and never both.
        playerBox.Active = user.user_id > 0;
        npcBox.Active = user.user_id < 1;
        headImg.PictureName = user.user_pic;
        nameLab.Text = IncClass.getUserName(user.short_user_name);
        // The NPC box has no user name to show, so its name label takes the guild name instead.
        leagueNameLab.Text = npcNameLab.Text = IncClass.getGuildName(league);
        leagueNameLab.Node.Active = league.guild_id > 0;
        leagueIcon.PictureName = npcIcon.PictureName = $"league{league.guild_icon_id}";
        // Each power is widened to long before it is added, so a total above 2,147,483,647 still
        // fits: two ships of 1,500,000,000 give 3,000,000,000.
        battlePoint.Text = npcBattlePoint.Text = Figures.Whole(user.rig_list.Sum(ship => (long)ship.power));
        friendlyImg.Active = !isFoe;
        enemyImg.Active = isFoe;
        // Each card is told the side as well, since a foe's hull is drawn differently.
        rigList.Fill(user.rig_list, (card, ship) => card.initData(ship, isFoe), ship => ship.rig_id);
    }
}
