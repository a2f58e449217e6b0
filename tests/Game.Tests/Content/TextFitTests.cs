/*
 * Shows each screen of the library in the languages of the app and measures its labels after
 * layout. The constructor sets up what a screen needs first: a canvas size, the fonts and a copy
 * of the UI root. Each test then shows one screen, changes language and texts under it, runs a few
 * frames and gathers the labels that are too large, so one run reports them together.
 */
using System.Globalization;
using MAVRO.App;
using MAVRO.App.Core;
using MAVRO.Content;
using MAVRO.Content.Localization;
using MAVRO.DevTools.Preview;
using MAVRO.Engine.Drawing;
using MAVRO.Engine.Text;
using MAVRO.UI.Slices;

namespace MAVRO.Game.Tests.Content;

/// <summary>Every screen in every language: no text is larger than its place.</summary>
public sealed class TextFitTests : IDisposable
{
    /// <summary>In units of a canvas: nobody sees less.</summary>
    private const float Tolerance = 3;

    private readonly Stage _stage = new();

    public TextFitTests()
    {
        _stage.Part<Screen>().Resize(540, 960);
        GameContent.AddFonts(_stage);
        GameContent.Library.Get<SceneObject>("ui/root").Copy();
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// Sorted by ordinal, so the cases come in the same order on machines with different cultures.
    /// </summary>
    public static TheoryData<string> Screens => [.. GameContent.Library.Ids.Where(id => id.StartsWith("slices/", StringComparison.Ordinal)).Order(StringComparer.Ordinal)];

    [Theory, MemberData(nameof(Screens)), Trait("Length", "Long")]
    public void TextsFitTheirLabels(string id)
    {
        // Some ids below slices/ hold no Slice at their root; those pass without being shown.
        if (GameContent.Library.Get<SceneObject>(id).Get<Slice>() is not { } template) return;
        var tables = new LanguageTables(GameContent.Library);
        // English is installed before the screen is built, so that it finds texts from the start.
        AppManagers.Localization.Install(CultureInfo.GetCultureInfo("en"), tables.Read("en")!);
        var screen = ScreenPreview.Show(template);
        var mistakes = new List<string>();
        foreach (var language in AppLanguage.AvailableLanguages)
        {
            // The fonts have to know the language as well as the texts, since widths are measured
            // with them.
            _stage.Part<Fonts>().Language = language;
            AppManagers.Localization.Install(CultureInfo.GetCultureInfo(language), tables.Read(language)!);
            // New texts need some frames to reach the labels and to be laid out before they are
            // measured.
            for (var i = 0; i < 3; i++) _stage.RunFrame(1 / 60f);
            foreach (var label in screen.GetAllBelow<Label>())
                if (label.Text.Length > 0 && !Fits(label, out var size)) mistakes.Add($"{language} {label.SceneObject.Name}: '{label.Text}' takes {size}, and has {label.Rect.Width:0} x {label.Rect.Height:0}");
        }
        Assert.True(mistakes.Count == 0, string.Join('\n', mistakes));
    }

    /// <summary>
    /// A label that wraps may grow only in height, another only in width, so just that side counts.
    /// With a place 100 wide, 103 still fits and 104 doesn't. The size is handed out for the
    /// report.
    /// </summary>
    private static bool Fits(Label label, out string size)
    {
        var grows = label.AutoSize;
        label.FitNow();
        // Otherwise measuring could choose a size of its own. The old setting comes back
        // afterwards, so the next language is fitted anew.
        label.AutoSize = false; // the size that was found stays
        var (width, height) = (label.GetPreferredSize(0), label.GetPreferredSize(1));
        label.AutoSize = grows;
        size = $"{width:0} x {height:0}";
        return label.Wrap ? height <= label.Rect.Height + Tolerance : width <= label.Rect.Width + Tolerance;
    }
}
