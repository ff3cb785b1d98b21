using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The guide: it lies over everything, shows one row of <see cref="new_guide_config"/> at a time and reports it to the server. While a
/// row shows, the player's record names the next one.
/// </summary>
public sealed partial class NewGuideWin : WindowBase, IServerWindow
{
    private const int AutoSeconds = 10;
    private const double RetrySeconds = 0.1;

    /// <summary>Over all windows, also those that open later; under tips and gains.</summary>
    private const int Depth = 500;

    [Child("clickFrame")] public readonly Sprite clickFrame = null!;
    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("newGuideBg")] private readonly Node newGuideBg = null!;
    [Child("newGuideBg/npcImg_{0..2}")] private readonly Node[] npcImgs = null!;
    [Child("newGuideBg/newGuideInfo")] private readonly Label newGuideInfo = null!;
    [Child("newGuideBg/retimeLab")] private readonly Label retimeLab = null!;
    [Child("newGuideBg/exitBt")] private readonly Button exitBt = null!;
    [Child("newGuideActImg1")] private readonly FilmPlayer newGuideActImg1 = null!;

    private Node? funBt;
    private Node? clickMovie;
    private int _autoTimeNum = AutoSeconds;

    /// <summary>The step has yet to switch to its scene, which it cannot while another one loads.</summary>
    private bool isSceneDue;

    public static NewGuideWin? Instance => Windows.Find<NewGuideWin>();

    /// <summary>The guide shows something or holds the screen: other hints and the keys give way.</summary>
    public static bool IsLeading => IsSpeaking || Instance is { IsShown: true, clickBox.IsShown: true };

    public static bool IsSpeaking => Instance is { IsShown: true, isShowNewGuide: true };

    public new_guide_config? newGuideConfigVo { get; private set; }

    public bool isShowNewGuide { get; private set; }

    private bool isClick => newGuideConfigVo is { IsButton: true } or { IsPress: true };

    private bool isLock => newGuideConfigVo is { IsLock: true };

    /// <summary>Goes on at the step that the player's record names.</summary>
    public void sendGetNextSetp()
    {
        var user = Common.userVo;
        if (user.new_step < 1)
        {
            Remove(keepsPlace: true);
        }
        else
        {
            doNewGuide(new_guide_config.Of(user.new_step_sortid, user.new_step));
        }
    }

    /// <summary>
    /// Whether a fleet may go to a kind of target now, 0 being open space. On the one that is waited for the guide goes on.
    /// </summary>
    public bool allowDrop(short mapSortId)
    {
        if (newGuideConfigVo is not { Step: > 0, MapSort_Id: > 0 } step)
        {
            return true;
        }

        if (step.MapSort_Id == mapSortId)
        {
            sendGetNextSetp();
        }

        return step.MapSort_Id == mapSortId;
    }

    public void requestData(ServerData e) => IncClass.getResult(Net.recv(e.HeadData, e._data));

    public override void closeWin() => Remove(keepsPlace: false);

    /// <summary>The key of what the frame points at presses the frame.</summary>
    internal bool TakeKey(Func<TouchArea, bool> isItsKey)
    {
        if (!clickFrame.IsShown || funBt?.Get<TouchArea>() is not { } target || !isItsKey(target))
        {
            return false;
        }

        // A double press takes one step only.
        if (!Stage.Input.IsNew(shownAt))
        {
            SoundAction.PlayUISound(SoundName.AllButton);
            doSomething(clickFrame.Node, isPressed: true);
        }

        return true;
    }

    /// <param name="keepsPlace">The player's record goes on naming the step, so that a new guide can begin there.</param>
    internal void Remove(bool keepsPlace)
    {
        if (!keepsPlace)
        {
            Common.userVo.new_step = 0;
            Common.userVo.new_step_sortid = 0;
        }

        Common.isSpecialNewStep = false;
        newGuideConfigVo = null;
        Node.Active = false;
        CancelAll();
        base.closeWin();
        SysWin.Instance?.Node.Alpha = 1;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<Panel>().Depth = Depth;
        var frame = clickFrame.Node.Get<TouchArea>()!;
        clickBox.Press = clickCloseWin;
        frame.Press = doSomething;
        exitBt.Click = exitNewGuideWin;

        // The press does the work; a listener gives the frame its hand and its sound.
        frame.Click = _ => { };
        clickBox.StandsFor = frame;
        var speaker = AppKey.IsJapanese ? 1 : AppKey.IsInternational ? 2 : 0;
        foreach (var (index, picture) in npcImgs.Index())
        {
            picture.Active = index == speaker;
        }

        Hide();
    }

    protected override void OnStart()
    {
        Repeat(1, autoTimer, first: 1);

        // A push may have come in the frame in which the guide was opened.
        if (newGuideConfigVo is null)
        {
            sendGetNextSetp();
        }
    }

    private void doNewGuide(new_guide_config? step)
    {
        Cancel(reLoad);
        Hide();
        newGuideConfigVo = step;
        clicked = null;
        funBt = null;
        isFound = false;
        isSceneDue = true;
        shownAt = Stage.Clock.Now;

        // A double click takes one step only.
        Stage.Input.PauseSeries();
        if (step is null)
        {
            closeWin();
            return;
        }

        if (step.Anima_Id > 0)
        {
            Main.Open<InitialSceneWin>();
        }

        InitialSceneWin.Instance?.refreshData(step.Anima_Id);
        Common.userVo.new_step = step.NextStep;
        Common.isSpecialNewStep = step.IsSpecialNewStep;
        Node.Active = !step.IsSpecialNewStep;
        if (step.IsSpecialNewStep)
        {
            SysWin.Instance?.Node.Alpha = 1;
            Report(step);
        }
        else if (step.IsServerStep && IncClass.isShown(WinName.Battle))
        {
            sendGetNextSetp();
        }
        else
        {
            Dress(step);
            reLoad();
        }
    }

    /// <summary>Fills in words and pictures, which show as soon as the target does.</summary>
    private void Dress(new_guide_config step)
    {
        exitBt.Node.Active = step.CanBeLeft;
        newGuideInfo.Text = step.StoryInfo;
        newGuideBg.Position = new(step.WinX, step.WinY);
        clickFrame.Node.Alpha = step.TipName.Length == 0 ? 1 : 0.01f;

        // Gold asks for a click, blue only for a look.
        clickFrame.PictureName = isClick ? "Highlight" : "CellChosen";
        retimeLab.Node.Active = !Common.IsTest && !step.WaitsForPlayer && !step.IsLock;
        ShowCountdown(AutoSeconds);
        if (step.ShowPic.Length > 0)
        {
            newGuideActImg1.Play(step.ShowPic, again: true);
        }

        clickMovie?.DestroyNow();
        clickMovie = step.Click_Pic.Length == 0
            ? null
            : new Node(step.Click_Pic, Node) { Position = new(step.OffsetX, step.OffsetY), Active = false };
        clickMovie?.Add<FilmPlayer>().Play(step.Click_Pic, again: true);
    }

    /// <summary>Looks for the step's target until it is there; only then does the server hear of the step.</summary>
    private void reLoad()
    {
        var step = newGuideConfigVo!;
        if (!IsLoading && isSceneDue)
        {
            isSceneDue = false;
            Prepare(step);
        }

        funBt = getComponent(step.WinName, step.ControlName);
        isFound = !isSceneDue && (funBt is not null || !step.HasTarget);
        if (isFound)
        {
            BringIntoView(step);
            Report(step);
        }
        else
        {
            Later(RetrySeconds, reLoad);
        }

        OnFrame();
    }

    private static void Report(new_guide_config step) =>
        Net.send(new send_now_new_guide { battle_id = Common.battleId, step = step.Step, step_sort = (sbyte)step.NewGuideSortId });

    private void getNextStep() => doNewGuide(new_guide_config.Of(newGuideConfigVo!.NewGuideSortId, Common.userVo.new_step));

    /// <summary>The frame is pressed or let go.</summary>
    private void doSomething(Node go, bool isPressed)
    {
        if (newGuideConfigVo is not { } step || funBt is not { Alive: true } target || Windows.IsOpen(nameof(ConfirmWin)))
        {
            return;
        }

        var area = target.Get<TouchArea>();
        if (step.IsPress)
        {
            area?.Press?.Invoke(target, isPressed);
        }
        else if (isPressed && (!step.IsButton || area?.Click is not null))
        {
            if (step.IsButton)
            {
                area!.Click!(target);
            }

            // The click may have led the guide on by itself.
            if (newGuideConfigVo == step)
            {
                getNextStep();
                clicked = step;
            }
        }
    }

    /// <summary>The screen beside the frame is pressed or let go.</summary>
    private void clickCloseWin(Node go, bool isPressed)
    {
        if (isPressed && isShowNewGuide && !isClick && !isLock)
        {
            SoundAction.PlayUISound(SoundName.AllButton);
            getNextStep();
        }
    }

    /// <summary>A step that can be seen takes itself after a while, unless it is the player's own to take.</summary>
    private void autoTimer()
    {
        if (Common.IsTest || !IsShown)
        {
            return;
        }

        var step = newGuideConfigVo;
        var isDue = _autoTimeNum <= 0;
        var hasCovered = clickBox.IsShown;
        ShowCountdown(isDue || !isShowNewGuide ? AutoSeconds : _autoTimeNum - 1);
        if (isDue && clickFrame.IsShown && newGuideConfigVo is { WaitsForPlayer: false })
        {
            doSomething(clickFrame.Node, isPressed: true);
        }
        else if (isDue && clickBox.IsShown)
        {
            clickCloseWin(clickBox.Node, isPressed: true);
        }

        if (step != newGuideConfigVo)
        {
            // A click that comes just now was meant for the step before.
            Stage.Input.Renew(hasCovered ? Main.Instance.Node : Node);
        }
    }

    private void exitNewGuideWin(Node go)
    {
        var key = $"{PrefsName.IsNoTipExitNewGuide_}{Common.userId}";
        if (Stage.Preferences.GetInt(key) == 1)
        {
            closeWin();
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskLeaveGuide), Deed.LeaveGame, static _ => Instance?.closeWin(), key);
        }
    }
}
