using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A famous captain: a stranger, being won over, ready to join, or in the player's service.</summary>
public sealed class ItemChallengeWinChallengeList : Component
{
    private const int GrowthText = 6125;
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
        (dataVo, _isHave) = (hero, isHave);
        figure.initData(hero);
        talent.initData(hero);
        (generalSkill.Text, heroGrowthNum.Text) = (IncClass.getRigTypeName(hero.rig_type_id), IncClass.Inter(GrowthText, hero.growing_value));
        (heroQualities[0].Text, heroQualities[1].Text, heroQualities[2].Text) = ($"{hero.hero_captain}", $"{hero.hero_control}", $"{hero.hero_perceive}");
        friendlyNum.Text = Figures.OutOf(hero.good_num, CaptainRules.FullFriendship);
        friendlyPro.Value = Ratio.Of(hero.good_num, CaptainRules.FullFriendship);

        var isFriend = hero.good_num >= CaptainRules.FullFriendship;
        (haveEmployTip.Active, lockBg.Active, employBt.Node.Active) = (isHave, !isHave && hero.good_num == 0, !isHave && isFriend);
        battleBt.Node.Active = giftBt.Node.Active = !isHave && !isFriend && hero.good_num > 0;
        figure.Node.Alpha = lockBg.Active ? StrangerAlpha : 1;
    }

    protected override void OnCreate() => (battleBt.Click, giftBt.Click, employBt.Click) = (readyBattle, getGift, employHero);

    private void readyBattle(Node go)
    {
        (Common.battleChallengeId, Common.battleType) = (dataVo.hero_id, BattleType.Challenge);
        Main.Open<WarWin>();
    }

    private void getGift(Node go)
    {
        Common.userGeneralId = dataVo.hero_id;
        Main.Open<GeneralWin>();
    }

    private void employHero(Node go) => Net.send(new send_recruito_famous { hero_id = dataVo.hero_id });
}
