/*
 * Shows one booster with its count, a word about it, its key and a pulsing glow. BoosterPanel
 * drives it: Show switches it on and off, UpdateCount reads the wallet, and StartGlow and StopGlow
 * share one tween. Whether the word appears depends on the profile's UISeen, which is told once
 * the button goes or the word is hidden.
 */
using MAVRO.App;
using MAVRO.Economy.Wallet;
using MAVRO.Engine.Animation;
using MAVRO.Engine.Input;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Presentation.Animation;

namespace MAVRO.Run.Boosters;

/// <summary>Offers a booster for some seconds: it slides in, glows, and tells how many there are.</summary>
public sealed class BoosterButton : Component
{
    [Authored] private Label _countLabel;

    /// <summary>In place of the number, when there is none left.</summary>
    [Authored] private SceneObject _getMoreLabel;
    [Authored] private Image _glow;
    [Authored] private Animator _animator;
    [Authored] private CurrencyType _currency;

    /// <summary>What it does: said until the player has seen it out, or tried it.</summary>
    [Authored] private SceneObject _word;

    /// <summary>Names what uses it, for who plays with keys or a gamepad.</summary>
    [Authored] private SceneObject _keySign;
    [Authored] private Label _keyName;
    [Authored] private float _glowAlphaTarget = 0.6f, _glowTime = 0.2f, _loopDelay = 1;
    private Tween? _glowTween;

    [Authored] public Speedometer Speedometer { get; private set; }
    [Authored] public Key Key { get; private set; }
    public bool IsShowing { get; private set; }

    private string WordId => $"booster{_currency}";

    public void Show(bool isShowing)
    {
        // Compared before IsShowing is set, so only a real change touches the word. A repeated
        // Show(true) doesn't bring back a word that HideWord has put away.
        if (isShowing && !IsShowing) _word.Active = !AppManagers.Profiles.Current.UISeen.HasBeenSeen(WordId);
        else if (!isShowing && IsShowing) RememberWord();
        IsShowing = isShowing;
        _animator.SetBool(AnimationConstants.Visible, isShowing);
        if (!isShowing) StopGlow();
    }

    public void UpdateCount()
    {
        var count = AppManagers.Profiles.Current.Wallet.GetCurrency(_currency);
        (_countLabel.Enabled, _getMoreLabel.Active) = (count > 0, count == 0);
        if (count <= 0) return;
        // Formatted on the stack, because the panel calls this every frame while a button shows. A
        // count of 250 sets length to 3, and only those three characters are passed on.
        Span<char> text = stackalloc char[12];
        count.TryFormat(text, out var length);
        _countLabel.SetText(text[..length]);
    }

    /// <summary>The speedometer needs its place.</summary>
    public void HideWord()
    {
        // Has to come before hiding, since RememberWord records only a word that is still active.
        // That also makes further calls harmless.
        RememberWord();
        _word.Active = false;
    }

    public void StartGlow(float delay)
    {
        // Two tweens at once would pull at the same alpha.
        _glowTween?.Kill();
        // Two pulses and a rest: with the default values 4 × 0.2 = 0.8 seconds of fading, then 1
        // second of pause.
        _glowTween = new Sequence()
            .Append(_glow.FadeTo(_glowAlphaTarget, _glowTime)).Append(_glow.FadeTo(0, _glowTime))
            .Append(_glow.FadeTo(_glowAlphaTarget, _glowTime)).Append(_glow.FadeTo(0, _glowTime))
            .Interval(_loopDelay).After(delay).Repeat().Unscaled();
    }

    public void StopGlow()
    {
        _glowTween?.Kill();
        _glow.Color = _glow.Color with { A = 0 };
    }

    protected override void OnEnabled()
    {
        Listen(Stage.Current.Part<InputEvents>().OnDeviceChanged, ShowKey);
        // Asked once right away, so that the sign is right before any device changes.
        ShowKey();
    }

    private void ShowKey()
    {
        var name = Stage.Current.Part<InputEvents>().NameOf(Key);
        _keySign.Active = name != null;
        _keyName.Text = name ?? "";
    }

    private void RememberWord()
    {
        if (_word.Active) AppManagers.Profiles.Current.UISeen.AddFTUEPopup(WordId);
    }

    /// <summary>
    /// The glow repeats without end, so it has to be stopped along with its image.
    /// </summary>
    protected override void OnDestroyed() => _glowTween?.Kill();
}
