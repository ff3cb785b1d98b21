using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The shutter at the end of the opening film: it closes over the picture, and slides apart.</summary>
public sealed class CgOpenWin : BaseUI
{
    private const double ClosedSeconds = 1, SlideSeconds = 2;
    private const float Way = 600;

    [Child("upImg")] private readonly Node upImg = null!;
    [Child("downImg")] private readonly Node downImg = null!;

    protected override void OnStart()
    {
        base.OnStart();
        Later(ClosedSeconds, timer);
        Node.Destroy(ClosedSeconds + SlideSeconds);
    }

    private void timer()
    {
        upImg.MoveTo(new(0, upImg.Y + Way), SlideSeconds, Ease.SineInOut);
        downImg.MoveTo(new(0, downImg.Y - Way), SlideSeconds, Ease.SineInOut);
    }
}
