using System.Security.Cryptography;

namespace Voidrim.LocalServer;

/// <summary>Passwords are kept in a form from which nobody can read them.</summary>
internal static class Password
{
    private const int SaltLength = 16;
    private const int Rounds = 100_000;

    public static string Seal(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return Convert.ToBase64String([.. salt, .. Derive(password, salt)]);
    }

    public static bool Fits(string password, string sealedPassword)
    {
        var bytes = Convert.FromBase64String(sealedPassword);
        return CryptographicOperations.FixedTimeEquals(Derive(password, bytes.AsSpan(0, SaltLength)), bytes.AsSpan(SaltLength));
    }

    private static byte[] Derive(string password, ReadOnlySpan<byte> salt) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, 32);
}
