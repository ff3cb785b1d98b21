/*
 * Lists the player's questions and shows the chosen one with its answers. Nothing sent is added
 * locally: SendQuestion and SendReply give SupportDesk.Send a callback that fetches the whole list
 * again, and FetchQuestions then fills the grid and reopens the question remembered in
 * nowChooseQuestionId. ShowQuestion alone switches the detail box, the tips and the marks on the
 * rows, both for a fetch and for a click on a row. Requests run as coroutines started by Run.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's questions to the support, which live on the web back-end.</summary>
public sealed partial class SocialWin
{
    private const int ListTries = 3;
    private const double SecondsBetweenTries = 2;

    [Child("questionBox/questionListBox/questionListGridBox/questionList")]

    private readonly Grid<ItemSocialWinQuestionList> questionList = null!;
    [Child("questionBox/addQuestionBt")] private readonly Button addQuestionBt = null!;
    [Child("questionBox/addQuestionBox")] private readonly Node addQuestionBox = null!;
    [Child("questionBox/addQuestionBox/inputTitleLab")] private readonly InputField inputTitleLab = null!;
    [Child("questionBox/addQuestionBox/inputInfoLab")] private readonly InputField inputInfoLab = null!;
    [Child("questionBox/addQuestionBox/addQuestionBt")] private readonly Button sendQuestionBt = null!;
    [Child("questionBox/noInfoTips")] private readonly Node noQuestionTips = null!;
    [Child("questionBox/titleLab")] private readonly Label titleLab = null!;
    [Child("questionBox/questionInfoBox")] private readonly Node questionInfoBox = null!;
    [Child("questionBox/questionInfoBox/questionInfoGridBox")] private readonly ScrollView questionInfoGridBox = null!;
    [Child("questionBox/questionInfoBox/questionInfoGridBox/questionInfo")] private readonly TalkLines questionInfo = null!;
    [Child("questionBox/questionInfoBox/inputLab")] private readonly InputField inputLab = null!;
    [Child("questionBox/questionInfoBox/sendBt")] private readonly Button sendBt = null!;

    /// <summary>
    /// The last question shown. ShowQuestion(null) leaves it alone, so that the next fetch can
    /// reopen the same question.
    /// </summary>
    private long? nowChooseQuestionId;

    private void BindSupport()
    {
        addQuestionBt.Click = _ =>
        {
            addQuestionBox.Active = true;
            inputTitleLab.Text = "";
            inputInfoLab.Text = "";
        };
        // Submitting the title only moves on to the text; the question itself is sent by the
        // button.
        inputTitleLab.Submitted = inputInfoLab.TakeFocus;
        sendQuestionBt.Click = _ => SendQuestion();
        sendBt.Click = _ => SendReply();
        inputLab.Submitted = SendReply;
    }

    private void ShowSupport()
    {
        // Closes the question from the last visit until the new list is there.
        ShowQuestion(null);
        Run(FetchQuestions());
    }

    private IEnumerator<Wait> FetchQuestions()
    {
        List<SupportQuestion>? questions;
        for (var tries = 1; ; tries++)
        {
            var request = SupportDesk.Ask(Common.GetProblemListUrl, Common.serverId, Common.userId);
            yield return Wait.For(request);
            // Null stands for both failures, a request with an error and a body that could not be
            // read; the next condition tells them apart.
            questions = request.Result.Error is null ? SupportQuestion.ReadAll(request.Result.Body) : null;
            // Only an unreadable body is asked for again. An error ends the loop at once, and so
            // does the third try, which makes at most three requests with two pauses of 2 seconds.
            if (questions is not null || request.Result.Error is not null || tries == ListTries)
            {
                break;
            }

            yield return Wait.Seconds(SecondsBetweenTries);
        }

        // A failure is told to the player and then treated as an empty list, so the code below
        // needs no case of its own.
        if (questions is null)
        {
            IncClass.tipTextWin(Say.SupportUnreachable);
            questions = [];
        }

        questionList.Fill(questions, (row, question) => row.initData(question, ShowQuestion), question => question.id);
        addQuestionBt.Kind = questions.Count == 0 ? ButtonKind.Main : ButtonKind.Normal;
        // Find gives null if no question was chosen yet or the chosen one is gone from the list,
        // and the tips are shown instead.
        ShowQuestion(questions.Find(question => question.id == nowChooseQuestionId));
        Net.send(send_back_problem.Id);
    }

    private void ShowQuestion(SupportQuestion? question)
    {
        foreach (var row in questionList.Rows)
        {
            row.choose(row.dataVo == question);
        }

        questionInfoBox.Active = question is not null;
        noQuestionTips.Active = question is null;
        titleLab.Text = question?.title ?? "";
        if (question is not null)
        {
            nowChooseQuestionId = question.id;
            // The question comes first, as the player's own line, then the answers in the order of
            // the list. Each message is escaped before its colour is put around it, so that only
            // this markup is live.
            questionInfo.Show(
            [
                new(true, "", MarkedText.Escape(question.message)),
                .. question.answerList.Select(answer => answer.IsOwn
                    ? new TalkLine(true, IncClass.Inter(Say.SupportMe), $"[8ACFFF]{MarkedText.Escape(answer.Message)}[-]")
                    : new TalkLine(false, IncClass.Inter(Say.SupportAnswers), $"{ColorType.Yellow}{MarkedText.Escape(answer.Message)}[-]")),
            ]);
            questionInfoGridBox.ShowEnd();
        }
    }

    private void SendQuestion()
    {
        if (string.IsNullOrWhiteSpace(inputTitleLab.Text) || string.IsNullOrWhiteSpace(inputInfoLab.Text))
        {
            IncClass.tipTextWin(Say.FillEveryField);
            return;
        }

        // The box closes here and not on the click, so what was typed stays in view until
        // SupportDesk.Send calls back.
        void Accepted()
        {
            addQuestionBox.Active = false;
            Run(FetchQuestions());
        }

        Run(SupportDesk.Send(
            sendQuestionBt, Accepted, Common.AddProblemUrl, Common.serverId, Common.userId, Common.userName, inputTitleLab.Text,
            inputInfoLab.Text, Common.CPSCode));
    }

    private void SendReply()
    {
        if (string.IsNullOrWhiteSpace(inputLab.Text))
        {
            IncClass.tipTextWin(Say.FillEveryField);
            return;
        }

        // The field is emptied only now, and the fetch brings the reply into view as part of its
        // question.
        void Accepted()
        {
            inputLab.Text = "";
            Run(FetchQuestions());
        }

        // The id is set by then: field and button lie in questionInfoBox, which ShowQuestion opens
        // only together with setting it.
        Run(SupportDesk.Send(
            sendBt, Accepted, Common.AddAnswerUrl, nowChooseQuestionId!, Common.serverId, Common.userId, Common.userName, inputLab.Text));
    }
}
