using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

public sealed class PlayerNames : Module
{
    private const int LeastLength = 2;
    private const int MostLength = 21;

    /// <summary>A name that nobody has yet.</summary>
    public string Invent()
    {
        var name = NameMaker.Full(World.Random);
        return IsTaken(name) ? name + " " + World.Random.Next(2, 100) : name;
    }

    public recv_get_rand_name Handle(Player player, send_get_rand_name request) => new() { name = Invent() };

    public recv_update_user_name Handle(Player player, send_update_user_name request)
    {
        var name = request.user_name.Trim();
        if (name.Length is < LeastLength or > MostLength || name.Any(char.IsControl)
            || request.nickname.Length > MostLength || request.nickname.Any(char.IsControl))
        {
            throw new Refusal(Refusals.NameNotAllowed);
        }

        if (name != player.Info.my_user_name && IsTaken(name))
        {
            throw new Refusal(Refusals.NameTaken);
        }

        player.Info.my_user_name = name;
        player.Info.user_nickname = request.nickname;
        World.Module<StarSystems>().Refresh(thing => thing.user_id == player.Id);
        player.Did(TaskSort.Name);
        return new();
    }

    private bool IsTaken(string name) => World.Everybody.Any(player => player.Info.my_user_name == name);
}
