using System.Text.Json;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Moves players to the world of the next civilization. The move is one step under the server's lock, and the higher world's file is
/// written first: whoever stands in it lives there.
/// </summary>
public sealed class Crossings : Module
{
    /// <summary>The client is told to expect more than it takes, because it gives up when its estimate runs out.</summary>
    private const int Seconds = 3, EstimatedSeconds = 20;

    /// <summary>Moves all of them or, with a refusal, nobody. Whether they are ready is for the caller to ask.</summary>
    /// <param name="league">Their league, if it goes with them.</param>
    /// <param name="leftBehind">Members who leave the league instead.</param>
    internal void Carry(List<Player> travellers, League? league = null, List<Player>? leftBehind = null)
    {
        var higher = (GameServers.Above(World.Civilization) is { } server ? World.Server.WorldOf(server.Id) : null)
            ?? throw new Refusal(Say.ServerUnderMaintenance);
        if (travellers.Exists(player => !player.IsCommander && higher.Find(player.OpenId) is not null))
        {
            throw new Refusal(Say.OneCityInNextAge);
        }

        var arrivals = Deliver(travellers, higher);
        if (league is not null)
        {
            foreach (var member in leftBehind ?? [])
            {
                World.Module<Leagues>().Leave(member);
                World.Module<Mails>().Send(member, MailKind.LeagueLeft, null, league.Name);
            }

            Refound(league, arrivals, higher);
        }

        travellers.ForEach(SeeOff);
        travellers.ForEach(World.Dismiss);
        World.Server.SaveSoon();
    }

    /// <summary>Makes the two worlds agree after the game was killed between their saves, or after one went back to its backup.</summary>
    internal void Resume()
    {
        if (GameServers.Above(World.Civilization) is not { } server || (World.Departed.Count == 0 && !World.Server.HasWorld(server.Id))
            || World.Server.WorldOf(server.Id) is not { } higher)
        {
            return;
        }

        World.Everybody.Where(player => higher.Resident(player.Id) is not null).ToList().ForEach(World.Dismiss);
        if (World.Departed.Where(player => !player.IsCommander && higher.Find(player.OpenId) is null).ToList() is [_, ..] lost)
        {
            Deliver(lost, higher);
        }
    }

    /// <summary>Planets, stargates, applicants and agreements are things of the old world.</summary>
    private void Refound(League old, List<Player> arrivals, World higher)
    {
        var leagues = higher.Module<Leagues>();
        var league = JsonSerializer.SerializeToElement(old, States.Json).Deserialize<League>(States.Json)!;
        var members = league.Members;
        league.Members = [];
        league.Holdings = [];
        league.Applicants = [];
        for (var number = 2; leagues.All.Any(other => other.Name.Equals(league.Name, StringComparison.OrdinalIgnoreCase)); number++)
        {
            league.Name = $"{old.Name} {number}";
        }

        for (var number = 2; leagues.All.Any(other => other.CodeName.Equals(league.CodeName, StringComparison.OrdinalIgnoreCase)); number++)
        {
            league.CodeName = string.Concat(old.CodeName.Take(LeagueNames.MostCodeLength - 1)) + number;
        }

        var emblems = leagues.All.Select(other => other.Icon).ToList();
        league.Icon = emblems.Contains(league.Icon) ? LeagueNames.FreeEmblems(emblems)[0] : league.Icon;

        var head = arrivals.Find(player => player.Id == old.Head.Id)!;
        leagues.Found(head, league);
        arrivals.FindAll(player => player != head).ForEach(player => leagues.Join(player, league));
        league.Members = members;
        leagues.Changed(league);
        if (World.Get<GiftBoxes>().ByLeague.Remove(old.Id, out var box))
        {
            higher.Get<GiftBoxes>().ByLeague[league.Id] = box;
        }
    }

    private List<Player> Deliver(List<Player> travellers, World higher)
    {
        // Copying is the step that can fail, so it is done for all before anything changes.
        var copies = travellers.ConvertAll(player => player.States.Copy());
        if (higher.Players.Count == 0)
        {
            // States count by seasons, which must not begin again.
            higher.Get<Founding>().Day = World.Get<Founding>().Day;
        }

        var arrivals = travellers.Zip(copies, higher.Admit).ToList();
        foreach (var info in arrivals.Select(player => player.Info))
        {
            info.short_guild_info = new();
            info.guild_post = 0;
            info.map_area_id = 0;
            info.planet_line_id = 0;
            info.estimate_time = 0;
        }

        World.MoveTimersTo(higher, travellers);
        foreach (var (player, before) in arrivals.Zip(travellers))
        {
            higher.Each(module => module.OnArrive(player, before));
        }

        return arrivals;
    }

    /// <summary>The client shows the transfer, and gets the address when the saves have had their time.</summary>
    private void SeeOff(Player player)
    {
        if (player.Connection is { } line)
        {
            player.Info.estimate_time = EstimatedSeconds;
            player.PushChanges();
            var address = new recv_up_civilization { ip = GameServers.Host, service_port = World.Server.GamePort };
            Clock.After(Seconds, () => line.Send(Frames.Write(recv_up_civilization.Id, address)));
        }
    }
}
