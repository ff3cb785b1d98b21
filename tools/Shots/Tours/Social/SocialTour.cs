/*
 * Walks the social window through its contacts, blacklist, search and question views, and reaches
 * the renaming and portrait windows from the user image. InWindow opens the social window and
 * clicks one button in it. Longer methods call a shorter one and go on from the state it leaves,
 * as Answer does through NewQuestion and NoQuestions.
 */
namespace Voidrim.Shots;

internal sealed class SocialTour : Tour
{
    private const string Window = "Main/SocialWin";
    private const string Contacts = $"{Window}/chatBox";
    private const string Questions = $"{Window}/questionBox";

    public void Empty()
    {
        // The newcomer is entered before the overlay is touched, which is what sets this view
        // apart from those that go through InWindow.
        EnterAsNewcomer();
        FromOverlay("socialBt");
    }

    public void NobodyBlocked()
    {
        Empty();
        Click($"{Window}/chatBox/blackListBt");
    }

    public void Talk()
    {
        FromOverlay("socialBt");
        Driver.Click(Driver.Get($"{Contacts}/playerListBox/playerListGridBox/playerList").Children[0]);
        // One short and one long message, so the chat shows both extremes of length.
        string[] texts =
        [
            "Hello!",
            "Will you hold the gate with us tonight? We have two carriers and far too few escorts, and the outlaws know it.",
        ];
        foreach (var text in texts)
        {
            Driver.Type($"{Contacts}/chatInfoBox/inputChatTxt", text);
            Click($"{Contacts}/chatInfoBox/sendChatBt");
            // Lets the game run between messages, so the first is dealt with before the input box
            // is typed into again.
            Driver.Run(3);
        }
    }

    public void Friends() => InWindow("friendBt");

    public void NoMessages()
    {
        Friends();
        // Index 3 is the fourth friend, so the list must hold at least four, and the view is empty
        // only while that friend has no messages.
        Driver.Click(Driver.Get($"{Contacts}/playerListBox/playerListGridBox/playerList").Children[3]);
        Driver.Run(1);
    }

    public void BlackList() => InWindow("chatBox/blackListBt");

    public void Search()
    {
        InWindow("chatBox/addFriendBt");
        Driver.Type($"{Contacts}/addFriendBox/inputNameLab", "a");
        Click($"{Contacts}/addFriendBox/findBt");
    }

    public void NoQuestions() => InWindow("questionBt");

    /// <summary>
    /// Stops with the form filled in but not sent; Answer relies on that and sends it.
    /// </summary>
    public void NewQuestion()
    {
        NoQuestions();
        Click($"{Questions}/addQuestionBt");
        Driver.Type($"{Questions}/addQuestionBox/inputTitleLab", "Where is my fleet?");
        Driver.Type($"{Questions}/addQuestionBox/inputInfoLab",
            "I sent it to a field in the next system an hour ago, and cannot find it on the map any more.");
    }

    public void Answer()
    {
        NewQuestion();
        Click($"{Questions}/addQuestionBox/addQuestionBt");
        Driver.Click(Driver.Get($"{Questions}/questionListBox/questionListGridBox/questionList").Children[0]);
        Driver.Type($"{Questions}/questionInfoBox/inputLab", "Found it, thank you.");
        Click($"{Questions}/questionInfoBox/sendBt");
    }

    public void Rename()
    {
        FromOverlay("userImg");
        Click("Main/OperationWin/userInfoBox/changeNameBt");
    }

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

    public void Portraits()
    {
        FromOverlay("userImg");
        Click("Main/OperationWin/userInfoBox/userImg");
    }

    public void LockedPortrait()
    {
        Portraits();
        // Index 14 is the fifteenth portrait, which must exist and still be locked for this
        // player.
        Driver.Click(Driver.Get("Main/ChangeUserHeadWin/headListBox/headListGridBox/headList").Children[14]);
        Driver.Run(1);
    }

    private void InWindow(string button)
    {
        FromOverlay("socialBt");
        Click($"{Window}/{button}");
    }
}
