/*
 * Keeps two ground pieces leapfrogging ahead of a running character. Starting the effect shows
 * both at the same place, and the first update that finds them near sends one ahead. From then on
 * each update compares the active piece, which is the one ahead, with the character and swaps the
 * roles when it comes close. Subclasses hook into the swap to refresh the piece that moved.
 */
namespace MAVRO.Presentation.ThemeEffects;

/// <summary>A strip of ground without end: of its two pieces one is always under the character, the other ahead.</summary>
public abstract class ThemeEffectSegments : ThemeEffectBaseChallenge
{
    [Authored] private float _segmentSize;
    [Authored] protected Transform _segmentA, _segmentB;
    [Authored] private Vector3 _offset;

    /// <summary>In pieces: strips that lie further ahead come back.</summary>
    [Authored] private float _distanceMultiplierForResetting = 1.25f;
    protected Transform _activeSegment = null!, _inactiveSegment = null!;

    public float SegmentSize => _segmentSize;

    public override void Initialize(Transform root)
    {
        SetActive(false);
        _segmentA.SceneObject.SetParent(null);
        _segmentB.SceneObject.SetParent(null);
        (_activeSegment, _inactiveSegment) = (_segmentA, _segmentB);
        base.Initialize(root);
    }

    public override void Stop()
    {
        base.Stop();
        ResetSegmentPosition();
    }

    protected override void StartEffect()
    {
        SetActive(true);
        ResetSegmentPosition();
    }

    protected override void OnUpdateActiveEffect()
    {
        var ahead = _activeSegment.Position.Z - _mainCharacter.Position.Z;
        // With a size of 100 and no offset, both pieces start at 0, so the first update puts B at
        // 100 and makes it active. Once the character is past 75, A goes to 200.
        if (ahead < _segmentSize / 4)
        {
            _inactiveSegment.Position = _activeSegment.Position + new Vector3(0, 0, _segmentSize);
            (_activeSegment, _inactiveSegment) = (_inactiveSegment, _activeSegment);
            // Called after the roles are exchanged, so overrides find the moved piece in
            // _activeSegment.
            OnSegmentSwap();
        }
        else if (ahead >= _segmentSize * _distanceMultiplierForResetting) Stop();
    }

    protected virtual void OnSegmentSwap() { }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Remove(_segmentA);
        Remove(_segmentB);
    }

    private void ResetSegmentPosition() => _segmentA.Position = _segmentB.Position = new Vector3(0, 0, _mainCharacter.Position.Z) + _offset;

    private void SetActive(bool active) => _segmentA.SceneObject.Active = _segmentB.SceneObject.Active = active;
}
