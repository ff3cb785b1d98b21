using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>
/// What players see of one subsystem, window by window and tab by tab. Every public method is a scene: <c>BagTour.Materials</c> is
/// "Bag-Materials". It starts in a new game at the login, and the picture is taken when it returns.
/// </summary>
internal abstract class Tour
{
    protected const string LongName = "Wolfgang von Silberau";
    protected const string LongLeague = "Brotherhood of the Rim";
    protected const int Millions = 123_456_789;

    private bool hasEntered;

    public GameDriver Driver { protected get; set; } = null!;

    /// <summary>Somebody plays on when the scene is over: the city lies behind its windows, and the league is the one that the server knows.</summary>
    public bool IsPlayedOn { private get; set; }

    /// <summary>Logs in as somebody who owns a lot and whose names are long: a window with room for him has room for everybody.</summary>
    protected void Enter()
    {
        if (hasEntered)
        {
            return;
        }

        EnterAsNewcomer();
        OnServer(MakeRich);
        if (!IsPlayedOn)
        {
            Common.userVo.short_guild_info = new() { is_no_key = true, guild_id = 1, guild_name = LongLeague, guild_nickname = LongLeague, guild_icon_id = 3 };
        }

        // Until the toasts about all this are gone.
        Driver.Run(3.5);
        (Common.isAcccount, Common.isMyAccount) = (false, true);
        Credentials.SetPair(Credentials.VisitorKey, LongName, LongName);
    }

    /// <summary>Logs in, and loads the city or the map.</summary>
    protected void Enter(string scene)
    {
        Enter();
        if (IsPlayedOn && scene == WinName.City)
        {
            // The city was loaded before the gifts came.
            Show(CityWin.Instance!.refreshData);
            return;
        }

        Main.Instance.openScene(scene);
        WaitForScene();
    }

    /// <summary>Logs in without any gifts, for pictures of empty windows.</summary>
    protected void EnterAsNewcomer()
    {
        hasEntered = true;
        Driver.Enter();
        if (IsPlayedOn)
        {
            Main.Instance.openScene(WinName.City);
            WaitForScene();
        }
    }

    /// <summary>Changes the world, and lets the news arrive.</summary>
    protected void OnServer(Action<World, Player> change)
    {
        Driver.Server.Do(world =>
        {
            var me = world.Players.Single(player => player.Id == Common.userId);
            change(world, me);

            // Known before it is pushed, a VIP level opens no window over the scene.
            Common.userVo.vip_lv = me.Info.vip_lv;
        });
        Driver.Run(0.1);
    }

    /// <summary>Opens a window, after logging in if the scene has not yet.</summary>
    protected void Open<T>(Action<T>? fill = null)
        where T : WindowBase => Show(() =>
    {
        var window = Main.Open<T>();
        fill?.Invoke(window);
    });

    /// <summary>Does something, after logging in if the scene has not yet, and waits for the screen to stand still.</summary>
    protected void Show(Action open, double seconds = 1)
    {
        Enter();
        open();
        Driver.Run(seconds);
    }

    /// <summary>Clicks one control after the other: "Main/BagWin/AnchorCenter/materialTypeBt".</summary>
    protected void Click(params string[] paths)
    {
        foreach (var path in paths)
        {
            Driver.Click(path);
            Driver.Run(1.5);
        }
    }

    protected void WaitForScene()
    {
        Driver.WaitUntil(() => Windows.IsOpen(WinName.SysWin) && !Driver.IsLoading, "the scene", 20);
        Driver.Run(1);
    }

    private static void MakeRich(World world, Player player)
    {
        var user = player.Info;
        player.LogType = Reason.Silent;
        world.FillPlayground(player);

        // Low enough for the scenes to show what is still to be built.
        world.Module<Buildings>().Fill(player, 4);
        (user.my_user_name, user.fire_power) = (LongName, Millions);
        (user.money, user.game_money, user.metal, user.particle) = (Millions, Millions, user.metal_max, user.particle_max);
        foreach (var row in item_config.GetList())
        {
            player.Give(GoodsSort.Item, row.Id, row.Id % 7 == 0 ? Millions : row.Id);
        }

        foreach (var row in material_config.GetList())
        {
            player.Give(GoodsSort.Material, row.Id, row.Id);
        }
    }
}
