namespace Voidrim.Client;

/// <summary>The main overlay, as far as city and map write on it.</summary>
public interface IMapOverlay
{
    /// <summary>What is in view: "[FFFF00]Vega[-] (12,7)".</summary>
    void showLocation(string text);

    /// <summary>Shows the button that leads back to the own city, with an arrow towards it.</summary>
    /// <param name="distance">In grid cells; null if the city is in another system.</param>
    /// <param name="angle">Of the arrow, in degrees from the right, counterclockwise.</param>
    void showCityArrow(int? distance, float angle);

    /// <summary>The city is in view.</summary>
    void hideCityArrow();

    /// <summary>A hint while a fleet is dragged; an empty one hides the box.</summary>
    void showMoveTips(string text);
}
