using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Somebody who has signed in to the stand-in platform.</summary>
public sealed class StandInUser(string name, string token)
{
    public string Name => name;

    public string Token => token;

    public string Id { get; } = StandInToken.UserOf(token);
}

/// <summary>The platform's accounts: any name makes one, and the same name on this computer finds it again.</summary>
public sealed class StandInAccounts(Stage stage)
{
    private const string LastNameKey = "StandIn_LastName";
    private const string FirstName = "Pilot";

    public StandInUser? User { get; private set; }

    /// <summary>Asks who plays. The answer is null if the player cancels.</summary>
    public void SignIn(Action<StandInUser?> answer)
    {
        var last = stage.Preferences.GetText(LastNameKey);
        StandInFormWin.AskName(last.Length > 0 ? last : FirstName, name => answer(User = UserNamed(name)), () => answer(null));
    }

    public void SignOut() => User = null;

    private StandInUser UserNamed(string name)
    {
        var key = $"StandIn_Token_{Common.PlatCode}_{name.ToUpperInvariant()}";
        if (stage.Secrets.Get(key).Length == 0)
        {
            stage.Secrets.Set(key, StandInToken.New());
        }

        stage.Preferences.Set(LastNameKey, name);
        return new(name, stage.Secrets.Get(key));
    }
}
