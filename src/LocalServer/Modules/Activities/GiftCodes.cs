using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>Codes that are no secret: the welcome notice names them. Each works once for a player.</summary>
public sealed class GiftCodes : Module
{
    private static readonly Dictionary<string, Bundle> Gifts = new()
    {
        ["VOIDRIM"] = new(Crystals(100), Item(200, 5)),
        ["FAIRWINDS"] = new(Item(51, 2), Item(54, 2), Item(57, 2)),
    };

    internal static IEnumerable<string> All => Gifts.Keys;

    public recv_use_code Handle(Player player, send_use_code request)
    {
        var code = request.code.Trim().ToUpperInvariant();
        var gift = Gifts.GetValueOrDefault(code) ?? throw new Refusal(Say.WrongInput);
        if (!player.Get<GiftCodeState>().Used.Add(code))
        {
            throw new Refusal(Say.Claimed);
        }

        gift.Give(player);
        return new();
    }
}

[Saved("gift-codes")]
internal sealed class GiftCodeState
{
    public HashSet<string> Used { get; set; } = [];
}
