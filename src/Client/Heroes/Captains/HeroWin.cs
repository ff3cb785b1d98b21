/*
 * Shows the captains as rows of heroList and keeps rows, counts and open boxes in step with the
 * server. OnStart asks for the list, and what comes back enters through requestData, which hands
 * it to a handler by its type. getHeroList fills the rows and makes the first choice; after that a
 * change of choice redraws the details through showHeroInfo, while refreshHeroInfo renews the rows
 * in place. Common.chooseHeroId tells getHeroList whom to choose, and is cleared on closing.
 * Experience books are counted before they are sent, so refreshHeroInfo and closeWin call
 * sendAddExp first.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's captains: a list, the chosen one with ship and skills, and boxes for all that can be done with them.</summary>
public sealed partial class HeroWin : BaseUI, IServerWindow
{
    /// <summary>In place of a captain, the window opens on one for whom a ship without a captain waits.</summary>
    public const long AnyWhoseShipWaits = -1;

    [Child("AnchorCenter/heroListBox/heroListGridBox/heroList")] private readonly Grid<ItemHeroWinHeroList> heroList = null!;
    [Child("AnchorCenter/heroListBox/heroListGridBox")] private readonly ScrollView heroListView = null!;
    [Child("AnchorCenter/heroNumLab")] private readonly Label heroNumLab = null!;
    [Child("AnchorCenter/noneOfTypeLab")] private readonly Node noneOfTypeLab = null!;
    [Child("AnchorCenter/addHeroBt")] private readonly Button addHeroBt = null!;
    [Child("AnchorCenter/sortBt")] private readonly Button sortBt = null!;
    [Child("AnchorCenter/sortBt/sortNameLab")] private readonly Label sortNameLab = null!;
    [Child("AnchorCenter/sortBox")] private readonly Node sortBox = null!;
    [Child("AnchorCenter/sortBox/closeBt")] private readonly TouchArea sortBoxBg = null!;
    [Child("AnchorCenter/sortBox/shipSortAllBt")] private readonly Button shipSortAllBt = null!;
    [Child("AnchorCenter/sortBox/shipSortBt{1..5}")] private readonly Button[] shipSortBts = null!;

    private int _maxHeroNum;

    /// <summary>The type of ship whose captains are listed; 0 for all.</summary>
    private int nowRigTypeId;

    public static HeroWin? Instance => Windows.Find<HeroWin>();

    /// <summary>
    /// Null until a row has been chosen; getHeroList recognises its first useful answer by that.
    /// </summary>
    public ItemHeroWinHeroList? nowHeroItem => heroList.Chosen;

    public IReadOnlyList<ItemHeroWinHeroList> heroItemVos => heroList.Rows;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_hero_list reply:
                getHeroList(reply);
                break;
            case recv_hero_ref_hero push:
                refreshHeroInfo(push);
                break;
            case recv_hero_user_rig_list reply:
                getRigList(reply);
                break;
            case recv_hero_out reply:
                fireHero(reply);
                break;
            case recv_hero_use_exp_item reply:
                returnAddExp(reply);
                break;
            case recv_hero_update_name reply:
                changeHeroNameBack(reply);
                break;
            case recv_get_hero_baptize_info reply:
                getHeroWashInfo(reply);
                break;
            case recv_baptize_hero reply:
                getWashBack(reply);
                break;
            case recv_lock_hero_baptize reply:
                lockWashNeedItem(reply);
                break;
            case recv_save_baptize_hero reply:
                saveWashBack(reply);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    /// <summary>The dispatch window may lie below, and asks again who can go.</summary>
    public override void closeWin()
    {
        // Books already counted for the captain are sent before the window is taken down.
        sendAddExp();
        base.closeWin();
        Common.chooseHeroId = 0;
        if (Windows.IsOpen(WinName.WarWin))
        {
            WarWin.AskForCaptains();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        heroList.Changed = _ => showHeroInfo();
        heroList.Details = infoBox;
        addHeroBt.Click = _ => addHero(Say.AskGoRecruiting);
        sortBt.Click = _ => sortBox.Active = !sortBox.Active;
        sortBoxBg.Click = IncClass.closeMiniWin;
        // The position in this sequence is the type itself: "all" is put in front as 0, so
        // shipSortBt1 gets 1 and shipSortBt5 gets 5, to be compared with rig_type_id in Filter.
        foreach (var (type, button) in shipSortBts.Prepend(shipSortAllBt).Index())
        {
            button.Click = go => chooseShipSort(go, type);
        }

        BindShips();
        BindExp();
        BindNameAndDismissal();
        BindWash();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_hero_list.Id);
    }

    /// <summary>
    /// Overwrites rig_type_num in the records themselves with the number of ships of the captain's
    /// type; a type that is missing from the counts gives 0. MayBoard, ShowState and IsWanted all
    /// read that number, so this must run before rows are filled or a captain is looked for.
    /// </summary>
    private static void CountShips(IEnumerable<proto_hero_info> heroes, List<proto_user_rig_type_num> counts)
    {
        foreach (var hero in heroes)
        {
            hero.rig_type_num = (short)(counts.Find(count => count.rig_type_id == hero.rig_type_id)?.num ?? 0);
        }
    }

    /// <summary>
    /// Captains who could board a ship come first, then all by level; or the captain that the window was opened for, and then the others,
    /// the lowest first.
    /// </summary>
    private void getHeroList(recv_get_hero_list reply)
    {
        // Must be read before the rows are filled and one is chosen. After an empty list nothing
        // is chosen, so the next answer counts as the first again.
        var isFirstList = nowHeroItem is null;
        masterExpList = reply.master_list;
        _maxHeroNum = reply.max_num;
        CountShips(reply.hero_list, reply.rig_type_list);
        var byLevel = reply.hero_list.OrderByDescending(hero => hero.hero_lv).ThenByDescending(hero => hero.user_rig_id).ToList();
        // If nobody fits the wish, or there was none, the highest level is taken; null means that
        // there are no captains at all.
        var first = byLevel.Find(IsWanted) ?? byLevel.FirstOrDefault();
        // Those who may board are turned round, so the lowest level leads. With A 30, E 12 and D 5
        // aboard and B 20 and C 10 waiting, the rows are C, B, A, E, D. If the window was opened
        // for E they are C, B, E, D, A: the sort by "is not the wanted one" is stable and only
        // lifts E out of the reversed rest.
        var waiting = byLevel.FindAll(ItemHeroWinHeroList.MayBoard);
        waiting.Reverse();
        var others = byLevel.Except(waiting);
        ShowHeroes([.. waiting, .. Common.chooseHeroId > 0 ? others.Reverse().OrderBy(hero => hero != first) : others]);
        if (first is null)
        {
            addHero(Say.AskRecruitFirstCaptain);
            return;
        }

        // The guide finds captains without a ship by these names.
        foreach (var (index, hero) in byLevel.Where(hero => hero.user_rig_id == 0).Index())
        {
            // The number runs through all captains without a ship, highest level first, and does
            // not start again for each type: type 2 followed by type 1 gives ItemHeroListFree2_1
            // and ItemHeroListFree1_2. The row exists, as the rows were just filled from the same
            // list.
            RowOf(hero.user_hero_id)!.Node.Name = $"ItemHeroListFree{hero.rig_type_id}_{index + 1}";
        }

        // After a later answer the captain stays whom the player has chosen: a box may be open about him.
        if (!isFirstList)
        {
            return;
        }

        heroList.Choose(row => row.dataVo == first);

        // A quick second click was meant for what lay there before the window, and would send the captain ashore.
        Stage.Input.Renew(downRigBt.Node);
        // The test is repeated because first may be only the fallback, whom nobody asked for.
        if (IsWanted(first) && first.user_rig_id == 0)
        {
            IncClass.buttonTip(upRigBt.Node);
        }

        // With AnyWhoseShipWaits a ship must really be left over: 3 ships of a type and 2 captains
        // aboard such ships fit, 3 and 3 do not. MayBoard is looser and does not subtract the
        // ships already led.
        bool IsWanted(proto_hero_info hero) => Common.chooseHeroId == AnyWhoseShipWaits
            ? hero.user_rig_id == 0 && hero.rig_type_num > CrewsOf(hero.rig_type_id)
            : hero.user_hero_id == Common.chooseHeroId;

        int CrewsOf(int rigType) => reply.hero_list.Count(hero => hero.rig_type_id == rigType && hero.user_rig_id > 0);
    }

    private void refreshHeroInfo(recv_hero_ref_hero push)
    {
        // The rows are filled anew, and would forget books that have been counted but not sent.
        sendAddExp();
        // Keeps the old record, since the loop below may give the row a new one; the levels are
        // compared at the end.
        var before = nowHeroItem?.dataVo;
        // The counts concern captains outside the push too, so the records already in the rows are
        // updated along with the new ones.
        CountShips(push.hero_list.Concat(heroItemVos.Select(row => row.dataVo)), push.rig_type_list);
        foreach (var row in heroItemVos)
        {
            // A captain who is not in the push keeps the old record, but is drawn again for the
            // new ship count. Captains without a row are not added here.
            row.initData(push.hero_list.Find(hero => hero.user_hero_id == row._id) ?? row.dataVo);
        }

        if (nowHeroItem is not { } chosen)
        {
            return;
        }

        showHeroInfo();
        // The open list of ships shows who leads each, which the push may have changed, so it is
        // asked for again.
        if (chooseRigBox.Active)
        {
            Net.send(new send_hero_user_rig_list { user_hero_id = chosen._id });
        }

        if (expBox.Active)
        {
            getExpBookItemList();
        }

        // If the push left the chosen captain out, both sides are the same record and nothing is
        // played.
        if (chosen.dataVo.hero_lv > before!.hero_lv)
        {
            PlayLevelUp();
        }
    }

    private ItemHeroWinHeroList? RowOf(long heroId) => heroItemVos.FirstOrDefault(row => row._id == heroId);

    /// <summary>
    /// The number above the list counts all captains, whatever type is picked. Filter runs again so
    /// that new rows obey the picked type too.
    /// </summary>
    private void ShowHeroes(List<proto_hero_info> heroes)
    {
        heroList.Fill(heroes, (row, hero) => row.initData(hero), hero => hero.user_hero_id);
        heroNumLab.Text = Figures.OutOf(heroes.Count, _maxHeroNum);
        Filter();
    }

    private void chooseShipSort(Node go, int type)
    {
        sortNameLab.Text = go.Find<Label>("sortNameLab")!.Text;
        sortBox.Active = false;
        nowRigTypeId = type;
        Filter();
    }

    /// <summary>
    /// Rows are only hidden, never removed, and the choice is left alone, so the chosen captain may
    /// be one who is not visible. The grid is laid out after the rows have been switched, and the
    /// view then returns to its start.
    /// </summary>
    private void Filter()
    {
        foreach (var row in heroItemVos)
        {
            row.Node.Active = nowRigTypeId == 0 || row.dataVo.rig_type_id == nowRigTypeId;
        }

        // Speaks up only when there are captains but none of the picked type; an empty list is
        // answered by the recruiting question instead.
        noneOfTypeLab.Active = heroItemVos.Count > 0 && !heroItemVos.Any(row => row.Node.Active);
        heroList.Node.Get<Grid>()!.Relay();
        heroListView.Reset();
    }

    private void addHero(int question) => IncClass.confirmWin(IncClass.Inter(question), "@To the quarters", openEmployWin);

    private void openEmployWin(object? obj)
    {
        // Closing goes through this class's own closeWin, so counted books are still sent on the
        // way to the quarters.
        Main.Open<EmployHeroWin>();
        closeWin();
    }
}
