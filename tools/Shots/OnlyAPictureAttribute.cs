namespace Voidrim.Shots;

/// <summary>
/// Nobody can play on from this scene: it pretends something that the server doesn't know, or needs the world's dice to fall just so.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class OnlyAPictureAttribute : Attribute;
