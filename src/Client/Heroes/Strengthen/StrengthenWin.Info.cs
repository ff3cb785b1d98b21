/*
 * Keeps the chosen ship in nowRigItem and fills the window from its record. showRigInfo is the way
 * in, from a row of the list or from the button of the facts tab; for another ship it first swaps
 * the choice and drops the old equipment rows. doShowInfo then fills the shared header, the facts,
 * the stars and the slots, and refreshRigInfo calls it again when the server sends new records.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The chosen ship: its picture beside all tabs, and the tab of its facts.</summary>
public sealed partial class StrengthenWin
{
    private const string Info = $"{Work}/rigInfoBox";

    [Child($"{Work}/rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child($"{Work}/rigName")] private readonly Label rigName = null!;
    [Child($"{Work}/battlePoint")] private readonly Label battlePoint = null!;
    [Child($"{Work}/star")] private readonly Sprite star = null!;
    [Child($"{Work}/captain")] private readonly CaptainPortrait captain = null!;
    [Child($"{Work}/addHeroBt")] private readonly Button addHeroBt = null!;
    [Child($"{Info}/rigInfoLab")] private readonly Label rigInfoLab = null!;
    [Child($"{Info}/specialSkillList")] private readonly Grid specialSkillList = null!;
    [Child(Info + "/specialSkillList/specialSkill{1..2}")] private readonly Button[] specialSkills = null!;
    [Child($"{Info}/rigInfoCutBox")] private readonly ScrollView rigInfoCutBox = null!;
    [Child($"{Info}/rigInfoCutBox/rigInfoBox")] private readonly ShipStatsBox stats = null!;
    [Child($"{Info}/playBt")] private readonly Button playBt = null!;
    [Child("AnchorCenter/videoBox")] private readonly Node videoBox = null!;
    [Child("AnchorCenter/videoBox/videoPlayer")] private readonly ShipVideo videoPlayer = null!;

    private void BindInfo()
    {
        addHeroBt.Click = openHeroWin;
        playBt.Click = showVideoBox;
        videoBox.Find<TouchArea>("clickBox")!.Click = IncClass.closeMiniWin;
    }

    private void showRigInfo(ItemRigStrengthenList rig)
    {
        tabs.Choose(InfoTab);
        if (rig != nowRigItem)
        {
            nowRigItem?.choose(false);
            nowRigItem = rig;
            rig.choose(true);
            // Must come before doShowInfo: ShowSlots looks rows up by position and would reuse
            // those of the former ship.
            ClearEquipment();
            rigInfoCutBox.Reset();
        }

        strengthenBox.Active = true;
        chooseRigTips.Active = false;
        // Needs nowRigItem to be set, as the dots on the tabs depend on it.
        refreshRedPoint();
        doShowInfo(rig);
        // Stands last because it may go straight on to the equipment tab, which works on the slots
        // filled above.
        PointAtTab(rig);
    }

    /// <summary>Fills all that depends on the ship, in every tab.</summary>
    private void doShowInfo(ItemRigStrengthenList rig)
    {
        var ship = rig.dataVo;
        rigBigImg.PictureName = rig._rigBigPic;
        rigName.Text = rig._rigName;
        rigInfoLab.Text = rig._rigInfo;
        battlePoint.Text = Figures.Whole(ship.power);
        IncClass.setStarImg(star, rig._rank);
        captain.ShowIfAny(ship.hero_info);
        // Read after ShowIfAny, which decides whether the portrait is there; the button takes its
        // place when it is not.
        addHeroBt.Node.Active = !captain.Node.Active;
        ShowSkills(ship.passive_skill_list);
        stats.ShowOwn(ship);
        ShowRank(rig);
        ShowSlots(rig);
        // With the last star gained, the tab of stars has nothing more to offer, and
        // showRigLvUpBox would refuse to open it.
        if (rig.IsTopRank && IsOn(RankTab))
        {
            showEquipInfoBox();
        }
    }

    /// <summary>There is room for two: the first and the last.</summary>
    private void ShowSkills(List<proto_baptize_info> skills)
    {
        // No skill hides both buttons, one skill fills the first button, and three skills show the
        // first and the third.
        foreach (var (index, button) in specialSkills.Index())
        {
            button.Node.Active = skills.Count > index;
            if (button.Node.Active)
            {
                var skill = index == 0 ? skills[0] : skills[^1];
                button.Node.GetOrAdd<ItemData>().specialSkillVo = skill;
                button.Node.Find<Sprite>("skillImg")!.PictureName = $"skill_{skill.skill_id}";
                button.Node.Find<Label>("nameLab")!.Text = skill_config.GetObj(skill.skill_id).Name;
                button.Click = IncClass.showSpecialSkillWin;
            }
        }

        specialSkillList.Relay();
    }

    private void openHeroWin(Node go)
    {
        Main.Open<HeroWin>();
        closeWin();
    }

    private void showVideoBox(Node go)
    {
        videoBox.Active = true;
        // A ship is certain here, since playBt lies inside strengthenBox, which is hidden while
        // none is chosen.
        videoPlayer.Play(rig_sort_config.GetObj(nowRigItem!.dataVo.rig_sort_id).VideoName);
    }
}
