using Voidrim.Client;

namespace Voidrim.Shots;

internal sealed class SocialTour : Tour
{
    private const string Window = "Main/SocialWin";
    private const string Contacts = $"{Window}/chatBox";
    private const string Questions = $"{Window}/questionBox";

    public void Empty()
    {
        EnterAsNewcomer();
        Open<SocialWin>();
    }

    public void NobodyBlocked()
    {
        Empty();
        Click($"{Window}/chatBox/blackListBt");
    }

    public void Talk()
    {
        Open<SocialWin>();
        Driver.Click(Driver.Get($"{Contacts}/playerListBox/playerListGridBox/playerList").Children[0]);
        foreach (var text in new[] { "Hello!", "Will you hold the gate with us tonight? We have two carriers and far too few escorts, and the outlaws know it." })
        {
            Driver.Type($"{Contacts}/chatInfoBox/inputChatTxt", text);
            Click($"{Contacts}/chatInfoBox/sendChatBt");
            Driver.Run(3);
        }
    }

    public void Friends() => Press("friendBt");

    public void BlackList() => Press("chatBox/blackListBt");

    public void Search()
    {
        Press("chatBox/addFriendBt");
        Driver.Type($"{Contacts}/addFriendBox/inputNameLab", "a");
        Click($"{Contacts}/addFriendBox/findBt");
    }

    public void NoQuestions() => Press("questionBt");

    public void NewQuestion()
    {
        NoQuestions();
        Click($"{Questions}/addQuestionBt");
        Driver.Type($"{Questions}/addQuestionBox/inputTitleLab", "Where is my fleet?");
        Driver.Type($"{Questions}/addQuestionBox/inputInfoLab", "I sent it to a field in the next system an hour ago, and cannot find it on the map any more.");
    }

    public void Answer()
    {
        NewQuestion();
        Click($"{Questions}/addQuestionBox/addQuestionBt");
        Driver.Type($"{Questions}/questionInfoBox/inputLab", "Found it, thank you.");
        Click($"{Questions}/questionInfoBox/sendBt");
    }

    public void Rename() => Open<ChangeUserNameWin>();

    public void Name()
    {
        Rename();
        Click("Main/ChangeUserNameWin/nameBt");
    }

    public void CodeName()
    {
        Rename();
        Click("Main/ChangeUserNameWin/codeNameBt");
    }

    public void Portraits() => Open<ChangeUserHeadWin>();

    public void LockedPortrait()
    {
        Portraits();
        Driver.Click(Driver.Get("Main/ChangeUserHeadWin/headListBox/headListGridBox/headList").Children[14]);
        Driver.Run(1);
    }

    private void Press(string button)
    {
        Open<SocialWin>();
        Click($"{Window}/{button}");
    }
}
