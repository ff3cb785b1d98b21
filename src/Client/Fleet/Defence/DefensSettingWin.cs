/*
 * Shows up to five captains of the city's defence and their total power, as the server reports
 * them. Every refresh sends a request, and the cards are filled only when getCityDefList receives
 * the reply. The public refreshData empties the cards first, while the one called through
 * IRefreshable leaves them until the reply comes.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Shows who defends the city. They are chosen in the dispatch window, which refreshes this one when it closes.</summary>
public sealed class DefensSettingWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("itemArenaChangeRigList{1..5}")] private readonly ItemRigHero[] cards = null!;
    [Child("allBattlePoint")] private readonly Label allBattlePoint = null!;
    [Child("warBt")] private readonly Button warBt = null!;
    [Child("strongestBt")] private readonly Button strongestBt = null!;

    public Shown Shows => Shown.Power | Shown.Fleets;

    public void refreshData()
    {
        Array.ForEach(cards, card => card.clearData());
        Ask();
    }

    /// <summary>News come often, and must not make the cards flicker.</summary>
    void IRefreshable.refreshData() => Ask();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_city_def reply:
                getCityDefList(reply);
                break;
            // Only a result of 0 is a success; any other goes to getResult below.
            case recv_set_city_def { result: 0 }:
                IncClass.tipTextWin(Say.TeamSaved, TipKind.Success);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        warBt.Click = _ => openWarWin();
        strongestBt.Click = _ => ChooseNobody();
    }

    protected override void OnStart()
    {
        base.OnStart();
        refreshData();
    }

    private static void Ask() => Net.send(send_get_city_def.Id);

    private static void openWarWin() => WarWin.Open(new(BattleType.CityDef));

    /// <summary>An empty team: then the city's defence follows what is strongest at home.</summary>
    private void ChooseNobody()
    {
        Net.send(new send_set_city_def { team_info = new() });
        // Calls the public method, so the old team vanishes at once and the new one is asked for
        // after the change was sent.
        refreshData();
    }

    private void getCityDefList(recv_get_city_def reply)
    {
        // Zip stops at the shorter side: 3 captains fill the first 3 cards, and captains beyond
        // the fifth get none.
        foreach (var (card, captain) in cards.Zip(reply.hero_list))
        {
            card.initData(captain);
        }

        // Clears the cards left over, here the last 2 of 5. Math.Min keeps the start of the range
        // within the array when more captains come than there are cards.
        Array.ForEach(cards[Math.Min(cards.Length, reply.hero_list.Count)..], card => card.clearData());

        // Sums every captain in the reply, even one without a card, and counts a captain without a
        // ship as 0. Adding as long lets the total go beyond the range of int.
        allBattlePoint.Text = Figures.Whole(reply.hero_list.Sum(captain => (long)(captain.user_rig_info?.power ?? 0)));
    }
}
