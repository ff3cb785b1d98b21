using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Asks whether the player likes the game: a good answer goes to the shop, a bad one to the people who can help.</summary>
public sealed class EvaluateWin : BaseUI
{
    [Child("goodBt")] private readonly Button goodBt = null!;
    [Child("badBt")] private readonly Button badBt = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        goodBt.Click = _ => SdkClass.evaluateApp();
        badBt.Click = _ => IncClass.showQuestions(this);
    }
}
