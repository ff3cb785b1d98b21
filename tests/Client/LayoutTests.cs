using Voidrim.Client.Shell;
using Voidrim.Engine;
using Xunit;

namespace Voidrim.Client.Tests;

public class LayoutTests
{
    [Fact]
    public void Every_layout_can_be_read_and_holds_what_its_class_binds() =>
        Assert.Empty(new Layouts(typeof(ArtPictures).Assembly).Check());
}
