using System.Globalization;
using MAVRO.App.Core;
using MAVRO.Base.Configuration;
using MAVRO.Base.Json;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Engine.Text;

namespace MAVRO.Content.Localization;

public partial class LocalizationManager
{
    /// <summary>Shown as a gap in every font: spaces that do not break, which fonts often lack. French puts the last one into numbers.</summary>
    private static readonly int[] _nonBreakingSpaceCodes = [255, 160, 0x202F];

    private const float BlankWidth = 0.2f;
    private const string MoreFonts = "fonts/rich_text_font_configuration";

    private AbstractAssetLoaderGroup? _nextLoader, _prevLoader;
    private TaskCompletionSource<bool> _assetsCompletionTask = new();

    /// <summary>The texts of a language could not be loaded. English is on its way.</summary>
    public ListenerList<Action<CultureInfo>> OnLocalizationFailed { get; } = new();

    /// <summary>The fonts of all languages are in place.</summary>
    public bool AreFontsAdded { get; private set; }
    public bool IsFullyLoaded => IsLoaded && AreFontsAdded;

    private char PluralDelimitter
    {
        get
        {
            if (field != default) return field;
            var delimiter = Settings.Fetch<LocalizationSettings>().PluralizationDelimiter;
            field = string.IsNullOrEmpty(delimiter) ? ',' : delimiter[0];
            return field;
        }
    }

    /// <summary>The language that the player chose, else that of the device, else English.</summary>
    public Task<bool> LoadDefault()
    {
        FixFontsInConfigurations(GameContent.Library.Get<FontAssetConfiguration>(MoreFonts));
        var culture = LocalizationPrefs.HasSavedLanguage ? LocalizationPrefs.Language : AppCore.Instance.Language.DeviceCultureInfo;
        if (!AppLanguage.AvailableLanguages.Contains(NameOf(culture)))
        {
            if (LocalizationPrefs.HasSavedLanguage) EngineLog.Warning("The saved language is none of ours. It is English from now on.");
            culture = English;
        }
        LocalizationPrefs.Language = culture;
        return Load(HasLettersFor(culture) ? culture : English); // the choice stays: there may be a font the next time
    }

    /// <summary>Chinese, Japanese and Korean need a font that not every device has. The name of a language is written in its own letters.</summary>
    public static bool HasLettersFor(CultureInfo culture) => Stage.Current.Part<Fonts>().CanShow(culture.NativeName);

    /// <summary>Ends when the texts are there: those of the language, or English in their place. Fails where there is not even that.</summary>
    public Task<bool> Load(CultureInfo culture)
    {
        _assetsCompletionTask = new(TaskCreationOptions.RunContinuationsAsynchronously);
        Begin(culture);
        return _assetsCompletionTask.Task;
    }

    /// <summary>Throws where the program cannot start for want of texts. Ask while waiting for <see cref="IsFullyLoaded"/>.</summary>
    public bool NotifyIfCriticalFailure()
    {
        if (_assetsCompletionTask.Task.IsFaulted) _assetsCompletionTask.Task.GetAwaiter().GetResult();
        return false;
    }

    /// <summary>Lets the fonts of a configuration supply what the usual ones lack.</summary>
    public void FixFontsInConfigurations(FontAssetConfiguration configuration)
    {
        var fonts = Stage.Current.Part<Fonts>();
        foreach (var font in configuration.RichTextFontAssets)
        {
            FixNonBreakingSpaces(font);
            if (!fonts.Fallbacks.Contains(font)) fonts.AddFallback(font);
        }
        AreFontsAdded = true;
    }

    private static CultureInfo English => CultureInfo.GetCultureInfo(LanguageTables.Master);

    private static string NameOf(CultureInfo culture) => culture.Name.ToLowerInvariant();

    private static void FixNonBreakingSpaces(Font font)
    {
        foreach (var code in _nonBreakingSpaceCodes) font.SetBlank(code, BlankWidth);
    }

    private void Begin(CultureInfo culture)
    {
        CrashReportWrapper.SetLanguage(NameOf(culture));
        Follow(culture);
        _prevLoader?.ReleaseAll(); // a load that was overtaken: nobody waits for it any more
        _prevLoader = _nextLoader;
        var loader = _nextLoader = new AbstractAssetLoaderGroup(this);
        var table = LanguageTables.Prefix + NameOf(culture);
        loader.OnRequestsSuccess += () =>
        {
            if (loader != _nextLoader) return;
            try
            {
                var texts = JsonApi.Deserialize<Dictionary<string, string>>(loader.GetAsset<TextAsset>(table)!.Text);
                Finish(culture, texts ?? throw new FormatException($"{table} is no table"));
            }
            catch (FormatException e)
            {
                _logger.Exception(e);
                FallBack(culture);
            }
        };
        loader.OnRequestsError += () =>
        {
            if (loader == _nextLoader) FallBack(culture);
        };
        loader.Register<TextAsset>(table);
        loader.Load();
    }

    private void Finish(CultureInfo culture, Dictionary<string, string> texts)
    {
        _prevLoader?.ReleaseAll();
        _prevLoader = null;
        var fonts = Stage.Current.Part<Fonts>();
        fonts.Language = NameOf(culture);
        foreach (var font in fonts.Fallbacks.Append(fonts.Default)) if (font != null) FixNonBreakingSpaces(font);
        fonts.Touch();
        Install(culture, texts);
        _assetsCompletionTask.TrySetResult(true);
    }

    private void FallBack(CultureInfo culture)
    {
        _logger.Error("Failed to load assets - Fallback to english");
        OnLocalizationFailed.Raise(culture);
        if (NameOf(culture) == LanguageTables.Master)
        {
            _logger.Error("Failed to load the fallback language - Game not bootable");
            _assetsCompletionTask.TrySetException(new InvalidOperationException("LocalizationManager::Critical Loading Failure - KeyedAssets"));
            return;
        }
        LocalizationPrefs.Language = English;
        Begin(English);
    }
}
