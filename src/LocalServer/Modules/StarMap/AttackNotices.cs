using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>Attacks on a player's city, of which the city tells once: when it is first shown in a visit to the game.</summary>
public sealed class AttackNotices : Module
{
    private const int MostAttackers = 3;

    /// <summary>The reports to which the notice leads stay behind.</summary>
    public override void OnArrive(Player player, Player before) => player.Get<AttackNoticeState>().Notice = null;

    /// <summary>Without an attack there is no reply: the client takes any reply as one.</summary>
    public recv_get_user_atk_info? Handle(Player player, send_get_user_atk_info request)
    {
        var state = player.Get<AttackNoticeState>();
        (var notice, state.Notice) = (state.Notice, null);
        return notice;
    }

    /// <param name="robbers">With the plunder that they really got.</param>
    internal void Note(Player owner, List<FleetOutcome> robbers)
    {
        // A player who was there and lost nothing would only be alarmed the next day by old news.
        if (owner.IsCommander || (owner.IsOnline && robbers.TrueForAll(fleet => fleet.Plunder.ToDrops().All(drop => drop.Num == 0))))
        {
            return;
        }

        var notice = owner.Get<AttackNoticeState>().Notice ??= new();
        var attackers = robbers.Select(fleet => World.Find(fleet.UserId)).OfType<Player>().Distinct()
            .Select(robber => new proto_user_atk_info
            {
                user_id = robber.Id, short_user_name = robber.ShortName(), user_pic = robber.Info.user_pic, time = Clock.Now,
            });
        notice.report_list = [.. attackers.Concat(notice.report_list).Take(MostAttackers)];
        notice.metal_num += robbers.Sum(fleet => (int)fleet.Plunder.Metal);
        notice.particle_num += robbers.Sum(fleet => (int)fleet.Plunder.Particle);
        notice.game_money_num += robbers.Sum(fleet => (int)fleet.Plunder.GameMoney);
    }
}

[Saved("attack-notice")]
internal sealed class AttackNoticeState
{
    public recv_get_user_atk_info? Notice { get; set; }
}
