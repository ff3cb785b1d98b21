using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Base of most windows: it fades in, knows its close and help buttons by their usual paths, catches clicks beside its content, and
/// shows its help when it is opened for the first time.
/// </summary>
public abstract partial class BaseUI : WindowBase
{
    protected const double OpenSeconds = 0.3;

    private const double CloseSeconds = 0.2;
    private const int ClickBoxSize = 3000;

    private static readonly string[] ClosePaths =
        ["AnchorTopLeft/closeBox/closeBt", "AnchorCenter/closeBt", "AnchorTopLeft/closeBt", "closeBt"];

    private static readonly string[] HelpPaths = ["AnchorTopRight/helpBt", "helpBt", "AnchorCenter/helpBt"];

    private Node? backdrop;
    private bool? leavesMargins;

    /// <summary>The player must not put it away now: Escape leaves it alone.</summary>
    public virtual bool IsLocked => false;

    /// <summary>The window that has made room for this one. It opens again when the player closes this one.</summary>
    public string CameFrom { get; set; } = "";

    /// <summary>Nothing behind it can be touched.</summary>
    public bool CoversScreen => Node.Find("clickBox") is not null;

    /// <summary>
    /// A click in it pays without a question. One that comes before it can be seen was meant for what lay there, and misses.
    /// </summary>
    protected virtual bool PaysAtOnce => false;

    /// <summary>A tip beside a thing leaves that in sight.</summary>
    protected virtual bool Dims => CoversScreen;

    /// <summary>None of its buttons stands at the upper or the lower edge of the screen.</summary>
    public bool LeavesMargins => leavesMargins ??= !Node.AllBelow<Button>().Any(
        button => button.IsShown && button.Node.GetAbove<ScrollView>() is null
            && MathF.Abs(Node.FromWorld(button.Node.WorldPosition).Y) + (button.Height / 2) > (Stage.Size.Y / 2) - TipLanes.Height);

    /// <summary>Where tips stand while the window covers a part of the screen only, counted from the middle of the screen.</summary>
    public virtual float MiddleOfRest => 0;

    /// <summary>The help of the window as a whole.</summary>
    public virtual void showHelp(Node go) => IncClass.showHelpWin(Name, "");

    /// <summary>The help of a box inside the window: the button's parent.</summary>
    public virtual void showHelpWin(Node go) => IncClass.showHelpWin(Name, go.Parent!.Name);

    public virtual void clickCloseWin(Node go)
    {
        closeWin();
        if (CameFrom.Length > 0)
        {
            Main.Instance.OpenWindow(CameFrom);
        }
    }

    /// <summary>
    /// Gone at once; the object lives a moment longer for replies that are on their way.
    /// </summary>
    public override void closeWin()
    {
        Windows.Closing(Name, this);
        if (backdrop is { Alive: true })
        {
            backdrop.Get<Backdrop>()!.Leave();
        }

        Node.StopTweens();
        Node.Active = false;
        Node.Destroy(CloseSeconds);
    }

    /// <summary>
    /// Closes because there is nothing left to do in it. If the pointer rests on it, a click that comes just now was meant for the window,
    /// and not for what lay behind.
    /// </summary>
    protected void closeAlone()
    {
        var isPointedAt = Stage.Input.Hit(Stage.Input.Position)?.Node.GetAbove<BaseUI>() == this;
        closeWin();
        if (isPointedAt)
        {
            Stage.Input.Renew(Main.Instance.Node);
        }
    }

    /// <summary>Hides the window as it is, or shows it again.</summary>
    internal void SetAside(bool isAside)
    {
        Node.Active = !isAside;
        backdrop?.Active = !isAside;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<Panel>();
        Node.GetOrAdd<RedPointLimit>();
        Listen(ClosePaths, clickCloseWin);
        Listen(HelpPaths, showHelp);
        if (Node.Find("clickBox") is { } clickBox)
        {
            clickBox.GetOrAdd<TouchArea>().OwnBox = SKRect.Create(-ClickBoxSize / 2, -ClickBoxSize / 2, ClickBoxSize, ClickBoxSize);
        }

        if (PaysAtOnce)
        {
            Stage.Input.Renew(Node);
        }

        Node.Alpha = 0;
    }

    protected override void OnStart()
    {
        if (Dims)
        {
            // Blurs and dims what the window covers.
            backdrop = new Node($"{Name}Backdrop", Node.Parent!) { Order = Node.Order };
            backdrop.Add<Backdrop>().Depth = Node.Get<Panel>()!.Depth;
        }

        Node.FadeTo(1, OpenSeconds, Ease.QuadOut);
        Node.Scale = new Vector2(0.96f * FullSize);
        Node.ScaleTo(FullSize, OpenSeconds, Ease.QuartOut);
        Stage.Resized += FitScreen;
        if (Name is not (WinName.MapTipWin or WinName.WordTipWin))
        {
            CityWin.Instance?.hideBuildButtonList();
        }

        IncClass.getUnlockFunList();
        IncClass.refreshRedPoint();
        ShowFirstHelp();
    }

    protected override void OnDestroy()
    {
        Stage.Resized -= FitScreen;
        if (backdrop is { Alive: true, Active: true })
        {
            backdrop.Active = false;
            backdrop.Destroy();
        }

        base.OnDestroy();
        if (IncClass.IsAnnouncement(Name))
        {
            Stage.Post(IncClass.showNextCard);
        }
    }

    /// <summary>Listens to the first of these buttons that exists.</summary>
    private void Listen(string[] paths, Action<Node> click)
    {
        if (paths.Select(Node.Find).FirstOrDefault(node => node is not null) is { } button)
        {
            button.GetOrAdd<TouchArea>().Click = click;
        }
    }

    /// <summary>Together with the window, so that it never comes between the player and what he is about to press.</summary>
    private void ShowFirstHelp()
    {
        var key = PrefsName.HelpWin_ + Name;
        if (Common.userVo.new_step != 0 || Stage.Preferences.GetInt(key) != 0)
        {
            return;
        }

        Stage.Preferences.Set(key, 1);
        if (help_win_config.GetList().Any(row => row.Win_Name == Name && row.Box_Name.Length == 0))
        {
            IncClass.showHelpWin(Name, "");
            var help = Windows.Find<HelpWin>()!;
            help.isNoCheck = false;

            // Behind the help stands the window as it will be, not the world before it.
            help.Later(OpenSeconds, () =>
            {
                if (help.IsShown)
                {
                    help.backdrop?.Get<Backdrop>()!.Renew();
                }
            });
        }
    }
}
