using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>
/// What players see of one subsystem, window by window and tab by tab. Every public method is a scene: <c>BagTour.Materials</c> is
/// "Bag-Materials". It starts in a new game at the login, and the picture is taken when it returns. Each window needs one scene that walks
/// to it without a shortcut (see <see cref="DoorWatch"/>); what a scene arranges on the server is none.
/// </summary>
internal abstract partial class Tour
{
    protected const string LongName = "Wolfgang von Silberau", OthersLongName = "Maximiliane Sternberg";
    protected const string LongLeague = "Brotherhood of the Rim";
    protected const int Millions = 123_456_789;

    /// <summary>A scene that follows another in the same game finds the player logged in.</summary>
    private bool hasEntered = Common.userId != 0;
    private bool isInView;

    public GameDriver Driver { protected get; set; } = null!;

    /// <summary>Somebody plays on when the scene is over: the city lies behind its windows.</summary>
    public bool IsPlayedOn { private get; set; }

    /// <summary>Nothing is given to the player, and features are as closed as for a newcomer. Many scenes then find no way.</summary>
    public bool IsForNewcomer { private get; set; }

    public DoorWatch? Doors { private get; set; }

    /// <summary>Logs in as somebody who owns a lot and whose names are long: a window with room for him has room for everybody.</summary>
    protected void Enter()
    {
        if (hasEntered)
        {
            return;
        }

        EnterAsNewcomer();
        if (IsForNewcomer)
        {
            return;
        }

        OnServer(MakeRich);
        CityWin.Instance?.refreshData();

        // Until the toasts about all this are gone.
        Driver.Run(3.5);
        Overlook(() =>
        {
            Common.isAcccount = false;
            Common.isMyAccount = true;
        });
        Credentials.SetPair(Credentials.VisitorKey, LongName, LongName);
    }

    /// <summary>Logs in, and loads the city or the map.</summary>
    protected void Enter(string scene) => Overlook(() =>
    {
        Enter();
        isInView = true;
        if (IsPlayedOn && scene == WinName.City && IncClass.isShown(WinName.CityWin))
        {
            // The city was loaded before the scene arranged anything.
            Show(CityWin.Instance!.refreshData);
            return;
        }

        Main.Instance.openScene(scene);
        WaitForScene();
    });

    /// <summary>Logs in without any gifts, for pictures of empty windows.</summary>
    protected void EnterAsNewcomer() => Overlook(() =>
    {
        if (hasEntered)
        {
            return;
        }

        hasEntered = true;
        Driver.Enter();
        if (IsPlayedOn)
        {
            Main.Instance.openScene(WinName.City);
            WaitForScene();

            // The first walk shows the city anew, with what the scene has arranged by then.
            isInView = false;
        }
    });

    /// <summary>Starts the game anew as another build or with another server, past its agreement.</summary>
    protected void Restart(string startUpFile = "config.json", ServerSettings? settings = null)
    {
        Driver.Stage.Preferences.Set(PrefsName.IsNoTipAgreement, 1);
        Driver.Restart(startUpFile, settings);
        Driver.Run(1);
    }

    protected static void RaiseVip(Player player, short level)
    {
        player.Info.vip_lv = level;
        player.Info.now_vip_exp = vip_function_config.Of(level)!.Exp;
    }

    /// <summary>Changes the world, and lets the news arrive. Messages that a scene makes up go through <see cref="Pretend"/>.</summary>
    protected void OnServer(Action<World, Player> change)
    {
        Driver.Server.Do(world =>
        {
            var me = world.Players.Single(player => player.Id == Common.userId);
            change(world, me);

            // Known before it is pushed, a VIP level opens no window over the scene.
            Overlook(() => Common.userVo.vip_lv = me.Info.vip_lv);
        });
        Driver.Run(0.1);
    }

    /// <summary>A shortcut: sends the client a message that the server did not mean to send.</summary>
    protected void Pretend<T>(T message)
        where T : IMessage => Show(() => OnServer((_, player) => player.Push(message)));

    /// <summary>A shortcut: opens a window.</summary>
    protected void Open<T>(Action<T>? fill = null)
        where T : WindowBase => Show(() =>
    {
        var window = Main.Open<T>();
        fill?.Invoke(window);
    });

    /// <summary>
    /// A shortcut: calls the game, over the city unless the scene has entered another view, and waits for the screen to stand still.
    /// </summary>
    protected void Show(Action open, double seconds = 1)
    {
        EnterUnlessInView();
        Doors?.NoteShortcut("calls the game");
        open();
        Driver.Run(seconds);
    }

    /// <summary>Clicks one control after the other: "Main/BagWin/AnchorCenter/materialTypeBt".</summary>
    protected void Click(params string[] paths)
    {
        foreach (var path in paths)
        {
            Click(Driver.Get(path));
        }
    }

    /// <summary>Clicks a control, after scrolling to it if it lies outside its list.</summary>
    protected void Click(Node control)
    {
        if (control.IsShown && control.GetAbove<ScrollView>() is { } list && Driver.Stage.Input.Hit(control.WorldPosition)?.Node != control)
        {
            list.Show(control);
            Driver.Run(0.5);
        }

        Driver.Click(control);
        Driver.Run(1.5);
    }

    protected void WaitForScene()
    {
        Driver.WaitUntil(() => Windows.IsOpen(WinName.SysWin) && !Driver.IsLoading, "the scene", 20);
        hasEntered = true;
        isInView = true;
        Driver.Run(1);
    }

    private static void MakeRich(World world, Player player)
    {
        var user = player.Info;
        player.LogType = Reason.Silent;
        world.FillPlayground(player);
        var league = world.Module<Leagues>().Require(player);
        league.Name = LongLeague;
        world.Module<Leagues>().Changed(league);

        // Low enough for the scenes to show what is still to be built.
        world.Module<Buildings>().Fill(player, 4);
        world.Module<Buildings>().TellAll(player);
        user.my_user_name = LongName;
        user.fire_power = Millions;
        user.money = Millions;
        user.game_money = Millions;
        user.metal = user.metal_max;
        user.particle = user.particle_max;
        foreach (var row in item_config.GetList())
        {
            player.Give(GoodsSort.Item, row.Id, row.Id % 7 == 0 ? Millions : row.Id);
        }

        foreach (var row in material_config.GetList())
        {
            player.Give(GoodsSort.Material, row.Id, row.Id);
        }
    }

    private void Overlook(Action arrive)
    {
        if (Doors is null)
        {
            arrive();
        }
        else
        {
            Doors.Overlook(arrive);
        }
    }
}
