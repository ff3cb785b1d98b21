using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The part "noteEditor": a box in which a member writes for the league.</summary>
public sealed class NoteEditor : Component
{
    [Child("inputLeagueNote")] private readonly InputField inputLeagueNote = null!;
    [Child("saveBt")] private readonly Button saveBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;

    /// <summary>Lets the word filter watch over a field while it is typed in.</summary>
    public static void Filter(InputField field) => field.Changed = () =>
    {
        if (ReplaceKey.doReplace(field.Text) is var filtered && filtered != field.Text)
        {
            field.Text = filtered;
        }
    };

    /// <param name="save">False keeps the editor open.</param>
    public void Show(string text, Predicate<string> save)
    {
        Node.Active = true;
        inputLeagueNote.Text = text;
        saveBt.Click = _ => Node.Active = !save(inputLeagueNote.Text);
    }

    protected override void OnCreate()
    {
        Filter(inputLeagueNote);
        cancelBt.Click = IncClass.closeMiniWin;
    }
}
