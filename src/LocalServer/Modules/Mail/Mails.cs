using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The rows of <see cref="mail_config"/>. Each member says what value its text takes, if any.</summary>
public enum MailKind
{
    Welcome = 1,

    /// <summary>What the reward is for.</summary>
    Reward = 2,

    /// <summary>Who has attacked.</summary>
    CityAttacked = 3,

    /// <summary>The league.</summary>
    LeagueJoined = 4,

    /// <inheritdoc cref="LeagueJoined"/>
    LeagueLeft = 5,

    /// <inheritdoc cref="LeagueJoined"/>
    LeagueWages = 6,

    /// <summary>The place that was reached.</summary>
    ArenaSeason = 7,

    /// <summary>The score.</summary>
    Raid = 8,

    /// <summary>Who has sent it.</summary>
    Gift = 9,

    /// <summary>The planet that the ship comes from.</summary>
    TradeShipBack = 10,
    Compensation = 12,

    /// <summary>What was bought.</summary>
    Purchase = 13,
    BagFull = 14,

    /// <summary>The planet or the stargate, and the league that has taken it.</summary>
    PlaceLost = 15,
    RallyInVain = 16,

    /// <summary>The reason, and the star system of its target.</summary>
    FleetTurnedBack = 17,

    /// <summary>The planet or the stargate.</summary>
    PlaceTaken = 18,

    /// <inheritdoc cref="LeagueJoined"/>
    ApplicationDeclined = 19,

    /// <inheritdoc cref="ArenaSeason"/>
    HonourArenaSeason = 20,
}

/// <summary>The players' mail. Goods that come with it wait until they are taken, and are never thrown away to make room.</summary>
public sealed class Mails : Module
{
    private const int KeptSeconds = 30 * Calendar.Day;

    /// <summary>Other commanders read no mail: they have the goods at once.</summary>
    /// <param name="parameters">For the text. The key of a table's text is shown in the reader's language.</param>
    internal void Send(Player player, MailKind kind, IEnumerable<proto_goods_info>? goods = null, params string[] parameters)
    {
        var mail = new proto_mail_info
        {
            mail_id = (int)kind, time = Clock.Now, delete_time = Clock.Now + KeptSeconds, parameter_list = [.. parameters],
            goods_list = [.. goods ?? []],
        };
        if (player.IsCommander)
        {
            Take(player, mail);
            return;
        }

        var box = player.Get<Mailbox>();
        mail.id = ++box.LastId;
        box.Mails.Add(mail);
        if (box.Mails.Count > MailLimits.Most && box.Mails.Find(old => !HasGoods(old)) is { } oldest && oldest != mail)
        {
            box.Mails.Remove(oldest);
        }

        ShowWaiting(player);
    }

    /// <summary>Mails what a player has won, if there is anything: ships and captains with the values that a click on them shows.</summary>
    /// <param name="what">The key of what it is for.</param>
    internal void Reward(Player player, IEnumerable<Drop> goods, string what)
    {
        if (new Bundle([.. goods]).Records(player) is { Count: > 0 } records)
        {
            Send(player, MailKind.Reward, records, what);
        }
    }

    public override void OnFirstEnter(Player player) => Send(player, MailKind.Welcome, Drop.Sum(gift_config.Of("WelcomeMail")));

    /// <summary>A long absence costs nothing: mails that have expired meanwhile with their goods wait once more.</summary>
    public override void Enter(Player player)
    {
        Of(player).FindAll(mail => mail.delete_time <= Clock.Now).ForEach(mail => mail.delete_time = Clock.Now + KeptSeconds);
        ShowWaiting(player);
    }

    public recv_get_mail_list Handle(Player player, send_get_mail_list request) => new() { mail_list = Of(player) };

    public void Handle(Player player, send_open_user_mail request) => Change(player, [request.id], mail => mail.is_read = true);

    public void Handle(Player player, send_receive_mail_goods request) => Change(player, request.id_list, mail => Take(player, mail));

    /// <summary>The client has dropped the rows already, so goods that were still in them go to the player.</summary>
    public void Handle(Player player, send_mail_ui_delete request) => Change(player, request.id_list, mail =>
    {
        Take(player, mail);
        player.Get<Mailbox>().Mails.Remove(mail);
    });

    internal void ShowWaiting(Player player)
    {
        var (mails, reports) = (Of(player).Count(mail => !mail.is_read || HasGoods(mail)), World.Module<Reports>().UnreadOf(player));
        var points = World.Module<RedPoints>();
        points.Show(player, RedPointId.MailsAndReports, mails + reports);
        points.Show(player, RedPointId.Mails, mails);
        points.Show(player, RedPointId.Reports, reports);
    }

    private static bool HasGoods(proto_mail_info mail) => !mail.is_receive && mail.goods_list.Count > 0;

    private static void Take(Player player, proto_mail_info mail)
    {
        if (HasGoods(mail))
        {
            Goals.Give(player, mail.goods_list);
        }

        mail.is_read = true;
        mail.is_receive = true;
    }

    /// <summary>Without what has expired and holds no goods.</summary>
    private List<proto_mail_info> Of(Player player)
    {
        var mails = player.Get<Mailbox>().Mails;
        mails.RemoveAll(mail => mail.delete_time <= Clock.Now && !HasGoods(mail));
        return mails;
    }

    private void Change(Player player, List<long> ids, Action<proto_mail_info> change)
    {
        Of(player).FindAll(mail => ids.Contains(mail.id)).ForEach(change);
        ShowWaiting(player);
    }
}

[Saved("mail")]
internal sealed class Mailbox
{
    /// <summary>The oldest first.</summary>
    public List<proto_mail_info> Mails { get; set; } = [];

    public long LastId { get; set; }
}
