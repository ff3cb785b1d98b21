namespace Voidrim.Tables;

/// <summary>A player's lists of other players.</summary>
public enum ContactList : sbyte
{
    Friends = 0,
    Black = 1,
    Recent = 2,
}
