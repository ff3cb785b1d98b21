using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Driver;

/// <summary>
/// Finds buttons that can be pressed and never do anything: no press has sent a request, opened or closed a window, pointed at another
/// control, or changed what its own window shows. Chosen tabs are left out, so are a number's buttons at its end, a board's cells, most of
/// which lie in fog, and a battle's skills, which cool and say so only while they are held. So are presses while a tip comes or goes, which
/// hides that a new one is told.
/// </summary>
/// <param name="tellSteps">What has led to the present moment.</param>
public sealed class IdleButtons(Func<string> tellSteps)
{
    /// <summary>Fewer may all have been made at a moment when there was nothing to do.</summary>
    private const int LeastPresses = 3;

    /// <summary>A change between these comes late.</summary>
    private static readonly string[] Scenes = [WinName.LoginWin, WinName.CityWin, WinName.Map, WinName.Battle];

    private const double LateSeconds = 1.5;

    /// <summary>A tip that is told once more fades in anew.</summary>
    private const float LightOfNewTip = 0.5f;

    /// <summary>Now and then something else happens at the same moment.</summary>
    private const int MostCoincidences = 1;

    private readonly Dictionary<string, int> effects = [];

    /// <summary>How often each button was pressed in vain, with the steps that led to the last time.</summary>
    private readonly Dictionary<string, (int Count, string Steps)> pressesInVain = [];

    public List<(string Fault, string Steps)> Found =>
        [.. from button in pressesInVain
            where button.Value.Count >= LeastPresses && !IsUseful(button.Key)
            select ($"{button.Key} does nothing, pressed {button.Value.Count} times", button.Value.Steps)];

    internal void Watch(GameDriver driver, Target target, Action press)
    {
        if (IsUseful(target.Key) || target.Window == WinName.Battle
            || target.Area.Node.Get<Button>() is not { } button || IsChosenTab(button) || IsAtEnd(button)
            || button.Node.GetAbove<ItemChessWinPoint>() is not null || LightOfTip(driver) is > 0 and < 1)
        {
            press();
            return;
        }

        var desktop = driver.Stage.Desktop;
        var scene = Scenes.Where(IncClass.isShown).ToList();
        var frames = Target.Shown<ClickFrame>(driver.Stage.Root);
        var tip = LightOfTip(driver);
        var (before, pages, requests, isIdle) = (Read(driver, target.Window), desktop.PagesAsked, 0, false);
        void Count(ushort request, IRecord? body) => requests += request == send_heart_beat.Id ? 0 : 1;
        Net.Sent += Count;
        try
        {
            press();
            isIdle = requests == 0 && desktop.PagesAsked == pages && Read(driver, target.Window) == before
                && !Target.Shown<ClickFrame>(driver.Stage.Root).Except(frames).Any() && LightOfTip(driver) > tip - LightOfNewTip;
        }
        finally
        {
            Net.Sent -= Count;
        }

        if (isIdle)
        {
            driver.Run(LateSeconds);
        }

        // Who quits the game sees no more of it.
        if (desktop.IsQuitting)
        {
            return;
        }

        if (isIdle && Scenes.Where(IncClass.isShown).SequenceEqual(scene))
        {
            pressesInVain[target.Key] = (pressesInVain.GetValueOrDefault(target.Key).Count + 1, tellSteps());
        }
        else
        {
            effects[target.Key] = effects.GetValueOrDefault(target.Key) + 1;
        }
    }

    private bool IsUseful(string button) => effects.GetValueOrDefault(button) > MostCoincidences;

    /// <summary>It looks as <see cref="Tabs"/> mark it, beside one that is not chosen, or as a chosen row.</summary>
    private static bool IsChosenTab(Button button) => button.Node.Find("chooseImg") is { IsShown: true }
        || (button.PictureName is [.. var look, '1']
            && (button.Node.Get<IChoosable>() is not null
                || button.Node.Parent!.Children.Any(other => other.Get<Button>()?.PictureName == $"{look}0")));

    /// <summary>"−" at 1 and "+" at the most, which look so.</summary>
    private static bool IsAtEnd(Button button) => button is { Grey: true, Node.Name: "reduceBt" or "addBt" or "maxBt" };

    private static float LightOfTip(GameDriver driver) => driver.Find("Main/WordTipWin/AnchorTop")?.Alpha ?? 0;

    /// <summary>A number for the windows that are open, and for what one of them shows and where.</summary>
    private static int Read(GameDriver driver, string window)
    {
        var hash = default(HashCode);
        foreach (var open in GameDriver.AllWindows.Where(IncClass.isShown))
        {
            hash.Add(open);
        }

        if (driver.Find($"Main/{window}") is { } shown)
        {
            Read(shown, ref hash);
        }

        return hash.ToHashCode();
    }

    private static void Read(Node node, ref HashCode hash)
    {
        if (node.IsShown)
        {
            hash.Add(node.Name);
            hash.Add(node.Get<Label>()?.Text);
            hash.Add(node.Get<Sprite>()?.PictureName);
            hash.Add(node.Get<Button>()?.PictureName);
            hash.Add((int)node.Position.X);
            hash.Add((int)node.Position.Y);
            for (var i = 0; i < node.Children.Count; i++)
            {
                Read(node.Children[i], ref hash);
            }
        }
    }
}
