using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What other commanders do to the monkey, by the requests that a player would send. Left to themselves they take hours.</summary>
internal static class Neighbours
{
    public delegate void Deed(Player commander, Player monkey);

    public static IReadOnlyList<(string Name, Deed Deed)> Deeds { get; } =
    [
        ("asks to be a friend", (commander, monkey) =>
            monkey.World.Module<Friends>()
                .Handle(commander, new send_add_friend { user_id = monkey.Id, type = (sbyte)ContactList.Friends })),
        ("writes", (commander, monkey) =>
            monkey.World.Module<PrivateChat>().Handle(commander, new send_private_chat { user_id = monkey.Id, content = "Well met" })),
        ("invites to a league", (commander, monkey) =>
            monkey.World.Module<Invitations>().Handle(commander, new send_guild_ask { t_user_id = monkey.Id })),
        ("attacks the city", (commander, monkey) => Raiders.Attack(commander, monkey.World.Module<StarSystems>().CityOf(monkey)!)),
    ];

    /// <summary>The server refuses what the commander may not do.</summary>
    public static void Do(Deed deed, World world, Random random)
    {
        if (world.Online.FirstOrDefault(player => player.Id == Common.userId) is { } monkey
            && world.Module<Commanders>().In(monkey.Info.my_area_id).ToList() is [_, ..] neighbours)
        {
            world.Try(() => deed(neighbours[random.Next(neighbours.Count)], monkey));
        }
    }
}
