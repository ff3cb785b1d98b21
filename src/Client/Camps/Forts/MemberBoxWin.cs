/*
 * Lists the leagues that fight at a fort or at a thing on the star map, and opens the choice of a
 * fleet to join them. The two initData overloads serve these two cases: the first reads the chosen
 * fort from BaseBattleWin, the second remembers the current map item in scene. Both buttons look
 * for an open BaseBattleWin when they are clicked, and close this box afterwards.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Who fights at a fort or at a thing on the star map, league by league, and the way to join them.</summary>
public sealed class MemberBoxWin : BaseUI
{
    [Child("noLeagueTip")] private readonly Node noLeagueTip = null!;
    [Child("leagueArrayListBox/leagueArrayGridBox/leagueArrayList")]
    private readonly Grid<ItemBaseBattleWinTeamListPlayer> leagueArrayList = null!;
    [Child("joinBattleBt")] private readonly Button joinBattleBt = null!;
    [Child("pirateItem")] private readonly Node pirateItem = null!;
    [Child("pirateItem/leagueImg")] private readonly Sprite leagueImg = null!;
    [Child("pirateItem/leagueName")] private readonly Label leagueName = null!;
    [Child("pirateItem/shipNumLab")] private readonly Label shipNumLab = null!;
    [Child("pirateItem/powerNumLab")] private readonly Label powerNumLab = null!;
    [Child("pirateItem/infoBt")] private readonly Button infoBt = null!;

    /// <summary>The thing on the map whose battle it shows.</summary>
    private MapItem? scene;

    public static MemberBoxWin? Instance => Windows.Find<MemberBoxWin>();

    public void initData(List<proto_guild_atk_info> leagues)
    {
        noLeagueTip.Active = leagues.Count == 0;
        // The key joins server and league, as a league's number alone need not be unique across
        // servers.
        leagueArrayList.Fill(
            leagues, (row, league) => row.initData(league), league => (league.server_id, league.short_guild_info.guild_id));
        // Without the window or a chosen fort the pattern fails, and the button is hidden just as
        // it is during a battle or when the player already takes part.
        joinBattleBt.Node.Active = BaseBattleWin.Instance?.nowBaseItem is { _state: not FortState.Battle, _isHaveMe: false };
    }

    public void initData(List<proto_user_ask_info> players)
    {
        // Kept for the click, since the current item of the map may have changed by then.
        scene = Common.nowMapItem;
        noLeagueTip.Active = players.Count == 0;
        // Grouping yields no empty groups, which the row needs because it reads the first player.
        leagueArrayList.Fill(
            players.GroupBy(player => player.short_guild_info.guild_id), (row, league) => row.initData([.. league]), league => league.Key);
    }

    /// <summary>Puts the holder of a fort above the list.</summary>
    public void initNpcData(int icon, string name, int ships, int power)
    {
        // Call this after initData, which would turn the tip on again for an empty list.
        noLeagueTip.Active = false;
        pirateItem.Active = true;
        leagueImg.PictureName = icon > 0 ? $"league{icon}" : "Icon:SkullCrossbones";
        leagueName.Text = name;
        shipNumLab.Text = Figures.Whole(ships);
        powerNumLab.Text = Figures.Whole(power);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        joinBattleBt.Click = _ => openBattleHeroWin();
        infoBt.Click = _ => showBaseBattleInfoBox();
    }

    private void showBaseBattleInfoBox()
    {
        if (BaseBattleWin.Instance is { nowBaseItem: { } fort } window)
        {
            window.showEnemyBox(fort);
        }

        closeWin();
    }

    private void openBattleHeroWin()
    {
        // An open fort window goes before the map item. The item may have gone while the box was
        // open, hence the test of Alive; the box closes in either case.
        if (BaseBattleWin.Instance is { } window)
        {
            window.openWarWin();
        }
        else if (scene is { Alive: true } item)
        {
            WarWin.Open(new(BattleType.None, item.dataVo, item._name)
            {
                Place = item.Node.Position, Area = Common.mapAreaId, BattleId = item._battleId,
            });
        }

        closeWin();
    }
}
