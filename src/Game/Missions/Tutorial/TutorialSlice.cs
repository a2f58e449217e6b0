/*
 * Shows praise, the lesson about the double tap and the arrow to press, each started by an event
 * that is listened to while the slice is shown. The lesson runs from ShowDoubleTap to
 * HideDoubleTap, and the tutorial system is told about both ends. It ends with its clip, with a
 * board that is switched on, or with the slice itself. Arrows are remembered from the start but
 * shown only after a crash. Praise and lesson share one text, so the later replaces the earlier.
 */
using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Backend.GameData;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Text;
using MAVRO.Events;
using MAVRO.Runner.Powers;
using MAVRO.UI.Slices;
using MAVRO.UI.Widgets;

namespace MAVRO.Missions.Tutorial;

/// <summary>What the tutorial says, over the display of the run.</summary>
public sealed class TutorialSlice : Slice
{
    private const string PraiseFirstKey = "ui.tutorial.praiseFirst", DoubleTapForHoverboardKey = "ui.tutorial.doubleTapForHoverboard", PraiseLastKey = "ui.tutorial.praiseLast";

    [Authored] private FadingText _text;

    /// <summary>How many seconds a text stays and fades.</summary>
    [Authored] private float _displayTime = 2, _fadeTime = 1;

    /// <summary>Two taps. The player rides for free as long as it is seen.</summary>
    [Authored] private ClipPlayer _hoverboardAnimation;

    /// <summary>Names a key. It comes once somebody crashed: they may not know that there are any.</summary>
    [Authored] private Label _key;

    /// <summary>How many seconds it stays.</summary>
    [Authored] private float _keyTime = 2.5f;
    private Routine? _delayedHide, _delayedKeyHide;
    private bool _forceHoverboardInteraction, _hasCrashed;

    /// <summary>
    /// Looked up at each use and null where no tutorial is led, so callers have to check.
    /// </summary>
    private static TutorialSystem? System => SystemProvider.Instance.GetSystem<TutorialSystem>();

    public override void PrepareShow()
    {
        base.PrepareShow();
        _forceHoverboardInteraction = GameDataManager.Instance.General is { ForceTutorialHoverboardInteraction: true };
        ListenWhileShown(EventProvider.Powerup_StateChanged, OnPowerupStateChanged);
        ListenWhileShown(EventProvider.Tutorial_ShowDoubleTabForHoverboard, ShowDoubleTap);
        ListenWhileShown(EventProvider.Tutorial_ShowPraiseFirst, PraiseFirst);
        ListenWhileShown(EventProvider.Tutorial_ShowPraiseLast, PraiseLast);
        ListenWhileShown(AppManagers.Localization.OnLocalizationLoaded, SayDoubleTap);
        ListenWhileShown(EventProvider.Tutorial_ArrowUp, () => Ask("↑"));
        ListenWhileShown(EventProvider.Tutorial_ArrowDown, () => Ask("↓"));
        ListenWhileShown(EventProvider.Tutorial_ArrowLeft, () => Ask("←"));
        ListenWhileShown(EventProvider.Tutorial_ArrowRight, () => Ask("→"));
        ListenWhileShown(EventProvider.State_PlayerMovedStart, NameKeys);
        (_hasCrashed, _key.SceneObject.Parent!.Active) = (false, false);
        _hoverboardAnimation.SceneObject.Active = false;
    }

    public override void PrepareHide()
    {
        base.PrepareHide();
        HideDoubleTap(); // or boards would stay free
    }

    private void PraiseFirst() => Praise(PraiseFirstKey);
    private void PraiseLast() => Praise(PraiseLastKey);
    private void Praise(string key) => _text.ShowText(AppManagers.Localization.GetString(key), _displayTime, _fadeTime, null);

    private void Ask(string key)
    {
        _key.Text = key;
        // Before the first crash the key is only remembered, and NameKeys shows it then.
        if (_hasCrashed) ShowKey();
    }

    private void NameKeys()
    {
        _hasCrashed = true;
        if (_key.Text.Length > 0) ShowKey();
    }

    private void ShowKey()
    {
        // Without this the earlier routine would hide the new key too soon: with 2.5 seconds, a
        // key shown at 0 and another at 2 would both be gone at 2.5 instead of 4.5.
        _delayedKeyHide?.Stop();
        _key.SceneObject.Parent!.Active = true;
        _delayedKeyHide = Run(HideKey());
    }

    private IEnumerator<Wait> HideKey()
    {
        yield return Wait.RealSeconds(_keyTime);
        _key.SceneObject.Parent!.Active = false;
    }

    private void ShowDoubleTap()
    {
        if (System is { } system) system.IsShowingHoverboardTutorialUI = true;
        _hoverboardAnimation.SceneObject.Active = true;
        _delayedHide?.Stop();
        _delayedHide = Run(HideAfterClip());
        // Has to follow the activation above, because SayDoubleTap stays silent while the
        // animation is inactive.
        SayDoubleTap();
    }

    /// <summary>In other words as soon as the player takes a gamepad.</summary>
    private void SayDoubleTap()
    {
        // Also called whenever a localization is loaded, so the check keeps the words away when no
        // lesson is on.
        if (_hoverboardAnimation.SceneObject.Active) _text.ShowText(AppManagers.Localization.GetString(DoubleTapForHoverboardKey));
    }

    private IEnumerator<Wait> HideAfterClip()
    {
        // Counted in real time, so that a slowed game doesn't stretch the wait beyond the clip.
        yield return Wait.RealSeconds(_hoverboardAnimation.Clip!.Length);
        HideDoubleTap();
    }

    private void HideDoubleTap()
    {
        // HideAfterClip comes here as its last step, so stopping the routine cuts nothing off.
        _delayedHide?.Stop();
        _delayedHide = null;
        _hoverboardAnimation.SceneObject.Active = false;
        if (System is { } system) system.IsShowingHoverboardTutorialUI = false;
        _text.ShowText("");
    }

    private void OnPowerupStateChanged(PowerupStateData power)
    {
        // Only a default board being switched on ends the lesson early; other powers and its
        // running out don't.
        if (power is not { Type: PowerType.DefaultBoard, Enabled: true }) return;
        HideDoubleTap();
        if (_forceHoverboardInteraction) _text.HideText();
    }
}
