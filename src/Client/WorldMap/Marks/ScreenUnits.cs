using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>For lines that are as thick on every zoom.</summary>
internal static class ScreenUnits
{
    extension(Node node)
    {
        /// <summary>How many of the node's own units a unit of the screen takes.</summary>
        public float ScreenUnit => 1 / MathF.Max(1e-3f, new Vector2(node.World.M11, node.World.M12).Length());
    }
}
