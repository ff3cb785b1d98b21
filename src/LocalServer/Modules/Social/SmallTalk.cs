using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The other commanders chat as long as somebody is there to hear it: about this and that, about the news, and with players who write.
/// Now and then one asks to be friends.
/// </summary>
public sealed class SmallTalk : Module
{
    private const int SecondsToFirstLine = 20, LeastPause = 2 * Calendar.Minute, MostPause = 5 * Calendar.Minute;
    private const int LinesAtFounding = 7, LinesBetweenLeague = 3, LinesBetweenPlaces = 10, LinesBetweenRequests = 6, EnoughFriends = 6;

    /// <summary>Seconds until somebody answers, or has a word on the news.</summary>
    private const int LeastThought = 6, MostThought = 20;

    /// <summary>How many commanders are asked for something new to say before all stay silent.</summary>
    private const int SpeakersTried = 20;

    /// <summary>The players whose answer is under way: several lines in a row get one.</summary>
    private readonly HashSet<long> answered = [];

    private int rounds;

    /// <summary>After those who put the playground's commander into a league.</summary>
    public override ModuleOrder Order => ModuleOrder.News;

    private Leagues Leagues => World.Module<Leagues>();

    public override void Start()
    {
        for (var ago = World.Module<Chat>().IsEmpty ? LinesAtFounding : 0; ago > 0; ago--)
        {
            Talk(TalkCue.World, secondsAgo: ago * MostPause);
        }

        Clock.After(SecondsToFirstLine, Chatter);
    }

    public override void FillPlayground(Player player)
    {
        var talks = World.Module<PrivateChat>();
        var known = World.Commanders.Take(EnoughFriends + 1).ToList();
        player.Info.back_id_list.Add(known[^1].Id);
        foreach (var (index, friend) in known.SkipLast(1).Index())
        {
            player.Info.friend_id_list.Add(friend.Id);
            friend.Info.friend_id_list.Add(player.Id);
            if (index % 2 == 0)
            {
                talks.Write(friend, player, talk_config.On(TalkCue.NewFriend)[0].En);
            }
        }

        Friends.PushLists(player);
        for (var ago = Leagues.Of(player) is null ? 0 : LinesAtFounding; ago > 0; ago--)
        {
            Talk(TalkCue.League, Leagues.Of(player), secondsAgo: ago * MostPause);
        }
    }

    /// <summary>A notice has been told; somebody may have a word on it.</summary>
    /// <param name="about">Whom it names first.</param>
    internal void Hear(int notice, string about, League? league) =>
        Clock.After(Dice.Next(LeastThought, MostThought), () =>
        {
            if (Listeners.Any(listener => league is null || Leagues.Of(listener) == league))
            {
                Talk(TalkCue.News, league, about, notice);
            }
        });

    /// <summary>A player has written. A greeting, thanks or a question gets an answer; what else is said, every other time.</summary>
    internal void Answer(Player player, sbyte channel, string text)
    {
        var cue = talk_cue_config.CueOf(text);
        if (player.IsCommander || (cue == TalkCue.Answer && Dice.Next(2) == 0) || !answered.Add(player.Id))
        {
            return;
        }

        Clock.After(Dice.Next(LeastThought, MostThought), () =>
        {
            answered.Remove(player.Id);
            if (channel == ChatChannel.World || Leagues.Of(player) is not null)
            {
                Talk(cue, channel == ChatChannel.World ? null : Leagues.Of(player), player.Info.my_user_name);
            }
        });
    }

    private IEnumerable<Player> Listeners => World.Online.Where(player => Clock.Now - player.LastHeard <= Calendar.Minute);

    private void Chatter()
    {
        Clock.After(Dice.Next(LeastPause, MostPause), Chatter);
        if (Listeners.ToList() is not { Count: > 0 } listeners)
        {
            return;
        }

        rounds++;
        var listener = listeners[Dice.Next(listeners.Count)];
        if (rounds % LinesBetweenLeague != 0 || Leagues.Of(listener) is not { } league || !Talk(TalkCue.League, league))
        {
            Talk(rounds % LinesBetweenPlaces == 0 ? TalkCue.Place : TalkCue.World);
        }

        if (rounds % LinesBetweenRequests == 0)
        {
            AskToBeFriends(listener);
        }
    }

    /// <param name="league">In whose channel; null for everybody's.</param>
    /// <param name="about">The name that the line may mention. Nobody speaks of himself.</param>
    /// <returns>False if nobody has anything new to say.</returns>
    private bool Talk(string cue, League? league = null, string about = "", int notice = 0, int secondsAgo = 0)
    {
        var voices = World.Module<Voices>();
        var speakers = (league is null ? World.Commanders : Leagues.MembersOf(league).Where(member => member.IsCommander))
            .Where(commander => commander.Info.my_user_name != about)
            .OrderBy(commander => World.Module<Commanders>().SecondsAway(commander) > 0).ThenBy(_ => Dice.Next()).Take(SpeakersTried);
        foreach (var speaker in speakers)
        {
            if (voices.LineOf(speaker, cue, notice) is { } line)
            {
                var city = speaker.Info;
                var place = cue == TalkCue.Place ? $" <ls>[{Chat.PlaceOf(city.my_area_id, city.my_x, city.my_y)}]<le>" : "";
                var channel = league is null ? ChatChannel.World : ChatChannel.League;
                World.Module<Chat>().Speak(speaker, channel, line, about, place, secondsAgo);
                return true;
            }
        }

        return false;
    }

    private void AskToBeFriends(Player player)
    {
        if (Friends.AsksTo(player).Count == 0 && player.Info.friend_id_list.Count < EnoughFriends)
        {
            World.Try(() => World.Module<Friends>().Ask(World.Commanders.ElementAt(Dice.Next(World.Commanders.Count())), player));
        }
    }
}
