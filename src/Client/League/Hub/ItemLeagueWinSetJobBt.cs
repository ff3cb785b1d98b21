/*
 * Shows one post as a button, with its look, lock and label worked out by initData; choose only
 * switches the mark.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A post that a member can be given, with the seats that are taken.</summary>
public sealed class ItemLeagueWinSetJobBt : Button
{
    [Child("chooseImg")] private readonly Node chooseImg = null!;

    public guild_post_config guildPostConfigVo { get; private set; } = null!;

    public void initData(guild_post_config post, proto_user_guild_info league)
    {
        guildPostConfigVo = post;
        Kind = post.Id == LeaguePost.Head ? ButtonKind.Danger : ButtonKind.Quiet;
        // Handing on the head's post takes the power Crown, any other post Job_Change.
        Disabled = !LeagueWin.May(post.Id == LeaguePost.Head ? LeaguePower.Crown : LeaguePower.Job_Change);
        var taken = league.member_list.Count(member => member.post == post.Id);
        // With 2 of 5 seats taken the label gets 2/5; a null from SeatsAt leaves the bare name.
        Text = post.SeatsAt(league.lv) is { } seats ? IncClass.Inter(Say.PostWithSeats, post.Name, $"{taken}/{seats}") : post.Name;
        choose(false);
    }

    public void choose(bool isChosen) => chooseImg.Active = isChosen;
}
