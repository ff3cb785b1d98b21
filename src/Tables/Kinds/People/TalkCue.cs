namespace Voidrim.Tables;

/// <summary>The occasions of <see cref="talk_config"/>.</summary>
public static class TalkCue
{
    public const string World = "world";

    /// <summary>Followed by the place of the speaker's city.</summary>
    public const string Place = "place";
    public const string League = "league";
    public const string News = "news";
    public const string Question = "question";
    public const string Answer = "answer";
    public const string NewFriend = "friend";

    /// <summary>In the room of any team raid.</summary>
    public const string RaidRoom = "room";
    public const string InvasionRoom = "invasion";
    public const string Recruiting = "recruiting";
    public const string LeagueNotice = "league notice";

    /// <summary>For a league's board; the replies fit any topic.</summary>
    public const string Topic = "topic";
    public const string Reply = "reply";
    public const string Support = "support";
    public const string SupportAgain = "support again";
}
