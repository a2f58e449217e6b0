using System.Diagnostics;

namespace MAVRO.Playthrough;

/// <summary>A test with a real window, and a hand that works in it. Where neither a display nor that hand can be had it is skipped, and says so.</summary>
internal sealed class FactOnDisplayAttribute : FactAttribute
{
    public FactOnDisplayAttribute() => Skip = Display.HasOwn ? Hand.TellMissing() : Programs.TellMissing("Xvfb") ?? Hand.TellMissing();
}

/// <summary>The display of whoever runs the tests, or, where there is none, one that nobody sees.</summary>
internal sealed class Display : IDisposable
{
    private readonly Process? _server;

    public Display()
    {
        if (HasOwn)
        {
            Name = Environment.GetEnvironmentVariable("DISPLAY")!;
            return;
        }
        _server = Process.Start(new ProcessStartInfo("Xvfb", ["-displayfd", "1", "-screen", "0", "1000x1100x24", "-nolisten", "tcp"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        _server.ErrorDataReceived += (_, _) => { }; // or it would wait for a reader
        _server.BeginErrorReadLine();
        Name = ":" + (_server.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The display did not start. Is the package xvfb there?"));
    }

    public static bool HasOwn => Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public string Name { get; }

    public void Dispose()
    {
        if (_server == null) return;
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }
}
