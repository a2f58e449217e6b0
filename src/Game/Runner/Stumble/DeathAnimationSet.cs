namespace MAVRO.Runner.Stumble;

/// <summary>One way in which the guard and the dog catch the character.</summary>
public sealed class DeathAnimationSet : DataAsset
{
    [Authored] private string _trigger = "";
    [Authored] private float _catchupTime = 0.15f;

    /// <summary>The animator trigger that they play.</summary>
    public string Trigger => _trigger;

    /// <summary>Seconds for their last few steps.</summary>
    public float CatchupTime => _catchupTime;

    /// <summary>Then they turn round with the character, so many degrees, to be seen from the front.</summary>
    [Authored] public float Turn { get; private set; }

    /// <summary>From the catch to the turn, and for the turn itself.</summary>
    [Authored] public float TurnDelay { get; private set; }
    [Authored] public float TurnTime { get; private set; } = 0.4f;

    /// <summary>Where what the character ran into throws it: so far away that the guard doesn't stand in it.</summary>
    [Authored] public Vector3 StepBack { get; private set; }

    /// <summary>From the crash to that throw, and for the throw itself.</summary>
    [Authored] public float BounceDelay { get; private set; }
    [Authored] public float BounceTime { get; private set; } = 0.3f;
}
