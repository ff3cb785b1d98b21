using SkiaSharp;

namespace Voidrim.Engine;

/// <summary>Makes pictures in the background and keeps as many as its memory allows.</summary>
internal sealed class Workshop(PictureCache? cache)
{
    private const int FewestToPack = 4;

    /// <summary>Of the budget: enough for the scenes between which nothing is loaded, and the windows of the last minutes.</summary>
    private const double ShareAtRest = 2.0 / 3;

    /// <summary>The same in a passing scene: a great battle takes a third, and the windows from before it can wait on disk.</summary>
    private const double ShareInPassing = 0.8;

    private const double FadeSeconds = 0.3;

    /// <summary>A picture that has been missed for less than this just appears.</summary>
    private const double Unnoticed = 0.05;

    private readonly PictureWorkers workers = new(cache);

    /// <summary>What the next scenes will need; the latest scene that has asked comes first.</summary>
    private readonly Stack<PixelPicture> ahead = [];
    private readonly HashSet<PixelPicture> stored = [];
    private readonly List<PicturePage> pages = [];
    private Task storing = Task.CompletedTask;
    private Packing? packing;
    private long drawing;
    private double fadingUntil;
    private long tidyAt = long.MaxValue;
    private bool isRestAsked;
    private bool isResting;

    /// <summary>Orders that are not done yet.</summary>
    public int Open { get; private set; }

    /// <summary>Drawing waits until a picture is made: for tests and screenshots.</summary>
    public bool IsPatient { get; set; }

    /// <summary>For a screen of the least size. What was given up comes back from the cache on disk within a few frames.</summary>
    public long Budget { get; set; } = 96L << 20;

    public bool IsPassing
    {
        get;
        set
        {
            // Nobody sees what a battle has drawn before the next one, behind whose loading screen it comes back.
            isRestAsked |= field && !value;
            field = value;
        }
    }

    /// <summary>The time of the stage.</summary>
    public double Now { get; private set; }

    /// <summary>Device pixels per unit on the screen that shows the pictures.</summary>
    public float Screen
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                stored.Clear();
            }
        }
    } = 1;

    /// <summary>Counts the pages that were given up.</summary>
    public int Freed { get; private set; }

    /// <summary>Counts how often a picture was to be drawn and was not wholly there.</summary>
    public int Misses { get; set; }

    /// <summary>Tells each picture that was missing on the screen, and for how many seconds.</summary>
    public Action<string, double>? CameLate { get; set; }

    /// <summary>No picture is being made or fading in.</summary>
    public bool IsSettled => Open == 0 && Now >= fadingUntil;

    private long Room => (long)(Budget * Math.Max(1, Screen * Screen) * (IsPassing ? ShareInPassing : 1));

    public void Order(Rendition rendition)
    {
        Open++;
        workers.Give(new PictureJob(rendition, !rendition.Picture.IsReady), rendition.IsMissed);
    }

    /// <summary>
    /// Has pictures made that will be seen later, one after the other, whenever none is missing on the screen. They are kept on disk,
    /// from where they come within a few frames, and take no memory until they are seen.
    /// </summary>
    public void OrderAhead(IEnumerable<PixelPicture> pictures)
    {
        foreach (var picture in pictures.Where(picture => !stored.Contains(picture)).Reverse())
        {
            ahead.Push(picture);
        }
    }

    /// <summary>Keeps only a part of the budget from the next drawing on, until more is asked for.</summary>
    public void Rest() => isRestAsked = true;

    /// <summary>Counts drawings, to know what has not been seen for long.</summary>
    public void BeginDrawing() => drawing++;

    /// <summary>Hands over what has been made; true if anything was, or is still fading in.</summary>
    public bool Deliver(double now)
    {
        var wasFading = Now < fadingUntil;
        Now = now;

        // Only a drawing tells what is wanted now, and for which screen.
        if (Open == 0 && drawing > 0 && storing.IsCompleted && ahead.TryPop(out var next) && stored.Add(next))
        {
            Store(next);
        }

        // The first drawing after a delivery has shown which pictures are seen.
        if (tidyAt < drawing)
        {
            tidyAt = long.MaxValue;
            Tidy();
        }

        var any = isRestAsked;
        isResting = isResting || isRestAsked;
        isRestAsked = false;
        while (workers.Finished.TryTake(out var job))
        {
            Deliver(job);
            any = true;
        }

        if (packing is { IsDone: true })
        {
            if (packing.Finish() is { } page)
            {
                page.LastUse = drawing;
                pages.Add(page);
            }

            packing = null;
            any = true;
        }

        if (any)
        {
            tidyAt = drawing;
        }

        return any || wasFading;
    }

    /// <summary>When the fading of a picture begins that has come just now.</summary>
    public double BeginFade(double missedAt)
    {
        if (Now - missedAt < Unnoticed)
        {
            return double.NegativeInfinity;
        }

        fadingUntil = Now + FadeSeconds;
        return Now;
    }

    public float FadeSince(double start) => (float)Math.Clamp((Now - start) / FadeSeconds, 0, 1);

    public void Await(Rendition rendition)
    {
        while (IsPatient && Open > 0 && rendition.Page is null)
        {
            Deliver(workers.Finished.Take());
            tidyAt = drawing;
        }
    }

    public void Touch(Rendition rendition)
    {
        rendition.Page!.LastUse = drawing;
        rendition.LastStay = IsPassing ? rendition.LastStay : drawing;
    }

    private void Store(PixelPicture picture)
    {
        if (cache is null)
        {
            picture.Order(Screen, 1, isMissed: false);
            return;
        }

        var scale = Screen;
        storing = Task.Run(() =>
        {
            try
            {
                cache.Store(picture, scale);
            }
            catch (Exception error)
            {
                Log.Error($"Drawing \"{picture.Name}\"", error);
            }
        });
    }

    private void Deliver(PictureJob job)
    {
        if (job.IsStopgap)
        {
            job.Rendition.Picture.Accept(job.Rendition);
        }
        else
        {
            Open--;
        }

        if (job.Image is not { } image)
        {
            job.Rendition.HasFailed |= !job.IsRepeated;
            return;
        }

        if (job.Rendition.IsDropped)
        {
            image.Dispose();
            return;
        }

        var page = new PicturePage(image);
        page.Add(job.Rendition, SKRect.Create(image.Width, image.Height));
        Touch(job.Rendition);
        job.Rendition.Picture.Receive(job.Rendition);
        pages.Add(page);
    }

    /// <summary>
    /// Gives up pages that hold nothing for the screen as it is now, and while there are too many those that have not been seen for
    /// longest; packs the rest.
    /// </summary>
    private void Tidy()
    {
        if (isResting && !IsPassing)
        {
            DropUnseen((long)(Room * ShareAtRest));
        }

        isResting = false;
        var room = Room - pages.Sum(page => page.Bytes);
        pages.Sort((a, b) => a.LastUse.CompareTo(b.LastUse));
        pages.RemoveAll(page =>
        {
            var isSeen = page.Contents.Count > 0 && page.LastUse >= drawing;
            if (isSeen || packing?.Needs(page) == true || (room >= 0 && page.Contents.Any(picture => picture.Screen == Screen)))
            {
                return false;
            }

            room += page.Bytes;
            page.Dispose();
            Freed++;
            return true;
        });

        // Screenshots must not depend on what was packed when.
        if (packing is null && Open == 0 && !IsPatient && pages.Where(Packing.IsWorthwhile).ToArray() is var small
            && (small.Length >= FewestToPack || small.Any(page => page.HasGaps)))
        {
            packing = new Packing(small);
        }
    }

    /// <summary>Picture by picture: one symbol that is seen everywhere must not keep a whole page of a battle's explosions.</summary>
    private void DropUnseen(long room)
    {
        foreach (var picture in pages.SelectMany(page => page.Contents).OrderByDescending(picture => picture.LastStay).ToList())
        {
            room -= (long)(picture.Source.Width * picture.Source.Height * 4);
            if (room < 0 && picture.LastStay < drawing)
            {
                picture.Page!.HasGaps = true;
                picture.Drop();
            }
        }
    }
}
