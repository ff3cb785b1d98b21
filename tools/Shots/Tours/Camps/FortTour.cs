using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Shots;

internal sealed class FortTour : Tour
{
    private const string Base = "Main/BaseBattleWin", League = "Main/LeagueBaseWin";

    public void Start()
    {
        OpenAfter<BaseBattleWin>(seconds: 0);
        Click($"{Base}/sideBox/AnchorBottomRight/userRankBt");
    }

    public void Garrison()
    {
        OpenAfter<BaseBattleWin>(seconds: 0);
        Click($"{Base}/mapBox/movePanel/positionBox/position20/bt");
    }

    public void Underway() => OpenAfter<BaseBattleWin>(seconds: 300);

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
        OpenAfter<BaseBattleWin>(seconds: 0);
        OnServer((world, player) => world.Module<BaseBattles>().Handle(player, new send_team_atk_battle_fort { atk_info = Order(player) }));
        Driver.Run(8);
        Click($"{Base}/mapBox/movePanel/positionBox/position15/bt");
    }

    public void LeagueBase() => OpenAfter<LeagueBaseWin>(seconds: 240);

    public void LeagueGarrison()
    {
        OpenAfter<LeagueBaseWin>(seconds: 0);
        Click($"{League}/mapBox/movePanel/positionBox/position15/bt");
    }

    public void LeagueFort()
    {
        OpenAfter<LeagueBaseWin>(seconds: 0);
        Driver.WaitUntil(() => LeagueBaseWin.Instance!._isOpen, "the beginning", 40);
        OnServer((world, player) => world.Module<LeagueBases>().Handle(player, new send_atk_guild_battle_fort { atk_info = Order(player) }));
        Driver.Run(8);
        Click($"{League}/mapBox/movePanel/positionBox/position15/bt");
    }

    private static proto_team_atk Order(Player player) =>
        new() { one2 = 15, formation_id = 1, hero_id_list = Fleets.Strongest(player, player.Get<Hangar>().IsReady).Captains };

    private void OpenAfter<T>(int seconds)
        where T : FortWin
    {
        Enter();
        OnServer((world, player) =>
        {
            if (typeof(T) == typeof(LeagueBaseWin))
            {
                world.Try(() => world.Module<LeagueBases>().Handle(player, new send_open_guild_battle_fort()));
            }
        });
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + typeof(T).Name, 1);
        Open<T>();
        Driver.Run(seconds);
    }
}
