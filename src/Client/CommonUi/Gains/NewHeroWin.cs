using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The card of a captain who has joined the player. The captain steps out of the light, and the stars come one by one.</summary>
public sealed class NewHeroWin : PrizeCard
{
    private const double StarSeconds = 0.18;

    [Child("heroName")] private readonly Label heroName = null!;
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("headBg")] private readonly Sprite headBg = null!;
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("lightBox")] private readonly PrizeLight lightBox = null!;
    [Child("storyLab")] private readonly Label storyLab = null!;
    [Child("goOnLab")] private readonly Node goOnLab = null!;

    public void initData(Goods goodsVo) => Show(goodsVo._name, goodsVo._icon, goodsVo._rank, goodsVo._rigTypeName);

    /// <summary>The record also knows the captain's talent.</summary>
    public void initData(proto_hero_info hero)
    {
        var story = hero.passive_skill_list is [var talent, ..]
            ? IncClass.Inter(CaptainTalent.SkillTips + talent.skill_id).Split('|')[^1]
            : "";
        Show(IncClass.getHeroName(hero), hero.hero_pic, hero.hero_rank, story);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Find("clickBox")!.Get<TouchArea>()!.Click = clickCloseWin;
    }

    private void Show(string name, string pic, int rank, string story)
    {
        heroName.Text = name;
        headImg.PictureName = $"Big{pic}";
        headBg.Colour = Art.Palette.Rank(rank);
        storyLab.Text = story;
        // The guide asks for the click itself, and would half cover this line.
        goOnLab.Active = Common.userVo.new_step == 0;
        lightBox.Dye(headBg.Colour);
        Present(heroName, lightBox.Node, headImg.Node, default, 0.7f);
        Run(ShowStars(rank));
    }

    private IEnumerator<Wait> ShowStars(int rank)
    {
        storyLab.Node.Alpha = 0;
        rankImg.Node.Active = false;
        for (var stars = 1; stars <= rank; stars++)
        {
            yield return Wait.Seconds(StarSeconds);
            rankImg.Node.Active = true;
            rankImg.Width = stars * rankImg.Height;
        }

        storyLab.Node.FadeTo(1, EntrySeconds, Ease.QuadOut);
    }
}
