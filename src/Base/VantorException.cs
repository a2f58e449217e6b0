using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace MAVRO.Base;

/// <summary>The game's own exception. It knows where it was made, so it can be reported without being thrown.</summary>
public class VantorException : Exception
{
    public const string CustomMessageFormat = "{0}\n Inner exception:{1}";
    private readonly string _customStackTrace;

    /// <param name="extraSkipFrames">How many callers to leave off the trace: 1 inside a helper that only reports.</param>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public VantorException(string message, int extraSkipFrames = 0) : base(message) => _customStackTrace = TakeTrace(extraSkipFrames);

    /// <inheritdoc cref="VantorException(string, int)"/>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public VantorException(string message, Exception inner, int extraSkipFrames = 0) : base(string.Format(CustomMessageFormat, message, inner.Message), inner) =>
        _customStackTrace = inner.StackTrace is { Length: > 0 } trace ? trace : TakeTrace(extraSkipFrames);

    /// <inheritdoc cref="VantorException(string, int)"/>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public VantorException(Exception inner, int extraSkipFrames = 0) : base(string.Format(CustomMessageFormat, inner.Message, inner.Message), inner) =>
        _customStackTrace = inner.StackTrace is { Length: > 0 } trace ? trace : TakeTrace(extraSkipFrames);

    /// <summary>Where it was made, or where its inner exception was thrown.</summary>
    public override string StackTrace => _customStackTrace;

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static string TakeTrace(int extraSkipFrames) => new StackTrace(2 + extraSkipFrames, fNeedFileInfo: true).ToString().TrimEnd();
}
