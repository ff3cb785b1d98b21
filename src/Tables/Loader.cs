namespace Voidrim.Tables;

/// <summary>How a table takes a bad row. The tables grew over years, and a few keep the habits of their time.</summary>
internal enum Loader
{
    /// <summary>One bad row drops the whole text; the report names key and cell.</summary>
    Current,

    /// <summary>Like <see cref="Current"/>, but the report names the key alone.</summary>
    KeyText,

    /// <summary>A bad row is left out; a text that is handed in adds to the rows there are.</summary>
    Appending,

    /// <summary>A bad row is left out; the report has a wording of its own.</summary>
    Oldest,
}
