using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Asks the server to change the player's lists.</summary>
public static class ContactLists
{
    /// <summary>A friend must agree first, so nothing else would show that the click has counted.</summary>
    public static void AskToBeFriends(long userId)
    {
        Add(ContactList.Friends, userId);
        IncClass.tipTextWin(SocialTexts.RequestSent, TipKind.News);
    }

    public static void Add(ContactList list, long userId) => Net.send(new send_add_friend { user_id = userId, type = (sbyte)list, state = 0 });

    public static void Remove(ContactList list, long userId) => Net.send(new send_add_friend { user_id = userId, type = (sbyte)list, state = 1 });
}
