/*
 * Walks to the commander's card and to the windows behind its buttons. Most scenes go through
 * OnCard, which opens the card from the overlay and clicks one button in its userInfoBox. Logout
 * presses a button outside that box, and Opinion starts the game anew and leaves the card aside.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class CommanderTour : Tour
{
    private const string Operations = "operationListBox/operationListGridBox/operationList";

    public void Card() => FromOverlay("userImg");

    public void Name() => OnCard("codeNameBt");

    public void Bind() => OnCard($"{Operations}/operation1");

    public void Messages() => OnCard($"{Operations}/operation3");

    public void Code() => OnCard($"{Operations}/operation6");

    public void Settings() => OnCard($"{Operations}/operation7");

    public void Rules() => OnCard($"{Operations}/operation8");

    public void Crystals() => OnCard($"{Operations}/operation10");

    public void Mail() => OnCard($"{Operations}/operation11");

    public void Languages() => OnCard($"{Operations}/operation2");

    public void Opinion()
    {
        // Comes before Enter, which logs in only once per scene object and would do nothing after
        // a later restart.
        Restart("config.store.json");
        Enter();
        OnServer((_, player) =>
            player.Get<AssessmentState>().TasksClaimed.UnionWith(task_config.OfType(TaskType.StarRoad).Select(task => task.Id)));
        FromOverlay("sevenLoginBt");
        Click(Control(WinName.CaptainAssessmentWin, "getBt"));
    }

    public void Logout()
    {
        Card();
        Click("Main/OperationWin/btList/backLoginBt");
    }

    private void OnCard(string button)
    {
        Card();
        Click($"Main/OperationWin/userInfoBox/{button}");
    }
}
