using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Highlights and effects that draw the player's attention.</summary>
public static partial class IncClass
{
    /// <summary>Puts a frame on something that the player is asked to press. There is never more than one on a thing.</summary>
    public static void buttonTip(Node bt)
    {
        if (bt.Find(nameof(ClickFrame)) is null)
        {
            Main.Instance.Stage.Layouts.Create<ClickFrame>(bt);
        }
    }

    /// <summary>Plays an effect over everything.</summary>
    /// <param name="time">Seconds until it is gone.</param>
    public static void loadParticleMovie(string movieName, string sound, float scale, float time)
    {
        var node = new Node(movieName, Main.Instance.Node) { Scale = new(scale) };
        var sprite = node.Add<Sprite>();
        node.Add<FilmPlayer>().Play(movieName);
        sprite.MakeNativeSize();
        node.Destroy(time);
        SoundAction.PlayUISound(sound);
    }

    /// <summary>Plays an effect once over a thing.</summary>
    public static Node playEffect(Node over, string film, double seconds)
    {
        var effect = new Node(film, over);
        effect.Add<FilmPlayer>().Play(film, again: false);
        effect.Get<Sprite>()!.MakeNativeSize();
        effect.Destroy(seconds);
        return effect;
    }

    /// <summary>The stars of a ship: none at rank 1, up to 5 at rank 6, then others that count more.</summary>
    public static void setStarImg(Sprite img, int rank)
    {
        const int LastOfFirstKind = 6;
        var stars = rank <= LastOfFirstKind ? rank - 1 : rank - LastOfFirstKind;
        img.Node.Active = stars > 0;
        if (stars > 0)
        {
            img.PictureName = rank <= LastOfFirstKind ? "ShipStarImg1" : "ShipStarImg2";
            img.IsTiled = true;
            img.Width = stars * img.Height;
        }
    }

    /// <summary>Lets a number on a label run up or down.</summary>
    /// <param name="color">Code of its colour; empty for that of the label.</param>
    public static void changeNumMovie(Label label, int nowNum, int changeNum, string color = "")
    {
        const double SecondsPerStep = 0.017;
        var steps = Math.Clamp(Math.Abs(changeNum), 1, Common.ChangeNumTime);
        label.Text = Figures.Whole(nowNum);
        label.CountTo(
            nowNum + changeNum, steps * SecondsPerStep,
            number => $"{color}{Figures.Whole((long)Math.Round(number))}{(color.Length == 0 ? "" : EndOfColour)}");
    }
}
