/*
 * Carries the content of an info popup from the caller to the screen. A caller builds an
 * InfoPopupStateInfo, which wraps the data and brings the callbacks. On showing, InfoPopup takes
 * it from the navigation context, fills the title, picture, speech bubble and timer, and then
 * copies a row template for each item. Rows fill themselves in SetData and share the rule for
 * empty titles through the static Show. Texts travel as keys and are looked up by functions handed
 * to the labels.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.UI.Navigation;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.UI.Dialogs;

/// <summary>What an info popup says. Texts are keys.</summary>
public sealed class InfoPopupData
{
    public string? TitleTextKey { get; init; }
    public string? SpeechBubbleTextKey { get; init; }
    public string? TitleImageId { get; init; }

    /// <summary>The title image is a view: it comes as a photograph, as wide as the popup.</summary>
    public bool IsTitleImagePhoto { get; init; }
    /// <summary>
    /// Null is logged as an error when the popup is filled; an empty array just gives no rows.
    /// </summary>
    public InfoPopupItemData[]? Items { get; init; }

    /// <summary>The least date: no countdown.</summary>
    public DateTime EndTime { get; init; } = DateTime.MinValue;
}

public sealed class InfoPopupItemData
{
    public string? TitleKey { get; init; }
    public string? TextKey { get; init; }
    public string? Icon { get; init; }
}

public sealed class InfoPopupStateInfo(InfoPopupData popupData) : StateInfoWithCallbacks
{
    public InfoPopupData PopupData => popupData;

    public static InfoPopupStateInfo Build(string? titleKey, string? imageId, DateTime endTime, string? speechKey, InfoPopupItemData[]? items) =>
        new(new() { TitleTextKey = titleKey, TitleImageId = imageId, EndTime = endTime, SpeechBubbleTextKey = speechKey, Items = items });

    public static InfoPopupStateInfo Build(string? titleKey, string? imageId, string? speechKey, InfoPopupItemData[]? items) =>
        Build(titleKey, imageId, DateTime.MinValue, speechKey, items);

    /// <summary>
    /// Makes rows with a description only: two keys give two items whose title and icon are null,
    /// so both rows hide those parts.
    /// </summary>
    public static InfoPopupStateInfo Build(string? titleKey, string? imageId, string[] textKeys) =>
        Build(titleKey, imageId, null, [.. textKeys.Select(key => new InfoPopupItemData { TextKey = key })]);
}

/// <summary>Explains something: a title, a picture, and rows with an icon each.</summary>
public sealed class InfoPopup : Slice
{
    [Authored] private RichTextLocalized _titleText;
    [Authored] private ImageLoader _imageLoader;
    [Authored] private ImageLoader? _photoLoader;

    /// <summary>Only the one that is asked for is there.</summary>
    [Authored] private SceneObject? _imageRoot, _photoRoot;
    [Authored] private Transform _itemsRoot;
    [Authored] private InfoPopupItemWidget _itemWidgetTemplate;
    [Authored] private SceneObject? _speechBubbleRoot, _timerRoot;
    [Authored] private RichTextLocalized? _speeechBubbleText;
    [Authored] private UITimeUpdater? _timer;

    /// <summary>
    /// Kept as fields because the functions given to the labels read them when called, so a key
    /// must be set before its label is filled.
    /// </summary>
    private string? _titleKey, _speechBubbleKey;
    private Action? _onClose, _onOpen;

    public override void PrepareShow()
    {
        base.PrepareShow();
        if (NavigationContext!.TryGet<InfoPopupStateInfo>(out var info))
        {
            (_onClose, _onOpen) = (info.OnClose, info.OnOpen);
            Fill(info.PopupData);
        }
        // Runs after Fill, so the callback finds the popup already filled.
        _onOpen?.Invoke();
    }

    public override void PrepareHide() => _onClose?.Invoke();

    private void Fill(InfoPopupData data)
    {
        (_titleKey, _speechBubbleKey) = (data.TitleTextKey, data.SpeechBubbleTextKey);
        InfoPopupItemWidget.Show(_titleText, _titleKey, () => AppManagers.Localization.GetString(_titleKey));
        // A photo needs both the wish and a photo root; without the root the picture goes to the
        // ordinary loader. Where there is a root, _photoLoader must be set as well.
        var isPhoto = data.IsTitleImagePhoto && _photoRoot.IsAlive();
        _imageRoot.OrNull()?.Active = !isPhoto;
        _photoRoot.OrNull()?.Active = isPhoto;
        (isPhoto ? _photoLoader! : _imageLoader).Request(data.TitleImageId);
        if (_speechBubbleRoot.IsAlive())
        {
            _speechBubbleRoot.Active = !string.IsNullOrEmpty(_speechBubbleKey);
            if (_speechBubbleRoot.Active) _speeechBubbleText.OrNull()?.SetText(() => AppManagers.Localization.GetString(_speechBubbleKey));
        }
        if (_timer.IsAlive())
        {
            if (_timerRoot.IsAlive()) _timerRoot.Active = data.EndTime != DateTime.MinValue;
            // The timer gets a real end time only. With the least date its root is hidden and the
            // timer itself is left untouched.
            if (data.EndTime != DateTime.MinValue) _timer.Init(data.EndTime, showBackground: true, null, updateTimer: false, usesLocalTime: false);
        }
        // By now the title, picture and timer are filled, so the popup still shows them when it
        // has no rows.
        if (data.Items == null)
        {
            EngineLog.Error("No popup items defined for info popup " + data.TitleTextKey);
            return;
        }
        // One copy of the template for each item, in the order of the array.
        foreach (var item in data.Items) _itemWidgetTemplate.Copy(_itemsRoot.SceneObject).SetData(item);
    }
}

/// <summary>A row of an <see cref="InfoPopup"/>.</summary>
public sealed class InfoPopupItemWidget : Component
{
    [Authored] private RichTextLocalized _titleText, _descriptionText;
    [Authored] private SceneObject _imageRoot;
    [Authored] private ImageLoader _iconLoader;

    private string? _titleKey, _descriptionKey;

    /// <summary>
    /// Title and icon are hidden when empty, but the description label is given its text function
    /// whatever the key.
    /// </summary>
    public void SetData(InfoPopupItemData data)
    {
        (_titleKey, _descriptionKey) = (data.TitleKey, data.TextKey);
        Show(_titleText, _titleKey, () => AppManagers.Localization.GetString(_titleKey));
        _descriptionText.SetText(() => AppManagers.Localization.GetString(_descriptionKey));
        _imageRoot.Active = !string.IsNullOrEmpty(data.Icon);
        if (_imageRoot.Active) _iconLoader.Request(data.Icon);
    }

    /// <summary>A text without a key takes no room.</summary>
    internal static void Show(RichTextLocalized label, string? key, Func<string> text)
    {
        label.SceneObject.Active = !string.IsNullOrEmpty(key);
        // A hidden label gets no function, so an empty key is not looked up from here.
        if (label.SceneObject.Active) label.SetText(text);
    }
}
