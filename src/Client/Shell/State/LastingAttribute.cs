namespace Voidrim.Client;

/// <summary>Marks a field of <see cref="Common"/> that keeps its value when the player returns to the login.</summary>
[AttributeUsage(AttributeTargets.Field)]
internal sealed class LastingAttribute : Attribute;
