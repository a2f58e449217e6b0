/*
 * Sways the logo on a sine around the place it had at creation, and runs a shine over it. In each
 * update either Shine drives the progress from -1 to 1, or WaitForShine counts the delay until the
 * next one; _shining decides which.
 */
using MAVRO.Engine.UI;
using MAVRO.UI.Effects;

namespace MAVRO.Screens.Loading;

/// <summary>Lets the logo float, and now and then a shine run over it.</summary>
public sealed class NativeSplashLogo : Component
{
    [Authored] private UIShineMaterialModifier _shineModifier;
    [Authored] private Rect _mainContainer;
    [Authored] private Vector3 _magnitude;
    [Authored] private float _speed = 1, _shineDelay = 2, _shineProb = 0.5f, _shineSpeed = 1;

    private Vector3 _localPos;
    private float _elapsedDelay, _shineProgress = -1;
    private bool _shining, _firstShine;

    protected override void OnCreated() => _localPos = _mainContainer.LocalPosition;

    protected override void OnUpdate()
    {
        var clock = Stage.Current.Clock;
        var place = (_localPos + _magnitude * MathF.Sin((float)clock.Time * _speed)) * 10;
        // Cuts the place to tenths of a unit: 3.27 becomes 32.7, then 32, then 3.2.
        _mainContainer.LocalPosition = new Vector3(MathF.Truncate(place.X), MathF.Truncate(place.Y), MathF.Truncate(place.Z)) / 10;
        if (_shining) Shine(clock.Delta);
        else WaitForShine(clock.Delta);
    }

    private void Shine(float time)
    {
        _shineProgress = MathF.Min(_shineProgress + _shineSpeed * time, 1);
        _shining = _shineProgress < 1;
        _shineModifier.SetProgress(_shineProgress);
    }

    private void WaitForShine(float time)
    {
        _elapsedDelay += time;
        if (_elapsedDelay < _shineDelay) return;
        _elapsedDelay = 0;
        // The first shine needs no draw. A later one skipped here waits the whole delay again.
        if (_firstShine && Random.Shared.NextSingle() < _shineProb) return;
        (_shining, _firstShine, _shineProgress) = (true, true, -1);
    }
}
