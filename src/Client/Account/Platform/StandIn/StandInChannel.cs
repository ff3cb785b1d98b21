/*
 * Acts as the shop service behind SDK_Q, which is the listener for nearly all answers. SetListener
 * must come first, since login, payment and exit report through it. Accounts, payment and delayed
 * answers come from the shared StandInPlatform, while this class keeps only the toolbar and the
 * mark of a switched account. A successful login shows the toolbar, whose user centre can switch
 * the account or sign out.
 */
using System.Text.Json;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Plays a channel service and the shop behind it.</summary>
/// <param name="values">The shop's settings: "Type" is its number, "HasExitDialog" is 1 if it asks before the game ends.</param>
internal sealed class StandInChannel(StandInPlatform platform, IReadOnlyDictionary<string, string> values) : IChannelService
{
    /// <summary>
    /// Null until SetListener has run; the calls that answer use it without a check.
    /// </summary>
    private SDK_Q listener = null!;
    private StandInToolbar? toolbar;

    /// <summary>The player has just chosen another account: the next login takes it without asking.</summary>
    private bool hasSwitched;

    /// <summary>
    /// A missing or unreadable number becomes 0, which SetListener reports as a failed start.
    /// </summary>
    public int ChannelType => int.TryParse(GetConfigValue("Type"), out var type) ? type : 0;

    public string UserId => platform.Accounts.User?.Id ?? "";

    public bool HasExitDialog => GetConfigValue("HasExitDialog") == "1";

    /// <summary>
    /// Each user has an age of his own. While nobody is signed in, the key ends after the
    /// underscore.
    /// </summary>
    private string AgeKey => $"StandIn_Age_{UserId}";

    public void SetListener(SDK_Q listener)
    {
        this.listener = listener;
        if (ChannelType > 0)
        {
            listener.InitSucceeded();
        }
        else
        {
            listener.InitFailed("the start-up file names no shop");
        }
    }

    public void Login()
    {
        // Good for one login only. The switch has already put the new user into Accounts, so he is
        // taken from there, and the answer still comes later, as after a real dialog.
        if (hasSwitched)
        {
            hasSwitched = false;
            platform.Answer(() => SignedIn(platform.Accounts.User));
        }
        else
        {
            platform.Accounts.SignIn(SignedIn);
        }
    }

    public void Logout()
    {
        // If the mark stayed, the next login would skip the question, find no user and report a
        // cancelled login.
        hasSwitched = false;
        platform.Accounts.SignOut();
        HideToolbar();
        platform.Answer(() => listener.LogoutSucceeded());
    }

    public void Report(RoleReport what, IReadOnlyList<string> role) => StandInPlatform.Note($"role {what}: {string.Join(", ", role)}");

    public void Pay(ChannelOrder order, IReadOnlyList<string> role) =>
        platform.Cashier.ChargeAndNotify("@Store", Common.productId, order.PassBack, outcome =>
        {
            Action<string, string> tell = outcome switch
            {
                StandInOutcome.Success => listener.onPaySuccess,
                StandInOutcome.Cancel => listener.onPayCancel,
                _ => listener.onPayFailed,
            };
            // Shop number and order are joined for the first argument: type 7 and order A12 give
            // "7-A12". An outcome that is neither success nor cancel is told as a failure.
            tell($"{ChannelType}-{order.CpOrderId}", order.CpOrderId);
        });

    /// <summary>
    /// Functions that CallFunction merely logs count as supported too; only numbers outside the
    /// enum do not.
    /// </summary>
    public bool IsSupported(ChannelFunction code) => Enum.IsDefined(code);

    public void CallFunction(ChannelFunction code)
    {
        switch (code)
        {
            case ChannelFunction.RealName:
                CheckRealName();
                break;
            case ChannelFunction.UserCenter:
                ShowUserCenter();
                break;
            case ChannelFunction.Forum:
                StandInWin.Tell("Symbol_Forum_3", "@Forum", "@A shop would show a page of its own here.");
                break;
            case ChannelFunction.CustomerCenter:
                StandInWin.Tell("Symbol_Lifebuoy_3", "@Support", "@A shop would show a page of its own here.");
                break;
            default:
                StandInPlatform.Note($"function {code}");
                break;
        }
    }

    public string GetConfigValue(string key) => values.GetValueOrDefault(key, "");

    public void ShowToolbar(ToolbarPlace place)
    {
        // Built at the first use and kept: hiding only makes the node inactive, and a later call
        // can show it at another place.
        toolbar ??= platform.Stage.Layouts.Create<StandInToolbar>(platform.Node);
        toolbar.Show(place, ShowUserCenter);
    }

    public void HideToolbar() => toolbar?.Node.Active = false;

    public void Exit()
    {
        if (HasExitDialog)
        {
            var leave = new StandInChoice(Deed.LeaveGame, () => listener.ExitSucceeded());
            StandInWin.Ask("Symbol_ExitRun_3", "@Leave the game?", "@This shop asks by itself before a game ends.", leave);
        }
        else
        {
            platform.Answer(() => listener.ExitSucceeded());
        }
    }

    public void EndGame() => IncClass.exitGame();

    private void SignedIn(StandInUser? user)
    {
        if (user is null)
        {
            listener.LoginFailed("cancelled");
            return;
        }

        ShowToolbar(ToolbarPlace.MiddleLeft);
        listener.LoginSucceeded(user.Id, user.Name, user.Token, "");
    }

    private void ShowUserCenter()
    {
        // With nobody signed in there is no account to show, and the call does nothing.
        if (platform.Accounts.User is { } user)
        {
            var text = $"{Game.WordsOf("@You are signed in to the shop as")}\n[b]{MarkedText.Escape(user.Name)}[/b]";
            StandInWin.Ask("Symbol_AccountCircle_3", "@Account", text, new("@Another account", SwitchAccount), new("@Sign out", Logout));
        }
    }

    private void SwitchAccount() => platform.Accounts.SignIn(user =>
    {
        // Cancelling leaves the earlier user signed in, because Accounts changes its user only
        // when a name is given.
        if (user is not null)
        {
            // Set before the listener hears of it, so that a login started from within that call
            // already finds the mark.
            hasSwitched = true;
            listener.AccountSwitched(user.Id, user.Name, "");
        }
    });

    /// <summary>Answers at once what it knows, before the login goes on by itself; an unknown age is asked for.</summary>
    private void CheckRealName()
    {
        // The key is taken once, before the question. The age is thus stored for the user who was
        // signed in then, even if the account changes while the form is open.
        var (preferences, key) = (platform.Stage.Preferences, AgeKey);
        TellAge(preferences.GetInt(key));
        if (!preferences.Has(key))
        {
            // If the form is cancelled, nothing is stored and no second answer follows, so the
            // next check asks again.
            StandInFormWin.AskAge(age =>
            {
                preferences.Set(key, age);
                TellAge(age);
            });
        }
    }

    /// <summary>
    /// The property names become the JSON names, so renaming one changes the message. An age of 30
    /// gives realName true, 0 gives false.
    /// </summary>
    private void TellAge(int age) =>
        listener.onSuccess(JsonSerializer.Serialize(new { FunctionType = (int)ChannelFunction.RealName, age, realName = age > 0 }));
}
