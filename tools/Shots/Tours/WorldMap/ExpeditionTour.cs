/*
 * Fights along the expedition road on the local server and then opens the expedition window at the
 * point reached. OpenAfter plays the given number of towns, and the public methods start from it,
 * directly or through one another, before clicking further.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Shots;

internal sealed class ExpeditionTour : Tour
{
    private const string Road = "Main/MarchWin/cutBox/townPanel";

    public void Start() => OpenAfter(towns: 0);

    public void Underway() => OpenAfter(towns: 5);

    public void End() => OpenAfter(towns: 12);

    public void Town()
    {
        OpenAfter(towns: 7);
        // After seven towns box 7 is the one still closed. It is taken first, and then town 8, the
        // next to fight, is clicked.
        Click($"{Road}/townBox7/boxBt");
        Driver.Run(3);
        Click($"{Road}/townBox8/townBt");
    }

    public void Fleet()
    {
        Town();
        Click("Main/MarchWin/enemyBox/warBt");
    }

    public void GreatBox()
    {
        Start();
        Click("Main/MarchWin/bigBoxBt");
    }

    public void Help()
    {
        Start();
        Click("Main/MarchWin/helpBt");
    }

    /// <summary>The box of the last town that was freed is still to be taken.</summary>
    private void OpenAfter(int towns)
    {
        Enter();
        OnServer((world, player) =>
        {
            var expeditions = world.Module<Expeditions>();
            RaiseVip(player, 4);
            player.LogType = Reason.Silent;
            for (var town = 1; town <= towns; town++)
            {
                // Asked for again before each town, because the last fight changed the hit points.
                // Captains without a ship or with a destroyed one drop out, and the five with the
                // most hit points left go.
                var fit = expeditions.Handle(player, new send_team_expedition_hero_list()).hero_list
                    .Where(captain => captain.user_rig_info is { is_kill: false })
                    .OrderByDescending(captain => captain.user_rig_info!.now_hp);
                expeditions.Handle(player, new send_team_atk_expedition
                {
                    atk_info = new() { one2 = town, one3 = 1, hero_id_list = [.. fit.Take(5).Select(captain => captain.user_hero_id)] },
                });
                // With towns at 5, boxes 1 to 4 are taken and box 5 stays; with 0 the loop does
                // not run at all.
                if (town < towns)
                {
                    expeditions.Handle(player, new send_expedition_receive_goods { position = town });
                }
            }
        });
        Driver.Run(4);
        FromCity("marchBt");
    }
}
