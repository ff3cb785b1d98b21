/*
 * Fills one row for a member of a league raid from a single protocol record: server, name, total
 * power and ship pictures with their stars. Each call to initData writes the labels anew and shows
 * or hides each picture, so the row can take another member.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A member of a league's raid, with the ships that the member brings.</summary>
public sealed class ItemLeagueRaidMemberList : Component
{
    [Child("serverNameLab")] private readonly Label serverNameLab = null!;
    [Child("userName")] private readonly Label userName = null!;
    [Child("rigImg{1..5}")] private readonly Sprite[] rigImgs = null!;
    [Child("battlePoint")] private readonly Label battlePoint = null!;

    public void initData(proto_user_atk_rig_info member)
    {
        serverNameLab.Text = $"[{IncClass.getServerName(member.server_id)}]";
        userName.Text = IncClass.getUserName(member.short_user_name);
        battlePoint.Text = Figures.Whole(RaidLooks.PowerOf(member.rig_list));
        // Pictures follow the order of rig_list. With three ships, places 0 to 2 are filled, while
        // 3 and 4 get null and are hidden.
        foreach (var (place, picture) in rigImgs.Index())
        {
            var ship = member.rig_list.ElementAtOrDefault(place)?.user_rig_info;
            picture.Node.Active = ship is not null;
            if (ship is not null)
            {
                var design = rig_config.GetObj(ship.rig_id);
                picture.PictureName = design.RigPic;
                IncClass.setStarImg(picture.Node.Find<Sprite>("star")!, design.Rank);
            }
        }
    }
}
