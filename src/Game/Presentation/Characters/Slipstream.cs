using MAVRO.Engine.Animation;
using MAVRO.Presentation.Effects;

namespace MAVRO.Presentation.Characters;

/// <summary>The faster one runs, the straighter scarf ends, coat-tails and plaits stand in the wind, whatever the clip does with them.</summary>
public sealed class Slipstream : Component
{
    private const string Tail = "tail", Hair = "hair", FirstOfATail = "tail1";

    [Authored] private Rig _rig;

    /// <summary>How much of that there is, by the units that the character runs in a second.</summary>
    [Authored] private KeyCurve _share = KeyCurve.Linear;

    /// <summary>How much longer it draws cloth.</summary>
    [Authored] private float _longer = 0.35f;

    /// <summary>Degrees, and how often a second.</summary>
    [Authored] private float _flutter = 9, _beats = 8;

    private readonly List<int> _loose = [], _roots = [];
    private Skeleton? _skeleton;

    /// <summary>After the clips of this frame.</summary>
    protected override void OnLateUpdate()
    {
        if (_skeleton != _rig.Skeleton) FindLooseEnds(_rig.Skeleton);
        var share = Math.Clamp(_share.At(RunCharacter.Speed), 0, 1);
        var bones = _rig.Bones;
        foreach (var root in _roots) bones[root].LocalScale = new(1, 1 + _longer * share, 1);
        if (share <= 0) return;
        var round = (float)(Stage.Current.Clock.Time * _beats % 1); // the game's own time is too coarse for it after some days
        for (var i = 0; i < _loose.Count; i++)
        {
            var beat = MathF.Sin(MathF.Tau * round - i * 1.3f);
            var straight = _skeleton!.Bones[_loose[i]].Rotation * Rotation.FromAngles(new(beat * _flutter, 0, beat * _flutter / 2));
            bones[_loose[i]].LocalRotation = Quaternion.Slerp(bones[_loose[i]].LocalRotation, straight, share);
        }
    }

    private void FindLooseEnds(Skeleton skeleton)
    {
        _skeleton = skeleton;
        _loose.Clear();
        _roots.Clear();
        for (var i = 0; i < skeleton.Bones.Count; i++)
        {
            var name = skeleton.Bones[i].Name;
            if (name.StartsWith(Tail, StringComparison.Ordinal) || name.StartsWith(Hair, StringComparison.Ordinal)) _loose.Add(i);
            if (name.StartsWith(FirstOfATail, StringComparison.Ordinal)) _roots.Add(i);
        }
    }
}
