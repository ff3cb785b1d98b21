using System.Text.Json;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A player of one world. Change what <see cref="Info"/> and the bag hold, and the client is told of it by itself, before it gets the
/// reply to its request.
/// </summary>
public sealed class Player
{
    private readonly InfoChanges changes = new();

    internal Player(World world, long id, string openId, Dictionary<string, JsonElement>? saved = null)
    {
        World = world;
        OpenId = openId;
        Id = id;
        States = new States(world, saved);
    }

    public World World { get; }

    public long Id { get; }

    /// <summary>The account; empty for a commander.</summary>
    public string OpenId { get; }

    /// <summary>The player's record as the client has it.</summary>
    public proto_user_info Info => Get<proto_user_info>();

    /// <summary>One of the other commanders, whom nobody plays. The hooks of entering are never called for them.</summary>
    public bool IsCommander => OpenId.Length == 0;

    /// <summary>What the player reads and, it is assumed, writes.</summary>
    public string Language { get; internal set; } = GameServers.Language;

    public bool IsOnline => Connection is not null;

    /// <summary>The <see cref="Reason"/> sent with the next push of changes. It decides whether clients show what flies in.</summary>
    public int LogType { get; set; } = Reason.Reward;

    internal Connection? Connection { get; set; }

    /// <summary>What the last request has bought in passing.</summary>
    internal Purchase? JustBought { get; set; }

    /// <summary>When the last request came; a client sends one at least every half minute.</summary>
    internal int LastHeard { get; set; }

    internal Bag Bag => Get<Bag>();

    internal States States { get; }

    /// <summary>A state of the player: one object of a class marked <see cref="SavedAttribute"/>.</summary>
    public T Get<T>()
        where T : class, new() => States.Get<T>();

    /// <summary>Sends a message, if the player is online.</summary>
    public void Push<T>(T message)
        where T : IMessage => Push(T.Id, message);

    /// <summary>Shows a numbered text as a tip.</summary>
    public void Tell(int text, params string[] values) => Push(new recv_show_message { language_id = text, parameter_list = [.. values] });

    /// <summary>Makes the client send a request without content again, so that an open window shows what has changed.</summary>
    public void Refetch(ushort request) => Push(new recv_ref_socket_head { socket_head = request });

    internal void Push(ushort id, IRecord message) => Connection?.Send(Frames.Write(id, message));

    /// <summary>Gives anything: a currency, what a module keeps, or goods for the bag.</summary>
    public void Give(sbyte sort, int id, int num)
    {
        var had = Count(sort, id);
        if (!Purse.Add(this, sort, num) && !World.Modules.Any(module => module.Keep(this, sort, id, num)))
        {
            Bag.Add(sort, id, num);
        }

        World.Ledger.Note(this, sort, id, Count(sort, id) - had);
    }

    /// <summary>Takes a price, or refuses the request if the player does not have as much. A later refusal refunds it.</summary>
    public void Pay(sbyte sort, int id, int num)
    {
        if (num < 0 || Count(sort, id) < num)
        {
            throw new Refusal(sort switch
            {
                GoodsSort.Money => Say.CrystalsShort,
                GoodsSort.Material => Say.NotEnoughMaterials,
                GoodsSort.LeagueHonor => Say.HonourShort,
                _ => Say.GoodsShort,
            });
        }

        // Nothing is no entry of the bag.
        if (num > 0)
        {
            Give(sort, id, -num);
        }
    }

    /// <summary>Takes items or, if there are too few, their price in crystals once the player has agreed to it.</summary>
    /// <returns>The crystals that the player has still to agree to; 0 when it is paid.</returns>
    public int PayItemsOrCrystals(int item, int num, bool isAgreed)
    {
        if (Count(GoodsSort.Item, item) >= num)
        {
            Pay(GoodsSort.Item, item, num);
            return 0;
        }

        var price = num * shop_config.InPassing(GoodsSort.Item, (short)item)!.Price;
        if (!isAgreed)
        {
            return price;
        }

        Pay(GoodsSort.Money, 0, price);
        return 0;
    }

    /// <summary>Takes a price in the three resources: all of it, or it refuses and names the first that is short.</summary>
    public void PayResources(int gameMoney, int metal, int particle)
    {
        var lack = Info.game_money < gameMoney ? Say.NotEnoughMoney
            : Info.metal < metal ? Say.NotEnoughMetal
            : Info.particle < particle ? Say.NotEnoughParticles
            : 0;
        if (lack > 0)
        {
            throw new Refusal(lack);
        }

        Pay(GoodsSort.GameMoney, 0, gameMoney);
        Pay(GoodsSort.Metal, 0, metal);
        Pay(GoodsSort.Particle, 0, particle);
    }

    public int Count(sbyte sort, int id) =>
        Purse.Count(this, sort) ?? World.Modules.Select(module => module.Count(this, sort, id)).FirstOrDefault(count => count is not null)
            ?? Bag.Count(sort, id);

    /// <summary>
    /// Announces a deed to all modules: <c>player.Did(TaskSort.UseItem, item.Id, count)</c>. Call it when nothing can refuse any more.
    /// </summary>
    public void Did(int sort, int thing = 0, int times = 1) => World.Each(module => module.OnDeed(this, new Deed(sort, thing, times)));

    /// <summary>The name as other players' clients show it.</summary>
    public proto_short_user_name ShortName() => new()
    {
        is_no_key = true, user_name = Info.my_user_name, user_nickname = Info.user_nickname, server_language = GameServers.Language,
    };

    /// <summary>The player as lists and chat lines show it.</summary>
    public proto_short_user_info Card() =>
        new() { user_id = Id, user_pic = Info.user_pic, short_user_name = ShortName(), short_guild_info = Info.short_guild_info };

    /// <summary>Sends the whole record; from now on only its changes follow.</summary>
    internal void PushInfo()
    {
        Info.system_time = World.Clock.Now;
        changes.MarkSent(Info);
        Bag.Changed.Clear();
        Push(new recv_user_info { user_info = Info });
    }

    /// <summary>Suppresses the push of what has just changed in the player's record: the client will ask for it.</summary>
    internal void TellLater() => changes.MarkSent(Info);

    /// <summary>After a reconnection: sends the bag and all changeable fields again.</summary>
    internal void PushAgain()
    {
        changes.MarkAllUnsent();
        Bag.Changed.Clear();
        Push(Bag.List());
        PushChanges();
    }

    internal void PushChanges()
    {
        if (!IsOnline)
        {
            return;
        }

        if (changes.Find(Info) is { Count: > 0 } found)
        {
            Push(new recv_ref_user_info { ref_list = found, log_type = LogType });
        }

        if (Bag.Changed.Count > 0)
        {
            Push(new recv_ref_user_bag { goods_list = [.. Bag.Changed.Select(entry => entry.ToRecord(LogType))] });
            Bag.Changed.Clear();
        }

        LogType = Reason.Reward;
    }
}
