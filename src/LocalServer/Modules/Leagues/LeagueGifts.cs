using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A member's victory brings every member a gift. Opened gifts give points, which raise the level of the league's gifts and fill the
/// day's great gift.
/// </summary>
public sealed class LeagueGifts : Module
{
    public const int Points = 10, PointsForGreatGift = 100, SecondsBetweenGifts = 30 * Calendar.Minute;

    private const int TopLevel = 10, MostWaiting = 20, MostMissed = 5, VictoriesPerDay = 3, InPlayground = 6;

    /// <summary>Clients look for a gift's id in the bag too, where it must match nothing.</summary>
    private const long FirstId = 1L << 40;

    private Leagues Leagues => World.Module<Leagues>();

    /// <summary>After the playground's commander has been given a league.</summary>
    public override ModuleOrder Order => ModuleOrder.Holdings;

    public override void Start() => Clock.Every(Calendar.Minute, () => World.Online.ToList().ForEach(Enter));

    /// <summary>Commanders win their battles unseen, at a steady pace. A few of those that nobody was there for are made up.</summary>
    public override void Enter(Player player)
    {
        if (Leagues.Of(player) is not { } league || CommandersIn(league) == 0)
        {
            return;
        }

        var box = BoxOf(league);
        for (box.Next = Math.Max(
            box.Next, Clock.Now - (MostMissed * SecondsBetweenGifts)); box.Next <= Clock.Now; box.Next += SecondsBetweenGifts)
        {
            Earn(league);
        }
    }

    /// <summary>The great gift is empty again.</summary>
    public override void OnNewDay(Player player)
    {
        if (Leagues.Of(player) is not null)
        {
            player.Refetch(send_get_guild_gift_info.Id);
        }
    }

    public override void FillPlayground(Player player)
    {
        for (var count = 0; count < InPlayground && Leagues.Of(player) is { } league; count++)
        {
            Earn(league);
        }
    }

    /// <summary>What has not been opened comes by mail.</summary>
    public override void OnLeave(Player player, League league)
    {
        if (!player.IsCommander && GiftsOf(player) is { Count: > 0 } gifts)
        {
            World.Module<Mails>().Send(
                player, MailKind.Gift, gifts.ConvertAll(gift => Goals.GoodsOf(gift.Sort, gift.Item, 1)), league.Name);
        }

        player.Get<GiftState>().Waiting.Clear();
    }

    public override void OnDeed(Player player, Deed deed)
    {
        if (deed.Sort == TaskSort.Win && !player.IsCommander && Leagues.Of(player) is { } league
            && player.Get<GiftDay>().Victories++ < VictoriesPerDay)
        {
            Earn(league);
        }
    }

    /// <summary>Brings every member a gift. Commanders open theirs at once, and together bring as many points as one player.</summary>
    internal void Earn(League league)
    {
        var box = BoxOf(league);
        var items = league_gift_config.GetList().Where(row => row.Level <= box.Level).ToList();

        // A member who leaves many lying gets no more for the time being. None that waits is taken away for a new one.
        foreach (var member in Leagues.MembersOf(league).Where(member => !member.IsCommander && GiftsOf(member).Count < MostWaiting))
        {
            var state = member.Get<GiftState>();
            var (sort, id, _) = items[Dice.Next(items.Count)].Goods[0];
            state.Waiting = [.. GiftsOf(member), new(FirstId + ++state.Count, (short)id, Clock.Now + Calendar.Day, sort)];
            member.Refetch(send_get_guild_gift_info.Id);
        }

        AddPoints(league, Math.Min(Points, CommandersIn(league)));
    }

    public recv_get_guild_gift_info Handle(Player player, send_get_guild_gift_info request)
    {
        var box = BoxOf(Leagues.Require(player));
        var great = Goals.GoodsOf(GoodsSort.Item, GoodsIdEum.LeagueGift, 1);
        great.goods_list = Drop.Sum(great_gift_config.GetObj(box.Level).Goods);
        return new()
        {
            goods_info = great, gift_lv = box.Level, gift_exp = box.Exp, gift_max_exp = ExpAt(box.Level), gift_score = box.Score,
            gift_max_score = PointsForGreatGift, is_receive = player.Get<GiftDay>().HasGreatGift,
            goods_list = GiftsOf(player).ConvertAll(gift => new proto_goods_info
            {
                user_bag_id = gift.Id, goods_sort_id = gift.Sort, goods_id = gift.Item, num = 1, del_time = gift.Expires,
                goods_list = [Goals.GoodsOf(GoodsSort.LeagueGiftIngegral, 0, Points)],
            }),
        };
    }

    /// <summary>Opens one gift, or with the id 0 all.</summary>
    public recv_receive_guild_gift Handle(Player player, send_receive_guild_gift request)
    {
        var league = Leagues.Require(player);
        var gifts = GiftsOf(player).FindAll(gift => request.guild_gift_id == 0 || gift.Id == request.guild_gift_id);
        if (gifts.Count == 0)
        {
            throw new Refusal(Say.ClaimedAlready);
        }

        player.Get<GiftState>().Waiting.RemoveAll(gifts.Contains);
        gifts.ForEach(gift => player.Give(gift.Sort, gift.Item, 1));
        AddPoints(league, Points * gifts.Count);
        World.Module<LeagueNews>().Show(player);
        return new() { guild_gift_id = request.guild_gift_id };
    }

    public recv_receive_guild_score_gift Handle(Player player, send_receive_guild_score_gift request)
    {
        var (box, day) = (BoxOf(Leagues.Require(player)), player.Get<GiftDay>());
        if (day.HasGreatGift || box.Score < PointsForGreatGift)
        {
            throw new Refusal(day.HasGreatGift ? Say.ClaimedAlready : Say.GreatGiftNotFull);
        }

        day.HasGreatGift = true;
        new Bundle(great_gift_config.GetObj(box.Level).Goods).Give(player);
        Show(player, box);
        World.Module<LeagueNews>().Show(player);
        return new();
    }

    /// <summary>The window has closed. Changes go to all members anyway.</summary>
    public void Handle(Player player, send_close_guild_gift_info request)
    {
    }

    internal int WaitingFor(Player player) => Leagues.Of(player) is not { } league ? 0
        : GiftsOf(player).Count + (BoxOf(league).Score >= PointsForGreatGift && !player.Get<GiftDay>().HasGreatGift ? 1 : 0);

    private static int ExpAt(int level) => 200 * level;

    private static void Show(Player player, GiftBox box) => player.Push(new recv_ref_guild_gift_info
    {
        gift_lv = box.Level, gift_exp = box.Exp, gift_max_exp = ExpAt(box.Level), gift_score = box.Score,
        gift_max_score = PointsForGreatGift,
        is_receive = player.Get<GiftDay>().HasGreatGift,
    });

    private int CommandersIn(League league) => Leagues.MembersOf(league).Count(member => member.IsCommander);

    private List<LeagueGift> GiftsOf(Player player) => player.Get<GiftState>().Waiting.FindAll(gift => gift.Expires > Clock.Now);

    /// <summary>A league that is older than its first player has opened gifts before.</summary>
    private GiftBox BoxOf(League league)
    {
        var boxes = World.Get<GiftBoxes>().ByLeague;
        if (!boxes.TryGetValue(league.Id, out var box))
        {
            boxes[league.Id] = box = new() { Level = Math.Max(1, league.Level / 2), Next = Clock.Now };
        }

        box.Score = box.Day == Clock.Today ? box.Score : 0;
        box.Day = Clock.Today;
        return box;
    }

    private void AddPoints(League league, int points)
    {
        var box = BoxOf(league);
        for (box.Exp += points; box.Level < TopLevel && box.Exp >= ExpAt(box.Level); box.Level++)
        {
            box.Exp -= ExpAt(box.Level);
        }

        box.Exp = Math.Min(box.Exp, ExpAt(box.Level));
        box.Score = Math.Min(box.Score + points, PointsForGreatGift);
        foreach (var member in Leagues.MembersOf(league).Where(member => member.IsOnline))
        {
            Show(member, box);
        }
    }
}

internal sealed record LeagueGift(long Id, short Item, int Expires, sbyte Sort = GoodsSort.Item)
{
    /// <summary>Older saves call materials items, too.</summary>
    public sbyte Sort { get; init; } = item_config.Find(Item) is null ? GoodsSort.Material : Sort;
}

[Saved("league-gifts")]
internal sealed class GiftState
{
    public List<LeagueGift> Waiting { get; set; } = [];

    /// <summary>All that the player has ever got; it numbers them.</summary>
    public int Count { get; set; }
}

[Saved("league-gift-day")]
internal sealed class GiftDay : DailyState
{
    public int Victories { get; set; }

    public bool HasGreatGift { get; set; }
}

internal sealed class GiftBox
{
    public int Level { get; set; }

    public int Exp { get; set; }

    /// <summary>The points of <see cref="Day"/>.</summary>
    public int Score { get; set; }

    public int Day { get; set; }

    /// <summary>When the commanders earn their next gift.</summary>
    public int Next { get; set; }
}

[Saved("league-gift-boxes")]
internal sealed class GiftBoxes
{
    public Dictionary<long, GiftBox> ByLeague { get; set; } = [];
}
