/*
 * Generates the C# source of one message class by appending text to a StringBuilder. The public
 * Write sets the order: documentation, class head, Id, properties, then a static Read and an
 * IRecord.Write. Both generated methods go through the fields in the same order, since the data
 * carries no field names from here. The private Read and Write decide the layout of a field
 * together, so a change to one needs its counterpart in the other.
 */
using System.Text;

namespace Voidrim.Generators.Messages;

/// <summary>Writes the class of one message: its properties, and the code that puts them on the wire and takes them off.</summary>
internal static class ClassWriter
{
    public static void Write(StringBuilder code, MessageLine message)
    {
        var name = message.Name;
        // A field named "result" is enough to make the class an IResult.
        var result = message.Fields.Any(field => field.Name == "result") ? ", IResult" : "";
        Document(code, message.Comment);
        // A message without an Id becomes a plain record. Both kinds get the explicit
        // IRecord.Write below, so IMessage has to include IRecord.
        code.Append($"public sealed class {name} : {(message.Id is null ? "IRecord" : "IMessage")}{result}\n{{\n");
        if (message.Id is not null)
        {
            code.Append($"    public const ushort Id = {message.Id};\n    static ushort IMessage.Id => Id;\n");
        }

        foreach (var field in message.Fields)
        {
            Declare(code, message, field);
        }

        code.Append($"    internal static {name} Read(ref BodyReader reader)\n    {{\n")
            .Append($"        reader.Enter();\n        var made = new {name}();\n");
        foreach (var field in message.Fields)
        {
            Read(code, field);
        }

        code.Append("        reader.Leave();\n        return made;\n    }\n");
        code.Append("    void IRecord.Write(ref BodyWriter writer)\n    {\n");
        foreach (var field in message.Fields)
        {
            Write(code, message, field);
        }

        code.Append("    }\n}\n");
    }

    private static void Declare(StringBuilder code, MessageLine message, MessageField field)
    {
        var (name, type) = (field.Name, field.CSharpType);
        // The order of cases matters: a list is declared as a list whatever its items are, and a
        // filled field comes before the plain record that may be null.
        if (field.IsList)
        {
            code.Append($"    public List<{type}> {name} = [];\n");
        }
        else if (field.IsFilled)
        {
            // The getter makes the object on first use, so callers needn't check for null, though
            // the stored field may hold it.
            code.Append($"    private {type}? _{name};\n")
                .Append($"    public {type} {name} {{ get => _{name} ??= new(); set => _{name} = value; }}\n");
        }
        else if (field.IsString)
        {
            // A null string stays null in its field, and the getter alone turns it into something
            // to show.
            var get = field.Type == "text" ? $"Names.Show(_{name}, {IsPlainName(message)})" : $"_{name} ?? \"\"";
            code.Append($"    private string? _{name};\n    public string {name} {{ get => {get}; set => _{name} = value; }}\n");
        }
        else
        {
            code.Append($"    public {type}{(field.IsRecord ? "?" : "")} {name} {{ get; set; }}\n");
        }
    }

    /// <summary>Values go past the getters, straight into what is stored.</summary>
    private static void Read(StringBuilder code, MessageField field)
    {
        var value = field.IsRecord ? $"{field.Type}.Read(ref reader)" : $"reader.{field.Reader}()";
        if (field.IsList)
        {
            // Each item follows a flag that says whether it is there. If not, a record becomes
            // null, a string empty and a number zero, cast to the item's type so that both
            // branches agree.
            var none = field.IsRecord ? "null!" : field.IsString ? "\"\"" : "(" + field.CSharpType + ")0";
            code.Append($"        foreach (ref var item in reader.Fill(made.{field.Name}))")
                .Append($" {{ item = reader.Bool() ? {value} : {none}; }}\n");
        }
        else
        {
            // A single record has a flag before it as well; a single string gets none here and is
            // left to its reader method.
            var target = field.IsFilled || field.IsString ? "_" + field.Name : field.Name;
            code.Append($"        made.{target} = {(field.IsRecord ? "reader.Bool() ? " + value + " : null" : value)};\n");
        }
    }

    private static void Write(StringBuilder code, MessageLine message, MessageField field)
    {
        if (field.IsList)
        {
            // Mirrors the flags that Read expects: a null string is just false, a number has true
            // before it. No flag is generated for a record, so Add must write that itself.
            var item = field.IsRecord ? "writer.Add(item)"
                : field.IsString ? "writer.Add(item is not null); if (item is not null) writer.Add(item)"
                : "writer.Add(true); writer.Add(item)";
            code.Append($"        writer.AddCount({field.Name}.Count);\n")
                .Append($"        foreach (var item in CollectionsMarshal.AsSpan({field.Name})) {{ {item}; }}\n");
        }
        else if (field.Type == "text")
        {
            // Takes the stored name, not the getter's, so that what Names.Show makes of it for
            // display is not sent.
            code.Append($"        writer.AddName(_{field.Name}, {IsPlainName(message)});\n");
        }
        else
        {
            // Strings go out as stored, null included. A filled field goes through its getter, so
            // one that was never set is written as a new object.
            code.Append($"        writer.Add({(field.IsString ? "_" : "")}{field.Name});\n");
        }
    }

    /// <summary>
    /// Returns source text, not a value: either the property is_no_key, which the generated code
    /// looks up when it runs, or the literal false.
    /// </summary>
    private static string IsPlainName(MessageLine message) =>
        message.Fields.Any(field => field.Name == "is_no_key") ? "is_no_key" : "false";

    /// <summary>The schema's comment as documentation; `names` become code.</summary>
    private static void Document(StringBuilder code, string comment)
    {
        if (comment.Length == 0)
        {
            return;
        }

        // The ampersand is replaced first, or those of the later replacements would be escaped
        // again. Each line break starts a new documentation line.
        var parts = comment.Replace("&", "&amp;").Replace("<", "&lt;").Replace("\n", "\n/// ").Split('`');
        code.Append("/// <summary>");
        for (var i = 0; i < parts.Length; i++)
        {
            // Parts with odd numbers stood between backticks. "Sets `id` now" splits into three:
            // part 1, "id", opens the code element and part 2 closes it.
            code.Append(i == 0 ? "" : i % 2 == 1 ? "<c>" : "</c>").Append(parts[i]);
        }

        code.Append("</summary>\n");
    }
}
