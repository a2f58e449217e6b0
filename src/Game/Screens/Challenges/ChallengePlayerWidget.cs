/*
 * Shows players' faces and a single tooltip that they can share. A face knows nothing of the
 * tooltip: BuildWidget gives it a callback, and a tap passes on the player and the place to show
 * it. ToggleToolTip has the matching signature and remembers whose tooltip is open.
 */
using MAVRO.Challenges.Data;
using MAVRO.Content.Assets;
using MAVRO.Content.Localization;
using MAVRO.Engine.Text;
using MAVRO.Screens.Rankings;
using MAVRO.UI.Controls;

namespace MAVRO.Screens.Challenges;

/// <summary>The face of somebody beside the line. A tap tells who it is.</summary>
public sealed class ChallengePlayerWidget : Component
{
    [Authored] private ProfileImageLoaderWidget _imageLoaderWidget;
    [Authored] private MAVROButton? _button;
    [Authored] private Transform? _tooltipRoot;
    [Authored] private ImageLoader? _decoration;

    private ChallengeMetaPlayer? _player;
    private Action<ChallengeMetaPlayer, Transform>? _onTooltip;

    public void BuildWidget(ChallengeMetaPlayer player, Action<ChallengeMetaPlayer, Transform>? tooltip)
    {
        (_player, _onTooltip) = (player, tooltip);
        _imageLoaderWidget.SetData(player);
    }

    /// <summary>With what one rides on this line, if it is anything.</summary>
    public void Decorate(string? imageId)
    {
        // Only ever switches the decoration on; an empty id leaves it as it was.
        if (string.IsNullOrEmpty(imageId) || !_decoration.IsAlive()) return;
        _decoration.SceneObject.Active = true;
        _decoration.Request(imageId);
    }

    protected override void OnCreated() => _button.OrNull()?.OnClick.Add(ToggleTooltip);
    /// <summary>
    /// The callback is null until BuildWidget has run, and BuildWidget sets the player along with
    /// it, so a tap before that does nothing. Without a root of its own, the tooltip goes to the
    /// face itself.
    /// </summary>
    private void ToggleTooltip() => _onTooltip?.Invoke(_player!, _tooltipRoot ?? Transform);
}

/// <summary>One bubble for all faces: a name and a score.</summary>
public sealed class PlayerIndicatorTooltip : Component
{
    private const string MyScore = "myScore";

    [Authored] private Label _nameText, _scoreText;

    private ChallengeMetaPlayer? _player;

    public void ToggleToolTip(ChallengeMetaPlayer player, Transform root)
    {
        // Compares uids, not objects, so a rebuilt entry for the same player still counts. Tapping
        // A opens, A again closes, and B while A is open moves the tooltip to B.
        var isOpen = _player != null && _player.uid == player.uid;
        _player = isOpen ? null : player;
        SceneObject.Active = !isOpen;
        if (isOpen) return;
        _nameText.IsLiteral = true; // written by others
        _nameText.Text = player.IsMe ? LocalizationHelper.GetGenericChallengeText(MyScore) : LocalizationHelper.GetMetaPlayerName(player);
        _scoreText.Text = player.Score.Value.ToFormattedNumber();
        Transform.Position = root.Position;
    }

    public void Hide()
    {
        // Must be forgotten along with hiding, or the next tap on the same face would count as
        // closing and show nothing.
        _player = null;
        SceneObject.Active = false;
    }
}
