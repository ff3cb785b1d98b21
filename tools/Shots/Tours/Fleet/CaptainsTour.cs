using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class CaptainsTour : Tour
{
    private const string Heroes = "Main/HeroWin/AnchorCenter", Info = $"{Heroes}/infoBox", Recruits = "Main/EmployHeroWin/AnchorCenter";
    private const int Casimir = 32, Teekwa = 27, Tamsin = 10, Diary = 23, Pennant = 32;

    public void List() => OpenAt(Casimir);

    public void Newcomer()
    {
        EnterAsNewcomer();
        OpenWithoutHelp<HeroWin>();
    }

    public void Filter()
    {
        OpenAt(Teekwa);
        Click($"{Heroes}/sortBt");
    }

    public void Ships()
    {
        OpenAt(Teekwa);
        Click($"{Info}/upRigBt/ClickFrame/clickFrame");
    }

    public void NoShips()
    {
        EnterAsNewcomer();
        OnServer((_, player) => player.Give(GoodsSort.Hero, Tamsin, 1));
        OpenAt(Tamsin);
        Click($"{Info}/upRigBt/ClickFrame/clickFrame");
    }

    public void Books()
    {
        OpenAt(Casimir);
        UseUp(Diary);
        Click($"{Info}/expBookBt");
    }

    public void Rename()
    {
        OpenAt(Casimir);
        Click($"{Info}/changeNameBt");
    }

    public void Retraining()
    {
        OpenAt(Casimir);
        Click($"{Info}/washBt", $"{Heroes}/washPanel/washBox1/lockBt", $"{Heroes}/washPanel/doWashBt");
    }

    public void Offers()
    {
        EnterAsNewcomer();
        OpenWithoutHelp<EmployHeroWin>();
    }

    /// <summary>Refreshes until somebody brings a gift.</summary>
    public void Gifts()
    {
        OpenWithoutHelp<EmployHeroWin>();
        Click($"{Recruits}/freeRefreshBt");
        while (!Enumerable.Range(1, 3).Any(n => Driver.Get($"{Recruits}/employBox{n}/giftBox").Active))
        {
            Show(() => Net.send(Protocol.send_update_hero_root.Id));
        }
    }

    public void Rare()
    {
        Offers();
        Click($"{Recruits}/employBox2/heroBox/employBt");
    }

    public void Joined()
    {
        Rare();
        Click("Main/NewHeroWin/clickBox");
    }

    public void Famous()
    {
        OpenWithoutHelp<EmployHeroWin>();
        UseUp(Pennant);
        Click($"{Recruits}/generalBox/lookBt", "Main/GeneralWin/AnchorCenter/gift3/sendGiftBt", "Main/GeneralWin/AnchorCenter/gift3/sendGiftBt");
    }

    private void UseUp(int item) => OnServer((_, player) => player.Pay(GoodsSort.Item, item, player.Count(GoodsSort.Item, item)));

    private void OpenAt(int hero)
    {
        Enter();
        OnServer((_, player) => Common.chooseHeroId = player.Get<Hangar>().Captains.Find(captain => captain.HeroId == hero)!.Id);
        OpenWithoutHelp<HeroWin>();
    }

    private void OpenWithoutHelp<T>()
        where T : WindowBase
    {
        Driver.Stage.Preferences.Set(PrefsName.HelpWin_ + typeof(T).Name, 1);
        Open<T>();
    }
}
