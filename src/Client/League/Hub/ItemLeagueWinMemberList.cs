/*
 * Fills a member's row and carries out what the player may do there. The handlers are set once in
 * OnCreate and read dataVo at the click, so they act on the member that initData stored last. The
 * leave button has two uses: on the player's own row it gives up the lordship or leaves the
 * league, on another's it expels. Title names the lordship that stands in the way of either.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A member of the league, with what the player's post allows to do about them.</summary>
public sealed class ItemLeagueWinMemberList : Component
{
    [Child("bgImg")] private readonly Sprite bgImg = null!;
    [Child("userHeadImg")] private readonly Sprite userHeadImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("leagueLvLab")] private readonly Label leagueLvLab = null!;
    [Child("jobLab")] private readonly Label jobLab = null!;
    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("weekHonorNumLab")] private readonly Label weekHonorNumLab = null!;
    [Child("allHonorNumLab")] private readonly Label allHonorNumLab = null!;
    [Child("stateImg")] private readonly Sprite stateImg = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("funList/jobSetBt")] private readonly Button jobSetBt = null!;
    [Child("funList/chatBt")] private readonly Button chatBt = null!;
    [Child("funList/lookBt")] private readonly Button lookBt = null!;
    [Child("funList/leaveBt")] private readonly Button leaveBt = null!;

    public proto_guild_member_info dataVo { get; private set; } = new();

    public guild_post_config guildPostConfigVo => guild_post_config.GetObj(dataVo.post);

    private bool IsOwn => dataVo.user_id == Common.userId;

    /// <summary>Empty for a member who is no lord.</summary>
    private string Title => dataVo.map_area_id > 0 ? IncClass.Inter(Say.LordOfPlanet, map_area_config.GetObj(dataVo.map_area_id).Name)
        : dataVo.planet_line_id > 0 ? IncClass.Inter(Say.LordOfGate, planet_line_config.GetObj(dataVo.planet_line_id).Name)
        : "";

    public static (string Week, string All) HonourOf(proto_guild_member_info member) =>
        (IncClass.Inter(Say.HonourThisWeek, Figures.Whole(member.week_honor)),
            IncClass.Inter(Say.HonourInAll, Figures.Whole(member.guild_honor)));

    public void initData(proto_guild_member_info member)
    {
        dataVo = member;
        bgImg.PictureName = IsOwn ? "Member_ListBg_1" : "Member_ListBg_0";
        userHeadImg.PictureName = member.user_pic;
        nameLab.Text = IncClass.getUserName(member.short_user_name);
        jobLab.Text = guildPostConfigVo.Name;
        titleLab.Text = Title;
        (weekHonorNumLab.Text, allHonorNumLab.Text) = HonourOf(member);
        // Without a further level NextAfter gives null, and the level is shown with no progress.
        var progress = guild_honor_config.NextAfter(member.guild_honor) is { } next ? Figures.OutOf(member.guild_honor, next) : "";
        leagueLvLab.Text = IncClass.Inter(Say.HonourLevel, guild_honor_config.Of(member.guild_honor)?.Name ?? "", progress);

        var mayExpel = LeagueWin.May(LeaguePower.Fired);
        // The label and the picture take turns: whoever may expel reads the state in words, with
        // the last login of an absent member, and the others see only the picture.
        stateLab.Node.Active = mayExpel;
        stateImg.Node.Active = !mayExpel;
        stateImg.PictureName = member.is_online ? "Member_Online" : "Member_Offline";
        stateLab.Text = member.is_online ? $"{ColorType.Green}{IncClass.Inter(Say.Online)}[-]"
            : $"{ColorType.BigWhiteGray}{IncClass.secondToTimeInof(member.login_time)}[-]";
        jobSetBt.Node.Active = !IsOwn && LeagueWin.May(LeaguePower.Job_Change);
        chatBt.Node.Active = lookBt.Node.Active = !IsOwn;
        // The player's own row needs no power for this button, since there it means leaving.
        leaveBt.Node.Active = IsOwn || mayExpel;
    }

    protected override void OnCreate()
    {
        jobSetBt.Click = _ =>
        {
            // The button's visibility depends only on the player's power; whether it reaches as
            // far as this member's post is tested here, at the click.
            if (LeagueWin.MayDecideOver(dataVo.post))
            {
                LeagueWin.Instance?.showJobSetBox(this);
            }
        };
        chatBt.Click = _ => Write();
        lookBt.Click = _ => Net.send(new send_get_user_city_info { user_id = dataVo.user_id });
        // Chosen at the click, because the row may have been filled with another member since
        // OnCreate.
        leaveBt.Click = _ => (IsOwn ? AskToLeave : (Action)AskToExpel)();
    }

    private void Write()
    {
        Common.friendUserId = dataVo.user_id;
        // An open social window is left as it is; only friendUserId changes then.
        if (SocialWin.Instance is null)
        {
            var league = Common.userVo.short_guild_info;
            Main.Open<SocialWin>()
                .initData(dataVo.user_id, nameLab.Text, dataVo.user_pic, league.guild_icon_id, IncClass.getGuildName(league));
        }
    }

    /// <summary>A lord gives up the lordship first.</summary>
    private void AskToLeave()
    {
        // Both are copied when the question is asked. If the member in dataVo has another post or
        // title by the time IsMoot is asked, the question no longer fits.
        var (post, title) = (dataVo.post, Title);
        // A lord is asked only about the lordship, so leaving the league takes a second click once
        // the title is gone.
        var question = title.Length > 0
            ? IncClass.confirmWin(IncClass.Inter(Say.AskGiveUpPost, title), Deed.Loss("@Step down"),
                _ => Net.send(new send_quit_planet_head { is_quit = true }))
            : IncClass.confirmWin(IncClass.Inter(Say.AskLeaveLeague), Deed.Loss(Deed.LeaveLeague), _ => Net.send(send_quit_guild.Id));
        question.IsMoot = () => (dataVo.post, Title) != (post, title);
    }

    /// <summary>A lord has to be recalled first, at the planet or the stargate.</summary>
    private void AskToExpel()
    {
        // Held apart from dataVo, so that the answer concerns the member named in the question
        // even if the row has been filled anew.
        var member = dataVo;
        if (!LeagueWin.MayDecideOver(member.post))
        {
            return;
        }

        // A planet is looked at before a stargate, in the same order as in Title. For a lord
        // nothing is sent; the answer only opens the window of the place.
        if (member.map_area_id > 0)
        {
            IncClass.confirmWin(IncClass.Inter(Say.RecallPlanetLordFirst, Title), "@Go", _ =>
            {
                if (planet_config.OfArea(member.map_area_id) is { } planet)
                {
                    ManorWin.Open(planet.Id);
                }
            });
        }
        else if (member.planet_line_id > 0)
        {
            IncClass.confirmWin(IncClass.Inter(Say.RecallGateLordFirst, Title), "@Go", _ => StargateWin.Open(member.planet_line_id));
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskRemoveMember, MarkedText.Escape(nameLab.Text)), Deed.Loss("@Expel"), _ =>
                Net.send(new send_update_guild_post { user_id = member.user_id, type = PostChange.Expel }));
        }
    }
}
