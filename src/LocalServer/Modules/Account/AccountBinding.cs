/*
 * Serves one request that can carry three kinds of change, told apart by which field is filled:
 * mail goes before phone, and a new name with its password comes last. The account book makes the
 * change, and the reply repeats the new values, except for mail.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Binds a guest account to a name, a phone number or a mail address.</summary>
public sealed class AccountBinding : Module
{
    public recv_update_account Handle(Player player, send_update_account request)
    {
        var book = World.Server.Accounts;
        var account = book.Find(player.OpenId)!;
        if (request.mail.Length > 0)
        {
            book.BindMail(account, request.mail, request.code);
            return new();
        }

        if (request.tel.Length > 0)
        {
            book.BindPhone(account, request.tel, request.code);
            return new() { tel = request.tel };
        }

        // Only renaming is closed to registered accounts; mail and phone requests have returned
        // above.
        if (account.Kind == AccountKind.Registered)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        book.Rename(account, request.new_acc_id, request.new_pwd);
        return new() { new_acc_id = request.new_acc_id, new_pwd = request.new_pwd };
    }
}
