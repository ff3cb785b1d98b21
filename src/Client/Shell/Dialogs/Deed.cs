using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// What the player does by answering a question: it heads the dialog and stands on its button. A word stands for it, "@Buy", or a
/// numbered text, "#476".
/// </summary>
/// <param name="IsLoss">Something is lost by it: the button is red, and Enter does not press it.</param>
public readonly record struct Deed(string Title, string Answer, bool IsLoss = false)
{
    /// <summary>For a question that only tells, and leaves nothing to decide.</summary>
    public static Deed Notice { get; } = new("@Notice", "@OK");

    /// <summary>English has one word for each of these and for something else; other languages don't.</summary>
    public const string BuildCore = "#12321", JoinTeam = "#12323", LeaveGame = "#12324", LeaveLeague = "#12325", RecallLord = "#12326";

    public static implicit operator Deed(string word) => new(word, word);

    public static Deed Loss(string word) => new(word, word, IsLoss: true);

    internal void ShowOn(Label title, Button answer)
    {
        title.Text = Game.WordsOf(Title);
        answer.Text = Game.WordsOf(Answer);
        answer.Kind = IsLoss ? ButtonKind.Danger : ButtonKind.Main;
    }
}
