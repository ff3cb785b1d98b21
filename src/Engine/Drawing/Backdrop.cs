using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// The world behind an open window: blurred and dimmed once, then kept. It covers the whole screen wherever its node is, and what
/// lies below is not drawn any more. Until the blurred picture is there, the world itself grows dark, so that the window never stands
/// before a bright one. It belongs beside the panel of the window, not into it, so that it doesn't move with it.
/// </summary>
public sealed class Backdrop : Widget
{
    private const float FadeSeconds = 0.2f;
    private const double LeaveSeconds = 0.15;
    private const float Blur = 5;

    /// <summary>How dark the world grows before it is blurred: about as dark as the picture that follows.</summary>
    private const float Darkness = 0.7f;

    /// <summary>The blur leaves nothing of the small things: they need not be drawn in full size.</summary>
    private const float Share = 0.25f;

    private readonly SKPaint ink = new();
    private Task<SKImage>? making;
    private SKImage? image;
    private float shown;
    private float dimmed;

    /// <summary>The world was taken before all its pictures were there, and is taken again when they are.</summary>
    private bool lacksPictures;

    public override SKRect Box => SKRect.Create(-1e6f, -1e6f, 2e6f, 2e6f);

    /// <summary>Nothing can be seen through it.</summary>
    internal bool HidesAll => Alive && IsShown && image is not null && shown >= 1 && Pen.AlphaUpTo(Node, null) >= 1;

    /// <summary>Takes what lies below as it looks now.</summary>
    public void Renew()
    {
        if (Stage.Pictures.IsUnwatched)
        {
            return;
        }

        var misses = Stage.Pictures.Workshop.Misses;
        var below = Stage.RecordBelow(this, Share);
        lacksPictures = Stage.Pictures.Workshop.Misses != misses;
        var size = new SKSizeI((int)MathF.Ceiling(Stage.Size.X * Stage.Scale), (int)MathF.Ceiling(Stage.Size.Y * Stage.Scale));
        var blur = Blur * Stage.Scale * Share;
        making = Task.Run(() => Make(below, size, blur));
        if (Stage.Pictures.IsPatient)
        {
            making.Wait();
        }
    }

    /// <summary>The window has closed: the world returns softly, unless another window opens and takes the darkness over.</summary>
    public void Leave()
    {
        Stage.LeavingBackdrop?.Vanish();
        Stage.LeavingBackdrop = null;
        if (Stage.Pictures.IsUnwatched || image is null || !IsShown)
        {
            Vanish();
            return;
        }

        Stage.LeavingBackdrop = this;
        Node.FadeTo(0, LeaveSeconds).Then(Vanish);
    }

    /// <summary>Renews without fading in, for a screenshot of a game that was not watched until now.</summary>
    public void ShowAtOnce()
    {
        Renew();
        shown = dimmed = 1;
        OnFrame();
    }

    protected internal override void Draw(Pen pen)
    {
        pen.MoveTo(Stage.Root, Vector2.Zero, 0);
        var screen = SKRect.Create(-Stage.Size.X / 2, -Stage.Size.Y / 2, Stage.Size.X, Stage.Size.Y);
        if (shown < 1 && dimmed > 0)
        {
            pen.Canvas.Fill(screen, Colours.Deep.Fade(Darkness * dimmed * pen.Opacity));
        }

        if (image is null)
        {
            return;
        }

        ink.Color = SKColors.White.Fade(shown * pen.Opacity);
        pen.Canvas.DrawImage(image, screen, new SKSamplingOptions(SKFilterMode.Linear), ink);
        if (shown >= 1)
        {
            Stage.Cover = this;
        }
    }

    protected override void OnStart()
    {
        Stage.Resized += Renew;
        if (Stage.LeavingBackdrop is { } last)
        {
            // From one window to the next the world stays dark.
            (image, last.image) = (last.image, null);
            (shown, dimmed) = (last.shown * last.Node.Alpha, 1);
            last.Vanish();
            Stage.LeavingBackdrop = null;
        }

        Renew();
    }

    /// <summary>A box inside a window comes back over what the window shows by then.</summary>
    protected override void OnShown()
    {
        if (HasStarted)
        {
            image?.Dispose();
            image = null;
            shown = dimmed = 0;
            Later(0, Renew);
        }
    }

    protected override void OnFrame()
    {
        if (making is { IsCompleted: true } made)
        {
            making = null;
            if (made.Exception is { } error)
            {
                Log.Error("Blurring the world", error);
                return;
            }

            image?.Dispose();
            image = made.Result;
            Node.Redraw();
        }

        if (lacksPictures && making is null && Stage.Pictures.Workshop.IsSettled)
        {
            Renew();
        }

        if (shown < 1 && (image is not null || dimmed < 1))
        {
            var step = Stage.Clock.Delta / FadeSeconds;
            shown = image is null ? 0 : MathF.Min(1, shown + step);
            dimmed = MathF.Min(1, dimmed + step);
            Node.Redraw();
        }
    }

    protected override void OnDestroy()
    {
        Stage.Resized -= Renew;
        Stage.LeavingBackdrop = Stage.LeavingBackdrop == this ? null : Stage.LeavingBackdrop;
        making?.ContinueWith(made => made.Result.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);
        image?.Dispose();
        ink.Dispose();
    }

    private void Vanish()
    {
        Node.Active = false;
        Node.Destroy();
    }

    private static SKImage Make(SKPicture below, SKSizeI size, float blur)
    {
        using var small = SKSurface.Create(new SKImageInfo((int)(size.Width * Share), (int)(size.Height * Share)));
        small.Canvas.Clear(Colours.Deep);
        small.Canvas.DrawPicture(below);
        below.Dispose();
        using var sharp = small.Snapshot();
        using var filter = SKImageFilter.CreateBlur(blur, blur, SKShaderTileMode.Clamp);
        using var soft = new SKPaint { ImageFilter = filter };
        small.Canvas.DrawImage(sharp, 0, 0, SKSamplingOptions.Default, soft);
        using var blurred = small.Snapshot();

        // In full size and without gaps it is copied, which takes no time even without a graphics card.
        using var full = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Opaque));
        var screen = SKRect.Create(size.Width, size.Height);
        full.Canvas.DrawImage(blurred, screen, new SKSamplingOptions(SKCubicResampler.Mitchell));
        Dimmer.Paint(full.Canvas, screen);
        return full.Snapshot();
    }
}
