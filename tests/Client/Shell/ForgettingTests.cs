/*
 * Looks for traces of one player in the client's static fields after the return to the login. It
 * takes a snapshot of the fields as text at the login, enters, opens and closes the windows,
 * visits the map, returns and compares a second snapshot with the first. Fields marked with
 * LastingAttribute are left out, as they are meant to stay.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What the game still knows of a player when the next one comes to the login.</summary>
public sealed class ForgettingTests : IDisposable
{
    /// <summary>The login's own, and what leads away from the windows that are tried.</summary>
    private static readonly string[] Others =
    [
        WinName.LoginWin, WinName.NoticeWin, WinName.CGACT, WinName.WaitWin, WinName.LoadingWin, WinName.CityWin, WinName.SysWin,
        WinName.Map, WinName.Battle,
    ];

    /// <summary>
    /// The serializer skips public fields by default, so a change in one would go unnoticed.
    /// </summary>
    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    private readonly GameDriver driver = new(settings: ServerSettings.Playground);

    public void Dispose() => driver.Dispose();

    [Fact]
    public void Nothing_that_any_window_has_kept_of_a_player_waits_for_the_next()
    {
        driver.Run(1);
        var before = Known();
        driver.Enter();
        driver.OpenCity();
        foreach (var window in GameDriver.AllWindows.Except(Others))
        {
            driver.OpenWindow(window);
            Windows.Close(window);
        }

        SysWin.Instance!.goMap(null);
        driver.WaitUntil(() => IncClass.isShown(WinName.Map) && !driver.IsLoading, "the map");
        driver.Run(3);
        // Guards the test itself: if playing had changed nothing, finding nothing left over would
        // prove nothing.
        Assert.NotEqual(before, Known());

        IncClass.returnLoginWin(false);
        driver.WaitFor("Main/LoginWin");
        driver.Run(1);
        // Lists what differs, for example "0 items has become 3 items" behind the name of the
        // field.
        var left = from now in Known() where before[now.Key] != now.Value select $"{now.Key}: {before[now.Key]} has become {now.Value}";
        Assert.Empty(left);
    }

    private static Dictionary<string, string> Known() => GameDriver.State.Where(field => !field.IsDefined(typeof(LastingAttribute)))
        .ToDictionary(field => $"{field.DeclaringType!.Name}.{field.Name}", field => Describe(field.GetValue(null)));

    /// <summary>
    /// The order of the cases counts, as the first match wins. Records are written by their runtime
    /// type, since the interface alone would hide their content, and collections by their count, as
    /// their text would usually be just a type name.
    /// </summary>
    private static string Describe(object? value) => value switch
    {
        null => "nothing",
        IRecord record => JsonSerializer.Serialize(record, record.GetType(), WithFields),
        Component or Node => value.ToString()!,
        ICollection items => $"{items.Count} items",
        _ => $"{value}",
    };
}
