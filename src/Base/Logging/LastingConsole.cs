using System.Runtime.InteropServices;
using System.Text;

namespace MAVRO.Base.Logging;

/// <summary>The terminal, as long as there is one. A game that outlives the terminal it was started from speaks to nobody, instead of failing wherever it says something.</summary>
public sealed class LastingConsole(TextWriter console) : TextWriter
{
    private const int OfParent = -1;

    public override Encoding Encoding => console.Encoding;

    /// <summary>Nobody reads what is said: there is neither a terminal nor a file.</summary>
    public static bool IsUnheard => Console.OpenStandardOutput() == Stream.Null;

    public static void Use()
    {
        // A program with windows gets no terminal from Windows, not even the one it was started from.
        if (OperatingSystem.IsWindows() && IsUnheard) _ = AttachConsole(OfParent);
        Console.SetOut(new LastingConsole(Console.Out));
        Console.SetError(new LastingConsole(Console.Error));
    }

    public override void Write(char letter) => Write(letter.ToString());

    public override void Write(string? text)
    {
        try { console.Write(text); }
        catch (IOException) { } // nobody is there to be told
    }

    public override void WriteLine(string? text) => Write(text + NewLine);

    [DllImport("kernel32")]
    private static extern bool AttachConsole(int process);
}
