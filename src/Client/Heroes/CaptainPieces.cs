using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A captain's head on the ground of the rank.</summary>
public sealed class CaptainPortrait : Component
{
    [Child("heroBgImg")] private readonly Sprite heroBgImg = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;

    public void initData(proto_hero_info hero)
    {
        heroBgImg.PictureName = $"HeroBg{hero.hero_rank}";
        heroImg.PictureName = hero.hero_pic;
    }

    /// <summary>The captain of a ship; hidden while it has none.</summary>
    public void ShowIfAny(proto_hero_info? hero)
    {
        Node.Active = hero is { hero_pic.Length: > 0 };
        if (Node.Active)
        {
            initData(hero!);
        }
    }
}

/// <summary>A captain down to the waist in the light of the rank, with the name and a star for each rank.</summary>
public sealed class CaptainFigure : Component
{
    [Child("glowImg")] private readonly Sprite glowImg = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("rankImg")] private readonly Sprite rankImg = null!;

    /// <summary>In the colour of the rank.</summary>
    public static string NameOf(proto_hero_info hero) => IncClass.rankColor(MarkedText.Escape(IncClass.getHeroName(hero)), hero.hero_rank);

    /// <param name="isFamous">Such captains are all of the highest rank, so its colour says nothing.</param>
    public void initData(proto_hero_info hero, bool isFamous = false)
    {
        heroImg.PictureName = $"Big{hero.hero_pic}";
        glowImg.Colour = Art.Palette.Rank(hero.hero_rank);
        nameLab.Text = isFamous ? MarkedText.Escape(IncClass.getHeroName(hero)) : NameOf(hero);
        rankImg.Width = hero.hero_rank * rankImg.Height;
    }
}

/// <summary>A captain's first passive skill. Its picture shows what it raises, and tells more while it is pressed.</summary>
public sealed class CaptainTalent : Component
{
    /// <summary>Added to a skill's id, the text "title|description" of its tip.</summary>
    public const int SkillTips = 80000;

    [Child("skillPic")] private readonly Sprite skillPic = null!;
    [Child("skillBg")] private readonly Sprite skillBg = null!;
    [Child("skillNameLab")] private readonly Label skillNameLab = null!;
    [Child("skillInfoLab")] private readonly Label skillInfoLab = null!;

    public void initData(proto_hero_info hero)
    {
        Node.Active = hero.passive_skill_list.Count > 0;
        if (hero.passive_skill_list is [var skill, ..])
        {
            var row = skill_config.GetObj(skill.skill_id);
            skillPic.Node.Get<ItemData>()!.id = SkillTips + skill.skill_id;
            skillPic.PictureName = $"Skill_{row.SkillType}";
            skillBg.PictureName = $"SkillRank{hero.hero_rank}";
            skillNameLab.Text = row.Name;
            skillInfoLab.Text = IncClass.stringFormat(row.Info, MathF.Round(row.IsPercent ? skill.num * 100 : skill.num));
        }
    }

    protected override void OnCreate() => skillPic.Node.Get<TouchArea>()!.Press = IncClass.desTipWin;
}

/// <summary>A captain's level, and the experience gathered towards the next.</summary>
public sealed class CaptainLevel : Component
{
    private const double RunSeconds = 0.35;

    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("expLab")] private readonly Label expLab = null!;
    [Child("expPro")] private readonly ProgressBar expPro = null!;

    /// <summary>The bar never runs backwards: it begins anew.</summary>
    /// <param name="maxExp">0 at the top level, where the bar is full.</param>
    public void Show(int level, int nowExp, int maxExp, bool isAtOnce = false)
    {
        var fill = maxExp > 0 ? Ratio.Of(nowExp, maxExp) : 1;
        lvLab.Text = $"Lv.{level}";
        expLab.Text = $"{Figures.Whole(nowExp)}/{ColorType.LightGreen}{Figures.Whole(maxExp > 0 ? maxExp : nowExp)}[-]";
        if (expPro.Value > fill)
        {
            Empty();
        }

        expPro.RunTo(fill, isAtOnce ? 0 : RunSeconds);
    }

    public void Empty() => expPro.RunTo(0, 0);
}
