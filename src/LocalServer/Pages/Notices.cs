namespace Voidrim.LocalServer;

/// <summary>What the operator has to tell. The client can always show it, and opens it once by itself.</summary>
internal static class Notices
{
    /// <summary>Raised when there is something new to tell.</summary>
    private const int Latest = 1;

    /// <summary>A client that was in the game so lately has only changed its language or its galaxy, and goes straight back.</summary>
    private const int SecondsOnTheWay = Calendar.Minute;

    private static readonly Dictionary<string, (string Title, string Info)> Welcome = new()
    {
        ["en"] = ("Welcome, commander",
            "This world is yours: it runs on this computer and keeps your city for tomorrow.\\n"
            + "Gift codes for your start: {0}. Click your portrait to enter them.\\nFly well."),
        ["cn"] = ("欢迎，指挥官",
            "这个世界属于你：它在这台电脑上运行，并为你保存主城。\\n"
            + "新手礼包码：{0}。点击头像即可输入。\\n祝航行顺利。"),
        ["tc"] = ("歡迎，指揮官",
            "這個世界屬於你：它在這台電腦上運行，並為你保存主城。\\n"
            + "新手禮包碼：{0}。點擊頭像即可輸入。\\n祝航行順利。"),
        ["jp"] = ("ようこそ、司令官",
            "この世界はあなたのものです。このコンピューターで動き、本拠地は保存されます。\\n"
            + "はじめてのギフトコード：{0}。アイコンをクリックして入力します。\\nよい航海を。"),
        ["kr"] = ("환영합니다, 사령관님",
            "이 세계는 당신의 것입니다. 이 컴퓨터에서 실행되며 본거지는 저장됩니다.\\n"
            + "시작 선물 코드: {0}. 초상화를 눌러 입력하세요.\\n즐거운 항해 되십시오."),
        ["ru"] = ("Добро пожаловать, командующий",
            "Этот мир принадлежит вам: он работает на этом компьютере "
            + "и сохраняет ваш город.\\nПодарочные коды для начала: {0}. "
            + "Щёлкните по портрету, чтобы ввести их.\\nУдачных полётов."),
    };

    public static object[] In(string language)
    {
        var (title, info) = Welcome.GetValueOrDefault(language, Welcome["en"]);
        return [new { title, info = info.Replace("{0}", string.Join(", ", GiftCodes.All)) }];
    }

    /// <summary>Whether the player is shown them now. They wait for the end of a guide or a battle into which he comes back.</summary>
    public static bool AreDue(Account account, List<Player> players)
    {
        if (account.SeenNews == Latest || !players.TrueForAll(CanRead))
        {
            return false;
        }

        account.SeenNews = Latest;
        return true;
    }

    private static bool CanRead(Player player) => !Guide.IsRunning(player) && !player.World.Module<Battles>().IsFighting(player)
        && player.World.Clock.Now - player.LastHeard > SecondsOnTheWay;
}
