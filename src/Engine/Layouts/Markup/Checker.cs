/*
 * Predicts from a template alone, before there are nodes, whether bound fields would find their
 * children. The class of the layout is checked against the outermost item, and the class of each
 * recipe against the item that holds it. Mistakes are gathered in the caller's list instead of
 * thrown, so one run can report many.
 */
namespace Voidrim.Engine.Markup;

/// <summary>Compares what classes bind with what their layouts hold.</summary>
internal static class Checker
{
    /// <param name="type">The class of the same name, if there is one.</param>
    public static void Check(Template template, Type? type, List<string> mistakes)
    {
        if (type is not null)
        {
            Check(template, template.Items[0], type, mistakes);
        }

        foreach (var item in template.Items)
        {
            foreach (var recipe in item.Components)
            {
                Check(template, item, recipe.Type, mistakes);
            }
        }
    }

    private static void Check(Template template, Item at, Type type, List<string> mistakes)
    {
        foreach (var field in Binding.Of(type)?.Fields ?? [])
        {
            foreach (var path in field.Paths)
            {
                var name = $"{template.Name}{at.Key}/{path}";
                // The outermost item has an empty key, so its child "a" is looked up as "/a".
                var found = path.Length == 0 ? at : template.Find($"{at.Key}/{path}");
                if (found is null)
                {
                    if (!field.IsOptional)
                    {
                        mistakes.Add($"{name} is missing, {type.Name} wants a {field.Type.Name}");
                    }
                }
                else if (field.Type != typeof(Node) && !found.Components.Exists(recipe => recipe.Type.IsAssignableTo(field.Type)))
                {
                    if (Binding.IsAddedOnDemand(field.Type))
                    {
                        // Binding would add this component to the node, so the fields it binds
                        // itself are checked from there, even if this field is optional.
                        Check(template, found, field.Type, mistakes);
                    }
                    else if (!field.IsOptional)
                    {
                        mistakes.Add($"{name} is no {field.Type.Name}, but {type.Name} wants one");
                    }
                }
            }
        }
    }
}
