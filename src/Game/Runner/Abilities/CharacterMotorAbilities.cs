/*
 * Keeps a character's abilities by id and answers the motor's questions about speed, gravity,
 * jumps, lane changes, collider and dive. ProcessAbilities sorts the abilities that have users
 * into one list per kind, and it runs again when an ability gains its first user or loses its
 * last. The properties compute their answer from these lists at each call, starting from the
 * configuration of the latest ProcessAbilities. Choice, Sum and Vote hold the rules by which
 * several abilities are combined.
 */
using MAVRO.Base.Logging;
using MAVRO.Runner.Motor;

namespace MAVRO.Runner.Abilities;

/// <summary>All abilities of a character, and what they add up to: the motor asks here, never its configuration.</summary>
public sealed class CharacterMotorAbilities : Component
{
    [Authored] private CollisionAbility? _shrinkAbility;
    [Authored] private RollAbility? _fastDiveAbility;

    /// <summary>
    /// Holds unused abilities as well. Ids that differ only in case are the same key.
    /// </summary>
    private readonly Dictionary<string, ICharacterAbility> _abilities = new(16, StringComparer.OrdinalIgnoreCase);
    /// <summary>
    /// This list and the four below hold only abilities that had a user at the last
    /// ProcessAbilities. One ability may stand in several of them. The switches are read at each
    /// query, so an ability can turn a value on or off without a new pass.
    /// </summary>
    private readonly List<IMovementAbility> _movementAbilities = new(4);
    private readonly List<IJumpAbility> _jumpAbilities = new(4);
    private readonly List<ILaneChangeAbility> _laneChangeAbilities = new(4);
    private readonly List<ICollisionAbility> _collisionAbilities = new(4);
    private readonly List<IRollAbility> _rollAbilities = new(4);
    private CharacterMotorConfig _config = CharacterMotorConfig.Plain;
    private readonly Action<int> _abilityUserCountChanged;

    public CharacterMotorAbilities() => _abilityUserCountChanged = AbilityUserCountChanged;

    /// <summary>Makes the character low: while rolling, or for a power.</summary>
    public ICharacterAbility? ShrinkAbility => _shrinkAbility == null ? null : GetAbility<ICharacterAbility>(_shrinkAbility.AbilityID);
    /// <summary>
    /// Looked up by id at each call, so it is null until an ability of that id has been added,
    /// which OnStarted does.
    /// </summary>
    public ICharacterAbility? FastDiveAbility => _fastDiveAbility == null ? null : GetAbility<ICharacterAbility>(_fastDiveAbility.AbilityID);

    public float MinSpeed
    {
        get
        {
            // Additions are summed onto the configured speed: 10 with additions of 2 and -1 gives
            // 11.
            var speed = _config.InitialTargetSpeed;
            foreach (var ability in _movementAbilities)
                if (ability.MinSpeedAdditionOn) speed += ability.MinSpeedAddition;
            return speed;
        }
    }

    public float MaxSpeed
    {
        get
        {
            var speed = _config.FinalTargetSpeed;
            foreach (var ability in _movementAbilities)
                if (ability.MaxSpeedAdditionOn) speed += ability.MaxSpeedAddition;
            return speed;
        }
    }

    /// <summary>The strongest pull, times the sum of all multipliers.</summary>
    public float Gravity
    {
        get
        {
            // With a usual pull of -100, abilities naming -120 and -80 give -120, and multipliers
            // of 1.5 and 2 give 3.5, so the result is -420. A lone ability naming -5 replaces the
            // usual -100, though it is weaker.
            var (gravity, multiplier) = (new Choice(_config.Gravity), new Sum(1));
            foreach (var ability in _movementAbilities)
            {
                if (ability.GravityOn) gravity.TakeSmaller(ability.Gravity);
                if (ability.GravityMultiplierOn) multiplier.Add(ability.GravityMultiplier);
            }
            return multiplier.Value * gravity.Value;
        }
    }

    public float JumpHeight
    {
        get
        {
            // The usual height does not compete: if it is 3 and the only ability names 2, the jump
            // is 2 high before the multiplier.
            var height = new Choice(_config.JumpHeight);
            foreach (var ability in _jumpAbilities)
                if (ability.JumpHeightOn) height.TakeLarger(ability.JumpHeight);
            return JumpHeightMultiplier * height.Value;
        }
    }

    public float AirJumpHeight
    {
        get
        {
            var height = new Choice(_config.AirJumpHeight);
            foreach (var ability in _jumpAbilities)
                if (ability.AirJumpHeightOn) height.TakeLarger(ability.AirJumpHeight);
            return JumpHeightMultiplier * height.Value;
        }
    }

    /// <summary>How many jumps before the next landing.</summary>
    public int JumpLimit
    {
        get
        {
            // Starting from 1 keeps the first jump possible, even if an ability names 0.
            var limit = 1;
            foreach (var ability in _jumpAbilities)
                if (ability.JumpLimitOn) limit = Math.Max(limit, ability.JumpLimit);
            return limit;
        }
    }

    public KeyCurve? JumpCurveOverride
    {
        get
        {
            // Curves cannot be combined, so the first one switched on in the list wins. Null means
            // that no ability names one.
            foreach (var ability in _jumpAbilities)
                if (ability.JumpCurveOverrideOn) return ability.JumpCurveOverride;
            return null;
        }
    }

    public float LaneChangeDuration
    {
        get
        {
            // The shortest duration named wins, which makes the quickest lane change.
            var duration = new Choice(_config.LaneChangeDuration);
            foreach (var ability in _laneChangeAbilities)
                if (ability.LaneChangeDurationOn) duration.TakeSmaller(ability.LaneChangeDuration);
            return duration.Value;
        }
    }

    public float ColliderHeight
    {
        get
        {
            // Multipliers are summed, not multiplied: a single 0.5 halves the height, while two of
            // 0.5 add up to 1.
            var (height, multiplier) = (new Choice(_config.ColliderHeight), new Sum(1));
            foreach (var ability in _collisionAbilities)
            {
                if (ability.ColliderHeightOn) height.TakeLarger(ability.ColliderHeight);
                if (ability.ColliderHeightMultiplierOn) multiplier.Add(ability.ColliderHeightMultiplier);
            }
            return multiplier.Value * height.Value;
        }
    }

    /// <summary>Stepping onto low things costs nothing.</summary>
    public bool NoLowerCollision
    {
        get
        {
            // An ability whose switch is on but whose value is false overrules all that agree.
            // With no say at all the answer is false.
            var vote = new Vote();
            foreach (var ability in _collisionAbilities)
                if (ability.NoLowerCollisionOn) vote.Add(ability.NoLowerCollision);
            return vote.IsWon;
        }
    }

    /// <summary>Corners are passed over.</summary>
    public bool NoCornerCollision
    {
        get
        {
            var vote = new Vote();
            foreach (var ability in _collisionAbilities)
                if (ability.NoCornerCollisionOn) vote.Add(ability.NoCornerCollision);
            return vote.IsWon;
        }
    }

    public float DiveSpeed
    {
        get
        {
            // The first ability's speed replaces the configured one, and further ones add to it:
            // -90 and -10 give -100, whatever the configuration says.
            var speed = new Sum(_config.JumpDiveVelocityY);
            foreach (var ability in _rollAbilities)
                if (ability.DiveSpeedOn) speed.Add(ability.DiveSpeed);
            return speed.Value;
        }
    }

    public float RollDuration => _config.RollDuration;

    private float JumpHeightMultiplier
    {
        get
        {
            // Shared by jumps from the ground and in the air, so one multiplier changes both
            // heights.
            var multiplier = new Sum(1);
            foreach (var ability in _jumpAbilities)
                if (ability.JumpHeightMultiplierOn) multiplier.Add(ability.JumpHeightMultiplier);
            return multiplier.Value;
        }
    }

    protected override void OnStarted()
    {
        if (_shrinkAbility != null) AddAbility(new CollisionAbilityInstance(_shrinkAbility), process: true);
        if (_fastDiveAbility != null) AddAbility(new RollAbilityInstance(_fastDiveAbility), process: true);
        ProcessAbilities(_config);
    }

    /// <summary>Gives back the ability kept under its id: an older one stays, and the new one is dropped.</summary>
    public T? AddAbility<T>(T? ability, bool process) where T : class, ICharacterAbility
    {
        if (ability == null)
        {
            EngineLog.Error("Attempting to add null-ability as character abilities. This should never happen.");
            return null;
        }
        // The caller must go on with the returned ability, as users registered on a dropped one
        // would not count here.
        if (GetAbility<T>(ability.AbilityID) is { } known) return known;
        _abilities.Add(ability.AbilityID, ability);
        ability.UserCountChanged += _abilityUserCountChanged;
        // Without this pass the ability stays out of the lists until the next one, even if it
        // already has users.
        if (process) ProcessAbilities(_config);
        return ability;
    }

    /// <summary>Throws if the ability of this id is of another kind.</summary>
    public T? GetAbility<T>(string id) where T : class, ICharacterAbility => (T?)_abilities.GetValueOrDefault(id);

    /// <summary>Finds out anew which abilities are in use.</summary>
    public void ProcessAbilities(CharacterMotorConfig config)
    {
        // Kept so that a later pass, set off by a change of users, works with the same
        // configuration.
        _config = config;
        _movementAbilities.Clear();
        _jumpAbilities.Clear();
        _laneChangeAbilities.Clear();
        _collisionAbilities.Clear();
        _rollAbilities.Clear();
        foreach (var ability in _abilities.Values)
        {
            if (ability.UserCount == 0) continue;
            if (ability is IMovementAbility movement) _movementAbilities.Add(movement);
            if (ability is IJumpAbility jump) _jumpAbilities.Add(jump);
            if (ability is ILaneChangeAbility laneChange) _laneChangeAbilities.Add(laneChange);
            if (ability is ICollisionAbility collision) _collisionAbilities.Add(collision);
            if (ability is IRollAbility roll) _rollAbilities.Add(roll);
        }
    }

    private void AbilityUserCountChanged(int count)
    {
        // Only the steps from 0 to 1 and from 1 to 0 change what is in use. A step from 2 to 1
        // also passes and rebuilds the same lists, while higher counts are skipped.
        if (count <= 1) ProcessAbilities(_config);
    }

    /// <summary>The usual value until an ability names one, then the best of those.</summary>
    private struct Choice(float usual)
    {
        /// <summary>
        /// Tells the usual value from a named one, so that the first named value replaces it
        /// without a comparison.
        /// </summary>
        private bool _isChosen;

        public float Value { get; private set; } = usual;

        public void TakeSmaller(float value) => Take(_isChosen ? MathF.Min(Value, value) : value);
        public void TakeLarger(float value) => Take(_isChosen ? MathF.Max(Value, value) : value);
        private void Take(float value) => (Value, _isChosen) = (value, true);
    }

    /// <summary>The usual value until an ability names one, then the sum of those.</summary>
    private struct Sum(float usual)
    {
        /// <summary>
        /// Makes the first value replace the usual one: from a usual 1, adding 1.5 gives 1.5 and
        /// adding 2 then gives 3.5.
        /// </summary>
        private bool _hasAny;

        public float Value { get; private set; } = usual;

        public void Add(float value) => (Value, _hasAny) = (_hasAny ? Value + value : value, true);
    }

    /// <summary>Won when somebody has a say, and all who have one agree.</summary>
    private struct Vote
    {
        /// <summary>
        /// Two flags are needed to tell that nobody had a say from a vote that was lost.
        /// </summary>
        private bool _hasYes, _hasNo;

        public readonly bool IsWon => _hasYes && !_hasNo;

        public void Add(bool agrees)
        {
            if (agrees) _hasYes = true;
            else _hasNo = true;
        }
    }
}
