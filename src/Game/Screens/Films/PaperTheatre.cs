using System.Globalization;
using MAVRO.App;
using MAVRO.Engine.Input;
using MAVRO.Engine.Sound;
using MAVRO.Engine.Text;
using MAVRO.Engine.Tweens;
using MAVRO.Engine.UI;
using MAVRO.Engine.UI.Pointers;
using MAVRO.Platform.Ads;

namespace MAVRO.Screens.Films;

/// <summary>
/// A paper theatre with one short film: two puppets, three lines, six seconds. A clip moves the puppets; the curtain, the clock and the way out are here.
/// The game is silent meanwhile, so the theatre is heard past its mixer.
/// </summary>
public sealed class PaperTheatre : Component, IFilm, IPointerClick
{
    private const float Length = 6, LineLength = 2, Ask = 3, Stay = 4, ShortStay = 1, Loudness = 0.63f;
    private const int Voices = 6;

    [Authored] private Rect _leftDrape, _rightDrape;
    [Authored] private SceneObject[] _lines = [];
    [Authored] private PaperPuppet[] _puppets = [];
    [Authored] private SceneObject _clock, _cross, _ready, _leave, _snippets;
    [Authored] private Image _clockFill;
    [Authored] private Label _seconds;
    [Authored] private AudioClip _tune, _opening, _horn;
    [Authored] private float _drapeWay = 560;

    private readonly List<AudioSource> _voices = [];
    private SceneObject? _hall;
    private float _time, _askedAt = -Ask;
    private int _line = -1, _left = -1, _nextVoice;
    private bool _isRewarded = true, _isLeaving;

    public bool IsSeen { get; private set; }
    public bool IsOpen => this.IsAlive() && (_hall == null || _hall.IsAlive());

    /// <param name="hall">Goes with the theatre.</param>
    public void Open(SceneObject hall, bool isRewarded) => (_hall, _isRewarded) = (hall, isRewarded);

    /// <summary>Any key that means yes, no or away.</summary>
    public void Press(Key key)
    {
        if (key is Key.Back or Key.Enter or Key.Space) Leave();
    }

    /// <summary>Afterwards a tap anywhere will do.</summary>
    public void OnPointerClick(PointerData pointer)
    {
        if (IsSeen) Leave();
    }

    /// <summary>Who leaves early loses the gift, and is asked once.</summary>
    [Authored]
    public void Leave()
    {
        if (_isLeaving) return;
        if (_isRewarded && !IsSeen && _time - _askedAt >= Ask)
        {
            _askedAt = _time;
            return;
        }
        _isLeaving = true;
        Sound(_opening);
        Draw(_leftDrape, 0, 0.3f, Ease.OutQuad);
        Draw(_rightDrape, 0, 0.3f, Ease.OutQuad).OnComplete(() => _hall.OrNull()?.Destroy());
    }

    /// <summary>Called by the clip of the film.</summary>
    [Authored]
    public void Sound(AudioClip clip)
    {
        if (AppManagers.Profiles.Current?.Settings is { SoundEnabled: false }) return;
        var voice = _voices[_nextVoice++ % Voices];
        (voice.Clip, voice.Volume) = (clip, Loudness * (AppManagers.Profiles.Current?.Settings.SoundVolume ?? 1));
        voice.Play();
    }

    protected override void OnCreated()
    {
        for (var i = 0; i < Voices; i++) _voices.Add(SceneObject.Add<AudioSource>());
    }

    protected override void OnStarted()
    {
        Draw(_leftDrape, -_drapeWay, 0.55f, Ease.InOutQuad);
        Draw(_rightDrape, _drapeWay, 0.55f, Ease.InOutQuad);
        Sound(_opening);
        Sound(_tune);
    }

    protected override void OnUpdate()
    {
        _time += Stage.Current.Clock.UnscaledDelta;
        if (!IsSeen) Tell();
        if (!IsSeen && _time >= Length) End();
        if (_time >= Length + (_isRewarded ? Stay : ShortStay)) Leave(); // nobody is there any more, or nobody asked for it
        var asks = !IsSeen && _time - _askedAt < Ask;
        (_leave.Active, _cross.Active, _clock.Active) = (asks, asks || IsSeen || !_isRewarded, !asks && !IsSeen && _isRewarded);
    }

    private static Tween Draw(Rect drape, float x, float seconds, Ease ease) => drape.MoveAnchoredTo(drape.AnchoredPosition with { X = x }, seconds).With(ease).Unscaled();

    private void Tell()
    {
        _clockFill.FillAmount = 1 - _time / Length;
        var (line, left) = (Math.Min((int)(_time / LineLength), _lines.Length - 1), (int)MathF.Ceiling(Length - _time));
        if (left != _left) _seconds.Text = (_left = left).ToString(CultureInfo.InvariantCulture);
        if (line == _line) return;
        _line = line;
        for (var i = 0; i < _lines.Length; i++) _lines[i].Active = i == line;
        _lines[line].Parent!.Transform.PunchScale(new(0.06f, 0.09f, 0), 0.3f, 4).Unscaled();
    }

    private void End()
    {
        IsSeen = true;
        (_ready.Active, _snippets.Active) = (_isRewarded, _isRewarded);
        foreach (var puppet in _puppets) puppet.Bow();
        if (!_isLeaving) Sound(_horn);
    }
}
