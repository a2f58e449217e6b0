/*
 * Hands each message to the one channel it was built with and filters nothing itself: the
 * channel's level decides what goes on to a sink.
 */
using System.Diagnostics.CodeAnalysis;

namespace MAVRO.Base.Logging;

/// <summary>What a component writes its diagnostics with.</summary>
public sealed class Log(ILogChannel channel)
{
    /// <summary>Swallows everything: for components that were given no log.</summary>
    public static readonly Log Null = new(new LogChannelNull());

    public ILogChannel Channel { get; } = channel;

    public void Info(string message) => Channel.Info(message);
    public void Warning(string message) => Channel.Warning(message);
    public void Error(string message) => Channel.Error(message);
    public void Exception(Exception exception) => Channel.Exception(exception);

    /// <summary>
    /// Builds the text before the channel looks at its level, so a message that is then dropped has
    /// still cost its formatting, and a format that asks for more arguments than it gets throws
    /// even on a silent channel.
    /// </summary>
    public void InfoFormat([StringSyntax("CompositeFormat")] string format, params object?[] arguments) => Channel.Info(string.Format(format, arguments));
    public void WarningFormat([StringSyntax("CompositeFormat")] string format, params object?[] arguments) => Channel.Warning(string.Format(format, arguments));
    public void ErrorFormat([StringSyntax("CompositeFormat")] string format, params object?[] arguments) => Channel.Error(string.Format(format, arguments));
}
