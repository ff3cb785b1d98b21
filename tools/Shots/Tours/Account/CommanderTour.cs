using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class CommanderTour : Tour
{
    private const string Operations = "operationListBox/operationListGridBox/operationList";

    public void Card() => Open<OperationWin>();

    public void Name() => Press("codeNameBt");

    public void Bind() => Press($"{Operations}/operation1");

    public void Messages() => Press($"{Operations}/operation3");

    public void Code() => Press($"{Operations}/operation6");

    public void Settings() => Press($"{Operations}/operation7");

    public void Rules() => Press($"{Operations}/operation8");

    public void Crystals() => Press($"{Operations}/operation10");

    public void Mail() => Press($"{Operations}/operation11");

    public void Languages() => Open<LanguageChangeWin>();

    public void Opinion() => Open<EvaluateWin>();

    private void Press(string button)
    {
        Card();
        Click($"Main/OperationWin/userInfoBox/{button}");
    }
}
