using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// A button that requests a verification code for a phone or a mail address. Afterwards it counts down a cooldown of a minute.
/// </summary>
public sealed class CodeButton : Component
{
    private const int Rest = 60;

    [Child("lab")] private readonly Label lab = null!;

    private Button button = null!;
    private int _getCodeTimeNum;

    public Action<Node>? Click
    {
        set => button.Click = value;
    }

    /// <summary>Says where the code lies if the world is one that sends none; false if it is not.</summary>
    public static bool TellOfFile()
    {
        if (Game.CodesFile is { } file)
        {
            IncClass.tipWin(IncClass.Inter(Say.CodeInFile, MarkedText.Escape(file)));
        }

        return Game.CodesFile is not null;
    }

    /// <summary>Starts the cooldown; false if one is still running.</summary>
    public bool Begin()
    {
        if (IsPending(getCodeTimer))
        {
            return false;
        }

        _getCodeTimeNum = Rest;
        getCodeTimer();
        Repeat(1, getCodeTimer, 1);

        // The code is typed next, also after a double click.
        Stage.Input.EndSeries();
        Node.Parent!.AllBelow<InputField>().LastOrDefault(field => field.IsShown)?.TakeFocus();
        return true;
    }

    /// <summary>Nothing was sent: the player may try again at once.</summary>
    public void End()
    {
        Cancel(getCodeTimer);
        button.Disabled = false;
        lab.Text = IncClass.Inter(Say.GetCode);
    }

    protected override void OnCreate()
    {
        button = Node.Get<Button>()!;
        End();
    }

    private void getCodeTimer()
    {
        if (_getCodeTimeNum < 1)
        {
            End();
            return;
        }

        button.Disabled = true;
        lab.Text = IncClass.Inter(Say.NewCodeIn, _getCodeTimeNum--);
    }
}
