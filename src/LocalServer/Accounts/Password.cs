/*
 * Derives a key from a password by PBKDF2 and stores it behind its random salt; Matches takes salt
 * and rounds back out of the stored text and derives again to compare.
 */
using System.Security.Cryptography;

namespace Voidrim.LocalServer;

/// <summary>Salted password hashes, stored as "rounds:base64". Hashes of earlier versions name no rounds and took the default.</summary>
internal static class Password
{
    /// <summary>
    /// Changing it would stop hashes without rounds from matching.
    /// </summary>
    public const int DefaultRounds = 100_000;

    private const int SaltLength = 16;

    public static string Hash(string password, int rounds)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return $"{rounds}:{Convert.ToBase64String([.. salt, .. Derive(password, salt, rounds)])}";
    }

    public static bool Matches(string password, string hash)
    {
        var parts = hash.Split(':');
        // Base64 has no colon, so a single part means that no rounds were stored.
        var rounds = parts.Length > 1 ? int.Parse(parts[0]) : DefaultRounds;
        var bytes = Convert.FromBase64String(parts[^1]);
        return CryptographicOperations.FixedTimeEquals(Derive(password, bytes.AsSpan(0, SaltLength), rounds), bytes.AsSpan(SaltLength));
    }

    private static byte[] Derive(string password, ReadOnlySpan<byte> salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, 32);
}
