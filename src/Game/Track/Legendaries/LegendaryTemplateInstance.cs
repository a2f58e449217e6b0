/*
 * Takes one copy of a template through a cycle of standing ahead, playing, being passed and
 * pausing. UpdateTime drives it: while hidden it counts the pause down, while visible it compares
 * the character's Z with _lastPosZ. Place sets _lastPosZ and the object's position together, for
 * new appearances and world shifts alike.
 */
using MAVRO.Base.Chance;

namespace MAVRO.Track.Legendaries;

/// <summary>One legendary: it waits far ahead, plays when the character is near, goes, and comes again.</summary>
public sealed class LegendaryTemplateInstance
{
    private readonly LegendaryTemplateConfig _config;
    private readonly SceneObject _instance;
    private readonly LegendaryTemplateBehaviour? _behaviour;
    private bool _isVisible, _isTriggered;
    private float _timeToBeVisible, _lastPosZ;

    public LegendaryTemplateInstance(SceneObject parent, LegendaryTemplateConfig config)
    {
        _config = config;
        _instance = config.Template.Copy(parent);
        _instance.Anticipate();
        // Inactive objects are searched too, because the behaviour's Stop can have switched its
        // own object off.
        _behaviour = _instance.GetBelow<LegendaryTemplateBehaviour>(inactive: true);
        MoveInstanceFrom(0);
    }

    public void MoveInstanceFrom(float z)
    {
        _isVisible = true;
        Place(_config.VisibleOffset + z);
    }

    public void HideInstance()
    {
        _isVisible = false;
        _timeToBeVisible = EngineRandomGen.Range(_config.MinimumTimeSec, _config.MaximumTimeSec);
        // The object is not moved: whether it disappears depends on the behaviour's own switch.
        _behaviour.OrNull()?.Stop();
    }

    public void UpdateTime(float deltaTime, float characterZ)
    {
        if (!_isVisible)
        {
            _timeToBeVisible -= deltaTime;
            if (_timeToBeVisible < 0) MoveInstanceFrom(characterZ);
            return;
        }
        // Standing at 1000 with a TriggerDistance of 300 and a SeenDistance of 100, it plays once
        // the character is beyond 700 and hides beyond 1100.
        var isNear = characterZ > _lastPosZ - _config.TriggerDistance;
        if (isNear && !_isTriggered) _behaviour.OrNull()?.Play();
        if (!isNear && _isTriggered) _behaviour.OrNull()?.Stop(); // a run ended beside it: it must play again in the next
        _isTriggered = isNear;
        if (characterZ <= _lastPosZ + _config.SeenDistance) return;
        HideInstance();
        // Still true from above, and would make the next appearance count as already playing.
        _isTriggered = false;
    }

    public void WorldRepositioned(float distance) => Place(_lastPosZ - distance);

    public void Destroy()
    {
        if (_instance.IsAlive()) _instance.Destroy();
    }

    private void Place(float z)
    {
        _lastPosZ = z;
        _instance.Transform.Position = new(0, 0, z);
    }
}
