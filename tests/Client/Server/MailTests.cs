/*
 * Checks on a running server what mails and battle reports survive when more arrive than a list
 * holds. Both tests enter through FleetTests.Entered and work inside Server.Do, calling the
 * modules' Handle methods with the requests that a client sends. They first overfill the list,
 * then look at what is left, so the order of the sends matters.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class MailTests
{
    [Fact]
    public async Task The_goods_of_a_mail_arrive_once_and_are_not_pushed_out_by_other_mail()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world =>
        {
            var (player, mails) = (world.Players.Single(), world.Module<Mails>());
            var money = player.Info.money;
            List<proto_mail_info> List() => mails.Handle(player, new send_get_mail_list()).mail_list;
            mails.Send(player, MailKind.Gift, [new() { goods_sort_id = GoodsSort.Money, num = 7 }], "Ada");
            // With the gift first, 121 mails are sent and 50 stay listed. The gift is the oldest,
            // yet must be among them.
            for (var i = 0; i < 120; i++)
            {
                mails.Send(player, MailKind.Compensation);
            }

            var gift = List().Single(mail => mail.mail_id == (int)MailKind.Gift);
            Assert.Equal((50, "Ada", money), (List().Count, gift.parameter_list.Single(), player.Info.money));

            // The id is given twice in one request, but the money may rise by 7 once.
            mails.Handle(player, new send_receive_mail_goods { id_list = [gift.id, gift.id] });
            mails.Handle(player, new send_mail_ui_delete { id_list = [gift.id] });

            Assert.Equal((49, money + 7), (List().Count, player.Info.money));
            var points = world.Module<RedPoints>().Handle(player, new()).button_list;
            Assert.Equal(49, points.Single(point => point.id == RedPointId.MailsAndReports).num);
        });
    }

    [Fact]
    public async Task A_report_is_kept_while_somebody_lists_it_or_it_is_pinned()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world =>
        {
            var (player, reports, league) = (world.Players.Single(), world.Module<Reports>(), world.Module<Leagues>().All[0]);
            world.Module<Leagues>().Join(player, league);
            // The newest battle is 53 and 50 are kept, so the player's list runs from 4 to 53.
            // Reports 1, 2 and 3 drop out of it: nothing else holds 1, the league lists 2, and 3
            // is pinned.
            for (var battle = 1; battle <= Reports.MostKept + 3; battle++)
            {
                reports.File(new() { battle_id = battle }, [player, world.Commanders.First()], battle == 2 ? [league.Id] : [],
                    isPinned: battle == 3);
            }

            reports.Handle(player, new send_open_user_battle { id = 52 });

            var list = reports.Handle(player, new send_get_battle_report_list()).report_list;
            Assert.Equal((Reports.MostKept, 53, 52), (list.Count, list[0].battle_id, list.Single(report => report.is_read).battle_id));
            Assert.Equal(2, reports.Handle(player, new send_guild_report_list()).report_list.Single().battle_id);
            Assert.Equal([false, true, true], [reports.Find(1) is not null, reports.Find(2) is not null, reports.Find(3) is not null]);
            // Unpinning takes away the last hold on report 3, so it must be gone at once.
            reports.Pin(3, isPinned: false);
            Assert.Null(reports.Find(3));

            // Commanders read no reports of their league.
            world.Module<Leagues>().Leave(player);
            Assert.Null(reports.Find(2));
        });
    }
}
