using System.Security.Cryptography;
using System.Text;

namespace Voidrim.Protocol;

/// <summary>
/// How the stand-in platform vouches for its users. A user's id is the hash of his token, so the local back-end can check the two without
/// asking anybody, and an id alone lets nobody in.
/// </summary>
public static class StandInToken
{
    private const int Length = 32;

    public static string New() => RandomNumberGenerator.GetHexString(Length);

    public static string UserOf(string token) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(token)))[..Length];
}
