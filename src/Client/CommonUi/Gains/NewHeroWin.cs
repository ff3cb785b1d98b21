using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The card of a captain who has joined the player. The captain steps out of the light, and the stars come one by one.</summary>
public sealed class NewHeroWin : BaseUI
{
    private const double EntrySeconds = 0.7, StarSeconds = 0.18;
    private const float DegreesPerSecond = 6;

    [Child("heroName")] private readonly Label heroName = null!;
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("headBg")] private readonly Sprite headBg = null!;
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("storyLab")] private readonly Label storyLab = null!;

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

    protected override void OnFixedStep() => headBg.Node.Turn += DegreesPerSecond / 60;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Stage.Post(IncClass.showNextCard);
    }

    private void Show(string name, string pic, int rank, string story)
    {
        heroName.Text = name;
        headImg.PictureName = $"Big{pic}";
        headBg.Colour = Art.Palette.Rank(rank);
        storyLab.Text = story;
        Node.Find<PrizeTitle>("titleBox")!.Frame(heroName, heroName.Node.Scale.X);
        Run(Enter(rank));
    }

    private IEnumerator<Wait> Enter(int rank)
    {
        headImg.Node.Scale = new Vector2(0.7f);
        headBg.Node.Scale = new Vector2(0.2f);
        storyLab.Node.Alpha = 0;
        rankImg.Node.Active = false;
        headImg.Node.ScaleTo(1, EntrySeconds, Ease.QuartOut);
        headBg.Node.ScaleTo(1, EntrySeconds, Ease.QuartOut);
        for (var stars = 1; stars <= rank; stars++)
        {
            yield return Wait.Seconds(StarSeconds);
            rankImg.Node.Active = true;
            rankImg.Width = stars * rankImg.Height;
        }

        storyLab.Node.FadeTo(1, EntrySeconds, Ease.QuadOut);
    }
}
