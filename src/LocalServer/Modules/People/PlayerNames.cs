using System.Text;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

public sealed class PlayerNames : Module
{
    private const int LeastLength = 2;

    /// <summary>The letter tells the servers apart.</summary>
    private string CivilizationCode => $"{(char)('A' + Array.FindIndex(GameServers.All, server => server.Id == World.Id))}1";

    /// <summary>A name that nobody has yet, for somebody who looks like a portrait.</summary>
    internal string Invent(int portrait)
    {
        var name = NameMaker.Full(World.Random);
        return NameMaker.Suits(name, portrait) ? FreeLike(name) : Invent(portrait);
    }

    /// <summary>The sexes are odd and even like their portraits.</summary>
    public recv_get_rand_name Handle(Player player, send_get_rand_name request) => new() { name = Invent(request.sex) };

    public override void OnFirstEnter(Player player)
    {
        if (player.Info.user_nickname.Length != CommanderNames.CivilizationLength + CommanderNames.CodeLength)
        {
            player.Info.user_nickname = $"{CivilizationCode}CDR{player.Id % 10_000:0000}";
        }
    }

    /// <summary>Of two namesakes from different ages the one who arrives gets a number, but a commander before a player.</summary>
    public override void OnArrive(Player player, Player before)
    {
        if (World.Everybody.FirstOrDefault(other => other != player && other.Info.my_user_name == player.Info.my_user_name) is { } namesake)
        {
            var second = namesake.IsCommander && !player.IsCommander ? namesake : player;
            second.Info.my_user_name = FreeLike(second.Info.my_user_name);
            World.Module<StarSystems>().Refresh(thing => thing.OwnerId == second.Id);
        }
    }

    /// <summary>The first name, which comes without a code name, is free. Every other change costs a name tag.</summary>
    public recv_update_user_name Handle(Player player, send_update_user_name request)
    {
        var (name, code, naming) = (VisibleText.Of(request.user_name), request.nickname, player.Get<Naming>());
        if (name.Length < LeastLength || Encoding.UTF8.GetByteCount(name) > CommanderNames.MostBytes || name.Any(char.IsControl)
            || (code.Length > 0 && !CommanderNames.IsCode(code)))
        {
            throw new Refusal(Say.NameNotAllowed);
        }

        var codeName = code.Length > 0 ? CivilizationCode + code : player.Info.user_nickname;
        if ((name != player.Info.my_user_name && IsTaken(name))
            || (code.Length > 0 && World.Players.Any(other => other != player && other.Info.user_nickname == codeName)))
        {
            throw new Refusal(Say.NameTaken);
        }

        if (naming.HasHadFreeName || code.Length > 0)
        {
            // What was typed may differ from it by a blank.
            if ((name, codeName) == (player.Info.my_user_name, player.Info.user_nickname))
            {
                throw new Refusal(Say.ChangeNameFirst);
            }

            player.Pay(GoodsSort.Item, GoodsIdEum.ChangeUserName, 1);
        }

        naming.HasHadFreeName |= code.Length == 0;
        player.Info.my_user_name = name;
        player.Info.user_nickname = codeName;
        World.Module<StarSystems>().Refresh(thing => thing.OwnerId == player.Id);
        player.Did(TaskSort.Name);
        return new();
    }

    /// <summary>The name itself, or with the first number that nobody has yet.</summary>
    private string FreeLike(string name)
    {
        var free = name;
        for (var number = 2; IsTaken(free); number++)
        {
            free = $"{name} {number}";
        }

        return free;
    }

    private bool IsTaken(string name) => World.Everybody.Any(player => player.Info.my_user_name == name);
}

[Saved("naming")]
internal sealed class Naming
{
    public bool HasHadFreeName { get; set; }
}
