namespace MAVRO.Base.Logging;

/// <summary>Writes to the terminal: information to the output, what went wrong to the error stream.</summary>
public sealed class ConsoleLogSink : ILogSink
{
    public void Info(string tag, string message) => Console.Out.WriteLine(Line("", tag, message));
    public void Warning(string tag, string message) => Console.Error.WriteLine(Line("warning ", tag, message));
    public void Error(string tag, string message) => Console.Error.WriteLine(Line("error ", tag, message));
    public void Exception(Exception exception) => Console.Error.WriteLine(Line("error ", "", exception.ToString()));

    private static string Line(string kind, string tag, string message) => tag.Length == 0 ? kind + message : $"{kind}[{tag}] {message}";
}
