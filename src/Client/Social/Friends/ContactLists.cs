using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Asks the server to change the player's lists. The server says what has come of it.</summary>
public static class ContactLists
{
    public static void Add(ContactList list, long userId) =>
        Net.send(new send_add_friend { user_id = userId, type = (sbyte)list, state = 0 });

    public static void Remove(ContactList list, long userId) =>
        Net.send(new send_add_friend { user_id = userId, type = (sbyte)list, state = 1 });
}
