/*
 * Shows the opening film and the steps of the guide. Film restarts the client and stops after a
 * number of seconds, Follow plays the guide from the login up to a step, and Begin jumps straight
 * to a sequence in the city by feeding the client a guide message.
 */
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class GuideTour : Tour
{
    private const int Leagues = 3, Calendar = 4, Policies = 10, Forts = 13;

    public void FilmSuns() => Film(8.5);

    public void FilmGate() => Film(13);

    public void FilmGateDies() => Film(15.6);

    public void FilmDark() => Film(20.5);

    public void FilmFleet() => Film(26.5);

    public void FilmDawn() => Film(33);

    public void FilmShutter() => Film(35.9);

    public void Scene() => Follow(104);

    public void NewShip() => Follow(213);

    public void Recruits() => Follow(217);

    public void NewCaptain() => Follow(218);

    public void Aboard() => Follow(222);

    [OnlyAPicture]
    public void Collecting()
    {
        Enter(WinName.City);

        // Until there is something to collect.
        Driver.Run(20);
        Begin(new_guide_config.FirstWorks);
    }

    [OnlyAPicture]
    public void Building() => Begin(new_guide_config.FirstWorks, step: 3);

    public void Introduction() => Begin(Leagues);

    public void IntroductionOfGifts() => Begin(Leagues, step: 3);

    public void IntroductionOfCalendar() => Begin(Calendar);

    public void IntroductionOfPolicies() => Begin(Policies);

    public void IntroductionOfForts()
    {
        Begin(Forts);
        // Here the step is matched by its number within the sequence, whereas Follow matches by
        // Id.
        Driver.FollowGuide(step => step.Step == 2);
    }

    private void Follow(int step)
    {
        FromLogin(new() { HasGuide = true });
        Driver.FollowGuide(shown => shown.Id == step);
    }

    private void Film(double seconds)
    {
        // The preference must be written before the restart, so that the starting client finds it.
        Driver.Stage.Preferences.Set(PrefsName.IsFirstRun, 0);
        Driver.Restart();
        Driver.Run(seconds);
    }

    private void Begin(sbyte sequence, int step = 1)
    {
        Enter(WinName.City);
        // Begin(Leagues, step: 3), for example, sends step 3 of sequence 3; without a step the
        // sequence starts at 1.
        Pretend(new recv_send_step { new_step = step, new_step_sort_id = sequence });
        Driver.Run(1.5);
    }
}
