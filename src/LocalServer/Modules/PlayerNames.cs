/*
 * Suggests random names and renames players. A suggestion changes nothing until the player sends
 * it back as a rename, which checks everything before it touches the player.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

public sealed class PlayerNames : Module
{
    private const int LeastLength = 2;
    private const int MostLength = 21;

    /// <summary>
    /// Invented names skip the length check, so keep the parts short: the longest pair now has 12
    /// characters, 15 with a two-digit number, of the 21 allowed.
    /// </summary>
    private static readonly string[] Firsts =
    [
        "Ada", "Bren", "Cato", "Dara", "Eno", "Finn", "Gala", "Hale", "Ivo", "Juno",
        "Kira", "Lars", "Mira", "Nils", "Orla", "Piet", "Rhea", "Sven", "Tove", "Vera",
    ];

    private static readonly string[] Lasts =
    [
        "Ashdown", "Brandt", "Calder", "Dorne", "Falk", "Grieve", "Holt", "Keller", "Lorne",
        "Marsh", "Norde", "Quill", "Rook", "Sayer", "Thorne", "Vance", "Weir", "Yarrow",
    ];

    /// <summary>A name that nobody has yet.</summary>
    public string Invent()
    {
        var name = $"{Firsts[World.Random.Next(Firsts.Length)]} {Lasts[World.Random.Next(Lasts.Length)]}";
        return IsTaken(name) ? name + " " + World.Random.Next(2, 100) : name;
    }

    public recv_get_rand_name Handle(Player player, send_get_rand_name request) => new() { name = Invent() };

    public recv_update_user_name Handle(Player player, send_update_user_name request)
    {
        // Trimmed first, so that blanks at the ends count neither towards the length nor in the
        // comparison with other names.
        var name = request.user_name.Trim();
        if (name.Length is < LeastLength or > MostLength || name.Any(char.IsControl)
            || request.nickname.Length > MostLength || request.nickname.Any(char.IsControl))
        {
            throw new Refusal(Refusals.NameNotAllowed);
        }

        // A player's own name would be found as taken, so keeping it while changing the nickname
        // has to be let through.
        if (name != player.Info.my_user_name && IsTaken(name))
        {
            throw new Refusal(Refusals.NameTaken);
        }

        player.Info.my_user_name = name;
        player.Info.user_nickname = request.nickname;
        player.Did(TaskSort.Name);
        return new();
    }

    private bool IsTaken(string name) => World.Players.Any(player => player.Info.my_user_name == name);
}
