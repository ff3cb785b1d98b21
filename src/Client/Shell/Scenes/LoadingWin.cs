using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The screen between two scenes: a ship, what it can do, and a tip. It is made once and shown again for each change; the scene says
/// when it is ready.
/// </summary>
public sealed class LoadingWin : WindowBase
{
    private const float Full = 100;

    /// <summary>The rest of the bar stands for the pictures: a full one should not stand still.</summary>
    private const float SceneShare = 0.6f;

    /// <summary>A scene that never says that it is ready is shown after so many steps.</summary>
    private const int Patience = 288;

    private const double PicturePatience = 5;

    /// <summary>For so long the screen stays dark rather than show itself piece by piece.</summary>
    private const double CoverSeconds = 0.6;

    /// <summary>A battle does not wait for its pictures, so neither does the player for long. They take time only at first.</summary>
    private const double BattleSeconds = 1, BattlePatience = 4;

    [Child("AnchorCenter")] private readonly Node anchorCenter = null!;
    [Child("AnchorCenter/languageChangeBox")] private readonly Node languageChangeBox = null!;
    [Child("AnchorBottom/gameTip")] private readonly Label gameTip = null!;

    [Child("cover")] private readonly Node cover = null!;
    [Child("AnchorBottom/progressPro")] private readonly ProgressBar progressPro = null!;

    private float displayProgress;
    private float _stepNum;

    /// <summary>The player comes back to a city that is there already.</summary>
    private static bool IsHome => Common.NowLoadScene == WinName.City && Windows.IsOpen(WinName.CityWin);

    private bool LacksPictures =>
        Stage.Pictures.Lacks(Node.AllBelow<Sprite>().Where(sprite => sprite.IsShown).Select(sprite => sprite.PictureName));

    /// <summary>Begins to show the scene that was asked for last.</summary>
    public void openScene()
    {
        // What is left of the last change, its fade above all, would end this one.
        StopRoutines();
        Node.StopTweens();
        Node.Active = true;
        Node.MoveLast();
        anchorCenter.Get<ShipShowcase>()!.Show();
        var tips = IncClass.Inter(Say.LoadingTips).Split('|');
        gameTip.Text = tips[Common.random.Next(tips.Length)];
        displayProgress = 0;
        _stepNum = 1;
        progressPro.RunTo(0, 0);
        if (Common.NowLoadScene != Common.ReadyLoadScene)
        {
            Common.PreScence = Common.NowLoadScene;
        }

        Common.NowLoadScene = Common.ReadyLoadScene;
        Stage.Pictures.IsPassing = Common.NowLoadScene == WinName.Battle;

        // The tip would still be in the old language.
        languageChangeBox.Active = Common.NowLoadScene == WinName.Main;
        gameTip.Node.Active = !languageChangeBox.Active;

        // The map loads unseen, and the city has only been hidden: between them there is nothing to wait for.
        var isMap = Common.NowLoadScene == WinName.Map;
        Node.Alpha = isMap || IsHome ? 0 : 1;
        Common.mapSize = isMap ? Common.mapSize : 1;
        cover.Active = true;
        Run(loadScene());
    }

    /// <summary>The scene is loaded: the progress runs quickly to its end.</summary>
    public void readyCloseWin() => _stepNum = MathF.Max(_stepNum, MathF.Max(1, (Full - displayProgress) / 25));

    public override void closeWin()
    {
        var main = Main.Instance;
        var overlay = SysWin.Instance;
        switch (Common.NowLoadScene)
        {
            case WinName.Main:
                main.StartAnew();
                return;
            case WinName.Battle:
                Run(ShowBattle());
                return;
            case WinName.City:
                Main.SetShown(WinName.CityWin, true);
                if (Common.PreScence != WinName.Map)
                {
                    overlay?.initData(false);
                }

                CityWin.Instance?.initData();
                break;
            case WinName.Map:
                if (Common.PreScence != WinName.City)
                {
                    overlay?.initData(false);
                }

                Main.SetShown(WinName.SysWin, true);
                break;
        }

        timerHide();
    }

    /// <summary>A battle screen that was used before begins only now. Either way its ships get a moment to appear.</summary>
    private IEnumerator<Wait> ShowBattle()
    {
        if (Battle.Instance is { IsShown: false } battle)
        {
            battle.initData();
        }

        yield return Wait.Seconds(BattleSeconds);
        yield return WaitForPictures();
        timerHide();
    }

    /// <summary>Behind this screen the scene is drawn already: it should not be seen before its pictures are there.</summary>
    private Wait WaitForPictures()
    {
        var end = Stage.Clock.Now + (Common.NowLoadScene == WinName.Battle ? BattlePatience : PicturePatience);
        var (most, done) = (1, 0f);
        return Wait.Until(() =>
        {
            most = Math.Max(most, Stage.Pictures.Open);
            done = MathF.Max(done, 1 - ((float)Stage.Pictures.Open / most));
            progressPro.RunTo(SceneShare + ((1 - SceneShare) * done), 0.1);
            return Stage.Pictures.Open == 0 || Stage.Clock.Now > end;
        });
    }

    private void timerHide()
    {
        // Windows that stayed open must blur the new scene behind them.
        foreach (var backdrop in Main.Instance.Node.AllBelow<Backdrop>())
        {
            backdrop.Renew();
        }

        Node.FadeTo(0, 0.25).Then(() => Node.Active = false);
    }

    private static void ReturnToCity()
    {
        Main.Instance.openScene(WinName.City);
        IncClass.tipTextWin(Game.WordsOf("@This place could not be loaded."));
    }

    private IEnumerator<Wait> loadScene()
    {
        // The loading screen is drawn once before the loading begins.
        yield return Wait.Frame;
        var scene = Common.NowLoadScene;
        if (IsHome)
        {
            closeWin();
            yield break;
        }

        // What is ordered last is drawn first: the scene's many pictures would keep this screen empty.
        var coveredUntil = Stage.Clock.Now + CoverSeconds;
        while (Node.Alpha > 0 && LacksPictures)
        {
            cover.Active &= Stage.Clock.Now < coveredUntil;
            yield return Wait.Frame;
        }

        if (cover.Active && Node.Alpha > 0)
        {
            cover.Active = false;
            yield return Wait.Frame;
        }

        if (scene is WinName.City)
        {
            Main.Open<CityWin>();
        }
        else if (scene is WinName.Battle && Battle.Instance is not null)
        {
            readyCloseWin();
        }
        else if (scene is not WinName.Main && !Main.Instance.LoadScene(scene))
        {
            Later(0, ReturnToCity);
            yield break;
        }

        for (var step = 0; displayProgress < Full; step++)
        {
            yield return Wait.Step;
            displayProgress += _stepNum > 1 || scene is WinName.Main ? MathF.Max(_stepNum, 4) : Full / Patience;
            progressPro.RunTo(SceneShare * displayProgress / Full, 0);
        }

        if (scene is not WinName.Battle)
        {
            yield return WaitForPictures();
        }

        closeWin();
    }
}

