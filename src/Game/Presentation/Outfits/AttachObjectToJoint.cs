/*
 * Hangs authored objects on the bones of a character by name and shows some of them only in runs.
 * Initialize looks for the skeleton among the direct children of the model, and Attach walks down
 * from there. Once hung, the objects are no longer below this one, so Cleanup and OnDestroyed have
 * to see to them one by one.
 */
using MAVRO.Events;
using MAVRO.Presentation.Characters;

namespace MAVRO.Presentation.Outfits;

[Authored]
public sealed class JointMapping
{
    public string JointName = "";
    public SceneObject Instance;
}

/// <summary>Hangs things on bones that have no attach point.</summary>
public sealed class AttachObjectToJoint : Component, ICharacterAnimationProp
{
    private const string Joints = "Root_jnt";

    [Authored] private JointMapping[] _mappings = [];

    /// <summary>They show only during runs.</summary>
    [Authored] private SceneObject[] _runActivatedInstances = [];

    public void Initialize(CharacterGraphics model)
    {
        Listen(EventProvider.RunStarted, Show);
        Listen(EventProvider.RunEnded, Hide);
        // Hidden until RunStarted is raised.
        Hide();
        foreach (var child in model.SceneObject.Children)
            if (child.Name == Joints) Attach(child);
    }

    public void Refresh(CharacterGraphics model) { }

    public void Cleanup()
    {
        // Brought back first, so that they go together with this object. OrNull passes over those
        // that are gone already.
        foreach (var mapping in _mappings) mapping.Instance.OrNull()?.SetParent(SceneObject);
        SceneObject.Destroy();
    }

    protected override void OnDestroyed()
    {
        foreach (var mapping in _mappings) mapping.Instance.OrNull()?.Destroy();
    }

    private void Attach(SceneObject joint)
    {
        var bones = joint.Children.Count; // what is hung there now is none
        // Several things may hang on one joint. One whose name isn't met stays where it is.
        foreach (var mapping in _mappings)
            if (mapping.JointName == joint.Name) mapping.Instance.SetParent(joint, keepWorld: false);
        // An inactive joint is left out with all below it.
        for (var i = 0; i < bones; i++)
            if (joint.Children[i].Active) Attach(joint.Children[i]);
    }

    private void Show() => SetActive(true);
    private void Hide() => SetActive(false);

    private void SetActive(bool active)
    {
        foreach (var instance in _runActivatedInstances)
            if (instance.IsAlive()) instance.Active = active;
    }
}
