/*
 * Works out how long a player may still play today and whether he may pay a price, both from the
 * age proof on his account. Entry, a new proof and each report of online time end in Limit, which
 * rewrites last_user_code_time on the player's record. CheckPayment changes nothing and refuses by
 * throwing. Both do nothing while the ChecksAge setting is off.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Proof of age, and how long minors may play and how much they may pay.</summary>
public sealed class AgeRules : Module
{
    private const int MinorsTime = 90 * 60;
    private const int TrialTime = 60 * 60;

    public override void Enter(Player player) => Limit(player, AccountOf(player));

    public recv_user_code_attest Handle(Player player, send_user_code_attest request)
    {
        var account = AccountOf(player);
        World.Server.Accounts.ProveAge(account, request.user_code);
        Limit(player, account);
        return new() { user_code = request.user_code };
    }

    public recv_update_user_code_info Handle(Player player, send_update_user_code_info request)
    {
        var account = AccountOf(player);
        // Counted before Limit, which subtracts today's total from the allowance.
        account.CountOnline(Clock, request.online_time);
        Limit(player, account);
        return new();
    }

    /// <summary>Without a proof nothing is sold, except to the users of a platform: that knows their age itself.</summary>
    internal void CheckPayment(Player player, int price)
    {
        if (!World.Server.Settings.ChecksAge)
        {
            return;
        }

        var account = AccountOf(player);
        var isAllowed = account.AgeProof.Length > 0
            ? SpendingLimit.Allows(IdentityNumber.Age(account.AgeProof, Clock.Now), price, player.Info.pay_all_money)
            : account.PlatformKey.Length > 0;
        if (!isAllowed)
        {
            throw new Refusal(Say.AgeForbidsPurchase);
        }
    }

    private Account AccountOf(Player player) => World.Server.Accounts.Find(player.OpenId)!;

    private void Limit(Player player, Account account)
    {
        if (World.Server.Settings.ChecksAge)
        {
            var isAdult = account.AgeProof.Length > 0 && IdentityNumber.Age(account.AgeProof, Clock.Now) >= AccountRules.Adult;
            // An adult's allowance is 0, so the result below is 0 however long he has played. A
            // minor with a proof who has played 80 minutes gets 5400 - 4800 = 600 seconds.
            var allowed = isAdult ? 0 : account.AgeProof.Length > 0 ? MinorsTime : TrialTime;
            player.Info.last_user_code_time = Math.Max(0, allowed - account.OnlineToday(Clock));
        }
    }
}
