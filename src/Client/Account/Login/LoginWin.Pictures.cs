using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>At the very first start all pictures have yet to be drawn.</summary>
public sealed partial class LoginWin
{
    /// <summary>Without a picture the player can still log in.</summary>
    private const double PicturePatience = 1.5;

    [Child("AnchorCenter/fleet")] private readonly Node fleet = null!;

    /// <summary>Has sky, name and ships drawn while the game gets ready for its first screen: the last one ordered comes first.</summary>
    public static void PrepareTitle(PictureStore pictures)
    {
        foreach (var name in ComingPictures.Title.Reverse())
        {
            pictures.Prepare(name);
        }
    }

    /// <summary>What comes after the login is drawn while the player is still here.</summary>
    private void PreparePictures()
    {
        ShipShowcase.PrepareNext(Stage.Pictures);
        Stage.Pictures.PrepareAhead(ComingPictures.City);
        if (Stage.Pictures is { IsPatient: false, IsUnwatched: false })
        {
            PrepareTitle(Stage.Pictures);
            Run(ShowWhole());
        }
    }

    /// <summary>Sky, name and ships appear as one picture: none of them should hang in the dark alone.</summary>
    private IEnumerator<Wait> ShowWhole()
    {
        var title = ComingPictures.Title.Take(2).Select(Stage.Pictures.Get).ToArray();
        var end = Stage.Clock.Now + PicturePatience;
        Node.Alpha = 0;
        yield return Wait.Until(() => Stage.Clock.Now > end || Array.TrueForAll(title, picture => picture.IsReady));
        Node.Alpha = 1;
        if (!title[0].IsReady)
        {
            fleet.Alpha = 0;
            yield return Wait.Until(() => title[0].IsReady);
            fleet.FadeTo(1, 0.4);
        }
    }
}
