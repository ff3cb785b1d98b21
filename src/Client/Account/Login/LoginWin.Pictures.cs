using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>At the very first start all pictures have yet to be drawn.</summary>
public sealed partial class LoginWin
{
    [Child("AnchorCenter/fleet")] private readonly Node fleet = null!;

    /// <summary>What comes after the login is drawn while the player is still here.</summary>
    private void PreparePictures()
    {
        ShipShowcase.PrepareNext(Stage.Pictures);
        Stage.Pictures.PrepareAhead("CitySky", "Chapter_Station_2", "CityPlatform");
        if (Stage.Pictures is { IsPatient: false, IsUnwatched: false })
        {
            Run(ShowFleetWith(Stage.Pictures.Get("Dawn")));
        }
    }

    /// <summary>The ships are drawn long before their sky, and should not hang in the dark.</summary>
    private IEnumerator<Wait> ShowFleetWith(Picture sky)
    {
        fleet.Alpha = 0;
        yield return Wait.Until(() => sky.IsReady);
        fleet.FadeTo(1, 0.4);
    }
}
