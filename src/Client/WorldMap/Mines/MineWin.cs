/*
 * Shows a field with four places at most, the fleets in them and the stock that is left, and opens
 * WarWin for a free place or against an occupant. ShowTarget joins the rows to their places and
 * asks for the field; getMineList fills everything from the reply, and later pushes renew one slot
 * each. Between messages the rows draw on allMineNum through Take, until the server's next number
 * overwrites it. Places count from 1 in messages and in openWarWin, but from 0 in the arrays.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A field with its slots: who gathers there, and where there is room.</summary>
public sealed class MineWin : TargetWindow, IServerWindow
{
    [Child("mineName")] private readonly Label mineName = null!;
    [Child("mineNumBox/mineNum")] private readonly Label mineNum = null!;
    [Child("mineNumBox/mineImg")] private readonly Sprite mineImg = null!;
    [Child("mineBigImg")] private readonly Sprite mineBigImg = null!;
    [Child("fieldImg")] private readonly Sprite fieldImg = null!;
    [Child("mineListBox/mine{1..4}")] private readonly Node[] mines = null!;
    [Child("mineListBox/mine{1..4}/itemMineTeamList")] private readonly ItemMineTeamList[] items = null!;
    [Child("clickBox")] private readonly Node clickBox = null!;
    [Child("rigListBox")] private readonly Node rigListBox = null!;
    [Child("rigListBox/mineRigGridBox/mineRigList")] private readonly Grid<ItemMineRigList> mineRigList = null!;

    /// <summary>By fleet: its power, which the player knows once he has looked at its ships.</summary>
    private readonly Dictionary<long, long> powers = [];

    /// <summary>One for each place, shown while it is free.</summary>
    private List<Button> PickButtons => [.. mines.Select(mine => mine.Find<Button>("pickBt")!)];

    /// <summary>
    /// Set by View before it asks for the ships. The reply is filed in powers under this id, so it
    /// names the fleet asked for last.
    /// </summary>
    private long viewedFleet;
    private int allMineNum;

    /// <summary>"00:11:57"</summary>
    public static string TimeToGather(int amount, float perSecond) =>
        perSecond > 0 ? IncClass.secondToTime((int)MathF.Ceiling(amount / perSecond)) : "-";

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_map_res_data_get_mine_info reply:
                getMineList(reply);
                break;
            case recv_map_res_data_ref_mine_info { mine_info: { } slot } push:
                ShowStock(push.mine_num);
                refreshMineItem(slot);
                // Comes after refreshMineItem, which hides the button of a place that was just
                // taken. Otherwise TellDispatch could offer that very place as free.
                TellDispatch(slot);
                break;
            case recv_map_res_data_get_team_list reply:
                rigListBox.Active = true;
                // Kept for openWarWin, which passes it on as EnemyPower. A fleet that was never
                // looked into gives 0 there.
                powers[viewedFleet] = RaidLooks.PowerOf(reply.hero_list);
                mineRigList.Fill(reply.hero_list, (row, captain) => row.initData(captain), captain => captain.user_hero_id);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        Net.send(send_map_res_data_log_out.Id);
    }

    internal void hideAllAct()
    {
        Array.ForEach(items, item => item.hideAtcBox());
        clickBox.Get<TouchArea>()!.Click = null;
        // With no menu open, the first free place leads again.
        ShowLead(isChosen: false);
    }

    /// <summary>While a row shows its menu, a click beside it closes that.</summary>
    internal void CatchClicks()
    {
        // The handler removes itself on its first click, since hideAllAct sets it back to null.
        clickBox.Get<TouchArea>()!.Click = _ => hideAllAct();
        ShowLead(isChosen: true);
    }

    /// <summary>Counts down between the server's messages.</summary>
    /// <returns>How much of it was there.</returns>
    internal int Take(int units)
    {
        // Never gives more than there is: with 3 left and 5 asked for, it returns 3 and the stock
        // becomes 0. A row that draws later in the same frame gets only what the earlier ones
        // left.
        units = Math.Min(units, allMineNum);
        ShowStock(allMineNum - units);
        return units;
    }

    internal void View(long fleet)
    {
        viewedFleet = fleet;
        Net.send(new send_map_res_data_get_team_list { mission_id = fleet });
    }

    /// <param name="occupant">Who gathers there.</param>
    internal void openWarWin(int position, proto_mine_info? occupant = null) =>
        WarWin.Open(new(BattleType.Sigle, Target, map_res_config.GetObj(Target.res_id).Name)
        {
            MinePosition = position, Owner = occupant?.user_id ?? 0, EnemyPower = (int)powers.GetValueOrDefault(occupant?.mission_id ?? 0),
        });

    protected override void ShowTarget()
    {
        mineName.Text = map_res_config.GetObj(Target.res_id).Name;
        fieldImg.PictureName = IncClass.PictureOf(Target);
        mineImg.PictureName = IncClass.ResourceIconOf(Target);
        mineBigImg.PictureName = Target.sort_id switch { MapItemSort.Metal => "WinBg2", MapItemSort.Particle => "WinBg3", _ => "WinBg4" };
        foreach (var (index, item) in items.Index())
        {
            // The rows must be joined before the reply comes, because initData and clearData use
            // the window and the button.
            item.Join(this, index + 1, mines[index].Find<Button>("pickBt")!);
        }

        Net.send(new send_map_res_data_get_mine_info { map_id = Target.id });
    }

    private void getMineList(recv_map_res_data_get_mine_info reply)
    {
        mineName.Text = reply.mine_name;
        ShowStock(reply.mine_num);
        foreach (var (index, mine) in mines.Index())
        {
            // With an allow_num of 2, the places at index 0 and 1 are shown and the others hidden.
            // IsFree relies on this to pass over places that the field does not have.
            mine.Active = index < reply.allow_num;
            // refreshMineItem reaches only the slots in the list, so a place that is missing from
            // it has to be emptied here.
            if (!reply.mine_list.Exists(slot => slot.position == index + 1))
            {
                items[index].clearData();
            }
        }

        reply.mine_list.ForEach(refreshMineItem);
        // A row may have kept its menu open through initData, so the rows are asked once they are
        // all filled.
        ShowLead(isChosen: Array.Exists(items, item => item.IsChosen));
    }

    /// <summary>
    /// A position outside 1 to 4 finds no row and is ignored; 0 becomes index -1, for which
    /// ElementAtOrDefault gives null.
    /// </summary>
    private void refreshMineItem(proto_mine_info slot) => items.ElementAtOrDefault(slot.position - 1)?.initData(slot);

    /// <summary>A fleet that is being put together must not meet somebody else than the player has seen at its place.</summary>
    private void TellDispatch(proto_mine_info slot)
    {
        if (slot is { mine_info: { } holder } && slot.position == Common.battleMinePosition && holder.user_id != Common.battleTUserId)
        {
            // The next free place is passed on, counted from 1. If there is none, FindIndex gives
            // -1 and LosePlace gets 0.
            WarWin.Instance?.LosePlace(PickButtons.FindIndex(IsFree) + 1);
        }
    }

    /// <summary>Whoever opens a field wants to gather: its first free place leads until a commander is chosen.</summary>
    private void ShowLead(bool isChosen)
    {
        var buttons = PickButtons;
        // If no place is free, Find gives null, which equals no button, and they all become
        // Normal.
        var lead = isChosen ? null : buttons.Find(IsFree);
        buttons.ForEach(button => button.Kind = button == lead ? ButtonKind.Main : ButtonKind.Normal);
    }

    /// <summary>
    /// The row hides the button while a fleet is there, and getMineList hides its parent for a
    /// place beyond allow_num. Both have to be visible.
    /// </summary>
    private static bool IsFree(Button place) => place.Node.Active && place.Node.Parent!.Active;

    /// <summary>
    /// Sets the number and its label together. The stock is changed only through here, so the two
    /// agree.
    /// </summary>
    private void ShowStock(int stock) => mineNum.Text = Figures.Whole(allMineNum = stock);
}
