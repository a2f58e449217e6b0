/*
 * Copies prop templates onto the attach points of the present model and switches the copies on and
 * off. PrepareForRun makes some of them hidden in advance, and the Show methods make what is still
 * missing, through InstantiateProp, which throws as long as CharacterAttachPoints is null. The
 * spring shoes are an assigned object that is only switched. Flight gear and pogostick also pass
 * their own attach points to the effects controller, and animation events go on to the idle gadget
 * if it listens.
 */
using MAVRO.Base;
using MAVRO.Base.Logging;
using MAVRO.Presentation.Animation;
using MAVRO.Presentation.Effects;
using MAVRO.Track.Routes;

namespace MAVRO.Presentation.Characters;

/// <summary>What a character wears and holds besides its clothes. Each thing is made before a run or when first shown, and then only shown and hidden.</summary>
public sealed partial class CharacterPropsController : Component
{
    [Authored] private CharacterEffectsController _effectsController;
    [Authored] private ModelAttachPointType? _jetpackAttachPoint, _pogostickAttachPoint, _hoverboardAttachPoint, _magnetAttachPoint, _idleGadgetAttachPoint;
    [Authored] private SceneObject? _attacheablePogostickTemplate, _attacheableMagnetTemplate, _idleGadgetTemplate, _springShoesModel;

    /// <summary>
    /// One copy for each flight mode. An entry may outlive its object, so being in here is not
    /// enough: check that it is alive.
    /// </summary>
    private readonly Dictionary<FlightMode, SceneObject> _flightProps = [];
    /// <summary>
    /// With owners A and B, removing A leaves one entry and the shoes stay on. An owner added twice
    /// has to be removed twice.
    /// </summary>
    private readonly List<object> _springShoeOwners = new(2);
    /// <summary>
    /// Filled by ShowIdleGadget and emptied by CleanupCustomProps, which must stay in step.
    /// </summary>
    private readonly List<ICharacterAnimationEventListener> _eventListeners = [];
    private SceneObject? _pogostick, _magnet, _idleGadget;

    /// <summary>Those of the present model. Nothing can be shown before they are set.</summary>
    public ModelAttachPoints? CharacterAttachPoints { get; set; }

    /// <summary>Makes what pick-ups may bring, hidden.</summary>
    public void PrepareForRun()
    {
        // Too early to prepare anything. That is no error here, as the props can still be made
        // when first shown.
        if (CharacterAttachPoints == null) return;
        // A living copy is kept and a destroyed one replaced, so this may be called before each
        // run without piling up copies.
        _pogostick = _pogostick.OrNull() ?? MakeHidden(_attacheablePogostickTemplate, _pogostickAttachPoint);
        _magnet = _magnet.OrNull() ?? MakeHidden(_attacheableMagnetTemplate, _magnetAttachPoint);
        // Of the flight modes only the jetpack is made ahead; ShowFlight makes the others on
        // demand.
        if (_flightProps.GetValueOrDefault(FlightMode.Jetpack).IsAlive()) return;
        var jetpack = MakeHidden(_effectsController.GetFlightProp(FlightMode.Jetpack), _jetpackAttachPoint);
        if (jetpack != null) _flightProps[FlightMode.Jetpack] = jetpack;
    }

    public void ShowFlight(bool show, FlightMode mode)
    {
        _flightProps.TryGetValue(mode, out var prop);
        if (show)
        {
            // All flight modes hang on the jetpack's attach point.
            if (!prop.IsAlive()) _flightProps[mode] = prop = InstantiateProp(_effectsController.GetFlightProp(mode), _jetpackAttachPoint);
            prop.Active = true;
            _effectsController.ShowFlightEffects(true, mode, prop.Get<ModelAttachPoints>());
        }
        else if (prop.IsAlive())
        {
            // Effects are ended only if this mode has a living prop, so hiding a mode that was
            // never shown leaves the effects of another alone.
            _effectsController.ShowFlightEffects(false, FlightMode.None, null);
            prop.Active = false;
        }
    }

    /// <summary>The cloud below it is hidden by whoever ends the ride.</summary>
    public void ShowPogostick(bool show)
    {
        if (show && !_pogostick.IsAlive()) _pogostick = InstantiateProp(_attacheablePogostickTemplate, _pogostickAttachPoint);
        if (!_pogostick.IsAlive()) return;
        _pogostick.Active = show;
        if (show) _effectsController.ShowPogostickEffects(true, _pogostick.Get<ModelAttachPoints>());
    }

    public void ShowMagnet(bool show)
    {
        // Made even if it is only to be hidden, so the template and the attach points are needed
        // in either case.
        if (!_magnet.IsAlive()) _magnet = InstantiateProp(_attacheableMagnetTemplate, _magnetAttachPoint);
        _magnet.Active = show;
    }

    /// <summary>The shoes show as long as anybody wants them.</summary>
    public void AddSpringShoeOwner(object owner)
    {
        _springShoeOwners.Add(owner);
        ShowSpringShoes(true);
    }

    public void RemoveSpringShoeOwner(object owner)
    {
        // Takes out one entry at most; an owner that is not in the list changes nothing.
        _springShoeOwners.Remove(owner);
        ShowSpringShoes(_springShoeOwners.Count > 0);
    }

    /// <summary>What the character plays with before a run. Without a template it is the usual one.</summary>
    public void ShowIdleGadget(bool show, SceneObject? template = null, ModelAttachPointType? attachPoint = null)
    {
        if (show && !_idleGadget.IsAlive())
        {
            if (template.OrNull() == null && _idleGadgetTemplate == null) return; // not everybody has one
            _idleGadget = InstantiateProp(template.OrNull() ?? _idleGadgetTemplate, attachPoint ?? _idleGadgetAttachPoint);
            // Registered only when the gadget is made, so showing it again doesn't make it hear
            // each event twice.
            if (_idleGadget.Get<ICharacterAnimationEventListener>() is { } listener) _eventListeners.Add(listener);
        }
        // A living gadget is reused and the template passed in is ignored; for another one,
        // CleanupCustomProps has to come first.
        if (_idleGadget.IsAlive()) _idleGadget.Active = show;
    }

    public void CleanupCustomProps()
    {
        if (!_idleGadget.IsAlive()) return;
        // Has to leave the list before it is destroyed, or later animation events would still be
        // sent to it.
        if (_idleGadget.Get<ICharacterAnimationEventListener>() is { } listener) _eventListeners.Remove(listener);
        _idleGadget.Destroy();
        _idleGadget = null;
    }

    public void OnAnimationEventTriggered(CharacterAnimationEventType eventType)
    {
        // Counts by index because a listener may change the list while it is called, which would
        // make a foreach throw.
        for (var i = 0; i < _eventListeners.Count; i++) _eventListeners[i].OnEventTriggered(eventType);
    }

    protected override void OnDestroyed() => CleanLoadRequest();

    private void ShowSpringShoes(bool show)
    {
        if (_springShoesModel.IsAlive()) _springShoesModel.Active = show;
        else EngineLog.Error("Trying to set spring shoes visibility, but they have not been assigned to the CharacterPropsController");
    }

    private SceneObject? MakeHidden(SceneObject? template, ModelAttachPointType? attachPoint)
    {
        // A missing template or attach-point type just means no such prop. Missing attach points
        // still throw in InstantiateProp, which is why PrepareForRun checks them first.
        if (template == null || attachPoint is null) return null;
        var prop = InstantiateProp(template, attachPoint);
        prop.Active = false;
        return prop;
    }

    private SceneObject InstantiateProp(SceneObject? template, ModelAttachPointType? attachPoint)
    {
        if (template == null) throw new VantorException($"Unable to instantiate prop: the template argument is null (attach point {attachPoint?.Name})");
        if (attachPoint is null) throw new VantorException($"Unable to instantiate prop: the attach-point type argument is null (template {template.Name})");
        if (CharacterAttachPoints == null)
            throw new VantorException("Unable to instantiate prop: CharacterAttachPoints is null. It seems we're trying to instantiate a prop before CharacterPropsController was initialized.");
        // If the model has no such point, the copy is made without a parent.
        var prop = template.Copy(CharacterAttachPoints.GetAttachPoint(attachPoint)?.SceneObject);
        // Only the position is zeroed; rotation and scale are not set here.
        prop.Transform.LocalPosition = Vector3.Zero;
        return prop;
    }
}
