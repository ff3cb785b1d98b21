/*
 * Gives the tests of the shop their common steps as extensions of GameDriver. A purchase is Order,
 * which clicks a card's price, and then Pay, which takes it through the till and clears the
 * windows that announce what came of it. Paths start at Shop or Till, so the right window must be
 * open.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;

namespace Voidrim.Client.Tests;

/// <summary>What a player does to buy something.</summary>
internal static class Shopper
{
    public const string Shop = "Main/PromotionWin/AnchorCenter";
    public const string Till = "Main/StandInTrialWin";

    extension(GameDriver driver)
    {
        // Single throws unless the world has exactly one player.
        public void OnServer(Action<Player> work) => driver.Server.Do(world => work(world.Players.Single()));

        public void ClickAndWait(string path)
        {
            driver.Click(path);
            driver.Run(0.5);
        }

        /// <summary>Clicks the price of a card of the open shop.</summary>
        public void Order(int card)
        {
            var view = driver.Get($"{Shop}/giftListBox/giftGridBox");
            var offer = view.Find("giftList")!.Children[card];
            // A card outside the visible part of the list could not be clicked, so it is scrolled
            // into view first.
            view.Get<Engine.ScrollView>()!.Show(offer);
            driver.Run(0.5);
            driver.Click(offer.Find("buyBt")!);
            driver.Run(0.5);
        }

        /// <summary>Goes through whatever asks for the money, and answers with a button of the till.</summary>
        public void Pay(string answer = "confirmBt", string wallet = "alipayBt")
        {
            // The choice of a wallet does not always come up; without it the till follows
            // directly.
            if (Windows.IsOpen(WinName.PayChooseWin))
            {
                driver.Click($"Main/PayChooseWin/{wallet}");
            }

            driver.WaitFor(Till);
            driver.Run(0.5);
            driver.Click($"{Till}/{answer}");
            driver.WaitUntil(() => !Common.isPaying, "the payment to end");
            driver.Run(0.5);
            driver.DismissNews();
        }

        public void DismissNews()
        {
            // Closing one announcement can make room for the next, hence three rounds with a pause
            // after each.
            for (var round = 0; round < 3; round++)
            {
                Windows.Close(WinName.VipUpgradeWin, WinName.NewHeroWin);
                Windows.Find<NewItemWin>()?.Node.DestroyNow();
                driver.Run(0.3);
            }
        }
    }
}
