using System.Buffers.Binary;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Voidrim.Driver;

/// <summary>A screen in memory, with a window manager, on which programs run in real windows and are used by mouse and keys.</summary>
public sealed class VirtualScreen : IDisposable
{
    /// <summary>Hands are slower than programs, and window managers count on that.</summary>
    private const int PressMilliseconds = 50;

    /// <summary>
    /// Windows without a frame, so that their place on the screen is that of their content, and the usual key to close them.
    /// </summary>
    private const string Manners = """
        <openbox_config xmlns="http://openbox.org/3.4/rc">
          <keyboard><keybind key="A-F4"><action name="Close"/></keybind></keyboard>
          <applications><application type="normal"><decor>no</decor></application></applications>
        </openbox_config>
        """;

    /// <summary>Keys are numbered up to this; the last ones are on no keyboard.</summary>
    private const int LastKey = 255;

    private readonly List<char> lentKeys = [];
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("screen");
    private readonly StringBuilder complaints = new();
    private readonly Process server;
    private readonly Process manager;

    public VirtualScreen(int width, int height)
    {
        // The server chooses a free number and keeps its pixels in a file.
        server = Start("Xvfb", ["-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-fbdir", folder.FullName, "-nolisten", "tcp"]);
        Listen(server);
        Name = $":{Await(server, "Xvfb")}";
        var manners = Path.Combine(folder.FullName, "openbox.xml");
        File.WriteAllText(manners, Manners);

        // A window that opens before the manager runs never gets the keys.
        manager = Start("openbox", ["--sm-disable", "--config-file", manners, "--startup", "echo ready"]);
        Listen(manager);
        Await(manager, "openbox");
    }

    /// <summary>What programs need in DISPLAY.</summary>
    public string Name { get; } = "";

    /// <summary>The text that was copied last.</summary>
    public string Clipboard => Run("xclip", "-out", "-selection", "clipboard");

    /// <summary>Starts a program on this screen.</summary>
    public Process Start(string program, IEnumerable<string> arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["DISPLAY"] = Name;
        start.Environment.Remove("WAYLAND_DISPLAY");
        start.Environment["LC_ALL"] = "C.UTF-8";
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";

        // Nothing that the game asks on this machine may go through a proxy.
        start.Environment["http_proxy"] = "http://127.0.0.1:9";

        // The player's own game must not notice.
        start.Environment["XDG_DATA_HOME"] = start.Environment["XDG_CACHE_HOME"] = folder.FullName;
        return Process.Start(start)!;
    }

    public void Click(int x, int y) =>
        Run("xdotool", "mousemove", $"{x}", $"{y}", "mousedown", "1", "sleep", $"{PressMilliseconds / 1000f}", "mouseup", "1");

    /// <param name="keys">Such as "F11" or "ctrl+a".</param>
    public void Press(string keys) => Run("xdotool", "key", "--delay", $"{PressMilliseconds}", keys);

    public void Type(string text)
    {
        // Letters that are on no key get one of their own, for good: lent for a moment, it is gone when a slow program looks.
        foreach (var letter in text.Where(letter => letter > '~' && !lentKeys.Contains(letter)).Distinct().ToArray())
        {
            lentKeys.Add(letter);
            Run("xmodmap", "-e", $"keycode {LastKey - lentKeys.Count} = U{(int)letter:X4}");
        }

        Run("xdotool", "type", "--delay", $"{PressMilliseconds}", text);
    }

    /// <summary>Places the window with the keys by its inner area.</summary>
    public void Resize(int width, int height) => Run("xdotool", "getactivewindow", "windowsize", $"{width}", $"{height}");

    public void Move(int left, int top) => Run("xdotool", "getactivewindow", "windowmove", $"{left}", $"{top}");

    /// <summary>Position and size of the window with the keys.</summary>
    public SKRectI Window()
    {
        var values = Run("xdotool", "getactivewindow", "getwindowgeometry", "--shell").Split('\n')
            .Select(line => line.Split('=')).Where(parts => parts.Length == 2)
            .ToDictionary(parts => parts[0], parts => int.Parse(parts[1]));
        return SKRectI.Create(values["X"], values["Y"], values["WIDTH"], values["HEIGHT"]);
    }

    /// <summary>What the screen shows.</summary>
    public SKBitmap Picture()
    {
        // An X window dump: a header of big-endian numbers, a table of colours, the pixels.
        var dump = File.ReadAllBytes(Path.Combine(folder.FullName, "Xvfb_screen0"));
        int Number(int index) => BinaryPrimitives.ReadInt32BigEndian(dump.AsSpan(index * 4));
        var (width, height, row, pixels) = (Number(4), Number(5), Number(12), Number(0) + (Number(19) * 12));
        var picture = new SKBitmap(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        for (var y = 0; y < height; y++)
        {
            Marshal.Copy(dump, pixels + (y * row), picture.GetPixels() + (y * picture.RowBytes), width * 4);
        }

        return picture;
    }

    public void Dispose()
    {
        foreach (var process in new[] { manager, server })
        {
            process.Kill();
            process.WaitForExit();
            process.Dispose();
        }

        folder.Delete(recursive: true);
    }

    /// <summary>The first line that a program says when it is ready.</summary>
    private string Await(Process process, string name) =>
        process.StandardOutput.ReadLine() ?? throw new DriverException($"{name} does not start. {complaints}");

    /// <summary>A program that nobody listens to stops when it has said too much.</summary>
    private void Listen(Process process)
    {
        process.ErrorDataReceived += (_, line) =>
        {
            lock (complaints)
            {
                complaints.AppendLine(line.Data);
            }
        };
        process.BeginErrorReadLine();
    }

    private string Run(string program, params string[] arguments)
    {
        using var process = Start(program, arguments);
        var output = process.StandardOutput.ReadToEnd();
        var error = process.StandardError.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? output : throw new DriverException($"{program} {string.Join(' ', arguments)}: {error}");
    }
}
