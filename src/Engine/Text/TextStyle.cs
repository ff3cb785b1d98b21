namespace Voidrim.Engine;

/// <summary>The type scale: five sizes (15, 18, 22, 28, 44) and no others.</summary>
/// <param name="Tracking">Extra space after each letter, in parts of the size.</param>
public sealed record TextStyle(Face Face, float Size, float LineHeight, float Tracking = 0, bool Capitals = false)
{
    /// <summary>One on a screen at most: a victory, a great number.</summary>
    public static readonly TextStyle Display = new(Face.TitleStrong, 44, 52, 0.04f, true);

    /// <summary>Window titles.</summary>
    public static readonly TextStyle Title = new(Face.Title, 28, 36, 0.05f, true);

    /// <summary>Buttons, tabs, section headers.</summary>
    public static readonly TextStyle Heading = new(Face.Title, 22, 28, 0.04f, true);

    /// <summary>The main button: dark letters on amber look thinner than they are.</summary>
    public static readonly TextStyle Action = Heading with { Face = Face.TitleStrong };

    /// <summary>Names and amounts that must be found first.</summary>
    public static readonly TextStyle Lead = new(Face.TextStrong, 22, 28);

    /// <summary>Everything that is read.</summary>
    public static readonly TextStyle Body = new(Face.Text, 18, 24);

    public static readonly TextStyle BodyStrong = new(Face.TextStrong, 18, 24);

    /// <summary>Short words in capitals: small buttons, tile names.</summary>
    public static readonly TextStyle Label = new(Face.Title, 18, 24, 0.04f, true);

    /// <summary>Captions only: times, units, notes under a picture.</summary>
    public static readonly TextStyle Caption = new(Face.Text, 15, 20);

    public static readonly TextStyle CaptionStrong = new(Face.TextStrong, 15, 20);
}
