namespace Voidrim.Engine;

/// <summary>Whether the graphics card or the processor draws.</summary>
public enum Graphics
{
    /// <summary>The graphics card if there is one.</summary>
    Automatic,

    /// <summary>The graphics driver, even if it only imitates a card.</summary>
    Driver,

    /// <summary>The processor, whatever drivers there are.</summary>
    Plain,
}
