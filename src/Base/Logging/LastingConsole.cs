using System.Text;

namespace MAVRO.Base.Logging;

/// <summary>The terminal, as long as there is one. A game that outlives the terminal it was started from speaks to nobody, instead of failing wherever it says something.</summary>
public sealed class LastingConsole(TextWriter console) : TextWriter
{
    public override Encoding Encoding => console.Encoding;

    public static void Use()
    {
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
}
