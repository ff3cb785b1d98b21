/*
 * Shows a member's ships in a box over the room and leads to the editor for the player's own
 * fleet. Seats open the box through lookPlayerTeam, and the ship button through showAdjustBox.
 * After each member update RefreshLineUp draws the box again if it is open on the player's own
 * ships.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The ships with which a member will fight.</summary>
public sealed partial class RaidRoomWin
{
    [Child("AnchorCenter/adjustBox")] private readonly Node adjustBox = null!;
    [Child("AnchorCenter/adjustBox/nameLab")] private readonly Label ownerLab = null!;
    [Child("AnchorCenter/adjustBox/itemRigList{1..5}")] private readonly ItemRigHero[] itemRigLists = null!;
    [Child("AnchorCenter/adjustBox/allPowerNumLab")] private readonly Label allPowerNumLab = null!;
    [Child("AnchorCenter/adjustBox/reconfigureBt")] private readonly Button reconfigureBt = null!;

    /// <summary>
    /// The user_id last shown. It outlives the closing of the box, so RefreshLineUp checks
    /// adjustBox as well.
    /// </summary>
    private long lineUpOwner;

    private void BindLineUp()
    {
        setShipBt.Click = _ => showAdjustBox();
        reconfigureBt.Click = _ => editMyTeam();
    }

    /// <summary>
    /// With no ships yet, or before the player's seat is known, there is nothing to show, and the
    /// editor opens directly.
    /// </summary>
    private void showAdjustBox()
    {
        if (myInfoVo is { hero_list.Count: > 0 } own)
        {
            lookPlayerTeam(own);
        }
        else
        {
            editMyTeam();
        }
    }

    private void editMyTeam() => WarWin.Open(new(BattleType.RaidTeamEdit, raidNameLab.Text) { Subject = raidVo.id });

    private void lookPlayerTeam(proto_room_user_info member)
    {
        adjustBox.Active = true;
        lineUpOwner = member.user_id;
        ownerLab.Text = IncClass.getUserName(member.short_user_name);
        allPowerNumLab.Text = Figures.Whole(RaidLooks.PowerOf(member.hero_list));
        // Only the player's own fleet can be changed, and not while marked ready.
        reconfigureBt.Node.Active = member.user_id == Common.userId;
        reconfigureBt.Disabled = member.is_ok;
        foreach (var (place, card) in itemRigLists.Index())
        {
            // This check also guards the index below: cards beyond the last ship are hidden and
            // never read the list.
            card.Node.Active = place < member.hero_list.Count;
            if (card.Node.Active)
            {
                RaidLooks.ShowWhole(card, member.hero_list[place]);
                card.hideState();
            }
        }
    }

    /// <summary>Another member's ships stay as they were shown.</summary>
    private void RefreshLineUp()
    {
        if (adjustBox.Active && myInfoVo is { } own && lineUpOwner == own.user_id)
        {
            lookPlayerTeam(own);
        }
    }
}
