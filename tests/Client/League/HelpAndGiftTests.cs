/*
 * Checks what league members do for each other: they shorten constructions, earn honour for it,
 * and open gifts that fill a great gift and raise the box's level. Messages that the client sends
 * go out with Net.send and take effect in the following Driver.Run; Pass then lets the commanders
 * act, and OnServer compares the result with the server's own figures. Several tests send the same
 * request twice on purpose, since it may count only once.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class HelpAndGiftTests : LeagueLifeErrand
{
    private const string Help = "Main/LeagueHelpWin/AnchorCenter", Gifts = "Main/LeagueGiftWin/AnchorCenter";

    [Fact]
    public void Commanders_shorten_a_construction_until_it_has_had_all_its_help()
    {
        // Long enough for more helpers than the construction may have, so that the limit is what
        // ends the help.
        const int Wait = 15 * LeagueHelp.MostSecondsToHelp;
        JoinOthers();
        recv_build_up work = null!;
        var (helps, ends) = (0, 0);
        OnServer((world, player) =>
        {
            work = world.Module<Buildings>().Handle(player, new send_build_up { build_id = 1 });
            ends = world.Clock.Now + work.time;
            // Five helps and one more for every two levels, in whole numbers: a league of level 3
            // gives 5 + 1 = 6.
            helps = 5 + (world.Module<Leagues>().Require(player).Level / 2);
        });
        Net.send(new send_send_build_help { mission_id = work.mission_id });
        // The same plea again. The exact end expected below leaves no room for a second round of
        // help.
        Net.send(new send_send_build_help { mission_id = work.mission_id });
        Driver.Run(0.3);
        Pass(Wait);

        // need_time is what remains, so the present time is added to get the moment of the end,
        // which is then compared with the end before any help.
        OnServer((world, player) => Assert.Equal(
            ends - (helps * LeagueHelp.LeastSecondsOff),
            world.Clock.Now + world.Module<Buildings>().Handle(player, new send_build_ref { user_build_id = 1 }).build_list[0].need_time));
    }

    [Fact]
    public void Who_has_asked_for_help_alone_gets_it_once_somebody_joins()
    {
        FoundOwn();
        // The moment at which the construction ends, as the present time plus what remains. Unlike
        // the remaining time, it stays the same while the clock runs, so values from different
        // moments can be compared.
        int EndOf(World world, Player player) => world.Clock.Now
            + world.Module<Buildings>().Handle(player, new send_build_ref { user_build_id = 1 }).build_list[0].need_time;
        var (work, ends) = (0L, 0);
        OnServer((world, player) =>
        {
            work = world.Module<Buildings>().Handle(player, new send_build_up { build_id = 1 }).mission_id;
            ends = EndOf(world, player);
        });
        Net.send(new send_send_build_help { mission_id = work });
        Driver.Run(0.3);
        // Nobody else is in the league yet, so this wait must bring no help; the final difference
        // of a single help shows that.
        Pass(LeagueHelp.MostSecondsToHelp);
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            leagues.Join(world.Commanders.First(commander => leagues.Of(commander) is null), leagues.Require(player));
        });
        Pass(LeagueHelp.MostSecondsToHelp);

        // One newcomer gives one help, although the plea was made before he joined.
        OnServer((world, player) => Assert.Equal(ends - LeagueHelp.LeastSecondsOff, EndOf(world, player)));
    }

    [Fact]
    public void Helping_earns_honour_once_for_each_work()
    {
        JoinOthers();
        Pass(LeagueHelp.SecondsBetweenPleas);
        Assert.NotNull(Driver.Find($"{Requests}/pushLeagueHelp"));

        // A task leads back into the hall from a window that closes it.
        Driver.OpenWindow<LeagueWin>();
        LeagueWin.Instance!.closeWin();
        IncClass.gotoTask(TaskSort.HelpLeague, 0, 0);
        Driver.Run(0.5);
        Assert.True(Driver.Get($"Main/{button_tip_config.GetObj(RedPointId.CallsForHelp).button_name}/redPoint").Active);

        // Whoever was invited as a newcomer can't open the hall yet, so its button calls only once he can.
        bool IsCalled() => Driver.Get($"Main/{button_tip_config.GetObj(RedPointId.League).button_name}/redPoint").Active;
        // Kept before the feature is closed, so that the comparison shows the mark go out and not
        // merely missing.
        var before = IsCalled();
        OnServer(me =>
        {
            Features.Close(me, FunId.isOpenLeague);
            me.World.Module<LeagueNews>().Show(me);
        });
        Assert.Equal((true, false), (before, IsCalled()));
        OnServer(me => me.World.Module<Features>().Open(me));

        Driver.OpenWindow<LeagueHelpWin>();
        // Counted before the click, which empties the list.
        var calls = RowsOf<ItemLeagueHelpWinHelpList>(Help).Count;
        Click($"{Help}/helpAllBt");
        // Helps with everything once more. The honour must stay at four times HonourPerHelp.
        Net.send(send_build_help.Id);
        Driver.Run(1);

        Assert.Equal((4, 4 * LeagueHelp.HonourPerHelp), (calls, Honour));
        Assert.Equal("20/200", Driver.Text($"{Help}/honorBarBox/honorNumLab"));
        Assert.True(Driver.Get($"{Help}/noHelpTips").Active);
        Assert.Null(Driver.Find($"{Requests}/pushLeagueHelp"));
    }

    [Fact]
    public void Who_leaves_finds_gifts_and_the_reward_of_a_task_in_the_mail_and_no_window_of_the_league()
    {
        JoinOthers();
        Pass(Calendar.Minute + LeagueGifts.SecondsBetweenGifts);
        var task = new proto_task_info();
        OnServer((world, player) =>
        {
            var competition = world.Module<LeagueCompetition>();
            task = competition.Handle(player, new send_get_user_guild_task_list()).task_list[0];
            competition.Handle(player, new send_accept_guild_task { task_id = task.task_id });
            // The task is finished but its reward not collected, so that leaving the league has
            // something to send by mail.
            player.Did(task.task_sort_id, task.tool_id, task.need_num);
        });
        Driver.OpenWindow<LeagueGiftWin>();
        var (gifts, before) = (RowsOf<ItemLeagueGiftWinList>(Gifts).Count, new List<proto_mail_info>());
        List<proto_mail_info> MailsOf(World world, Player player) =>
            world.Module<Mails>().Handle(player, new send_get_mail_list()).mail_list;
        // A copy, so that mails which arrive later can't slip into the list they are compared
        // with.
        OnServer((world, player) => before = [.. MailsOf(world, player)]);
        Net.send(send_quit_guild.Id);
        Driver.Run(1);

        Assert.Null(Driver.Find("Main/LeagueGiftWin"));
        // Leaves out the mails that were there before and counts the goods in the new ones: with 2
        // gifts and a task that pays 3 goods, 5 must have come.
        OnServer((world, player) => Assert.Equal(
            gifts + task.goods_list.Count,
            MailsOf(world, player).ExceptBy(before.Select(mail => mail.id), mail => mail.id).Sum(mail => mail.goods_list.Count)));
    }

    [Fact]
    public void Opened_gifts_fill_the_great_gift_which_is_given_once()
    {
        JoinOthers();
        Pass(Calendar.Minute + (4 * LeagueGifts.SecondsBetweenGifts));
        Driver.OpenWindow<LeagueGiftWin>();
        var crystals = Held(GoodsSort.Money);
        Click($"{Gifts}/bigGiftBox/giftImg");
        AssertTip(Say.GreatGiftNotFull);

        var first = RowsOf<ItemLeagueGiftWinList>(Gifts)[0];
        // What the player holds of this very item before he opens the gift. The message below asks
        // for the same gift again, and the count may rise by one only.
        var (gift, had) = (first.dataVo, Held(first.dataVo.goods_sort_id, first.dataVo.goods_id));
        Click(first.Node.Find("getBt")!);
        Net.send(new send_receive_guild_gift { guild_gift_id = gift.user_bag_id });
        Driver.Run(0.3);
        Assert.Equal((had + 1, 4), (Held(gift.goods_sort_id, gift.goods_id), RowsOf<ItemLeagueGiftWinList>(Gifts).Count));

        Click($"{Gifts}/giftBox/getAllBt", $"{Gifts}/bigGiftBox/openBt");
        Assert.True(Driver.Get($"{Gifts}/noGiftTips").Active);
        // Covers the gifts and the great gift together. The click on the emptied great gift that
        // follows must add nothing to it.
        var gain = Held(GoodsSort.Money) - crystals;
        Click($"{Gifts}/bigGiftBox/giftImg");
        Assert.True(gain > 0);
        Assert.Equal(crystals + gain, Held(GoodsSort.Money));
    }

    [Fact]
    public void The_gift_box_spends_its_points_on_a_level()
    {
        const int GiftsForLevel = 20;
        FoundOwn();
        OnServer((world, player) =>
        {
            var gifts = world.Module<LeagueGifts>();
            // The first 20 gifts are to use up their points on level 2, and one more then leaves
            // the points of a single gift. The gifts are opened after each batch by a request that
            // names none.
            foreach (var count in (int[])[GiftsForLevel, 1])
            {
                for (var gift = 0; gift < count; gift++)
                {
                    gifts.Earn(world.Module<Leagues>().Require(player));
                }

                gifts.Handle(player, new send_receive_guild_gift());
            }

            var box = gifts.Handle(player, new send_get_guild_gift_info());
            Assert.Equal((2, LeagueGifts.Points), (box.gift_lv, box.gift_exp));
        });
    }
}
