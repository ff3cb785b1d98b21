using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Showing what the player has got, and telling news. Ships and captains have a card each, all other goods fly up. What takes the screen
/// by itself comes one after the other.
/// </summary>
public static partial class IncClass
{
    /// <summary>What the player is shown without having asked for it.</summary>
    private static readonly string[] Announcements =
    [
        WinName.NewItemWin, WinName.NewHeroWin, WinName.UnlockFunWin, WinName.VipUpgradeWin, WinName.JoinLeagueGiftWin, WinName.TalkWin,
    ];

    private static bool IsAnnouncing => Array.Exists(Announcements, Windows.IsOpen);

    /// <summary>Whether there is more to announce when the screen is free again.</summary>
    internal static bool HasNews => Common.newHeroList.Count + Common.newRigList.Count + Common.newsList.Count > 0;

    internal static bool IsAnnouncement(string window) => Announcements.Contains(window);

    /// <summary>Opens an announcement, or lets it wait until the one on the screen has been put away.</summary>
    internal static void announce(Action open)
    {
        if (IsAnnouncing)
        {
            Common.newsList.Add(open);
        }
        else
        {
            open();
        }
    }

    /// <summary>Whether a gain has a card of its own.</summary>
    internal static bool HasCard(Goods goods) => goods._goodsSortId == GoodsSort.Hero && goods._rank >= CaptainRules.Rare;

    public static void getItemMovie(Goods goodsVo)
    {
        if (!HasCard(goodsVo))
        {
            SysWin.Instance?.showGain(goodsVo);
        }
        else if (IsAnnouncing)
        {
            Common.newHeroList.Add(goodsVo);
        }
        else
        {
            SoundAction.PlayUISound(SoundName.EmployHeroSuccess);
            Main.Open<NewHeroWin>().initData(goodsVo);
        }
    }

    /// <summary>The same for a captain who has just been recruited, whose card can tell more.</summary>
    public static void showNewHero(proto_hero_info hero)
    {
        if (hero.hero_rank < CaptainRules.Rare || IsAnnouncing)
        {
            var goods = getGoodsVo(GoodsSort.Hero, hero.hero_id);
            goods._num = 1;
            getItemMovie(goods);
            return;
        }

        SoundAction.PlayUISound(SoundName.EmployHeroSuccess);
        Main.Open<NewHeroWin>().initData(hero);
    }

    public static void showNewItemWin(string name, string pic, int rigTypeId)
    {
        if (IsAnnouncing)
        {
            Common.newRigList.Add($"{name}|{pic}|{rigTypeId}");
            return;
        }

        Main.Open<NewItemWin>().showMovie(name, pic, rigTypeId);
    }

    /// <summary>Opens the captains' window at one captain. Also serves as a dialog's callback, which passes the id.</summary>
    public static void openHeroWin(object? heroId)
    {
        // It may lie under the window that leads back to it.
        HeroWin.Instance?.closeWin();
        Common.chooseHeroId = (long)heroId!;
        Main.Open<HeroWin>();
    }

    /// <summary>Shows the next announcement that waits: captains first, then ships.</summary>
    internal static void showNextCard()
    {
        if (IsAnnouncing)
        {
            return;
        }

        if (Common.newHeroList is [var hero, ..])
        {
            Common.newHeroList.RemoveAt(0);
            getItemMovie(hero);
        }
        else if (Common.newRigList is [var ship, ..] && ship.Split('|') is [var name, var pic, var type])
        {
            Common.newRigList.RemoveAt(0);
            showNewItemWin(name, pic, int.Parse(type));
        }
        else if (Common.newsList is [var news, ..])
        {
            Common.newsList.RemoveAt(0);
            news();
            showNextCard();
        }
    }
}
