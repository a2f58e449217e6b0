/*
 * Checks which messages a log channel lets through to its sink and how channels are shared by
 * name. Log formats and forwards, LogChannelEngine filters by level, and Sink collects what
 * arrives in one string, so both the selection and the order show.
 */
using MAVRO.Base.Logging;

namespace MAVRO.Game.Tests.Base;

public class LogTests
{
    /// <summary>
    /// Exceptions have no row of their own: they pass together with errors, hence "wex" for Error
    /// with Warning.
    /// </summary>
    [Theory]
    [InlineData(LogLevel.None, "")]
    [InlineData(LogLevel.Info, "i")]
    [InlineData(LogLevel.Error | LogLevel.Warning, "wex")]
    [InlineData(LogLevel.All, "iwex")]
    public void AChannelPassesTheKindsOfItsLevel(LogLevel level, string expected)
    {
        var sink = new Sink();
        var log = new Log(new LogChannelEngine("name", level, sink));
        log.InfoFormat("{0}", 'i');
        log.Warning("w");
        log.Error("e");
        log.Exception(new InvalidOperationException("x"));
        Assert.Equal(expected, sink.Lines);
        // Holds for every row, even None: a broken format is reported although the channel would
        // drop the message.
        Assert.Throws<FormatException>(() => log.InfoFormat("{"));
    }

    [Fact]
    public void EachNameHasOneChannel()
    {
        // The first registration fixes the level, so asking again with All returns the same
        // channel, still at Warning. Register hands back the stranger itself but leaves the name
        // with the first channel.
        var first = LogChannels.Engine("the same", LogLevel.Warning);
        Assert.Same(first, LogChannels.Engine("the same", LogLevel.All));
        Assert.Equal(LogLevel.Warning, first.Level);
        var stranger = new LogChannelEngine("the same", LogLevel.All);
        Assert.Same(stranger, LogChannels.Register(stranger));
        Assert.Same(first, LogChannels.Engine("the same", LogLevel.All));
    }

    private sealed class Sink : ILogSink
    {
        public string Lines = "";
        public void Info(string tag, string message) => Lines += message;
        public void Warning(string tag, string message) => Lines += message;
        public void Error(string tag, string message) => Lines += message;
        public void Exception(Exception exception) => Lines += exception.Message;
    }
}
