using System.Security.Cryptography;
using System.Text;

namespace Voidrim.Engine;

/// <summary>
/// Passwords and the like, encrypted in a file of their own. The key lies where only this user can read it: see <see cref="SecretKey"/>.
/// </summary>
public sealed class SecretStore : IDisposable
{
    private readonly Preferences entries;
    private readonly Lazy<byte[]> key;

    /// <summary>Secrets that last as long as the program.</summary>
    public SecretStore()
    {
        entries = new();
        key = new(SecretKey.Make);
    }

    public SecretStore(string folder)
    {
        entries = new(Path.Combine(folder, "secrets"));
        key = new(() => SecretKey.Load(folder));
    }

    /// <summary>An empty text if there is none, or if it was written with another key.</summary>
    public string Get(string name)
    {
        if (!entries.Has(name))
        {
            return "";
        }

        try
        {
            var sealedText = Convert.FromBase64String(entries.GetText(name));
            var nonce = sealedText.AsSpan(0, AesGcm.NonceByteSizes.MaxSize);
            var tag = sealedText.AsSpan(nonce.Length, AesGcm.TagByteSizes.MaxSize);
            var cipher = sealedText.AsSpan(nonce.Length + tag.Length);
            var plain = new byte[cipher.Length];
            using var aes = new AesGcm(key.Value, tag.Length);
            aes.Decrypt(nonce, cipher, tag, plain, Encoding.UTF8.GetBytes(name));
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception error) when (error is CryptographicException or FormatException or ArgumentException)
        {
            Log.Warn($"The secret \"{name}\" can't be read any more: {error.Message}");
            return "";
        }
    }

    public void Set(string name, string text)
    {
        if (text.Length == 0)
        {
            entries.Remove(name);
            return;
        }

        var plain = Encoding.UTF8.GetBytes(text);
        var sealedText = new byte[AesGcm.NonceByteSizes.MaxSize + AesGcm.TagByteSizes.MaxSize + plain.Length];
        var nonce = sealedText.AsSpan(0, AesGcm.NonceByteSizes.MaxSize);
        var tag = sealedText.AsSpan(nonce.Length, AesGcm.TagByteSizes.MaxSize);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(key.Value, tag.Length);
        aes.Encrypt(nonce, plain, sealedText.AsSpan(nonce.Length + tag.Length), tag, Encoding.UTF8.GetBytes(name));
        entries.Set(name, Convert.ToBase64String(sealedText));
    }

    public void Dispose() => entries.Dispose();
}
