/*
 * Gathers address, subject and body and opens them as one mailto link. Each text is escaped as it
 * comes in, and every call but Send returns the same object for chaining; Send only joins the
 * pieces and must not escape them again.
 */
using MAVRO.Engine.Device;

namespace MAVRO.App.Core;

/// <summary>A letter for the player's own mail program: <c>new AppEmail().SetAddress(...).AddToBody("Version", version).Send()</c>.</summary>
public sealed class AppEmail
{
    /// <summary>
    /// Escaped already, so it goes straight to Add: EscapeDataString would make %250A of it.
    /// </summary>
    private const string NewLine = "%0A";

    private readonly List<string> _bodyEntries = [];
    private string _emailAddress = "", _subject = "";

    public AppEmail SetAddress(string address)
    {
        _emailAddress = Uri.EscapeDataString(address);
        return this;
    }

    public AppEmail SetSubject(string subject)
    {
        _subject = Uri.EscapeDataString(subject);
        return this;
    }

    public AppEmail AddToBody(string text) => Add(Uri.EscapeDataString(text));
    public AppEmail AddToBody(string key, string value) => AddToBody($"{key}: {value}");
    public AppEmail AddToBreakLineToBody() => Add(NewLine);

    public void Send()
    {
        // The entries a and b become a%0Ab%0A.
        var body = string.Concat(_bodyEntries.Select(entry => entry + NewLine));
        Stage.Current.Part<WebLinks>().OpenMail($"mailto:{_emailAddress}?subject={_subject}&body={body}");
    }

    private AppEmail Add(string entry)
    {
        _bodyEntries.Add(entry);
        return this;
    }
}
