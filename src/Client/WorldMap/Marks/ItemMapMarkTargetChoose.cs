using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The frame that closes in on a target while a fleet is aimed at it.</summary>
public sealed class ItemMapMarkTargetChoose : Component
{
    private const float FarAway = 20;
    private const double MovieSeconds = 1;

    [Child("clickFrame")] private readonly ChosenRing clickFrame = null!;

    private bool _isMovieing;

    /// <param name="targetWidth">Of the target's picture.</param>
    /// <param name="targetHeight">The same.</param>
    public void initData(int targetWidth, int targetHeight)
    {
        if (_isMovieing)
        {
            return;
        }

        _isMovieing = true;
        clickFrame.Size = new(Math.Max(targetWidth, targetHeight));
        clickFrame.Node.Alpha = 0;
        clickFrame.Node.FadeTo(1, MovieSeconds);
        Node.Scale = new Vector2(FarAway);
        Node.ScaleTo(Common.mapSize, MovieSeconds, Ease.QuartOut);
        Later(1.1, timer);
    }

    protected override void OnStart() => OnShown();

    /// <summary>It goes from one target to the next without a sound.</summary>
    protected override void OnShown() => SoundAction.PlayUISound(SoundName.Tip);

    private void timer() => _isMovieing = false;
}
