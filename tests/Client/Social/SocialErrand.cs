using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;

namespace Voidrim.Client.Tests;

/// <summary>A newcomer of the ordinary world in the city, and what the errands in the chat and among friends share.</summary>
public abstract class SocialErrand : Errand
{
    protected const string ChatBox = "Main/ChatWin/chatBox";
    protected const string Plate = "Main/SysWin/AnchorBottomLeft/chatBt";
    protected const string Menu = "Main/HeadFunctionWin/functionList";
    protected const string Welcome = "Main/JoinLeagueGiftWin/confirmBt";
    protected const string Requests = "Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList";

    protected SocialErrand(ServerSettings? settings = null, string language = LanguageKey.en)
        : base(pause: 0.5)
    {
        Driver = new GameDriver(settings: settings ?? new(), language: language);
        Driver.Enter();
        Main.Instance.openScene(WinName.City);
        WaitForScene();
    }

    protected void WaitForScene()
    {
        Driver.WaitUntil(() => SysWin.Instance is { IsShown: true } && !Driver.IsLoading, "the scene", 20);
        Driver.Run(0.5);
    }

    /// <summary>Types into whatever has the caret, and presses Return.</summary>
    protected void Write(string text)
    {
        Driver.Stage.Input.TextTyped(text);
        Driver.Press(Key.Return);
        Driver.Run(0.3);
    }

    protected IReadOnlyList<Node> Rows(string channel = "world") =>
        Driver.Get($"{ChatBox}/chatListBox/{channel}ChatListGridBox/chatList").Children;

    /// <summary>About whoever has written last in the world's channel.</summary>
    protected void OpenMenu() => Click(Rows()[^1].Find("userChatBox/headImg")!);

    protected List<string> Lines(string channel = "world") =>
        [.. Rows(channel).Select(row => row.Find<Label>("userChatBox/chatTxt")).OfType<Label>().Select(Read)];

    /// <summary>What the player sees of a label.</summary>
    protected static string Read(Label label) => MarkedText.Read(label.Text).Text.Replace("\u2060", "");
}
