/*
 * Turns the slider's share into a sum of league money and sends it to a planet or a stargate.
 * initData opens the box with the slider at 0, and Show takes in new sums while it is open. Both
 * lead to onSetTransferMoneyChange, which previews the two balances and stores the amount that the
 * confirm button sends.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Moves a share of the league's money to a planet or a stargate.</summary>
public sealed class TransferMoneyBox : Component
{
    [Child("barImg")] private readonly Slider barImg = null!;
    [Child("leagueBox/nowNumLab")] private readonly Label leagueLab = null!;
    [Child("leagueBox/outNumLab")] private readonly Label outNumLab = null!;
    [Child("manorBox/nowNumLab")] private readonly Label storedLab = null!;
    [Child("manorBox/intoNumLab")] private readonly Label intoNumLab = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    private proto_planet_info place = new();
    private int leagueMoney, nowTransferMoneyNum;

    public void initData(proto_planet_info record, int money)
    {
        Node.Active = true;
        barImg.Value = 0;
        Show(record, money);
    }

    /// <summary>Either sum may change while the player chooses a share.</summary>
    public void Show(proto_planet_info record, int money)
    {
        place = record;
        leagueMoney = money;
        // The share is kept, not the amount: half of 1000 is 500, and becomes 600 if the league's
        // money rises to 1200.
        onSetTransferMoneyChange(barImg.Value);
    }

    protected override void OnCreate()
    {
        barImg.Changed = onSetTransferMoneyChange;
        confirmBt.Click = _ =>
        {
            Net.send(new send_send_planet_money { planet_id = place.id, money = nowTransferMoneyNum });
            Node.Active = false;
        };
    }

    private void onSetTransferMoneyChange(float share)
    {
        // A float can't hold every whole number above 16,777,216, so the product is taken as a
        // double. The cast drops the fraction: half of 1001 gives 500.
        var amount = nowTransferMoneyNum = (int)((double)share * leagueMoney);
        leagueLab.Text = Figures.Whole(leagueMoney - amount);
        outNumLab.Text = $"-{Figures.Whole(amount)}";
        storedLab.Text = Figures.Whole(place.league_money + amount);
        intoNumLab.Text = $"+{Figures.Whole(amount)}";
        // A small share of a small sum may come to 0, which can't be sent.
        confirmBt.Disabled = amount < 1;
    }
}
