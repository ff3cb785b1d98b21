/*
 * Drives the mail window against a local server and compares what the rows show with what the
 * server holds. Most tests call Open, which swaps the server's mails for prepared ones before the
 * window opens, and then click through collecting and deleting. Titles reads the rows in the order
 * displayed, whereas OnServer reads the server's list in its stored order, so the same mails can
 * appear in two different orders. The newcomer's test skips Open and works with the mail a fresh
 * player starts with.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Reading mail, collecting what it brings, and throwing it away.</summary>
public sealed class MailboxTests : Errand
{
    private const string Tab = "Main/BattleReportListWin/AnchorCenter/mailBox", Pane = $"{Tab}/mailInfoBox";
    private const string Question = "Main/ConfirmWin";

    public MailboxTests()
    {
        Driver = new(settings: new());
        Driver.Enter();
    }

    private string[] Titles =>
        [.. Driver.Get($"{Tab}/mailListBox/mailGridBox/mailList").Children.Select(row =>
            row.Get<ItemBattleReportListWinMailList>()!._title)];

    [Fact]
    public void A_newcomer_collects_the_first_mail_and_deletes_it()
    {
        const string Button = "Main/SysWin/AnchorBottomLeft/leftFunctionList/battleReportListBt";
        Driver.Server.Do(world => world.Module<Buildings>().Fill(world.Players.Single(), 2));
        GameDriver.Main.openScene(WinName.City);
        Driver.WaitUntil(() => IncClass.isShown(WinName.CityWin) && !IncClass.isShown(nameof(LoadingWin)), "the city", 20);
        Driver.WaitFor($"{Button}/redPoint");
        for (var news = 0; news < 10; news++)
        {
            // The features that have just opened are announced one by one.
            Windows.Close(WinName.NoticeWin, WinName.UnlockFunWin);
            Driver.Run(1);
        }

        // Remembered before collecting, so that the gain of 50 is checked whatever the player
        // started with.
        var crystals = Common.userVo.money;
        Click(Button);
        Assert.Equal("Welcome, commander", Driver.Text($"{Pane}/mailTitle"));
        // A mail that still brings something offers no delete button; it can be used only after
        // collecting.
        Assert.False(Driver.Get($"{Pane}/deleteBt").IsShown);
        Assert.False(Driver.Get("Main/BattleReportListWin/AnchorCenter/leagueReportBt").IsShown);

        Click($"{Pane}/pickBt");
        Assert.Equal((crystals + 50, 3), (Common.userVo.money, IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.Detect)._nowNum));
        Assert.False(Driver.Get($"{Tab}/pickAllBt").IsShown);

        Click($"{Pane}/deleteBt");
        Assert.True(Driver.Get($"{Tab}/noTips").IsShown);
        Assert.False(Driver.Get(Pane).IsShown);

        // Mail that comes later brings the pane back.
        Driver.Server.Do(world => world.Module<Mails>().Send(world.Players.Single(), MailKind.CityAttacked, null, "[FF0000]Ada"));
        Click("Main/BattleReportListWin/AnchorCenter/mailBt");
        Assert.Equal(["Your city was attacked"], Titles);
        // The bracketed colour code is part of a name here. Comparing with the escaped form proves
        // that it is shown as text and does not act as markup.
        Assert.StartsWith(Engine.MarkedText.Escape("[FF0000]Ada"), Driver.Text($"{Pane}/mailNoteBox/mailNoteGridBox/mailInfo"));

        // A double click deletes one, and not the next as well.
        Driver.Server.Do(world => world.Module<Mails>().Send(world.Players.Single(), MailKind.CityAttacked, null, "Bea"));
        Click("Main/BattleReportListWin/AnchorCenter/mailBt");
        // Two mails are in the box at this moment. If the second click also took effect on the
        // mail that moves up, none would be left.
        Driver.Hammer(Driver.Get($"{Pane}/deleteBt"), 2);
        Assert.Single(Titles);
    }

    [Fact]
    public void Unread_mail_comes_first_and_only_what_is_done_with_is_deleted()
    {
        // Unread goes before read, then mail with goods before mail without, then newer before
        // older. So C leads despite its time of 50, B (100) precedes E (90), and A (300) precedes
        // D (400) because of its metal.
        Open(Mail("A", 300, metal: 1, isRead: true), Mail("B", 100), Mail("C", 50, metal: 1), Mail("D", 400, isRead: true), Mail("E", 90));
        Assert.Equal(["C", "B", "E", "A", "D"], Titles);
        // C was sent unread but counts as read, since the window opens the first mail by itself.
        Assert.Equal(["A", "C", "D"], OnServer(mail => mail.is_read));

        // Collecting C makes it read and empty, like D, so both are deleted. A is read but still
        // holds metal, and B and E are unread, so these three stay.
        Click($"{Pane}/pickBt", $"{Tab}/deleteAllBt", $"{Question}/confirmBt");

        Assert.Equal(["B", "E", "A"], Titles);
        Assert.Equal(["A", "B", "E"], OnServer(_ => true));
        Assert.Contains("3/50", Driver.Text($"{Tab}/maxMailNumLab"));
    }

    [Fact]
    public void Collecting_asks_only_when_the_stores_would_overflow()
    {
        // Leaves room for exactly 100 metal. All three mails bring 220 and raise the question; A
        // alone brings 100, fits exactly and is collected without one.
        Driver.Server.Do(world => world.Players.Single().Info.metal = Common.userVo.metal_max - 100);
        Open(Mail("A", 3, metal: 100), Mail("B", 2, metal: 60), Mail("C", 1, metal: 60));

        Click($"{Tab}/pickAllBt", $"{Question}/cancelBt");
        Assert.Empty(OnServer(mail => mail.is_receive));

        Click($"{Pane}/pickBt");
        Assert.Equal(Common.userVo.metal_max, Common.userVo.metal);

        Click($"{Tab}/pickAllBt", $"{Question}/confirmBt");
        // With the stores full, the confirmed 60 + 60 go on top: the limit prompts a question but
        // cuts nothing off.
        Assert.Equal(Common.userVo.metal_max + 120, Common.userVo.metal);
        Assert.False(Driver.Get($"{Tab}/pickAllBt").IsShown);
    }

    [Theory]
    [InlineData(0, "Own title")]
    [InlineData(9999, "Own title")]
    [InlineData((int)MailKind.Gift, "Gift")]
    public void A_mail_keeps_its_own_words_where_the_template_fails(int template, string title)
    {
        // Templates 0 and 9999 leave the mail its own title. The gift template supplies a title
        // but no text, so only the text falls back to the mail's own.
        var mail = Mail("Own title", 1);
        mail.mail_id = template;
        mail.info = "Own text";
        Open(mail);

        Assert.Equal((title, "Own text"), (Driver.Text($"{Pane}/mailTitle"), Driver.Text($"{Pane}/mailNoteBox/mailNoteGridBox/mailInfo")));
    }

    /// <summary>
    /// The id is the code of the title's first character, so mails used together need different
    /// initials. Without metal the goods are summed from an empty list.
    /// </summary>
    private static proto_mail_info Mail(string title, int time, int metal = 0, bool isRead = false) => new()
    {
        id = title[0], title = title, time = time, is_read = isRead, delete_time = GameDriver.Noon + Calendar.Day,
        goods_list = Drop.Sum(metal > 0 ? [new(GoodsSort.Metal, 0, metal)] : []),
    };

    /// <summary>The server's own list, not a copy.</summary>
    private static List<proto_mail_info> BoxOf(World world) =>
        world.Module<Mails>().Handle(world.Players.Single(), new send_get_mail_list()).mail_list;

    private void Open(params proto_mail_info[] mails)
    {
        // The welcome's gifts go unopened.
        Driver.Auditor.Rests = true;
        Driver.Server.Do(world =>
        {
            // Clearing and refilling change the server's mailbox itself, because BoxOf hands out
            // the live list.
            BoxOf(world).Clear();
            BoxOf(world).AddRange(mails);
        });
        Driver.OpenWindow<BattleReportListWin>();
    }

    private string[] OnServer(Func<proto_mail_info, bool> isMeant)
    {
        string[] titles = [];
        Driver.Server.Do(world => titles = [.. BoxOf(world).Where(isMeant).Select(mail => mail.title)]);
        return titles;
    }
}
