using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

/// <summary>
/// What players see, window by window and tab by tab, for somebody who owns a lot and whose names are long: what holds him holds everybody.
/// </summary>
internal static class Scenes
{
    private const string Login = "Main/LoginWin/AnchorCenter";
    private const string NewAccount = $"{Login}/loginBox/accountBox/registeredBox";
    private const string Operations = "Main/OperationWin/userInfoBox/operationListBox/operationListGridBox/operationList";
    private const string LongName = "Wolfgang von Silberau";
    private const string LongLeague = "Brotherhood of the Rim";
    private const int Millions = 123_456_789;

    public static IReadOnlyDictionary<string, Action<GameDriver>> All { get; } = new Dictionary<string, Action<GameDriver>>
    {
        ["Login-Agreement"] = driver => driver.Run(1),
        ["Login-Ways"] = Accept,
        ["Login-Phone"] = driver => Click(driver, Accept, $"{Login}/quickLoginBox/accountList/accountBt"),
        ["Login-Account"] = ChooseAccount,
        ["Login-Register"] = driver => Click(driver, All!["Login-Account"], $"{Login}/loginBox/accountBox/inputAccountBox/registeredBt"),
        ["Login-Servers"] = ReturnToLogin,
        ["Login-NewServer"] = driver => Click(driver, All!["Login-Servers"], $"{Login}/chooseServerBox/serverBox/movePanel/serverListBox/class0_All/positionList/server_2"),
        ["Login-News"] = driver => Click(driver, ReturnToLogin, "Main/LoginWin/AnchorTopLeft/noteBt"),
        ["Login-Enter"] = driver => Click(driver, All!["Login-Servers"], $"{Login}/chooseServerBox/functionBox/closeBt"),
        ["Role"] = Open(WinName.CreateRoleWin),
        ["Loading"] = driver => Show(driver, () => Main.Instance.openScene(WinName.City), 0.4),
        ["Waiting"] = driver => Show(driver, IncClass.showWaitWin),

        ["City"] = driver => Enter(driver, WinName.City),
        ["City-Core"] = driver => Show(driver, All!["City"], () => CityWin.Instance!.showBuilding(BuildId.Core)),
        ["City-Dock"] = driver => Show(driver, All!["City"], () => CityWin.Instance!.showBuilding(BuildId.RigFactroy)),
        ["City-Science"] = driver => Show(driver, All!["City"], () => CityWin.Instance!.showBuilding(BuildId.Science)),
        ["City-Defence"] = driver => Show(driver, All!["City"], () => CityWin.Instance!.showBuilding(BuildId.CityDef)),
        ["City-Pushes"] = ShowPushes,
        ["Map"] = driver => Enter(driver, WinName.Map),
        ["Map-Pirates"] = driver => Choose(driver, item => item._sortId == MapItemSort.NPC),
        ["Map-City"] = driver => Choose(driver, item => item == Map.Instance!.myCity),
        ["Map-Fleet"] = driver => Choose(driver, item => item.IsOwn && item._sortId == MapItemSort.StandArmy),
        ["Info-Pirates"] = driver => Click(driver, All!["Map-Pirates"], "Main/Map/mainLayer/mapItemActBox/lookArmyBt"),
        ["Info-Fleet"] = driver => Click(driver, All!["Map-Fleet"], "Main/Map/mainLayer/mapItemActBox/lookArmyBt"),

        ["Building"] = driver => OpenBuilding(driver, isRaised: false),
        ["Building-Upgrade"] = driver => OpenBuilding(driver, isRaised: true),
        ["Building-SpeedUp"] = SpeedUp,
        ["Buildings"] = driver => Show(driver, All!["City"], () => Main.Instance.OpenWindow(WinName.BuildListWin)),
        ["Supplies"] = Open(WinName.BuyResWin),

        ["Bag"] = OpenBag,
        ["Bag-Materials"] = driver => Click(driver, OpenBag, "Main/BagWin/AnchorCenter/materialTypeBt"),
        ["Bag-Blueprints"] = driver => Click(driver, OpenBag, "Main/BagWin/AnchorCenter/drawingTypeBt"),
        ["Bag-Tactics"] = driver => Click(driver, OpenBag, "Main/BagWin/AnchorCenter/tacticsTypeBt"),
        ["Bag-Choice"] = ChooseFromCrate,
        ["Bag-Empty"] = driver => Show(driver, driver => driver.Enter(), () => Main.Instance.OpenWindow(WinName.BagWin)),
        ["Goods"] = driver => Show(driver, () => IncClass.showItemInfo(IncClass.getGoodsVo(GoodsSort.Item, 13), true)),
        ["Goods-Ship"] = driver => Show(driver, () => IncClass.showItemInfo(IncClass.getGoodsVo(GoodsSort.Rig, 1), true)),
        ["Ways"] = driver => Show(driver, () => IncClass.tipNotEnoughMetal(true)),
        ["Ways-Ship"] = driver => Show(driver, () => IncClass.showWaysToGet(GoodsSort.Rig, true)),
        ["Crystals"] = driver => Show(driver, () => IncClass.tipBuyRmbWin(2 * Millions)),
        ["NewShip"] = driver => Show(driver, () => IncClass.showNewItemWin(IncClass.getGoodsVo(GoodsSort.Rig, 1)._name, IncClass.getGoodsVo(GoodsSort.Rig, 1)._bigPic, 1)),
        ["NewCaptain"] = driver => Show(driver, () => IncClass.getItemMovie(IncClass.getGoodsVo(GoodsSort.Hero, hero_config.GetList().First(row => row.Rank == 4).Id))),
        ["Unlock"] = driver => Show(driver, () => Fill<UnlockFunWin>(window => window.initData(FunId.isOpenForamtion))),

        ["Commander"] = Open(WinName.OperationWin),
        ["Commander-Name"] = Operation("Main/OperationWin/userInfoBox/codeNameBt"),
        ["Commander-Bind"] = Operation($"{Operations}/operation1"),
        ["Commander-Messages"] = Operation($"{Operations}/operation3"),
        ["Commander-Code"] = Operation($"{Operations}/operation6"),
        ["Commander-Settings"] = Operation($"{Operations}/operation7"),
        ["Commander-Rules"] = Operation($"{Operations}/operation8"),
        ["Commander-Crystals"] = Operation($"{Operations}/operation10"),
        ["Commander-Mail"] = Operation($"{Operations}/operation11"),
        ["Password"] = driver => Show(driver, () => Fill<SafeWin>(window => window.initData(SafeWin.ForPassword))),
        ["Languages"] = Open(WinName.LanguageChangeWin),
        ["Opinion"] = Open(WinName.EvaluateWin),
        ["RealName"] = Open(WinName.CheckIdWin),
        ["Leave"] = Open(WinName.ExitGameWin),
        ["Command"] = Open(WinName.GmWin),

        ["Friend"] = driver => Click(driver, ShowPushes, "Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList/pushFriend5"),
        ["Invitation"] = driver => Click(driver, ShowPushes, "Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList/pushJoinGuild9"),
        ["Question"] = driver => Show(driver, () => IncClass.confirmWin(IncClass.Inter(486), _ => { }, "asked")),
        ["Question-Strong"] = driver => Show(driver, () => IncClass.confirmYesWin(IncClass.Inter(524), _ => { })),
        ["Message"] = driver => Show(driver, () => IncClass.tipWin(6317)),
        ["Toast"] = driver => Show(driver, () => IncClass.tipTextWin(535), 0.5),
        ["Help"] = driver => Show(driver, () => IncClass.showHelpWin("HeroWin", "")),
        ["Buff"] = driver => Show(driver, () => Fill<BuffTipWin>(window => window.initData(IncClass.Inter(533), IncClass.Inter(535), 7200))),
    };

    private static void Accept(GameDriver driver)
    {
        driver.Run(0.5);
        driver.Click($"{Login}/agreementBox/chooseBox/confirmBt");
        driver.Run(1);
    }

    private static void ChooseAccount(GameDriver driver)
    {
        All["Login-Phone"](driver);
        if (driver.Get($"{Login}/loginBox/accountBox/inputNumBox").IsShown)
        {
            driver.Click($"{Login}/loginBox/accountBox/inputNumBox/accountLoginBt");
            driver.Run(0.5);
        }
    }

    private static void ReturnToLogin(GameDriver driver)
    {
        All["Login-Register"](driver);
        driver.Type($"{NewAccount}/inputid", "commander");
        driver.Type($"{NewAccount}/inputpw", "correct horse");
        driver.Click($"{NewAccount}/registeredBt");
        WaitForScene(driver);
        IncClass.returnLoginWin(false);
        driver.WaitFor($"{Login}/chooseServerBox", 20);
        driver.Run(1);
        NoticeWin.Instance?.Node.DestroyNow();
    }

    private static void Enter(GameDriver driver)
    {
        driver.Enter();
        driver.Server.Do(world =>
        {
            var player = world.Players.Single();
            var user = player.Info;
            player.LogType = Reason.Silent;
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
        });
        Common.userVo.short_guild_info = new() { is_no_key = true, guild_id = 1, guild_name = LongLeague, guild_nickname = LongLeague, guild_icon_id = 3 };

        // Until the tips about all this are gone.
        driver.Run(3.5);
        (Common.isAcccount, Common.isMyAccount) = (false, true);
        Credentials.SetPair(Credentials.VisitorKey, LongName, LongName);
    }

    private static void Enter(GameDriver driver, string scene)
    {
        Enter(driver);
        Main.Instance.openScene(scene);
        WaitForScene(driver);
    }

    private static void WaitForScene(GameDriver driver)
    {
        driver.WaitUntil(() => Windows.IsOpen(WinName.SysWin) && driver.Find("Main/LoadingWin") is not { IsShown: true }, "the scene", 20);
        driver.Run(1);
    }

    private static void Show(GameDriver driver, Action<GameDriver> first, Action open)
    {
        first(driver);
        open();
        driver.Run(1);
    }

    private static void Show(GameDriver driver, Action open, double seconds = 1)
    {
        Enter(driver);
        open();
        driver.Run(seconds);
    }

    private static Action<GameDriver> Open(string window) => driver => Show(driver, () => Main.Instance.OpenWindow(window));

    private static Action<GameDriver> Operation(string button) => driver => Click(driver, Open(WinName.OperationWin), button);

    private static void Click(GameDriver driver, Action<GameDriver> first, string path)
    {
        first(driver);
        driver.Click(path);
        driver.Run(1.5);
    }

    private static void Fill<T>(Action<T> fill)
        where T : WindowBase
    {
        Main.Instance.OpenWindow(typeof(T).Name);
        fill(Windows.Find<T>()!);
    }

    private static void OpenBag(GameDriver driver) => Open(WinName.BagWin)(driver);

    private static void ChooseFromCrate(GameDriver driver)
    {
        const int ChoiceCrate = 65;
        OpenBag(driver);
        BagWin.Instance!.showItemInfo(driver.Get("Main/BagWin/AnchorCenter/bagListBox/bagListGridBox/bagList").Children
            .Select(child => child.Get<ItemBagWinBagList>()!).Single(row => row.dataVo.goods_id == ChoiceCrate));
        driver.Click("Main/BagWin/AnchorCenter/goodsInfoBox/onceUseBt");
        driver.Run(0.5);
    }

    private static void OpenBuilding(GameDriver driver, bool isRaised)
    {
        Enter(driver, WinName.City);
        driver.Click("Main/CityWin/buildPanel/movePanel/coreBox/buildBt");
        driver.Run(0.5);
        driver.Click($"Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid/{(isRaised ? "lvUpBt" : "operationBt")}");
        driver.Run(1);
    }

    private static void SpeedUp(GameDriver driver)
    {
        OpenBuilding(driver, isRaised: true);
        driver.Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt");
        driver.Run(1);
        driver.Click("Main/CityWin/buildPanel/movePanel/coreBox/lvUpBox/buildQuickUpBt");
        driver.Run(1);
    }

    private static void Choose(GameDriver driver, Func<MapItem, bool> isWanted)
    {
        Enter(driver, WinName.Map);
        var item = Common.allMapItemVos.Where(isWanted).MinBy(item => item.Node.WorldPosition.Length())!;
        driver.Stage.Input.PointerDown(0, item.Node.WorldPosition);
        driver.Frame();
        driver.Stage.Input.PointerUp(0, item.Node.WorldPosition);
        driver.Run(1);
    }

    private static void ShowPushes(GameDriver driver)
    {
        Enter(driver, WinName.City);
        var name = new proto_short_user_name { is_no_key = true, user_name = LongName, user_nickname = LongName };
        var league = new proto_short_guild_info { is_no_key = true, guild_id = 9, guild_name = LongLeague, guild_nickname = LongLeague, guild_icon_id = 3 };
        var ask = new proto_user_ask_info { user_id = 5, short_user_name = name, short_guild_info = league, user_power = Millions, user_pic = "10002" };
        driver.Server.Do(world =>
        {
            var player = world.Players.Single();
            player.Push(new recv_friend_ask { ask_list = [ask] });
            player.Push(new recv_guild_ask
            {
                user_ask_info = ask,
                guild_info = new()
                {
                    id = 9, short_guild_name = new() { is_no_key = true, guild_name = LongLeague, guild_nickname = LongLeague }, icon_id = 3,
                    lv = 12, rank = 148, now_num = 96, max_num = 100, info_des = IncClass.Inter(535),
                },
            });
            player.Push(new recv_push_build_help());
            player.Push(new recv_room_push());
        });
        driver.Run(0.5);
        SysWin.Instance!.pushBattleWarning(new() { battle_id = 1 });
        driver.Run(0.5);
    }
}
