using System.Text;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

public sealed class PlayerNames : Module
{
    private const int LeastLength = 2;

    /// <summary>The letter tells the servers apart.</summary>
    private string CivilizationCode => $"{(char)('A' + Array.FindIndex(GameServers.All, server => server.Id == World.Id))}1";

    /// <summary>A name that nobody has yet.</summary>
    public string Invent()
    {
        var name = NameMaker.Full(World.Random);
        return IsTaken(name) ? name + " " + World.Random.Next(2, 100) : name;
    }

    public recv_get_rand_name Handle(Player player, send_get_rand_name request) => new() { name = Invent() };

    public override void OnFirstEnter(Player player)
    {
        if (player.Info.user_nickname.Length != CommanderNames.CivilizationLength + CommanderNames.CodeLength)
        {
            player.Info.user_nickname = $"{CivilizationCode}CDR{player.Id % 10_000:0000}";
        }
    }

    /// <summary>The first name, which comes without a code name, is free. Every other change costs a name tag.</summary>
    public recv_update_user_name Handle(Player player, send_update_user_name request)
    {
        var (name, code, naming) = (request.user_name.Trim(), request.nickname, player.Get<Naming>());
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
            player.Pay(GoodsSort.Item, GoodsIdEum.ChangeUserName, 1);
        }

        naming.HasHadFreeName |= code.Length == 0;
        player.Info.my_user_name = name;
        player.Info.user_nickname = codeName;
        World.Module<StarSystems>().Refresh(thing => thing.user_id == player.Id);
        player.Did(TaskSort.Name);
        return new();
    }

    private bool IsTaken(string name) => World.Everybody.Any(player => player.Info.my_user_name == name);
}

[Saved("naming")]
internal sealed class Naming
{
    public bool HasHadFreeName { get; set; }
}
