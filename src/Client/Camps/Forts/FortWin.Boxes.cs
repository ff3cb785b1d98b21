/*
 * Fills the box of one fort and the single list in which the rankings appear. ShowRanking keeps
 * the way to fill that list in FillRanking, so that fresh ranks redraw whichever ranking was
 * opened last. showEnemyBox reads from the fort it is given, but its attack button leads on to
 * openWarWin, which works from nowBaseItem instead. BindBoxes has to run from OnCreate before the
 * buttons answer.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The box of a fort, and the rankings.</summary>
public abstract partial class FortWin
{
    [Child("enemyBox")] private readonly Node enemyBox = null!;
    [Child("enemyBox/fortName")] private readonly Label fortName = null!;
    [Child("enemyBox/fortImg")] private readonly Sprite fortImg = null!;
    [Child("enemyBox/leagueName")] private readonly Label leagueName = null!;
    [Child("enemyBox/firePowerLab")] private readonly Label firePowerLab = null!;
    [Child("enemyBox/leagueMoneyNum")] private readonly Label leagueMoneyNum = null!;
    [Child("enemyBox/enemyListBox/enemyGridBox/enemyList")] private readonly Grid<ItemEnemyList> enemyList = null!;
    [Child("enemyBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("enemyBox/warBt")] private readonly Button warBt = null!;
    [Child("sideBox/AnchorBottomRight/userRankBt")] private readonly Button userRankBt = null!;
    [Child("honorListBox")] private readonly Node honorListBox = null!;
    [Child("honorListBox/nameTitle")] private readonly Label nameTitle = null!;
    [Child("honorListBox/middleTitle")] private readonly Label middleTitle = null!;
    [Child("honorListBox/valueTitle")] private readonly Label valueTitle = null!;
    [Child("honorListBox/honorBox/leagueHonorList")] private readonly Grid<ItemBaseBattleRankList> leagueHonorList = null!;

    private List<proto_guild_rank_info> userRanks = [];

    /// <summary>Writes the ranking that was opened last as it is now.</summary>
    protected Action FillRanking { get; private set; } = () => { };

    protected bool IsBoxOpen => enemyBox.Active;

    protected abstract int MostRewards { get; }

    /// <summary>Refuses the box of a fort where a battle is running.</summary>
    protected abstract int InBattleText { get; }

    public virtual void showEnemyBox(ItemBaseBattlePositionList position)
    {
        // The pattern also fails if dataVo is null, so below this point fort is set and has no
        // battle.
        if (position.dataVo is not { battle_id: < 1 } fort)
        {
            IncClass.tipTextWin(InBattleText);
            return;
        }

        enemyBox.Active = true;
        fortName.Text = IncClass.Inter(Say.Fort, fort.id % FortChart.IdsPerLevel);
        fortImg.PictureName = position.Button.PictureName;
        leagueName.Text = FortNames.HolderOf(fort);
        firePowerLab.Text = Figures.Whole(fort.power);
        leagueMoneyNum.Text = Figures.Whole(fort.game_money);
        warBt.Text = Game.WordsOf(position._state == FortState.Countdown ? "@Send a fleet" : "@Attack");
        enemyList.Fill(fort.rig_list, (row, ships) => row.initData(ships, isShowName: true), ships => (ships.rig_id, ships.rig_rank));
        // Of too many goods a random choice is shown, drawn anew at each opening: with a limit of
        // 12, 15 goods leave out 3. Up to the limit they keep the order in which they came.
        var rewards = fort.goods_list.Count > MostRewards ? fort.goods_list.Shuffle().Take(MostRewards) : fort.goods_list;
        goodsList.Fill(rewards, (cell, goods) =>
        {
            cell.initData(goods);
            cell.hideNum();
        });
    }

    /// <summary>
    /// A null entry, for someone not in the ranking, shows a dash. The button needs a child named
    /// numLab.
    /// </summary>
    protected static void ShowOwnRank(Button button, proto_guild_rank_info? entry) =>
        button.Node.Find<Label>("numLab")!.Text = entry is null ? "-" : $"{entry.rank}";

    protected void HideEnemyBox() => enemyBox.Active = false;

    protected void TakeUserRanks(List<proto_guild_rank_info> ranks)
    {
        userRanks = ranks;
        // The user id alone is not enough, since entries name their server as well.
        ShowOwnRank(userRankBt, ranks.Find(entry => entry.user_id == Common.userId && FortNames.IsOwnServer(entry.server_id)));
        // Does nothing until a ranking has been opened once.
        FillRanking();
    }

    protected void ShowRanking(
        Func<List<proto_guild_rank_info>> ranks, Action<ItemBaseBattleRankList, proto_guild_rank_info> fill, string name, string middle,
        string value)
    {
        honorListBox.Active = true;
        nameTitle.Text = name;
        middleTitle.Text = middle;
        valueTitle.Text = value;
        leagueHonorList.Reset();
        // The list is fetched through a function at each fill, because newer replies replace the
        // list itself; a captured list would go on showing the old ranks. The key joins server,
        // league and user, so it serves rows of leagues as well as of players.
        FillRanking = () => leagueHonorList.Fill(ranks(), fill, entry => (entry.server_id, entry.short_guild_info.guild_id, entry.user_id));
        FillRanking();
    }

    private void BindBoxes()
    {
        warBt.Click = _ => openWarWin();
        userRankBt.Click = _ => ShowRanking(
            () => userRanks, (row, entry) => row.initUserRank(entry), Game.WordsOf("@Commander"), Game.WordsOf("@League"),
            Game.WordsOf("@League honour"));
    }
}
