namespace Voidrim.Engine;

/// <summary>
/// Binds a field of a component to a child of its node, before <see cref="Component.OnCreate"/> runs:
/// <code>[Child("AnchorCenter/confirmBt")] private Button confirmBt = null!;</code>
/// A nullable field may stay empty. Logic classes are added to the child if it has none. An array takes numbered children:
/// <c>"typeBt{1..4}"</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ChildAttribute(string path) : Attribute
{
    public string Path => path;
}
