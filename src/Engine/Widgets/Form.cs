using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// The button that sends a form, amber or red, lights up once all fields beside it are filled. It can be pressed before, and tells what is
/// missing.
/// </summary>
public static class Form
{
    public static void Light(Node form, bool isFilled)
    {
        foreach (var button in AnswersOf(form))
        {
            button.Grey = !isFilled;
        }
    }

    internal static void Light(InputField changed)
    {
        var form = changed.Node.Parent;
        while (form is not null && !AnswersOf(form).Any())
        {
            form = form.Parent;
        }

        if (form is not null && changed.BelongsToForm)
        {
            Light(form, !form.AllBelow<InputField>().Any(field => field is { BelongsToForm: true, IsShown: true, IsBlank: true }));
        }
    }

    private static IEnumerable<Button> AnswersOf(Node form) =>
        form.Children.Select(child => child.Get<Button>()).OfType<Button>()
            .Where(button => button.Kind is ButtonKind.Main or ButtonKind.Danger);
}
