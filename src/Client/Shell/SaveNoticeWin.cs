using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Tells of trouble with the player's files. It lies beside <see cref="Main"/> and over all windows, so that no change of scene closes
/// it unread, and it works without a game too. Several notices are shown one after the other.
/// </summary>
public sealed class SaveNoticeWin : Component
{
    private const int OverAll = 1_000_000;

    [Child("infoListBox/infoListGridBox/infoLab")] private readonly Label infoLab = null!;
    [Child("okBt")] private readonly Button okBt = null!;

    private readonly Queue<string> texts = [];
    private Node? backdrop;
    private bool quits;

    /// <param name="text">Its {0} is the folder.</param>
    public static SaveNoticeWin Show(Stage stage, int text, string folder)
    {
        var node = stage.Root.Find(nameof(SaveNoticeWin)) ?? stage.Layouts.Create(nameof(SaveNoticeWin), stage.Root)!;
        var window = node.Get<SaveNoticeWin>()!;
        window.texts.Enqueue(IncClass.Inter(text, MarkedText.Escape(folder)));
        window.infoLab.Text = window.texts.Peek();
        return window;
    }

    /// <summary>On a stage without a game: says why it cannot start, and then ends the program.</summary>
    public static void ShowAndQuit(Stage stage, int text, string folder)
    {
        Common.languageKey = Main.LanguageOf(stage);
        font_config.GetList(isRef: true, suffix: Common.languageKey);
        Show(stage, text, folder).quits = true;
        stage.Input.KeyLeft = key => TakeKey(stage, key);
    }

    /// <summary>It lies over everything, so no window gets a key while it is open.</summary>
    public static bool TakeKey(Stage stage, Key key)
    {
        if (stage.Root.Find(nameof(SaveNoticeWin))?.Get<SaveNoticeWin>() is not { } notice)
        {
            return false;
        }

        if (key is Key.Return or Key.KeypadEnter or Key.Escape)
        {
            stage.Input.Click(notice.okBt.Node.Get<TouchArea>()!);
        }

        return true;
    }

    protected override void OnCreate()
    {
        Node.GetOrAdd<Panel>().Depth = OverAll;
        Node.Find("clickBox")!.GetOrAdd<TouchArea>().OwnBox = SKRect.Create(-1e4f, -1e4f, 2e4f, 2e4f);
        okBt.Click = Next;
    }

    protected override void OnStart()
    {
        backdrop = new Node($"{nameof(SaveNoticeWin)}Backdrop", Node.Parent!);
        backdrop.Add<Backdrop>().Depth = OverAll - 1;
    }

    protected override void OnDestroy()
    {
        if (backdrop is { Alive: true })
        {
            backdrop.Destroy();
        }
    }

    private void Next(Node button)
    {
        texts.TryDequeue(out _);
        if (texts.TryPeek(out var next))
        {
            infoLab.Text = next;
        }
        else if (quits)
        {
            Stage.Desktop.Quit();
        }
        else
        {
            Node.DestroyNow();
        }
    }
}
