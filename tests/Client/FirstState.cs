using System.Runtime.CompilerServices;
using Voidrim.Driver;

namespace Voidrim.Client.Tests;

internal static class FirstState
{
    /// <summary>
    /// The driver restores the static state that it first saw, so it must see it before any test without a driver has run.
    /// </summary>
    [ModuleInitializer]
    internal static void Remember() => RuntimeHelpers.RunClassConstructor(typeof(GameDriver).TypeHandle);
}
