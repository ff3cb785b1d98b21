/*
 * Stops the opening film at chosen moments and starts guide sequences. Film runs from the login
 * window, while Begin enters the city and has the server push step 1 of a sequence.
 */
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class GuideTour : Tour
{
    private const int Leagues = 3;

    public void FilmSuns() => Film(8.5);

    public void FilmGate() => Film(13);

    public void FilmGateDies() => Film(15.6);

    public void FilmDark() => Film(20.5);

    public void FilmFleet() => Film(26.5);

    public void FilmDawn() => Film(33);

    public void FilmShutter() => Film(35.9);

    public void Scene()
    {
        Begin(new_guide_config.FirstFlight);
        Driver.FollowGuide(step => step.Step == 4);
    }

    public void Collecting() => Begin(new_guide_config.FirstWorks);

    public void Introduction() => Begin(Leagues);

    /// <summary>
    /// Times count from the start of the film, so FilmGateDies at 15.6 stops 2.6 seconds after
    /// FilmGate.
    /// </summary>
    private void Film(double seconds)
    {
        Windows.Close(WinName.LoginWin);
        Main.Open<CGACT>();
        Driver.Run(seconds);
    }

    private void Begin(sbyte sequence)
    {
        Enter(WinName.City);
        OnServer((_, player) => player.Push(new recv_send_step { new_step = 1, new_step_sort_id = sequence }));
        Driver.Run(1.5);
    }
}
