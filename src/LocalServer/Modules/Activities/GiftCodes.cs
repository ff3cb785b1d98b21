using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Codes that are no secret: the welcome notice names them. Each works once for a player.</summary>
public sealed class GiftCodes : Module
{
    internal static IEnumerable<string> All => gift_code_config.GetList().Select(row => row.Code);

    public recv_use_code Handle(Player player, send_use_code request)
    {
        var code = request.code.Trim().ToUpperInvariant();
        var gift = gift_code_config.Find(code) ?? throw new Refusal(Say.WrongInput);
        if (!player.Get<GiftCodeState>().Used.Add(code))
        {
            throw new Refusal(Say.Claimed);
        }

        new Bundle(gift.Goods).Give(player);
        return new();
    }
}

[Saved("gift-codes")]
internal sealed class GiftCodeState
{
    public HashSet<string> Used { get; set; } = [];
}
