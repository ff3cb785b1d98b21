/*
 * Opens the window for choosing a camp directly, without staging what leads to it.
 */
using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class CampsTour : Tour
{
    public void Choice() => Open<ChooseWorldCampWin>();
}
