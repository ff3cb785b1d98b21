/*
 * Lists the fleets stationed at a holding, a row for each fleet, and lets the player station one
 * or call one back. GarrisonBox flattens the members into pairs of owner and fleet, and puts a
 * pair without a fleet in front when the player has none there. That missing fleet is what turns a
 * row into the one with the station button. The box sets both buttons of a row after filling it,
 * because the row does not know the caller's callbacks.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The members' fleets at a planet or a stargate. A player who has none there finds a row to station one.</summary>
public sealed class GarrisonBox : Component
{
    [Child("armyListBox/armyListGridBox/userArmyList")] private readonly Grid<ItemLeagueWinManorArmyList> userArmyList = null!;

    /// <param name="askAgain">A recall has no reply, and a fleet in a battle stays.</param>
    public void initData(List<proto_user_team_info> members, Action station, Action askAgain)
    {
        // A member with two fleets gives two pairs, one without fleets gives none. The cast to a
        // nullable team lets the list also take the pair without a fleet.
        var fleets = members.SelectMany(member => member.team_list, (member, team) => (Owner: member, Team: (proto_team_info?)team))
            .ToList();
        if (!fleets.Exists(fleet => fleet.Owner.user_id == Common.userId))
        {
            fleets.Insert(0, (new(), null));
        }

        // The key joins owner and fleet, because one owner may have several; the station row has
        // no team id.
        userArmyList.Fill(fleets, (row, fleet) =>
        {
            row.initData(fleet.Owner, fleet.Team);
            row.garrisonArmyBt.Click = _ => station();
            // The recall button sits in teamBox, which is inactive without a fleet, so Team is not
            // null when it is clicked.
            row.backBt.Click = _ => IncClass.confirmWin(IncClass.Inter(Say.AskCallFleetBack), "@Recall", _ => callBackArmy(fleet.Team!));
        }, fleet => (fleet.Owner.user_id, fleet.Team?.team_id));

        void callBackArmy(proto_team_info team)
        {
            Net.send(new send_re_call { mission_id = team.team_id, is_index = IncClass.checkIsIndexArea(team.map_area_id) });
            // Asks the caller to load the list again, since the row is not removed here and only a
            // fresh list shows whether the fleet left.
            askAgain();
        }
    }
}

/// <summary>
/// One row that is either a fleet or the offer to station one. Its two buttons are public because
/// GarrisonBox gives them their clicks.
/// </summary>
public sealed class ItemLeagueWinManorArmyList : Component
{
    [Child("garrisonArmyBt")] public readonly Button garrisonArmyBt = null!;
    [Child("teamBox/backBt")] public readonly Button backBt = null!;
    [Child("teamBox")] private readonly Node teamBox = null!;
    [Child("hintLab")] private readonly Node hintLab = null!;
    [Child("teamBox/nameLab")] private readonly Label nameLab = null!;
    [Child("teamBox/powerNumLab")] private readonly Label powerNumLab = null!;
    [Child("teamBox/position{1..5}/itemRigHero")] private readonly ItemRigHero[] cards = null!;

    /// <param name="team">None for the row that stations a fleet.</param>
    public void initData(proto_user_team_info owner, proto_team_info? team)
    {
        teamBox.Active = team is not null;
        garrisonArmyBt.Node.Active = hintLab.Active = team is null;
        if (team is null)
        {
            // The labels and cards may still hold an earlier fleet, but they all lie in teamBox,
            // which has just been hidden.
            return;
        }

        foreach (var (place, card) in cards.Index())
        {
            // A fleet of three heroes fills places 0 to 2 and hides the cards at 3 and 4, so a
            // reused row shows no hero of an earlier fleet.
            card.Node.Active = place < team.hero_list.Count;
            if (card.Node.Active)
            {
                card.initData(team.hero_list[place]);
                card.deleteAllState();
            }
        }

        nameLab.Text = IncClass.getUserName(owner.short_user_name);
        // Added up as long, so that large powers do not overflow an int; a hero without rig info
        // counts as 0.
        powerNumLab.Text = Figures.Whole(team.hero_list.Sum(captain => (long)(captain.user_rig_info?.power ?? 0)));
        backBt.Node.Active = owner.user_id == Common.userId;
    }
}
