/*
 * Lets the player pick a formation and swap ships between its places. getFormationList stores the
 * reply in known, marks the locked tabs and draws the formation; before that, showFormationInfo
 * finds nothing to draw. The selected tab is the one source of _nowFormationId, which also goes
 * into the order. A drop swaps the rows behind two slots and calls ShowTeam, while
 * ShowFormationShips draws the ships from nowTeam or else from the slots.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>In which formation the fleet flies, and which ship takes which of its places.</summary>
public sealed partial class WarWin
{
    private const string FormationBox = "AnchorCenter/formationBox/";
    private const float PanelScale = 0.8f, DropReach = 75;

    /// <summary>The tactics stand in a row beside the plan, where they are large enough to read.</summary>
    private const float FirstTactic = 60, TacticPitch = 27;

    /// <summary>
    /// Points of a formation are scaled twice: (100, 50) lies at (80, 40) on the panel and at (13,
    /// 6.5) on the small plan.
    /// </summary>
    private static readonly Vector2 PlanScale = new(0.13f, 0.13f);

    [Child("AnchorCenter/formationBt")] private readonly Button formationBt = null!;
    [Child("AnchorCenter/formationBt/nameLab")] private readonly Label formationNameLab = null!;
    [Child("AnchorCenter/formationBt/plan/position{1..5}/tacticsImg")] private readonly Sprite[] tacticsImgs = null!;
    [Child("AnchorCenter/formationBox")] private readonly Node formationBox = null!;
    [Child(FormationBox + "typeBt{1..5}")] private readonly Button[] formationBts = null!;
    [Child(FormationBox + "movePanel/position{1..5}")] private readonly Node[] positions = null!;
    [Child(FormationBox + "movePanel/position{1..5}/rigBt")] private readonly DragItem[] rigBts = null!;
    [Child(FormationBox + "movePanel/position{1..5}/rigBt/rigImg")] private readonly Sprite[] rigImgs = null!;
    [Child(FormationBox + "movePanel/position{1..5}/tacticImg")] private readonly Sprite[] placedImgs = null!;
    [Child(FormationBox + "attrInfoBox")] private readonly TacticLines attrInfoBox = null!;
    [Child(FormationBox + "attrInfoBox/swapLab")] private readonly Node swapLab = null!;
    [Child(FormationBox + "attrInfoBox/gapLab")] private readonly Node gapLab = null!;
    [Child(FormationBox + "attrInfoBox/confirmBt")] private readonly Button confirmFormationBt = null!;

    private Tabs formations = null!;
    private recv_get_team_formation_list known = new();

    /// <summary>
    /// Tabs count from 0 and formations from 1, so the first tab is formation 1.
    /// </summary>
    private sbyte _nowFormationId => (sbyte)(formations.Index + 1);

    private void BindFormations()
    {
        formations = new Tabs(formationBts, _ => showFormationInfo()) { MayOpen = MayChooseFormation };
        formationBt.Click = _ => showFormationBox();
        confirmFormationBt.Click = _ => formationBox.Active = false;
        foreach (var (index, button) in formationBts.Index())
        {
            button.Text = formation_config.GetObj(index + 1).Name;
        }

        foreach (var (index, rigBt) in rigBts.Index())
        {
            rigBt.Ended = dropped => onDragEnd(index, dropped);
        }
    }

    private void getFormationList(recv_get_team_formation_list reply)
    {
        // Must be stored before the loop, since IsOpen reads known.num.
        known = reply;
        foreach (var (index, button) in formationBts.Index())
        {
            button.Node.Find("lockLab")!.Active = !IsOpen(index);
        }

        showFormationInfo();
    }

    /// <summary>
    /// Takes the index of a tab, not the id. The first is open whatever the server says; with num 3
    /// the tabs 0, 1 and 2 are open.
    /// </summary>
    private bool IsOpen(int formation) => formation == 0 || formation < known.num;

    private void showFormationBox() =>
        formationBox.Active = known.formation_list.Count > 0 && IncClass.tipUnlockFun(FunId.isOpenForamtion, 2);

    /// <summary>
    /// Asked by the tabs before they switch. A locked formation brings up the offer and is refused.
    /// </summary>
    private bool MayChooseFormation(int index)
    {
        if (!IsOpen(index))
        {
            FormationWin.OfferMonthCard(this);
        }

        return IsOpen(index);
    }

    private void showFormationInfo()
    {
        // If the reply has no such formation, what was drawn before stays.
        if (known.formation_list.Find(formation => formation.id == _nowFormationId) is not { } shown)
        {
            return;
        }

        formationNameLab.Text = formation_config.GetObj(shown.id).Name;
        // The position is used as an index into arrays of five, so a place outside that range is
        // skipped.
        foreach (var place in shown.posi_list.Where(place => place.position is >= 0 and < FleetSize.Most))
        {
            var (i, point, tactic) = (place.position, new Vector2(place.x, place.y), TacticSet.TacticAt(place));
            positions[i].Position = point * PanelScale;
            placedImgs[i].PictureName = tactic?._icon ?? "";
            tacticsImgs[i].Node.Parent!.Position = point * PlanScale;
            // The icon hangs below its place, so the place's own offset is taken off again to keep
            // the row straight. For place 2 at x = 100 the parent lies at 13 and the icon at 60 +
            // 54 - 13 = 101, together 114, which is 60 + 2 * 27.
            tacticsImgs[i].Node.Position = new Vector2(FirstTactic + (i * TacticPitch), 0) - (point * PlanScale);
            tacticsImgs[i].PictureName = tactic?._icon ?? "";
        }

        attrInfoBox.Show(shown, new(shown, known.set_list));
    }

    private void ShowFormationShips()
    {
        // A captain without a ship gives 0 and keeps his place in the list, so the pictures below
        // do not move up.
        var ships = nowTeam?.dataVo.hero_list.ConvertAll(captain => captain.user_rig_info?.rig_id ?? 0)
            ?? [.. slots.Select(slot => slot.Ship.rig_id)];
        foreach (var (index, rigImg) in rigImgs.Index())
        {
            rigImg.PictureName = ships.ElementAtOrDefault(index) is > 0 and var id ? rig_config.GetObj(id).RigPic : "";
        }

        // An order lists the captains without their places, so a gap cannot be flown.
        gapLab.Active = slots.SkipWhile(slot => slot.CanGo).Any(slot => slot.CanGo);
        // Ships in places 1, 2 and 4 make a gap; in 1, 2 and 3 they do not. The hint about
        // swapping gives way to the one about the gap and is hidden for a fleet that is on the map
        // already.
        swapLab.Active = !gapLab.Active && nowTeam is null;
        // The flagship is the first ship in order of places, so swapping can change it. With no
        // ship the picture is empty, which the next line reads.
        flagshipImg.PictureName = ships.Find(id => id > 0) is > 0 and var first ? rig_config.GetObj(first).BigPic : "";
        noFlagshipBox.Active = flagshipImg.PictureName.Length == 0;
    }

    /// <summary>Places may lie closer together than the reach of a drop, so the nearest counts.</summary>
    private void onDragEnd(int from, Node dropped)
    {
        float DistanceTo(int place) => Vector2.Distance(positions[place].WorldPosition, dropped.WorldPosition);
        var to = Enumerable.Range(0, positions.Length).MinBy(DistanceTo);
        // Nothing moves if the slot is empty or the drop is farther than DropReach from the
        // nearest place.
        if (slots[from]._fromHero is { } moved && DistanceTo(to) <= DropReach)
        {
            // The dragged row is held in moved, as this line overwrites its slot. If the other
            // slot is empty, null is copied and the first slot becomes empty: a move instead of a
            // swap.
            slots[from].copyData(slots[to]._fromHero);
            slots[to].copyData(moved);
            ShowTeam();
        }
    }
}
