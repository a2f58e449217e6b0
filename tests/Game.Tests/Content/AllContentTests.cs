/*
 * Empties the shared library so that it is built anew, then expects no complaints; a failure
 * prints them line by line.
 */
using MAVRO.Content;

namespace MAVRO.Game.Tests.Content;

public sealed class AllContentTests : IDisposable
{
    private readonly Stage _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Everything_that_authors_wrote_can_be_loaded()
    {
        GameContent.Library = null!;
        Assert.Equal("", string.Join('\n', GameContent.Library.Check()));
    }
}
