/*
 * Shows the letter that a hunt needs next and keeps it up to date while it lies on the track. Once
 * enabled it listens to the progress of its hunt; HandleProgress then asks HuntOf for the current
 * letter and swaps the mesh, or despawns the pick-up when there is none. PickUp sets a flag that
 * ends these changes, and ResetPickup must clear it before the letter is used again.
 */
using MAVRO.App;
using MAVRO.Base.Logging;
using MAVRO.Engine.Drawing;
using MAVRO.LiveEvents.WordHunt;
using MAVRO.Runner.Motor;

namespace MAVRO.Track.Pickups;

/// <summary>Which hunt a letter belongs to.</summary>
public enum LetterType { WordHunt, CharacterHunt }

/// <summary>A letter of a hunt. It turns into the next one when it was found elsewhere.</summary>
public sealed class LetterPickup : Pickup
{
    [Authored] private LetterType _letterType;

    /// <summary>In the order of the alphabet.</summary>
    [Authored] private Mesh[] _letterMeshes = [];
    [Authored] private Renderer _letterMeshFilter;
    [Authored] private Transform _animationRoot;
    private bool _pickedUp;
    private readonly Action _handleProgress;

    public LetterPickup() => _handleProgress = HandleProgress;

    public LetterType LetterType => _letterType;

    /// <summary>None where there is nothing to collect.</summary>
    public static BaseWordHuntInstanceData HuntOf(LetterType type) =>
        type == LetterType.WordHunt ? AppManagers.WordHunt.WordHuntInstance : AppManagers.CharacterHunt.CharacterHuntInstance;

    /// <summary>
    /// 'a' gives 0 and 'c' gives 2. A capital 'A' gives -32, which UpdateLetterModel turns down
    /// with an error, leaving the mesh as it was.
    /// </summary>
    public static int GetMeshIndex(char letter) => letter - 'a';

    public override void PickUp(CharacterMotor? motor)
    {
        // Set before the base call, so that progress reported during it finds the letter already
        // taken and neither changes nor despawns it.
        _pickedUp = true;
        base.PickUp(motor);
    }

    public void UpdateLetterModel(char letter)
    {
        var index = GetMeshIndex(letter);
        if (index >= 0 && index < _letterMeshes.Length) _letterMeshFilter.Mesh = _letterMeshes[index];
        else EngineLog.Error($"Couldn't find mesh for letter {letter}");
    }

    public void ResetPickup()
    {
        _pickedUp = false;
        (_animationRoot.LocalRotation, _animationRoot.LocalPosition) = (Quaternion.Identity, Vector3.Zero);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // All the meshes are named here, not just the one on show, because progress can swap in
        // another later.
        foreach (var mesh in _letterMeshes) Stage.Current.Part<Scenery>().Expect(mesh);
    }

    protected override void OnEnabled()
    {
        if (_letterType == LetterType.WordHunt) Listen(AppManagers.WordHunt.OnWordHuntProgress, _handleProgress);
        else Listen(AppManagers.CharacterHunt.OnCharacterHuntProgress, _handleProgress);
    }

    private void HandleProgress()
    {
        if (_pickedUp) return;
        if (HuntOf(_letterType).GetCurrentLetter() is { } letter) UpdateLetterModel(letter);
        else Despawn();
    }
}
