/*
 * Walks the types that go into players' saves by their JSON metadata and compares the result with
 * the list in Saves/members.txt. The walk starts from the [Saved] classes, Account and SavedWorld
 * and follows property types recursively. A line missing on either side fails the test, and the
 * message names the lines to strike or add.
 */
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Voidrim.LocalServer;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Saves/members.txt lists what players' saves hold. What is renamed or retyped in the code is lost to them.</summary>
public sealed class SavedFormTests
{
    private static readonly JsonSerializerOptions Json = new(States.Json) { TypeInfoResolver = new DefaultJsonTypeInfoResolver() };

    [Fact]
    public void All_that_was_ever_saved_is_still_read()
    {
        var file = Path.Combine(AppContext.BaseDirectory, "Server", "Saves", "members.txt");
        var listed = File.ReadAllLines(file);
        Dictionary<Type, string> names = SavedStates.Classes.ToDictionary(state => state.Value, state => state.Key);
        HashSet<string> members = [];
        HashSet<Type> seen = [];
        names.Keys.Append(typeof(Account)).Append(typeof(SavedWorld)).ToList().ForEach(Look);

        Assert.True(!listed.Except(members).Any(), "Players' saves hold these, and nothing reads them any more. Keep them, or convert them "
            + "as src/LocalServer/README.md says of states, and strike them from Saves/members.txt. Only the name of a class without [Saved] "
            + $"may change: then rename it there, too.\n{string.Join('\n', listed.Except(members))}");
        Assert.True(!members.Except(listed).Any(),
            $"Add these to Saves/members.txt, so that they stay:\n{string.Join('\n', members.Except(listed).Order(StringComparer.Ordinal))}");

        void Look(Type type)
        {
            // Lists and arrays get no line of their own, so what they hold is visited before the
            // filter below: a List<T> leads to T.
            type.GenericTypeArguments.Append(type.GetElementType()).OfType<Type>().ToList().ForEach(Look);
            // seen.Add stands last, so a class that refers back to itself ends the recursion here.
            if (type.IsGenericType || type.IsArray || type.IsEnum || type.Assembly != typeof(World).Assembly || !seen.Add(type))
            {
                return;
            }

            members.Add(NameOf(type));
            foreach (var member in Json.GetTypeInfo(type).Properties.Where(member => member.Get is not null))
            {
                members.Add($"{NameOf(type)}.{member.Name} {NameOf(member.PropertyType)}");
                Look(member.PropertyType);
            }
        }

        // A [Saved] class goes by its key, so renaming the class leaves the list valid.
        string NameOf(Type type) => names.GetValueOrDefault(type)
            ?? (type.IsGenericType ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(NameOf))}>" : type.Name);
    }
}
