namespace Voidrim.Generators.Messages;

/// <summary>One field: "name:type", where "[]" marks a list and "!" a record that is never none.</summary>
internal sealed class MessageField
{
    public MessageField(string word)
    {
        var colon = word.IndexOf(':');
        Name = word.Substring(0, colon);
        Type = word.Substring(colon + 1).TrimEnd('!', '[', ']');
        IsList = word.EndsWith("[]", StringComparison.Ordinal);
        IsFilled = word.EndsWith("!", StringComparison.Ordinal);
    }

    public string Name { get; }

    public string Type { get; }

    public bool IsList { get; }

    public bool IsFilled { get; }

    public bool IsRecord => Type.Contains("_");

    public bool IsString => Type is "string" or "text";

    public string CSharpType => Type switch
    {
        "int8" => "sbyte",
        "int16" => "short",
        "int32" => "int",
        "int64" => "long",
        "text" => "string",
        _ => Type,
    };

    /// <summary>The reader's method for a plain value.</summary>
    public string Reader => Type switch
    {
        "int8" => "Int8",
        "int16" => "Int16",
        "int32" => "Int32",
        "int64" => "Int64",
        "float" => "Float",
        "bool" => "Bool",
        _ => "String",
    };
}
