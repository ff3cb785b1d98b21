/*
 * Leads the client to the captain list or the recruiting window and leaves it in the state that
 * one picture needs. OpenAt and Recruit are the shared ways in, and the tours click on from there.
 * Several tours continue an earlier one (Joined runs Rare, which runs Offers), so a changed click
 * in a short tour also moves the longer ones. Where a state can't be reached by clicking, the
 * player is changed on the server.
 */
using Voidrim.Client;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class CaptainsTour : Tour
{
    private const string Heroes = "Main/HeroWin/AnchorCenter", Info = $"{Heroes}/infoBox", Recruits = "Main/EmployHeroWin/AnchorCenter";
    /// <summary>
    /// Captain ids and item ids are separate ranges: Casimir and Pennant are both 32, but one is
    /// compared with hero_id and the other is paid as an item.
    /// </summary>
    private const int Casimir = 32, Teekwa = 27, Tamsin = 10, Diary = 23, Pennant = 32;

    public void List() => OpenAt(Casimir);

    public void Newcomer()
    {
        EnterAsNewcomer();
        FromOverlay("heroBt");
    }

    public void Filter()
    {
        OpenAt(Teekwa);
        Click($"{Heroes}/sortBt");
    }

    public void Ships()
    {
        OpenAt(Teekwa);
        Click($"{Info}/upRigBt");
    }

    public void NoShips()
    {
        EnterAsNewcomer();
        // OpenAt finds its row with First, which throws if the newcomer lacks this captain, so she
        // is given beforehand.
        OnServer((_, player) => player.Give(GoodsSort.Hero, Tamsin, 1));
        OpenAt(Tamsin);
        Click($"{Info}/upRigBt");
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

    public void Talent()
    {
        Retraining();
        // The pointer goes down and isn't lifted, so the label is still held when the picture is
        // due.
        Driver.PointerDown(Driver.Get($"{Heroes}/washPanel/washBox1/oldNumLab").WorldPosition);
        Driver.Run(1);
    }

    public void Offers()
    {
        EnterAsNewcomer();
        Recruit();
    }

    /// <summary>Refreshes until somebody brings a gift.</summary>
    public void Gifts()
    {
        Recruit();
        Click($"{Recruits}/freeRefreshBt");

        // The next ones are asked for without the button that tells their price.
        Driver.Auditor.Rests = true;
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
        Recruit();
        UseUp(Pennant);
        Click($"{Recruits}/generalBox/lookBt", "Main/GeneralWin/AnchorCenter/gift3/sendGiftBt",
            "Main/GeneralWin/AnchorCenter/gift3/sendGiftBt");
    }

    /// <summary>
    /// Pays exactly the number the player holds, so a stock of 7 drops by 7 to zero.
    /// </summary>
    private void UseUp(int item) => OnServer((_, player) => player.Pay(GoodsSort.Item, item, player.Count(GoodsSort.Item, item)));

    private void OpenAt(int hero)
    {
        FromOverlay("heroBt");
        Click(Rows<ItemHeroWinHeroList>(WinName.HeroWin).First(row => row.dataVo.hero_id == hero).Node);
    }

    private void Recruit() => FromBuilding("employBox", "employBt");
}
