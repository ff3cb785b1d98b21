namespace Voidrim.Protocol;

/// <summary>One received frame: the id of its message and the body, ready to be read.</summary>
public readonly record struct Frame(ushort Id, byte[] Body);
