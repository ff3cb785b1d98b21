using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The other commanders say a little now and then, and ask to be friends, as long as somebody is there to hear it.</summary>
public sealed class SmallTalk : Module
{
    private const int SecondsToFirstLine = 20, LeastPause = 2 * Calendar.Minute, MostPause = 5 * Calendar.Minute;
    private const int LinesAtFounding = 7, LinesBetweenLeague = 3, LinesBetweenRequests = 6, EnoughFriends = 6;

    private int nextPhrase;
    private int firstLeaguePhrase;
    private int rounds;

    /// <summary>After those who put the playground's commander into a league.</summary>
    public override int Order => 200;

    public override void Start()
    {
        nextPhrase = Dice.Next(Phrasebook.Chatter.Length);
        firstLeaguePhrase = nextPhrase;
        for (var ago = World.Module<Chat>().IsEmpty ? LinesAtFounding : 0; ago > 0; ago--)
        {
            SayToWorld(ago * MostPause);
        }

        Clock.After(SecondsToFirstLine, Talk);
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
                talks.Write(friend, player, Phrasebook.NewFriend.In(player.Language));
            }
        }

        Friends.PushLists(player);
        foreach (var (index, phrase) in Phrasebook.LeagueChatter.Index())
        {
            SayToLeague(player, phrase, (Phrasebook.LeagueChatter.Length - index) * MostPause);
        }
    }

    private void Talk()
    {
        Clock.After(Dice.Next(LeastPause, MostPause), Talk);
        var listeners = World.Online.Where(player => Clock.Now - player.LastHeard <= Calendar.Minute).ToList();
        if (listeners.Count == 0)
        {
            return;
        }

        rounds++;
        var (listener, phrases) = (Any(listeners), Phrasebook.LeagueChatter);
        if (rounds % LinesBetweenLeague != 0
            || !SayToLeague(listener, phrases[(firstLeaguePhrase + (rounds / LinesBetweenLeague)) % phrases.Length]))
        {
            SayToWorld();
        }

        if (rounds % LinesBetweenRequests == 0)
        {
            AskToBeFriends(listener);
        }
    }

    /// <summary>The phrases take turns, so that none comes again soon.</summary>
    private void SayToWorld(int secondsAgo = 0)
    {
        var (speaker, phrase) = (Any(World.Commanders), Phrasebook.Chatter[nextPhrase++ % Phrasebook.Chatter.Length]);
        var city = speaker.Info;
        var place = phrase == Phrasebook.Invitation ? $"<ls>[{city.my_area_id},{CellOf(city.my_x)},{CellOf(city.my_y)}]<le>" : "";
        World.Module<Chat>().Speak(speaker, ChatChannel.World, phrase, place, secondsAgo);
    }

    private bool SayToLeague(Player listener, Phrase phrase, int secondsAgo = 0)
    {
        var leagues = World.Module<Leagues>();
        if (leagues.Of(listener) is not { } league
            || leagues.MembersOf(league).Where(member => member.IsCommander).ToList() is not [_, ..] mates)
        {
            return false;
        }

        World.Module<Chat>().Speak(Any(mates), ChatChannel.League, phrase, secondsAgo: secondsAgo);
        return true;
    }

    private void AskToBeFriends(Player player)
    {
        if (Friends.AsksTo(player).Count == 0 && player.Info.friend_id_list.Count < EnoughFriends)
        {
            World.Try(() => World.Module<Friends>().Ask(Any(World.Commanders), player));
        }
    }

    private static int CellOf(int units) => (int)Math.Ceiling(units / (double)map_area_config.CellSize);

    private T Any<T>(IReadOnlyCollection<T> all) => all.ElementAt(Dice.Next(all.Count));
}
