using MAVRO.App;
using MAVRO.App.Scenes;
using MAVRO.Engine.Drawing.Effects;
using MAVRO.Engine.Input;
using MAVRO.Events;
using MAVRO.Run.Milestones;
using MAVRO.Runner.Character;

namespace MAVRO.Presentation.ThemeEffects;

/// <summary>An effect that belongs to a challenge, and may need a board to be ridden.</summary>
public abstract class ThemeEffectBaseChallenge : ThemeEffect
{
    /// <summary>They leave the effect, and go along the track or along and across.</summary>
    [Authored] private Transform? _followRootZ, _followRootZX;
    [Authored] private bool _effectRequiresBoard;

    /// <summary>Left out, every board counts.</summary>
    [Authored] private string _specialBoardRequired = "";
    protected Transform _mainCharacter = null!;

    public bool IsEffectActive { get; private set; }

    public override void Initialize(Transform root)
    {
        _mainCharacter = SystemProvider.Instance.GetSystem<MainCharacterSystem>()?.MainCharacter.OrNull()?.Transform ?? root; // which is on the character
        _followRootZ.OrNull()?.SceneObject.SetParent(null);
        _followRootZX.OrNull()?.SceneObject.SetParent(null);
        Listen(EventProvider.GlobalHoverboardStateChanged, BoardStateChanged);
        IsEffectActive = !_effectRequiresBoard;
        if (IsEffectActive) StartEffect();
    }

    public override void Play()
    {
        if (IsEffectActive) StartEffect();
    }

    public override void Stop()
    {
        if (_effectRequiresBoard) IsEffectActive = false;
        OnBoardDisabled();
    }

    public override void UpdateEffect()
    {
        if (!IsEffectActive) return;
        var at = _mainCharacter.Position;
        if (_followRootZ.IsAlive()) _followRootZ.Position = new(0, 0, at.Z);
        if (_followRootZX.IsAlive()) _followRootZX.Position = at with { Y = 0 };
        OnUpdateActiveEffect();
    }

    protected virtual void OnUpdateActiveEffect() { }
    protected virtual void OnBoardDisabled() { }
    protected virtual void StartEffect() { }
    protected virtual void OnBoardEnabled() { }

    protected override void OnDestroyed()
    {
        Remove(_followRootZ);
        Remove(_followRootZX);
    }

    /// <summary>What left the effect has to be taken away by itself.</summary>
    protected static void Remove(Transform? detached) => detached.OrNull()?.SceneObject.Destroy();

    protected static void Replay(IEnumerable<ParticleSystem> particles)
    {
        foreach (var system in particles) system.Replay();
    }

    private void BoardStateChanged(bool boardActive)
    {
        if (!boardActive)
        {
            if (_effectRequiresBoard) IsEffectActive = false;
            OnBoardDisabled();
            return;
        }
        if (_effectRequiresBoard)
        {
            IsEffectActive = _specialBoardRequired.Length == 0 || AppManagers.Profiles.Current.Boards.SelectedBoard == _specialBoardRequired;
            if (IsEffectActive) StartEffect();
        }
        OnBoardEnabled();
    }
}

/// <summary>A burst for every milestone of the challenge.</summary>
public sealed class ThemeEffectBirthday : ThemeEffectBaseChallenge
{
    [Authored] private string _challengeId = "";
    [Authored] private ParticleSystem[] _particles = [];

    public void PlayMilestoneEffects() => Replay(_particles);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Listen(EventProvider.MilestoneCompleted, OnMilestoneCompleted);
    }

#if DEBUG
    /// <summary>F plays the burst, for those who make it.</summary>
    protected override void OnUpdateActiveEffect()
    {
        foreach (var key in Stage.Current.Part<InputEvents>().Keys)
            if (key is { Key: Key.F, IsDown: true }) PlayMilestoneEffects();
    }
#endif

    private void OnMilestoneCompleted(Milestone milestone)
    {
        if (milestone.ChallengeID == _challengeId) PlayMilestoneEffects();
    }
}
