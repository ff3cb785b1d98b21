/*
 * Shows one captain's card and turns its buttons into actions. initData keeps the record and
 * decides from ownership and friendship which tip, veil or buttons show. The handlers bound in
 * OnCreate read hero_id from dataVo at the moment of the click, so they act on the captain given
 * last.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A famous captain: a stranger, being won over, ready to join, or in the player's service.</summary>
public sealed class ItemChallengeWinChallengeList : Component
{
    private const float StrangerAlpha = 0.4f;

    [Child("figure")] private readonly CaptainFigure figure = null!;
    [Child("talent")] private readonly CaptainTalent talent = null!;
    [Child("generalSkill")] private readonly Label generalSkill = null!;
    [Child("heroGrowthNum")] private readonly Label heroGrowthNum = null!;
    [Child("heroQuality{1..3}")] private readonly Label[] heroQualities = null!;
    [Child("friendlyNum")] private readonly Label friendlyNum = null!;
    [Child("friendlyNum/friendlyPro")] private readonly ProgressBar friendlyPro = null!;
    [Child("lockBg")] private readonly Node lockBg = null!;
    [Child("haveEmployTip")] private readonly Node haveEmployTip = null!;
    [Child("battleBt")] private readonly Button battleBt = null!;
    [Child("giftBt")] private readonly Button giftBt = null!;
    [Child("employBt")] private readonly Button employBt = null!;

    public proto_hero_info dataVo { get; private set; } = new();

    public bool _isHave { get; private set; }

    public void initData(proto_hero_info hero, bool isHave)
    {
        dataVo = hero;
        _isHave = isHave;
        figure.initData(hero, isFamous: true);
        talent.initData(hero);
        generalSkill.Text = IncClass.getRigTypeName(hero.rig_type_id);
        heroGrowthNum.Text = IncClass.Inter(Say.Growth, hero.growing_value);
        heroQualities[0].Text = $"{hero.hero_captain}";
        heroQualities[1].Text = $"{hero.hero_control}";
        heroQualities[2].Text = $"{hero.hero_perceive}";
        friendlyNum.Text = Figures.OutOf(hero.good_num, CaptainRules.FullFriendship);
        friendlyPro.Value = Ratio.Of(hero.good_num, CaptainRules.FullFriendship);

        // An owned captain shows haveEmployTip alone, whatever the friendship. Otherwise good_num
        // decides: 0 shows the lock, from 1 to just below FullFriendship battle and gift show
        // together, and from FullFriendship on only employ.
        var isFriend = hero.good_num >= CaptainRules.FullFriendship;
        haveEmployTip.Active = isHave;
        lockBg.Active = !isHave && hero.good_num == 0;
        employBt.Node.Active = !isHave && isFriend;
        battleBt.Node.Active = giftBt.Node.Active = !isHave && !isFriend && hero.good_num > 0;
        // Reads the lock set above, so it must come after it; the 1 undoes the dimming when the
        // card is filled again.
        figure.Node.Alpha = lockBg.Active ? StrangerAlpha : 1;
    }

    protected override void OnCreate()
    {
        battleBt.Click = readyBattle;
        giftBt.Click = getGift;
        employBt.Click = employHero;
    }

    private void readyBattle(Node go)
    {
        // Without an open challenge window, or with no try left, the click does nothing.
        if (ChallengeWin.Instance is { } window && window.HasTryLeft())
        {
            WarWin.Open(new(BattleType.Challenge) { Subject = dataVo.hero_id });
        }
    }

    private void getGift(Node go)
    {
        // The captain is passed through this shared field, not as an argument, so it is set before
        // the window opens.
        Common.userGeneralId = dataVo.hero_id;
        Main.Open<GeneralWin>();
    }

    /// <summary>
    /// Only sends the request; the card keeps its look until initData runs again.
    /// </summary>
    private void employHero(Node go) => Net.send(new send_recruito_famous { hero_id = dataVo.hero_id });
}
