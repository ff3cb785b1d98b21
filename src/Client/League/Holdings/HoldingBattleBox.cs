/*
 * Splits the leagues of a rally into attackers and defenders, lists the members of each side and
 * compares their power. initData makes the split once, then hands each half to Show for the list
 * and emblem and to PowerOf for the total. The look button is public and gets no click here.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Who fights for a planet or a stargate, on either side.</summary>
public sealed class HoldingBattleBox : Component
{
    /// <summary>
    /// Both sides have the same layout below their box. It is a constant because the attributes
    /// that use it accept nothing else.
    /// </summary>
    private const string Members = "memberListBox/memberListGridBox/memberList";

    [Child("lookBt")] public readonly Button lookBt = null!;
    [Child("powerBox")] private readonly Node powerBox = null!;
    [Child("powerBox/attackerNumLab")] private readonly Label attackerNumLab = null!;
    [Child("powerBox/defenderNumLab")] private readonly Label defenderNumLab = null!;
    [Child("powerBox/shareImg")] private readonly Sprite shareImg = null!;
    [Child("attackerBox")] private readonly Node attackerBox = null!;
    [Child("defenderBox")] private readonly Node defenderBox = null!;
    [Child("attackerBox/" + Members)] private readonly Grid<ItemManorWinBattleBoxMemberList> attackers = null!;
    [Child("defenderBox/" + Members)] private readonly Grid<ItemManorWinBattleBoxMemberList> defenders = null!;

    public void initData(proto_mass_info rally)
    {
        // The league with the attacker's id comes under true, all others under false. A lookup
        // gives an empty sequence for a missing key, so a side without leagues needs no check.
        var sides = rally.guild_list.ToLookup(league => league.short_guild_info.guild_id == rally.atk_guild_id);
        Show(attackerBox, attackers, sides[true]);
        Show(defenderBox, defenders, sides[false]);

        // Who is winning, if the server tells it.
        var (attack, defence) = (PowerOf(sides[true]), PowerOf(sides[false]));
        powerBox.Active = attack + defence > 0;
        attackerNumLab.Text = Figures.Whole(attack);
        defenderNumLab.Text = Figures.Whole(defence);
        // The attackers' share of the whole: 300 against 100 is 300 of 400.
        shareImg.Fill = Ratio.Of(attack, attack + defence);
    }

    /// <summary>
    /// Each power is widened before adding, so both sums run in long and do not overflow an int.
    /// </summary>
    private static long PowerOf(IEnumerable<proto_guild_atk_info> leagues) =>
        leagues.Sum(league => league.user_list.Sum(user => (long)user.power));

    private static void Show(Node side, Grid<ItemManorWinBattleBoxMemberList> list, IEnumerable<proto_guild_atk_info> leagues)
    {
        list.Fill(leagues.SelectMany(league => league.user_list), (row, user) => row.initData(user), user => user.user_id);
        // The side goes under the emblem of its last league that has a fighter: of leagues with 2,
        // 1 and 0 members, the second. If no league has any, the emblem and name are left as they
        // are.
        if (leagues.LastOrDefault(league => league.user_list.Count > 0)?.short_guild_info is { } shown)
        {
            // Looked up below the side's own box, since the path is the same on both sides; the
            // layout must contain both nodes.
            side.Find<Sprite>("leagueBox/iconImg")!.PictureName = $"league{shown.guild_icon_id}";
            side.Find<Label>("leagueBox/nameLab")!.Text = IncClass.getGuildName(shown);
        }
    }
}

public sealed class ItemManorWinBattleBoxMemberList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;

    public void initData(proto_user_atk_info user)
    {
        headImg.PictureName = user.user_pic;
        nameLab.Text = IncClass.getUserName(user.short_user_name);
    }
}
