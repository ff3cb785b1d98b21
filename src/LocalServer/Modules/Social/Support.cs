using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>The game server's share of the support; the rest is in <see cref="SupportPages"/>.</summary>
public sealed class Support : Module
{
    /// <summary>The player has read the answers. They come at once here, so no red point waits for that.</summary>
    public void Handle(Player player, send_back_problem request)
    {
    }
}

/// <summary>Members are named as the back-end's list names them.</summary>
internal sealed record Question(long id, string title, string message, int time, List<QuestionAnswer> answer_list);

/// <param name="player_id">0 for the support.</param>
internal sealed record QuestionAnswer(long player_id, string message);

internal sealed record Complaint(long About, int Reason, string Message, int Time);

[Saved("support")]
internal sealed class SupportFile
{
    /// <summary>The newest first.</summary>
    public List<Question> Questions { get; set; } = [];

    public List<Complaint> Complaints { get; set; } = [];
}
