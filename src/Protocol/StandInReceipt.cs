using System.Security.Cryptography;
using System.Text;

namespace Voidrim.Protocol;

/// <summary>
/// How the stand-in platform vouches for a payment: a random transaction, and a checksum that ties it to one product. No money stands
/// behind it, so there is no key either; a real store's receipt would be checked by asking that store.
/// </summary>
public readonly record struct StandInReceipt(string Transaction, string Signature)
{
    private const char Joint = '.';

    /// <summary>Both halves as one, for stores that report a single text.</summary>
    public string Token => $"{Transaction}{Joint}{Signature}";

    public static StandInReceipt New(string productId)
    {
        var transaction = StandInToken.New();
        return new(transaction, Sign(transaction, productId));
    }

    public static StandInReceipt Of(string token) =>
        token.Split(Joint) is [var transaction, var signature] ? new(transaction, signature) : new("", "");

    public bool Proves(string productId) => Transaction.Length > 0 && Signature == Sign(Transaction, productId);

    private static string Sign(string transaction, string productId) =>
        Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{transaction}{Joint}{productId}")));
}
