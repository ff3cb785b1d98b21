/*
 * Shows two kinds of war over forts: the fort battle, reached from the calendar by ToBattle, and
 * the league base, reached from the league window by ToLeagueBase. Both helpers take the seconds
 * to run before the scene goes on, where 0 means the start of the war. Scenes with the player's
 * own fleet send an attack order straight to the server module and then open the fort that was
 * attacked.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class FortTour : Tour
{
    private const string Base = "Main/BaseBattleWin", League = "Main/LeagueBaseWin";

    public void Start()
    {
        ToBattle(seconds: 0);
        Click($"{Base}/sideBox/AnchorBottomRight/userRankBt");
    }

    public void Garrison()
    {
        ToBattle(seconds: 0);
        Click($"{Base}/mapBox/movePanel/positionBox/position20/bt");
    }

    public void Underway() => ToBattle(seconds: 300);

    public void Players()
    {
        Underway();
        Click($"{Base}/sideBox/AnchorBottomRight/userRankBt");
    }

    public void Leagues()
    {
        Underway();
        Click($"{Base}/sideBox/AnchorBottomRight/leagueRankBt");
    }

    public void Members()
    {
        ToBattle(seconds: 0);
        // The order names fort 15, so the click below must be on position15 to show the player's
        // fleet. The eight seconds between let the client follow.
        OnServer((world, player) => world.Module<BaseBattles>().Handle(player, new send_team_atk_battle_fort { atk_info = Order(player) }));
        Driver.Run(8);
        Click($"{Base}/mapBox/movePanel/positionBox/position15/bt");
    }

    public void Report()
    {
        Members();
        Click("Main/MemberBoxWin/closeBt");
        var battle = 0L;
        // Gives the fight at fort 15 time to take place before its battle id is read from the
        // latest war.
        Driver.Run(24);
        OnServer((world, _) => battle = world.Module<FortWars>().Latest(0)!.Find(15)!.BattleId);
        Show(() => Main.Instance.EnterBattle(battle, BattleType.BaseBattle, isIndex: true));
        Driver.WaitFor("Main/BattleReportWin/gvgReportPanel", 200);
        Driver.Run(2);
    }

    public void LeagueBase() => ToLeagueBase(seconds: 240);

    public void LeagueGarrison()
    {
        ToLeagueBase(seconds: 0);
        Click($"{League}/mapBox/movePanel/positionBox/position15/bt");
    }

    public void LeagueFort()
    {
        ToLeagueBase(seconds: 0);
        // An order is sent only once the window reports the war as open, with 40 as the limit of
        // the wait.
        Driver.WaitUntil(() => LeagueBaseWin.Instance!._isOpen, "the beginning", 40);
        OnServer((world, player) => world.Module<LeagueBases>()
            .Handle(player, new send_atk_guild_battle_fort { atk_info = Order(player) }));
        Driver.Run(8);
        Click($"{League}/mapBox/movePanel/positionBox/position15/bt");
    }

    /// <summary>
    /// An attack on fort 15 in formation 1 by the strongest fleet of captains who are ready.
    /// Changing one2 means changing the position clicked in Members and LeagueFort.
    /// </summary>
    private static proto_team_atk Order(Player player) =>
        new() { one2 = 15, formation_id = 1, hero_id_list = Fleets.Strongest(player, player.Get<Hangar>().IsReady).Captains };

    private void ToBattle(int seconds)
    {
        FromCalendar(EventKind.FortBattle);
        Driver.Run(seconds);
    }

    private void ToLeagueBase(int seconds)
    {
        Enter();
        // The war is opened on the server before the league window is entered, so that there is
        // one to go into.
        OnServer((world, player) => world.Try(() => world.Module<LeagueBases>().Handle(player, new send_open_guild_battle_fort())));
        FromLeague("baseBattleBt");
        Click(Control(WinName.LeagueWin, "enterBt"));
        Driver.Run(seconds);
    }
}
