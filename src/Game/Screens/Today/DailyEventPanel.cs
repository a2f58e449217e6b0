using MAVRO.App;
using MAVRO.Content.Localization;
using MAVRO.Economy.Items;
using MAVRO.Engine.Drawing;
using MAVRO.Screens.Collection;
using MAVRO.UI.Root;
using MAVRO.UI.Widgets;

namespace MAVRO.Screens.Today;

/// <summary>What an event shows of itself on its day. One that has more to show than a picture and a line derives from it.</summary>
public class DailyEventPanel : Component
{
    [Authored] private UITimeIndicator? _timeIndicator;
    [Authored] private DailyEventNameWidget? _eventName;
    [Authored] private RichTextLocalized? _topText, _bottomText;

    public string EventId { get; private set; } = "";
    public UITimeIndicator? TimeIndicator => _timeIndicator;

    protected static LocalizationManager Texts => AppManagers.Localization;

    public virtual void SetData(string eventId)
    {
        EventId = eventId;
        _eventName.OrNull()?.SetEventText(eventId);
        if (AppManagers.LiveEvents.IsHoldingBack(eventId)) _bottomText.OrNull()?.SetText(() => Texts.GetString(LocalizationHelper.GetEventDescriptionAtFirstKey(eventId)));
    }

    /// <summary>Before <see cref="SetData"/>, for those who show somebody alive.</summary>
    /// <param name="modelsRoot">What models stand on before that camera.</param>
    public virtual void SetRenderElements(Camera renderCamera, SceneObject modelsRoot) { }

    /// <summary>Lets go what was still loading.</summary>
    public virtual void Cleanup() { }

    /// <summary>A popup makes way. A page stays, and Back leads to it.</summary>
    protected void OpenAlbum(string view, IItemSkinIdentifier item)
    {
        if (UIManager.Instance?.NavigationManager is not { } navigation) return;
        if (SceneObject.GetAbove<DailyEventPopUpSlice>() != null) navigation.QueueGoBackNavigation();
        navigation.QueueNavigation(view, new ItemPanelStateInfo { AutoSelectItem = item });
    }

    protected void SetDescriptionBoxTexts()
    {
        _topText.OrNull()?.SetText(GetHeadlineText);
        _bottomText.OrNull()?.SetText(GetDescriptionText);
    }

    protected virtual string GetHeadlineText() => Texts.GetString(LocalizationHelper.GetEventHeadlineKey(EventId));
    protected virtual string GetDescriptionText() => Texts.GetString(LocalizationHelper.GetEventDescriptionKey(EventId));
}
