using Xunit;

namespace Voidrim.Engine.Tests;

public class DesktopTests
{
    [Theory]
    [InlineData("https://example.org/news?id=1", "https://example.org/news?id=1")]
    [InlineData("HTTP://example.org", "http://example.org/")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/usr/bin/true", null)]
    [InlineData("--help", null)]
    [InlineData("javascript:alert(1)", null)]
    public void Only_web_pages_are_opened(string address, string? opened)
    {
        var desktop = new Probe();
        Assert.Equal((opened is not null, opened), (desktop.Open(address), desktop.Shown));
    }

    private sealed class Probe : Desktop
    {
        public string? Shown { get; private set; }

        protected override bool Show(Uri page)
        {
            Shown = page.AbsoluteUri;
            return true;
        }
    }
}
