using System.Globalization;
using MAVRO.App;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Run.Milestones;
using MAVRO.Screens.Rankings;
using MAVRO.UI.Schemas;

namespace MAVRO.Run.Revive;

/// <summary>Tells after a crash what the player could still reach.</summary>
public abstract class BaseReviveHintDisplay : Component
{
    /// <summary>The way that is left stands out of its text.</summary>
    private const string ColoredNumber = "<color=#D8395A>{0}</color>";

    /// <summary>What is missing is this part of the goal, or less: then it was close.</summary>
    private const int CloseShare = 4;

    [Authored] private SceneObject _visuals;
    [Authored] private RichTextLocalized? _headerText;
    [Authored] private RichTextLocalized _descriptionText;

    protected MilestoneProvider? Provider { get; private set; }

    /// <summary>For the form of the words: beyond a million all are alike.</summary>
    protected int Missing => (int)Math.Min(Provider!.GetDifference(), 1_000_000);

    /// <inheritdoc cref="ColoredNumber"/>
    protected string Number => string.Format(CultureInfo.InvariantCulture, ColoredNumber, Provider!.GetDifference().ToFormattedNumber());

    public void SetActive(bool active) => _visuals.Active = active;

    public void SetData(MilestoneProvider? provider)
    {
        Provider = provider;
        UpdateVisuals();
    }

    protected virtual void UpdateVisuals()
    {
        ShowHeadline();
        if (Provider == null) SetActive(false);
        else _descriptionText.SetText(GetDescriptionText);
    }

    protected virtual string GetHeaderText() => Provider!.GetLocalizedReviveHintHeadline();
    protected virtual string GetDescriptionText() => Provider!.GetLocalizedReviveHintDescription(ColoredNumber);

    /// <summary>Far from the goal stands what the screen says after any crash.</summary>
    private void ShowHeadline()
    {
        if (!_headerText.IsAlive()) return;
        if (Provider != null && Provider.GetDifference() <= Provider.Data.Target / CloseShare)
        {
            _headerText.SetText(GetHeaderText);
            return;
        }
        _headerText.Clean();
        _headerText.UpdateText();
    }
}

/// <summary>The next rival, friend or goal.</summary>
public class MilestoneReviveHintDisplay : BaseReviveHintDisplay
{
    [Authored] private ImageLoader? _iconLoader;
    [Authored] private MilestoneColorReceiver? _colorReceiver;

    /// <summary>The player's own, and that of whom they could pass.</summary>
    [Authored] private ProfileImageLoaderWidget? _ownFace, _face;

    protected override void UpdateVisuals()
    {
        base.UpdateVisuals();
        if (Provider == null) return;
        var rival = Provider.IsReached ? null : Provider.GetPlayer();
        _ownFace.OrNull()?.SetData(AppManagers.Leaderboards.GetMe());
        _face.OrNull()?.SceneObject.Active = rival != null;
        if (rival != null) _face.OrNull()?.SetData(rival);
        _colorReceiver.OrNull()?.SceneObject.Active = rival == null;
        if (rival == null && Provider.GetImageID() is { Length: > 0 } picture) _iconLoader.OrNull()?.Request(picture);
        _colorReceiver.OrNull()?.ApplySchema(Provider.Data.DisplayData.SchemaId);
    }

    protected override string GetHeaderText() => Provider!.IsReached ? Provider.GetLocalizedMilestoneReachedHeadline() : base.GetHeaderText();

    /// <summary>Other players' names may hold anything: they count as plain letters.</summary>
    protected override string GetDescriptionText()
    {
        if (Provider!.IsReached) return Provider.GetLocalizedMilestoneReachedDescription();
        if (Provider.GetPlayer() is not { } player) return base.GetDescriptionText();
        var name = Markup.Escape(LocalizationHelper.GetMetaPlayerName(player));
        return AppManagers.Localization.FormatPlural(LocalizationHelper.GetReviveCommunicationKey("description"), Missing, Number, name);
    }
}

/// <summary>More time could bring this much.</summary>
public sealed class TLRTimeReviveHintDisplay : MilestoneReviveHintDisplay
{
    protected override string GetDescriptionText() => AppManagers.Localization.FormatPlural("ui.tlr.revive", Missing, Number);
}
