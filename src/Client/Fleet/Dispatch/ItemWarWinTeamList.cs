/*
 * Shows one fleet that is out on the map: its captains' cards, its place and its power. initData
 * comes first, as it stores the fleet, sets both clicks and ends in choose(false). Place and Power
 * are worked out from dataVo at each read, so they follow the fleet given last. A click on the
 * button hands the row itself to the caller's action, and choose then switches how the row looks.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A fleet that is on the map. One that is stationed can be sent on from there.</summary>
public sealed class ItemWarWinTeamList : Component
{
    [Child("teamHeroList/teamHero{1..5}")] private readonly ItemRigHero[] teamHeroList = null!;
    [Child("locationLab")] private readonly Label locationLab = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;
    [Child("firePowerLab")] private readonly Label firePowerLab = null!;
    [Child("teamNumLab")] private readonly Label teamNumLab = null!;
    [Child("chooseBt")] private readonly Button chooseBt = null!;

    public proto_team_info dataVo { get; private set; } = new();

    public string Place => PlaceOf(dataVo.map_area_id, dataVo.x, dataVo.y);

    /// <summary>Wrecks add nothing.</summary>
    public int Power =>
        (int)Math.Min(int.MaxValue, dataVo.hero_list.Sum(captain => captain.user_rig_info is { is_kill: false } ship ? ship.power : 0L));

    private bool IsStationed => dataVo.mission_type == MissionType.Battle_Stand;

    /// <summary>The star system and the cell of the grid.</summary>
    public static string PlaceOf(int area, int x, int y) =>
        IncClass.Inter(Say.Place, map_area_config.GetObj(area).Name, IncClass.showMapLocationX(x), IncClass.showMapLocationY(y));

    public void initData(proto_team_info team, Action<ItemWarWinTeamList> chooseTeam)
    {
        dataVo = team;
        chooseBt.Click = _ => chooseTeam(this);
        locationLab.Node.Get<TouchArea>()!.Click = _ => lookView();
        teamNumLab.Text = IncClass.stringFormat(Game.WordsOf("@Fleet {0}"), team.team_num);
        locationLab.Text = $"[u]{Place}[/u]";
        firePowerLab.Text = $"{Game.WordsOf("@Power")} {Figures.Whole(Power)}";
        foreach (var (place, card) in teamHeroList.Index())
        {
            // The row has five cards however many captains fly. Clearing each one first leaves
            // places past the end of hero_list empty and wipes what a former fleet had left there.
            card.clearData();
            if (team.hero_list.ElementAtOrDefault(place) is { } captain)
            {
                card.initData(captain);
                card.hideState();
            }
        }

        choose(false);
    }

    public void choose(bool isChosen)
    {
        Node.Get<Sprite>()!.PictureName = isChosen ? "ChooseShipListImg1" : "ChooseShipListImg0";
        chooseBt.Node.Active = IsStationed && !isChosen;
        // Reads the button's state set one line above, so the order matters. A stationed fleet
        // that is not chosen shows the button; its tip still gets the text for fleets not
        // stationed, but stays hidden.
        tipsLab.Node.Active = !chooseBt.Node.Active;
        (tipsLab.Text, tipsLab.TextColour) = isChosen
            ? (IncClass.Inter(Say.FleetChosen), Colours.Cyan) : (IncClass.Inter(Say.NotStationed), Colours.Muted);
    }

    private void lookView() => IncClass.leaveForPlace(dataVo.map_area_id, dataVo.x, dataVo.y);
}
